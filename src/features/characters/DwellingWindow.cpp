#include "features/characters/DwellingWindow.h"
#include <fmt/format.h>
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/objects/ObjectType.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/characters/CharacterStateViews.h"
#include "features/hud/ObjectPreview.h"
#include "features/resources/Purchases.h"
#include "features/resources/ResourcesHandler.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/Arrows.h"
#include "ui/Hints.h"
#include "ui/ItemLoaders.h"
#include "ui/SmallViews.h"
#include "ui/lists/ItemLoader.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterStrategies.h"
#include "world/characters/SettlerBehavior.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/DwellingModel.h"
#include "world/windows/UpgradeWindow.h"

DwellingWindowModel::DwellingWindowModel(DwellingModel* target, IUserData* userData) : UpgradableObjectWindowModel(target, "dwelling"), userData(userData) {}
DwellingModel* DwellingWindowModel::dwelling() const { return As<DwellingModel>(target); }

std::vector<Ref<ObjectModel>> DwellingWindowModel::GetDwellings() const {
    auto* locations = userData->locationHandler();
    std::vector<Ref<ObjectModel>> dwellings;
    for (auto& object : locations->GetObjectsByType(ObjectType::TYPE_DWELLING, true, false))
        if (locations->IsActiveLocation(object->locationId())) dwellings.emplace_back(object);
    return dwellings;
}

bool DwellingWindowModel::ChangeDwellingByShiftIndex(int shift) {
    const auto dwellings = GetDwellings();
    if (dwellings.empty()) return false;
    const int count = static_cast<int>(dwellings.size()), index = static_cast<int>(std::ranges::find(dwellings, target) - dwellings.begin());
    const auto& next = dwellings[static_cast<size_t>(index == count ? 0 : (index + shift + count) % count)];
    if (next == target) return false;
    target = next;
    return true;
}

Ref<WindowBaseModel> DwellingShowWindowAction::CreateWindowParameters() { return New<DwellingWindowModel>(&dynamic_cast<DwellingModel&>(*target), userData); }

// A full house hides its list unless somebody is to be pointed out in it.
Ref<DwellingShowWindowAction> DwellingShowWindowAction::ForPopulation(IUserData* userData) {
    auto* locations = userData->locationHandler();
    if (!locations || locations->isVisiting()) return {};
    DwellingModel* chosen = nullptr;
    for (auto& object : locations->GetObjectsByType(ObjectType::TYPE_DWELLING, true, false)) {
        auto* dwelling = As<DwellingModel>(object);
        if (dwelling && locations->IsActiveLocation(dwelling->locationId()) && (!chosen || (!chosen->hasFreeSlot() && dwelling->hasFreeSlot()))) chosen = dwelling;
    }
    if (!chosen) return {};
    auto action = New<DwellingShowWindowAction>(chosen, userData);
    std::vector<int> ids;
    if (!chosen->hasFreeSlot())
        for (auto& settler : locations->GetSettlers()) ids.push_back(settler->instanceId());
    action->SetCharacterIds(ids);
    return action;
}

namespace {
class SettlerSelector;

// Somebody of the place who could live in the house. A move from another place is paid for, so it is asked about first.
class SettlerItemModel : public Object, public IRenderableItem, public IConfirmPurchaseResource {
public:
    SettlerItemModel(CharacterModel* character, DwellingModel* dwelling, SettlerSelector* selector) : character(character), dwelling(dwelling), selector(selector) {}
    BaseRenderableItem* Render(const std::string&) override { return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/SettlerCharacterItem"); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Clear();
        item->Init(this);
        return item;
    }
    std::string GetViewType(const std::string&) override { return "SettlerCharacterItem"; }

    bool CanSelect() const { return character->IsActiveStatus() && !character->IsSettledInDwelling(dwelling->instanceId()) && (character->groupName() != CharacterGroup::PEASANTS || character->IsOnActiveLocation()); }
    bool needsResettle() const { return character->isSettled() || !character->IsSettledOnActiveLocation(); }
    void Choose();

