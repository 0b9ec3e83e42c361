// The cells of the pass: a level with its two rewards, and the chest of the levels beyond the last.
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/pass/SeasonLevels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/ProgressBars.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/scrollers/HintCell.h"

namespace {
// Pops up, and shrinks away before it asks for the reward.
class SeasonClaimButton : public ButtonSimpleWithLabel {
public:
    void Show(const char* labelAlias) {
        if (tryGetReward) return;
        const bool shown = visible();
        SetVisible(true);
        SetLabelText(Translate(labelAlias));
        Tween::KillAll(holder());
        holder()->SetScale(shown ? 1 : 0);
        if (shown) return;
        Animate::Scale(holder(), 1, showSeconds)->SetEase(Ease::OutBack)->OnComplete([this] {
            if (shines) node->Need<UIShiny>()->Play();
        });
    }
    // A claim that is under way is made at once.
    void Hide() {
        Tween::KillAll(holder());
        SetVisible(false);
        Claim();
    }
    void OnCreate() override {
        ButtonSimpleWithLabel::OnCreate();
        OnButtonClickSignal.Add(this, &SeasonClaimButton::OnClick);
    }
    void OnDisable() override {
        ButtonSimpleWithLabel::OnDisable();
        Claim();
    }

    Signal<> claimSignal;
    float showSeconds = 0.9f, hideSeconds = 0.5f;
    bool shines = true;

private:
    SceneObject* holder() const { return node->parent(); }  // its own scale belongs to the press
    void OnClick() {
        if (std::exchange(tryGetReward, true)) return;
        Tween::KillAll(holder());
        Animate::Scale(holder(), 0, hideSeconds)->SetEase(Ease::InBack)->OnComplete([this] { Claim(); });
    }
    void Claim() {
        if (std::exchange(tryGetReward, false)) claimSignal.Invoke();
    }

    bool tryGetReward = false;
    VIEW(SeasonClaimButton)
};
PARTS(SeasonClaimButton, ButtonSimpleWithLabel, showSeconds, hideSeconds, shines)

std::string PerkDuration(const PerkGameResource* perk, int seasonEndTime) {
    const std::optional<int> end = perk->EndTime();
    const bool ofUndatedSeason = !end && perk->staticModel->seasonId > 0;
    if (ofUndatedSeason || (end > 0 && end == seasonEndTime)) return Translate("ui_perk_season_absolute_duration");
    if (end > 0) return Translate("ui_perk_end_time") + ": " + StringUtils::ConvertUnixTimeToDate(*end);
    return Translate("ui_perk_duration") + ": " + StringUtils::TimeInUSFormat(perk->Time());
}

class SeasonBasicPassRewardItem : public DrawableCellViewWithHint<SeasonLevelModel> {
public:
    using DrawableCellViewWithHint::Init;
    void Init(SeasonLevelModel* level) override {
        if (model) model->afterGetRewardSignal.Remove(this, &SeasonBasicPassRewardItem::DrawItem);
        DrawableCellViewWithHint::Init(level);
        model->afterGetRewardSignal.Add(this, &SeasonBasicPassRewardItem::DrawItem);
    }
    void DrawItem() override {
        const bool taken = reward() && IsRewardTaken(), waits = reward() && !taken && CanBeTaken();
        DrawReward(taken || waits ? "" : amountText());
        _tickIcon->SetActive(taken);
        canvasGroup->SetAlpha(taken || isLocked() ? 0.5f : 1);
        if (taken) node->Get<PlateView>()->SetState(PlateState::Done);
        waits ? getRewardButton->Show("ui_btn_get_season_reward") : getRewardButton->Hide();
        if (reward() && !model->isReached() && !isLocked()) model->OnViewedReward();
    }
    void Clear() override {
        if (getRewardButton) getRewardButton->Hide();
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
    virtual CostModel* reward() const { return model->GetRewardCost(); }
    virtual bool IsRewardTaken() const { return model->isRewardTaken; }
    virtual bool isLocked() const { return false; }
    virtual bool ShowsPlaceholder() const { return true; }
    virtual bool ShowBorder() const { return model->ShowBaseRewardBorder(); }
    virtual void HandleGetReward() { model->GetReward(); }

    PerkGameResource* perk() const { return reward() ? As<PerkGameResource>(reward()->resource) : nullptr; }
    std::string amountText() const {
        return reward() && !perk() ? "x" + std::to_string(reward()->GetAbsoluteDelta()) : "";
    }
    void DrawReward(const std::string& text) {
        SetTitleText(text);
        SetIconUrl(reward() ? reward()->iconURL() : "");
        if (emptyRewardIcon) emptyRewardIcon->SetActive(!reward() && ShowsPlaceholder());
        const bool special = reward() && (perk() ? perk()->ShowBorder() : ShowBorder());
        auto* card = node->Get<PlateView>();
        card->SetState(special ? PlateState::Chosen : PlateState::Rest);
        card->SetAlpha(special || (reward() && !perk()) ? 1 : 0);  // a perk brings its own background
    }
    void SetIconUrl(const std::string& url) override {
        if (icon->imageURL() != url) LoadIcon(url);
    }

    void OnClick() override {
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
        lockedView->SetActive(reward() && isLocked());
    }

    Ref<SceneObject> lockedView;

protected:
    CostModel* reward() const override { return model->GetPremiumRewardCost(); }
    bool IsRewardTaken() const override { return model->isPremiumRewardTaken; }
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
        premiumRewardItem->Init(level);
        baseRewardItem->Init(level);
    }
    void DrawItem() override {
        premiumRewardItem->DrawItem();
        baseRewardItem->DrawItem();
    }
    void RefreshCellView() override { DrawItem(); }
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

// Beyond the last level

class AutoGeneratedLevelProgressBar : public BaseProgressBar {
public:
    void DrawView(const std::string& fillUrl, int points, int needed) {
        Init();
        if (!fillUrl.empty()) LoadProgressBar(fillUrl).Forget();
        _maximum = needed;
        _value = std::clamp(points, 0, std::max(0, needed));
        Redraw();
    }

protected:
    void DrawText(std::optional<int>) override {
        barFill->SetText(std::to_string(value()) + "/" + std::to_string(_maximum));
    }
    VIEW(AutoGeneratedLevelProgressBar)
};
PARTS(AutoGeneratedLevelProgressBar, BaseProgressBar)

class AutoGeneratedLevelView : public DrawableCellView<SeasonModel> {
public:
    void DrawItem() override {
        DrawableCellView::DrawItem();
        DrawState();
    }
    void RefreshCellView() override { DrawItem(); }
    void Clear() override { getRewardButton->Hide(); }
    void OnCreate() override {
        DrawableCellView::OnCreate();
        getRewardButton->claimSignal.Add(this, &AutoGeneratedLevelView::HandleGetReward);
        _aliasTextField->SetText(Translate("ui_season_auto_generate_reward_alias"));
    }

