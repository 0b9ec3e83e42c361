/*
 * Draws the quest map window as nested views, each handing its model down to the next. The window
 * takes the active phase from the map model and keeps one phase item for it. That item shows the
 * chain choice, the running chain or the final reward, and the running chain splits again into the
 * quest at hand or the offer to go on after failure. Taps go straight to the models, and the view
 * is drawn anew when a phase signals a change, a map command has been handled or the timer ends. A
 * DrawView stores its model first, because the button handlers read it later.
 */
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "data/objects/QuestObjects.h"
#include "data/quests/Quests.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/book/QuestChainRewardView.h"
#include "features/quests/book/QuestConditionLoader.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "foundation/Logger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Pathway.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// Dots between two things of the map, which they don't run under.
struct PathRenderer {
    static constexpr float step = 26, size = 16;
    // Fits as many whole steps as it can between the two circles and centres the row, so the gaps
    // at both ends are equal. For points 300 apart and a radius of 66, length is 168, count is 6
    // and first is 66 + (168 - 130) / 2 = 85. The dots then lie at 85, 111 and so on up to 215,
    // which is again 85 short of the end.
    static void RenderPath(SceneObject* parent, Vec2 from, Vec2 to, float radius, Color color) {
        const Vec2 way = to - from;
        const float length = way.length() - 2 * radius;
        const int count = static_cast<int>(length / step);
        // Things that touch or overlap give a length of zero or less and get no dots. Two equal
        // points leave here too, before the division by way.length() below.
        if (count < 1) return;
        const Vec2 direction = way / way.length();
        const float first = radius + (length - static_cast<float>(count - 1) * step) / 2;
        for (int i = 0; i < count; ++i) {
            auto* dot = Templates::Make<PathNode>("dot", parent);
            dot->background->SetColor(color);
            // Both anchors sit in the top left corner, so a point further down the map has a
            // negative y. Callers pass from and to already flipped.
            dot->node->SetAnchors({0, 1}, {0, 1});
            dot->node->SetSizeDelta({size, size});
            dot->node->SetAnchoredPosition(from + direction * (first + static_cast<float>(i) * step));
            // The dots are made after the quest items, so each one is moved ahead of them in the
            // child order.
            dot->node->ToFirst();
        }
    }
};

// A chain that the player may choose.
class QuestMapChainItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // The model is set before the base Init, since the title, description and icon getters read it
    // without a check.
    void Init(IRenderableItem* renderedModel) override {
        model = As<QuestMapQuestChainModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        actionButton->SetLabelText(Translate("ui_select_chain"));
    }
    std::string GetTitle() const override { return model->name(); }
    std::string GetDescription() const override { return model->description(); }
    std::string GetIconUrl() const override { return model->iconUrl(); }
    void AfterAddedToStage() override {
        // The tap is bound straight to the model's Start, with no handler in this item.
        actionButton->OnButtonClickSignal.Add(model.get(), &QuestMapQuestChainModel::Start);
    }
    void AfterRemovedFromStage() override {
        BaseRenderableItem::AfterRemovedFromStage();
        // Pairs with the Add above, so an item that returns to the stage doesn't start its chain
        // twice on one tap. It drops every listener of the button, including one added elsewhere.
        actionButton->OnButtonClickSignal.RemoveAll();
    }

    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<QuestMapQuestChainModel> model;

private:
    VIEW(QuestMapChainItem)
};
PARTS(QuestMapChainItem, BaseRenderableItem, title, description, imageLoader, actionButton)
TEMPLATE(QuestMapChainItem, "Prefabs/Controls/Item/QuestMap/QuestMapChainItem")
TEMPLATE(QuestMapChainItem, "Prefabs/Controls/Item/QuestMap/QuestMapChainRow")

