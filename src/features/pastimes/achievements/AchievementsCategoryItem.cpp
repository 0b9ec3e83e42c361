#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/pastimes/achievements/AchievementCategories.h"
#include "features/pastimes/achievements/AchievementListItem.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "foundation/AnimationUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/hints/HelperController.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemBoard.h"

namespace {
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
        scroll->scrollerTweeningChanged = [this](EnhancedScroller*, bool tweening) {  // a drag may end it, too
            if (auto target = tweening ? nullptr : std::exchange(jumpTarget, nullptr)) SelectAchievement(target);
        };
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
        jumpTarget = achievement;
        JumpToDataIndex(index, 0.5f, 0.5f, true, TweenType::spring, 1);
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
    Ref<AchievementModel> jumpTarget;  // chosen once the jump has ended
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
}  // namespace