    Ref<TextField> openCountLabel, _aliasTextField;
    Ref<AutoGeneratedLevelProgressBar> progress;
    Ref<SeasonClaimButton> getRewardButton;
    Ref<SceneObject> _shine;

protected:
    std::string GetTitle() const override { return Translate(model->ui().autogeneratedLevelTitleAlias); }
    std::string GetDescription() const override { return Translate(model->ui().autogeneratedLevelDescriptionAlias); }
    std::string GetIconUrl() const override {
        return model->isPremiumPassActivated ? model->ui().autoGeneratedLevelPremiumImageUrl()
                                             : model->ui().autoGeneratedLevelImageUrl();
    }

private:
    void DrawState() {
        auto& levels = model->autoGeneratedLevelModels;
        const auto waiting = std::ranges::find_if(levels, [](auto& level) { return level->canGetReward(); });
        const bool reached = model->isMaxLevelReached(), waits = waiting != levels.end();
        levelModel = waits ? waiting->get() : nullptr;
        _aliasTextField->SetVisible(!reached);
        _shine->SetActive(reached);
        openCountLabel->SetVisible(reached && !waits);
        progress->SetVisible(reached && !waits);
        waits ? getRewardButton->Show("ui_button_get_reward") : getRewardButton->Hide();
        if (waits) levelModel->afterGetRewardSignal.Add(this, &AutoGeneratedLevelView::DrawState);
        if (!reached || waits) return;
        const auto opened = std::ranges::count_if(
            levels, [](auto& level) { return level->isRewardTaken || level->isPremiumRewardTaken; });
        openCountLabel->SetText(Translate("ui_season_pass_open_auto_generated_level") + " " + std::to_string(opened));
        progress->DrawView(model->ui().autogeneratedLevelProgressBarFillUrl(),
                           model->resource()->amount() - model->GetLevelMinPoints(),
                           model->autoGeneratedLevelMaxPoint());
    }
    void HandleGetReward() {
        if (!levelModel) return;
        if (!model->isProcessing())
            model->isPremiumPassActivated ? levelModel->GetPremiumReward() : levelModel->GetReward();
        else if (getRewardButton->visible()) DrawState();
    }

    Ref<SeasonAutoGeneratedLevelModel> levelModel;  // the first whose reward waits
    VIEW(AutoGeneratedLevelView)
};
PARTS(AutoGeneratedLevelView, DrawableCellView, title, description, icon, openCountLabel, _aliasTextField, progress,
      getRewardButton, _shine)
TEMPLATE(AutoGeneratedLevelView, "Prefabs/Controls/Item/Season/Reward/AutoGeneratedLevelView")
}  // namespace
