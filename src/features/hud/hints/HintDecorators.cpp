/*
 * Fills the lines of a hint and works out whether they can be seen. Setters pass their data to a
 * child component and mark the line as filled; the base shows it only if it is filled and its
 * owner allows it, so the two can come in either order. Timer lines subscribe through Follow and
 * redraw in UpdateText at each tick. Cost lines make their renderer on first use, and the
 * character lines turn models into names or pictures for the text and icon lines they derive from.
 */
#include "features/hud/hints/HintDecorators.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/HintCostLoader.h"
#include "foundation/Logger.h"
#include "ui/controls/TextField.h"
#include "ui/hints/Hints.h"
#include "ui/lists/IconLoader.h"
#include "world/characters/CharacterModel.h"

PARTS(HintDecoratorBase, UIComponent)
PARTS(TextHintDecorator, HintDecoratorBase, labelTB)
PARTS(TextTimerHintDecorator, TextHintDecorator)
PARTS(TimerHintDecorator, HintDecoratorBase, resourceContainer)
PARTS(CharacterHintDecorator, TextHintDecorator)
PARTS(IconListHintDecorator, HintDecoratorBase, iconsLoader)
PARTS(CharacterIconHintDecorator, IconListHintDecorator)
PARTS(CostHintDecorator, HintDecoratorBase)
PARTS(TextCostHintDecorator, CostHintDecorator)
PARTS(ResultHintDecorator, HintDecoratorBase, resourceHint)
PARTS(RewardHintDecorator, HintDecoratorBase, rewards)
PARTS(UseRandomHintDecorator, HintDecoratorBase, useRandomHint)
PARTS(QueueFactoryResultHintDecorator, HintDecoratorBase, resultRenderer)

void HintDecoratorBase::OnCreate() {
    UIComponent::OnCreate();
    // The line starts hidden, whatever its owner allows, until a setter fills it.
    SetFilled(false);
    // A node that already has a layout keeps it; otherwise a centred column is added.
    if (node->Get<LayoutGroup>()) return;
    node->Add<Column>()->align = {0.5f, 0.5f};
}

void HintDecoratorBase::SetVisible(bool value) {
    // Remembered even while the line is empty: after SetVisible(true) on an unfilled line,
    // SetFilled(true) is enough to make it appear.
    mayBeSeen = value;
    UIComponent::SetVisible(mayBeSeen && filled);
}

void HintDecoratorBase::SetFilled(bool value) {
    filled = value;
    // Calls the base version by name, since the override would overwrite mayBeSeen.
    UIComponent::SetVisible(mayBeSeen && filled);
}

void HintDecoratorBase::Follow(BaseTimer* value) {
    // Leave the old timer first, or its ticks would go on redrawing this line. This also keeps a
    // single subscription when the same timer is given twice.
    if (timer) timer->tickSignal.Remove(this, &HintDecoratorBase::UpdateText);
    timer = value;
    if (timer) timer->tickSignal.Add(this, &HintDecoratorBase::UpdateText);
    // Draws now instead of waiting for a tick. Without a timer, TextTimerHintDecorator keeps its
    // text and TimerHintDecorator becomes unfilled.
    UpdateText();
}

// Texts

void TextHintDecorator::OnCreate() {
    HintDecoratorBase::OnCreate();
    TextStyle style = theme.Style("tooltip");
    style.align = Align::Center;
    labelTB->SetStyle(style);
}

void TextHintDecorator::SetText(const std::string& text) {
    SetFilled(!text.empty());
    // Timer lines come here at each tick, so a text that is already there isn't wrapped and set
    // again.
    if (text != labelTB->text()) HintBaseView::SetWrapped(labelTB, text);
}

void TextTimerHintDecorator::OnCreate() {
    TextHintDecorator::OnCreate();
    // format has no initial value, so it must point to a method before a timer is followed.
    SetActiveTimeFormat();
}

void TextTimerHintDecorator::SetActiveTimeFormat() { format = &BaseTimer::GetTimeActiveFormat; }
void TextTimerHintDecorator::SetUSTimeFormat() { format = &BaseTimer::GetTimeUSFormat; }

// Only stores the label. It appears with the next text, be it from a tick, SetTimer or
// SetStaticText.
void TextTimerHintDecorator::SetLabel(const std::string& value, Preposition preposition) {
    label = value;
    if (preposition == Preposition::Append) label += Translate("ui_timer_preposition");
}

void TextTimerHintDecorator::SetTimer(BaseTimer* value) {
    // The timer followed so far stays in place; to stop counting, use SetStaticText.
    if (!value) return Logger::LogError("[hint] unable to add null timer to hint");
    Follow(value);
}

void TextTimerHintDecorator::SetStaticText(const std::string& text) {
    // Stop following first, or the next tick would replace the static text.
    Follow(nullptr);
    SetTimeText(text);
}

