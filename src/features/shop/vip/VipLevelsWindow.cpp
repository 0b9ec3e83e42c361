#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostItems.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/vip/VipLevelsWindowModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/ProgressBars.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoaders.h"
#include "ui/windows/BaseWindow.h"

EnhancedScrollerCellView* VipLevelProgressBarItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/VipLevelProgressBarItem");
}
bool VipLevelProgressBarItemModel::IsLevelSelected(int level) const {
    return vipLevelsWindowModel->IsLevelSelected(level);
}
class VipLevelHandler* VipLevelProgressBarItemModel::VipLevelHandler() const {
    return vipLevelsWindowModel->vipLevelHandler;
}

VipLevelsWindowModel::VipLevelsWindowModel(IUserData* userData, VipLevelHandler* handler)
    : WindowBaseModel("vip_levels"), vipLevelHandler(handler), userData(userData) {
    _headerText = Translate("ui_vip_levels_window_header");
    SelectedLevelIndex = LastLevelIndex = NewLevelIndex();
}
int VipLevelsWindowModel::CurrentVipResourceAmount() const { return vipLevelHandler->VipResource->amount(); }

bool VipLevelsWindowModel::TrySetLevelIndex(int index) {
    if (index < 0 || index >= static_cast<int>(AllLevels().size()) || index == SelectedLevelIndex) return false;
    SelectedLevelIndex = index;
    return true;
}
bool VipLevelsWindowModel::TrySelectLevel(VipLevelModel* level) {
    return TrySetLevelIndex(
        static_cast<int>(std::ranges::find(AllLevels(), level, &Ref<VipLevelModel>::get) - AllLevels().begin()));
}

const std::vector<Ref<VipLevelProgressBarItemModel>>& VipLevelsWindowModel::GetProgressBars() {
    auto& all = AllLevels();
    if (progressBars.empty())
        for (size_t i = 0; i < all.size(); i += levelsPerPage)
            progressBars.push_back(New<VipLevelProgressBarItemModel>(
                this, std::vector(all.begin() + static_cast<std::ptrdiff_t>(i),
                                  all.begin() + static_cast<std::ptrdiff_t>(std::min(all.size(), i + levelsPerPage)))));
    return progressBars;
}

void VipLevelsWindowModel::ShowShopWindow() {
    if (auto* products = userData->productsController()) products->ShowShopWindow();
}
void VipLevelsWindowModel::AfterWindowClosed() {
    SelectedLevelIndex = LastLevelIndex = NewLevelIndex();
    LastVipResourceAmount = CurrentVipResourceAmount();
}

