/*
 * Draws researches as progress bars, cards, group rows and reward rows. Each item takes its typed
 * model in Init, reads it anew in DrawItem, and reports taps through a signal that carries the
 * research or the reward, leaving navigation to whoever listens. The column card signals at once
 * on a tap, while the group card first opens a hint and signals from its button. The group card
 * also shows a news badge, which clears itself after a short time.
 */
#include "features/production/research/ResearchItems.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/hints/HintCostView.h"
#include "ui/images/ImageLoader.h"

PARTS(ResearchProgressView, BaseProgressBar, showsTitle)
PARTS(ScrollResearchItem, BaseRenderableItem, completeImage, clockImage, questionImage, goldImage, stageProgress)
PARTS(ScrollResearchGroupItem, ScrollResearchItem, notificationCircle)
PARTS(ResearchGroupListItem, BaseRenderableItem, researchGroupItemLoader)
PARTS(ResearchRewardItem, BaseRenderableItem, helpButton)
TEMPLATE(ScrollResearchItem, "Prefabs/Items/ResearchCenter/ScrollResearchItem")
TEMPLATE(ScrollResearchGroupItem, "Prefabs/Items/ResearchCenter/ScrollResearchGroupItem")
TEMPLATE(ResearchGroupListItem, "Prefabs/Items/ResearchCenter/ResearchGroupListItem")
TEMPLATE(ResearchRewardItem, "Prefabs/Items/ResearchCenter/ResearchRewardItem")

namespace {
// BadgeTime is how long the news badge stays before the research counts as seen; HelpPause is the
// least time between two accepted presses of a reward's button.
constexpr float BadgeTime = 1, HelpPause = 0.3f;

IHintView* CreateHelpHint() {
    return PrefabUtil::GetPrefabInstance<HintCostView>("Prefabs/Hints/HintViews/HintCostView");
}
}  // namespace

// The bar

void ResearchProgressView::DrawStages(const BaseResearchModel& research) {
    Init();
    // A research without stages still gets a maximum of 1, so the bar never has an empty range.
    SetMaximum(std::max(1, research.stagesCount()));
    SetValue(research.stageIndex);
    DrawText({});
    if (!showsTitle) CreateMilestone(research.stagesCount());  // they would cross the words
}

// The argument is ignored and the bar's own numbers are used: stage index 2 of 5 reads 2/5, with
// the translated title in front if showsTitle is set.
void ResearchProgressView::DrawText(std::optional<int>) {
    const std::string count = std::to_string(value()) + "/" + std::to_string(maximum());
    barFill->SetText(showsTitle ? Translate("ui_research_center_progress_title") + " " + count : count);
}

void ResearchProgressView::CreateMilestone(int maxCount) {
    if (!milestoneContainer) {
        milestoneContainer = SceneObject::Make("milestoneContainer", barFill->node);
        milestoneContainer->Fill();
        // The container was added after the text and would cover it, so the text is moved to the
        // end to be drawn above the marks.
        barFill->progressTF->node->ToLast();
    }
    // Marks of an earlier drawing go first, as the number of stages may differ.
    milestoneContainer->DestroyChildren();
    // Marks stand only between stages: a count of 4 puts them at 0.25, 0.5 and 0.75, and a count
    // of 1 or 0 draws none.
    for (int i = 1; i < maxCount; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(maxCount);
        auto* mark = SceneObject::Make("delimiter", milestoneContainer)->Add<Picture>();
        // Lets taps through to the card beneath.
        mark->hitTarget = false;
        // Both anchors share one x, so the size delta of 4 is the full width, while the height
        // stretches with the bar.
        mark->node->SetAnchors({share, 0}, {share, 1});
        mark->node->SetSizeDelta({4, 0});
    }
}

// Cards

void ScrollResearchItem::Init(IRenderableItem* model) {
    // Set before the base Init, since GetIconUrl reads it.
    researchModel = As<ResearchModel>(model);
    node->name = researchModel->title();
    BaseRenderableItem::Init(model);
}

void ScrollResearchItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    const ResearchModel& research = *researchModel;
    SetTitleText(research.title());
    // A locked research shows the question mark in place of its picture.
    imageLoader->SetVisible(!research.isLocked());
    questionImage->SetActive(research.isLocked());
    clockImage->SetActive(research.researchInProgress);
    completeImage->SetActive(research.completed);
    goldImage->SetActive(research.isGold());
    stageProgress->SetVisible(!research.isLocked() && !research.completed &&
                              research.stageIndex < research.stagesCount());
    stageProgress->DrawStages(research);
    Redraw();
}

void ScrollResearchItem::Redraw() {
    // Locked is tested before completed, and being the active card overrides both below.
    const PlateState rest = researchModel->isLocked()  ? PlateState::Locked
                            : researchModel->completed ? PlateState::Done
                                                       : PlateState::Rest;
    // A background of another kind is left as it is.
    if (auto* card = As<PlateView>(background)) card->SetState(active() ? PlateState::Chosen : rest);
    if (content) content->SetScale(active() ? 1 : 0.8f);  // in the column
}

void ScrollResearchItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    ShowDetailedViewSignal.Invoke(researchModel);
}

void ScrollResearchGroupItem::DrawItem() {
    ScrollResearchItem::DrawItem();
    // The pending call reads researchModel when it fires, so if the card were redrawn for another
    // research in the meantime, it would mark that one as seen too early.
    Tween::KillAll(this);
    if (!announcesNews || !researchModel->completed || !researchModel->IsNotificationNeeded())
        return notificationCircle->Hide();
    notificationCircle->Show();
    // The target is what lets KillAll find this call again.
    Tween::DelayedCall([this] { DisableNotification(); }, BadgeTime)->SetTarget(this);
}

void ScrollResearchGroupItem::DisableNotification() {
    researchModel->SetIsNotificationNeeded(false);
    notificationCircle->Hide();
}

IHintView* ScrollResearchGroupItem::CreateHint() { return CreateHelpHint(); }

void ScrollResearchGroupItem::InitHint() {
    auto* help = As<HintCostView>(hint);
    // A locked research keeps its name to itself and offers no way to it, hence the early return.
    help->Init(researchModel->isLocked() ? Translate("ui_research_not_completed") : researchModel->title(), "");
    if (researchModel->isLocked()) return;
    help->DisplayHelperButton();
    help->SetHelperButtonLabel(Translate("ui_button_resource_help"));
    help->OnHelperClickSignal.Add(this, &ScrollResearchGroupItem::OnHelpButtonClick);
}

void ScrollResearchGroupItem::OnMouseClickHandler() {
    // Calls the base of the base on purpose: ScrollResearchItem's handler would send the detail
    // signal at once, before the player has used the hint.
    BaseRenderableItem::OnMouseClickHandler();
    ShowHint();
}

void ScrollResearchGroupItem::OnHelpButtonClick() {
    HintController::Instance()->RemoveHint(true);
    ShowDetailedViewSignal.Invoke(researchModel);
}

// A group

void ResearchGroupListItem::Init(IRenderableItem* renderedModel) {
    model = As<ResearchGroupModel>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void ResearchGroupListItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    researchGroupItemLoader->Fill("research-group-scroll-item", model->researchModels);
    // The cards are made or refilled by Fill, so listeners can be added only after it. Group cards
    // pass the cast because they derive from ScrollResearchItem.
    for (auto& card : researchGroupItemLoader->GetItems())
        As<ScrollResearchItem>(card)->ShowDetailedViewSignal.Add(this, &ResearchGroupListItem::OnShowDetailedView);
}

// A reward

void ResearchRewardItem::Init(IRenderableItem* renderedModel) {
    model = As<IResearchReward>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
    helpButton->SetLabelText(Translate("ui_button_show"));
    helpButton->OnButtonClickSignal.Add(this, &ResearchRewardItem::OnHelpButtonClick);
}

void ResearchRewardItem::SetHelpButtonVisible(bool value) { helpButton->SetVisible(value); }

void ResearchRewardItem::OnHelpButtonClick() {
    // After a press at 2.0 one at 2.2 is dropped and one at 2.4 passes. A dropped press does not
    // renew the pause, and the starting value of -1 lets the first press through even at time 0.
    if (Ticker::currentTime() - lastHelpTime < HelpPause) return;
    lastHelpTime = Ticker::currentTime();
    showHelperSignal.Invoke(model);
}
