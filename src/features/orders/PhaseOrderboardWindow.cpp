/*
 * Draws the window of a phase order board: its texts, its orders and an upright bar with milestone
 * boxes beside it. InitParameters switches the number's animation on and starts ShowProgress,
 * which loads the bar's art before it gives the bar its controller; DrawContent fills in the rest
 * and may run before that loading is done. From then on the bar follows the controller's
 * animateSignal and passes the shown amount to SetValue. RemoveTargetListeners undoes this by
 * taking the bar off the signal and switching the animation off.
 */
#include "app/base/Translator.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/orders/MilestonePlaces.h"
#include "features/orders/OrderModel.h"
#include "features/orders/OrderWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/ProgressBars.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/PlainLoaders.h"
#include "world/windows/UpgradeWindow.h"

// Chosen by the real amount, so a redraw can already show the closing text while the bar is still
// filling.
std::string PhaseOrderboardWindowModel::GetTextboardTitle() const {
    return Translate(phaseOrderboardModel->progressController->isMaxReached()
                         ? phaseOrderboardModel->textBoardTitleCompleteStateAlias()
                         : phaseOrderboardModel->textBoardTitleAlias());
}
std::string PhaseOrderboardWindowModel::GetTextboardText() const {
    return Translate(phaseOrderboardModel->progressController->isMaxReached()
                         ? phaseOrderboardModel->textBoardDescriptionCompleteStateAlias()
                         : phaseOrderboardModel->textBoardDescriptionAlias());
}

namespace {
class PhaseOrderLoader : public ScrollableItemLoader {
public:
    using ScrollableItemLoader::Init;
    // Needs the using line above: this override would otherwise hide the base overload that takes
    // a template name.
    void Init() override { Init("phase-order-item"); }
    VIEW(PhaseOrderLoader)
};
PARTS(PhaseOrderLoader, ScrollableItemLoader)

// Says what the board collects for.
class PhaseOrderboardTextBoard : public UIContainer {
public:
    void SetTitle(const std::string& text) { title->SetText(text); }
    void SetText(const std::string& value) { description->SetText(value); }
    Ref<TextField> title, description;
    VIEW(PhaseOrderboardTextBoard)
};
PARTS(PhaseOrderboardTextBoard, UIContainer, title, description)

// A milestone beside the bar: its box, or a tick once it is reached.
class PhaseOrderboardMilestoneView : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    // The milestone is stored first because DrawAmount reads through it. A view starts out as not
    // reached, with its box drawn and its tick off; UpdateMilestoneStates calls DrawTick later if
    // the milestone has been achieved.
    virtual void Init(PhaseMilestone* value, const std::string& defaultBoxUrl, const std::string& hintText) {
        milestone = value;
        DrawAmount();
        // A milestone's own box image wins; the board's default is used only when its URL is
        // empty.
        DrawBox(milestone->milestoneData->boxFileUrl.empty() ? defaultBoxUrl : milestone->milestoneData->boxFileUrl);
        tickImage->SetActive(false);
        boxView->Init(ImageWithRewardHint::HintType::RewardHint);
        boxView->SetHintTitle(hintText);
        boxView->SetHintRewards(milestone->rewards);
    }
    // Nothing in this class undoes the tick. For another controller, DrawMilestones builds new
    // views instead of resetting old ones.
    virtual void DrawTick() {
        boxView->ClearImage();
        boxView->SetVisible(false);
        tickImage->SetActive(true);
    }
    virtual void DrawBox(const std::string& url) { boxView->LoadBox(url); }
    void DrawAmount() { amountTextBox->SetText(std::to_string(getAmount())); }
    int getAmount() const { return milestone->milestoneData->amount; }

    Ref<ImageWithRewardHint> boxView;
    Ref<SceneObject> tickImage;
    Ref<TextField> amountTextBox;

private:
    Ref<PhaseMilestone> milestone;
    VIEW(PhaseOrderboardMilestoneView)
};
PARTS(PhaseOrderboardMilestoneView, InteractiveUIComponent, boxView, tickImage, amountTextBox)
TEMPLATE(PhaseOrderboardMilestoneView, "Prefabs/Items/Orderboard/PhaseOrderboardMilestoneView")