namespace {
// The strip of ranks

class VipLevelMilestoneItem : public BaseButtonSimple {
public:
    void SetLevel(VipLevelModel* value) {
        vipLevelModel = value;
        level->SetText(std::to_string(value->Level()));
        const auto& sprites = AssetsBase::commonSprites();
        image->SetSprite(value->Unlocked ? sprites.BackForProgressVipLvlPassed
                                         : sprites.BackForProgressVipLvlNotPassed);
    }
    void SetSelected(bool value) {
        constexpr float transitionDuration = 0.5f, highlightDelay = 0.2f;
        if (std::exchange(selected, value) == value) return;
        Tween::KillAll(this);
        Animate::Scale(image->node, value ? selectedScale : 1, transitionDuration)->SetTarget(this);
        Animate::Fade(shineEffect.get(), value ? 1.f : 0.f, transitionDuration)
            ->SetDelay(value ? highlightDelay : 0)
            ->SetTarget(this);
    }
    void OnCreate() override {
        BaseButtonSimple::OnCreate();
        shineEffect->SetAlpha(0);
        OnButtonClickSignal.Add(this, &VipLevelMilestoneItem::OnClick);
    }
    Signal<VipLevelModel*> OnLevelClickSignal;
    Ref<TextField> level;
    Ref<Picture> image;
    Ref<FadeGroup> shineEffect;
    float selectedScale = 1.2f;

private:
    void OnClick() { OnLevelClickSignal.Invoke(vipLevelModel); }
    Ref<VipLevelModel> vipLevelModel;
    bool selected = false;
    VIEW(VipLevelMilestoneItem)
};
PARTS(VipLevelMilestoneItem, BaseButtonSimple, level, image, shineEffect, selectedScale)

// From one rank to the next, by the points that are shown.
class VipLevelProgressBar : public BaseProgressBar {
public:
    void SetLevel(VipLevelModel* value) {
        if (nextLevel)
            nextLevel->VipResource()->changeFakeAmountSignal.Remove(this, &VipLevelProgressBar::OnChangeFakeAmount);
        nextLevel = value;
        auto* previous = value->GetPreviousLevel();
        SetMinimum(previous ? previous->Amount() : 0);
        SetMaximum(value->Amount());
        useClamp = true;
        if (barFill) barFill->animatedFill = false;
        value->VipResource()->changeFakeAmountSignal.Add(this, &VipLevelProgressBar::OnChangeFakeAmount);
        OnChangeFakeAmount();
    }

protected:
    void DrawText(std::optional<int>) override {}
    IHintView* CreateHint() override {
        return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
    }
    void InitHint() override {
        GameResource* points = nextLevel->VipResource();
        static_cast<HintBaseView*>(hint.get())
            ->Init(Translate("ui_vip_level_progress") + " " + std::to_string(points->amount()) + "/" +
                       std::to_string(points->handler->vipLevelHandler->NextVipLevel->Amount()),
                   "", -10, 0);
    }
    void OnMouseClickHandler() override { ShowHint(); }

private:
    void OnChangeFakeAmount() { SetValue(std::clamp(nextLevel->VipResource()->fakeAmount(), minimum(), maximum())); }
    Ref<VipLevelModel> nextLevel;
    VIEW(VipLevelProgressBar)
};
PARTS(VipLevelProgressBar, BaseProgressBar)

class VipLevelProgressBarItem : public DrawableCellView<VipLevelProgressBarItemModel> {
public:
    void DrawItem() override {
        auto& levels = model->VipLevels;
        for (size_t i = 0; i < milestones.size(); ++i) {
            milestones[i]->SetVisible(i < levels.size());
            levelProgressBars[i]->SetVisible(i < levels.size());
            if (i >= levels.size()) continue;
            milestones[i]->SetLevel(levels[i]);
            milestones[i]->SetSelected(model->IsLevelSelected(levels[i]->Level()));
            levelProgressBars[i]->SetLevel(levels[i]);
        }
    }
    void AfterAddedToStage() override {
        DrawableCellView::AfterAddedToStage();
        for (auto& milestone : milestones) Hear(milestone->OnLevelClickSignal, &VipLevelProgressBarItem::SelectLevel);
        if (model) Hear(model->RedrawSignal, &VipLevelProgressBarItem::DrawItem);
    }

    std::vector<Ref<VipLevelMilestoneItem>> milestones;
    std::vector<Ref<VipLevelProgressBar>> levelProgressBars;

private:
    void SelectLevel(VipLevelModel* level) { model->DispatchLevelSelectSignal(level); }
    VIEW(VipLevelProgressBarItem)
};
PARTS(VipLevelProgressBarItem, DrawableCellView, milestones, levelProgressBars)
TEMPLATE(VipLevelProgressBarItem, "Prefabs/Items/VipLevelProgressBarItem")

// The cards of one rank

class VipLevelItemReward : public CostItemBase {
public:
    void OnCreate() override {
        if (!imageLoader) BecomeAmountChip();
        CostItemBase::OnCreate();
    }
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return "x" + CostItemBase::GetDescription(); }

protected:
    void UpdateDescriptionColor() override {}
    VIEW(VipLevelItemReward)
};
PARTS(VipLevelItemReward, CostItemBase)
TEMPLATE(VipLevelItemReward, "Prefabs/Items/Resource/Cost/VipLevelItemReward")

class VipLevelItemBenefit : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(int value, std::string title, std::string description) {
        titleAlias = std::move(title);
        descriptionAlias = std::move(description);
        caption->SetText(Translate(titleAlias));
        count->SetText("+" + std::to_string(value));
        SetVisible(value > 0);
    }
    Ref<TextField> count, caption;

protected:
    IHintView* CreateHint() override {
        return Templates::Create<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView", node);
    }
    void InitHint() override {
        static_cast<HintBaseView*>(hint.get())->Init(Translate(titleAlias), Translate(descriptionAlias));
    }
    void OnMouseClickHandler() override { ShowHint(); }