// A quest on the map: still unknown, at hand, over, or out of time.
class QuestMapChainQuestItem : public BaseRenderableItem {
public:
    // Half the room a quest takes on the map. Connect keeps paths this far from both of their
    // ends, at the final reward as well.
    static constexpr float radius = 66;
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        model = As<QuestChainQuestModel>(renderedModel);
        Hear(model->changeStateSignal, &QuestMapChainQuestItem::DrawItem);
        BaseRenderableItem::Init(renderedModel);
        ground->SetSprite(UIAssets::GetFrame(model->questsBackgroundTexture));
        node->SetAnchors({0, 1}, {0, 1});
        // Model positions count downwards from the top, anchored ones upwards, so y changes sign:
        // a quest at (120, 80) is placed at (120, -80).
        node->SetAnchoredPosition({model->position().x, -model->position().y});
    }
    // Can be called any number of times, as it sets every state-dependent part again. It runs on
    // the quest's own change signal and whenever the chain view redraws.
    void DrawItem() override {
        // The endless pulse below must stop first, or each redraw would add another one. The scale
        // is reset because the tween may have been stopped halfway.
        Tween::KillAll(this);
        node->SetScale({1, 1});
        QuestMapQuestModel* quest = model->questModel;
        // A missing quest model means the quest is still unknown. Archived takes precedence over
        // failed, so a finished quest never shows the fail icon.
        const bool known = quest, over = known && quest->isArchived();
        stateText->SetVisible(!known);
        doneBadge->SetVisible(over);
        failIcon->SetActive(known && !over && quest->isFailed());
        imageLoader->SetVisible(known);
        ground->node->SetActive(known);
        if (known) SetIconUrl(model->staticModel->iconUrl);
        // A failed quest keeps the Chosen plate; only the fail icon and the missing pulse tell it
        // from one at hand.
        if (auto* plate = node->Get<PlateView>())
            plate->SetState(!known ? PlateState::Locked : over ? PlateState::Done : PlateState::Chosen);
        // Only a quest that can still be worked on pulses. The tween is tagged with this item so
        // that KillAll(this) finds it.
        if (known && !over && !quest->isFailed())
            Animate::Scale(node, 1.08f, 0.6f)->SetLoops(-1, LoopType::Yoyo)->SetTarget(this);
    }
    void AfterRemovedFromStage() override {
        BaseRenderableItem::AfterRemovedFromStage();
        // The pulse has no end of its own and would otherwise go on for an item that has left the
        // stage.
        Tween::KillAll(this);
    }

    Ref<Picture> ground;
    Ref<TextField> stateText;
    Ref<ConditionCheckmark> doneBadge;
    Ref<SceneObject> failIcon;

private:
    Ref<QuestChainQuestModel> model;
    VIEW(QuestMapChainQuestItem)
};
PARTS(QuestMapChainQuestItem, BaseRenderableItem, ground, imageLoader, stateText, doneBadge, failIcon)
TEMPLATE(QuestMapChainQuestItem, "Prefabs/Controls/Item/QuestMap/QuestMapChainQuestItem")

// What the quest at hand asks for, and its reward.
class QuestMapQuestConditionView : public UIComponent {
public:
    // Redraws the conditions, the reward and the button for the given quest, and opens its dialog
    // only if it is a different quest from the last one drawn.
    void DrawView(QuestMapQuestModel* quest) {
        // The loader is made on the first draw and reused, so later draws only hand it new
        // conditions.
        if (!conditions) {
            conditions = New<QuestConditionLoader>("quest-map-condition-item", conditionContainer, 4,
                                                   QuestConditionLoader::EmptyMapCard);
        }
        // Has to be compared before questModel is overwritten. A redraw of the same quest, after a
        // tick of progress for instance, then doesn't bring up its dialog again.
        const bool isNext = questModel != quest;
        questModel = quest;
        conditions->DrawLoader(quest->GetConditions());
        rewardLoader->Fill("resource-reward-with-x", quest->GetRewardModels());
        rewardLoader->SetVisible(!quest->GetRewardModels().empty());
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
        getRewardButton->SetVisible(quest->isCompleted());
        if (isNext) quest->ShowViewDialog();
    }
    void AfterAddedToStage() override {
        Hear(getRewardButton->OnButtonClickSignal, &QuestMapQuestConditionView::TakeReward);
    }
    // Forgetting the quest makes the next DrawView treat it as new, so its dialog is asked for
    // again when the view comes back.
    void AfterRemovedFromStage() override { questModel = nullptr; }

