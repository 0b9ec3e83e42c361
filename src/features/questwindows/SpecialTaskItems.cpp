/*
 * Draws the quick access entries for special tasks: an object's card, a title, a description and
 * the conditions still of interest. SpecialTaskModel picks the prefab by the kind of object. The
 * shared base item lays out the entry and redraws it on a signal, while its subclasses supply the
 * texts, the conditions and, for the quest map, the signal and some extra parts. A tap on a
 * condition either starts its help or goes back through showWindowSignal to the entry, which
 * closes the panel and opens the object's window.
 */
#include "features/questwindows/SpecialTaskItems.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "features/hud/ObjectCards.h"
#include "features/quests/ResourceConditions.h"
#include "features/quests/StateConditions.h"
#include "features/questwindows/QuestMapObjectModel.h"
#include "features/questwindows/QuestUnlockerModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"
#include "ui/TimerViews.h"
#include "ui/lists/ItemContainer.h"
#include "world/actions/ObjectActions.h"

namespace {
using Conditions = std::vector<Ref<QuestConditionModel>>;

// A condition at a glance. A tap leads to where it is met, or else to its object's window.
class QuestUnlockerQACondition : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        model = As<QuestConditionModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
    }
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        helpButton->SetLabelText("?");
        helpButton->OnButtonClickSignal.Add(this, &QuestUnlockerQACondition::OnMouseClickHandler);
    }
    void DrawItem() override {
        model->changeStateSignal.Add(this, &QuestUnlockerQACondition::DrawItem);
        BaseRenderableItem::DrawItem();
        title->SetVisible(!GetTitle().empty());
        helpButton->SetVisible(!model->completed());
        tick->SetActive(model->completed());
        node->Get<PlateView>()->SetState(model->completed() ? PlateState::Done : PlateState::Rest);
    }
    // Drawing also subscribes to the model, so an item that returns to the stage shows the present
    // state and follows it again. The check covers an item staged before Init.
    void AfterAddedToStage() override { if (model) DrawItem(); }
    void Clear() override { if (model) model->changeStateSignal.Remove(this, &QuestUnlockerQACondition::DrawItem); }
    std::string GetTitle() const override {
        // Waiting for a time and giving resources show no counter here; the empty title makes
        // DrawItem hide the field.
        const bool counts = !As<ConditionTimeWaitModel>(model) && !As<ConditionResourceGiveModel>(model);
        return counts ? model->GetProgressTextAbbreviated() : "";
    }
    std::string GetDescription() const override { return model->GetDescription(); }
    std::string GetIconUrl() const override { return model->iconUrl(); }

    Signal<> showWindowSignal;
    Ref<ButtonSimpleWithLabel> helpButton;
    Ref<SceneObject> tick;

protected:
    void OnMouseClickHandler() override {
        // The helper action is updated before CanHelp is asked. Help runs only for an unfinished
        // condition that can help and is not fake work; in every other case, such as a tap on a
        // completed one, the object's window is asked for instead.
        model->UpdateHelperAction();
        const bool leads = !model->completed() && !As<ConditionCharacterFakeWorkModel>(model) && model->CanHelp();
        if (leads) model->Help();
        else showWindowSignal.Invoke();
    }

private:
    Ref<QuestConditionModel> model;
    VIEW(QuestUnlockerQACondition)
};
PARTS(QuestUnlockerQACondition, BaseRenderableItem, imageLoader, title, description, helpButton, tick)
TEMPLATE(QuestUnlockerQACondition, "Prefabs/Windows/QuestWindow/Conditions/QuestUnlockerQACondition")

class SpecialTasksQuickAccessItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Clear reaches the signal through the current model, so it must run before model is
        // replaced. From here on model is the task's object, not the task that was passed in.
        Clear();
        BaseRenderableItem::Init(renderedModel);
        model = As<SpecialTaskModel>(renderedModel)->object;
        // The card is made once and given the new object at each later Init.
        if (!objectCard) CreateObjectCard();
        objectCard->Init(model, model->userData);
    }
    void DrawItem() override {
        ChangeSignal().Add(this, &SpecialTasksQuickAccessItem::DrawItem);
        objectCard->DrawItem();
        SetTitleText(GetTitle());
        SetDescriptionText(GetDescription());
        description->SetVisible(!GetDescription().empty());
        DrawConditions();
    }
    void AfterAddedToStage() override { if (model) DrawItem(); }
    void Clear() override { if (model) ChangeSignal().Remove(this, &SpecialTasksQuickAccessItem::DrawItem); }

    Ref<SceneObject> objectCardContainer, conditionContainer;

protected:
    virtual Conditions GetLoaderData() const { return {}; }
    // DrawItem subscribes to this signal and Clear leaves it, so an override must return the same
    // signal in both for as long as the model stays the same.
    virtual Signal<>& ChangeSignal() const { return model->changeStateSignal; }

    Ref<ObjectModel> model;

private:
    void CreateObjectCard() {
        objectCard = PrefabUtil::GetPrefabInstance<ObjectCardItem>("Prefabs/Items/ObjectCardItem", objectCardContainer);
        objectCard->node->Fill();
        objectCard->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
    }
    void DrawConditions() {
        // The condition items are made anew at each drawing, so the old ones go first. Level
        // conditions are left out of the list.
        conditionContainer->DestroyChildren();
        for (auto& condition : GetLoaderData()) {
            if (As<ConditionLevelGetModel>(condition)) continue;
            auto* item = As<QuestUnlockerQACondition>(condition->Render("quest-unlocker-quick-access-item"));
            item->node->SetParent(conditionContainer);
            item->DrawItem();
            item->showWindowSignal.Add(this, &SpecialTasksQuickAccessItem::ShowObjectWindow);
        }
    }
    void ShowObjectWindow() {
        Ref<IEntityAction> action = model->GetMainAction();
        // Only a main action that shows a window is run; with any other, the tap does nothing and
        // the panel stays open. The panel is told to close before the window opens, and the Ref
        // holds the action meanwhile.
        if (!As<ShowWindowAction>(action)) return;
        DispatchNeedCloseSignal();
        action->Execute();
    }

    Ref<ObjectCardItem> objectCard;
    VIEW(SpecialTasksQuickAccessItem)
};
PARTS(SpecialTasksQuickAccessItem, BaseRenderableItem, title, description, objectCardContainer, conditionContainer)

class QuestUnlockerQuickAccessItem : public SpecialTasksQuickAccessItem {
public:
    // With a progress of 2 in a chain of 5, the title ends in "2/5".
    std::string GetTitle() const override {
        const std::string progress = std::to_string(unlocker()->GetQuestChainProgress());
        return Translate("stage_alias") + " " + progress + "/" + std::to_string(unlocker()->GetQuestChainLength());
    }

protected:
    Conditions GetLoaderData() const override { return unlocker()->GetActiveQuest() ? unlocker()->GetActiveQuest()->GetConditions() : Conditions(); }

private:
    QuestUnlockerModel* unlocker() const { return As<QuestUnlockerModel>(model); }
    VIEW(QuestUnlockerQuickAccessItem)
};
PARTS(QuestUnlockerQuickAccessItem, SpecialTasksQuickAccessItem)
TEMPLATE(QuestUnlockerQuickAccessItem, "Prefabs/Items/QuickAccess/QuestUnlockerQuickAccessItem")