    int confirmAmount() const override { return character->IsOnActiveLocation() ? 0 : 1; }
    bool confirmationRequired() const override { return false; }
    std::vector<Ref<CostModel>> costs() const override { return IUserData::current->resourcesHandler()->GetResettleCosts(); }
    std::string iconUrl() const override { return character->iconUrl(); }
    std::vector<std::string> iconUrls() const override { return {iconUrl()}; }
    std::string descriptionText() const override { return Translate("ui_confirm_description_resettle"); }
    std::string confirmButtonDescription() const override { return Translate("ui_button_confirm"); }
    std::string cancelButtonDescription() const override { return Translate("ui_button_cancel"); }
    std::string purchaseDescription() const override { return Translate("ui_purchase_resource_resettle_description"); }
    std::string purchaseButtonText() const override { return Translate("ui_btn_resettle"); }
    void ConfirmAction() override;
    void CancelAction() override {}
    void OnPurchaseComplete() override { ConfirmAction(); }

    const Ref<CharacterModel> character;

private:
    const Ref<DwellingModel> dwelling;
    const Weak<SettlerSelector> selector;
};

class SettlerCharacterItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* value) override {
        settler = As<SettlerItemModel>(value);
        character()->settleCompleteSignal.Add(this, &SettlerCharacterItem::Redraw);
        character()->settleBehavior->evictSignal.Add(this, &SettlerCharacterItem::OnEvict);
        node->name = character()->GetName();
        stateLayer->ToLast();
        BaseRenderableItem::Init(value);
        InitIcon();
    }
    void Clear() override {
        if (!settler) return;
        character()->settleCompleteSignal.Remove(this, &SettlerCharacterItem::Redraw);
        character()->settleBehavior->evictSignal.Remove(this, &SettlerCharacterItem::OnEvict);
        StopAttractAttention();
        settler = nullptr;
    }
    std::string GetTitle() const override { return character()->GetName(); }
    std::string GetIconUrl() const override { return character()->iconUrl(); }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        Redraw();
    }
    void Redraw() override {
        if (!settler) return;
        const bool elsewhere = !character()->IsSettledOnActiveLocation(), settled = character()->isSettled();
        CharacterStateView::Draw(character()->IsInactiveStatus() ? "InactiveCharacterStatusView" : elsewhere ? (settled ? "ResettleSettledView" : "ResettleView") : settled ? "SettledView" : "UnsettledView", stateLayer);
        hintText = Translate(character()->IsInactiveStatus() ? "ui_hint_character_cant_work_inactive" : elsewhere || settled ? "ui_hint_character_resettle" : "ui_hint_character_settle");
        SetLocked(isLocked);
    }
    void SetLocked(bool value) {
        isLocked = value;
        if (auto* card = As<PlateView>(background)) card->SetState(isFree() ? PlateState::Rest : PlateState::Locked);
        AddIconFilters();
    }
    void AttractAttention() override {
        StopAttractAttention();
        attentionTweenSequence = AnimationUtil::AnimationShake(node);
    }
    void StopAttractAttention() override {
        if (auto shake = std::exchange(attentionTweenSequence, nullptr)) shake->Kill();
    }

    Ref<SettlerItemModel> settler;
    Ref<SceneObject> stateLayer;
    bool isLocked = false;

protected:
    CharacterModel* character() const { return settler->character; }
    bool isFree() const { return !isLocked && settler->CanSelect(); }
    void AddIconFilters() override { if (settler) imageLoader->SetAlpha(isFree() ? 1 : 0.5f); }
    void InitHint() override { if (hintBase) hintBase->Init(character()->GetName(), hintText, -20, 0); }

    // Who has a home already moves only with a second tap.
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        if (!settler || isLocked || !settler->CanSelect() || character()->isProcessing) return;
        if (character()->isSettled()) {
            ShowHint();
            if (hint && hint->node->parent() != node) return;
        }
        settler->Choose();
    }

private:
    void OnEvict(CharacterModel*, int) { Redraw(); }
    std::string hintText;
    Ref<Sequence> attentionTweenSequence;
    VIEW(SettlerCharacterItem)
};
PARTS(SettlerCharacterItem, BaseRenderableItem, title, imageLoader, stateLayer)
TEMPLATE(SettlerCharacterItem, "Prefabs/Items/SettlerCharacterItem")