private:
    std::string titleAlias, descriptionAlias;
    VIEW(VipLevelItemBenefit)
};
PARTS(VipLevelItemBenefit, InteractiveUIComponent, count, caption)

class VipLevelCard : public UIContainer {
public:
    void DrawHeader(const char* alias) { header->SetText(Translate(alias)); }
    void DrawStatus(VipLevelModel* level) {
        const auto& sprites = AssetsBase::commonSprites();
        Tween::KillAll(this);
        ShowReached(level->Unlocked);
        blocker->SetAlpha(level->IsNext ? 0 : dimming);
        statusIcon->node->SetActive(!level->IsNext);
        statusIcon->SetSprite(level->Unlocked ? sprites.Tick : sprites.LockIcon);
        statusIcon->node->SetScale(iconScale);
    }
    void PlayCompleteAnimation() {
        Tween::KillAll(this);
        ShowReached(true);
        blocker->SetAlpha(0);
        statusIcon->node->SetActive(true);
        statusIcon->SetSprite(AssetsBase::commonSprites().Tick);
        statusIcon->node->SetScale(0);
        New<Sequence>()
            ->AppendPause(0.3f)
            ->Append(Animate::Scale(statusIcon->node, 0.8f, 0.4f))
            ->Join(Animate::Fade(blocker.get(), dimming, 0.3f))
            ->Append(Animate::Scale(statusIcon->node, iconScale, 0.1f))
            ->SetTarget(this);
    }

private:
    static constexpr float dimming = 0.3f, iconScale = 0.73f;

    void ShowReached(bool reached) {
        node->Get<PlateView>()->SetState(reached ? PlateState::Done : PlateState::Rest);
        badge->SetActive(reached);
    }

    Ref<TextField> header;
    Ref<Picture> statusIcon;
    Ref<FadeGroup> blocker;
    Ref<SceneObject> badge;  // below the tick
    VIEW(VipLevelCard)
};
PARTS(VipLevelCard, UIContainer, header, statusIcon, blocker, badge)

class VipLevelRewardsCard : public VipLevelCard {
public:
    void ShowRewards(const std::vector<Ref<CostModel>>& rewards) { rewardsLoader->Fill("vip-level-reward", rewards); }
    Ref<SimpleItemLoader> rewardsLoader;
    VIEW(VipLevelRewardsCard)
};
PARTS(VipLevelRewardsCard, VipLevelCard, rewardsLoader)

class VipLevelBenefitsCard : public VipLevelCard {
public:
    void ShowBenefits(VipLevelModel* level) {
        energyBenefit->Init(level->EnergyBonus(), "ui_energy_benefit_title", "ui_energy_benefit_description");
        socialEnergyBenefit->Init(level->SocialEnergyBonus(), "ui_social_energy_benefit_title",
                                  "ui_social_energy_benefit_description");
        friendSlotsBenefit->Init(level->FollowingBonus(), "ui_friend_slots_benefit_title",
                                 "ui_friend_slots_benefit_description");
    }
    Ref<VipLevelItemBenefit> energyBenefit, socialEnergyBenefit, friendSlotsBenefit;
    VIEW(VipLevelBenefitsCard)
};
PARTS(VipLevelBenefitsCard, VipLevelCard, energyBenefit, socialEnergyBenefit, friendSlotsBenefit)

class VipLevelScrollItem : public DrawableCellView<VipLevelModel> {
public:
    void RefreshCellView() override { DrawItem(); }
    void DrawItem() override {
        specialGiftCard->DrawHeader("ui_vip_level_special_gift");
        rewardsCard->DrawHeader("ui_vip_level_rewards");
        benefitsCard->DrawHeader("ui_vip_level_benefits");
        specialGiftCard->ShowRewards(model->AdditionalRewards());
        rewardsCard->ShowRewards(model->Rewards());
        benefitsCard->ShowBenefits(model);
        const bool rises = model->NeedToPlayCompleteAnimation();
        for (VipLevelCard* card :
             {static_cast<VipLevelCard*>(specialGiftCard.get()), static_cast<VipLevelCard*>(rewardsCard.get()),
              static_cast<VipLevelCard*>(benefitsCard.get())})
            rises ? card->PlayCompleteAnimation() : card->DrawStatus(model);
    }
    Ref<VipLevelRewardsCard> specialGiftCard, rewardsCard;
    Ref<VipLevelBenefitsCard> benefitsCard;
    VIEW(VipLevelScrollItem)
};
PARTS(VipLevelScrollItem, DrawableCellView, specialGiftCard, rewardsCard, benefitsCard)
TEMPLATE(VipLevelScrollItem, "Prefabs/Items/VipLevelScrollItem")