// Tells what the phase needs now: a choice, its quest's conditions, another try, or that its reward is taken.
class QuestMapQuickAccessItem : public SpecialTasksQuickAccessItem {
public:
    void DrawItem() override {
        SpecialTasksQuickAccessItem::DrawItem();
        DrawChains();
        const bool reward = phase() && phase()->isReadyToGetReward();
        rewardView->SetVisible(reward);
        if (reward) rewardView->LoadImage(phase()->activeQuestChainModel->finalRewardImageUrl()).Forget();
        DrawTimer();
    }
    void Clear() override {
        SpecialTasksQuickAccessItem::Clear();
        // The base Clear leaves model set, so the map and its timer can still be reached here.
        if (model && map()->GetTimer()) map()->GetTimer()->tickSignal.Remove(this, &QuestMapQuickAccessItem::DrawTimer);
    }
    std::string GetTitle() const override { return map()->GetTitLeForActiveState(); }
    // Only a phase with a reward ready or a failed one has something to say; an empty text makes
    // the base class hide the description.
    std::string GetDescription() const override {
        if (!phase() || phase()->isReadyToStart()) return "";
        if (phase()->isReadyToGetReward()) return Translate("ui_quest_map_quick_access_complete_state_descr");
        return phase()->isFailed() ? phase()->reactivateDescription() : "";
    }

    Ref<ImageLoader> rewardView;
    Ref<SimpleTimerView> phaseTimerView;
    Ref<SceneObject> startView;

protected:
    // Conditions belong to a phase under way. When a chain is still to be chosen, the reward is
    // ready or the phase has failed, the list is empty, as it is without an active chain or quest.
    Conditions GetLoaderData() const override {
        if (!phase() || phase()->isReadyToStart() || phase()->isReadyToGetReward() || phase()->isFailed()) return {};
        QuestMapQuestChainModel* chain = phase()->activeQuestChainModel;
        return chain && chain->activeQuest ? chain->activeQuest->GetConditions() : Conditions();
    }
    // Replaces the object's own state signal: this entry redraws when the map has handled a
    // command.
    Signal<>& ChangeSignal() const override { return map()->commandHandleCompleteSignal; }

private:
    QuestMapObjectModel* map() const { return As<QuestMapObjectModel>(model); }
    QuestMapPhaseModel* phase() const { return map()->GetActivePhase(); }
    void DrawChains() {
        // Cleared before the check, so that the choices vanish once the phase is no longer ready
        // to start.
        startView->DestroyChildren();
        startView->SetActive(phase() && phase()->isReadyToStart());
        if (!phase() || !phase()->isReadyToStart()) return;
        for (auto& chain : phase()->questChainModels) {
            BaseRenderableItem* item = chain->Render("ques-map-quick-access-chain-item");
            item->node->SetParent(startView);
            item->DrawItem();
        }
    }
    void DrawTimer() {
        BaseTimer* timer = map()->GetTimer();
        phaseTimerView->SetVisible(timer && timer->running());
        // Past this line the timer is not null, since the view is visible only when a timer exists
        // and runs.
        if (!phaseTimerView->visible()) return;
        timer->tickSignal.Add(this, &QuestMapQuickAccessItem::DrawTimer);
        phaseTimerView->SetTimerText(timer->GetTimeUSFormat());
    }
    VIEW(QuestMapQuickAccessItem)
};
PARTS(QuestMapQuickAccessItem, SpecialTasksQuickAccessItem, rewardView, phaseTimerView, startView)
TEMPLATE(QuestMapQuickAccessItem, "Prefabs/Items/QuickAccess/QuestMapQuickAccessItem")
}

BaseRenderableItem* SpecialTaskModel::Render(const std::string& itemType) {
    return PrefabUtil::CreateItem<BaseRenderableItem>(this, "Prefabs/Items/QuickAccess/" + GetViewType(itemType));
}

// An existing item is given this task and returned; null stays null, and no item is created.
BaseRenderableItem* SpecialTaskModel::ReRender(const std::string&, BaseRenderableItem* item) {
    if (item) item->Init(this);
    return item;
}

// The requested type is ignored, and the object alone decides. Everything but a quest map gets the
// unlocker item, which casts its object to QuestUnlockerModel, so another kind of object needs a
// case of its own here.
std::string SpecialTaskModel::GetViewType(const std::string&) {
    return As<QuestMapObjectModel>(object) ? "QuestMapQuickAccessItem" : "QuestUnlockerQuickAccessItem";
}