// A bed, and who has it.
class DwellingSlotModel : public Object, public IRenderableItem {
public:
    DwellingSlotModel(CharacterModel* character, int bonus, SettlerSelector* selector) : character(character), bonus(bonus), selector(selector) {}
    BaseRenderableItem* Render(const std::string&) override { return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/DwellingSlotItem"); }
    BaseRenderableItem* ReRender(const std::string&, BaseRenderableItem* item) override {
        item->Init(this);
        return item;
    }
    std::string GetViewType(const std::string&) override { return "DwellingSlotItem"; }

    const Ref<CharacterModel> character;  // none: it is free
    const int bonus;
    SettlerSelector* const selector;
};

class DwellingSlotItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* value) override {
        slot = As<DwellingSlotModel>(value);
        node->name = slot->character ? "bed of " + slot->character->GetName() : "free bed";
        BaseRenderableItem::Init(value);
        InitIcon();
    }
    std::string GetIconUrl() const override { return slot->character ? slot->character->iconUrl() : ""; }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        bonusTF->SetText(slot->bonus > 0 ? "+" + std::to_string(slot->bonus) : "");
        CharacterStateView::Draw(slot->character && slot->character->IsInactiveStatus() ? "InactiveCharacterStatusView" : "", stateLayer);
        DrawVacancy(!slot->character);
    }
    void DrawVacancy(bool vacant) {
        imageLoader->SetVisible(!vacant);
        plus->SetActive(vacant);
        bonusTF->SetAlpha(vacant ? 0.5f : 1);
        if (auto* card = As<PlateView>(background)) card->SetState(vacant ? PlateState::Rest : PlateState::Done);
    }

    Ref<DwellingSlotModel> slot;
    Ref<TextField> bonusTF;
    Ref<SceneObject> plus, stateLayer;

protected:
    void OnMouseClickHandler() override;

private:
    VIEW(DwellingSlotItem)
};
PARTS(DwellingSlotItem, BaseRenderableItem, imageLoader, bonusTF, plus, stateLayer)
TEMPLATE(DwellingSlotItem, "Prefabs/Items/DwellingSlotItem")

class SettlerLoader : public ItemLoader::ScrollableItemLoader { VIEW(SettlerLoader) };
PARTS(SettlerLoader, ItemLoader::ScrollableItemLoader)

// The beds of a house over the people of the place. Portraits fly between the two; what is drawn is always what the house says.
class SettlerSelector : public UIComponent {
public:
    void DrawSelector(DwellingModel* value) {
        dwelling = value;
        Redraw();
    }
    void Redraw() {
        if (!dwelling || !flights.empty()) return;  // the last to land draws
        const auto settled = dwelling->GetSettledCharacters();
        std::vector<Ref<DwellingSlotModel>> slots;
        for (size_t i = 0; i < static_cast<size_t>(dwelling->capacity()); ++i) slots.push_back(New<DwellingSlotModel>(i < settled.size() ? settled[i].get() : nullptr, dwelling->settleBonus(), this));
        slotLoader->Fill("dwelling-slot-item", slots);

        const auto people = dwelling->userData->locationHandler()->GetSettlers();
        settlers.clear();
        for (auto& group : CharacterGroup::GetSettlerGroups())
            for (auto& character : group.GetCharacters(people)) settlers.push_back(New<SettlerItemModel>(character.get(), dwelling.get(), this));
        headerTB->SetText(Translate("ui_character_loader_header_txt"));
        characterLoader->Fill("settler-character-item", settlers);
        LockItems();
    }

    bool isCharacterLoaderVisible() const { return characterLoader->visible(); }
    void SetCharacterLoaderVisible(bool value) {
        characterLoader->SetVisible(value);
        headerTB->SetVisible(value);
        loaderDisplaySignal.Invoke(value);
    }

    template<class F> void PointOut(F wanted) {
        for (auto& item : characterLoader->GetItems())
            if (auto* settler = As<SettlerCharacterItem>(item); settler && settler->settler && wanted(*settler->settler->character)) settler->AttractAttention();
    }