class PhaseOrderboardLastMilestoneView : public PhaseOrderboardMilestoneView {
public:
    // Reached from the base Init through the virtual call, so the shine comes on together with the
    // box and goes off again with the tick.
    void DrawBox(const std::string& url) override {
        shine->node->SetActive(true);
        PhaseOrderboardMilestoneView::DrawBox(url);
    }
    void DrawTick() override {
        PhaseOrderboardMilestoneView::DrawTick();
        shine->node->SetActive(false);
    }
    Ref<GlowView> shine;
    VIEW(PhaseOrderboardLastMilestoneView)
};
PARTS(PhaseOrderboardLastMilestoneView, PhaseOrderboardMilestoneView, shine)
TEMPLATE(PhaseOrderboardLastMilestoneView, "Prefabs/Items/Orderboard/PhaseOrderboardLastMilestoneView")

// Grows upwards, by its anchors: the bar has no height yet when the window first draws it.
class PhaseOrderboardProgressBarFill : public ProgressBarFill {
public:
    // Gives the height of the fill after the mapping by places, which can differ from the
    // percentage last passed to SetProgress.
    float progress() const override { return share; }
    void SetProgress(float percentage) override {
        // The fill goes through the same mapping as the milestone boxes, so its top meets a box
        // when that milestone's amount is reached. Clamping first keeps the input to the mapping
        // between 0 and 1.
        const float wanted = places.Of(std::clamp(percentage, 0.f, 1.f));
        // The old tween is ended before share is compared below, and the member is emptied so that
        // a dead tween is not killed twice.
        if (auto running = std::exchange(fillTween, nullptr)) running->Kill(true);
        // Rises are animated and falls jump, unless a rollback animation is asked for: from 0.5 a
        // wanted 0.7 slides, while 0.3 is shown at once. Without animatedFill both jump.
        const bool slowly = animatedFill && (wanted >= share || rollbackAnimationRequired);
        if (!slowly) return Show(wanted);
        fillTween = Tween::To([this] { return share; }, [this](float at) { Show(at); }, wanted, animationDuration);
        fillTween->SetTarget(this);
    }

    // Set by DrawMilestones, which places the boxes with this very object; the two have to stay
    // the same or fill and boxes drift apart.
    MilestonePlaces places;

private:
    void Show(float value) {
        share = value;
        // Only the top anchor moves: a share of 0.25 covers the lowest quarter of the parent,
        // whatever height the parent gets later.
        fillMask->node->SetAnchors({0, 0}, {1, share});
        // Removes any extra size, so that the anchors alone decide how tall the fill is.
        fillMask->node->SetSizeDelta({});
    }

    float share = 0;
    Ref<Tween> fillTween;
    VIEW(PhaseOrderboardProgressBarFill)
};
PARTS(PhaseOrderboardProgressBarFill, ProgressBarFill)

