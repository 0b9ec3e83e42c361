/*
 * Draws what the player sees of modifiers and perks: timers, the panel button, hints, icons, the
 * list of perks at work, and banners and pins for perks on offer. OnCreate completes a view,
 * adding a plate, icon or badge where none is there, and must run before the view's parts are
 * used. The energy icon listens to its resource and refills one kept hint from the active
 * modifiers or, without them, from season reminders. The offer views start from a modifier type,
 * find its perks in the Library and look for the first offer that sells one of them.
 */
#include "features/economy/modifiers/ModifierViews.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "foundation/AnimationUtil.h"
#include "foundation/NumberText.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemLoaderConfigurator.h"

// The parts after OPTIONAL may still be null when OnCreate runs, which then supplies them; the
// others are used without a check.
PARTS(ModifierTimerView, SimpleTimerView, OPTIONAL, _endlessIcon)
PARTS(PerkPanelView, UIComponent, button, OPTIONAL, notification)
PARTS(ModifierViewHint, HintBaseView, lineDelimiter1, seasonDuration)
PARTS(EnergyModifierViewHint, ModifierViewHint, lineDelimiter2, title2, description2)
PARTS(ModifierIconView, InteractiveUIComponent, icon)
PARTS(EnergyModifierIconView, ModifierIconView)
PARTS(PerkScrollItem, BaseRenderableItem, timer, _plusIcon)
PARTS(PerksItemLoader, ItemLoader::ScrollableItemLoader)
PARTS(SimplePerkBannerItem, InteractiveUIComponent, label, OPTIONAL, shine)
PARTS(PerkWithOfferBannerItem, SimplePerkBannerItem)
PARTS(StoragePerkPinItem, InteractiveUIComponent, icon)
TEMPLATE(ModifierViewHint, "Prefabs/Hints/HintViews/ModifierViewHint")
TEMPLATE(PerkScrollItem, "Prefabs/Items/Perks/PerkScrollItem")
TEMPLATE(EnergyModifierViewHint, "Prefabs/Hints/HintViews/EnergyModifierViewHint")

static constexpr auto perkSymbol = "✨";

// The timer

void ModifierTimerView::OnCreate() {
    SimpleTimerView::OnCreate();
    if (_endlessIcon) return;
    auto* endless = SceneObject::Make("_endlessIcon", node)->Add<Picture>();
    endless->SetSprite(EmojiSprite("♾️"));
    endless->keepAspect = true;
    endless->hitTarget = false;
    endless->node->Add<SizeHint>()->preferred = {44, 40};
    endless->node->SetActive(false);
    _endlessIcon = endless;
}
// Text and sign are switched together here and in DrawActiveState, so that just one of them shows.
void ModifierTimerView::DrawEndlessState() {
    timerTF->SetVisible(false);
    _endlessIcon->node->SetActive(true);
}
void ModifierTimerView::DrawActiveState() {
    timerTF->SetVisible(true);
    _endlessIcon->node->SetActive(false);
}

// The button of the head-up display

void PerkPanelView::OnCreate() {
    UIComponent::OnCreate();
    FillUnplaced(button);
    if (button->symbol.empty()) {
        button->SetPlate(Plate::QuietButton);
        button->SetSymbol(perkSymbol);
    }
    if (!notification) {
        notification = Templates::Make<NotificationCircle>("notification", node);
        PlaceBadge(notification->node);
    }
    button->OnButtonClickSignal.Add(this, &PerkPanelView::OnClick);
}

// With no modifiers the whole panel hides; a single new one among them is enough for the badge.
void PerkPanelView::Init(const std::vector<Ref<ModifierModel>>& modifiers) {
    SetVisible(!modifiers.empty());
    std::ranges::any_of(modifiers, [](auto& model) { return model->isNew(); }) ? notification->Show()
                                                                               : notification->Hide();
}

// Hints

IHintView* ModifierHintModel::RenderHint() {
    if (!view) view = PrefabUtil::GetPrefabInstance<ModifierViewHint>("Prefabs/Hints/HintViews/ModifierViewHint");
    view->Init(this);
    return view;
}

static void MakeSmall(TextField* field) {
    TextStyle style = theme.Style("tooltip");
    style.size = 30;
    style.align = Align::Center;
    field->SetStyle(style);
}

void ModifierViewHint::OnCreate() {
    HintBaseView::OnCreate();
    MakeSmall(seasonDuration);
    lineDelimiter1->DrawLine();
    SetPerksDurationInfo(false);
}

std::string ModifierViewHint::GetTitle(const std::string& type) { return Translate(type + "_modifier_name"); }
std::string ModifierViewHint::GetDescription(const std::string& type, const std::string& additionalDescription) {
    return Translate(type + "_modifier_description") +
           (additionalDescription.empty() ? "" : "\n" + additionalDescription);
}