    // Who was chosen moves in: into the first bed that nobody is on the way to.
    void Settle(SettlerItemModel* settler, bool resettle) {
        auto* bed = GetVacantSlot();
        if (!bed) return;
        Ref character = settler->character;
        (resettle ? resettleCharacterSignal : selectCharacterSignal).Invoke(character);
        if (auto* item = GetItem(character)) {
            item->SetLocked(true);
            Fly(item->CloneIcon(node), bed->node);
        }
    }

    void OnVacantSlotClick() {
        if (!isCharacterLoaderVisible()) return SetCharacterLoaderVisible(true);
        for (const bool elsewhere : {false, true})
            for (auto& settler : settlers)
                if (settler->CanSelect() && !settler->character->isSettled() && !settler->character->isProcessing && settler->character->IsSettledOnActiveLocation() != elsewhere) return settler->Choose();
    }

    void RemoveCharacter(DwellingSlotItem* bed) {
        Ref character = bed->slot->character;
        if (!character->CanEvict()) return;
        if (!isCharacterLoaderVisible()) {  // its cards have their places a moment later
            SetCharacterLoaderVisible(true);
            Tween::DelayedCall([this, bed = Weak<DwellingSlotItem>(bed)] { if (bed && dwelling) RemoveCharacter(bed); }, 0.05f)->SetTarget(this);
            return;
        }
        if (auto* item = GetItem(character)) {
            Fly(bed->CloneIcon(node), item->node);
            bed->DrawVacancy(true);
        }
        character->Evict();
        removeCharacterSignal.Invoke();
    }

    void AfterRemovedFromStage() override {
        for (auto& icon : std::exchange(flights, {})) Tween::KillAll(icon->node), icon->node->Destroy();
        dwelling = nullptr;
        settlers.clear();
    }

    Signal<CharacterModel*> selectCharacterSignal, resettleCharacterSignal;
    Signal<> removeCharacterSignal;
    Signal<bool> loaderDisplaySignal;
    Ref<SimpleItemLoader> slotLoader;
    Ref<TextField> headerTB;
    Ref<SettlerLoader> characterLoader;

private:
    DwellingSlotItem* GetVacantSlot() const {
        size_t taken = flights.size();
        for (auto& item : slotLoader->GetItems())
            if (auto* bed = As<DwellingSlotItem>(item); bed && !bed->slot->character && !taken--) return bed;
        return nullptr;
    }
    SettlerCharacterItem* GetItem(const CharacterModel* character) const {
        for (auto& item : characterLoader->GetItems())
            if (auto* settler = As<SettlerCharacterItem>(item); settler && settler->settler && settler->settler->character == character) return settler;
        return nullptr;
    }
    void LockItems() {
        for (auto& item : characterLoader->GetItems())
            if (auto* settler = As<SettlerCharacterItem>(item); settler && settler->settler) settler->SetLocked(!dwelling->hasFreeSlot());
    }
    void Fly(ImageLoader* icon, SceneObject* to) {
        icon->node->name = "FlyIcon";
        icon->node->Need<SizeHint>()->ignore = true;
        icon->node->ToLast();
        icon->SetHitAreaEnabled(false);
        icon->SetAlpha(0.75f);
        flights.emplace_back(icon);
        Animate::Move(icon->node, to->worldPosition(), 0.45f, Space::World)->OnComplete([this, icon] {
            std::erase_if(flights, [=](auto& flight) { return flight == icon; });
            icon->node->Destroy();
            Redraw();
        });
    }

    Ref<DwellingModel> dwelling;
    std::vector<Ref<SettlerItemModel>> settlers;
    std::vector<Ref<ImageLoader>> flights;
    VIEW(SettlerSelector)
};
PARTS(SettlerSelector, UIComponent, slotLoader, headerTB, characterLoader)

void SettlerItemModel::Choose() {
    if (!needsResettle()) {
        if (selector) selector->Settle(this, false);
    } else if (character->isReadyToResettle()) IUserData::current->resourcesHandler()->ConfirmSpendResource(this, costs());
}