void TextTimerHintDecorator::UpdateText() {
    if (timer) SetTimeText((timer.get()->*format)());
}
void TextTimerHintDecorator::SetTimeText(const std::string& time) {
    // The label "Ready in" and the time "5m" give "Ready in 5m"; without a label the hourglass
    // stands in for it. The text is never empty, so the line always counts as filled after this.
    SetText((label.empty() ? "⏳" : label) + " " + time);
}

void TimerHintDecorator::SetLabel(const std::string& resource, const std::string& sum, const std::string& prefix,
                                  const std::string& iconUrl) {
    // The space belongs to the name, so that without a name the text starts right at the
    // preposition. In the same way a prefix "+" and a sum "5" give "+ 5", and no prefix gives just
    // "5".
    resourceName = resource.empty() ? "" : resource + " ";
    amount = prefix.empty() ? sum : prefix + " " + sum;
    icon = iconUrl;
    UpdateText();
}

void TimerHintDecorator::SetStaticTimerText(const std::string& resource, const std::string& sum,
                                            const std::string& prefix, const std::string& iconUrl,
                                            const std::string& timerText) {
    SetTimer(nullptr);
    SetLabel(resource, sum, prefix, iconUrl);
    resourceContainer->SetTimerProperties(amount, resourceName + Translate("ui_timer_preposition") + " " + timerText,
                                          icon);
    // This has to come last: SetTimer and SetLabel both run UpdateText, which marks a line without
    // a timer as unfilled.
    SetFilled(true);
}

void TimerHintDecorator::UpdateText() {
    // The line counts as filled just as long as it follows a timer.
    SetFilled(timer);
    if (!timer) return;
    const std::string time = Translate("ui_timer_preposition") + " " + timer->GetTimeUSFormat();
    resourceContainer->SetTimerProperties(amount, resourceName + time, icon);
}

bool TimerHintDecorator::HasTime() const { return timer && timer->running(); }

void CharacterHintDecorator::SetCharacters(const std::vector<Ref<CharacterModel>>& characters,
                                           const std::string& singleHintAlias, const std::string& pluralHintAlias) {
    std::string names;
    for (auto& character : characters) names += (names.empty() ? "" : ", ") + character->GetName();
    if (names.empty()) return SetFilled(false);
    // Two characters give "Rosa, Ben" and the plural words; a single one gives the name and the
    // singular words.
    SetText(names + " " + Translate(characters.size() < 2 ? singleHintAlias : pluralHintAlias));
}

// Pictures

void IconListHintDecorator::SetPlansData(const std::vector<Ref<IRenderableIcon>>& icons) {
    SetFilled(!icons.empty());
    iconsLoader->SetData(icons);
    iconsLoader->DrawItems();
}

void IconListHintDecorator::SetDescriptionText(const std::string& text) { iconsLoader->SetDescriptionText(text); }

void CharacterIconHintDecorator::SetCharacters(const std::vector<Ref<CharacterModel>>& characters) {
    // Builds a new list, because a vector of characters doesn't convert to a vector of icons by
    // itself.
    SetPlansData({characters.begin(), characters.end()});
    std::string text = Translate(characters.size() > 1 ? "ui_are_working" : "ui_is_working");
    // toupper is defined only for values of an unsigned char, and a byte above 127, as in UTF-8
    // text, may be negative as a plain char.
    if (!text.empty()) text[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(text[0])));
    SetDescriptionText(text + ":");
}

HintCostLoader* CostHintDecorator::CreateCostRenderer() {
    return Templates::Create<HintCostLoader>("Prefabs/Hints/HintCostLoader", node);
}
HintCostLoader* TextCostHintDecorator::CreateCostRenderer() {
    return Templates::Create<HintCostLoader>("Prefabs/Hints/WareHintCostLoader", node);
}

void CostHintDecorator::SetCosts(const std::vector<Ref<CostModel>>& costs) {
    // Made at the first costs through a virtual method, so a derived class can choose another
    // template.
    if (!costRenderer) costRenderer = CreateCostRenderer();
    Clear();
    costRenderer->DrawCosts(costs);
    SetFilled(!costs.empty());
}

void CostHintDecorator::Clear() {
    // May be called before there were any costs, when there is no renderer yet.
    if (costRenderer) costRenderer->Clear();
}

void RewardHintDecorator::SetData(const std::vector<Ref<CostModel>>& costs) {
    SetFilled(!costs.empty());
    rewards->SetData(costs);
}

void UseRandomHintDecorator::SetRandomChoices(const std::vector<Ref<RandomSetChoice>>& choices) {
    useRandomHint->SetRandomChoices(choices);
    // The item hides itself when no choice has a resource, so its visibility is read only after
    // the choices are set.
    SetFilled(useRandomHint->visible());
}

void QueueFactoryResultHintDecorator::SetResultProperties(const std::string& value, const std::string& iconUrl) {
    resultRenderer->DrawResults(value, iconUrl);
    SetFilled(true);
}
