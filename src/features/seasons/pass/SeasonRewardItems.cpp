/*
 * Draws the rewards of one season level, a base item and a premium item side by side, both fed
 * from the same SeasonLevelModel. The basic item owns the drawing, the hint and the claim, and the
 * premium one overrides small hooks that say which reward it is, whether it is taken or locked,
 * and how to claim it. A claim runs from the button through OnClaim to the model, whose
 * afterGetRewardSignal then redraws the items.
 */
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/pass/SeasonClaimButton.h"
#include "features/seasons/pass/SeasonLevels.h"
#include "foundation/PrefabUtil.h"
#include "ui/hints/Hints.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/HintCell.h"

namespace {
std::string PerkDuration(const PerkGameResource* perk, int seasonEndTime) {
    const std::optional<int> end = perk->EndTime();
    // A perk of a season that has no end time yet is described as lasting for the season, as is
    // one that ends at the very moment the season does.
    const bool ofUndatedSeason = !end && perk->staticModel->seasonId > 0;
    if (ofUndatedSeason || (end > 0 && end == seasonEndTime)) return Translate("ui_perk_season_absolute_duration");
    // An empty optional compares as less than any number, so this branch is entered with a value
    // present. An end of 0 falls through to the plain duration.
    if (end > 0) return Translate("ui_perk_end_time") + ": " + StringUtils::ConvertUnixTimeToDate(*end);
    return Translate("ui_perk_duration") + ": " + StringUtils::TimeInUSFormat(perk->Time());
}

class SeasonBasicPassRewardItem : public DrawableCellViewWithHint<SeasonLevelModel> {
public:
    using DrawableCellViewWithHint::Init;
    void Init(SeasonLevelModel* level) override {
        // The cell can be given another level. It must leave the old model before the base call
        // replaces the pointer, or the old level would go on redrawing this cell.
        if (model) model->afterGetRewardSignal.Remove(this, &SeasonBasicPassRewardItem::DrawItem);
        DrawableCellViewWithHint::Init(level);
        model->afterGetRewardSignal.Add(this, &SeasonBasicPassRewardItem::DrawItem);
    }
    void DrawItem() override {
        // At most one of the two is true, and both are false for an empty slot. They decide
        // between the tick, the claim button and the amount.
        const bool taken = reward() && IsRewardTaken(), waits = reward() && !taken && CanBeTaken();
        DrawReward(taken || waits ? "" : amountText());
        _tickIcon->SetActive(taken);
        canvasGroup->SetAlpha(taken || isLocked() ? 0.5f : 1);
        // Must follow DrawReward, which sets the plate to Chosen or Rest and would undo Done.
        if (taken) node->Get<PlateView>()->SetState(PlateState::Done);
        waits ? getRewardButton->Show("ui_btn_get_season_reward") : getRewardButton->Hide();
        // A reward is reported as viewed when it is drawn ahead of its level; one behind the
        // premium lock isn't.
        if (reward() && !model->isReached() && !isLocked()) model->OnViewedReward();
    }
    void Clear() override {
        if (getRewardButton) getRewardButton->Hide();
        // The hint controller is shared, so a cell whose own hint isn't showing leaves it alone
        // and doesn't close the hint of another cell.
        if (hint && hint->node->activeInTree()) HintController::Instance()->RemoveHint(false);
    }
    void OnCreate() override {
        DrawableCellViewWithHint::OnCreate();
        if (getRewardButton) getRewardButton->claimSignal.Add(this, &SeasonBasicPassRewardItem::OnClaim);
    }

    Ref<FadeGroup> canvasGroup;
    Ref<SceneObject> emptyRewardIcon, _tickIcon;
    Ref<SeasonClaimButton> getRewardButton;

protected:
    // The premium item replaces these hooks, so anything here that concerns a reward has to ask
    // them and not the base fields of the model.
    virtual CostModel* reward() const { return model->GetRewardCost(); }
    virtual bool IsRewardTaken() const { return model->isRewardTaken; }
    virtual bool isLocked() const { return false; }
    virtual bool ShowsPlaceholder() const { return true; }
    virtual bool ShowBorder() const { return model->ShowBaseRewardBorder(); }
    virtual void HandleGetReward() { model->GetReward(); }

