/*
 * Builds a line of pictures with optional numbers and a caption. ShowCosts, ShowKinds and
 * ShowRandoms turn their models into HintIcon values and pass them to Show, which removes the old
 * pictures, makes new ones and then limits the width, so that a long list breaks into further
 * rows.
 */
#include "features/hud/hints/HintIcons.h"
#include "app/base/Translator.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "engine/graphics/Theme.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(HintIcons, UIComponent, labelTB, iconSize)

static constexpr float widestRow = 680;  // then it goes on in a further one

void HintIcons::OnCreate() {
    UIComponent::OnCreate();
    SetVisible(false);
    // A node that already has a row keeps its own settings.
    if (node->Get<Row>()) return;
    auto* row = node->Add<Row>();
    row->spacing = {16, 8};
    row->align = {0.5f, 0.5f};
    row->breaks = true;
    node->Need<SizeHint>()->least = {0, -1};
    labelTB->SetStyle("tooltip");
}

void HintIcons::Show(const std::string& caption, const std::vector<HintIcon>& icons) {
    for (auto& icon : shown) icon->Destroy();
    shown.clear();
    SetVisible(!icons.empty());
    labelTB->SetVisible(!caption.empty());
    labelTB->SetText(caption);
    TextStyle numbers = theme.Style("tooltip");
    // Numbers grow with the pictures: at an iconSize of 72 they get a size of at least 36, or more
    // if the style has more.
    numbers.size = std::max(numbers.size, iconSize / 2);
    for (const HintIcon& icon : icons) {
        SceneObject* place = SceneObject::Make("icon", node);
        auto* line = place->Add<Row>();
        line->spacing = {8, 0};
        line->align = {0.5f, 0.5f};
        auto* picture = Templates::Make<ImageLoader>("picture", place);
        picture->node->Need<SizeHint>()->preferred = {iconSize, iconSize};
        picture->LoadImage(icon.url).Forget();
        if (!icon.text.empty()) {
            auto* text = Templates::Make<TextField>("text", place);
            text->SetStyle(numbers);
            text->SetText(icon.text);
            if (icon.missing) text->SetColor(Color::Hex(0xFFB39B));
        }
        shown.emplace_back(place);
    }
    auto* size = node->Need<SizeHint>();
    // Drop the limit of an earlier call first, so that the new content is measured and not the old
    // width.
    size->preferred.x = -1;
    // A line that wants 700 is held to 680 and breaks; one that wants 500 keeps its own width.
    if (Layout::Size(node, Across).preferred > widestRow) size->preferred.x = widestRow;
}

// A cost counts as missing only if its delta is negative and there isn't enough of it, so a gain
// is never coloured.
void HintIcons::ShowCosts(const std::string& caption, const Costs& costs) {
    std::vector<HintIcon> icons;
    for (auto& cost : costs)
        icons.push_back(
            {cost->iconURL(), cost->GetAbstractDeltaWithAbbreviation(), cost->delta() < 0 && !cost->isEnough()});
    Show(caption, icons);
}

void HintIcons::ShowKinds(const Costs& costs) {
    std::vector<HintIcon> icons;
    for (auto& cost : costs) icons.push_back({cost->iconURL(), ""});
    Show("", icons);
}

// Choices without a resource are skipped. If none is left, Show hides the whole line, caption
// included.
void HintIcons::ShowRandoms(const Choices& choices) {
    std::vector<HintIcon> icons;
    for (auto& choice : choices)
        if (choice->resource) icons.push_back({choice->resource->iconUrl, ""});
    Show(Translate("ui_chance_to_get") + ":", icons);
}