void SettlerItemModel::ConfirmAction() {
    if (selector && selector->isAddedToStage) selector->Settle(this, true);
    else if (dwelling->hasFreeSlot()) character->Resettle(dwelling->instanceId());
}

void DwellingSlotItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    if (!slot->character) slot->selector->OnVacantSlotClick();
    else if (!plus->activeSelf()) slot->selector->RemoveCharacter(this);
}

class DwellingWindow : public UpgradableObjectWindow {
public:
    void Init() override {
        UpgradableObjectWindow::Init();
        objectPreview->Init();
        characterSelector->Init();
        characterSelector->selectCharacterSignal.Add(this, &DwellingWindow::OnCharacterSelect);
        characterSelector->resettleCharacterSignal.Add(this, &DwellingWindow::OnResettleCharacter);
        characterSelector->loaderDisplaySignal.Add(this, &DwellingWindow::Offset);
        pageTurnerView->Init();
        pageTurnerView->nextClickSignal.Add(this, &DwellingWindow::PageTurnerHandler);
        pageTurnerView->prevClickSignal.Add(this, &DwellingWindow::PageTurnerHandler);
    }

    Ref<SceneObject> dwellingContent;
    Ref<Poster> poster;
    Ref<ObjectPreview> objectPreview;
    Ref<SettlerSelector> characterSelector;
    Ref<PageTurnerView> pageTurnerView;

protected:
    DwellingModel* dwelling() const { return As<DwellingModel>(target); }
    DwellingWindowModel* dwellingModel() const { return As<DwellingWindowModel>(model); }

    void InitParameters() override { UpdateEnergyBonusView(); }
    void AfterRemovedFromStage() override {
        UpgradableObjectWindow::AfterRemovedFromStage();
        objectPreview->Clear();
    }

    void DrawContent() override {
        characterSelector->DrawSelector(dwelling());
        auto &kinds = dwellingModel()->charactersLibIds, &single = dwellingModel()->charactersIds;
        characterSelector->SetCharacterLoaderVisible(dwelling()->hasFreeSlot() || !kinds.empty() || !single.empty());
        characterSelector->PointOut([&](auto& character) { return std::ranges::count(kinds, character.staticModel->id) || std::ranges::count(single, character.instanceId()); });
        DrawUpgradeButton(target->HasUpgrade());
        objectPreview->SetContextImage(target->GetLocationContextImageUrl());
        objectPreview->SetObjectImage(target->iconUrl());
        pageTurnerView->SetVisible(dwellingModel()->HasOtherDwellings());
    }

    void OnObjectStateChange() override {
        characterSelector->Redraw();
        UpdateEnergyBonusView();
    }

private:
    void UpdateEnergyBonusView() {
        const int bonus = dwelling()->settleBonus();
        poster->SetVisible(bonus > 0);
        if (bonus > 0) poster->SetText(fmt::format("+ {}/{} {}", bonus * static_cast<int>(dwelling()->GetSettledCharacters().size()), bonus * dwelling()->capacity(), Translate("ui_max_energy")));
    }
    void OnCharacterSelect(CharacterModel* character) { if (dwelling()->hasFreeSlot()) character->Settle(dwelling()->instanceId()); }
    void OnResettleCharacter(CharacterModel* character) { if (dwelling()->hasFreeSlot()) character->Resettle(dwelling()->instanceId()); }

    void PageTurnerHandler(int shift) { ShowShiftedDwelling(shift); }
    bool ShowShiftedDwelling(int shift) {
        if (!dwellingModel()->ChangeDwellingByShiftIndex(shift)) return false;
        ObjectWindow::AfterRemovedFromStage();  // no longer listens to the old one
        characterSelector->AfterRemovedFromStage();
        AfterModelSet();
        DrawWindow();
        return true;
    }
    VIEW(DwellingWindow)
};
PARTS(DwellingWindow, UpgradableObjectWindow, dwellingContent, poster, objectPreview, characterSelector, pageTurnerView)
TEMPLATE(DwellingWindow, "Prefabs/Windows/ObjectWindow/UpgradableObjectWindow/DwellingWindow")
}
