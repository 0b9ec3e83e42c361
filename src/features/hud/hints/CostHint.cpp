/*
 * Fills the lines of an object's hint that tell what it gives, what it costs and when it is done.
 * Data goes into a decorator, and the wish to show it goes through CheckShowAccess. The decorator
 * appears only when it is filled as well, so asking to show an empty line does nothing.
 * ResultProductionHint builds on the other two and lets the result and the timer take turns.
 */
#include "features/hud/hints/CostHint.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(ResultHint, ObjectHintBase, resultField)
PARTS(CostHint, ResultHint, costField, useRandomsField, OPTIONAL, amountText)
PARTS(ResultProductionHint, CostHint, rechargeTimerField, resourceAmount, OPTIONAL, SHORT, guaranteedReward,
      guaranteedIcon)
TEMPLATE(ResultProductionHint, "Prefabs/Hints/ObjectHint")

void ResultHint::SetProgressWithLabel(int numerator, int denominator, const std::string& label,
                                      const std::string& description, const std::string& iconUrl) {
    resultField->resourceHint->SetProgressProperties(numerator, denominator, label, description, iconUrl);
    // resourceHint is written to directly, so the decorator has to be told that it now has
    // content; otherwise it stays hidden.
    resultField->SetFilled(true);
}

void ResultHint::SetResultVisibility(bool value) { resultField->SetVisible(CheckShowAccess(value)); }

void CostHint::SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& choices) {
    useRandomsField->SetRandomChoices(choices);
    useRandomsField->SetLabelText(Translate("ui_chance_to_get") + ":");
    // The field still stays hidden if no choice has a resource, for then it isn't filled.
    useRandomsField->SetVisible(CheckShowAccess(true));
}

void CostHint::SetCosts(const std::vector<Ref<CostModel>>& costs) {
    costField->SetCosts(costs);
    // With an empty list the field is unfilled and stays hidden in spite of this.
    ShowCost(true);
}

void CostHint::ShowCost(bool value) { costField->SetVisible(CheckShowAccess(value)); }

void CostHint::SetResourceAmount(int amount) {
    // The text is optional in the prefab, hence the check. An amount of 5 reads "x5".
    if (amountText) amountText->SetText("x" + std::to_string(amount));
}

void ResultProductionHint::OnCreate() {
    CostHint::OnCreate();
    // Hidden until SetGuaranteedResource has something to put there.
    if (guaranteedReward) guaranteedReward->SetVisible(false);
}

void ResultProductionHint::SetTimer(BaseTimer* timer, const std::string& label) {
    // The label goes first: it is only stored here, and SetTimer then draws it together with the
    // time.
    rechargeTimerField->SetLabel(label);
    rechargeTimerField->SetTimer(timer);
    ShowTimer(CheckShowAccess(true));
}

void ResultProductionHint::SetStaticTimerText(const std::string& text) {
    rechargeTimerField->SetStaticText(text);
    ShowTimer(CheckShowAccess(true));
}

// Takes the value as it is; the callers in this class pass it through CheckShowAccess first.
void ResultProductionHint::ShowTimer(bool value) { rechargeTimerField->SetVisible(value); }

// True shows the result and hides the timer, false does the reverse. The cost is asked for in both
// cases.
void ResultProductionHint::SetResultVisibility(bool value) {
    ShowCost(true);
    ResultHint::SetResultVisibility(value);
    ShowTimer(CheckShowAccess(!value));
}

void ResultProductionHint::SetStorageResourceAmount(int amount) {
    resourceAmount->SetText(Translate("ui_hint_storage_resource_amount") + ": " + std::to_string(amount));
}

void ResultProductionHint::SetGuaranteedResource(const std::string& iconUrl, int amount) {
    if (guaranteedReward) guaranteedReward->SetVisible(CheckShowAccess(true));
    if (guaranteedIcon) guaranteedIcon->LoadImage(iconUrl).Forget();
    SetResourceAmount(amount);
}

void ResultProductionHint::ShowAccumulativeResult(int amount, int capacity, const std::string& name,
                                                  const std::string& iconUrl) {
    // An amount of 3 and a capacity of 10 give "3/10". As the label is empty, the text sits on the
    // picture if there are both a name and a picture.
    const std::string value = std::to_string(amount) + "/" + std::to_string(capacity);
    resultField->resourceHint->SetResultProperties(value, "", name, iconUrl);
    resultField->SetFilled(true);
    resultField->SetVisible(CheckShowAccess(true));
}
