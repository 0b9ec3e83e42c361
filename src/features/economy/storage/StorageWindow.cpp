/*
 * Builds the storage window and the alert that offers an upgrade. The storage window shows the
 * resources of the chosen category, the perks and a capacity bar; a change of tab refills the
 * list, while the storage's signals redraw the bar. Clicks on the bar's button are passed to the
 * storage model, which opens the upgrade window. Requests left in the window model, to select a
 * resource or point at the upgrade button, are carried out once the opening animation has ended.
 */
#include <fmt/format.h>
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/PerkBannerItems.h"
#include "features/economy/modifiers/PerkScrollItem.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/economy/storage/StorageHints.h"
#include "features/economy/storage/StorageItems.h"
#include "features/economy/storage/StorageWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HelperController.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
// The amount comes as text, so that a caller can wrap it in colour tags, as the alert does. An
// amount of 90 with a capacity of 100 ends in "90/100".
std::string AmountText(const std::string& amount, int64_t capacity) {
    return fmt::format("{}: {}/{}", Translate("storage_window_capacity"), amount, capacity);
}

// How full the storage is, and the way to a larger one.
class StorageCapacity : public InteractiveUIComponent {
public:
    void OnCreate() override {
        InteractiveUIComponent::OnCreate();
        buttonUpgrade->SetLabelText(Translate("button_upgrade"));
        buttonUpgrade->OnButtonClickSignal.Add(this, &StorageCapacity::OnUpgradeClick);
    }
    void SetCapacity(int amount, int64_t capacity) {
        textFieldCapacity->SetText(AmountText(std::to_string(amount), capacity));
    }
    void DrawMaxUpgradeState(bool isMax) {
        // Button and label take turns. OnMouseClickHandler relies on this: it reads the hidden
        // button as the sign that there is nothing more to buy.
        buttonUpgrade->SetVisible(!isMax);
        iconMax->SetVisible(isMax);
        iconMax->SetText(Translate("ui_storage_max"));
    }
    void DrawCapacityNormalState() { DrawState(0x6b5140); }
    void DrawCapacityPerkActivatedState() { DrawState(0x427f25); }
    void DrawCapacityOverflowState() {
        // Comes first, because it also stops the pulses of an earlier call; otherwise each update
        // of a full storage would add another animation to the text.
        DrawState(0xe1603f);
        auto pulses = New<Sequence>();
        // One round lasts 2 + 3 × (0.3 + 0.3) = 3.8 seconds and repeats until it is stopped.
        pulses->AppendPause(2);
        for (int i = 0; i < 3; ++i)
            pulses->Append(Animate::Scale(textFieldCapacity->node, 1.1f, 0.3f))
                ->Append(Animate::Scale(textFieldCapacity->node, 1, 0.3f));
        pulses->SetLoops(-1)->SetTarget(this);
        capacityAnimation = pulses.get();
    }
    void ShowUpgradeHelper() {
        auto help = New<HelperData>(buttonUpgrade->node);
        help->Id = "storage-upgrade-button";
        help->HasRestart = true;
        HelperController::ShowHelper(help);
    }
    void StopCapacityAnimation() {
        if (capacityAnimation) std::exchange(capacityAnimation, nullptr)->Kill();
        // The pulses may be stopped halfway, so the size is set back by hand, also when none were
        // running.
        textFieldCapacity->node->SetScale(1);
    }
    void OnDisable() override {
        // The pulses have no end of their own, so they are stopped when the bar is switched off.
        StopCapacityAnimation();
        InteractiveUIComponent::OnDisable();
    }

    Signal<> upgradeSignal;
    Ref<TextField> textFieldCapacity, iconMax;
    Ref<ButtonSimpleWithLabel> buttonUpgrade;

protected:
    void OnMouseClickHandler() override {
        // While the button is there, a tap beside it does nothing; at the highest step it explains
        // that the limit is reached.
        if (!buttonUpgrade->visible()) ShowHint();
    }
    IHintView* CreateHint() override {
        auto* view = PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
        view->Init(Translate("storage_upgrade_max_limit"), "", -5);
        return view;
    }

private:
    void DrawState(uint32_t color) {
        StopCapacityAnimation();
        textFieldCapacity->SetColor(Color::Hex(color));
    }
    void OnUpgradeClick() {
        // The pointer at the button has done its work, so it is hidden before listeners open the
        // next window.
        HelperController::HideHelper(true);
        upgradeSignal.Invoke();
    }
    Ref<Tween> capacityAnimation;
    VIEW(StorageCapacity)
};
PARTS(StorageCapacity, InteractiveUIComponent, textFieldCapacity, iconMax, buttonUpgrade)

class StorageWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        emptyStorageText->SetText(Translate("storage-is-empty"));
        _perkBannerItem->label->SetText(Translate("ui_storage_perk_banner"));
        _perkBannerItem->label->SetStyle(theme.ButtonStyle(Plate::PlainButton, PlateState::Rest, true));
        // The window's own parts are connected once here, while the signals of the models are
        // taken up in AfterAddedToStage.
        storageCapacity->upgradeSignal.Add(this, &StorageWindow::OnUpgradeSignal);
        _categoryLoader->changeCategorySignal.Add(this, &StorageWindow::OnCategoryChange);
    }
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        Hear(storageLoader->refreshSignal, &StorageWindow::ReloadLoaderData);
        // The last box is no longer listed when what was in it comes.
        for (auto& resource : storage()->resources()) {
            // Goes over all the storage's resources and not just those of the open tab, since one
            // that is not listed now can come to belong there.
            Hear(resource->changeAmountSignal, &StorageWindow::OnAmountChange);
            if (auto* box = As<LootBoxResource>(resource))
                Hear(box->refreshStorageSignal, &StorageWindow::ReloadLoaderData);
        }
        Hear(storageLoader->closeSignal, &StorageWindow::Close);
        Hear(_perkPinItem->OnClick, &StorageWindow::OnPerkIconClick);
        Hear(_perkBannerItem->OnSpecialOfferShownSignal, &StorageWindow::Close);
        Hear(storage()->amountChangeSignal, &StorageWindow::OnUpdateCapacity);
        Hear(storage()->capacityChangeSignal, &StorageWindow::OnPerksChange);
        Hear(storage()->upgradeCompleteSignal, &StorageWindow::OnUpdateCapacity);
        // Changes made before the lines above were not heard, so the bar is drawn once without
        // waiting for a signal.
        OnUpdateCapacity();
    }
    void OnAnimationEnd() override {
        // An id of 0 means that nothing is to be selected. Both requests are reset as they are
        // read, so each is carried out once.
        if (const int id = std::exchange(windowModel()->SelectResourceId, 0)) storageLoader->SelectItemByResourceId(id);
        if (std::exchange(windowModel()->ShowUpgradeHelper, false)) storageCapacity->ShowUpgradeHelper();
    }

    Ref<CategoryLoader> _categoryLoader;
    Ref<StorageLoader> storageLoader;
    Ref<TextField> categoryTitle, emptyStorageText;
    Ref<StorageCapacity> storageCapacity;
    Ref<PerksItemLoader> _perksItemLoader;
    Ref<StoragePerkPinItem> _perkPinItem;
    Ref<PerkWithOfferBannerItem> _perkBannerItem;

protected:
    void AfterModelSet() override {
        BaseWindow::AfterModelSet();
        _perkPinItem->Init(ModifierType::STORAGE_ADDITIONAL_CAPACITY, windowModel()->modifiersHandler());
        _perkBannerItem->Init(ModifierType::STORAGE_ADDITIONAL_CAPACITY);
    }
    void DrawContent() override {
        // The banner starts hidden and comes up only on a click on the perk pin.
        _perkBannerItem->SetVisible(false);
        _perkPinItem->DrawItem();
        _categoryLoader->SetItems(windowModel()->GetCategories());
        // The tab that was left open may lack it.
        if (windowModel()->SelectResourceId > 0) _categoryLoader->SetActiveItem(ResourceCategory::ALL);
        // Follows the choice of the tab, because it reads the active category. OnPerksChange after
        // it draws the capacity as well.
        ReloadLoaderData();
        OnPerksChange();
    }

