/*
 * Builds the rows of a quick access list for two kinds of object, quest unlockers and quest maps;
 * SpecialTaskModel::ItemTemplate picks the row by the object's type. A row holds an object card,
 * texts and condition items, and redraws itself when its model's signals fire. A tap on a
 * condition either runs its helper or raises showWindowSignal, which the row answers by asking the
 * list to close and opening the object's window. The base row does the common drawing, and its
 * subclasses supply the conditions, the title and, for maps, the loader, signal and card.
 */
#include "features/quests/map/SpecialTaskItems.h"
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/hud/ObjectCards.h"
#include "features/quests/book/QuestChainRewardView.h"
#include "features/quests/book/QuestConditionLoader.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "features/quests/map/QuestUnlockerModel.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/SelectedItemView.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/DecorationOrnamentView.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemContainer.h"
#include "world/actions/ObjectActions.h"

namespace {
using Conditions = std::vector<Ref<QuestConditionModel>>;

// A condition at a glance. A tap leads to where it is met, or else to its object's window.
class QuestUnlockerQACondition : public QuestConditionItemBase {
public:
    void OnCreate() override {
        QuestConditionItemBase::OnCreate();
        helpButton->OnButtonClickSignal.Add(this, &QuestUnlockerQACondition::OnMouseClickHandler);
    }
    void InitButtonContainer() override {
        questConditionButtonContainer->SetVisible(false);
        helpButton->SetLabelText("?");
    }
    // A completed condition trades its help button for the tick and the plate's done state. An
    // empty title is hidden, which subclasses use to drop the text.
    void OnUpdateConditionData() override {
        SetTitleText(GetTitle());
        title->SetVisible(!GetTitle().empty());
        helpButton->SetVisible(!condition->completed());
        tick->SetActive(condition->completed());
        node->Get<PlateView>()->SetState(condition->completed() ? PlateState::Done : PlateState::Rest);
    }

    Signal<> showWindowSignal;
    Ref<ButtonSimpleWithLabel> helpButton;
    Ref<SceneObject> tick;
    Ref<ImageLoader> kindIcon;

protected:
    void OnMouseClickHandler() override {
        // The helper is brought up to date before CanHelp is asked, as the row may have been drawn
        // some time ago. A completed condition, or one without help, leads to the window instead.
        condition->UpdateHelperAction();
        if (!condition->completed() && condition->CanHelp()) condition->Help();
        else showWindowSignal.Invoke();
    }

private:
    VIEW(QuestUnlockerQACondition)
};
PARTS(QuestUnlockerQACondition, QuestConditionItemBase, kindIcon, helpButton, tick)
TEMPLATE(QuestUnlockerQACondition, "Prefabs/Windows/QuestWindow/Conditions/QuestUnlockerQACondition")

// On a map's row every kind looks the same, and has no button.
class QuestMapQuickAccessConditionItem : public QuestUnlockerQACondition {
public:
    void OnUpdateConditionData() override {
        // The base must run first: it shows the help button for an unmet condition, and the line
        // below hides it again.
        QuestUnlockerQACondition::OnUpdateConditionData();
        helpButton->SetVisible(false);
        condition->completed() ? innerGlow->DrawActiveView() : innerGlow->DrawInactiveView();
    }

