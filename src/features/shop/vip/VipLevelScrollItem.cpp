/*
 * Draws one VIP level as three cards: its special gift, its rewards and its benefits. DrawItem
 * fills the cards from the VipLevelModel and then has each one either show its state at rest or
 * play the animation for a level just reached. The look they share lives in VipLevelCard. Its
 * animation ends exactly where DrawStatus would put a reached level, so a later redraw causes no
 * jump.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostItems.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "ui/hints/Hints.h"
#include "ui/lists/SimpleItemLoader.h"

namespace {
class VipLevelItemReward : public CostItemBase {
public:
    void OnCreate() override {
        if (!imageLoader) BecomeAmountChip();
        CostItemBase::OnCreate();
    }
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return "x" + CostItemBase::GetDescription(); }

protected:
    // Does nothing, so the text keeps the colour it has in the prefab.
    void UpdateDescriptionColor() override {}
    VIEW(VipLevelItemReward)
};
PARTS(VipLevelItemReward, CostItemBase)
TEMPLATE(VipLevelItemReward, "Prefabs/Items/Resource/Cost/VipLevelItemReward")

class VipLevelItemBenefit : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    // Keeps the aliases because the hint is made later, on a click, and translates them only then.
    // A benefit of 0 hides the whole entry, so an empty one never shows as +0.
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
        // The cast holds because CreateHint above makes a HintBaseView; change the two together.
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
    // Tells three states apart. A reached level is dimmed and has a tick, the next one is clear
    // and has no icon, and those further on are dimmed and have a lock.
    void DrawStatus(VipLevelModel* level) {
        const auto& sprites = AssetsBase::commonSprites();
        // The cell may be redrawn for another level while the animation still runs, and the old
        // sequence would then overwrite what is set here.
        Tween::KillAll(this);
        ShowReached(level->Unlocked);
        blocker->SetAlpha(level->IsNext ? 0 : dimming);
        statusIcon->node->SetActive(!level->IsNext);
        statusIcon->SetSprite(level->Unlocked ? sprites.Tick : sprites.LockIcon);
        // A stopped animation can leave the icon at any size from 0 up, so the scale is set again.
        statusIcon->node->SetScale(iconScale);
    }
    // Starts undimmed, as the card of a next level looks, but with the plate and badge already
    // switched to reached.
    void PlayCompleteAnimation() {
        Tween::KillAll(this);
        ShowReached(true);
        blocker->SetAlpha(0);
        statusIcon->node->SetActive(true);
        statusIcon->SetSprite(AssetsBase::commonSprites().Tick);
        // Hidden by its size, not switched off, so the sequence can let it grow.
        statusIcon->node->SetScale(0);
        // After a pause of 0.3 s the tick grows to 0.8 until 0.7 s, while the dimming joins in and
        // is done at 0.6 s. The last 0.1 s brings the tick back to 0.73, a small bounce that ends
        // at 0.8 s.
        New<Sequence>()
            ->AppendPause(0.3f)
            ->Append(Animate::Scale(statusIcon->node, 0.8f, 0.4f))
            ->Join(Animate::Fade(blocker.get(), dimming, 0.3f))
            ->Append(Animate::Scale(statusIcon->node, iconScale, 0.1f))
            ->SetTarget(this);
    }

private:
    static constexpr float dimming = 0.3f, iconScale = 0.73f;

    // The plate is looked up on the card's own node, so the prefab must have a PlateView there.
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
    // Each bonus goes to its own entry, and an entry whose bonus is 0 hides itself.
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
        // Both reward lists are cached in the level model, so scrolling back to a level that has
        // rewards doesn't create them again.
        specialGiftCard->ShowRewards(model->AdditionalRewards());
        rewardsCard->ShowRewards(model->Rewards());
        benefitsCard->ShowBenefits(model);
        // Asked once, before the loop, because asking takes the mark away. Asked per card, only
        // the first card would play the animation.
        const bool rises = model->NeedToPlayCompleteAnimation();
        // The casts give the list one common element type, which the braces need, as the cards are
        // of two different classes.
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
}  // namespace
