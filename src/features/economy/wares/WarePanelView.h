#pragma once
#include "features/economy/wares/WarePanelModel.h"
#include "ui/controls/BasePanel.h"

class BaseButtonSimple;
class BaseRenderableItem;
class CategoryLoader;
class IRenderableItem;
class ResourceProgressBar;
class TextField;
class WaresItemLoader;

// The build menu at the foot of the screen: its tabs, and a row of cards.
class WarePanelView : public BasePanel {
public:
    void SetModel(PanelModelBase* value);
    void ReloadLoaderData();
    void OnCreate() override;
    void OnLateFrame() override;

    Ref<CategoryLoader> categoryLoader;
    Ref<TextField> categoryTitle;  // the tabs themselves show pictures only
    Ref<WaresItemLoader> itemLoader;
    Ref<BaseButtonSimple> closeButton;
    Ref<FadeGroup> purses;  // the top panel is away meanwhile
    Ref<ResourceProgressBar> basicPurse, premiumPurse;
    Ref<SceneObject> decoration;     // beside the one ware that the player was sent to
    Ref<SceneObject> paper;          // a card that is dragged off it is being placed
    Ref<SceneObject> iconContainer;  // holds its picture until then

protected:
    virtual const char* GetItemType() const { return "ware-item"; }
    virtual WarePanelModel::Wares GetLoaderData();
    void ShowHandler() override;
    void HideHandler() override;

    Ref<WarePanelModel> model;

private:
    void DrawCategories();
    void AddedToLoaderHandler(BaseRenderableItem* item);
    void OnItemDragStart(IRenderableItem* ware);
    void OnItemDragEnd(IRenderableItem*) { SlideTo(showPosition); }
    void OnChangeLocation(const std::vector<int>& locationIds, IRenderableItem*) {
        model->ShowLocationPopup(locationIds);
    }
    void OnCloseSignal() { SlideTo(hidePosition); }
    void SlideTo(float position);
    void OnCategoryChange(CategoryModelBase*) { ReloadLoaderData(); }
    void Close();
    VIEW(WarePanelView)
};

// At a neighbour's: all presents in one row, without tabs.
class WareSocialPanelView : public WarePanelView {
protected:
    const char* GetItemType() const override { return "ware-social-item"; }
    WarePanelModel::Wares GetLoaderData() override;

private:
    VIEW(WareSocialPanelView)
};
