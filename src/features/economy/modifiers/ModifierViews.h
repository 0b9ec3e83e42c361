/*
 * Declares the views through which modifiers and perks reach the player. Data comes in through
 * Init or a setter, and owners learn of taps on the panel, icons, banners and pin through signals.
 * The modifier icons share one path: a tap calls ShowHint, which asks the virtual GetHintInstance,
 * and the energy icon changes the hint there. Parts and models are held by Ref, while the pin's
 * handler and perk are plain pointers that others must keep alive.
 */
#pragma once
#include "engine/core/Signal.h"
#include "features/economy/modifiers/IModifiersHandler.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/Hints.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemLoader.h"

class PerkResourceData;
class RenewableResource;
class UIShinyExtended;

// The time left, or that it never ends.
class ModifierTimerView : public SimpleTimerView {
public:
    void DrawEndlessState();
    void DrawActiveState();
    void OnCreate() override;

    Ref<Graphic> _endlessIcon;

private:
    VIEW(ModifierTimerView)
};

// The head-up display's way to the perks, with a badge while one is new.
class PerkPanelView : public UIComponent {
public:
    using UIComponent::Init;
    // Call it after OnCreate, which supplies the badge that this uses.
    void Init(const std::vector<Ref<ModifierModel>>& modifiers);
    void OnCreate() override;

    Signal<> OnClickSignal;
    Ref<BaseButtonSimple> button;
    Ref<NotificationCircle> notification;

private:
    void OnClick() { OnClickSignal.Invoke(); }
    VIEW(PerkPanelView)
};

// What a hint tells of a modifier.
class ModifierHintModel : public Object {
public:
    explicit ModifierHintModel(std::string modifierType, std::string additionalDescription = "")
        : modifierType(std::move(modifierType)), additionalDescription(std::move(additionalDescription)) {}
    IHintView* RenderHint();

    std::string modifierType, additionalDescription;

private:
    // Made by the first RenderHint and kept for later ones.
    Ref<class ModifierViewHint> view;
};

class ModifierViewHint : public HintBaseView {
public:
    using HintBaseView::Init;
    void Init(ModifierHintModel* hintModel);
    void SetModifierInfo(const std::string& type, const std::string& additionalDescription, bool lastsSeason);
    void SetPerksDurationInfo(bool lastsSeason);
    void UpdateDescription(const std::string& text) { SetDescription(text); }
    static std::string GetTitle(const std::string& type);
    static std::string GetDescription(const std::string& type, const std::string& additionalDescription);
    void OnCreate() override;

    Ref<HintDelimiter> lineDelimiter1;
    Ref<TextField> seasonDuration;

private:
    VIEW(ModifierViewHint)
};

// Says two things about the energy.
class EnergyModifierViewHint : public ModifierViewHint {
public:
    void Clear();
    // Adds to what SetModifierInfo wrote and can only switch the season line on, so call it
    // second.
    void SetModifierInfo2(const std::string& type, const std::string& additionalDescription, bool lastsSeason);
    void OnCreate() override;

    Ref<TextField> title2, description2;
    Ref<HintDelimiter> lineDelimiter2;

private:
    VIEW(EnergyModifierViewHint)
};

// Beside what a modifier changes. A tap explains it.
class ModifierIconView : public InteractiveUIComponent {
public:
    // Null is allowed and means that a tap shows no hint.
    virtual void SetHintModel(ModifierHintModel* model) { _modifierHintModel = model; }
    void ShowHint() override;
    IHintView* GetHintInstance() override { return _modifierHintModel ? _modifierHintModel->RenderHint() : nullptr; }
    void Clear() { SetVisible(false); }
    void OnCreate() override;

    Signal<> OnClick;
    Ref<ImageLoader> icon;

protected:
    void OnMouseClickHandler() override;

private:
    Ref<ModifierHintModel> _modifierHintModel;
    VIEW(ModifierIconView)
};

// Beside the energy bar, while a perk helps or could.
class EnergyModifierIconView : public ModifierIconView {
public:
    void SetResource(RenewableResource* value);
    // Does not use the model of SetHintModel: this hint is built from the resource.
    IHintView* GetHintInstance() override;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    void UpdateSeasonModifierHelper();
    void OnModifierChange();
    // Null until SetResource, which must come before a tap or an update.
    Ref<RenewableResource> resource;
    // Set by CreateHint to the same view as the base's hint, under its exact type.
    Ref<EnergyModifierViewHint> energyHint;
    VIEW(EnergyModifierIconView)
};

// A perk that helps now: by how much, and for how long.
class PerkScrollItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void Clear() override;
    void SetPlusVisible(bool value) { _plusIcon->SetVisible(value); }  // between it and the next one

    Ref<TextField> timer, _plusIcon;

protected:
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void UpdateTimer();
    std::string Value() const;
    // Its ActiveModifier may be null; the item then shows +0.
    Ref<PerkGameResource> perk;
    // Held from DrawItem to Clear, while UpdateTimer is subscribed to its ticks; null when the
    // perk has no active modifier.
    Ref<BaseTimer> _baseTimer;
    VIEW(PerkScrollItem)
};

// A centred list of PerkScrollItem cards that sizes itself by their number and asks for no room
// when empty.
class PerksItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;

protected:
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;

private:
    VIEW(PerksItemLoader)
};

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
    // An override replaces the signal: unless it sends OnBannerClickedSignal itself, listeners to
    // that hear nothing of the tap.
    virtual void OnPerkButtonClicked() { OnBannerClickedSignal.Invoke(); }

private:
    VIEW(SimplePerkBannerItem)
};

// Leads to the first offer with a perk of its kind.
class PerkWithOfferBannerItem : public SimplePerkBannerItem {
public:
    using SimplePerkBannerItem::Init;
    void Init(std::string type) { modifierType = std::move(type); }

    // Sent only when an offer was found, just before its window is asked for.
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
    // Only stores the two; DrawItem does the rest. The handler may be null, and the hint then
    // describes the perk.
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
    // Not owned, so it has to outlive its use by the pin.
    IModifiersHandler* modifiersHandler = nullptr;
    // Chosen by DrawItem; null before that or if the type has no perk, and a click then does
    // nothing.
    PerkResourceData* _perkResource = nullptr;
    VIEW(StoragePerkPinItem)
};
