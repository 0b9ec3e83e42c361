/*
 * Presents locations as a hint with an arrow, built in code if its node brings no graphic. Init
 * keeps background and arrow hidden until DrawView has filled the loader. A close from the loader
 * is passed on through closeSignal, and Clear undoes what DrawView has set up.
 */
#include "features/hud/LocationsListView.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/LocationListLoader.h"
#include "ui/controls/TextField.h"
#include "world/locations/UserLocationModel.h"

PARTS(LocationsListView, IHintView, caption, locationLoader, OPTIONAL, background)
TEMPLATE(LocationsListView, "Prefabs/Controls/Components/Popup/LocationsListView")

void LocationsListView::OnCreate() {
    IHintView::OnCreate();
    // A node with a background or graphic of its own keeps its look; the plate, paddings and
    // caption text below are for a bare one.
    if (background || node->Get<Graphic>()) return;
    auto* plate = node->Add<PlateView>();
    plate->plate = Plate::Tooltip;
    background = plate;
    auto* fit = node->Add<FitToContent>();
    fit->width = fit->height = true;
    auto* column = node->Add<Column>();
    column->padding = {20, 20, 20, 20};
    column->spacing = {0, 8};
    SetLook(caption, "tooltip");
    caption->SetText(Translate("ui_only_there"));
}

void LocationsListView::Init() {
    IHintView::Init();
    locationLoader->Init();
    background->SetEnabled(false);
    arrow->node->SetActive(false);
}

void LocationsListView::DrawView(const Locations& locations) {
    AbstractItemLoader::Data items;
    // Locations that aren't renderable items are left out of the list, though the caption's test
    // below still counts them.
    for (auto& location : locations)
        if (auto* item = As<IRenderableItem>(location.get())) items.emplace_back(item);
    background->SetEnabled(true);
    caption->SetVisible(locations.size() == 1 && As<UserLocationModel>(locations.front()));
    locationLoader->SetData(items);
    locationLoader->DrawLoader();
    // Clear removes this subscription, so call it before drawing the same view again.
    locationLoader->closeSignal.Add(this, &LocationsListView::OnLoaderClose);
    arrow->node->SetActive(true);
}

void LocationsListView::Clear() {
    background->SetEnabled(false);
    arrow->node->SetActive(false);
    locationLoader->closeSignal.Remove(this, &LocationsListView::OnLoaderClose);
    locationLoader->Clear();
}

void LocationsListView::SetOnCompleteLoadLocation(const std::function<void()>& value) {
    locationLoader->SetOnLocationReady(value);
}
