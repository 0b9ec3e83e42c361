#pragma once
#include "data/objects/ObjectAttributes.h"
#include "data/objects/SingleStateObjects.h"

class EntourageObjectAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> InverseState;  // its other side
    bool AddAboveObjects = false;
};

// A boat, a cart or a bird that passes by.
class EntourageObjectData : public SingleStateObjectData {
public:
    EntourageObjectData() : SingleStateObjectData(ObjectType::TYPE_ENTOURAGE) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<EntourageObjectAttributes>(); }
};
