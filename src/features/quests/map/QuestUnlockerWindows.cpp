/*
 * Draws the two windows of a quest chain: a plain one with a goal picture, and an event one with a
 * progress bar, commentators and a closing screen. Both share DrawQuest, which keeps one card and
 * replaces it when the model moves to another quest. The card and the bar listen to the quest's
 * own changeStateSignal, while the windows redraw or close when the object changes. A claim runs
 * from the card's button to the quest, and its result comes back through the model rather than the
 * card.
 */
#include "app/base/Translator.h"
#include "data/assets/UIAssets.h"
#include "data/library/Library.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/quests/book/QuestConditionItems.h"
#include "features/quests/map/QuestUnlockerWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Commentators.h"
#include "ui/controls/TextField.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/windows/ObjectWindow.h"

namespace {
// The quest at hand.
class QuestUnlockerWindowItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        questModel = As<QuestUnlockerQuestModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        // Made once, so a repeated Init keeps the loader, including one that UseEventLayout has
        // put in its place.
        if (!conditionsLoader)
            conditionsLoader = New<QuestConditionItemLoader>("quest-condition-item", conditionContainer);
        claimRewardButton->SetLabelText(Translate("ui_btn_get_reward"));
        reviewDialogButton->SetSymbol("💬");
    }
    void DrawItem() override {
        SetDescriptionText(questModel->description());
        SetIconUrl(questModel->iconUrl());
        rewardLoader->Fill("resource-reward-with-x", questModel->GetRewardModels());
        rewardLoader->SetVisible(!questModel->GetRewardModels().empty());
        DrawState();
    }
    // Replaces the loader made in Init with one for the event's row template. DrawQuest calls it
    // before adding the card to the scene, because AfterAddedToStage draws the conditions and
    // would otherwise fill the container with plain rows.
    void UseEventLayout(const CharacterUnlockerEventLayout& layout) {
        conditionsLoader = New<QuestConditionItemLoader>("halloween_quest-unlocker-condition-item", conditionContainer);
        rewardDescription->SetText(layout.rewardDescription());
        // Visibility follows the alias and not the translated text, so a layout without an alias
        // shows no empty line.
        rewardDescription->SetVisible(!layout.stageRewardDescriptionAlias.empty());
    }
    void SetStageText(const std::string& value) { SetTitleText(value); }
    // The button handlers added here are removed in AfterRemovedFromStage, so a card that leaves
    // and returns does not react twice to one tap. The closing DrawState catches up with what
    // changed while the card was away.
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        Hear(questModel->changeStateSignal, &QuestUnlockerWindowItem::DrawState);
        claimRewardButton->OnButtonClickSignal.Add(this, &QuestUnlockerWindowItem::OnClaimClick);
        reviewDialogButton->OnButtonClickSignal.Add(questModel.get(), &QuestModel::ReviewDialogs);
        DrawState();
    }
    void AfterRemovedFromStage() override {
        BaseRenderableItem::AfterRemovedFromStage();
        claimRewardButton->OnButtonClickSignal.RemoveAll();
        reviewDialogButton->OnButtonClickSignal.RemoveAll();
    }

    Ref<ItemContainer> conditionContainer;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<TextField> rewardDescription;
    Ref<ButtonSimpleWithLabel> claimRewardButton;
    Ref<BaseButtonSimple> reviewDialogButton;
    Ref<QuestUnlockerQuestModel> questModel;

private:
    // Derives the look from the quest's state alone, so it can run at any change. A completed
    // quest trades its description for the claim button, and dialogs can be reviewed only before
    // completion. While the quest is processing, the button stays in sight but takes no taps.
    void DrawState() {
        conditionsLoader->DrawLoader(questModel->GetConditions());
        claimRewardButton->SetVisible(questModel->isCompleted());
        claimRewardButton->SetInteractable(!questModel->isProcessing());
        description->SetVisible(!questModel->isCompleted());
        reviewDialogButton->SetVisible(!questModel->isCompleted() && questModel->hasDialogsToReview());
    }
    void OnClaimClick() {
        // Switched off before the command is sent, so a second tap in the meantime does not send
        // another. The next DrawState sets it again from isProcessing.
        claimRewardButton->SetInteractable(false);
        questModel->GetStageRewards();
    }
    Ref<QuestConditionItemLoader> conditionsLoader;
    VIEW(QuestUnlockerWindowItem)
};
PARTS(QuestUnlockerWindowItem, BaseRenderableItem, title, description, imageLoader, conditionContainer, rewardLoader,
      rewardDescription, claimRewardButton, reviewDialogButton)
