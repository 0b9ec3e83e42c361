/*
 * Builds check boxes, radio buttons, their groups and a two-way switch, and reports what the user
 * picks. Where a template has not given the parts a look, OnCreate draws one from plates and
 * signs. A pressed box reports its checkId through trigger, and a group works out from that id
 * what is selected. SelectActiveButton and SetCurrentValue bring the look in line with a value and
 * send no change signal themselves.
 */
#include "ui/controls/Checkboxes.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TextField.h"

PARTS(CheckboxSimple, UIElementSimple, checkId, activeSelf, imageMark, textFieldLabel)
PARTS(CheckboxSimpleGroup, Component, OPTIONAL, checkboxes)
PARTS(Checkbox, LabelButton, checkId, OPTIONAL, toggle)
PARTS(RadioButton, Checkbox)
PARTS(RadioButtonWithNotification, RadioButton, _notificationView)
PARTS(RadioButtonGroup, InteractiveUIComponent, OPTIONAL, toggleGroup)
PARTS(CheckboxGroup, UIComponent, _rowCount, _columnCount, _offsetX, _offsetY)
PARTS(NotificationSettingsCheckbox, Checkbox)
PARTS(NotificationCheckboxGroup, CheckboxGroup)
PARTS(SwitchButton, InteractiveUIComponent, button, maleTextField, femaleTextField, maleNotification,
      femaleNotification)

static constexpr float boxSize = 64, boxGap = 20;

// A box at the left, and the text beside it; the whole of it takes presses.
static SceneObject* AddBox(SceneObject* check, TextField* label, Plate plate) {
    check->Need<Picture>()->SetAlpha(0);
    auto* box = check->AddChild(New<SceneObject>("box"));
    box->SetAnchors({0, 0.5f}, {0, 0.5f});
    box->SetPivot({0, 0.5f});
    box->SetAnchoredPosition({6, 0});
    box->SetSizeDelta({boxSize, boxSize});
    box->Add<PlateView>()->plate = plate;
    box->ToFirst();
    label->node->Fill(boxSize + 6 + boxGap, 0, 0, 0);
    TextStyle style = theme.Style("text");
    style.vertical = VerticalAlign::Middle;
    label->SetStyle(style);
    return box;
}

static void BecomeTick(SignView* mark) {
    mark->node->Fill(2, 2, 2, 2);
    mark->sign = Sign::Tick;
    mark->SetColor(Color::Hex(0x64ae38));
}

static LayoutSize WidthOf(const TextField* label) {
    // A text 200 wide asks for 64 + 6 + 20 + 200 + 4 = 294.
    return {108, boxSize + 6 + boxGap + label->preferredWidth() + 4, -1};
}

void CheckboxSimple::OnCreate() {
    UIElementSimple::OnCreate();
    if (IsPlaced(imageMark->node)) return;  // a template has its own look
    imageMark->node->SetParent(AddBox(node, textFieldLabel, Plate::CheckBox));
    BecomeTick(imageMark);
}

LayoutSize CheckboxSimple::MeasureWidth() { return WidthOf(textFieldLabel); }

// The mark's own enabled flag is the selection, so no second flag has to be kept in step.
bool CheckboxSimple::selected() const { return imageMark->enabled(); }
void CheckboxSimple::SetSelected(bool value) { imageMark->SetEnabled(value); }
void CheckboxSimple::SetLabel(const std::string& text) { textFieldLabel->SetText(text); }

void CheckboxSimple::OnPointerUp(PointerEvent&) {
    if (!activeSelf) return;
    // Flips before it reports. In a CheckboxSimpleGroup the report then sets this box on and the
    // others off, so a press on the selected box does not clear it.
    SetSelected(!selected());
    trigger.Invoke(checkId);
}

void CheckboxSimpleGroup::OnCreate() {
    for (auto& box : checkboxes) box->trigger.Add(this, &CheckboxSimpleGroup::OnCheckboxTrigger);
}

void CheckboxSimpleGroup::OnCheckboxTrigger(const std::string& id) {
    // SetSelected only switches the mark and does not trigger, so this cannot set itself off
    // again. Boxes that share an id are selected together.
    for (auto& box : checkboxes) box->SetSelected(box->checkId == id);
}

// Over a toggle

