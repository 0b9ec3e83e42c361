/*
 * Draws one episode on the map: its icon with marks, a time ribbon, stickers and a popup made on
 * demand. Init binds the item to a model and listens to its status and to level changes, and both
 * signals lead back to DrawItem. DrawItem hides the marks, then DrawState shows what belongs to
 * the first state that matches. PlayAnimation lets the item fall into place and goes on to a
 * looping pulse of the bookmark, and StopAnimations ends both, so Clear can hand the item on to
 * another episode.
 */
#include "features/events/episodes/EpisodeItem.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/locations/Locations.h"
#include "data/seasons/Episodes.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/episodes/EpisodeItemPopupView.h"
#include "features/events/episodes/EpisodeModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/GlowEffect.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

using Sticker = EpisodeCategoryModel::CategorySticker;

// A kind other than New and Recommended gets the medal, so a new kind needs its own case here.
Sprite* StickerSprite(Sticker sticker) {
    return EmojiSprite(sticker == Sticker::New ? "✨" : sticker == Sticker::Recommended ? "👍" : "🏅");
}

// A mark that explains itself when it is tapped.
class EpisodeItemSticker : public InteractiveUIComponent {
public:
    // The id is kept because the hint is made later, on a tap: "new" then gives the key
    // "episode_item_sticker_new". Each id passed in DrawStickers therefore needs a translation
    // under that prefix.
    void DrawView(bool shown, Sticker kind, std::string id) {
        SetVisible(shown);
        hintId = std::move(id);
        image->SetSprite(StickerSprite(kind));
    }

protected:
    void OnMouseClickHandler() override { ShowHint(); }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    void InitHint() override { As<HintBaseView>(hint)->Init("", Translate("episode_item_sticker_" + hintId)); }

private:
    Ref<GlowEffect> image;
    std::string hintId;
    VIEW(EpisodeItemSticker)
};

PARTS(EpisodeItemSticker, InteractiveUIComponent, image)
PARTS(EpisodeTimerView, LifetimeTimerView)
PARTS(EpisodeItem, BaseRenderableItem, indicators, timerRibbon, lockIcon, finishIcon, bookmarkIcon, failedIcon,
      availabilityDateText, stickerNew, stickerRecommended, stickerBestChoice)

// The ribbon

void EpisodeTimerView::SetEpisode(EpisodeModel* value) { model = value; }
// Reads the model without a test, so SetEpisode must have run before. StopUpdatingTimer can do
// without one, as DrawStaticText checks for it.
void EpisodeTimerView::StartUpdatingTimer() {
    SetCaption(Translate("ui_time_left"));
    SetTimer(model->timer());
}

void EpisodeTimerView::StopUpdatingTimer() {
    Clear();
    DrawStaticText();
}

// Finished and completed share one text and are tested before failed. An active episode gets a
// text only if it is endless; for one with a time limit the line stays empty, since its remaining
// time is what should be read there.
void EpisodeTimerView::DrawStaticText() {
    SetCaption("");
    if (model && (model->isFinished() || model->isCompleted())) timerTF->SetText(Translate("ui_episode_completed"));
    else if (model && model->isFailed()) timerTF->SetText(Translate("ui_event_expired"));
    else if (model && model->isActive() && model->isEndless()) timerTF->SetText(Translate("ui_episode_active_filter"));
    else timerTF->SetText("");
}

// The item

void EpisodeItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    lockIcon->SetImage(EmojiSprite("🔒"));
    finishIcon->SetImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
    bookmarkIcon->SetImage(EmojiSprite("🚩"));
    failedIcon->SetImage(EmojiSprite("⌛"));
}