private:
    StorageWindowModel* windowModel() const { return As<StorageWindowModel>(model); }
    StorageModel* storage() const { return windowModel()->Storage; }

    void OnCategoryChange(CategoryModelBase*) { ReloadLoaderData(); }
    // Null when no category is active or it is of another kind; the title is then left empty.
    ResourceCategoryModel* category() const { return As<ResourceCategoryModel>(_categoryLoader->GetActiveCategory()); }
    // The last piece comes back when its sale is refused.
    void OnAmountChange(int delta) {
        // Refills only when the category has more to show than the list: with 4 listed and 5 found
        // it reloads, with equal numbers the slots update themselves and the list is left alone.
        if (delta > 0 && windowModel()->GetResourcesByCategoryModel(category()).size() > storageLoader->data().size())
            ReloadLoaderData();
    }
    void ReloadLoaderData() {
        categoryTitle->SetText(category() ? category()->GetButtonName() : "");
        const auto resources = windowModel()->GetResourcesByCategoryModel(category());
        emptyStorageText->SetVisible(resources.empty());
        // Called with an empty result, too, so that the slots of the former tab do not stay under
        // the notice.
        storageLoader->Fill("storage-item", resources);
    }
    void OnUpdateCapacity() {
        storageCapacity->SetCapacity(storage()->GetAmount(), storage()->TotalCapacity());
        storageCapacity->DrawMaxUpgradeState(!storage()->hasNextUpgrade());
        // The order decides: a full storage is shown as overflowing even when a perk adds room,
        // and the perk's colour appears only while something still fits.
        if (storage()->IsFull()) storageCapacity->DrawCapacityOverflowState();
        else if (storage()->HasAdditionalCapacityPerk()) storageCapacity->DrawCapacityPerkActivatedState();
        else storageCapacity->DrawCapacityNormalState();
    }
    void OnPerksChange() {
        const auto perks = windowModel()->GetStoragePerks();
        _perksItemLoader->SetVisible(true);  // its parts are made while it is seen
        _perksItemLoader->Fill("default", perks);
        // An empty row is hidden again after it has been filled.
        _perksItemLoader->SetVisible(!perks.empty());
        // Perks change the total capacity and the colour of the bar, so both are drawn anew.
        OnUpdateCapacity();
    }
    void OnUpgradeSignal() { storage()->ShowUpgradeWindow(true); }
    void OnPerkIconClick() {
        // The offer is shown only to a player without an active storage perk.
        if (windowModel()->GetStoragePerks().empty()) _perkBannerItem->SetVisible(true);
    }
    VIEW(StorageWindow)
};
PARTS(StorageWindow, BaseWindow, _categoryLoader, categoryTitle, storageLoader, emptyStorageText, _perksItemLoader,
      storageCapacity, _perkPinItem, _perkBannerItem)
WINDOW(StorageWindow, "storage", "StorageWindow/StorageWindow")

class StorageUpgradeAlertWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        ButtonUpgrade->OnButtonClickSignal.Add(this, &StorageUpgradeAlertWindow::OnButtonUpgradeClick);
    }
    Ref<ImageLoader> picture;
    Ref<TextField> amountText, MessageTextBox;
    Ref<ButtonSimpleWithLabel> ButtonUpgrade;

protected:
    void DrawContent() override {
        const StorageModel& barn = *alert()->storageModel;
        const AbstractObjectData* object = Library::Instance().GetObjectData(barn.GetObjectId());
        // The library may know no object for this storage; the picture is then hidden instead of
        // showing an old one.
        picture->SetVisible(object);
        if (object) picture->LoadImage(object->iconUrl).Forget();
        // Only the amount is coloured, in the same red that the storage window uses for a full
        // storage.
        amountText->SetText(
            AmountText(fmt::format("<color=#e1603f>{}</color>", barn.GetAmount()), barn.TotalCapacity()));
        MessageTextBox->SetText(alert()->TextMessage());
        ButtonUpgrade->SetLabelText(alert()->TextButtonUpgrade());
    }

private:
    StorageUpgradeAlertWindowModel* alert() const { return As<StorageUpgradeAlertWindowModel>(model); }
    void OnButtonUpgradeClick() {
        // Holds the model for the time after Close, which may make the window let go of it.
        // Closing comes first, so that whatever the model opens next does not meet this alert
        // still on screen.
        Ref<StorageUpgradeAlertWindowModel> asked = alert();
        Close();
        asked->OnButtonUpgradeClick();
    }
    VIEW(StorageUpgradeAlertWindow)
};
PARTS(StorageUpgradeAlertWindow, BaseWindow, picture, amountText, MessageTextBox, ButtonUpgrade)
WINDOW(StorageUpgradeAlertWindow, "storage_upgrade_alert", "StorageUpgradeAlertWindow")
}  // namespace
