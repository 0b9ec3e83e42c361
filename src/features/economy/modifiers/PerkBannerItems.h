/*
 * Declares two perk banners and a storage pin, all clickable components. The simple banner turns a
 * click into OnPerkButtonClicked, which the offer banner overrides to open an offer. Banner and
 * pin need their modifier type from Init before they can find anything, and the pin needs DrawItem
 * after that.
 */
#pragma once
#include "engine/core/Signal.h"
#include "features/economy/modifiers/IModifiersHandler.h"
#include "ui/hints/Hints.h"

class PerkResourceData;
class UIShinyExtended;

// An advertisement for perks.
class SimplePerkBannerItem : public InteractiveUIComponent {
public:
    void PlayShineAnimation();
    void PlayLabelPulseAnimation();
    void OnCreate() override;

    Signal<> OnBannerClickedSignal;
    Ref<TextField> label;
    Ref<UIShinyExtended> shine;

protected:
    void OnMouseClickHandler() override;
    // What a click does, for subclasses to replace; the base merely reports it.
    virtual void OnPerkButtonClicked() { OnBannerClickedSignal.Invoke(); }

private:
    VIEW(SimplePerkBannerItem)
};

// Leads to the first offer with a perk of its kind.
class PerkWithOfferBannerItem : public SimplePerkBannerItem {
public:
    using SimplePerkBannerItem::Init;
    void Init(std::string type) { modifierType = std::move(type); }

    Signal<> OnSpecialOfferShownSignal;

protected:
    void OnPerkButtonClicked() override;

private:
    std::string modifierType;
    VIEW(PerkWithOfferBannerItem)
};

// Stands for all perks of one kind while one of them is on offer.
class StoragePerkPinItem : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(std::string type, IModifiersHandler* handler);
    void DrawItem();
    void OnCreate() override;

    Signal<> OnClick;
    Ref<ImageLoader> icon;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    std::string modifierType;
    // Not owned. Null is allowed and treated as holding no modifier.
    IModifiersHandler* modifiersHandler = nullptr;
    // Set by DrawItem; until then clicks on the pin are ignored.
    PerkResourceData* _perkResource = nullptr;
    VIEW(StoragePerkPinItem)
};
