/*
 * Shows one chosen text in a head field and opens a list of options that is built anew by Show and
 * destroyed by Hide. A choice sets the index in OptionList; its onValueChanged reaches
 * DropdownValueChangedHandler, which copies the option's text to the head field and raises
 * changeTitleSignal. Closing comes back through onHidden, so isListShowed also follows a press
 * beside the list. DrawList appends to the options, so Clear has to come first when the data is
 * replaced.
 */
#include "ui/controls/DropDown.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"
#include "engine/scene/ScrollArea.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(OptionList, Component, options)
PARTS(DropDown, InteractiveUIComponent, headField, OPTIONAL, dropdown)

static constexpr float rowHeight = 92;
static constexpr size_t mostRows = 5;

// The index is stored unchecked, -1 meaning no choice. It is stored before the signal goes out, so
// a handler that reads value() gets the new one.
void OptionList::SetValue(int index) {
    if (index == _value) return;
    _value = index;
    onValueChanged.Invoke(index);
}

// The list closes first, so onHidden comes before onValueChanged. Choosing the option that is
// already set closes the list and raises nothing more.
void OptionList::Choose(int index) {
    Hide();
    SetValue(index);
}

void OptionList::Show() {
    Canvas* canvas = Canvas::Of(node);
    if (_list || !canvas || options.empty()) return;
    _list = SceneObject::Make("options", canvas->node);
    _list->Fill();
    // The invisible picture covers the whole canvas, so that a press beside the panel lands on
    // this button and closes the list.
    _list->Add<Picture>()->SetAlpha(0);
    _list->Add<Button>()->onClick.Add(this, &OptionList::Hide);

    // The panel will hang on the canvas, so the corners of this object are taken through world
    // space into the canvas's own coordinates.
    const Vec2 low = canvas->node->ToLocal(node->worldRect().low()),
               high = canvas->node->ToLocal(node->worldRect().high());
    const Rect head{low.x, low.y, high.x - low.x, high.y - low.y}, whole = canvas->node->rect();
    // Three options give 3 * 92 + 24 = 300, eight are held at five rows and give 484. The 24 are
    // the view's insets of 12 above and below.
    const float height = static_cast<float>(std::min(options.size(), mostRows)) * rowHeight + 24;
    // Y grows upwards. The list goes below if it fits there or if there is more room than above.
    // On a canvas from 0 to 1080 with the head from 200 to 296, a height of 484 does not fit
    // below, and 200 is less than 784, so it opens above.
    const bool below = head.y - height - 8 >= whole.y || head.y - whole.y > whole.top() - head.top();
    SceneObject* panel = SceneObject::Make("panel", _list);
    panel->SetAnchors({0, 0}, {0, 0});
    panel->SetPivot({0, below ? 1.f : 0.f});
    panel->SetSizeDelta({head.width, height});
    panel->SetAnchoredPosition({head.x - whole.x, (below ? head.y - 8 : head.top() + 8) - whole.y});
    panel->Add<PlateView>()->plate = Plate::Card;

    SceneObject* view = SceneObject::Make("view", panel);
    view->Fill(8, 12, 8, 12);
    view->Add<ClipMask>();
    SceneObject* content = SceneObject::Make("content", view);
    content->SetAnchors({0, 1}, {1, 1});
    content->SetPivot({0.5f, 1});
    // As high as all the rows together; what exceeds the view is clipped and reached by scrolling.
    content->SetSizeDelta({0, static_cast<float>(options.size()) * rowHeight});
    SceneObject* chosen = nullptr;
    for (size_t i = 0; i < options.size(); ++i) {
        SceneObject* row = SceneObject::Make("option", content);
        row->SetAnchors({0, 1}, {1, 1});
        row->SetPivot({0.5f, 1});
        row->SetAnchoredPosition({0, -static_cast<float>(i) * rowHeight});
        row->SetSizeDelta({-8, rowHeight - 8});
        auto* plate = row->Add<PlateView>();
        plate->plate = Plate::Tab;
        if (static_cast<int>(i) == _value) {
            plate->state = PlateState::Chosen;
            chosen = row;
        }
        auto* label = SceneObject::Make("text", row)->Add<RichLabel>();
        label->node->Fill(24, 4, 24, 4);
        // Leaves the press to the row's button.
        label->hitTarget = false;
        TextStyle style = theme.Style("text");
        style.vertical = VerticalAlign::Middle;
        style.wrap = false;
        style.smallest = 24;
        label->SetStyle(style);
        label->SetText(options[i]);
        row->Add<Button>()->onClick.Add(this, [this, i] { Choose(static_cast<int>(i)); });
    }
    auto* area = view->Add<ScrollArea>();
    area->content = content;
    if (chosen) area->Show(chosen);
}

