/*
 * Shows, next to the chosen episode, its state and what the player can do about it. Show binds the
 * popup to an item and its model, and from then on each status change runs DrawView, which hides
 * all parts and shows only those for the current state. An episode not yet begun goes on to
 * DrawStartState, which names the first obstacle or offers the start. The buttons hand over to the
 * model, and Place keeps the popup beside its item.
 */
#include "features/events/episodes/EpisodeItemPopupView.h"
#include <algorithm>
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostButtons.h"
#include "features/events/episodes/EpisodeItem.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/quests/book/LockedQuestView.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/ProgressBars.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/SimpleItemLoader.h"

class EpisodeProgressView : public BaseProgressBar {
public:
    void DrawView(int percent, bool isActive) {
        SetMaximum(100);
        SetValue(percent);
        Redraw();
        SetActiveState(isActive);
    }
    // Only the looks change: the bar of a failed episode gets a reddish background and a nearly
    // grey fill, while its value stays readable.
    void SetActiveState(bool isActive) {
        backgroundContainer->SetColor(Color::Hex(isActive ? 0xffffff : 0xf0907c));
        barFill->fillMask->grey = isActive ? 0 : 0.9f;
    }

protected:
    // Writes the bar's own value, so 40 becomes "40%", and ignores the argument.
    void DrawText(std::optional<int>) override { barFill->SetText(std::to_string(value()) + "%"); }
    VIEW(EpisodeProgressView)
};

class EpisodeCostView : public UIComponent {
public:
    // No costs means that the start is free. The label and the list exclude each other, so exactly
    // one of them is visible.
    void DrawView(const EpisodeModel::Costs& costs) {
        label->SetText(Translate("ui_episode_start_free"));
        label->SetVisible(costs.empty());
        costsLoader->SetVisible(!costs.empty());
        costsLoader->Fill("small-cost-item", costs);
    }

private:
    Ref<TextField> label;
    Ref<SimpleItemLoader> costsLoader;
    VIEW(EpisodeCostView)
};

// Names the episode that must be finished first, and leads to it.
class EpisodeLockerView : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        button->OnButtonClickSignal.Add(this, &EpisodeLockerView::OnClick);
    }
    // The episode must have a parent, whose icon is read without a test; DrawStartState checks
    // this before the call.
    void DrawView(EpisodeModel* value) {
        locked = value;
        description->SetText(Translate("ui_episode_complete_requirement"));
        icon->LoadImage(locked->parentEpisode()->iconUrl()).Forget();
    }
    // The delay gives the popup time to grow to its size, which takes 0.25 s, before the helper
    // points at the icon.
    void AfterAddedToStage() override {
        Tween::DelayedCall([this] { ShowHelper(); }, 0.3f)->SetTarget(this);
    }
    // The waiting call is killed as well, or a popup closed within 0.3 s would still bring up its
    // helper.
    void AfterRemovedFromStage() override {
        Tween::KillAll(this);
        HelperController::HideHelper(true);
    }

private:
    void ShowHelper() {
        auto help = New<HelperData>(icon->node);
        help->Id = "episodeLockerIcon";
        // The helper can be asked to appear again later. It holds the view only weakly, and does
        // nothing once the view is gone or off the stage.
        help->ShowHelper = [self = Weak(this)] {
            if (self && self->isAddedToStage) self->ShowHelper();
        };
        HelperController::ShowHelper(help);
    }
    void OnClick() {
        HelperController::HideHelper(true);
        // The signal is that of the locked episode, because its item is on the current page and
        // the loader listens there. The id is that of the parent, which the loader then selects,
        // turning to its page if needed.
        locked->ShowEpisodeHelperSignal.Invoke(locked->parentEpisode()->instanceId());
    }

    Ref<TextField> description;
    Ref<BaseButtonSimple> button;
    Ref<ImageLoader> icon;
    Ref<EpisodeModel> locked;
    VIEW(EpisodeLockerView)
};

// The episode before is completed, and the player may still stay there or leave it for this one.
class EpisodePopupAfterCompleteView : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        skipButton->OnButtonClickSignal.Add(this, &EpisodePopupAfterCompleteView::OnSkip);
    }
    void DrawView(EpisodeModel* value) {
        next = value;
        description->SetText(Translate("ui_episode_after_complete_time_description"));
        skipButton->SetLabelText(Translate("ui_btn_ok"));
        parentEpisodeIcon->LoadImage(next->parentEpisode()->iconUrl()).Forget();
    }

    Signal<> OnSkipCooldownSignal;