void Checkbox::OnCreate() {
    if (!toggle) toggle = node->Need<::Toggle>();
    // This has to be asked before AddBox, which puts a Picture on the node itself.
    if (!background && !node->Get<Graphic>()) {
        SceneObject* box = AddBox(node, labelTB, Plate::CheckBox);
        if (!toggle->mark) toggle->mark = MakeMark(box);
        // The mark may be new, so the present state is set again to make it agree. OnToggled joins
        // onChanged only below and does not hear of this.
        toggle->SetQuiet(toggle->on());
    }
    LabelButton::OnCreate();
    toggle->onChanged.Add(this, &Checkbox::OnToggled);
}

Graphic* Checkbox::MakeMark(SceneObject* box) {
    auto* tick = SceneObject::Make("mark", box)->Add<SignView>();
    BecomeTick(tick);
    return tick;
}

// A dot on a round plate.
Graphic* RadioButton::MakeMark(SceneObject* box) {
    box->Get<PlateView>()->plate = Plate::QuietButton;
    auto* dot = SceneObject::Make("mark", box)->Add<PlateView>();
    dot->plate = Plate::GoodBadge;
    dot->node->SetSizeDelta({30, 30});
    dot->node->SetAnchoredPosition({0, 4});
    return dot;
}

void Checkbox::Init(const std::string& label) {
    LabelButton::Init(label);
    SetLabel(label);
}

void Checkbox::SetInteractable(bool value) {
    // The toggle takes the place of LabelButton's own handling; before there is one, the call does
    // nothing and is not remembered.
    if (!toggle) return;
    toggle->interactable = value;
    node->Need<FadeGroup>()->SetAlpha(value ? 1 : 0.5f);
}

LayoutSize Checkbox::MeasureWidth() { return WidthOf(labelTB); }

void RadioButtonWithNotification::OnCreate() {
    RadioButton::OnCreate();
    if (IsPlaced(_notificationView->node)) return;
    SceneObject* badge = _notificationView->node;
    badge->SetAnchors({0, 0.5f}, {0, 0.5f});
    badge->SetAnchoredPosition({boxSize, boxSize / 2});
    badge->SetSizeDelta({44, 44});
}
void RadioButtonWithNotification::ChangeNotificationVisibility(bool value) {
    value ? _notificationView->Show() : _notificationView->Hide();
}

void RadioButtonGroup::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!toggleGroup) toggleGroup = node->Need<ToggleSet>();
}

void RadioButtonGroup::AddRadioButton(RadioButton* button) {
    // The id is the key, so checkId must be set before this call and be unique in the group: a
    // second button with the same id takes the first one's place in the map.
    idByRadioButtons[button->checkId] = button;
    button->SetToggleGroup(toggleGroup);
    button->trigger.Add(this, &RadioButtonGroup::OnButtonSelected);
}

void RadioButtonGroup::OnButtonSelected(const std::string& id) {
    // With A selected and B pressed, A's report must come first: it is dropped as the current id,
    // then B is taken. The other way round would end on A.
    if (id == selectedButtonId) return;  // also of the one that goes off
    selectedButtonId = id;
    changeSignal.Invoke();
}

void RadioButtonGroup::SelectActiveButton() {
    for (auto& [id, button] : idByRadioButtons)
        id == selectedButtonId ? button->SelectWithoutNotify() : button->DeselectWithoutNotify();
}

void CheckboxGroup::DrawCheckbox(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        Checkbox* box = CreateCheckbox(name);
        if (!box) continue;
        // The cell follows from how many boxes there are, so a second call goes on where the first
        // ended, and a name that yields no box leaves no gap.
        const int at = static_cast<int>(buttons.size());
        box->checkId = name;
        box->node->SetParent(node, true);
        box->node->SetAnchors({0, 1}, {0, 1});
        box->node->SetPivot({0, 1});
        box->node->SetScale(1);
        // Fills downwards, then across: with a _rowCount of 3, box 4 goes to column 1 and row 1,
        // at x _offsetX and y -_offsetY. The max keeps a count of 0 from dividing by zero.
        box->node->SetAnchoredPosition({static_cast<float>(at / std::max(1, _rowCount)) * _offsetX,
                                        -static_cast<float>(at % std::max(1, _rowCount)) * _offsetY});
        box->trigger.Add(this, &CheckboxGroup::ChangeSelection);
        buttons[name] = box;
    }
}

