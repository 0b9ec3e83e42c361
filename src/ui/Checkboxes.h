#pragma once
#include "engine/Layout.h"
#include "engine/Signal.h"
#include "ui/UIComponent.h"

class SignView;

// A box to tick, with its text.
class CheckboxSimple : public UIElementSimple, public IPointerDown, public IPointerUp, public ILayoutPart {
public:
    bool selected() const;
    void SetSelected(bool value);
    void SetLabel(const std::string& text);
    bool interactable() const { return activeSelf; }
    void SetInteractable(bool value) { activeSelf = value; }

    void OnPointerDown(PointerEvent&) override {}
    void OnPointerUp(PointerEvent& event) override;
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override { return {108, 108, -1}; }

    Signal<const std::string&> trigger;  // with its id, after each tap
    std::string checkId;
    Ref<SignView> imageMark;
    Ref<TextField> textFieldLabel;

private:
    bool activeSelf = true;
    VIEW(CheckboxSimple)
};

// Of its boxes exactly one is ticked after a tap.
class CheckboxSimpleGroup : public Component {
public:
    void OnCreate() override;
    std::vector<Ref<CheckboxSimple>> checkboxes;

private:
    void OnCheckboxTrigger(const std::string& id);
    VIEW(CheckboxSimpleGroup)
};