    Ref<SelectedItemView> innerGlow;

private:
    VIEW(QuestMapQuickAccessConditionItem)
};
PARTS(QuestMapQuickAccessConditionItem, QuestUnlockerQACondition, innerGlow)

class QuestUnclokerQAConditionWithImage : public QuestUnlockerQACondition {
public:
    void DrawItem() override {
        QuestUnlockerQACondition::DrawItem();
        kindIcon->SetImage(UIAssets::GetFrame(frameName()));
    }

protected:
    // A subclass changes the icon by overriding this alone; DrawItem asks for the name at each
    // draw.
    virtual std::string frameName() const { return "ui_btn_upgrade"; }

private:
    VIEW(QuestUnclokerQAConditionWithImage)
};
PARTS(QuestUnclokerQAConditionWithImage, QuestUnlockerQACondition)

// Its helper would start the work at once: that is left to the window.
class QuestUnclokerQAFakeWorkConditionItem : public QuestUnclokerQAConditionWithImage {
protected:
    std::string frameName() const override { return "ui_icon_fake_work"; }
    void OnMouseClickHandler() override { showWindowSignal.Invoke(); }

private:
    VIEW(QuestUnclokerQAFakeWorkConditionItem)
};
PARTS(QuestUnclokerQAFakeWorkConditionItem, QuestUnclokerQAConditionWithImage)

class QuestUnlockerQAConditionWithoutProgress : public QuestUnlockerQACondition {
public:
    // The base hides an empty title, so nothing else is needed to leave the progress out.
    std::string GetTitle() const override { return ""; }

private:
    VIEW(QuestUnlockerQAConditionWithoutProgress)
};
PARTS(QuestUnlockerQAConditionWithoutProgress, QuestUnlockerQACondition)

class QuestUnlockerQAConditionResourceGiveItem : public QuestUnlockerQAConditionWithoutProgress {
public:
    void DrawItem() override {
        QuestUnlockerQAConditionWithoutProgress::DrawItem();
        // The cast is used unchecked, so this item may be bound only to a condition that gives a
        // resource.
        const std::string resource = As<ConditionResourceGiveModel>(condition)->resourceCost()->iconURL();
        // Hidden when the item's own icon is already that of the resource, so the same picture
        // does not appear twice.
        kindIcon->SetVisible(resource != GetIconUrl());
        kindIcon->LoadImage(resource).Forget();
    }

private:
    VIEW(QuestUnlockerQAConditionResourceGiveItem)
};
PARTS(QuestUnlockerQAConditionResourceGiveItem, QuestUnlockerQAConditionWithoutProgress)

// A quest map's card also tells how long its phase has left, or that the time is up.
class QuestMapCardItem : public ObjectCardItem {
public:
    using ObjectCardItem::Init;
    void Init(ObjectModel* object, IUserData* hub) override {
        // Runs before the new object is taken over, so that it works on the old binding.
        Clear();
        ObjectCardItem::Init(object, hub);
        objectTimer = As<QuestMapObjectModel>(object)->GetTimer();
    }
    void DrawItem() override {
        ObjectCardItem::DrawItem();
        if (objectTimer) Hear(objectTimer->tickSignal, &QuestMapCardItem::DrawTimer);
        DrawTimer();
    }

    Ref<ExtractionTimerView> phaseTimerView;

private:
    // Runs at each tick as well as at each draw. A running timer shows the time left. A stopped or
    // missing one shows the expired text if the map has failed, and otherwise the view stays
    // hidden.
    void DrawTimer() {
        const bool runs = objectTimer && objectTimer->running();
        phaseTimerView->SetVisible(runs || As<QuestMapObjectModel>(objectModel)->isFailed());
        if (!runs) return phaseTimerView->DrawExpiredTimerView();
        phaseTimerView->EnabledParams();
        phaseTimerView->SetTimerText(objectTimer->GetTimeUSFormat());
    }

    Ref<BaseTimer> objectTimer;
    VIEW(QuestMapCardItem)
};
PARTS(QuestMapCardItem, ObjectCardItem, phaseTimerView)
TEMPLATE(QuestMapCardItem, "Prefabs/Controls/Item/QuestMap/QuestMapCardItem")

class SpecialTasksQuickAccessItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // May be called again with another model. The card is made the first time and then just bound
    // to the new object.
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        BaseRenderableItem::Init(renderedModel);
        model = As<SpecialTaskModel>(renderedModel)->object;
        if (!objectCard) CreateObjectCard();
        objectCard->Init(model, model->userData);
    }
    void DrawItem() override {
        // The signal comes from a virtual method, so a subclass can choose what redraws its row.
        Hear(ChangeSignal(), &SpecialTasksQuickAccessItem::DrawItem);
        objectCard->DrawItem();
        SetTitleText(GetTitle());
        SetDescriptionText(GetDescription());
        description->SetVisible(!GetDescription().empty());
        DrawConditions();
    }
    void AfterAddedToStage() override {
        // The row can reach the scene before Init has given it a model, and then there is nothing
        // to draw.
        if (model) DrawItem();
    }

    Ref<SceneObject> objectCardContainer;
    Ref<ItemContainer> conditionContainer;

protected:
    // With no conditions DrawConditions hides the loader, so a row without an override shows none.
    virtual Conditions GetLoaderData() const { return {}; }
    virtual Ref<QuestConditionLoader> CreateConditionsLoader() const {
        return New<QuestConditionLoader>("quest-unlocker-quick-access-item", conditionContainer, 3,
                                         QuestConditionLoader::EmptyQuickAccessRow);
    }
    virtual Signal<>& ChangeSignal() const { return model->changeStateSignal; }
    virtual std::string cardPath() const { return "Prefabs/Items/ObjectCardItem"; }

    Ref<ObjectModel> model;