// The season line is not touched here: it stays as OnCreate or the last SetPerksDurationInfo left
// it.
void ModifierViewHint::Init(ModifierHintModel* hintModel) {
    HintBaseView::Init(GetTitle(hintModel->modifierType),
                       GetDescription(hintModel->modifierType, hintModel->additionalDescription));
}

void ModifierViewHint::SetModifierInfo(const std::string& type, const std::string& additionalDescription,
                                       bool lastsSeason) {
    HintBaseView::Init(GetTitle(type), GetDescription(type, additionalDescription));
    SetPerksDurationInfo(lastsSeason);
}

void ModifierViewHint::SetPerksDurationInfo(bool lastsSeason) {
    lineDelimiter1->SetVisible(lastsSeason);
    seasonDuration->SetVisible(lastsSeason);
    if (lastsSeason) SetWrapped(seasonDuration, Translate("ui_perks_season_absolute_duration"));
}

// The second block takes over the styles of the first, so the base OnCreate has to run before
// that.
void EnergyModifierViewHint::OnCreate() {
    ModifierViewHint::OnCreate();
    title2->SetStyle(title->style());
    description2->SetStyle(description->style());
    lineDelimiter2->DrawLine();
    lineDelimiter1->node->ToLast();  // how long it lasts is said at the end
    seasonDuration->node->ToLast();
}

void EnergyModifierViewHint::Clear() {
    HintBaseView::Init("", "");
    SetPerksDurationInfo(false);
    title2->SetVisible(false);
    description2->SetVisible(false);
    lineDelimiter2->SetVisible(false);
}

// Expects the first block to be set already: the line between the two shows only if the first
// title is visible. A false lastsSeason does not hide the season note, so one seasonal block out
// of two is enough to show it.
void EnergyModifierViewHint::SetModifierInfo2(const std::string& type, const std::string& additionalDescription,
                                              bool lastsSeason) {
    lineDelimiter2->SetVisible(title->visible());
    title2->SetVisible(true);
    description2->SetVisible(true);
    SetWrapped(title2, GetTitle(type));
    SetWrapped(description2, GetDescription(type, additionalDescription));
    if (lastsSeason) SetPerksDurationInfo(true);
}

// Icons

void ModifierIconView::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::QuietButton;
    FillUnplaced(icon, {8, 8, 8, 12});
    if (icon->imageURL().empty()) icon->SetImage(EmojiSprite(perkSymbol));
}

// The hint comes after a delay, and the icon may be destroyed in between, so the callback holds it
// weakly and checks before it uses this. A null hint, as when no model is set, shows nothing.
void ModifierIconView::ShowHint() {
    Ticker::SetTimeout(
        [this, self = Weak<ModifierIconView>(this)] {
            if (!self) return;
            if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this);
        },
        100);
}

void ModifierIconView::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    ShowHint();
    OnClick.Invoke();
}

// Subscribes and then runs the handler once by hand, so the icon is right before the first signal
// comes. The value must not be null.
void EnergyModifierIconView::SetResource(RenewableResource* value) {
    resource = value;
    resource->ModifierChangeSignal.Add(this, &EnergyModifierIconView::OnModifierChange);
    OnModifierChange();
}

static SeasonsHandler* Seasons() { return IUserData::current ? IUserData::current->seasonsHandler() : nullptr; }

static std::vector<Ref<PerkGameResource>> RemindersOf(const char* modifierType) {
    auto* seasons = Seasons();
    auto perks = seasons ? seasons->GetPerksForReminding() : std::vector<Ref<PerkGameResource>>();
    std::erase_if(perks, [=](auto& perk) { return perk->GetModifierData()->type() != modifierType; });
    return perks;
}

// The icon shows for a modifier at work or for a perk worth reminding of. When it hides, its hint
// is told to close too.
void EnergyModifierIconView::OnModifierChange() {
    SetVisible(resource->HasModifiers() || !RemindersOf(ModifierType::ENERGY_RESTORE).empty() ||
               !RemindersOf(ModifierType::ENERGY_CAPACITY).empty());
    if (!visible() && hint) hint->DispatchCloseSignal(true);
}

// Keeps the view under its own type as well, because InitHint needs calls that the general hint
// does not offer.
IHintView* EnergyModifierIconView::CreateHint() {
    return energyHint =
               PrefabUtil::GetPrefabInstance<EnergyModifierViewHint>("Prefabs/Hints/HintViews/EnergyModifierViewHint");
}
IHintView* EnergyModifierIconView::GetHintInstance() {
    if (!hint) hint = CreateHint();
    InitHint();
    return hint;
}

