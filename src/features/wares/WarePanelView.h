#pragma once
#include "features/wares/WarePanelModel.h"
#include "ui/ProgressBars.h"

class BaseButtonSimple;
class CategoryLoader;
class WaresItemLoader;

// The build menu at the foot of the screen: its tabs, and a row of cards.
class WarePanelView : public BasePanel, public IDrag {
public:
    void SetModel(PanelModelBase* value);
    void ReloadLoaderData();
    void OnCreate() override;

    // A card that is drawn out of its row is placed by the same drag: the map's input goes on with it.
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent&) override {}

    Ref<CategoryLoader> categoryLoader;
    Ref<WaresItemLoader> itemLoader;
    Ref<BaseButtonSimple> closeButton;

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    WarePanelModel::Wares GetLoaderData();
    void OnResourcesChange();
    void OnCategoryChange(CategoryModelBase*) { ReloadLoaderData(); }
    void Close();

    Ref<WarePanelModel> model;
    VIEW(WarePanelView)
};
