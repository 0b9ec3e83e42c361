/*
 * Two icons that differ in where their hint comes from. The plain one asks the model given to
 * SetHintModel; the energy one makes a view once and refills it from its resource at each request.
 */
#pragma once
#include "engine/core/Signal.h"
#include "features/economy/modifiers/ModifierViewHint.h"
#include "ui/hints/Hints.h"

class RenewableResource;

inline constexpr auto perkSymbol = "✨";

// Beside what a modifier changes. A tap explains it.
class ModifierIconView : public InteractiveUIComponent {
public:
    virtual void SetHintModel(ModifierHintModel* model) { _modifierHintModel = model; }
    void ShowHint() override;
    // Null until a model is set, and ShowHint then opens nothing.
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
    IHintView* GetHintInstance() override;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    void UpdateSeasonModifierHelper();
    void OnModifierChange();
    Ref<RenewableResource> resource;
    // The view that the base holds as hint, under the type that has the setters.
    Ref<EnergyModifierViewHint> energyHint;
    VIEW(EnergyModifierIconView)
};