void CheckboxGroup::SetSelection(const std::string& id, bool selected) {
    if (auto found = buttons.find(id); found != buttons.end() && found->second) found->second->SetSelected(selected);
}

std::string NotificationCheckboxGroup::GetLabel(const std::string& name) {
    // A name such as "friendNotificationEnabled" gives "Friend". Without that word find returns
    // npos, and substr keeps the whole name.
    std::string label = name.substr(0, name.find("NotificationEnabled"));
    if (!label.empty() && label[0] >= 'a' && label[0] <= 'z') label[0] = static_cast<char>(label[0] - 32);
    return label;
}

Checkbox* NotificationCheckboxGroup::CreateCheckbox(const std::string& name) {
    auto* box = Templates::Make<NotificationSettingsCheckbox>(name, node);
    box->node->SetSizeDelta({_offsetX, std::max(_offsetY, 40.f)});
    box->Init(GetLabel(name));
    return box;
}

// The switch

void SwitchButton::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!node->Get<Graphic>()) node->Add<PlateView>()->plate = Plate::Pill;
    if (IsPlaced(button->node)) return;
    auto half = [](SceneObject* part, float at, float width) {
        part->SetAnchors({0, 0}, {0, 1});
        part->SetPivot({0, 0.5f});
        part->SetAnchoredPosition({at, 0});
        part->SetSizeDelta({width, 0});
    };
    half(button->node, 0, step);
    button->node->ToFirst();
    auto* plate = button->node->Need<PlateView>();
    plate->plate = Plate::PlainButton;
    plate->hitTarget = false;
    int i = 0;
    for (auto& text : {maleTextField, femaleTextField}) {
        // Each text keeps 8 free on both sides of its half: the second starts at step + 8 and is
        // step - 16 wide.
        half(text->node, static_cast<float>(i++) * step + 8, step - 16);
        TextStyle style = theme.Style("text");
        style.align = Align::Center;
        style.vertical = VerticalAlign::Middle;
        style.wrap = false;
        style.smallest = 22;
        text->SetStyle(style);
    }
    i = 0;
    for (auto& badge : {maleNotification, femaleNotification}) {
        badge->node->SetAnchors({0, 1}, {0, 1});
        // The count runs from 1 here, so each badge sits 16 short of the right end of its half.
        badge->node->SetAnchoredPosition({static_cast<float>(++i) * step - 16, -4});
        badge->node->SetSizeDelta({44, 44});
    }
}

void SwitchButton::Init(const std::string& male, const std::string& female) {
    // The order is also that of the places: the first value is index 0, at the left.
    values = {male, female};
    maleTextField->SetText(Translate("ui_category_" + male));
    femaleTextField->SetText(Translate("ui_category_" + female));
}

void SwitchButton::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    if (values.empty()) return;
    auto found = std::ranges::find(values, state);
    // A state not in values and the last value both lead to 0, the others to the next one: of two
    // values the first goes to 1 and the second back to 0.
    const size_t next =
        found == values.end() || found + 1 == values.end() ? 0 : static_cast<size_t>(found - values.begin()) + 1;
    SetButtonPositionByValueIndex(static_cast<int>(next), true);
    state = values[next];
    changeStateSignal.Invoke(state);
}

void SwitchButton::SetButtonPositionByValueIndex(int index, bool withTween) {
    const float x = static_cast<float>(index) * step;
    // A slide still running would go on moving the button after its new place is set.
    Tween::KillAll(button->node);
    if (withTween) Animate::MoveX(button->node, x, 0.2f, Space::Anchored);
    else button->node->SetAnchoredPosition({x, button->node->anchoredPosition().y});
}

void SwitchButton::SetCurrentValue(const std::string& gender) {
    auto found = std::ranges::find(values, gender);
    // Nothing is found either while values is empty; state and place then stay as they were.
    if (found == values.end()) return Logger::LogError("Gender `" + gender + "` is not supported.");
    SetButtonPositionByValueIndex(static_cast<int>(found - values.begin()), false);
    state = gender;
}

void SwitchButton::SetNotificationNumber(int maleNum, int femaleNum) {
    maleNotification->SetNotificationNumber(maleNum);
    femaleNotification->SetNotificationNumber(femaleNum);
}