private:
    // The request goes to the parent, since it is the one being left, with the new episode as its
    // argument. The signal then closes the popup.
    void OnSkip() {
        next->parentEpisode()->SkipAfterCompleteCooldown(next);
        OnSkipCooldownSignal.Invoke();
    }

    Ref<ImageLoader> parentEpisodeIcon;
    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> skipButton;
    Ref<EpisodeModel> next;
    VIEW(EpisodePopupAfterCompleteView)
};

PARTS(EpisodeProgressView, BaseProgressBar)
PARTS(EpisodeCostView, UIComponent, label, costsLoader)
PARTS(EpisodeLockerView, UIComponent, description, button, icon)
PARTS(EpisodePopupAfterCompleteView, UIComponent, parentEpisodeIcon, description, skipButton)
PARTS(EpisodeItemPopupView, UIComponent, title, statusText, progress, questLockerView, episodeLockerView,
      afterCompleteView, costView, levelRequirements, startButton, prolongButton, goToButton)

void EpisodeItemPopupView::OnCreate() {
    UIComponent::OnCreate();
    startButton->SetLabelText(Translate("ui_button_start_episode"));
    prolongButton->SetLabelText(Translate("ui_button_prolong"));
    goToButton->SetLabelText(Translate("ui_button_go_to"));
    // The buttons are connected once and read the model at the moment of the tap, so they act on
    // whichever episode the popup shows by then.
    startButton->OnButtonClickSignal.Add(this, [this] { model->HandleStart(); });
    prolongButton->OnButtonClickSignal.Add(this, [this] { model->HandleProlong(); });
    goToButton->OnButtonClickSignal.Add(this, [this] { model->HandleGoLocation(); });
    afterCompleteView->OnSkipCooldownSignal.Add(this, &EpisodeItemPopupView::Hide);
}

// Hide comes before the new model is set, because it takes the listener off the old one. Otherwise
// a change of the former episode would redraw this popup.
void EpisodeItemPopupView::Show(EpisodeItem* value) {
    Hide();
    item = value;
    model = value->model;
    model->changeStatusSignal.Add(this, &EpisodeItemPopupView::DrawView);
    SetVisible(true);
    DrawView();
    // A second tap can come while the popup is still growing. The running tween is killed so that
    // two of them don't pull at the same scale.
    Tween::KillAll(node);
    node->SetScale(0);
    Animate::Scale(node, 1, 0.25f)->SetEase(Ease::OutBack);
}

// The model is empty until the first Show, which itself begins with a Hide, hence the test.
void EpisodeItemPopupView::Hide() {
    if (model) model->changeStatusSignal.Remove(this, &EpisodeItemPopupView::DrawView);
    SetVisible(false);
}

// On top of its item, or below it where the screen ends there. In any case all of it is on the screen.
void EpisodeItemPopupView::Place() {
    const Rect area = node->parent()->worldRect();
    // The item is held weakly and may be gone. A parent without width, before the first layout,
    // would lead to a division by zero below.
    if (!item || area.width <= 0) return;
    constexpr float gap = 8;
    // World rectangles are in pixels, positions in units of the parent. A parent 1000 units wide
    // that covers 500 pixels gives 2 units per pixel.
    const float unitsPerPixel = node->parent()->size().x / area.width;
    const Rect icon = item->node->worldRect(), screen = Canvas::Of(node)->pixelRect();
    const Vec2 at = (icon.center() - area.center()) * unitsPerPixel;
    // How far the popup's centre may move from the middle before its edge leaves the screen. With
    // a height of 1000 units and a popup of 300 that is 350 up or down. This takes the parent's
    // centre to be that of the screen.
    const Vec2 room = (Vec2{screen.width, screen.height} * unitsPerPixel - node->size()) * 0.5f;
    // From centre to centre: an icon of 100 and a popup of 300 units need 200, and the gap makes
    // it 208.
    const float away = (icon.height * unitsPerPixel + node->size().y) / 2 + gap;
    // With those numbers an item at y 100 has its popup at 308, which fits under 350. For one at
    // 200 it would be 408, so it goes below, to -8. The max keeps the lower edge at least the gap
    // away from the screen's edge.
    const float y = at.y + away <= room.y ? at.y + away : std::max(at.y - away, gap - room.y);
    // For a popup wider than the screen the room is negative. The zero keeps the bounds of the
    // clamp in order, and the popup is centred.
    const float mostX = std::max(0.f, room.x - gap);
    node->SetAnchoredPosition({std::clamp(at.x, -mostX, mostX), y});
}