// Clears first, because either block may stay unfilled this time. Modifiers at work come before
// reminders: while the resource has one, no reminder is shown.
void EnergyModifierIconView::InitHint() {
    energyHint->Clear();
    if (!resource->HasModifiers()) return UpdateSeasonModifierHelper();
    auto ofSeason = [](ModifierModel* modifier) {
        // A modifier without a resource counts as not seasonal, and so does a seasonId of 0 or
        // less.
        return modifier->Resource() && modifier->Resource()->staticModel->seasonId > 0;
    };
    if (auto* modifier = resource->GetActiveRestoreModifier()) {
        const int cycle = resource->Cycle();
        // Takes the value's share away from the cycle: with a cycle of 300 and a value of 0.8, 300
        // - 240 = 60 goes into the text.
        const int seconds =
            cycle - static_cast<int>(std::nearbyint(resource->GetRestoreModifierValue() * static_cast<float>(cycle)));
        energyHint->SetModifierInfo(ModifierType::ENERGY_RESTORE,
                                    Translate("ui_energy_restore_bonus", {{"restore_bonus", std::to_string(seconds)}}),
                                    ofSeason(modifier));
    }
    if (auto* modifier = resource->GetActiveCapacityModifier())
        energyHint->SetModifierInfo2(
            ModifierType::ENERGY_CAPACITY,
            Translate("ui_energy_capacity_bonus") + ": " + NumberText(resource->GetCapacityModifierValue()),
            ofSeason(modifier));
}

// seasons may be null, but then RemindersOf gives nothing, ids stays empty and the pointer is not
// used. The restore text goes first, as SetModifierInfo2 looks at the first title.
void EnergyModifierIconView::UpdateSeasonModifierHelper() {
    auto* seasons = Seasons();
    auto reminder = [seasons](const char* type) -> std::string {
        std::vector<int> ids;
        for (auto& perk : RemindersOf(type)) ids.push_back(perk->staticModel->seasonId);
        return ids.empty() ? "" : seasons->GetPerkReminder(ids);
    };
    if (const std::string text = reminder(ModifierType::ENERGY_RESTORE); !text.empty())
        energyHint->SetModifierInfo(ModifierType::ENERGY_RESTORE, text, true);
    if (const std::string text = reminder(ModifierType::ENERGY_CAPACITY); !text.empty())
        energyHint->SetModifierInfo2(ModifierType::ENERGY_CAPACITY, text, true);
}

// Perks at work

static constexpr Vec2 perkSize{300, 100};
static constexpr float perkGap = 40;

void PerksItemLoader::OnCreate() {
    if (!node->Get<ItemLoaderConfigurator>()) {
        auto* order = node->Add<ItemLoaderConfigurator>();
        order->cellsCount = 1;
        order->itemOffset = {perkGap, 0};
        order->containerOffset = {8, 8, 8, 8};  // for the cards' edges
    }
    isCentered = true;
    ItemLoader::ScrollableItemLoader::OnCreate();
}

LayoutSize PerksItemLoader::MeasureWidth() {
    // Each card takes 300 plus a gap of 40, the last one too: three cards ask for 1020, none for
    // 0.
    const float width = static_cast<float>(data().size()) * (perkSize.x + perkGap);
    return {0, width, -1};
}
// The 16 matches the container offset of 8 above and 8 below, so a filled list asks for 116; an
// empty one asks for no height.
LayoutSize PerksItemLoader::MeasureHeight() { return {0, data().empty() ? 0 : perkSize.y + 16, -1}; }

void PerksItemLoader::AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) {
    ItemLoader::ScrollableItemLoader::AddedToLoader(item, model);
    // The plus stands between cards, so the last model goes without; models are compared by
    // address.
    As<PerkScrollItem>(item)->SetPlusVisible(model != data().back().get());
}

void PerkScrollItem::Init(IRenderableItem* renderedModel) {
    // Set before the base Init, so that it is ready for whatever that calls.
    perk = As<PerkGameResource>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void PerkScrollItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    // The subscription is undone by Clear. UpdateTimer is also called once directly, so the text
    // does not wait for the first tick.
    _baseTimer = perk->ActiveModifier ? perk->ActiveModifier->GetTimer() : nullptr;
    if (_baseTimer) _baseTimer->tickSignal.Add(this, &PerkScrollItem::UpdateTimer);
    UpdateTimer();
}

void PerkScrollItem::Clear() {
    // The exchange empties _baseTimer and still holds the timer for the Remove, so a second Clear
    // finds nothing to unsubscribe.
    if (_baseTimer) std::exchange(_baseTimer, nullptr)->tickSignal.Remove(this, &PerkScrollItem::UpdateTimer);
    BaseRenderableItem::Clear();
}

