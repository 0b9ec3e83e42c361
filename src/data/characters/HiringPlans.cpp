/*
 * Fills in a hiring plan's title colour and background, and finds the icon address for prolonging.
 */
#include "data/characters/HiringPlans.h"
#include "data/library/Library.h"

// An empty colour becomes "#000000"; "ff0000" becomes "#ff0000". Image id 0 gives an empty address
// without asking the library.
HireCharacterPlanData::HireCharacterPlanData(const RawHiringPlan& raw, RecruitData* character)
    : ProlongPlanData(raw),
      character(character),
      titleBgrFileId(raw.title_bgr_image.value_or(0)),
      titleTextColor("#" + (raw.title_text_color.empty() ? "000000" : raw.title_text_color)),
      titleBgrImageUrl(titleBgrFileId ? Library::Instance().GetFileUrl(titleBgrFileId) : "") {}

std::string ProlongEntityPlanData::iconUrl() const { return Library::Instance().GetFileUrl(iconFileId); }