// One page at a time, as wide as the list.
class VipLevelPages : public RenderableScrollerDelegate {
public:
    float GetCellViewSize(EnhancedScroller* scroller, int) override { return scroller->node->size().x; }
    void OnCreate() override {
        RenderableScrollerDelegate::OnCreate();
        scroll->padding = {};
        scroll->spacing = 0;
        scroll->snapVelocityThreshold = EnhancedScroller::usualSnapVelocity;
        SetDirection(ScrollDirection::Horizontal);
    }
    void JumpTo(int index, bool immediately, std::function<void()> complete = {}) {
        if (index < 0 || index == std::exchange(currentDataIndex, index)) return;
        IsJumping = !immediately;
        JumpToDataIndex(index, 0, 0, true, immediately ? TweenType::immediate : TweenType::linear,
                        immediately ? 0 : 0.6f, [this, complete = std::move(complete)] {
                            IsJumping = false;
                            if (complete) complete();
                        });
    }
    int currentDataIndex = 0;
    bool IsJumping = false;
    VIEW(VipLevelPages)
};
PARTS(VipLevelPages, RenderableScrollerDelegate)

class VipLevelItemLoader : public VipLevelPages {
public:
    void Init() override {
        VipLevelPages::Init();
        scroll->scrollerSnapped = [this](EnhancedScroller*, int, int dataIndex, EnhancedScrollerCellView*) {
            IsJumping = false;  // a drag or the wheel may have cut a jump short
            currentDataIndex = dataIndex;
            ScrollSnappedSignal.Invoke(this->model<VipLevelModel>(dataIndex));
        };
    }
    Signal<VipLevelModel*> ScrollSnappedSignal;
    VIEW(VipLevelItemLoader)
};
PARTS(VipLevelItemLoader, VipLevelPages)

class VipLevelProgressBarLoader : public VipLevelPages {
public:
    void RedrawActiveCell() { model<VipLevelProgressBarItemModel>(currentDataIndex)->DispatchRedrawSignal(); }
    void ShowLevel(VipLevelModel* level, bool immediately) {
        EnableScroll(false);  // it only follows the cards
        for (int i = 0; i < static_cast<int>(data().size()); ++i)
            if (std::ranges::count(model<VipLevelProgressBarItemModel>(i)->VipLevels, level, &Ref<VipLevelModel>::get))
                JumpTo(i, immediately, [this] { RedrawActiveCell(); });
        RedrawActiveCell();
    }
    VIEW(VipLevelProgressBarLoader)
};
PARTS(VipLevelProgressBarLoader, VipLevelPages)

class VipLevelsWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        closeButton->SetLabelText(Translate("ui_button_back_to_shop"));
        closeButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::CloseButtonClick);
        previousLevelButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::OnShowPreviousLevel);
        nextLevelButton->OnButtonClickSignal.Add(this, &VipLevelsWindow::OnShowNextLevel);
        itemLoader->ScrollSnappedSignal.Add(this, &VipLevelsWindow::SelectLevel);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        for (auto& page : levels()->GetProgressBars()) Hear(page->LevelSelectSignal, &VipLevelsWindow::SelectLevel);
        Hear(levels()->vipLevelHandler->OnLevelChangeSignal, &VipLevelsWindow::OnLevelChange);
        Hear(levels()->vipLevelHandler->VipResource->changeFakeAmountSignal, &VipLevelsWindow::DrawCrowns);
        DrawCrowns();
        model->canClose = false;  // a tap beside the window doesn't lead to the shop
        Start(&VipLevelsWindow::ShowSelectedLevel);
    }
    void AfterRemovedFromStage() override {
        Tween::KillAll(this);
        levels()->vipLevelHandler->VipResource->ResetFakeAmount();
        BaseWindow::AfterRemovedFromStage();
    }

    Ref<VipLevelProgressBarLoader> progressBarLoader;
    Ref<TextField> description, crowns;
    Ref<VipLevelItemLoader> itemLoader;
    Ref<BaseButtonSimple> previousLevelButton, nextLevelButton;
    Ref<ButtonSimpleWithLabel> closeButton;