TEMPLATE(QuestUnlockerWindowItem, "Prefabs/Windows/QuestUnlocker/QuestUnlockerWindowItem")

// What waits at the end of the chain.
class GoalView : public UIComponent {
public:
    void Render(const CharacterUnlockerBasicLayout& layout) {
        const std::string url = Library::Instance().GetFileUrl(layout.goalImageFileId);
        // A different picture is cleared first, so the old one is not seen while the new one
        // loads. The same picture stays, which spares a redraw the blink.
        if (goalImage->imageURL() != url) goalImage->ClearImage();
        goalImage->LoadImage(url).Forget();
        title->SetText(Translate(layout.goalTitleAlias));
        description->SetText(Translate(layout.goalDescriptionAlias));
    }

    Ref<ImageLoader> goalImage;
    Ref<TextField> title, description;

private:
    VIEW(GoalView)
};
PARTS(GoalView, UIComponent, goalImage, title, description)

constexpr auto STAGE_REWARD = "Prefabs/Windows/QuestUnlocker/EventLayout/StageRewardView";
TEMPLATE(ImageWithRewardHint, STAGE_REWARD)

// The chain as a bar, with marks between its quests.
class QuestUnlockerProgressView : public UIComponent {
public:
    // Length of the whole bar, shared out evenly among the quests by DrawView.
    static constexpr int PROGRESS_WIDTH = 1162;

    void OnCreate() override {
        UIComponent::OnCreate();
        // The shine waits for the goal picture, so it never lights an empty frame. ClearImages
        // hides it again when the layout changes.
        goalRewardView->onLoadComplete().Add(light.get(), &RewardShineEffectView::Show);
    }
    void DrawView(QuestUnlockerModel* unlocker, const CharacterUnlockerEventLayout& layout) {
        // At least one, since an empty chain would make the division below divide by zero.
        const int length = std::max(1, unlocker->GetQuestChainLength());
        // A whole-number division: a chain of 5 gets steps of 232, and its full bar is 1160 long.
        // The marks and the fill use the same step, so they stay in line. It must be set before
        // DrawDelimiters, which places the marks by it.
        step = static_cast<float>(PROGRESS_WIDTH / length);
        // The quests already behind the player. On the third quest this is 2, and DrawProgress
        // adds the share of the third.
        progressStep = static_cast<float>(unlocker->GetQuestChainProgress() - 1);
        progressAmount = 0;  // it grows anew each time
        // Layouts are compared by address, and _layout starts as null, so the first draw builds
        // the marks. Later draws with the same layout keep them, which relies on the chain keeping
        // its length.
        if (std::exchange(_layout, &layout) != &layout) {
            ClearImages();
            DrawDelimiters(length, layout);
        }
        progressBgr->LoadImage(layout.progressBackgroundUrl()).Forget();
        fill->LoadImage(layout.progressFillUrl()).Forget();
        glow->LoadImage(layout.progressGlowUrl()).Forget();
        goalRewardView->LoadImage(layout.progressRewardUrl());
        ExplainOnTap(goalRewardView, layout.goalHintDescription());
        // Must come before DrawProgress, which reads the conditions of the followed quest.
        Follow(unlocker->GetActiveQuest());
        DrawProgress();
    }
    void AfterRemovedFromStage() override {
        // The tween's callbacks hold a bare pointer to this view, so it is stopped as the view
        // leaves.
        Tween::KillAll(this);
        Follow(nullptr);
        progressAmount = 0;
    }

    Ref<RewardShineEffectView> light;
    Ref<ImageLoader> progressBgr, fill, glow;
    Ref<ImageWithRewardHint> goalRewardView;
    Ref<SceneObject> fillMask, delimiterContainer;

private:
    struct StageRewardView {
        const StageRewardData* data;
        Ref<ImageWithRewardHint> image;
    };

