/*
 * Builds the window that lists the player's modifiers, with a season pass offer beside them.
 * DrawContent reads the list from the window model, fills the loader, scrolls to the highlighted
 * modifier and hands over the active season. Each item draws itself as active, with a running
 * time, or as ended, with a button to buy the perk again. An item follows its modifier's timer
 * while on stage, and leaving the stage clears the mark of a new modifier. The loader chooses
 * between a centred and a scrolling row by the number of items.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierTimerView.h"
#include "features/economy/modifiers/PerkWindowModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/pass/SeasonPassBuyView.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/lists/ItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// One perk: for how long it still helps, or how to get it again.
class ModifierItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    // An item can be given another modifier, so the order matters: the old timer must be left
    // before _timer is replaced, or it would go on calling this item.
    void Init(IRenderableItem* renderedModel) override {
        StopTimer();
        _modifierModel = As<ModifierModel>(renderedModel);
        _timer = _modifierModel->GetTimer();
        StartTimer();
        BaseRenderableItem::Init(renderedModel);
    }
    std::string GetTitle() const override { return _modifierModel->ResourceName(); }
    std::string GetDescription() const override { return _modifierModel->ResourceDescription(); }
    std::string GetIconUrl() const override { return _modifierModel->IconUrl(); }

    // Sets both looks in full each time, because the same item may have been drawn in the other
    // state before.
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        _modifierModel->isNew() ? notificationView->Show() : notificationView->Hide();
        const bool active = _modifierModel->IsModifierActive();
        SetAlpha(active ? 1 : 0.5f);
        node->Need<UIEffect>()->SetGreyscale(!active);
        itemBackground->LoadImage(_modifierModel->BackgroundLargeIconUrl()).Forget();
        _simpleLocker->SetActive(!active);
        _overlayFilter->SetActive(!active);
        timerView->SetVisible(active);
        _actionButton->SetVisible(!active);
        // The timer view is hidden for an ended perk, so there is nothing to fill in.
        if (!active) return;
        // Writes the time at once; otherwise the text would stay old until the next tick.
        UpdateTimer();
        _modifierModel->IsUnlimited() ? timerView->DrawEndlessState() : timerView->DrawActiveState();
    }

    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        _actionButton->SetLabelText(Translate("ui_perk_get"));
        _actionButton->OnButtonClickSignal.Add(this, &ModifierItem::OnActionButtonClicked);
    }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        StartTimer();
    }
    void AfterRemovedFromStage() override {  // seen, so no longer new
        BaseRenderableItem::AfterRemovedFromStage();
        StopTimer();
        // The item may leave the stage without having been given a modifier.
        if (!_modifierModel) return;
        _modifierModel->ClearNotification();
        notificationView->Hide();
    }

    Ref<ImageLoader> itemBackground;
    Ref<SceneObject> _simpleLocker, _overlayFilter;
    Ref<ModifierTimerView> timerView;
    Ref<NotificationCircle> notificationView;
    Ref<ButtonSimpleWithLabel> _actionButton;

private:
    // Does nothing without a timer, as do StopTimer and UpdateTimer, so callers need not check.
    void StartTimer() {
        if (_timer) _timer->tickSignal.Add(this, &ModifierItem::UpdateTimer);
    }
    void StopTimer() {
        if (_timer) _timer->tickSignal.Remove(this, &ModifierItem::UpdateTimer);
    }
    void UpdateTimer() {
        if (_timer) timerView->SetTimerText(_timer->GetTimeUSFormat());
    }
    void OnActionButtonClicked() { _modifierModel->ShowBuyPerkProductWindow(); }
    Ref<ModifierModel> _modifierModel;
    // The item holds its own reference, so it can still unsubscribe from the timer it subscribed
    // to after the model has dropped it.
    Ref<BaseTimer> _timer;  // a perk that ends lets go of its own
    VIEW(ModifierItem)
};
PARTS(ModifierItem, BaseRenderableItem, itemBackground, _simpleLocker, _overlayFilter, timerView, notificationView,
      _actionButton)
TEMPLATE(ModifierItem, "Prefabs/Items/Perks/ModifierItem")

class ModifiersLoader : public ItemLoader::ScrollableItemLoader {
public:
    // Null means that no modifier is to be highlighted or that it is no longer held; the row then
    // stays where it is.
    void ShowConcreteItemByModifier(ModifierModel* modifier) {
        if (modifier) ShowConcreteItem(modifier);
    }

    Ref<SceneObject> _leftDecor, _rightDecor;  // beside a short list

protected:
    void AfterDataSet() override {
        ItemLoader::ScrollableItemLoader::AfterDataSet();
        // Up to four items stand centred; from five on the row scrolls. Decided when the data is
        // set, as AfterRenderItems reads it.
        isCentered = data().size() < 5;
    }

    void AfterRenderItems() override {
        ItemLoader::ScrollableItemLoader::AfterRenderItems();
        ChangeHorizontalScrollEnabled(!isCentered);
        // The decorations fill the sides for up to two items. Three or four are centred without
        // them.
        _leftDecor->SetActive(data().size() < 3);
        _rightDecor->SetActive(data().size() < 3);
    }

private:
    VIEW(ModifiersLoader)
};
PARTS(ModifiersLoader, ItemLoader::ScrollableItemLoader, _leftDecor, _rightDecor)

class PerkWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        _title->SetText(Translate("ui_perks_window_title"));
        _emptyTextField->SetText(Translate("ui_perks_window_empty"));
        // Made in Init and not in DrawContent, so a redraw uses the same view and just gives it a
        // season.
        _seasonPassBuy = SeasonPassBuyView::Create(node->FindChild("paper"));
    }

    Ref<TextField> _title, _emptyTextField;
    Ref<ModifiersLoader> _modifiersLoader;

protected:
    void DrawContent() override {
        // A reference to the handler's own list, so each redraw shows its present state.
        const auto& modifiers = As<PerkWindowModel>(model)->GetModifiers();
        _emptyTextField->SetVisible(modifiers.empty());
        _modifiersLoader->Fill("modifier-item", modifiers);
        // Has to follow Fill, since the row must hold the modifier before it can scroll to it.
        _modifiersLoader->ShowConcreteItemByModifier(As<PerkWindowModel>(model)->GetConcreteModifier());
        SeasonsHandler* seasons = As<PerkWindowModel>(model)->userData->seasonsHandler();
        // Null is passed on when there is no seasons handler, so a season from an earlier draw
        // does not linger.
        _seasonPassBuy->SetSeason(seasons ? seasons->GetFirstActiveSeason() : nullptr);
    }

private:
    Ref<SeasonPassBuyView> _seasonPassBuy;
    VIEW(PerkWindow)
};
PARTS(PerkWindow, BaseWindow, _title, _modifiersLoader, _emptyTextField)
WINDOW(PerkWindow, "perks", "PerkWindow")
}  // namespace
