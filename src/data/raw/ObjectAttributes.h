#pragma once
#include <memory>
#include <optional>
#include <string>
#include "engine/records/Record.h"

// What only one kind of object has. The object's type decides the record: see ObjectFactory.cpp.
struct RawObjectAttributes {
    RawObjectAttributes() = default;
    RawObjectAttributes(RawObjectAttributes&&) = default;
    virtual ~RawObjectAttributes() = default;
    // by the object's type: see data/objects/ObjectFactory.cpp
    static Made Choose(const Reader& reader, std::unique_ptr<RawObjectAttributes>& place);

    // Members by name, whatever the kind.
    Value Get(std::string_view name) const;
    bool Has(std::string_view name) const;
    // Takes every value that a later stage of the same kind gives; plain numbers always count as given.
    void Merge(RawObjectAttributes& stage);

    const RecordTable* table = nullptr;
    GivenMembers given;
};

// A cell, counted from the object's origin, where a worker stands.
struct IActionPointDataObject {
    int x = 0, y = 0, flip = 0;
    std::string animation;
    int required = 0;
};

struct RawBaseObjectAttributes : RawObjectAttributes {
    std::optional<int> icon_file_id, can_be_placed_on_flat_decorations;
    float bubble_offset_y = 0;
};

struct RawSingleStateAttributes : RawBaseObjectAttributes {
    std::optional<int> state_id;
};
