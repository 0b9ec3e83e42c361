/*
 * Holds the optional quest data that the text, the label and the click share, and drops it on
 * leaving the stage.
 */
#pragma once
#include "features/quests/QuestLocker.h"
#include "ui/controls/LockedRequirementView.h"

// Names the quest that still locks something, and leads to it.
class LockedQuestView : public LockedRequirementView {
public:
    void SetQuest(std::optional<QuestLockerData> value) { data = std::move(value); }
    void DrawDescription(const std::string& text);
    void ShowHelper();
    // Afterwards a click only hides the helper, until SetQuest is called again.
    void Clear() { data.reset(); }
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<ButtonSimpleWithLabel> questButton;
    std::optional<QuestLockerData> data;

private:
    void OnIconClick();

    Ref<Tween> helperDelay;
    VIEW(LockedQuestView)
};
