/*
 * Describes one step in an object's life, either a construction stage or a later upgrade, behind
 * one common base. The const fields are fixed at construction, while states, attributes and action
 * points start empty and are attached afterwards. Code can treat both kinds alike, because the
 * base answers the buildup calls with neutral values that the stage overrides.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "engine/core/Object.h"

class AbstractObjectAttributes;
class ActionPointData;
class GraphicStateData;
struct RawUpgradesObjectData;

// A new level of a finished object. The object's definition gives it its states, attributes and action points.
class ObjectUpgrade : public Object {
public:
    explicit ObjectUpgrade(const RawUpgradesObjectData& raw) : ObjectUpgrade(raw, TYPE_UPGRADE) {}

    // The type is a std::string, so this compares text and not addresses.
    bool isBuildup() const { return type == TYPE_BUILDUP; }
    bool isUpgrade() const { return type == TYPE_UPGRADE; }
    bool hasName() const { return !alias.empty(); }
    bool HasPendingState() const { return ReadyStateId != 0; }
    virtual int buildupStateId() const { return 0; }
    virtual GraphicStateData* buildupState() const { return nullptr; }
    // Does nothing here, so a state given to a plain upgrade is dropped.
    virtual void SetBuildupState(GraphicStateData*) {}

    static constexpr auto TYPE_BUILDUP = "buildup", TYPE_UPGRADE = "upgrade";

    const std::string type;
    const int index;
    const std::vector<CostData> costs;
    const int workerCount, constructionStateId, time, level;
    const std::string descriptionAlias, buildButtonAlias;
    const std::vector<int> requiredQuestIds;
    const bool show_bubble;
    const int ReadyStateId;
    std::string alias, name;
    Ref<GraphicStateData> constructionState, ReadyState;
    Ref<AbstractObjectAttributes> attributes;
    std::vector<Ref<ActionPointData>> actionPoints;

protected:
    // Lets a derived class pass its own type, which is const and cannot be set later.
    ObjectUpgrade(const RawUpgradesObjectData& raw, const char* type);
};

// A stage of an object's construction.
class ObjectBuildup : public ObjectUpgrade {
public:
    explicit ObjectBuildup(const RawUpgradesObjectData& raw);
    int buildupStateId() const override { return _buildupStateId; }
    // Null until SetBuildupState is called; the stage keeps its own reference, so the returned
    // pointer is borrowed.
    GraphicStateData* buildupState() const override { return _buildupState; }
    void SetBuildupState(GraphicStateData* state) override { _buildupState = state; }

    std::string iconUrl;

private:
    int _buildupStateId;
    Ref<GraphicStateData> _buildupState;
};