    static void ExplainOnTap(ImageWithRewardHint* image, const std::string& text) {
        image->Init(ImageWithRewardHint::HintType::RewardReceivedHint);
        image->SetHintTitle(text);
    }
    // Moves the handler from the old quest to the new one, so that one quest at most drives the
    // bar. Null just lets go of the old one. Following the same quest again leaves a single
    // handler, since it is removed before it is added.
    void Follow(QuestUnlockerQuestModel* quest) {
        if (activeQuest) activeQuest->changeStateSignal.Remove(this, &QuestUnlockerProgressView::DrawProgress);
        activeQuest = quest;
        if (activeQuest) activeQuest->changeStateSignal.Add(this, &QuestUnlockerProgressView::DrawProgress);
    }
    // Moves the bar to the finished quests plus the met share of the current one's conditions. On
    // the second quest of 4, with 1 of 2 conditions met, progressStep is 1 and the target 1.5;
    // with a step of 290 the fill becomes 435 wide.
    void DrawProgress() {
        if (activeQuest && activeQuest->isArchived()) return;  // the unlocker moves on, and draws anew
        float target = progressStep;
        // No quest, or one without conditions, adds nothing and never reaches the division.
        if (const int count = activeQuest ? activeQuest->GetConditionsCount() : 0)
            target += static_cast<float>(activeQuest->GetCompletedConditionsCount()) / static_cast<float>(count);
        // Two tweens at once would pull progressAmount towards different targets. The new one sets
        // out from wherever the old one left the bar.
        Tween::KillAll(this);
        // There is no way to travel, so no tween will end and draw the stage icons: they are drawn
        // here. Zero still goes through SetProgress, which hides the fill.
        if (target == 0 || target == progressAmount) {
            SetProgress(target);
            return DrawStageRewards();
        }
        auto get = [this] { return progressAmount; };
        auto set = [this](float value) { SetProgress(value); };
        // The icons wait for the end of the movement, because DrawStageRewards compares the stages
        // with progressAmount and not with the target.
        Tween::To(get, set, target, 0.5f)->SetTarget(this)->OnComplete([this] { DrawStageRewards(); });
    }
    void ClearImages() {
        for (auto& image : {progressBgr, fill, glow}) image->ClearImage();
        goalRewardView->ClearImage();
        light->Hide();
    }
    void DrawDelimiters(int length, const CharacterUnlockerEventLayout& layout) {
        const std::string& texture = layout.delimiterTextureName;
        delimiterContainer->DestroyChildren();
        // The entries hold images whose nodes went with the container's children, so both lists
        // are emptied together.
        stageRewards.clear();
        // Marks stand between quests, not at the ends: a chain of 4 gets them at 290, 580 and 870,
        // a chain of one gets none.
        for (int stage = 1; stage < length; ++stage) {
            auto place = [&](SceneObject* view, Vec2 size) {
                view->SetAnchors({0, 0.5f}, {0, 0.5f});
                view->SetSizeDelta(size);
                view->SetAnchoredPosition({step * static_cast<float>(stage), 0});
            };
            auto* line = SceneObject::Make("Delimiter " + std::to_string(stage - 1), delimiterContainer);
            auto* picture = line->Add<Picture>();
            // Cuts the name at its last dot, so "line.png" becomes "line". Without a dot rfind
            // returns npos, and substr keeps the whole name.
            picture->SetSprite(UIAssets::GetFrame(texture.substr(0, texture.rfind('.'))));
            picture->hitTarget = false;
            place(line, {12, 46});
            if (auto* reward = layout.GetStageReward(stage)) {
                auto* image = PrefabUtil::GetPrefabInstance<ImageWithRewardHint>(STAGE_REWARD, delimiterContainer);
                place(image->node, {84, 84});
                ExplainOnTap(image, reward->hintText());
                // Starts as not yet earned; DrawStageRewards settles the icon once the bar has
                // arrived.
                image->LoadImage(reward->activeIconUrl());
                stageRewards.push_back({reward, image});
            }
        }
    }
    // The one place that changes the fill, so progressAmount and the mask's width agree during a
    // tween too. The height is kept. At zero or below the mask is switched off.
    void SetProgress(float value) {
        progressAmount = value;
        fillMask->SetActive(value > 0);
        fillMask->SetSizeDelta({value * step, fillMask->sizeDelta().y});
    }
    void DrawStageRewards() {
        // Reaching the mark is enough: for stage 2 an amount of 1.5 gives the active icon, and 2
        // gives the complete one.
        for (auto& [data, image] : stageRewards)
            image->LoadImage(progressAmount >= static_cast<float>(data->stage) ? data->completeIconUrl()
                                                                               : data->activeIconUrl());
    }