// How much of its resource the board has, with the milestones at their heights.
class PhaseOrderboardProgressBar : public ProgressBarLoadable {
public:
    void Init() override {
        UIContainer::Init();
        // Used by HeightOf as an exponent, so it has to be set before a controller is given and
        // the milestones are placed.
        power = 0.6f;
        shineEffect->node->SetActive(true);
    }
    // A new controller rebuilds the markers and the icon. The same one again, as when a board's
    // window is reopened with this bar, keeps them and only joins the signal anew after Clear.
    void SetProgressController(PhaseOrderboardProgressController* value, const std::string& defaultBoxUrl,
                               const std::string& hintText) {
        if (controller != value) {
            if (controller) controller->animateSignal.Remove(this, &PhaseOrderboardProgressBar::UpdateAmount);
            controller = value;
            // The new markers carry no ticks yet, so counting starts over and
            // UpdateMilestoneStates goes through them from the first.
            numAchievedMilestone = 0;
            // Must come before DrawMilestones, because HeightOf measures amounts against this
            // maximum.
            SetMaximum(controller->maxAmount);
            DrawMilestones(defaultBoxUrl, hintText);
            // Takes the previous resource's icon away, which matters while the new one loads and
            // when the new controller has no resource.
            resourceIcon->ClearImage();
            if (controller->milestoneResource)
                resourceIcon->LoadImage(controller->milestoneResource->iconUrl()).Forget();
        }
        controller->animateSignal.Add(this, &PhaseOrderboardProgressBar::UpdateAmount);
        // Draws the current amount right away instead of waiting for the next signal; the 0 is
        // ignored.
        UpdateAmount(0);
    }
    void SetProgressTitle(const std::string& text) { amountTitle->SetText(text); }
    // Continues from the last marker ticked, so a marker is not ticked twice: with 1 done and 3
    // achieved, it ticks indices 1 and 2. Stops at the last marker if the count is larger. Does
    // nothing before ShowProgress has handed over a controller, which can happen when DrawContent
    // comes first.
    void UpdateMilestoneStates() {
        if (!controller) return;
        for (; numAchievedMilestone < controller->achievedMilestoneIndex() &&
               numAchievedMilestone < static_cast<int>(markers.size());
             ++numAchievedMilestone)
            markers[static_cast<size_t>(numAchievedMilestone)]->DrawTick();
    }
    // Leaves the controller and its markers in place, so that SetProgressController can recognise
    // the same controller later.
    void Clear() {
        if (controller) controller->animateSignal.Remove(this, &PhaseOrderboardProgressBar::UpdateAmount);
    }
    void UpdateAmount(int) { SetValue(controller->animatedAmount()); }

    Ref<SceneObject> milestoneContainer;
    Ref<TextField> amountTB, amountTitle;
    Ref<ImageLoader> resourceIcon;
    Ref<GlowView> shineEffect;

protected:
    // Ignores the value offered and writes the controller's shown amount, so 130 collected with a
    // maximum of 100 reads as 130.
    void DrawText(std::optional<int>) override {
        if (controller) amountTB->SetText(std::to_string(controller->animatedAmount()));
    }
    // Outside the range the text is redrawn even when nothing is reported as changed: with a
    // maximum of 100, going from 120 to 130 leaves the bar full but must still update the number.
    bool RequireUpdateOverProgressText(bool changed, int originalValue) override {
        return changed || originalValue > maximum() || originalValue < minimum();
    }

private:
    void DrawMilestones(const std::string& defaultBoxUrl, const std::string& hintText) {
        milestoneContainer->DestroyChildren();
        // The list has to be empty here, since its size serves as the index into heights in the
        // loop below.
        markers.clear();
        std::vector<float> heights;
        for (auto& milestone : controller->milestones) heights.push_back(HeightOf(milestone->milestoneData->amount));
        // A reference to the fill's own member, not a copy: the assignment sets the mapping for
        // the fill, and the loop then places the boxes with it.
        MilestonePlaces& places = As<PhaseOrderboardProgressBarFill>(barFill)->places = {heights, 0.2f};
        for (auto& milestone : controller->milestones) {
            // The last milestone gets the view with the shine; a single milestone counts as the
            // last. Both prefabs are handled through the base class, whose virtual DrawBox and
            // DrawTick make the difference.
            const bool last = milestone == controller->milestones.back();
            auto* view = PrefabUtil::GetPrefabInstance<PhaseOrderboardMilestoneView>(
                last ? "Prefabs/Items/Orderboard/PhaseOrderboardLastMilestoneView"
                     : "Prefabs/Items/Orderboard/PhaseOrderboardMilestoneView",
                milestoneContainer);
            view->Init(milestone, defaultBoxUrl, hintText);
            const float height = places.Of(heights[markers.size()]);
            view->node->SetAnchors({0, height}, {1, height});
            // Boxes shrink along with the step between them: a step of 0.1 gives half size. The
            // divisor must match the 0.2f given to places above.
            view->boxView->node->SetScale(places.step / 0.2f);
            markers.emplace_back(view);
        }
    }
    // The exponent lifts small amounts so that early milestones do not crowd at the bottom. With a
    // minimum of 0 and a maximum of 99, an amount of 9 gives 10 / 100 = 0.1, and 0.1 to the power
    // 0.6 is about 0.25. The maximum itself always gives 1. The cast to double is needed, as
    // whole-number division would give 0 for 10 / 100.
    float HeightOf(int amount) const {
        if (maximum() == minimum()) return 1;
        return static_cast<float>(std::pow(
            static_cast<double>(amount + progressZeroAmount - minimum()) / (maximum() + progressZeroAmount - minimum()),
            static_cast<double>(power)));
    }

