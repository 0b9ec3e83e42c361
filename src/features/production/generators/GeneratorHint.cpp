/*
 * Shows the progress, product, time and skip price of one generator or crop in a popup. Follow
 * subscribes to the behavior: each server record redraws everything through UpdateHint, while each
 * timer tick refreshes the price alone. OnLateFrame watches for the moment when there is nothing
 * left to wait for and closes the hint.
 */
#include "features/production/generators/GeneratorHint.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "features/production/generators/GeneratorBehavior.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/Buttons.h"

PARTS(GeneratorHint, CropHint, HEAD, upgradeButton)
TEMPLATE(GeneratorHint, "Prefabs/Hints/GeneratorHint")

void GeneratorHint::OnCreate() {
    CropHint::OnCreate();
    // The title's <sprite=0> in GetTitleSuffix refers to this entry, so it must stay first.
    title->textComponent()->SetSprites({"♾️"});
    description->node->SetIndex(title->node->index() + 1);  // it says what the title counts
    skipSignal.Add(this, &GeneratorHint::OnSkipped);
    upgradeButton->SetLabelText(Translate("button_upgrade"));
    upgradeButton->OnButtonClickSignal.Add(this, &GeneratorHint::OnUpgrade);
}

void GeneratorHint::Follow(GeneratorBehavior* value) {
    behavior = value;
    value->changeStateSignal.Add(this, &GeneratorHint::UpdateHint);
    value->timerBehavior->GetTimer()->tickSignal.Add(this, &GeneratorHint::UpdatePriceHint);
    // The signals fire on later changes, so the first filling is done by hand, after the behavior
    // is set.
    UpdateHint();
}

void GeneratorHint::UpdateUpgradeButton(bool hasUpgrades) { upgradeButton->SetVisible(hasUpgrades); }

void GeneratorHint::OnLateFrame() {
    // An accumulative generator with one unit counts as ready even while it runs, so its hint
    // closes too. A behavior that no longer exists also ends the hint.
    const bool waits = behavior && !behavior->isReadyToUse() && (behavior->isBusy() || behavior->isReadyToStartCycle());
    if (!waits) return IUserData::current->uiModel()->HideHintView();
    CropHint::OnLateFrame();
}

void GeneratorHint::UpdateHint() {
    if (!behavior) return;
    const std::string count = GetTitleSuffix();
    SetTitle(behavior->GetName() + count);
    // The slash tells a real count such as " 3 / 10" from the endless sign or a crop's empty
    // suffix, which get no description.
    const bool counts = count.find('/') != std::string::npos;
    SetDescription(!counts ? "" : Translate(behavior->isAccumulative() ? "ui_hint_gathered" : "ui_hint_rounds_done"));
    if (GameResource* harvest = behavior->resultResource()) {
        SetGuaranteedResource(harvest->iconUrl(), behavior->attributes().collectReward.delta);
    }
    // Before the start there is no running timer to follow, so the full cycle length is shown as
    // fixed text.
    if (behavior->isReadyToStartCycle()) SetStaticTimerText(StringUtils::TimeInActiveFormat(behavior->GetCycleTime()));
    else SetTimer(behavior->timerBehavior->GetTimer());
    SetButtonVisibility(behavior->isBusy() && !behavior->fertilized);
    UpdatePriceHint();
}

void GeneratorHint::UpdatePriceHint() {
    // The price depends on the time left, hence the update on each tick. When idle, the last price
    // is left as it was.
    if (behavior && behavior->isBusy()) SetPrice(behavior->GetSkipPrice());
}

// How full it is, or how many of its cycles are done; one that counts none goes on for ever.
std::string GeneratorHint::GetTitleSuffix() const {
    // Crops ignore the server's cycle count, so they have nothing to show here. Otherwise 3 units
    // of capacity 10 give " 3 / 10", and 5 cycles with 2 left give " 3 / 5".
    if (As<CropBehavior>(static_cast<GeneratorBehavior*>(behavior))) return "";
    const auto& attributes = behavior->attributes();
    const int total = behavior->isAccumulative() ? attributes.capacity : attributes.cycleCount;
    const int done = behavior->isAccumulative() ? behavior->amount : total - behavior->cyclesLeft;
    return total == 0 && done == 0 ? " <sprite=0>" : fmt::format(" {} / {}", done, total);
}

// The skip may lead on to the next object, and open that one's hint.
void GeneratorHint::OnSkipped() {
    // The strong reference is taken before the hint goes away, so the skip does not rely on the
    // hint's weak one. Hiding has to precede the skip, or it could close the next object's hint.
    const Ref<GeneratorBehavior> skipped = static_cast<GeneratorBehavior*>(behavior);
    IUserData::current->uiModel()->HideHintView();
    if (skipped) skipped->Skip();
}