    const CharacterUnlockerEventLayout* _layout = nullptr;  // the library keeps it
    std::vector<StageRewardView> stageRewards;
    Ref<QuestUnlockerQuestModel> activeQuest;
    // The first two count in quests, fractions included; step is the width of one quest and turns
    // them into a length.
    float progressAmount = 0, progressStep = 0, step = 0;
    VIEW(QuestUnlockerProgressView)
};
PARTS(QuestUnlockerProgressView, UIComponent, progressBgr, fillMask, fill, glow, delimiterContainer, light,
      goalRewardView)

class EventQuestUnlockerCharacterCompleteView : public UIComponent {
public:
    void DrawView(const CharacterUnlockerEventLayout& layout) {
        title->SetText(layout.completedViewTitle());
        description->SetText(layout.completedViewDescription());
        button->SetLabelText(Translate("ui_btn_understand"));
        button->OnButtonClickSignal.Add(this, &EventQuestUnlockerCharacterCompleteView::OnClick);
    }

    // The view reports the tap and leaves the closing to its window.
    Signal<> closeSignal;
    Ref<TextField> title, description;
    Ref<ButtonSimpleWithLabel> button;

private:
    void OnClick() { closeSignal.Invoke(); }
    VIEW(EventQuestUnlockerCharacterCompleteView)
};
PARTS(EventQuestUnlockerCharacterCompleteView, UIComponent, title, description, button)

// The paper of both windows.
class QuestUnlockerBody : public UIComponent {
public:
    Ref<SceneObject> questHolder, activeState;
    Ref<GoalView> goalView;
    Ref<QuestUnlockerProgressView> progressView;
    Ref<EventQuestUnlockerCharacterCompleteView> completeStateView;
    Ref<CommentatorViewController> commentatorController;
    Ref<ImageLoader> backgroundImage;
    VIEW(QuestUnlockerBody)
};
// questHolder serves both windows. Of the optional parts, the plain window uses goalView and the
// event window uses the rest, so shared code must not count on them.
PARTS(QuestUnlockerBody, UIComponent, questHolder, OPTIONAL, activeState, goalView, progressView, completeStateView,
      commentatorController, backgroundImage)
TEMPLATE(QuestUnlockerBody, "Prefabs/Windows/QuestUnlocker/QuestUnlockerBody")

// Shows the card of the quest at hand; the next one takes its place.
class QuestUnlockerWindowBase : public ObjectWindow {
public:
    // Serves both windows, as BodyPath supplies the prefab. The body has to exist before the first
    // DrawContent, which reaches straight into its parts.
    void Init() override {
        ObjectWindow::Init();
        lifetimeView->SetVisible(false);
        if (auto* plate = content->Get<PlateView>()) plate->SetEnabled(false);
        body = PrefabUtil::GetPrefabInstance<QuestUnlockerBody>(BodyPath(), content);
        body->node->Fill();
    }

    Ref<SceneObject> content;

protected:
    virtual std::string BodyPath() const = 0;
    QuestUnlockerModel* unlocker() const { return As<QuestUnlockerModel>(target); }
    // Keeps the card in step with the quest at hand. A card of another quest is destroyed first,
    // also when there is no quest any more. An archived quest gets no new card, and a card it
    // already has stays as it was until the next quest comes.
    void DrawQuest(const std::string& stage) {
        QuestUnlockerQuestModel* quest = unlocker()->GetActiveQuest();
        if (activeItem && activeItem->questModel != quest) {
            activeItem->node->Destroy();
            activeItem = nullptr;
        }
        if (!quest || quest->isArchived()) return;
        if (!activeItem) {
            activeItem = dynamic_cast<QuestUnlockerWindowItem*>(quest->Render("quest_unlocker"));
            // The kind of model tells the windows apart: for the plain one the cast gives null,
            // and the card keeps the rows from its Init.
            if (auto* event = As<EventQuestUnlockerCharacterWindowModel>(model))
                activeItem->UseEventLayout(*event->layout);
            body->questHolder->AddChild(activeItem->node);
            activeItem->node->Fill();
            // Reached only when a card is made, so redrawing the same quest does not bring up its
            // dialog again.
            quest->ShowViewDialog();
        }
        // For the second quest of five, the given text is followed by "2/5".
        activeItem->SetStageText(stage + " " + std::to_string(unlocker()->GetQuestChainProgress()) + "/" +
                                 std::to_string(unlocker()->GetQuestChainLength()));
        activeItem->DrawItem();
    }

