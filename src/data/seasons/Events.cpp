#include "data/seasons/Events.h"
#include "data/raw/Events.h"
#include "foundation/MathUtils.h"

EventUI::EventUI(const RawEventUI& raw)
    : panelImageFileId(raw.panel_image_file_id),
      eventBackgroundFileId(raw.event_background_file_id),
      endRewardImageFileId(raw.end_reward_image_file_id),
      contextImageFileId(raw.context_image_file_id),
      startTitleAlias(raw.start_title_alias),
      endTitleAlias(raw.end_title_alias),
      endCongratulationAlias(raw.end_congratulation_alias),
      descriptionAlias(raw.description_alias),
      finalQuestId(raw.final_quest_id.value_or(0)),
      questColorId(raw.quest_color_id.value_or(0)),
      hidePanelButton(raw.hide_panel_button == 1),
      _stringTitleColor(raw.title_color) {}

Color EventUI::titleColor() const {
    const Color none{0, 0, 0, 0};
    try {
        return ColorUtil::HexToColor(_stringTitleColor, none);
    } catch (const std::logic_error&) {
        return none;
    }
}

EventData::EventData(const RawEventData& raw)
    : id(raw.id),
      alias(raw.alias),
      startTime(raw.start_time),
      endTime(raw.end_time),
      minLevel(raw.min_level),
      recommendedLevel(raw.recommended_level),
      areaId(raw.area_id),
      progressQuestIds(raw.progress_quest_ids),
      requiredAreaIds(raw.required_area_ids),
      targetObjectIds(raw.target_object_ids),
      startCosts(CostData::CreateCosts(raw.start_costs)),
      ui(Need(raw.ui, "ui")) {
    if (auto& point = raw.camera_position)
        cameraPosition = Vec2{static_cast<float>(point->x), static_cast<float>(point->y)};
}