// Clear goes first, while the old model is still set, so that animations and popup of the former
// episode end before the new one moves in. The ribbon gets its model before the base Init, because
// a DrawItem may start the countdown, which reads that model.
void EpisodeItem::Init(IRenderableItem* renderedModel) {
    Clear();
    model = As<EpisodeModel>(renderedModel);
    Hear(model->changeStatusSignal, &EpisodeItem::DrawItem);
    Hear(model->userData->resourcesHandler()->onLvLChangeSignal(), &EpisodeItem::OnLevelChange);
    timerRibbon->SetEpisode(model);
    BaseRenderableItem::Init(renderedModel);
}

// Compares the object itself, not the id: two models of the same episode count as different data.
bool EpisodeItem::HasEqualData(const Object* data) const { return data == model.get(); }

// The popup is only hidden, not destroyed, so the item can show it again for its next episode.
void EpisodeItem::Clear() {
    StopAnimations();
    HidePopup();
    BaseRenderableItem::Clear();
}

// The popup is created in popupContainer, not under this item's node, so it has to be destroyed
// here by hand.
void EpisodeItem::OnDestroy() {
    if (popupView) popupView->node->Destroy();
    BaseRenderableItem::OnDestroy();
}

// The container must be set before the first call. A popup that exists already stays where it was
// created, even if SetPopupContainer is called again later.
void EpisodeItem::ShowPopup() {
    if (!popupView)
        popupView = Templates::Create<EpisodeItemPopupView>("Prefabs/Items/EpisodeItemPopupView", popupContainer);
    popupView->Show(this);
}
void EpisodeItem::HidePopup() {
    if (popupView) popupView->Hide();
}
bool EpisodeItem::IsPopupShown() const { return popupView && popupView->visible(); }

std::string EpisodeItem::GetTitle() const { return model->name(); }

// The icon of the location goes before that of the episode, which only fills in when the location
// has none.
std::string EpisodeItem::GetIconUrl() const {
    const std::string url = model->staticModel->location->iconUrl();
    return url.empty() ? model->iconUrl() : url;
}

void EpisodeItem::SetGrey(float value) { imageLoader->node->Need<UIEffect>()->SetEffectFactor(value); }

// DrawState only switches things on, so everything is switched off here first. Without this an
// episode that goes from active to completed would show its flag beside the checkmark.
void EpisodeItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    SetGrey(0);
    for (auto* mark : {&lockIcon, &finishIcon, &bookmarkIcon, &failedIcon}) (*mark)->SetVisible(false);
    timerRibbon->SetVisible(false);
    availabilityDateText->SetVisible(false);
    DrawStickers();
    DrawState();
}

// The first matching state wins. An outdated episode that is in none of the other states falls
// through to the end and shows neither mark nor ribbon nor date.
void EpisodeItem::DrawState() {
    if (model->isUpcoming()) {
        DrawAvailability();
    } else if (model->isFailed()) {
        DrawRibbon(false);
        failedIcon->SetVisible(true);
        SetGrey(0.9f);
    } else if (model->isCompleted()) {
        // With permanent access there is no time to count after completion, so the ribbon shows
        // its fixed text instead.
        DrawRibbon(!model->permanentAccess());
        finishIcon->SetVisible(true);
    } else if (model->isFinished()) {
        finishIcon->SetVisible(!model->permanentAccess());
    } else if (model->isActive()) {
        DrawRibbon(!model->isEndless());
        bookmarkIcon->SetVisible(true);
    } else if (!model->isOutdated()) {
        // An episode that can't be started yet is fully grey with a lock; one that can keeps its
        // colours and has no lock. The date is drawn in both cases.
        SetGrey(model->canStart() ? 0.f : 1.f);
        lockIcon->SetVisible(!model->canStart());
        DrawAvailability();
    }
}

// False doesn't hide the ribbon: it stays visible and shows the fixed text in place of a
// countdown.
void EpisodeItem::DrawRibbon(bool counting) {
    timerRibbon->SetVisible(true);
    counting ? timerRibbon->StartUpdatingTimer() : timerRibbon->StopUpdatingTimer();
}

void EpisodeItem::DrawAvailability() {
    availabilityDateText->SetVisible(model->staticModel->hasAvailableDateLimit());
    availabilityDateText->SetText(model->staticModel->GetFormattedAvailableDate());
}

