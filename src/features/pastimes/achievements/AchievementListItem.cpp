#include "features/pastimes/achievements/AchievementListItem.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "world/locations/UserLocationModel.h"

PARTS(AchievementProgressItem, UIComponent)
PARTS(AchievementProgressView, UIContainer)
PARTS(AchievementListItem, DrawableCellView, title, description, icon, notificationCircle, OPTIONAL, progressView)
TEMPLATE(AchievementListItem, "Prefabs/Items/Achievements/AchievementListItem")
PARTS(EventAchievementListItem, AchievementListItem, timerView, iconBg)
TEMPLATE(EventAchievementListItem, "Prefabs/Items/Achievements/EventAchievementListItem")

void AchievementProgressView::Init(size_t steps, int reached) {
    for (; stars.size() > steps; stars.pop_back()) stars.back()->node->Destroy();
    while (stars.size() < steps)
        stars.emplace_back(PrefabUtil::GetPrefabInstance<AchievementProgressItem>(
            "Prefabs/Items/Achievements/AchievementProgressItem", node));
    for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetEffectMode(static_cast<int>(i) >= reached);
}

void AchievementListItem::Init(AchievementModel* value) {
    Clear();
    model = value;
    Hear(model->ChangeStateSignal, &AchievementListItem::OnAchievementStateChange);
}

void AchievementListItem::DrawItem() {
    DrawableCellView::DrawItem();
    OnAchievementStateChange();
}

void AchievementListItem::SetChosen(bool value) {
    chosen = value;
    UpdateBackground();
}

void AchievementListItem::OnPointerClick(PointerEvent&) {
    HelperController::HideHelper(false);
    OnClick.Invoke(model);
}

void AchievementListItem::UpdateNotificationState() {
    notificationCircle->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
    notificationCircle->SetVisible(IsNotificationNeeded());
}

void AchievementListItem::OnAchievementStateChange() {
    DrawProgress();
    UpdateNotificationState();
    UpdateBackground();
}

void AchievementListItem::UpdateBackground() {
    if (auto* plate = node->Get<PlateView>())
        plate->SetState(chosen                                                  ? PlateState::Chosen
                        : model && model->GetArchivedQuestCount() == DONE_STEPS ? PlateState::Done
                                                                                : PlateState::Rest);
}

void EventAchievementListItem::DrawProgress() {
    description->SetDefaultTextStyle(model->isArchived() ? TextStyles::TextStyle12() : TextStyles::TextStyle5());
    const std::string done = std::to_string(model->GetArchivedQuestCount());
    SetDescriptionText(done + "/" + std::to_string(model->GetQuestModels().size()));
}

void EventAchievementListItem::UpdateNotificationState() {
    auto& icons = AssetsBase::GetSupportedNotificationIcons();
    notificationCircle->SetNotificationImage(IsNotificationNeeded() ? icons.IconCheckmarkCircle
                                                                    : icons.IconExclamationCircle);
    notificationCircle->SetVisible(IsNotificationNeeded() || model->IsNewNotificationNeeded());
}

void EventAchievementListItem::OnAchievementStateChange() {
    AchievementListItem::OnAchievementStateChange();
    ILocationHost* host = model->isTimerViewRequired() ? model->temporaryModel() : nullptr;
    timerView->SetVisible(host && host->timer());
    if (timerView->visible()) timerView->SetTimer(host->timer());
    const bool enabled = model->alive() || model->IsParticipated();
    iconBg->node->Need<UIEffect>()->SetGreyscale(!enabled);  // the icon stands in it
    iconBg->SetAlpha(enabled ? 1.f : 0.8f);
    icon->SetAlpha(enabled ? 1.f : 0.8f);
    RedrawIconBackground();
}

void EventAchievementListItem::RedrawIconBackground() {
    const int rank = model->GetArchivedQuestCount() == 0 ? 0 : std::min(model->GetProgressLeft() + 1, LOWEST_RANK);
    iconBg->SetSprite(UIAssets::GetFrame("ui_achievement_frame" + std::to_string(rank)));
}
