/*
 * Ticks boxes, picks one radio button out of several and slides a switch between two values. A box
 * reports a tap by sending its own checkId through trigger, so one handler in a group can tell its
 * boxes apart. Checkbox keeps no tick of its own: it reads and writes the Toggle it holds, and a
 * ToggleSet can tie several of these together. CheckboxGroup reports through a single callback
 * instead of a signal, and SwitchButton keeps its value as a string.
 */
#pragma once
#include "engine/scene/Controls.h"
#include "engine/scene/Layout.h"
#include "ui/buttons/Buttons.h"

class SignView;

// A box to tick, with its text.
class CheckboxSimple : public UIElementSimple, public IPointerDown, public IPointerUp, public ILayoutPart {
public:
    bool selected() const;
    void SetSelected(bool value);
    void SetLabel(const std::string& text);
    bool interactable() const { return activeSelf; }
    // Stores the flag that interactable() returns; the assignment by itself neither hides nor
    // redraws the box.
    void SetInteractable(bool value) { activeSelf = value; }

    // A press alone does nothing here; what a tap does is left to OnPointerUp.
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

// The same over a toggle, which may belong to a set.
class Checkbox : public LabelButton, public ILayoutPart {
public:
    using LabelButton::Init;
    void Init(const std::string& label) override;
    void Initialize(const std::string& label) { SetLabel(label); }
    // A box without a toggle counts as not ticked.
    bool selected() const { return toggle && toggle->on(); }
    // While there is no toggle the value is dropped, not remembered for later.
    void SetSelected(bool value) {
        if (toggle) toggle->SetOn(value);
    }
    // Goes through SetQuiet where SetSelected uses SetOn; meant for matching the box to data
    // without telling the listeners.
    void SelectWithoutNotify() {
        if (toggle) toggle->SetQuiet(true);
    }
    void DeselectWithoutNotify() {
        if (toggle) toggle->SetQuiet(false);
    }
    // Null while there is no toggle, so test it before adding a listener. It points into the
    // toggle and must not be kept longer than that lives.
    Signal<bool>* onValueChanged() const { return toggle ? &toggle->onChanged : nullptr; }
    // This call and the next two need toggle to be set already.
    bool ToggleEnabled() const { return toggle->enabled(); }
    void SetToggleEnabled(bool value) { toggle->SetEnabled(value); }
    void SetToggleGroup(ToggleSet* toggleGroup) { toggle->SetGroup(toggleGroup); }
    bool interactable() const override { return toggle && toggle->interactable; }
    void SetInteractable(bool value) override;
    void OnCreate() override;
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override { return {108, 108, -1}; }

    Signal<const std::string&> trigger;  // with its id, on and off
    std::string checkId;
    // The leading :: is needed because inside this class Toggle names the method below, which
    // hides the type.
    Ref<::Toggle> toggle;

protected:
    // The base ignores the value and sends only the id, so a listener that needs the state asks
    // selected(). An override that doesn't call this one leaves trigger silent.
    virtual void Toggle(bool) { trigger.Invoke(checkId); }
    virtual Graphic* MakeMark(SceneObject* box);

private:
    void OnToggled(bool value) { Toggle(value); }
    VIEW(Checkbox)
};

// Changes only how the mark is made. That one button excludes another comes from the ToggleSet,
// not from this class.
class RadioButton : public Checkbox {
protected:
    Graphic* MakeMark(SceneObject* box) override;
    VIEW(RadioButton)
};

class RadioButtonWithNotification : public RadioButton {
public:
    void ChangeNotificationVisibility(bool value);
    void OnCreate() override;
    Ref<NotificationCircle> _notificationView;
    VIEW(RadioButtonWithNotification)
};

// Of its buttons one is chosen. Give each its id and text, add them, and set the one to begin with.
class RadioButtonGroup : public InteractiveUIComponent {
public:
    void AddRadioButton(RadioButton* button);
    void SetActiveButton(const std::string& id) { selectedButtonId = id; }  // without a signal, and not to be seen yet
    void SelectActiveButton();
    const std::string& GetActiveButtonId() const { return selectedButtonId; }
    void OnCreate() override;

    Signal<> changeSignal;
    // Despite the name, the id is the key and the button the value. It holds one button for an id
    // and runs in order of ids, not in the order of adding.
    std::map<std::string, Ref<RadioButton>> idByRadioButtons;
    Ref<ToggleSet> toggleGroup;

private:
    void OnButtonSelected(const std::string& id);
    std::string selectedButtonId;
    VIEW(RadioButtonGroup)
};

// Boxes in columns, one for each name.
class CheckboxGroup : public UIComponent {
public:
    void DrawCheckbox(const std::vector<std::string>& names);
    // Does nothing until a callback is set. There is room for one only: setting another replaces
    // it.
    void ChangeSelection(const std::string& id) {
        if (changeSelectionSignal) changeSelectionSignal(id);
    }
    void SetSelection(const std::string& id, bool selected);
    // These four setters only store the layout; they move no box that already stands.
    void RowCount(int value) { _rowCount = value; }
    void ColumnCount(int value) { _columnCount = value; }
    void OffsetX(float value) { _offsetX = value; }
    void OffsetY(float value) { _offsetY = value; }

    std::map<std::string, Ref<Checkbox>> buttons;
    std::function<void(const std::string&)> changeSelectionSignal;

protected:
    // Null here; a subclass supplies the box that belongs to a name.
    virtual Checkbox* CreateCheckbox(const std::string&) { return nullptr; }
    int _rowCount = 5, _columnCount = 1;
    float _offsetX = 200, _offsetY = 40;

private:
    VIEW(CheckboxGroup)
};

class NotificationSettingsCheckbox : public Checkbox {
public:
    float GetLabelWidth() const { return 140; }
    VIEW(NotificationSettingsCheckbox)
};

// One for each kind of notification that the player may switch off: "questNotificationEnabled".
class NotificationCheckboxGroup : public CheckboxGroup {
public:
    // Replaces the base's 5 rows in 1 column by 3 rows in 2 columns: 6 places instead of 5.
    NotificationCheckboxGroup() {
        _rowCount = 3;
        _columnCount = 2;
        _offsetX = 175;
        _offsetY = 40;
    }

protected:
    Checkbox* CreateCheckbox(const std::string& name) override;
    static std::string GetLabel(const std::string& name);

private:
    VIEW(NotificationCheckboxGroup)
};

// A knob that slides between two values.
class SwitchButton : public InteractiveUIComponent, public ILayoutPart {
public:
    using InteractiveUIComponent::Init;
    void Init(const std::string& male, const std::string& female);
    void SetCurrentValue(const std::string& gender);
    const std::string& currentValue() const { return state; }
    void SetNotificationNumber(int maleNum, int femaleNum);
    void OnCreate() override;
    // One step for each of the two values: 2 * 175 = 350.
    LayoutSize MeasureWidth() override { return {2 * step, 2 * step, -1}; }
    LayoutSize MeasureHeight() override { return {84, 84, -1}; }

    Signal<const std::string&> changeStateSignal;
    Ref<UIComponent> button;  // the knob
    Ref<TextField> maleTextField, femaleTextField;
    Ref<NotificationCircle> maleNotification, femaleNotification;

protected:
    void OnMouseClickHandler() override;

private:
    static constexpr float step = 175;
    void SetButtonPositionByValueIndex(int index, bool withTween);
    std::vector<std::string> values;
    std::string state;
    VIEW(SwitchButton)
};