    Ref<ItemContainer> conditionContainer;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> getRewardButton;

private:
    void TakeReward() {
        // There is no quest before the first draw or after the view has left the stage.
        if (questModel) questModel->GetReward();
    }
    Ref<QuestMapQuestModel> questModel;
    Ref<QuestConditionLoader> conditions;
    VIEW(QuestMapQuestConditionView)
};
PARTS(QuestMapQuestConditionView, UIComponent, conditionContainer, rewardLoader, getRewardButton)

// The time is up: pay for more, or begin anew.
class QuestChainReactivateView : public UIComponent {
public:
    void DrawView(QuestMapPhaseModel* value) {
        phase = value;
        _textField->SetText(phase->reactivateDescription());
        _startAgainButton->SetLabelText(Translate("ui_quest_map_start_again"));
        _reactivateButton->SetVisible(phase->canReactivate());
        _reactivateButton->labelRepeatableText = Translate("ui_quest_map_reactivate");
        const auto costs = phase->GetReactivateCosts();
        // Only the first cost is shown. An empty list gives a price of 0 instead of reading a
        // front element that isn't there.
        _reactivateButton->SetPrice(costs.empty() ? 0 : costs.front()->GetAbsoluteDelta());
        _reactivateButton->OnButtonClickSignal.Add(this, &QuestChainReactivateView::Reactivate);
        _startAgainButton->OnButtonClickSignal.Add(this, &QuestChainReactivateView::StartAgain);
    }

    Ref<TextField> _textField;
    Ref<ButtonSimpleWithLabel> _startAgainButton;
    Ref<ButtonSimplePremium> _reactivateButton;

private:
    void Reactivate() { phase->Reactivate(); }
    void StartAgain() { phase->StartAgain(); }
    Ref<QuestMapPhaseModel> phase;
    VIEW(QuestChainReactivateView)
};
PARTS(QuestChainReactivateView, UIComponent, _textField, _startAgainButton, _reactivateButton)

// The chain on its picture, with the time that is left.
class QuestMapChainView : public UIComponent {
public:
    // Needs a phase with an active chain, which is read without a check; QuestMapPhaseItem calls
    // it only in that case. A failed phase shows the reactivate view, otherwise the active quest
    // shows its conditions, and with neither both views stay hidden.
    void DrawView(QuestMapPhaseModel* value) {
        phase = value;
        DrawQuestChain();
        DrawTimerView();
        const bool failed = phase->isFailed();
        reactivateView->SetVisible(failed);
        conditionView->SetVisible(!failed && phase->activeQuestChainModel->activeQuest);
        if (failed) reactivateView->DrawView(phase);
        else if (auto& quest = phase->activeQuestChainModel->activeQuest) conditionView->DrawView(quest);
    }
    void AfterAddedToStage() override {
        Hear(prolongButton->OnButtonClickSignal, &QuestMapChainView::OnProlongButtonClick);
        StartProlongShine();
        // The view may reach the stage before its first DrawView, when phase is still unset, and a
        // phase may have no timer. Either way there is nothing to listen to.
        BaseTimer* timer = phase ? phase->GetTimer() : nullptr;
        if (!timer) return;
        Hear(timer->tickSignal, &QuestMapChainView::OnTimerTick);
        Hear(timer->triggerSignal, &QuestMapChainView::OnTimerTrigger);
    }
    void OnLateFrame() override {
        // The room for the map can change after drawing, for example once the layout has settled.
        // Comparing it with the size last used keeps the scale from being worked out every frame.
        if (mapArea->size() != fittedRoom) FitMap();
    }

