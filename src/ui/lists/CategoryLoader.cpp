/*
 * Shows a row of category buttons with one chosen. SetCategories stores the list, and Init must
 * follow to replace the buttons; until then the old ones stay, so drawn records the category
 * behind each button, index by index. A tap goes through SelectItemHandler to changeSignal, which
 * CategoryLoader hears from its inner list.
 */
#include "ui/lists/CategoryLoader.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(CategoryListView, UIComponent)
PARTS(CategoryLoader, UIComponent, itemsList, OPTIONAL, activeName)

void CategoryListView::OnCreate() {
    UIComponent::OnCreate();
    if (node->Get<LayoutGroup>()) return;
    auto* row = node->Add<Row>();
    row->spacing = {14, 0};
    row->align = {0, 0};
    row->control = {0, 0};
}

void CategoryListView::SetCategories(Categories value) {
    // The order doesn't matter here. Other tabs drop the active one, so that the next
    // DrawCategories chooses the first.
    const bool same = value.size() == _categories.size() && std::ranges::all_of(value, [this](auto& one) {
                          return std::ranges::count(_categories, one) > 0;
                      });
    if (!_categories.empty() && !same) activeCategory = nullptr;
    _categories = std::move(value);
}

void CategoryListView::Init() {
    RemoveCategories();
    DrawCategories();
}

void CategoryListView::RemoveCategories() {
    drawn.clear();
    // The members are emptied before the buttons go, and buttons no longer alive are skipped.
    for (auto& button : std::exchange(buttons, {})) {
        if (!Alive(button.get())) continue;
        button->OnButtonClickSignal.RemoveAll();
        button->SetVisible(false);
        button->node->Destroy();
    }
}

void CategoryListView::DrawCategories() {
    for (auto& category : _categories) {
        CategoryButton* button = category->GetButton();
        button->node->SetParent(node);
        if (!IsPlaced(button->node)) button->node->SetSizeDelta({124, 92});
        auto* wish = button->node->Need<SizeHint>();  // for a row that shares its width among them
        // A tab of 124 asks for 124 and may shrink to 64; one narrower than 64 has its own width
        // as the least.
        wish->preferred.x = button->node->size().x;
        wish->least.x = std::min(wish->preferred.x, 64.f);
        if (category->GetButtonOffsetX() > 0)
            button->node->SetX(button->node->position().x + category->GetButtonOffsetX());
        if (revertDepthOrdering()) button->node->ToFirst();
        button->OnButtonClickSignal.Add(this, [this, tab = category.get()] { SelectItemHandler(tab, true); });
        buttons.emplace_back(button);
        drawn.push_back(category);
    }
    // The first choice is made with notify false, so changeSignal isn't sent for it. If changes
    // are blocked, no tab becomes active here.
    if (!activeCategory && !_categories.empty()) SelectItemHandler(_categories.front(), false);
    else UpdateActiveButton();
}

bool CategoryListView::revertDepthOrdering() const {
    auto* line = node->Get<LineGroup>();
    return line && line->reversed;
}
void CategoryListView::SetRevertDepthOrdering(bool value) {
    if (auto* line = node->Get<LineGroup>()) line->reversed = value;
}

void CategoryListView::SelectItemHandler(CategoryModelBase* target, bool notify) {
    if (target == activeCategory || IsCategoryChangeBlocked) return;
    activeCategory = target;
    UpdateActiveButton();
    // Sent last, so listeners find the new tab active and its button down.
    if (notify) changeSignal.Invoke(target);
}

void CategoryListView::UpdateActiveButton() {
    if (!activeCategory) return;
    const bool known = std::ranges::count(drawn, activeCategory) > 0;  // else the buttons stand for new tabs, by name
    for (size_t i = 0; i < buttons.size(); ++i) {
        if (known ? drawn[i] == activeCategory : drawn[i]->name() == activeCategory->name()) buttons[i]->SetStateDown();
        else buttons[i]->SetStateUp();
    }
    if (activeName) activeName->SetText(activeCategory->GetButtonName());
}

// Neither sends changeSignal nor heeds IsCategoryChangeBlocked; an unknown name leaves the active
// tab as it was.
void CategoryListView::SetActiveCategory(const std::string& name) {
    for (auto& category : _categories)
        if (category->name() == name) activeCategory = category;
    UpdateActiveButton();
}

CategoryButton* CategoryListView::GetCategoryButton(const std::string& categoryName) const {
    // Looks at the names of the buttons' nodes, not of the categories; null without a match.
    auto found = std::ranges::find_if(buttons, [&](auto& button) { return button->node->name == categoryName; });
    return found == buttons.end() ? nullptr : found->get();
}

void CategoryLoader::OnCreate() {
    UIComponent::OnCreate();
    // it takes the room that the buttons need
    if (!IsPlaced(itemsList->node) && !node->Get<LayoutGroup>()) node->Add<Row>()->align = {0, 0};
    // From here on UpdateActiveButton in the list writes the chosen tab's name into this field;
    // without the optional part that step is skipped.
    itemsList->activeName = activeName;
    itemsList->changeSignal.Add(this, &CategoryLoader::SelectItemHandler);
}
