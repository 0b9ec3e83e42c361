#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/assets/UIAssets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/pastimes/achievements/AchievementCategories.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "foundation/AnimationUtil.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/ItemBoard.h"
#include "ui/windows/BaseWindow.h"
#include "world/locations/UserLocationModel.h"

namespace {
// The steps of an achievement, a star for each; those still ahead are grey.
class AchievementProgressItem : public UIComponent {
public:
    void SetEffectMode(bool grey) { node->Need<UIEffect>()->SetGreyscale(grey); }
    VIEW(AchievementProgressItem)
};
PARTS(AchievementProgressItem, UIComponent)

class AchievementProgressView : public UIContainer {
public:
    using UIContainer::Init;
    void Init(size_t steps, int reached) {
        for (; stars.size() > steps; stars.pop_back()) stars.back()->node->Destroy();
        while (stars.size() < steps)
            stars.emplace_back(PrefabUtil::GetPrefabInstance<AchievementProgressItem>(
                "Prefabs/Items/Achievements/AchievementProgressItem", node));
        for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetEffectMode(static_cast<int>(i) >= reached);
    }

private:
    std::vector<Ref<AchievementProgressItem>> stars;
    VIEW(AchievementProgressView)
};
PARTS(AchievementProgressView, UIContainer)

// An achievement in the list.
class AchievementListItem : public DrawableCellView<AchievementModel>, public IPointerClick {
public:
    using DrawableCellView::Init;
    void Init(AchievementModel* value) override {
        Clear();
        model = value;
        Hear(model->ChangeStateSignal, &AchievementListItem::OnAchievementStateChange);
    }
    void DrawItem() override {
        DrawableCellView::DrawItem();
        OnAchievementStateChange();
    }
    void SetChosen(bool value) {
        chosen = value;
        UpdateBackground();
    }
    void OnPointerClick(PointerEvent&) override {
        HelperController::HideHelper(false);
        OnClick.Invoke(model);
    }

