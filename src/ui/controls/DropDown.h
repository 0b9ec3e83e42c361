#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Layout.h"
#include "ui/UIComponent.h"

// The options of a drop-down. Its list opens over everything else, below its object or above it, and closes at a choice
// or a press elsewhere.
class OptionList : public Component {
public:
    void SetValue(int index);  // raises onValueChanged when it changes
    int value() const { return _value; }
    void Show();
    void Hide();
    bool shown() const { return _list; }
    void OnDisable() override { Hide(); }

    std::vector<std::string> options;
    Signal<int> onValueChanged;
    Signal<> onHidden;

private:
    void Choose(int index);
    int _value = -1;
    Ref<SceneObject> _list;
    VIEW(OptionList)
};

struct DropDownTFData {
    std::string text;
    bool editable = false;
};

// Shows one of several texts, and all of them when it is pressed.
class DropDown : public InteractiveUIComponent, public ILayoutPart {
public:
    virtual std::string headFieldText() const;
    virtual void SetHeadFieldText(const std::string& value);
    void Init() override;
    void SetData(std::vector<DropDownTFData> list) { data = std::move(list); }
    void DrawList();
    void SelectFirstItem();
    bool SelectTitle(const std::string& title);  // false: there is none
    void ShowList();
    void HideList();
    void Clear();
    void OnCreate() override;
    LayoutSize MeasureWidth() override { return {260, 380, -1}; }
    LayoutSize MeasureHeight() override { return {96, 96, -1}; }

    Signal<> changeTitleSignal;
    Signal<bool> changeStateSignal;  // its list has opened or closed
    Ref<TextField> headField;
    Ref<OptionList> dropdown;
    std::vector<DropDownTFData> data;
    bool isListShowed = false;

protected:
    virtual void CreateHeadField() {}
    void OnMouseClickHandler() override;

private:
    void DropdownValueChangedHandler(int index);
    void DispatchChangeState() { changeStateSignal.Invoke(isListShowed); }
    void OnListHidden();
    std::string _selectedItem;
    VIEW(DropDown)
};
