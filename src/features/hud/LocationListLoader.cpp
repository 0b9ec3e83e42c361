/*
 * Lists locations as rows of visit buttons in a scroll pane that is sized to its content up to a
 * limit. LocationListLoader builds the grid and sets its size at each DrawLoader; each
 * LocationListItem draws one model and passes a tap on to it. The ready callback is handed to
 * existing items, so they must be made before SetOnLocationReady.
 */
#include "features/hud/LocationListLoader.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/lists/ScrollPane.h"
#include "world/locations/UserLocationModel.h"

PARTS(LocationListItem, BaseRenderableItem)
PARTS(LocationListLoader, ScrollableItemLoader)
TEMPLATE(LocationListItem, "Prefabs/Items/LocationListItem")

void LocationListItem::OnCreate() {
    visitButton = Templates::Make<VisitButton>("button", node);
    visitButton->node->Fill();
    visitButton->OnButtonClickSignal.Add(this, &LocationListItem::HandleItemClick);
    BaseRenderableItem::OnCreate();
}

void LocationListItem::Init(IRenderableItem* renderedModel) {
    BaseRenderableItem::Init(renderedModel);
    model = As<ILocationListItemModel>(renderedModel);
}

void LocationListItem::DrawItem() {
    visitButton->SetLabelText(model->name());
    visitButton->LoadImage(model->iconUrl());
}

void LocationListItem::HandleItemClick() {
    model->HandleChangeLocation(OnLocationReady);
    // Comes last, because closing can end with the popup, and this item in it, being destroyed.
    closeSignal.Invoke();
}

static constexpr Vec2 locationRow{400, 108};
static constexpr float locationRowGap = 24, rim = 6, mostLocationRows = 4.5f;  // half a row tells that there are more

void LocationListLoader::OnCreate() {
    scroll = PrefabUtil::GetPrefabInstance<BaseScrollPane>(BaseScrollPane::PrefabPath, node);
    auto* rows = scroll->content()->Add<Grid>();
    rows->columns = 1;
    rows->cellSize = locationRow;
    rows->spacing = {0, locationRowGap};
    rows->padding = {rim, rim, rim, rim};
    scroll->content()->Need<FitToContent>()->height = true;
    ScrollableItemLoader::OnCreate();
}

void LocationListLoader::DrawLoader() {
    // Two locations give 2 * 132 - 24 + 12 = 252 in height; ten are cut to 4.5 rows, 582. An empty
    // list still takes one row, 120.
    const float rows = std::clamp(static_cast<float>(totalItemCount()), 1.f, mostLocationRows);
    auto* size = node->Need<SizeHint>();
    size->least =
        size->preferred = {locationRow.x + 2 * rim, rows * (locationRow.y + locationRowGap) - locationRowGap + 2 * rim};
    node->SetSizeDelta(size->preferred);
    ScrollableItemLoader::DrawLoader();
}

void LocationListLoader::SetOnLocationReady(const std::function<void()>& value) {
    for (auto& item : items())
        if (auto* location = As<LocationListItem>(item)) location->OnLocationReady = value;
}