    Signal<AchievementModel*> OnClick;
    Ref<NotificationCircle> notificationCircle;
    Ref<AchievementProgressView> progressView;

protected:
    static constexpr int DONE_STEPS = 5;
    std::string GetTitle() const override { return model->GetName(); }
    std::string GetIconUrl() const override { return model->iconURL(); }
    bool IsNotificationNeeded() const { return model->getCompletedQuestCount() > 0 && !model->isArchived(); }
    virtual void UpdateNotificationState() {
        notificationCircle->SetNotificationImage(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
        notificationCircle->SetVisible(IsNotificationNeeded());
    }
    virtual void DrawProgress() { progressView->Init(model->GetQuestModels().size(), model->GetArchivedQuestCount()); }
    virtual void OnAchievementStateChange() {
        DrawProgress();
        UpdateNotificationState();
        UpdateBackground();
    }

private:
    void UpdateBackground() {
        if (auto* plate = node->Get<PlateView>())
            plate->SetState(chosen                                                  ? PlateState::Chosen
                            : model && model->GetArchivedQuestCount() == DONE_STEPS ? PlateState::Done
                                                                                    : PlateState::Rest);
    }
    bool chosen = false;
    VIEW(AchievementListItem)
};
PARTS(AchievementListItem, DrawableCellView, title, description, icon, notificationCircle, OPTIONAL, progressView)
TEMPLATE(AchievementListItem, "Prefabs/Items/Achievements/AchievementListItem")

// One with a time limit counts its steps.
class EventAchievementListItem : public AchievementListItem {
public:
    Ref<RibbonSmallEventTimerView> timerView;
    Ref<Picture> iconBg;

protected:
    void DrawProgress() override {
        description->SetDefaultTextStyle(model->isArchived() ? TextStyles::TextStyle12() : TextStyles::TextStyle5());
        const std::string done = std::to_string(model->GetArchivedQuestCount());
        SetDescriptionText(done + "/" + std::to_string(model->GetQuestModels().size()));
    }
    void UpdateNotificationState() override {
        auto& icons = AssetsBase::GetSupportedNotificationIcons();
        notificationCircle->SetNotificationImage(IsNotificationNeeded() ? icons.IconCheckmarkCircle
                                                                        : icons.IconExclamationCircle);
        notificationCircle->SetVisible(IsNotificationNeeded() || model->IsNewNotificationNeeded());
    }
    void OnAchievementStateChange() override {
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

private:
    // The frame tells the rank: 1 once all steps are done.
    void RedrawIconBackground() {
        const int rank = model->GetArchivedQuestCount() == 0 ? 0 : std::min(model->GetProgressLeft() + 1, LOWEST_RANK);
        iconBg->SetSprite(UIAssets::GetFrame("ui_achievement_frame" + std::to_string(rank)));
    }

    static constexpr int LOWEST_RANK = 5;
    VIEW(EventAchievementListItem)
};
PARTS(EventAchievementListItem, AchievementListItem, timerView, iconBg)
TEMPLATE(EventAchievementListItem, "Prefabs/Items/Achievements/EventAchievementListItem")

class CircleAchievementButton : public BaseButton {
public:
    void SetVisible(bool value) override {
        if (value == visible()) return;
        BaseButton::SetVisible(value);
        ShowHelper();
    }
    void ShowHelper() {
        if (!visible()) return;
        auto help = New<HelperData>(node);
        help->Id = "circleAchievementButtonHelper";
        HelperController::ShowHelper(help);
    }

protected:
    void OnMouseClickHandler() override {
        BaseButton::OnMouseClickHandler();
        AnimationUtil::AnimateClick(node, 0.9f);
    }
    VIEW(CircleAchievementButton)
};
PARTS(CircleAchievementButton, BaseButton)

// The list, and a round button that leads to a reward out of view.
class AchievementLoader : public RenderableScrollerDelegate {
public:
    void OnCreate() override {
        RenderableScrollerDelegate::OnCreate();
        scroll->padding = {8, 22, 18, 14};  // room for badges
        jumpButton = Templates::Make<CircleAchievementButton>("jumpButton", node);
        jumpButton->SetPlate(Plate::MainButton);
        jumpButton->SetSymbol("🎁");
        jumpButton->node->SetSizeDelta({108, 108});
        jumpButton->SetVisible(false);
        jumpButton->onClick().Add(this, [this] { OnJumpClickSignal.Invoke(); });
    }
    void Init() override {
        RenderableScrollerDelegate::Init();
        scroll->scrollerScrolled = [this](EnhancedScroller*, Vec2, float) { OnScrollUpdateSignal.Invoke(); };
    }
    EnhancedScrollerCellView* GetCellView(EnhancedScroller* scroller, int dataIndex, int cellIndex) override {
        EnhancedScrollerCellView* cell = RenderableScrollerDelegate::GetCellView(scroller, dataIndex, cellIndex);
        auto* item = As<AchievementListItem>(cell);
        item->OnClick.Add(this, &AchievementLoader::OnAchievementItemClick);
        item->SetChosen(item->model == SelectedAchievementModel);
        return cell;
    }

    void JumpToCellByModel(AchievementModel* achievement) {
        const int index = IndexOf(achievement);
        if (index < 0) return;
        if (scroll->ScrollSize() <= 0) return SelectAchievement(achievement);  // it can't move
        jumpButton->SetInteractable(false);
        JumpToDataIndex(index, 0.5f, 0.5f, true, TweenType::spring, 1, [self = Weak(this), target = Weak(achievement)] {
            if (self && target) self->SelectAchievement(target);
        });
    }
    void SelectAchievement(AchievementModel* achievement) {
        SelectedAchievementModel = achievement;
        for (auto& cell : scroll->activeCells())
            if (auto* item = As<AchievementListItem>(cell)) item->SetChosen(item->model == achievement);
        SelectSignal.Invoke();
        jumpButton->SetInteractable(true);
    }
    void UpdateJumpButton(AchievementModel* target) {
        const int index = IndexOf(target);
        const float away = index < 0 ? 0
                                     : scroll->GetScrollPositionForDataIndex(index) - scroll->ScrollRectSize() / 2 -
                                           scroll->ScrollPosition();
        const float edge = away > 0 ? 0.f : 1.f;
        jumpButton->node->SetAnchors({0.5f, edge}, {0.5f, edge});
        jumpButton->node->SetAnchoredPosition({0, away > 0 ? 64.f : -64.f});
        jumpButton->SetVisible(std::abs(away) >= jumpButtonTargetDistanceToHide);
    }
    void HideJumpButton() { jumpButton->SetVisible(false); }

