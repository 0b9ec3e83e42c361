#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/economy/CostData.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class AreaData;
struct RawEventData;
struct RawEventUI;

class EventUI {
public:
    explicit EventUI(const RawEventUI& raw);
    Color titleColor() const;  // black and clear where the data has none

    std::string panelImageUrl, eventBackgroundFileUrl, endRewardImageUrl, contextImageFileUrl;
    std::optional<int> panelImageFileId, eventBackgroundFileId, endRewardImageFileId, contextImageFileId;
    std::string startTitleAlias, endTitleAlias, endCongratulationAlias, descriptionAlias;
    int finalQuestId = 0, questColorId = 0;
    bool hidePanelButton = false;

private:
    std::string _stringTitleColor;
};

// Something that happens for a limited time in an area of its own.
class EventData : public Object {
public:
    explicit EventData(const RawEventData& raw);

    Ref<AreaData> areaData;
    std::string name;
    const int id;
    const std::string alias;
    const int startTime, endTime, minLevel, recommendedLevel, areaId;
    const std::vector<int> progressQuestIds, requiredAreaIds, targetObjectIds;
    const std::vector<CostData> startCosts;
    std::optional<Vec2> cameraPosition;
    EventUI ui;
};