private:
    void CreateObjectCard() {
        objectCard = PrefabUtil::GetPrefabInstance<ObjectCardItem>(cardPath(), objectCardContainer);
        objectCard->node->Fill();
        // The card cannot close the list itself; its wish is passed on as the row's own.
        objectCard->closeSignal.Add(this, [this] { DispatchNeedCloseSignal(); });
    }
    void DrawConditions() {
        // The loader is made at the first draw, and the hook is set before DrawLoader makes any
        // items, or their taps would not reach ShowObjectWindow.
        if (!conditionsLoader) {
            conditionsLoader = CreateConditionsLoader();
            conditionsLoader->subscribeForItemEvent = [this](QuestConditionItemBase* item) {
                // The cast is used unchecked, so the template given to any loader here must
                // produce items derived from QuestUnlockerQACondition.
                auto* row = As<QuestUnlockerQACondition>(item);
                row->showWindowSignal.Add(this, &SpecialTasksQuickAccessItem::ShowObjectWindow);
            };
        }
        const Conditions conditions = GetLoaderData();
        conditionsLoader->DrawLoader(conditions);
        conditionsLoader->SetVisible(!conditions.empty());
    }
    // Goes ahead only if the main action is to show a window. Any other action is not run from a
    // tap on a condition, and the list stays open. The local reference keeps the action alive
    // while the list is told to close, which may take this row with it.
    void ShowObjectWindow() {
        Ref<IEntityAction> action = model->GetMainAction();
        if (!As<ShowWindowAction>(action)) return;
        DispatchNeedCloseSignal();
        action->Execute();
    }

    Ref<ObjectCardItem> objectCard;
    Ref<QuestConditionLoader> conditionsLoader;
    VIEW(SpecialTasksQuickAccessItem)
};
PARTS(SpecialTasksQuickAccessItem, BaseRenderableItem, title, description, objectCardContainer, conditionContainer)

class QuestUnlockerQuickAccessItem : public SpecialTasksQuickAccessItem {
public:
    void DrawItem() override {
        // Comes on top of the object's changeStateSignal, which the base listens to, so either of
        // them redraws the whole row.
        Hear(unlocker()->ActiveQuestUpdateSignal, &QuestUnlockerQuickAccessItem::DrawItem);
        SpecialTasksQuickAccessItem::DrawItem();
    }
    std::string GetTitle() const override {
        const std::string progress = std::to_string(unlocker()->GetQuestChainProgress());
        return Translate("stage_alias") + " " + progress + "/" + std::to_string(unlocker()->GetQuestChainLength());
    }

protected:
    // Without a quest at hand the result is empty, and the base hides the conditions.
    Conditions GetLoaderData() const override {
        return unlocker()->GetActiveQuest() ? unlocker()->GetActiveQuest()->GetConditions() : Conditions();
    }

private:
    QuestUnlockerModel* unlocker() const { return As<QuestUnlockerModel>(model); }
    VIEW(QuestUnlockerQuickAccessItem)
};
PARTS(QuestUnlockerQuickAccessItem, SpecialTasksQuickAccessItem)
TEMPLATE(QuestUnlockerQuickAccessItem, "Prefabs/Items/QuickAccess/QuestUnlockerQuickAccessItem")

// The chains that a phase offers. The flourishes fill the room that a short list leaves.
class QuestMapQuickAccessStartView : public UIComponent {
public:
    void DrawView(const std::vector<Ref<QuestMapQuestChainModel>>& chains) {
        if (!questChainLoader)
            questChainLoader = New<RenderableItemLoader<>>("ques-map-quick-access-chain-item", chainContainer);
        questChainLoader->DrawLoader(chains);
        // Two chains or fewer leave room for both flourishes; from three on both are hidden.
        leftDecor->SetVisible(chains.size() < 3);
        rightDecor->SetVisible(chains.size() < 3);
    }

    Ref<ItemContainer> chainContainer;
    Ref<DecorationOrnamentView> leftDecor, rightDecor;

private:
    Ref<RenderableItemLoader<>> questChainLoader;
    VIEW(QuestMapQuickAccessStartView)
};
PARTS(QuestMapQuickAccessStartView, UIComponent, chainContainer, leftDecor, rightDecor)

