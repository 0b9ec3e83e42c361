/*
 * Draws one quest set as a list entry: an object card on top and, below it, a start, cooldown,
 * finish or quest-list layer chosen from the set's state. Init binds the model and its timer.
 * DrawItem then listens to the model's signals, so a state change leads back into DrawItem and a
 * timer tick into UpdateTimerView. The buttons pass Start, Skip and Finish on to the model, and a
 * tap on a quest row either starts that quest's helper action or asks for the set's window.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/hud/ObjectCards.h"
#include "features/quests/sets/QuestSetConditionItems.h"
#include "features/quests/sets/QuestSetObjectModel.h"
#include "features/quests/sets/QuestSetViews.h"
#include "ui/buttons/ActionButton.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/controls/TimerViews.h"

namespace {
// A quest of a set at a glance. A tap leads to where it is done, or to its reward.
class QuestSetInfoItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        model = As<QuestSetModel>(renderedModel);
        // The look of the quest comes from its condition, which is rendered as an item of its own
        // and stretched over cacheContainer. The condition is dereferenced here, so a quest
        // without one can't be given to this row.
        conditionItem = As<QuestSetConditionItemInfo>(model->GetCondition()->Render("quest-set-condition-item-info"));
        conditionItem->node->SetParent(cacheContainer);
        conditionItem->node->Fill();
    }
    void DrawItem() override {
        conditionItem->DrawItem();
        // Expiry is tested first, so a quest that is both expired and inactive gets the expired
        // look, not the complete one.
        if (model->isExpired()) conditionItem->RenderExpiredState();
        else if (!model->isActive()) conditionItem->RenderCompleteState();
        model->isCompleted() ? innerGlow->DrawActiveView() : innerGlow->DrawInactiveView();
        // The label is hidden first and comes back for two cases alone. A completed quest that is
        // neither archived nor expired glows but has no text, and a quest both archived and
        // expired reads as completed.
        stateTF->SetVisible(false);
        if (model->isArchived()) DrawState(Translate("ui_quest_completed"), TextStyles::TextStyle12());
        else if (model->isExpired()) DrawState(Translate("ui_quest_failed"), TextStyles::TextStyle11());
    }

    Signal<> showWindowSignal;
    Ref<SelectedItemView> innerGlow;
    Ref<SceneObject> cacheContainer;
    Ref<TextField> stateTF;

protected:
    void OnMouseClickHandler() override {
        // Completion is tested before activity, so a finished quest still opens the window even
        // when it is no longer active. Other inactive or expired quests ignore the tap.
        if (model->isCompleted()) return showWindowSignal.Invoke();
        if (!model->isActive() || model->isExpired()) return;
        // The helper action is updated before CanHelp is asked, so the answer fits the present
        // state. A condition that can't help falls back to the window.
        model->GetCondition()->UpdateHelperAction();
        model->GetCondition()->CanHelp() ? model->GetCondition()->Help() : showWindowSignal.Invoke();
    }

private:
    void DrawState(const std::string& text, TextFieldStyle* style) {
        stateTF->SetVisible(true);
        stateTF->SetText(text);
        stateTF->SetDefaultTextStyle(style);
        stateTF->ChangeTextAlignment(Align::Center);
    }

    Ref<QuestSetModel> model;
    Ref<QuestSetConditionItemInfo> conditionItem;
    VIEW(QuestSetInfoItem)
};
PARTS(QuestSetInfoItem, BaseRenderableItem, innerGlow, cacheContainer, stateTF)
TEMPLATE(QuestSetInfoItem, "Prefabs/Items/QuestSet/QuestSetInfoItem")

// A set in the list of what has tasks: it can be started, sped up and finished from here.
class QuestSetQuickAccessItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // Binds the entry to a set and builds its card. Must run before DrawItem, which uses the
    // model, the timer and the card without testing them.
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        BaseRenderableItem::Init(renderedModel);
        model = As<BaseQuestSetObjectModel>(renderedModel);
        objectTimer = model->GetTimer();
        startView->Init();
        cooldownView->Init();
        completeDescription->SetText(Translate("ui_quest_set_quick_access_finish_description"));
        completeButton->SetLabel(Translate("ui_btn_quest_set_finish"));
        CreateObjectCard();
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        // The handlers capture this view and read the model at the moment of the click, so they
        // serve whichever set the last Init has bound.
        startView->startSignal.Add(this, [this] { model->Start(); });
        cooldownView->skipSignal.Add(this, &QuestSetQuickAccessItem::SkipHandler);
        completeButton->onClick().Add(this, [this] { model->Finish(); });
    }
    void DrawItem() override {
        Hear(model->changeStateSignal, &QuestSetQuickAccessItem::OnChangeStateHandler);
        Hear(model->QuestStateChangeSignal(), &QuestSetQuickAccessItem::OnChangeStateHandler);
        Hear(objectTimer->tickSignal, &QuestSetQuickAccessItem::UpdateTimerView);
        objectCard->DrawItem();
        description->SetVisible(model->isUnderConstruction());
        SetDescriptionText(GetDescription());
        // Under construction, the null view hides all four layers and the description stands in
        // their place. While the model is processing, no layer is touched: the last one stays
        // until a later redraw finds the processing over.
        if (model->isUnderConstruction()) DrawState(nullptr);
        else if (!model->isProcessing()) DrawSet();
    }
    std::string GetDescription() const override { return Translate("ui_quest_set_construction_description"); }
    void AfterAddedToStage() override {
        // The entry may reach the stage before Init has given it a model, and then there is
        // nothing to draw yet.
        if (model) DrawItem();
    }

    Ref<SceneObject> objectCardContainer, questListContainer;
    Ref<QuestSetStartView> startView;
    Ref<QuestSetCooldownView> cooldownView;
    Ref<UIContainer> questsView, timerContainer, completeViewContainer;
    Ref<TimerViewTextOnly> timerView;
    Ref<TextField> timerDescription, completeDescription;
    Ref<YellowActionButton> completeButton;

private:
    void CreateObjectCard() {
        // Emptying the container first keeps a repeated Init from stacking a second card on the
        // old one.
        objectCardContainer->DestroyChildren();
        objectCard = model->Render("object-card-item");
        objectCard->node->SetParent(objectCardContainer);
        objectCard->node->Fill();
        // A card that asks to be closed closes what holds this entry, so its request is passed on
        // as the entry's own.
        objectCard->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
    }
    void DrawState(UIContainer* view) { ShowOnly(view, {startView, cooldownView, questsView, completeViewContainer}); }
    void DrawSet() {
        // The first match wins: start, cooldown, finish, then the quest rows as the remaining
        // case. A set that can be finished thus shows the finish button even if some of its quests
        // are still listed in the model.
        if (model->canStart()) {
            DrawState(startView);
            startView->SetDescription(model->layoutConfig().startDescription());
        } else if (model->isOnCooldown()) {
            DrawState(cooldownView);
        } else if (model->canFinish()) {
            DrawState(completeViewContainer);
        } else {
            DrawState(questsView);
            DrawQuests();
        }
        // Fills in the time at once, so a newly shown layer doesn't wait for the next tick.
        UpdateTimerView();
    }
    void DrawQuests() {
        // The rows are built anew on each draw, with no attempt to reuse them. Of three quests
        // where the second has no condition, two rows appear.
        questListContainer->DestroyChildren();
        for (auto& quest : model->quests()) {
            if (!quest->GetCondition()) continue;
            auto* row = PrefabUtil::GetPrefabInstance<QuestSetInfoItem>("Prefabs/Items/QuestSet/QuestSetInfoItem",
                                                                        questListContainer);
            row->Init(quest.get());
            row->DrawItem();
            row->showWindowSignal.Add(this, [this] { model->ShowWindow(); });
        }
        timerContainer->SetVisible(!model->isActiveStateUnlimited());
        timerDescription->SetText(Translate(objectTimer->running() ? "ui_quest_set_active_timer_description"
                                                                   : "ui_quest_set_expired_timer_description"));
    }
    void UpdateTimerView() {
        // One tick serves two displays. On cooldown it also refreshes the skip price and whether
        // skipping is offered.
        if (model->isOnCooldown()) cooldownView->UpdateTimer(objectTimer, model->skipAmount());
        else timerView->SetTimerText(objectTimer->GetTimeUSFormat());
    }
    void SkipHandler() {
        // Asked again at the click, since the timer has moved on since the button was drawn.
        if (!objectTimer->canSkip()) return;
        model->Skip();
        // Hides the button right after the skip is sent, so it can't be tapped twice in a row. The
        // next UpdateTimer sets it again from canSkip.
        cooldownView->SetSkipButtonEnabled(false);
    }
    void OnChangeStateHandler() { DrawItem(); }

    Ref<BaseQuestSetObjectModel> model;
    Ref<BaseTimer> objectTimer;
    Ref<BaseRenderableItem> objectCard;
    VIEW(QuestSetQuickAccessItem)
};
PARTS(QuestSetQuickAccessItem, BaseRenderableItem, objectCardContainer, questListContainer, startView, cooldownView,
      questsView, timerContainer, timerDescription, timerView, completeViewContainer, completeDescription,
      completeButton)
TEMPLATE(QuestSetQuickAccessItem, "Prefabs/Items/QuestSet/QuestSetQuickAccessItem")
}  // namespace
