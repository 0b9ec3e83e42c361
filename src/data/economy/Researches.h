#pragma once
#include <string>
#include <vector>
#include "data/raw/Researches.h"
#include "engine/core/Object.h"

class BaseResearchModel;
class IUserData;
class ResearchModel;

struct ResearchType {
    static constexpr auto BASIC = "basic", GOLD = "gold";
};

// A study of the research centre: stages that unlock wares, outfits and plans.
class ResearchData : public Object {
public:
    explicit ResearchData(const RawResearchData& raw);
    const RawStageData* GetStage(int stageIndex) const;

    const int id, objectId, resourceId;
    const std::string type, alias;
    std::string title;
    const std::vector<RawStageData> stages;
    const RawResearchUnlockedEntities unlockedEntities;
    const std::string imageFileUrl;
    const int groupId, index;
};

// Researches under one heading, with a reward for all of them.
class ResearchGroupData : public Object {
public:
    explicit ResearchGroupData(const RawResearchGroupData& raw);

    const int id;
    const std::string alias;
    const std::vector<Cost> rewards;
    const int objectId, index;
    std::string title;
};