    // Null means either no reward or a resource that isn't a perk; callers that care about the
    // difference test reward() as well.
    PerkGameResource* perk() const { return reward() ? As<PerkGameResource>(reward()->resource) : nullptr; }
    std::string amountText() const {
        // A delta of 5 reads "x5". Perks and empty slots have no amount.
        return reward() && !perk() ? "x" + std::to_string(reward()->GetAbsoluteDelta()) : "";
    }
    void DrawReward(const std::string& text) {
        SetTitleText(text);
        SetIconUrl(reward() ? reward()->iconURL() : "");
        if (emptyRewardIcon) emptyRewardIcon->SetActive(!reward() && ShowsPlaceholder());
        // For a perk the border is the perk's own choice; for other resources the level decides
        // through the hook.
        const bool special = reward() && (perk() ? perk()->ShowBorder() : ShowBorder());
        auto* card = node->Get<PlateView>();
        card->SetState(special ? PlateState::Chosen : PlateState::Rest);
        // An ordinary resource shows the card, while an empty slot or a perk without a border
        // hides it.
        card->SetAlpha(special || (reward() && !perk()) ? 1 : 0);  // a perk brings its own background
    }
    void SetIconUrl(const std::string& url) override {
        // DrawItem runs again after a claim, so an unchanged picture isn't loaded a second time.
        if (icon->imageURL() != url) LoadIcon(url);
    }

    void OnClick() override {
        // InitHint follows reward() without a test, so an empty slot must not open a hint.
        if (reward()) ShowHint();
    }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
    }
    void InitHint() override {
        const std::string amount =
            Translate("ui_resource_amount") + ": " + std::to_string(reward()->GetAbsoluteDelta());
        const std::string line = perk() ? PerkDuration(perk(), model->seasonEndTime()) : amount;
        As<HintBaseView>(hint)->Init(reward()->GetName(), reward()->resource->GetDescription() + "\n" + line);
    }

private:
    bool CanBeTaken() const { return model->isReached() && !isLocked(); }
    // A busy season sends nothing: the button comes back.
    void OnClaim() {
        // The season is asked at the moment of the tap, since it may have become busy after the
        // button was drawn.
        if (!model->season->isProcessing()) HandleGetReward();
        else if (getRewardButton->visible()) getRewardButton->Show("ui_btn_get_season_reward");
    }
    VIEW(SeasonBasicPassRewardItem)
};
PARTS(SeasonBasicPassRewardItem, DrawableCellView, title, icon, OPTIONAL, canvasGroup, emptyRewardIcon, _tickIcon,
      getRewardButton)

class SeasonPremiumPassRewardItem : public SeasonBasicPassRewardItem {
public:
    void DrawItem() override {
        SeasonBasicPassRewardItem::DrawItem();
        // An empty premium slot shows no lock, even without the premium pass.
        lockedView->SetActive(reward() && isLocked());
    }

    Ref<SceneObject> lockedView;

protected:
    CostModel* reward() const override { return model->GetPremiumRewardCost(); }
    bool IsRewardTaken() const override { return model->isPremiumRewardTaken; }
    // Through the base item this lock also halves the opacity, keeps the claim button away and
    // stops the viewed report.
    bool isLocked() const override { return !model->isPremiumPassActivated(); }
    bool ShowsPlaceholder() const override { return false; }
    bool ShowBorder() const override { return model->ShowPremiumRewardBorder(); }
    void HandleGetReward() override { model->GetPremiumReward(); }

private:
    VIEW(SeasonPremiumPassRewardItem)
};
PARTS(SeasonPremiumPassRewardItem, SeasonBasicPassRewardItem, OPTIONAL, lockedView)

// Only to be looked at.
class SeasonPremiumPassRewardIdleItem : public SeasonPremiumPassRewardItem {
public:
    // Leaves out the base drawing, so there is no tick, claim button or lock, and looking at this
    // item doesn't report the reward as viewed.
    void DrawItem() override { DrawReward(amountText()); }
    VIEW(SeasonPremiumPassRewardIdleItem)
};
PARTS(SeasonPremiumPassRewardIdleItem, SeasonPremiumPassRewardItem)
TEMPLATE(SeasonPremiumPassRewardIdleItem, "Prefabs/Controls/Item/Season/Reward/SeasonPremiumPassRewardIdleItem")

class SeasonRewardItem : public DrawableCellView<SeasonLevelModel> {
public:
    using DrawableCellView::Init;
    void Init(SeasonLevelModel* level) override {
        DrawableCellView::Init(level);
        // Each inner item subscribes to the level by itself, so a claim redraws them without help
        // from this cell.
        premiumRewardItem->Init(level);
        baseRewardItem->Init(level);
    }
    void DrawItem() override {
        premiumRewardItem->DrawItem();
        baseRewardItem->DrawItem();
    }
    void RefreshCellView() override { DrawItem(); }
    // Both inner items may have a button or a hint open, and each closes its own.
    void Clear() override {
        premiumRewardItem->Clear();
        baseRewardItem->Clear();
    }

    Ref<SeasonPremiumPassRewardItem> premiumRewardItem;
    Ref<SeasonBasicPassRewardItem> baseRewardItem;

private:
    VIEW(SeasonRewardItem)
};
PARTS(SeasonRewardItem, DrawableCellView, premiumRewardItem, baseRewardItem)
TEMPLATE(SeasonRewardItem, "Prefabs/Controls/Item/Season/Reward/SeasonRewardItem")
}  // namespace
