/*
 * Draws the window of the market stall and the window for its next level. The stall window puts
 * the slots beside the storage panel and shows coins, timer and purse. InitParameters connects it
 * to the model and hides its panels, DrawContent fills the lists, and later state changes redraw
 * only the coin panel and the upgrade button. Claimed coins fly to the HUD at once, while the
 * claim itself goes through the model. The coin panel and its button leave one after the other,
 * linked by hiddenSignal.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/objects/ObjectUpgrades.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/orders/market/MarketSaleObjectModel.h"
#include "features/orders/market/MarketSaleStorageView.h"
#include "features/orders/market/MarketSaleWindowModel.h"
#include "features/rewards/ParticleImageAnimationControllerHUD.h"
#include "ui/controls/TimerViews.h"
#include "ui/controls/UpgradeBenefitCard.h"
#include "ui/hints/Hints.h"
#include "ui/lists/SimpleItemLoader.h"
#include "world/windows/UpgradeWindow.h"

namespace {
// Bounces in when it is needed, and shrinks away.
class PoppingPanel : public UIComponent {
public:
    // Does nothing when the value is unchanged, so each redraw may call it without starting the
    // animation over.
    void SetShown(bool value) {
        if (std::exchange(_shown, value) == value) return;
        constexpr float seconds = 0.4f;
        // Drops a running animation first, or a half-done shrink and a new bounce would both pull
        // at the scale.
        Tween::KillAll(node);
        if (fades) {
            Tween::KillAll(canvasGroup());
            Animate::Fade(canvasGroup(), value ? 1.f : 0.f, seconds);
        }
        if (value) {
            // Has to be visible before it grows. On the way out visibility ends only after the
            // shrink, so visible() stays true in the meantime, and DrawCoinPanel relies on that.
            SetVisible(true);
            Animate::Scale(node, 1, seconds)->SetEase(Ease::OutBounce);
            return;
        }
        Animate::Scale(node, 0, seconds)->SetEase(Ease::OutQuart)->OnComplete([this] {
            SetVisible(false);
            hiddenSignal.Invoke();
        });
    }
    // Skips the animation and doesn't fire hiddenSignal. Resetting _shown lets the next
    // SetShown(true) bounce the panel in.
    void HideAtOnce() {
        Tween::KillAll(node);
        _shown = false;
        node->SetScale(0);
        SetVisible(false);
        if (fades) SetAlpha(0);
    }

    Signal<> hiddenSignal;
    bool fades = false;

private:
    bool _shown = false;
    VIEW(PoppingPanel)
};
PARTS(PoppingPanel, UIComponent, fades)

// The striped cloth over the shelves.
class StallAwning : public Graphic {
public:
    // The cloth is decoration and takes no clicks.
    StallAwning() { hitTarget = false; }
    void Draw(Painter& painter, const Rect& rect) override {
        constexpr int stripes = 13;
        constexpr float above = 60;  // only their lower ends are round
        // A width of 650 makes 13 stripes of 50. Even ones, counted from 0, get the reddish tint,
        // so seven are coloured, including both outer ones, and six keep the plain cloth.
        const float width = rect.width / stripes;
        const Color cloth = painter.tint;
        // Leaves 12 of room on either side and 24 at the rect.y end, but none at the opposite end.
        // The extra 60 of each plate is cut off there, and its rounded corners with it.
        painter.PushClip({rect.x - 12, rect.y - 24, rect.width + 24, rect.height + 24});
        for (int i = 0; i < stripes; ++i) {
            painter.tint = i % 2 ? cloth : cloth * Color::Hex(0xf07a5a);
            theme.DrawPlate(painter, Plate::Hud,
                            {rect.x + width * static_cast<float>(i), rect.y, width, rect.height + above});
        }
        // The painter is shared with whatever is drawn next, so its tint is put back.
        painter.tint = cloth;
        painter.PopClip();
    }
    VIEW(StallAwning)
};
PARTS(StallAwning, Graphic)

class MarketSaleWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        _getTargetResourcesAllButton->SetLabelText(Translate("ui_btn_take_all"));
        _getTargetResourcesAllButton->OnButtonClickSignal.Add(this, &MarketSaleWindow::TakeAllCoins);
        _beginText->SetText(Translate("ui_market_sale_begin"));
        _coinsCaption->SetText(Translate("ui_market_sale_coins"));
        _timerView->DrawDescription(Translate("ui_market_sale_timer"));
        _marketSaleStorageView->Init();
        _takeAllButtonContainer->hiddenSignal.Add(this, &MarketSaleWindow::OnTakeAllHideAnimationComplete);
    }
    void OnAnimationEnd() override {
        UpgradableObjectWindow::OnAnimationEnd();
        // Waits until the window has finished opening, so the list doesn't scroll while it is
        // still moving.
        _marketSaleStorageView->ShowArrowAtResource();
    }
    void BeforeClose() override {
        UpgradableObjectWindow::BeforeClose();
        // A hint opened from here would otherwise outlive the window.
        HintController::Instance()->RemoveHint(true);
    }

    Ref<SimpleItemLoader> _slotItems;
    Ref<MarketSaleStorageView> _marketSaleStorageView;
    Ref<ParticleImageAnimationControllerHUD> _takeCoinAnimationController;
    Ref<ButtonSimpleWithLabel> _getTargetResourcesAllButton;
    Ref<PoppingPanel> _takeAllButtonContainer, _timerPanel, _takeAllCoinsPanel;
    Ref<TextField> _coinsCaption, _getTargetResourcesAllText, _fakeCoinText, _beginText;
    Ref<ObjectTimerView> _timerView;

protected:
    void InitParameters() override {
        windowModel()->InitSelectionController(_marketSaleStorageView);
        // The storage view reads its model in DrawContent without a null check, so it has to get
        // it here.
        _marketSaleStorageView->SetModel(windowModel());
        Hear(stall()->SlotController->OnGetTargetResourceFromSlotSignal, &MarketSaleWindow::TakeCoinFromSlot);
        Hear(stall()->userData->resourcesHandler()->basicResource()->changeAmountSignal, &MarketSaleWindow::DrawPurse);
        Hear(stall()->Timer()->tickSignal, &MarketSaleWindow::UpdateTimer);
        // Gives the panels a known hidden state, from which the first DrawCoinPanel pops in those
        // that are needed.
        for (auto& panel : {_takeAllButtonContainer, _timerPanel, _takeAllCoinsPanel}) panel->HideAtOnce();
    }
    void DrawContent() override {
        _slotItems->Fill("market-sale-slot-item", stall()->GetSlots());
        _marketSaleStorageView->DrawContent();
        OnObjectStateChange();
    }
    void OnObjectStateChange() override {
        DrawCoinPanel();
        DrawUpgradeButton(target->HasUpgrade());
    }

private:
    MarketSaleWindowModel* windowModel() const { return As<MarketSaleWindowModel>(model); }
    MarketSaleObjectModel* stall() const { return As<MarketSaleObjectModel>(target); }

    void DrawCoinPanel() {
        const int waiting = stall()->GetTotalSellAmount(), pending = stall()->GetPendingCoinAmount();
        // Coins still to be earned come first, then those ready to take: "120/30" means that the
        // goods left will bring 120 and 30 are waiting.
        _getTargetResourcesAllText->SetText(std::to_string(pending) + "/" + std::to_string(waiting));
        const bool hasCoins = pending > 0 || waiting > 0;
        // The panel may leave directly only if the button is already gone. When the last 30
        // waiting coins are taken and no goods remain, the button is still visible here, so the
        // panel stays; the next line shrinks the button, and its hiddenSignal then removes the
        // panel.
        if (hasCoins || !_takeAllButtonContainer->visible()) _takeAllCoinsPanel->SetShown(hasCoins);
        _takeAllButtonContainer->SetShown(waiting > 0);
        // The invitation to begin shows only for an idle stall, with no coins of either kind and
        // no timer running.
        _beginText->SetVisible(!hasCoins && !stall()->Timer()->running());
        if (!target->isProcessing()) _timerPanel->SetShown(stall()->Timer()->running());  // it stays between two cycles
        UpdateTimer();
        DrawPurse(0);
    }
    // The panel leaves after its button.
    void OnTakeAllHideAnimationComplete() {
        // The target is tested because the shrink ends some time after it began. Goods still on
        // sale keep the panel, and waiting coins need no test, as the button hides only when there
        // are none.
        if (target && stall()->GetPendingCoinAmount() == 0) _takeAllCoinsPanel->SetShown(false);
    }
    // The argument is there to fit changeAmountSignal and is ignored; the amount is read anew from
    // the model.
    void DrawPurse(int) { _fakeCoinText->SetText(std::to_string(windowModel()->GetCurrentMoneyAmount())); }
    void UpdateTimer() {
        // When the timer stops, the last text stays as it was.
        if (stall()->Timer()->running()) _timerView->UpdateTime(stall()->Timer()->GetTimeUSFormat());
    }

    void TakeAllCoins() {
        if (target->isProcessing()) return target->userData->AskToWait();
        if (stall()->GetTotalSellAmount() == 0) return;  // the button is just leaving
        // While a claim is under way, the total may still include coins that have already flown,
        // so they aren't animated again. The request below is made either way.
        if (!stall()->isClaiming()) FlyCoins(stall()->GetTotalSellAmount(), _getTargetResourcesAllButton->node);
        stall()->GetAllTargetResources();
    }
    // Finds the item by slot index, so the list has to stay in slot order.
    void TakeCoinFromSlot(int slotIndex, int coinAmount) { FlyCoins(coinAmount, _slotItems->GetItem(slotIndex)->node); }
    void FlyCoins(int amount, SceneObject* from) {
        _takeCoinAnimationController->PlayHudBar(amount, Library::Instance().config->basicResourceId,
                                                 from->worldRect().center(), false);
    }

    VIEW(MarketSaleWindow)
};
PARTS(MarketSaleWindow, UpgradableObjectWindow, _slotItems, _marketSaleStorageView, _takeCoinAnimationController,
      _getTargetResourcesAllButton, _takeAllButtonContainer, _timerPanel, _takeAllCoinsPanel, _coinsCaption,
      _getTargetResourcesAllText, _fakeCoinText, _beginText, _timerView)
WINDOW(MarketSaleWindow, "market_sale", "ObjectWindow/UpgradableObjectWindow/MarketSale/MarketSaleWindow")

// The next level of the stall: how much faster it sells, and for how much more.
class MarketSaleUpgradeWindow : public UpgradeWindow {
public:
    void Init() override {
        UpgradeWindow::Init();
        _acceleratedSaleUpgrade->SetTitle(Translate("ui_market_sale_accelerated_sale"));
        _priceUpgrade->SetTitle(Translate("ui_market_sale_increase_in_price"));
    }

    Ref<UpgradeBenefitCard> _acceleratedSaleUpgrade, _priceUpgrade;

protected:
    void DrawHeader() override { SetHeaderText(Translate("ui_market_sale_upgrade")); }
    std::string GetIconUrl() const override { return target->iconUrl(); }  // as it stands: the cards tell what changes
    // Runs after the base class has drawn the button, so that too few workers have the last word
    // and disable it.
    void DrawBuildButton() override {
        UpgradeWindow::DrawBuildButton();
        if (IsEnableToDraw() && !IsEnoughWorkers()) buildButton->SetInteractable(false);
    }
    void DrawContent() override {
        UpgradeWindow::DrawContent();
        // Must stay ahead of the next line: GetNextUpgrade is dereferenced there without a check.
        if (!IsEnableToDraw()) return;
        const ObjectUpgrade& upgrade = *target->GetNextUpgrade();
        // Both casts are to references and throw std::bad_cast on another type, so this window
        // works only for a market stall and its upgrades.
        auto& now = dynamic_cast<MarketSaleObjectModel&>(*target).MarketSaleAttributes();
        auto& next = dynamic_cast<const MarketSaleObjectAttributes&>(*upgrade.attributes);
        // Both cards carry the same label, with the index of the coming upgrade.
        const std::string level = Translate("ui_level") + " " + std::to_string(upgrade.index);
        _acceleratedSaleUpgrade->SetUpgradeParameters(WithUnit(now.SaleCycleTimeMin, "s"),
                                                      WithUnit(next.SaleCycleTimeMin, "s"), level);
        _priceUpgrade->SetUpgradeParameters(WithUnit(now.SaleCostPercent, "%"), WithUnit(next.SaleCostPercent, "%"),
                                            level);
    }

private:
    // A value of 15 with "%" gives "15%"; without a value only the unit is left.
    static std::string WithUnit(std::optional<int> value, const char* unit) {
        return (value ? std::to_string(*value) : "") + unit;
    }
    VIEW(MarketSaleUpgradeWindow)
};
PARTS(MarketSaleUpgradeWindow, UpgradeWindow, _acceleratedSaleUpgrade, _priceUpgrade)
WINDOW(MarketSaleUpgradeWindow, "market_sale_upgrade", "ObjectWindow/UpgradeWindow/MarketSaleUpgradeWindow")
}  // namespace
