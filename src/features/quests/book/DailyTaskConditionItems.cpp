#include "engine/scene/Parts.h"
#include "features/quests/book/QuestButtons.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "ui/buttons/Buttons.h"

// The tasks of a day and their buttons. They are made by name alone, in ConditionLayouts.cpp.
namespace {
class DailyTaskConditionItemBase : public QuestConditionItemBase {
    VIEW(DailyTaskConditionItemBase)
};
PARTS(DailyTaskConditionItemBase, QuestConditionItemBase)

class DailyTaskConditionLinkClickItem : public DailyTaskConditionItemBase {
    VIEW(DailyTaskConditionLinkClickItem)
};
PARTS(DailyTaskConditionLinkClickItem, DailyTaskConditionItemBase)

class DailyTaskResourceItem : public DailyTaskConditionItemBase {
    VIEW(DailyTaskResourceItem)
};
PARTS(DailyTaskResourceItem, DailyTaskConditionItemBase)

class DailyTaskResourceGiveItem : public DailyTaskConditionItemBase {
    VIEW(DailyTaskResourceGiveItem)
};
PARTS(DailyTaskResourceGiveItem, DailyTaskConditionItemBase)

// Whatever its kind, a task of the day is helped with or skipped; nothing is bought for it.
class DailyTaskButtonContainer : public QuestButtonContainer {
public:
    void TryAdaptiveButtons() override {
        QuestButtonContainer::TryAdaptiveButtons();
        if (!_condition->CanHelp()) Resize(skipButton->node, ButtonSize::size3);
    }

private:
    VIEW(DailyTaskButtonContainer)
};
PARTS(DailyTaskButtonContainer, QuestButtonContainer)

// Without its give button such a task could only be skipped.
class DailyTaskResourceGiveButtonContainer : public QuestGiveButtonContainer {
public:
    void UpdateSkipButton() override { QuestButtonContainer::UpdateSkipButton(); }
    void OnSkipButtonClick() override { QuestButtonContainer::OnSkipButtonClick(); }

private:
    VIEW(DailyTaskResourceGiveButtonContainer)
};
PARTS(DailyTaskResourceGiveButtonContainer, QuestGiveButtonContainer)
}  // namespace