protected:
    void DrawContent() override {
        itemLoader->currentDataIndex = progressBarLoader->currentDataIndex = 0;
        itemLoader->IsJumping = false;
        const bool rises = levels()->IsLevelChanged();
        if (rises) levels()->SelectedLevel()->PlayCompleteAnimation();
        itemLoader->Fill("vip-level", levels()->AllLevels());
        progressBarLoader->Fill("vip-progress", levels()->GetProgressBars());
        DrawDescription();
        if (rises) Start(&VipLevelsWindow::ShowRise);
    }
    void DrawCloseButton() override {
        if (frame && frame->buttonClose) frame->buttonClose->SetVisible(true);
    }
    void CloseButtonClick() override {
        model->canClose = true;
        BaseWindow::CloseButtonClick();
        levels()->ShowShopWindow();
    }

private:
    VipLevelsWindowModel* levels() const { return As<VipLevelsWindowModel>(model); }
    void DrawDescription() {
        description->SetText(Translate("ui_vip_rewards_for_level") + " " +
                             std::to_string(levels()->SelectedLevel()->Level()));
        previousLevelButton->SetVisible(levels()->SelectedLevelIndex > 0);
        nextLevelButton->SetVisible(levels()->SelectedLevelIndex < static_cast<int>(levels()->AllLevels().size()) - 1);
    }
    void DrawCrowns() {
        VipLevelHandler* handler = levels()->vipLevelHandler;
        crowns->SetText("👑 " + std::to_string(handler->VipResource->fakeAmount()) + "/" +
                        std::to_string(handler->NextVipLevel->Amount()));
    }
    void SelectLevel(VipLevelModel* level) {
        if (!levels()->TrySelectLevel(level)) return;
        DrawDescription();
        itemLoader->JumpTo(levels()->SelectedLevelIndex, false);
        progressBarLoader->ShowLevel(level, false);
    }
    void SelectNeighbour(int way) {
        const int index = levels()->SelectedLevelIndex + way;
        if (!itemLoader->IsJumping && index >= 0 && index < static_cast<int>(levels()->AllLevels().size()))
            SelectLevel(levels()->AllLevels()[static_cast<size_t>(index)]);
    }
    void OnLevelChange(VipLevelModel*, const std::vector<Cost>&) {  // a late delivery has brought it
        itemLoader->scroll->RefreshActiveCellViews();
        progressBarLoader->RedrawActiveCell();
    }
    void OnShowNextLevel() { SelectNeighbour(1); }
    void OnShowPreviousLevel() { SelectNeighbour(-1); }
    Task<> ShowSelectedLevel() {
        co_await NextFrame();
        co_await NextFrame();
        itemLoader->JumpTo(levels()->SelectedLevelIndex, true);
        progressBarLoader->ShowLevel(levels()->SelectedLevel(), true);
    }

    // The points count up, then the next rank comes into view.
    Task<> ShowRise() {
        GameResource* points = levels()->vipLevelHandler->VipResource;
        points->SetFakeAmount(levels()->LastVipResourceAmount);
        co_await Seconds(0.4f);
        Tween::To([points] { return points->fakeAmount(); }, [points](int value) { points->SetFakeAmount(value); },
                  levels()->CurrentVipResourceAmount(), 1)
            ->SetTarget(this);
        co_await Seconds(0.9f);
        SelectLevel(levels()->NextLevel());
        New<Sequence>()
            ->Append(Animate::Scale(description->node, 1.15f, 0.4f))
            ->Append(Animate::Scale(description->node, 0.95f, 0.15f))
            ->Append(Animate::Scale(description->node, 1, 0.15f));
    }
    VIEW(VipLevelsWindow)
};
PARTS(VipLevelsWindow, BaseWindow, progressBarLoader, description, crowns, itemLoader, previousLevelButton,
      nextLevelButton, closeButton)
TEMPLATE(VipLevelsWindow, "Prefabs/Windows/VipLevel/VipLevelsWindow")
}  // namespace