// The title is written each time, because DrawStartState may have replaced it with the question
// about leaving the parent episode.
void EpisodeItemPopupView::DrawView() {
    Reset();
    title->SetText(model->name());
    DrawState();
}

void EpisodeItemPopupView::Reset() {
    const std::initializer_list<UIElementSimple*> parts{
        statusText, progress,          questLockerView, episodeLockerView, afterCompleteView,
        costView,   levelRequirements, startButton,     prolongButton,     goToButton};
    for (auto* part : parts) part->SetVisible(false);
}

// The first match wins, and only an episode that is in none of these states gets as far as the
// conditions of its start.
void EpisodeItemPopupView::DrawState() {
    if (model->isUpcoming()) {
        DrawStatus(Translate("ui_episode_upcoming"));
    } else if (model->isFailed()) {
        // A failed episode shows its progress only if it can be prolonged, as this is what the
        // player would be paying to keep.
        DrawStatus(Translate(model->canProlong() ? "ui_episode_prolong" : "ui_episode_failed_without_prolong"));
        prolongButton->SetVisible(model->canProlong());
        if (model->canProlong()) DrawProgress();
    } else if (model->isCompleted()) {
        if (model->permanentAccess()) DrawProgress();
        // Without permanent access the way to the location stays open only while the time after
        // completion is running.
        goToButton->SetVisible(model->permanentAccess() || model->IsTimerRunning());
    } else if (model->isFinished()) {
        if (model->permanentAccess()) goToButton->SetVisible(true);
        else DrawStatus(Translate("ui_episode_finished_text"));
    } else if (model->isOutdated()) {
        DrawStatus(Translate("ui_episode_outdated"));
    } else if (model->isActive()) {
        DrawStatus(Translate("ui_episode_passed_by", {{"progress", std::to_string(model->GetProgress())}}));
        DrawProgress();
        goToButton->SetVisible(true);
    } else {
        DrawStartState();
    }
}

// One obstacle at a time, in this order: level, quest, the parent's remaining time, then the
// parent's status. Costs and start button appear only when none of them is left.
void EpisodeItemPopupView::DrawStartState() {
    if (!model->IsLevelReachedToStart()) {
        levelRequirements->SetVisible(true);
        levelRequirements->DrawView(model->level());
    } else if (model->IsLockedByQuest()) {
        // Without a quest to name, only the title remains.
        if (!model->GetRequiredQuest()) return;
        questLockerView->SetVisible(true);
        questLockerView->SetQuest(model->GetQuestLocker());
        questLockerView->DrawDescription(Translate("ui_episode_quest_complete_requirement"));
    } else if (model->HasParentEpisodeAfterCompleteTime()) {
        title->SetText(Translate("ui_episode_confirm_start_title"));
        afterCompleteView->SetVisible(true);
        afterCompleteView->DrawView(model);
    } else if (model->IsParentEpisodeStatusReached()) {
        DrawStatus(model->description());
        costView->SetVisible(true);
        costView->DrawView(model->GetStartCostModels());
        startButton->SetVisible(true);
        DrawStartPlate(0);
        // Spending or gaining a resource while the popup is open changes whether the start can be
        // paid, so the button's plate follows each cost.
        for (auto& cost : model->GetStartCostModels())
            Hear(cost->changeAmountSignal(), &EpisodeItemPopupView::DrawStartPlate);
    } else if (model->parentEpisode()) {
        episodeLockerView->SetVisible(true);
        episodeLockerView->DrawView(model);
    }
}

// The new amount isn't used: one cost alone doesn't tell whether all of them can be paid, so the
// plate is worked out from the whole list.
void EpisodeItemPopupView::DrawStartPlate(int) { startButton->SetPlate(PlateFor(model->GetStartCostModels())); }

void EpisodeItemPopupView::DrawStatus(const std::string& text) {
    statusText->SetVisible(true);
    statusText->SetText(text);
}

void EpisodeItemPopupView::DrawProgress() {
    progress->SetVisible(true);
    progress->DrawView(model->GetProgress(), !model->isFailed());
}