    Ref<SceneObject> mapArea, questChainContainer;
    Ref<ImageLoader> mapImage;
    Ref<ObjectTimerView> timerView;
    Ref<ButtonSimplePremium> prolongButton;
    Ref<QuestChainRewardView> rewardView;
    Ref<QuestMapQuestConditionView> conditionView;
    Ref<QuestChainReactivateView> reactivateView;

private:
    void DrawQuestChain() {
        QuestMapQuestChainModel* chain = phase->activeQuestChainModel;
        // Items and paths are rebuilt only when the list of quests differs from the one on the
        // map. A mere change of state leaves the nodes in place and is handled by the DrawItem
        // loop below.
        if (drawn != chain->questChain) {
            for (auto& item : questChainItems) item->node->Destroy();
            questChainItems.clear();
            // Walks over a copy, because destroying children may change the container's own list.
            // The old dots go here too, while the reward view is a lasting part of this view and
            // must survive.
            for (auto& child : std::vector(questChainContainer->children()))
                if (child != rewardView->node) child->Destroy();
            drawn = chain->questChain;
            for (auto& quest : drawn) {
                auto* item = quest->Render("quest-map-chain-quest-item");
                questChainContainer->AddChild(item->node);
                questChainItems.emplace_back(item);
            }
            // Paths follow the parent links and not the order of the list. With A, B after A and C
            // after B this draws A to B and B to C; a quest without a parent starts a path.
            for (auto& quest : drawn)
                if (quest->parent) Connect(quest->parent->position(), quest->position());
            // The last quest of the list leads on to the final reward, if the chain has one.
            if (!drawn.empty() && chain->hasFinalReward())
                Connect(drawn.back()->position(), chain->rewardIconPosition());
        }
        // Runs whether or not the items were rebuilt, since quests may have been finished or
        // failed while the list stayed the same.
        for (auto& item : questChainItems) item->DrawItem();
        rewardView->SetVisible(chain->hasFinalReward());
        rewardView->node->SetAnchoredPosition({chain->rewardIconPosition().x, -chain->rewardIconPosition().y});
        if (chain->hasFinalReward()) rewardView->DrawReward(chain);
        mapImage->LoadImage(phase->backgroundUrl()).Forget();
        FitMap();
    }
    // Flips y like the quest items do, so that dots and quests share the same coordinates. The
    // colour comes from the active chain.
    void Connect(Vec2 from, Vec2 to) {
        PathRenderer::RenderPath(questChainContainer, {from.x, -from.y}, {to.x, -to.y}, QuestMapChainQuestItem::radius,
                                 phase->activeQuestChainModel->staticModel.arrowColor);
    }
    // Shrinks the map to fit its area but never enlarges it. A room of 800 by 600 and a map of
    // 1000 by 1200 give the smallest of 1, 0.8 and 0.5, so the map is drawn at half size.
    void FitMap() {
        // Stored even if the room turns out to be empty, so OnLateFrame tries again only when the
        // size changes.
        fittedRoom = mapArea->size();
        const Vec2 room = fittedRoom, map = questChainContainer->size();
        // Before the layout is done the area can have no size, and the scale would drop to zero.
        if (room.x <= 0 || room.y <= 0) return;
        questChainContainer->SetScale(Vec2{1, 1} * std::min({1.f, room.x / map.x, room.y / map.y}));
    }

