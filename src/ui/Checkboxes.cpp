/*
 * Draws a checkbox, flips it on release and tells its listeners, and lets a group keep one box
 * ticked. The tick's enabled state is the only record of the choice.
 */
#include "ui/Checkboxes.h"
#include "engine/Canvas.h"
#include "engine/Parts.h"
#include "ui/TextField.h"

PARTS(CheckboxSimple, UIElementSimple, checkId, activeSelf, imageMark, textFieldLabel)
PARTS(CheckboxSimpleGroup, Component, OPTIONAL, checkboxes)

static constexpr float boxSize = 64, gap = 20;

void CheckboxSimple::OnCreate() {
    UIElementSimple::OnCreate();
    // Anything but the default place means that a template arranged the box.
    if (imageMark->node->place() != SceneObject::Place()) return;  // a template has its own look
    node->Need<Picture>()->SetAlpha(0);                            // the whole of it takes presses
    auto* box = node->AddChild(New<SceneObject>("box"));
    box->SetAnchors({0, 0.5f}, {0, 0.5f});
    box->SetPivot({0, 0.5f});
    box->SetAnchoredPosition({6, 0});
    box->SetSizeDelta({boxSize, boxSize});
    box->Add<PlateView>()->plate = Plate::CheckBox;
    box->ToFirst();
    SceneObject* mark = imageMark->node;
    mark->SetParent(box);
    mark->Fill(2, 2, 2, 2);
    imageMark->sign = Sign::Tick;
    imageMark->SetColor(Color::Hex(0x64ae38));
    textFieldLabel->node->Fill(boxSize + 6 + gap, 0, 0, 0);
    TextStyle style = theme.Style("text");
    style.vertical = VerticalAlign::Middle;
    textFieldLabel->SetStyle(style);
}

// At least 108 wide. A text of 100 asks for 64 + 6 + 20 + 100 + 4 = 194.
LayoutSize CheckboxSimple::MeasureWidth() { return {108, boxSize + 6 + gap + textFieldLabel->preferredWidth() + 4, -1}; }

bool CheckboxSimple::selected() const { return imageMark->enabled(); }
void CheckboxSimple::SetSelected(bool value) { imageMark->SetEnabled(value); }
void CheckboxSimple::SetLabel(const std::string& text) { textFieldLabel->SetText(text); }

void CheckboxSimple::OnPointerUp(PointerEvent&) {
    if (!activeSelf) return;
    // Flipped before the trigger, so listeners read the new state and may overrule it.
    SetSelected(!selected());
    trigger.Invoke(checkId);
}

void CheckboxSimpleGroup::OnCreate() {
    for (auto& box : checkboxes) box->trigger.Add(this, &CheckboxSimpleGroup::OnCheckboxTrigger);
}

void CheckboxSimpleGroup::OnCheckboxTrigger(const std::string& id) {
    // The tapped box may just have unticked itself; comparing ids ticks it again. Boxes with equal
    // ids would be ticked together.
    for (auto& box : checkboxes) box->SetSelected(box->checkId == id);
}