void OptionList::Hide() {
    if (!_list) return;
    // The member is emptied before anything else happens, so a nested Hide returns at once and
    // shown() is already false for the handlers of onHidden.
    Ref<SceneObject> list = std::exchange(_list, nullptr);
    list->SetActive(false);
    list->Destroy();
    onHidden.Invoke();
}

void DropDown::OnCreate() {
    InteractiveUIComponent::OnCreate();
    if (!dropdown) dropdown = node->Need<OptionList>();
    dropdown->onValueChanged.Add(this, &DropDown::DropdownValueChangedHandler);
    dropdown->onHidden.Add(this, &DropDown::OnListHidden);
    if (!node->Get<Graphic>()) {
        auto* plate = node->Add<PlateView>();
        plate->plate = Plate::QuietButton;
        plate->leastTouch = 108;
    }
    if (IsPlaced(headField->node)) return;
    // The inset of 84 on the right keeps the text clear of the arrow.
    headField->node->Fill(28, 16, 84, 4);
    TextStyle style = theme.Style("text");
    style.vertical = VerticalAlign::Middle;
    style.wrap = false;
    style.smallest = 24;
    headField->SetStyle(style);
    auto* arrow = SceneObject::Make("arrow", node)->Add<SignView>();
    arrow->sign = Sign::Down;
    arrow->hitTarget = false;
    arrow->SetColor(style.color);
    arrow->node->SetAnchors({1, 0.5f}, {1, 0.5f});
    arrow->node->SetAnchoredPosition({-50, 6});
    arrow->node->SetSizeDelta({40, 40});
}

void DropDown::Init() {
    InteractiveUIComponent::Init();
    CreateHeadField();
}

std::string DropDown::headFieldText() const { return headField->text(); }
void DropDown::SetHeadFieldText(const std::string& value) { headField->SetText(value); }

void DropDown::DrawList() {
    for (const DropDownTFData& one : data) {
        dropdown->options.push_back(one.text);
        // The entry that matches the head field becomes the chosen one; among equal texts the last
        // wins. It is already in the options when SetValue runs, and since the texts agree the
        // handler raises no changeTitleSignal.
        if (one.text != headFieldText()) continue;
        dropdown->SetValue(static_cast<int>(dropdown->options.size()) - 1);
        _selectedItem = one.text;
    }
}

void DropDown::SelectFirstItem() {
    if (dropdown->options.empty()) return;
    dropdown->SetValue(0);
    // Needed when the index was 0 already: SetValue is silent then and the handler does not write
    // the text.
    SetHeadFieldText(dropdown->options[0]);
}

bool DropDown::SelectTitle(const std::string& title) {
    auto found = std::ranges::find(dropdown->options, title);
    if (found == dropdown->options.end()) return false;
    dropdown->SetValue(static_cast<int>(found - dropdown->options.begin()));
    return true;
}

void DropDown::DropdownValueChangedHandler(int index) {
    // Clear sends -1 through here; the head field keeps its text then.
    if (index < 0 || index >= static_cast<int>(dropdown->options.size())) return;
    _selectedItem = dropdown->options[static_cast<size_t>(index)];
    if (headFieldText() == _selectedItem) return;
    SetHeadFieldText(_selectedItem);
    changeTitleSignal.Invoke();
}

void DropDown::OnMouseClickHandler() {
    InteractiveUIComponent::OnMouseClickHandler();
    isListShowed ? HideList() : ShowList();
}

void DropDown::ShowList() {
    isListShowed = true;
    dropdown->Show();
    DispatchChangeState();
}

void DropDown::HideList() {
    // Hide raises onHidden, which leads to OnListHidden. With no list open, as after ShowList
    // without options, it is called directly so that the flag still falls.
    if (dropdown->shown()) return dropdown->Hide();
    OnListHidden();
}

void DropDown::OnListHidden() {
    isListShowed = false;
    DispatchChangeState();
}

void DropDown::Clear() {
    _selectedItem.clear();
    dropdown->options.clear();
    // With the index at -1, a later SetValue(0) counts as a change again.
    dropdown->SetValue(-1);
}