    Ref<QuestUnlockerBody> body;
    Ref<QuestUnlockerWindowItem> activeItem;
};

class QuestUnlockerCharacterWindow : public QuestUnlockerWindowBase {
protected:
    std::string BodyPath() const override { return "Prefabs/Windows/QuestUnlocker/QuestUnlockerBody"; }
    void DrawContent() override {
        auto& layout = *As<QuestUnlockerCharacterWindowModel>(model)->layout;
        body->goalView->Render(layout);
        DrawQuest(Translate(layout.stageAlias));
    }
    void OnFocusIn() override { DrawContent(); }
    // A finished chain has no quest left to show here, so the window closes.
    void OnObjectStateChange() override { unlocker()->isChainCompleted() ? Close() : DrawWindow(); }

private:
    VIEW(QuestUnlockerCharacterWindow)
};

class EventQuestUnlockerCharacterWindow : public QuestUnlockerWindowBase {
public:
    void AfterAddedToStage() override {
        QuestUnlockerWindowBase::AfterAddedToStage();
        Hear(body->completeStateView->closeSignal, &EventQuestUnlockerCharacterWindow::Finish);
    }
    void OnAnimationEnd() override {
        // A finished chain shows the closing screen, which has no commentators. For the others
        // they wait until the opening animation has ended, and are given their data before they
        // are drawn.
        if (unlocker()->isChainCompleted()) return;
        body->commentatorController->SetCommentatorsData(layout().commentators);
        body->commentatorController->DrawCommentators(true);
        body->commentatorController->ShowActionComment("show_window");
    }
    void AfterRemovedFromStage() override {
        body->commentatorController->ClearCommentators();
        QuestUnlockerWindowBase::AfterRemovedFromStage();
    }

protected:
    std::string BodyPath() const override { return "Prefabs/Windows/QuestUnlocker/EventLayout/EventQuestUnlockerBody"; }
    void DrawContent() override {
        const bool finished = unlocker()->isChainCompleted();
        if (body->backgroundImage->imageURL() != layout().backgroundUrl()) body->backgroundImage->ClearImage();
        body->backgroundImage->LoadImage(layout().backgroundUrl()).Forget();
        body->activeState->SetActive(!finished);
        body->completeStateView->SetVisible(finished);
        // Stops here, as the bar and the card belong to activeState, which has just been hidden.
        if (finished) return body->completeStateView->DrawView(layout());
        body->progressView->DrawView(unlocker(), layout());
        DrawQuest(layout().rewardTitle());
    }
    // A chain that finishes while the window is open closes it. The closing screen in DrawContent
    // is for a window that is drawn with the chain already complete.
    void OnObjectStateChange() override { unlocker()->isChainCompleted() ? Close() : DrawContent(); }

private:
    const CharacterUnlockerEventLayout& layout() const {
        // The cast is used unchecked. It holds because the model's constructor passes the very
        // name this window is registered under.
        return *As<EventQuestUnlockerCharacterWindowModel>(model)->layout;
    }
    void Finish() { Close(); }
    VIEW(EventQuestUnlockerCharacterWindow)
};
PARTS(QuestUnlockerCharacterWindow, ObjectWindow, content)
PARTS(EventQuestUnlockerCharacterWindow, ObjectWindow, content)
WINDOW(QuestUnlockerCharacterWindow, "quest_unlocker_character", "QuestUnlocker/QuestUnlockerCharacterWindow")
WINDOW(EventQuestUnlockerCharacterWindow, "event_quest_unlocker_character",
       "QuestUnlocker/EventQuestUnlockerCharacterWindow")
TEMPLATE(QuestUnlockerBody, "Prefabs/Windows/QuestUnlocker/EventLayout/EventQuestUnlockerBody")
}  // namespace
