/*
 * Shows an icon where modifiers are at work and opens a hint on a tap. The energy variant listens
 * to its resource and to the seasons, and a change runs OnModifierChange, which sets visibility
 * and then refreshes or closes an open hint. InitHint fills that hint from the modifiers held, or
 * from season reminders when there are none. SetResource has to come first, as the rest reads
 * resource unchecked.
 */
#include "features/economy/modifiers/ModifierIconView.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Modifiers.h"
#include "engine/scene/Parts.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierViewHint.h"
#include "features/economy/resources/PerkGameResource.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/NumberText.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/images/ImageLoader.h"

PARTS(ModifierIconView, InteractiveUIComponent, icon)
PARTS(EnergyModifierIconView, ModifierIconView)

void ModifierIconView::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::QuietButton;
    FillUnplaced(icon, {8, 8, 8, 12});
    if (icon->imageURL().empty()) icon->SetImage(EmojiSprite(perkSymbol));
}

void ModifierIconView::ShowHint() {
    // The hint is fetched when the timeout fires, not at the tap, so it tells how things stand at
    // that moment. Null means there is nothing to show.
    Ticker::SetTimeout(
        this,
        [this] {
            if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this);
        },
        100);
}

void ModifierIconView::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    ShowHint();
    OnClick.Invoke();
}

static SeasonsHandler* Seasons() { return IUserData::current ? IUserData::current->seasonsHandler() : nullptr; }

// The last call sets the first state, since the signals report only later changes. Without a
// seasons handler the icon follows the resource alone.
void EnergyModifierIconView::SetResource(RenewableResource* value) {
    resource = value;
    resource->ModifierChangeSignal.Add(this, &EnergyModifierIconView::OnModifierChange);
    if (auto* seasons = Seasons()) seasons->seasonsChangedSignal.Add(this, &EnergyModifierIconView::OnModifierChange);
    OnModifierChange();
}

static std::vector<Ref<PerkGameResource>> RemindersOf(const char* modifierType) {
    auto* seasons = Seasons();
    auto perks = seasons ? seasons->GetPerksForReminding() : std::vector<Ref<PerkGameResource>>();
    std::erase_if(perks, [=](auto& perk) { return perk->GetModifierData()->type() != modifierType; });
    return perks;
}

void EnergyModifierIconView::OnModifierChange() {
    SetVisible(resource->HasModifiers() || !RemindersOf(ModifierType::ENERGY_RESTORE).empty() ||
               !RemindersOf(ModifierType::ENERGY_CAPACITY).empty());
    // An open hint mustn't keep old text: it is refilled in place, or closed when the icon is
    // hidden.
    if (!hint || !hint->visible()) return;
    if (visible()) InitHint();
    else hint->DispatchCloseSignal(true);
}

// The same view is kept twice, here under its own type because InitHint needs its setters.
// InitHint reads it with no check, so it runs after this.
IHintView* EnergyModifierIconView::CreateHint() {
    return energyHint =
               PrefabUtil::GetPrefabInstance<EnergyModifierViewHint>("Prefabs/Hints/HintViews/EnergyModifierViewHint");
}
IHintView* EnergyModifierIconView::GetHintInstance() {
    if (!hint) hint = CreateHint();
    InitHint();
    return hint;
}

void EnergyModifierIconView::InitHint() {
    energyHint->Clear();
    // Reminders stand in for modifiers and aren't mixed with them: one held modifier is enough to
    // leave them out.
    if (!resource->HasModifiers()) return UpdateSeasonModifierHelper();
    auto ofSeason = [](ModifierModel* modifier) {
        return modifier->Resource() && modifier->Resource()->staticModel->seasonId > 0;
    };
    if (auto* modifier = resource->GetActiveRestoreModifier()) {
        const int cycle = resource->Cycle();
        // The value is the share of the cycle that remains, so the bonus is what it cuts off: a
        // cycle of 300 and a value of 0.75 leave 225, and the hint says 75.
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

void EnergyModifierIconView::UpdateSeasonModifierHelper() {
    auto* seasons = Seasons();
    auto reminder = [seasons](const char* type) -> std::string {
        std::vector<int> ids;
        // Without a seasons handler RemindersOf gives nothing, so ids stays empty and seasons
        // isn't touched below.
        for (auto& perk : RemindersOf(type)) ids.push_back(perk->staticModel->seasonId);
        return ids.empty() ? "" : seasons->GetPerkReminder(ids);
    };
    if (const std::string text = reminder(ModifierType::ENERGY_RESTORE); !text.empty())
        energyHint->SetModifierInfo(ModifierType::ENERGY_RESTORE, text, true);
    if (const std::string text = reminder(ModifierType::ENERGY_CAPACITY); !text.empty())
        energyHint->SetModifierInfo2(ModifierType::ENERGY_CAPACITY, text, true);
}