    Signal<> SelectSignal, OnScrollUpdateSignal, OnJumpClickSignal;
    Ref<AchievementModel> SelectedAchievementModel;
    float jumpButtonTargetDistanceToHide = 420;

protected:
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Vertical; }

private:
    int IndexOf(const AchievementModel* achievement) const {
        for (int i = 0; i < static_cast<int>(data().size()); ++i)
            if (model<AchievementModel>(i) == achievement) return i;
        return -1;
    }
    void OnAchievementItemClick(AchievementModel* achievement) {
        if (achievement != SelectedAchievementModel.get()) JumpToCellByModel(achievement);
    }
    Ref<CircleAchievementButton> jumpButton;
    VIEW(AchievementLoader)
};
PARTS(AchievementLoader, RenderableScrollerDelegate, jumpButtonTargetDistanceToHide)

// What a tab shows: the list, and the steps of the chosen one.
class AchievementsCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* category) override { model = As<AchievementCategoryModel>(category); }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        DrawItem();
    }
    void DrawItem() override {
        Hear(achievementLoader->SelectSignal, &AchievementsCategoryItem::SelectAchievement);
        achievementLoader->OnScrollUpdateSignal.Add(this, &AchievementsCategoryItem::HandleJumpButton);
        Hear(achievementLoader->OnJumpClickSignal, &AchievementsCategoryItem::JumpToCell);
        achievementLoader->Fill(GetScrollAchievementType(), GetAchievements());
        if (AchievementModel* actual = GetActualAchievementModel()) achievementLoader->JumpToCellByModel(actual);
        else RemoveDetailedAchievementItem();
        model->OnItemDraw();
    }
    void Clear() override {
        StopHearing();
        RemoveDetailedAchievementItem();
        Follow(nullptr);
        achievementLoader->OnScrollUpdateSignal.Remove(this, &AchievementsCategoryItem::HandleJumpButton);
        achievementLoader->HideJumpButton();
    }

    Ref<AchievementLoader> achievementLoader;
    Ref<SceneObject> detailedAchievementContent;

protected:
    virtual AchievementCategoryModel::List GetAchievements() const { return model->GetAchievements(); }
    virtual AchievementModel* GetActualAchievementModel() const { return model->GetActualAchievement(); }
    virtual std::string GetScrollAchievementType() const { return "achievement-primary-item"; }
    virtual std::string GetDetailedItemType() const { return "achievement-detailed-item"; }
    Ref<AchievementCategoryModel> model;

private:
    void SelectAchievement() {
        AchievementModel* achievement = achievementLoader->SelectedAchievementModel;
        Follow(achievement);
        RemoveDetailedAchievementItem();
        HandleJumpButton();
        if (!achievement) return;
        model->previousShownAchievement = achievement;
        detailedAchievementItem = achievement->Render(GetDetailedItemType());
        detailedAchievementItem->DrawItem();
        detailedAchievementItem->node->SetParent(detailedAchievementContent);
        detailedAchievementItem->node->Fill();
    }
    void RemoveDetailedAchievementItem() {
        if (auto old = std::exchange(detailedAchievementItem, nullptr)) old->node->Destroy();
    }
    void Follow(AchievementModel* achievement) {
        if (selectedAchievementModel)
            selectedAchievementModel->ChangeStateSignal.Remove(this, &AchievementsCategoryItem::HandleJumpButton);
        selectedAchievementModel = achievement;
        if (achievement) achievement->ChangeStateSignal.Add(this, &AchievementsCategoryItem::HandleJumpButton);
    }
    void HandleJumpButton() {
        if (!selectedAchievementModel) return;
        AchievementModel* target = AchievementCategoryModel::GetAchievementWithReward(GetAchievements());
        if (!target || selectedAchievementModel->getCompletedQuestCount() > 0) achievementLoader->HideJumpButton();
        else achievementLoader->UpdateJumpButton(target);
    }
    void JumpToCell() {
        if (selectedAchievementModel && selectedAchievementModel->getCompletedQuestCount() > 0)
            return achievementLoader->JumpToCellByModel(selectedAchievementModel);
        if (AchievementModel* target = AchievementCategoryModel::GetAchievementWithReward(GetAchievements()))
            achievementLoader->JumpToCellByModel(target);
    }

    Ref<BaseRenderableItem> detailedAchievementItem;
    Ref<AchievementModel> selectedAchievementModel;
    VIEW(AchievementsCategoryItem)
};
PARTS(AchievementsCategoryItem, BaseRenderableItem, achievementLoader, detailedAchievementContent)
TEMPLATE(AchievementsCategoryItem, "Prefabs/Items/Achievements/AchievementsCategoryItem")