    void DrawTimerView() {
        timerView->SetVisible(!phase->isTimeUnlimited());
        // A missing timer and a stopped one are treated alike: both show the expired label.
        const bool runs = phase->GetTimer() && phase->GetTimer()->running();
        if (runs)
            timerView->DrawView(Translate("ui_quest_chain_active_timer_label") + ":",
                                phase->GetTimer()->GetTimeUSFormat(), true);
        else timerView->DrawExpiredTimerView(Translate("ui_quest_chain_expired_timer_label"));
        prolongButton->SetVisible(phase->canProlong());
        // The front cost is read below, so this return keeps prolongCosts untouched when
        // prolonging isn't offered.
        if (!phase->canProlong()) return;
        // The price is text here, made of the amount, two spaces and the phase's label, so a cost
        // of 50 starts with "50".
        prolongButton->SetPrice(std::to_string(phase->prolongCosts.front()->GetAbsoluteDelta()) + "  " +
                                phase->GetProlongButtonLabel());
    }
    void StartProlongShine() {
        auto* shine = prolongButton->node->Need<UIShiny>();
        shine->duration = 1.5f;
        // A sweep of 1.5 and a delay of 6.5 make the button shine about once every 8 seconds.
        shine->loop = true;
        shine->loopDelay = 6.5f;
        shine->Play();
    }
    // A tick replaces only the text of the time, without redrawing the chain.
    void OnTimerTick() { timerView->UpdateTime(phase->GetTimer()->GetTimeUSFormat()); }
    // The end of the timer can turn the phase into a failed one, so everything is drawn again and
    // the conditions may give way to the reactivate view.
    void OnTimerTrigger() { DrawView(phase); }
    void OnProlongButtonClick() { phase->Prolong(); }

    Ref<QuestMapPhaseModel> phase;
    // The size of mapArea for which the current scale was worked out.
    Vec2 fittedRoom;
    // The quests whose items and paths stand on the map now, kept to tell whether a rebuild is
    // needed.
    std::vector<Ref<QuestChainQuestModel>> drawn;
    std::vector<Ref<BaseRenderableItem>> questChainItems;
    VIEW(QuestMapChainView)
};
PARTS(QuestMapChainView, UIComponent, timerView, prolongButton, mapArea, mapImage, questChainContainer, rewardView,
      conditionView, reactivateView)

// The end of a chain.
class QuestMapPhaseCompleteView : public UIComponent {
public:
    // Reads the active chain without a check, so a phase may be ready for its reward only while it
    // still has that chain.
    void DrawView(QuestMapPhaseModel* value) {
        phase = value;
        getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
        description->SetText(phase->completeStateDescription());
        rewardView->LoadImage(phase->activeQuestChainModel->finalRewardImageUrl()).Forget();
        rewardLoader->Fill("resource-reward-big", phase->activeQuestChainModel->GetFinalRewards());
        getRewardButton->OnButtonClickSignal.Add(this, &QuestMapPhaseCompleteView::TakeReward);
    }

    Ref<TextField> description;
    Ref<ImageLoader> rewardView;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> getRewardButton;

private:
    void TakeReward() { phase->GetChainReward(); }
    Ref<QuestMapPhaseModel> phase;
    VIEW(QuestMapPhaseCompleteView)
};
PARTS(QuestMapPhaseCompleteView, UIComponent, rewardView, description, rewardLoader, getRewardButton)

// A phase: its chains to choose from, the one that runs, or its reward.
class QuestMapPhaseItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        model = As<QuestMapPhaseModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        _questChainTextField->SetText(Translate("ui_quest_chain_text_alias"));
        _reviewDialogButton->SetSymbol("💬");
    }
    // Picks one of three faces and hides the others, in this order: choosing a chain, taking the
    // reward, running a chain. If none applies, all three stay hidden and isEmpty() becomes true.
    void DrawItem() override {
        QuestMapQuestChainModel* chain = model->activeQuestChainModel;
        const bool choose = model->isReadyToStart(), reward = !choose && model->isReadyToGetReward(),
                   runs = !choose && !reward && chain;
        // runs is tested first because it includes the check that chain isn't null.
        _reviewDialogButton->SetVisible(runs && chain->activeQuest && chain->activeQuest->hasDialogsToReview());
        SetTitleText(choose ? model->name() : model->GetTitLeForActiveState());
        SetDescriptionText(choose   ? model->startStateDescription()
                           : reward ? model->completeStateShortDescription()
                                    : model->shortDescription());
        doneBackground->SetActive(runs && !model->isFailed() && model->isCheckmarkNotification());
        chainList->SetActive(choose);
        rewardView->SetVisible(reward);
        questChainView->SetVisible(runs);
        if (choose) questChainLoader->Fill("ques-map-chain-item", model->questChainModels);
        if (reward) rewardView->DrawView(model);
        if (runs) questChainView->DrawView(model);
    }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        // Every change of the phase redraws the whole item, which is how it moves from choice to
        // running chain to reward.
        Hear(model->changeStateSignal, &QuestMapPhaseItem::DrawItem);
        Hear(_reviewDialogButton->OnButtonClickSignal, &QuestMapPhaseItem::OnReviewDialogButtonClick);
    }

    // Judges by what is visible and not by the model, so it tells the truth only after DrawItem
    // has run.
    bool isEmpty() const { return !chainList->activeSelf() && !rewardView->visible() && !questChainView->visible(); }

    Ref<BaseButtonSimple> _reviewDialogButton;
    Ref<SceneObject> doneBackground, chainList;
    Ref<TextField> _questChainTextField;
    Ref<ItemLoader::ScrollableItemLoader> questChainLoader;
    Ref<QuestMapPhaseCompleteView> rewardView;
    Ref<QuestMapChainView> questChainView;
    Ref<QuestMapPhaseModel> model;