// An unlimited perk shows no countdown even if it has a timer; with neither, the text is empty.
void PerkScrollItem::UpdateTimer() {
    timer->SetText(perk->IsUnlimited() ? Translate("ui_timer_unlimited")
                   : _baseTimer        ? _baseTimer->GetTimeUSFormat()
                                       : "");
}
std::string PerkScrollItem::Value() const {
    // The fraction is cut off, so 12.9 shows as +12; without an active modifier it is +0.
    return "+" + std::to_string(perk->ActiveModifier ? static_cast<int>(perk->ActiveModifier->GetModifierValue()) : 0);
}
std::string PerkScrollItem::GetTitle() const { return Value(); }
std::string PerkScrollItem::GetIconUrl() const { return perk->iconUrl(); }
void PerkScrollItem::InitHint() {
    hintBase->Init(perk->name() + " " + Value(), Translate("ui_perk_active_all_this_time"));
}
void PerkScrollItem::OnMouseClickHandler() {
    BaseRenderableItem::OnMouseClickHandler();
    ShowHint();
}

// Advertisements

void SimplePerkBannerItem::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::PlainButton;
    FillUnplaced(label, {20, 10, 20, 16});
    if (!shine) shine = node->Need<UIShinyExtended>();
    // PlayShineAnimation thus leads on to the pulse when the shine ends.
    shine->AnimationFinishedSignal.Add(this, &SimplePerkBannerItem::PlayLabelPulseAnimation);
}
void SimplePerkBannerItem::PlayShineAnimation() { shine->Play(false, 0); }
void SimplePerkBannerItem::PlayLabelPulseAnimation() { AnimationUtil::Pulse(label->node, 1.2f, 0.3f, 2); }
void SimplePerkBannerItem::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    OnPerkButtonClicked();
}

static std::vector<PerkResourceData*> PerksOf(const std::string& modifierType) {
    std::vector<PerkResourceData*> perks;
    for (auto& [perk, modifier] : Library::Instance().PerkResources)
        if (modifier->type() == modifierType) perks.push_back(perk);
    return perks;
}
// Goes by the order of the offers, not of the perks, and gives null when none matches. It needs a
// current user.
static Ref<GraphicSpecialOfferModel> FirstOffer(const std::string& modifierType) {
    ProductsHandler* products = IUserData::current->productsController();
    if (!products) return nullptr;
    const auto perks = PerksOf(modifierType);
    for (auto& offer : products->GetPerkOffers()) {
        if (std::ranges::count(perks, offer->resourceId(), &PerkResourceData::id)) return offer;
    }
    return nullptr;
}

// Looks the offer up at click time, so if it has gone by then, nothing opens and no signal is
// sent. Listeners are told before the window opens.
void PerkWithOfferBannerItem::OnPerkButtonClicked() {
    const auto offer = FirstOffer(modifierType);
    if (!offer) return;
    OnSpecialOfferShownSignal.Invoke();
    IUserData::current->productsController()->ShowSpecialOfferWindow(offer);
}

void StoragePerkPinItem::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::QuietButton;
    FillUnplaced(icon, {10, 10, 10, 14});
}

void StoragePerkPinItem::Init(std::string type, IModifiersHandler* handler) {
    modifierType = std::move(type);
    modifiersHandler = handler;
}

// The pin shows only while there is an offer. FirstOffer draws on the same perk list, so a pin
// shown here has a _perkResource.
void StoragePerkPinItem::DrawItem() {
    const auto perks = PerksOf(modifierType);
    _perkResource = perks.empty() ? nullptr : perks.front();
    SetVisible(FirstOffer(modifierType) != nullptr);
    if (_perkResource) icon->LoadImage(_perkResource->iconUrl).Forget();
}

void StoragePerkPinItem::OnMouseClickHandler() {
    // InitHint reads _perkResource unchecked, so a click without one stops here.
    if (!_perkResource) return;
    InteractiveUIComponent::OnMouseClickHandler();
    // the offer appears beside it
    HintController::Instance()->AddHint(GetHintInstance(), this, nullptr, HintDirection::Top);
    OnClick.Invoke();
}

IHintView* StoragePerkPinItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
}
void StoragePerkPinItem::InitHint() {
    auto* view = As<HintBaseView>(hint);
    // Without a modifier of this type at work, the hint describes the perk itself.
    if (!modifiersHandler || !modifiersHandler->HasModifier(modifierType))
        return view->Init(Translate(_perkResource->alias), Translate(_perkResource->descriptionAlias));
    // The whole list is passed, since GetModifiersValue does its own filtering. The result is cut
    // to a whole number below, so 25.5 reads +25.
    const float value = modifiersHandler->GetStrategy(modifierType)->GetModifiersValue(modifiersHandler->Modifiers());
    view->Init(Translate(_perkResource->alias) + " +" + std::to_string(static_cast<int>(value)), "");
}