class EventAchievementsCategoryItem : public AchievementsCategoryItem {
public:
    using AchievementsCategoryItem::Init;
    void Init(IRenderableItem* category) override {
        AchievementsCategoryItem::Init(category);
        AddFilter(all, EventAchievementCategoryModel::ALL, "ui_event_achievement_filter_all");
        AddFilter(participated, EventAchievementCategoryModel::PARTICIPATED, "ui_event_achievement_filter_participate");
        noneLabel->SetText(Translate("ui_event_achievement_filter_none"));
        filterButtons->SetActiveButton(EventAchievementCategoryModel::ALL);
        filterButtons->SelectActiveButton();
    }
    void DrawItem() override {
        AchievementsCategoryItem::DrawItem();
        noneLabel->SetVisible(GetAchievements().empty());
        Hear(filterButtons->changeSignal, &EventAchievementsCategoryItem::DrawItem);
    }

    Ref<RadioButtonGroup> filterButtons;
    Ref<RadioButton> all, participated;
    Ref<TextField> noneLabel;

protected:
    EventAchievementCategoryModel* events() const { return As<EventAchievementCategoryModel>(model); }
    AchievementCategoryModel::List GetAchievements() const override {
        return events()->GetFilteredAchievements(filterButtons->GetActiveButtonId());
    }
    AchievementModel* GetActualAchievementModel() const override {
        return events()->GetActualAchievementByFilter(filterButtons->GetActiveButtonId());
    }
    std::string GetScrollAchievementType() const override { return "event-achievement-primary-item"; }
    std::string GetDetailedItemType() const override { return "event-achievement-detailed-item"; }

private:
    void AddFilter(RadioButton* button, const char* id, const char* alias) {
        button->checkId = id;
        button->Init(Translate(alias));
        filterButtons->AddRadioButton(button);
    }
    VIEW(EventAchievementsCategoryItem)
};
PARTS(EventAchievementsCategoryItem, AchievementsCategoryItem, filterButtons, all, participated, noneLabel)
TEMPLATE(EventAchievementsCategoryItem, "Prefabs/Items/Achievements/EventAchievementsCategoryItem")

class AchievementWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        categories->changeCategorySignal.Add(this, &AchievementWindow::OnCategoryChange);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        RemoveActiveCategoryView();
    }

    Ref<CategoryLoader> categories;
    Ref<SceneObject> contentTransform;

protected:
    void DrawContent() override {
        auto* achievements = As<AchievementWindowModel>(model);
        categories->SetItems(achievements->GetCategories());
        if (!achievements->activeCategoryName.empty()) categories->SetActiveItem(achievements->activeCategoryName);
        if (categories->GetActiveCategory()) RenderCategory(categories->GetActiveCategory());
    }

private:
    void OnCategoryChange(CategoryModelBase* category) {
        try {
            RenderCategory(category);
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[Achievement window] Render category error. ") + fault.what());
        }
    }
    void RenderCategory(CategoryModelBase* target) {
        auto* category = As<AchievementCategoryModel>(target);
        if (!category) throw std::invalid_argument("[Achievement window] Category  must implement IRenderable");
        RemoveActiveCategoryView();
        activeCategoryView = category->Render("");
        activeCategoryView->node->SetParent(contentTransform);
        activeCategoryView->node->Fill();
    }
    void RemoveActiveCategoryView() {
        auto old = std::exchange(activeCategoryView, nullptr);
        if (!old) return;
        old->Clear();
        old->node->Destroy();
    }
    Ref<BaseRenderableItem> activeCategoryView;
    VIEW(AchievementWindow)
};
PARTS(AchievementWindow, BaseWindow, categories, contentTransform)
TEMPLATE(AchievementWindow, "Prefabs/Windows/PlayerProfile/AchievementsWindow")
}  // namespace