    static constexpr int progressZeroAmount = 1;
    int numAchievedMilestone = 0;
    Ref<PhaseOrderboardProgressController> controller;
    std::vector<Ref<PhaseOrderboardMilestoneView>> markers;
    VIEW(PhaseOrderboardProgressBar)
};
PARTS(PhaseOrderboardProgressBar, ProgressBarLoadable, amountTitle, resourceIcon, amountTB, milestoneContainer,
      shineEffect)

class PhaseOrderboardWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        orderLoader->Init();
        progress->Init();
    }
    void AfterRemovedFromStage() override {
        orderLoader->Clear();
        UpgradableObjectWindow::AfterRemovedFromStage();
    }

    Ref<ImageLoader> objectPreview;
    Ref<PhaseOrderboardTextBoard> textBoard;
    Ref<PhaseOrderLoader> orderLoader;
    Ref<PhaseOrderboardProgressBar> progress;

protected:
    // Expects a phase board that is already prepared: another target type throws std::bad_cast,
    // and progressController is used without a check. ShowProgress is started but not waited for.
    void InitParameters() override {
        targetModel = &dynamic_cast<PhaseOrderboardModel&>(*target);
        targetModel->progressController->SetEnableAnimation(true);
        ShowProgress().Forget();
    }
    void DrawContent() override {
        DrawUpgradeButton(targetModel->HasUpgrade());
        objectPreview->LoadImage(targetModel->GetBackgroundUrl()).Forget();
        orderLoader->SetData(targetModel->orderController()->orders());
        orderLoader->DrawLoader();
        auto* texts = As<PhaseOrderboardWindowModel>(model);
        textBoard->SetTitle(texts->GetTextboardTitle());
        textBoard->SetText(texts->GetTextboardText());
        // Ticks are held back while a bonus is being processed. Since the bar remembers how far it
        // got, a later call adds those that were left out.
        if (!targetModel->isBonusProcessStarted()) progress->UpdateMilestoneStates();
    }
    // Clearing targetModel comes last, as the lines before it still need the board. It makes a
    // second call do nothing and tells a ShowProgress still waiting for its art to give up.
    void RemoveTargetListeners() override {
        if (!targetModel) return;
        progress->Clear();
        targetModel->progressController->SetEnableAnimation(false);
        targetModel = nullptr;
    }

private:
    Task<> ShowProgress() {
        // A reference of its own keeps the board alive across the wait, during which targetModel
        // may be cleared or changed.
        Ref board = targetModel;
        if (!board->GetProgressBarUrl().empty()) co_await progress->LoadProgressBar(board->GetProgressBarUrl());
        // If the window was closed or given another board during the load, going on would tie the
        // bar to a board that is no longer shown.
        if (board != targetModel) co_return;
        progress->SetProgressTitle(Translate(board->progressTitleAlias()));
        progress->SetProgressController(board->progressController, board->GetDefaultMilestoneBoxUrl(),
                                        Translate(board->milestonesHintAlias()));
        // Needed here as well as in DrawContent, whose call has no effect while the bar is still
        // without a controller.
        progress->UpdateMilestoneStates();
    }
    Ref<PhaseOrderboardModel> targetModel;
    VIEW(PhaseOrderboardWindow)
};
PARTS(PhaseOrderboardWindow, UpgradableObjectWindow, objectPreview, textBoard, LIST, orderLoader, progress)
WINDOW(PhaseOrderboardWindow, "phase_orderboard", "Orderboard/PhaseOrderboardWindow")
}  // namespace
