/*
 * Draws a list of icons as pictures of one size, next to an optional description. SetData only
 * stores the list; RenderItems replaces the pictures, so it has to follow a change of data.
 */
#include "ui/lists/IconLoader.h"
#include <stdexcept>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(IconLoader, UIComponent, cellSize, OPTIONAL, descriptionTF)
PARTS(PortraitIconLoader, IconLoader)

static constexpr float widestIconRow = 680;  // then it goes on in a further one

void IconLoader::OnCreate() {
    UIComponent::OnCreate();
    if (auto* grid = node->Get<Grid>()) cellSize = grid->cellSize;
    if (node->Get<LayoutGroup>()) return;
    auto* row = node->Add<Row>();
    row->spacing = {8, 8};
    row->align = {0.5f, 0.5f};
    row->breaks = true;
}

void IconLoader::SetData(std::vector<Ref<IRenderableIcon>> value) {
    _data = std::move(value);
    AfterDataSet();
}

void IconLoader::RenderItems() {
    // The loop runs over a copy, since destroying a child may change the node's own list.
    for (auto& child : std::vector(node->children())) {
        if (descriptionTF && child.get() == descriptionTF->node) continue;
        child->SetActive(false);
        child->Destroy();
    }
    for (auto& item : _data) {
        // By now the old pictures are gone and those before the null entry are made.
        if (!item) throw std::invalid_argument("IconLoader. Render item error. Data must implement IRenderableIcon");
        auto* picture = Templates::Make<ImageLoader>("icon", node);
        picture->node->SetSizeDelta(cellSize);
        picture->node->Need<SizeHint>()->preferred = cellSize;
        picture->LoadImage(GetIconUrl(item)).Forget();
    }
    auto* size = node->Need<SizeHint>();
    // An earlier limit is lifted first, so that the full width is measured. Nine cells of 72 with
    // gaps of 8 take 712 and are held to 680; eight take 632 and are not.
    size->preferred.x = -1;
    if (Layout::Size(node, Across).preferred > widestIconRow) size->preferred.x = widestIconRow;
}

void IconLoader::SetDescriptionText(const std::string& value) {
    if (descriptionTF) descriptionTF->SetText(value);
}
