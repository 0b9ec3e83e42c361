/*
 * Draws the conditions of a quest as cards whose plate tells whether they are done. Most cards
 * share one base that sets the plate after each data update, and they differ in their title and in
 * the small icon beside it. The fake work card comes from another base, so it has its own kindIcon
 * and calls DrawGlow itself.
 */
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "ui/images/ImageLoader.h"

// Conditions in the window of a festive unlocker: a done one glows, and some wear a small sign of their kind.
namespace {
// The card's node must carry a PlateView, which is used without a check. The state is set both
// ways, so a reused card loses its glow when its condition isn't done.
void DrawGlow(const QuestConditionItemBase& item) {
    item.node->Get<PlateView>()->SetState(item.condition->completed() ? PlateState::Done : PlateState::Rest);
}

class QuestUnlockerConditionItemBase : public QuestConditionItemBase {
public:
    void OnUpdateConditionData() override {
        // The base takes in the new data first, and the plate is set after it.
        QuestConditionItemBase::OnUpdateConditionData();
        DrawGlow(*this);
    }

    Ref<ImageLoader> kindIcon;

private:
    VIEW(QuestUnlockerConditionItemBase)
};
PARTS(QuestUnlockerConditionItemBase, QuestConditionItemBase, kindIcon)

class QuestUnlokerConditionResourceItem : public QuestUnlockerConditionItemBase {
    VIEW(QuestUnlokerConditionResourceItem)
};
PARTS(QuestUnlokerConditionResourceItem, QuestUnlockerConditionItemBase)

class QuestUnclokerConditionWithImage : public QuestUnlockerConditionItemBase {
public:
    void DrawItem() override {
        QuestUnlockerConditionItemBase::DrawItem();
        kindIcon->SetImage(UIAssets::GetFrame("ui_btn_upgrade"));
    }

private:
    VIEW(QuestUnclokerConditionWithImage)
};
PARTS(QuestUnclokerConditionWithImage, QuestUnlockerConditionItemBase)

class QuestUnclokerConditionChooseOptionItem : public QuestUnlockerConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }

private:
    VIEW(QuestUnclokerConditionChooseOptionItem)
};
PARTS(QuestUnclokerConditionChooseOptionItem, QuestUnlockerConditionItemBase)

class QuestUnlockerConditionResourceGiveItem : public QuestUnlockerConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    void DrawItem() override {
        QuestUnlockerConditionItemBase::DrawItem();
        // The cast expects this card to be used only for conditions that give a resource.
        const std::string resource = As<ConditionResourceGiveModel>(condition)->resourceCost()->iconURL();
        // The small icon would repeat the picture if the card's main icon already shows the same
        // resource, so it appears only when the two addresses differ.
        kindIcon->SetVisible(resource != GetIconUrl());
        kindIcon->LoadImage(resource).Forget();
    }

private:
    VIEW(QuestUnlockerConditionResourceGiveItem)
};
PARTS(QuestUnlockerConditionResourceGiveItem, QuestUnlockerConditionItemBase)

class QuestUnlockerConditionFakeWorkItem : public ConditionFakeWorkItem {
public:
    void OnUpdateConditionData() override {
        ConditionFakeWorkItem::OnUpdateConditionData();
        kindIcon->SetImage(UIAssets::GetFrame("ui_icon_fake_work"));
        DrawGlow(*this);
    }

    Ref<ImageLoader> kindIcon;

protected:
    std::string GetTimerText() const override {
        // With a timer the text reads as time left, with a colon added here. Without one it takes
        // the general time label, which gets no colon. The base's own time text follows after a
        // space in both cases.
        const std::string label = timer ? Translate("ui_time_left") + ":" : Translate("ui_condition_time_label");
        return label + " " + ConditionFakeWorkItem::GetTimerText();
    }

private:
    VIEW(QuestUnlockerConditionFakeWorkItem)
};
PARTS(QuestUnlockerConditionFakeWorkItem, ConditionFakeWorkItem, kindIcon)
}  // namespace
