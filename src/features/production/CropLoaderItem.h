#pragma once
#include "ui/BaseRenderableItem.h"

class CropWareModel;

// One crop of the crop panel with its price.
class CropLoaderItem : public BaseRenderableItem, public IDrag {
public:
    ~CropLoaderItem() override;

    using BaseRenderableItem::Init;
    void Init(CropWareModel* ware, SceneObject* iconContainer, const SceneObject* trigger);
    void DrawItem() override;
    std::string GetIconUrl() const override;
    void OnItemSelect() override;
    void OnItemDeselect() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;

    Signal<CropLoaderItem*> OnClickSignal;
    Ref<CropWareModel> Model;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void DrawPrice();
    void ShowHelper();
    void PickUp(PointerEvent& event);
    void DropIcon();

    Ref<SceneObject> price, _supportResearchView;
    Weak<SceneObject> iconContainer;
    const SceneObject* trigger = nullptr;  // what a dragged crop leaves on its way to the fields
    Ref<ImageLoader> draggedIcon;
    IDrag* scrolled = nullptr;             // the list takes the drag
    bool isPlanting = false;
    bool isSelected = false;
    VIEW(CropLoaderItem)
};