private:
    // The button is visible only while a chain runs, so the active chain exists when it is tapped.
    void OnReviewDialogButtonClick() { model->activeQuestChainModel->ReviewDialog(); }
    VIEW(QuestMapPhaseItem)
};
PARTS(QuestMapPhaseItem, BaseRenderableItem, title, description, doneBackground, _reviewDialogButton, chainList,
      _questChainTextField, questChainLoader, rewardView, questChainView)
TEMPLATE(QuestMapPhaseItem, "Prefabs/Controls/Item/QuestMap/QuestMapPhaseItem")

class QuestMapWindow : public ObjectWindow {
public:
    void Init() override {
        ObjectWindow::Init();
        if (auto* plate = content->Get<PlateView>()) plate->SetEnabled(false);  // its phases bring their own
        lifetimeView->SetVisible(false);
    }
    void AfterAddedToStage() override {
        ObjectWindow::AfterAddedToStage();
        Hear(map()->commandHandleCompleteSignal, &QuestMapWindow::DrawContent);
        Hear(map()->onFinishStateSignal, &QuestMapWindow::OnFinish);
        DrawContent();  // an answer may have come since it was made
    }
    // The start of a phase was refused: the next tap on the map asks for it again.
    void OnLateFrame() override {
        // While a command is under way an empty phase is normal, so the window waits for
        // isProcessing() to end before it closes.
        if (activePhaseItem && activePhaseItem->isEmpty() && !map()->isProcessing()) Close();
    }

    Ref<SceneObject> content;

protected:
    void DrawContent() override {
        QuestMapPhaseModel* phase = map()->GetActivePhase();
        if (!phase) return Logger::LogError("[quest map] Can not render active phase. Active phase wasn't found");
        // The item is rebuilt only if another phase has become active. For the same phase it stays
        // and is just redrawn, which keeps its map and its listeners.
        if (!activePhaseItem || activePhaseItem->model != phase) {
            if (activePhaseItem) activePhaseItem->node->Destroy();
            // The template behind this name must be a QuestMapPhaseItem, as the cast gives null
            // for any other type.
            activePhaseItem = dynamic_cast<QuestMapPhaseItem*>(phase->Render("quest-map-phase-item"));
            content->AddChild(activePhaseItem->node);
            activePhaseItem->node->Fill();
        }
        activePhaseItem->DrawItem();
    }
    // Left empty so that the base window draws nothing into the lifetime view hidden in Init.
    void DrawLifetimeView() override {}
    // Redraws come from the map's command signal and the phase's own signal instead.
    void OnObjectStateChange() override {}

private:
    QuestMapObjectModel* map() const { return As<QuestMapObjectModel>(target); }
    void OnFinish() { Close(); }
    Ref<QuestMapPhaseItem> activePhaseItem;
    VIEW(QuestMapWindow)
};
PARTS(QuestMapWindow, ObjectWindow, content)
WINDOW(QuestMapWindow, "quest_map", "QuestMap/QuestMapWindow")
}  // namespace
