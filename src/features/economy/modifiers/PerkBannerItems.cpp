/*
 * Draws the banners and the pin that advertise perks, and leads from them to a matching special
 * offer. Both the offer banner and the pin work from a modifier type: PerksOf collects the library
 * perks of that type, and FirstOffer looks for an offer that sells one of them. The lookup runs
 * anew at each draw or click, so nothing is kept of an offer that may have ended. The pin also
 * explains its perk in a hint, which depends on whether the player already holds such a modifier.
 */
#include "features/economy/modifiers/PerkBannerItems.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "data/library/Library.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

PARTS(SimplePerkBannerItem, InteractiveUIComponent, label, OPTIONAL, shine)
PARTS(PerkWithOfferBannerItem, SimplePerkBannerItem)
PARTS(StoragePerkPinItem, InteractiveUIComponent, icon)

void SimplePerkBannerItem::OnCreate() {
    InteractiveUIComponent::OnCreate();
    // A plate is added just where the node has no graphic yet, so a picture from the prefab is
    // kept.
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::PlainButton;
    FillUnplaced(label, {20, 10, 20, 16});
    if (!shine) shine = node->Need<UIShinyExtended>();
    // Chains the two effects: when the shine has run through, the label pulses.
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
// Takes the first match in the order of GetPerkOffers. Null if there is no products handler, no
// perk of this type or no offer for one.
static Ref<GraphicSpecialOfferModel> FirstOffer(const std::string& modifierType) {
    ProductsHandler* products = IUserData::current->productsController();
    if (!products) return nullptr;
    const auto perks = PerksOf(modifierType);
    for (auto& offer : products->GetPerkOffers()) {
        if (std::ranges::count(perks, offer->resourceId(), &PerkResourceData::id)) return offer;
    }
    return nullptr;
}

// Replaces the base handler without calling it, so OnBannerClickedSignal is not sent from here.
// Without an offer the click does nothing more.
void PerkWithOfferBannerItem::OnPerkButtonClicked() {
    const auto offer = FirstOffer(modifierType);
    if (!offer) return;
    OnSpecialOfferShownSignal.Invoke();
    // The products handler needs no check here, because FirstOffer finds an offer only when there
    // is one.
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

// Needs the type from Init. The icon is that of the first perk of the type, while visibility
// depends on an offer for any of them, so the perk on offer may be a different one.
void StoragePerkPinItem::DrawItem() {
    const auto perks = PerksOf(modifierType);
    _perkResource = perks.empty() ? nullptr : perks.front();
    SetVisible(FirstOffer(modifierType) != nullptr);
    if (_perkResource) icon->LoadImage(_perkResource->iconUrl).Forget();
}

void StoragePerkPinItem::OnMouseClickHandler() {
    // Without a perk there is nothing to explain, and InitHint reads _perkResource unchecked.
    if (!_perkResource) return;
    InteractiveUIComponent::OnMouseClickHandler();
    // the offer appears beside it
    HintController::Instance()->AddHint(GetHintInstance(), this, nullptr, HintDirection::Top);
    OnClick.Invoke();
}

IHintView* StoragePerkPinItem::CreateHint() {
    return PrefabUtil::GetPrefabInstance<HintBaseView>("Prefabs/Hints/HintViews/HintBaseView");
}
// Without such a modifier, or without a handler, the hint gives the perk's name and description.
// Otherwise it gives the name and the value that the type's strategy works out from all held
// modifiers, with no description.
void StoragePerkPinItem::InitHint() {
    auto* view = As<HintBaseView>(hint);
    if (!modifiersHandler || !modifiersHandler->HasModifier(modifierType))
        return view->Init(Translate(_perkResource->alias), Translate(_perkResource->descriptionAlias));
    const float value = modifiersHandler->GetStrategy(modifierType)->GetModifiersValue(modifiersHandler->Modifiers());
    // The cast cuts off the fraction: a value of 12.8 is shown as +12.
    view->Init(Translate(_perkResource->alias) + " +" + std::to_string(static_cast<int>(value)), "");
}