// Tells what the phase needs now: a choice, its quest's conditions, another try, or that its reward is taken.
class QuestMapQuickAccessItem : public SpecialTasksQuickAccessItem {
public:
    void DrawItem() override {
        Hear(map()->changeStateSignal, &QuestMapQuickAccessItem::DrawItem);  // its time may be up
        SpecialTasksQuickAccessItem::DrawItem();
        // The base has already drawn by now, which is why GetTitle and GetLoaderData have to bear
        // a missing phase. The start and reward views and the label are left as they were.
        if (!phase()) return Logger::LogError("[quest map] Can not render view. Active phase wasn't found");
        const bool starts = phase()->isReadyToStart();
        startView->SetVisible(starts);
        if (starts) startView->DrawView(phase()->questChainModels);
        // A choice comes before a reward, so at most one of the two views is shown, even if the
        // phase says yes to both.
        const bool reward = !starts && phase()->isReadyToGetReward();
        rewardView->SetVisible(reward);
        if (reward) rewardView->DrawReward(phase()->activeQuestChainModel);
        const std::string news = GetNews();
        decorLabel->SetVisible(!news.empty());
        decorLabel->SetText(news);
    }
    std::string GetTitle() const override {
        // A phase that waits for a choice gives its own name; in other cases, a missing phase
        // included, the map supplies the title.
        return phase() && phase()->isReadyToStart() ? phase()->name() : map()->GetTitLeForActiveState();
    }

    Ref<DecorationTextLabel> decorLabel;
    Ref<QuestChainRewardView> rewardView;
    Ref<QuestMapQuickAccessStartView> startView;

protected:
    // Needs a phase, so DrawItem calls it after its check. It asks in the same order as the views:
    // a choice needs no label, a reward has its text, a failed phase tells about another try. A
    // phase under way gives an empty string, which hides the label.
    std::string GetNews() const {
        if (phase()->isReadyToStart()) return "";
        if (phase()->isReadyToGetReward()) return Translate("ui_quest_map_quick_access_complete_state_descr");
        return phase()->isFailed() ? phase()->reactivateDescription() : "";
    }
    // Only a phase under way has conditions to show. With a choice, a reward or a failure the row
    // has something else to tell, and an empty list hides the loader.
    Conditions GetLoaderData() const override {
        if (!phase() || phase()->isReadyToStart() || phase()->isReadyToGetReward() || phase()->isFailed()) return {};
        QuestMapQuestChainModel* chain = phase()->activeQuestChainModel;
        return chain && chain->activeQuest ? chain->activeQuest->GetConditions() : Conditions();
    }
    Ref<QuestConditionLoader> CreateConditionsLoader() const override {
        return New<QuestConditionLoader>("quest-map-quick-access-condition", conditionContainer, 4,
                                         QuestConditionLoader::EmptyQuickAccessRow);
    }
    // Takes the place of changeStateSignal in the base. DrawItem listens to that one by itself, so
    // a handled command and a change of state both redraw the row.
    Signal<>& ChangeSignal() const override { return map()->commandHandleCompleteSignal; }
    std::string cardPath() const override { return "Prefabs/Controls/Item/QuestMap/QuestMapCardItem"; }

private:
    QuestMapObjectModel* map() const { return As<QuestMapObjectModel>(model); }
    // Asked of the map at each call and not stored, so a redraw after the map has moved on sees
    // the new phase.
    QuestMapPhaseModel* phase() const { return map()->GetActivePhase(); }
    VIEW(QuestMapQuickAccessItem)
};
PARTS(QuestMapQuickAccessItem, SpecialTasksQuickAccessItem, decorLabel, rewardView, startView)
TEMPLATE(QuestMapQuickAccessItem, "Prefabs/Items/QuickAccess/QuestMapQuickAccessItem")
}  // namespace

// The argument is not used. Whatever is not a quest map gets the unlocker's row, which casts its
// object unchecked, so a third kind of object would need a branch of its own here.
std::string SpecialTaskModel::ItemTemplate(const std::string&) {
    return As<QuestMapObjectModel>(object) ? "Prefabs/Items/QuickAccess/QuestMapQuickAccessItem"
                                           : "Prefabs/Items/QuickAccess/QuestUnlockerQuickAccessItem";
}