void EpisodeItem::DrawStickers() {
    stickerNew->DrawView(model->showStickerNew(), Sticker::New, "new");
    stickerRecommended->DrawView(model->showStickerRecommended(), Sticker::Recommended, "recommended");
    stickerBestChoice->DrawView(model->showStickerBestChoice(), Sticker::BestChoice, "best_choice");
}

// Both refusals return before onClick, so the item isn't selected and no popup opens. An episode
// held back by a quest or by its parent does get through, because its popup explains what is
// missing.
void EpisodeItem::OnMouseClickHandler() {
    UserInterfaceModel* ui = model->userData->uiModel();
    if (!model->IsLevelReachedToStart())
        return ui->ShowErrorNotification(Translate("ui_level_required", {{"level", std::to_string(model->level())}}));
    if (model->isFinished()) return ui->ShowErrorNotification(Translate("episode_completed"));
    BaseRenderableItem::OnMouseClickHandler();
    onClick.Invoke(this);
}

// Each field is emptied before its sequence is killed, so it never points to a dead one. Scale and
// alpha are reset because a sequence killed halfway would leave the item squeezed or half
// transparent.
void EpisodeItem::StopAnimations() {
    for (auto* running : {&drop, &pulse})
        if (auto before = std::exchange(*running, nullptr)) before->Kill();
    node->SetScale(1);
    bookmarkIcon->node->SetScale(1);
    indicators->SetAlpha(1);
    SetAlpha(1);
}

// The node must stand at its place on the map when this is called, since its current position is
// taken as the end of the fall.
void EpisodeItem::PlayAnimation(float delay) {
    StopAnimations();
    const Vec2 rest = node->anchoredPosition();
    node->SetAnchoredPosition(rest + Vec2{0, 100});
    // Invisible from the start, so that during the delay the item isn't seen hanging above its
    // place.
    SetAlpha(0);
    indicators->SetAlpha(0);
    // Times count from the end of the delay: fade 0.3 s with the move inside it, then three scale
    // steps until about 0.44 s. The indicators fade in from 0.4 to 0.5 s and so end exactly at
    // DropSeconds. With a delay of 0.3 that is from 0.7 to 0.8 s. Whoever changes a step must keep
    // the total within DropSeconds, which the loader counts on.
    drop = New<Sequence>();
    drop->AppendPause(delay)
        ->Append(::Animate::Fade(this, 1, 0.3f))
        ->Join(::Animate::MoveY(node, rest.y, 0.1f, Space::Anchored))
        ->Append(::Animate::Scale(node, Vec2{1, 0.9f}, 0.0275f))
        ->Append(::Animate::Scale(node, Vec2{1, 1.05f}, 0.1f))
        ->Append(::Animate::Scale(node, 1, 0.011f))
        ->Insert(delay + DropSeconds - 0.1f, ::Animate::Fade(indicators.get(), 1, 0.1f))
        ->Call([this] { PlayFinalBookmarkAnimation(); });
    drop->SetTarget(this);
}

// The three scale steps add up to 0.6 s, the same as the shine, and with the pause of 5 s a round
// takes 5.6 s. It repeats without end until StopAnimations kills it.
void EpisodeItem::PlayFinalBookmarkAnimation() {
    if (!bookmarkIcon->visible()) return;
    pulse = New<Sequence>();
    UIShiny* shine = bookmarkIcon->icon()->Need<UIShiny>();
    shine->duration = 0.6f;
    pulse->Call([shine] { shine->Play(); })
        ->Append(::Animate::Scale(bookmarkIcon->node, 1.15f, 0.2f))
        ->Append(::Animate::Scale(bookmarkIcon->node, 0.95f, 0.3f))
        ->Append(::Animate::Scale(bookmarkIcon->node, 1, 0.1f))
        ->AppendPause(5);
    pulse->SetLoops(-1)->SetTarget(this);
}
