#pragma once
#include "features/wares/ObjectWareModel.h"
#include "ui/lists/HintCell.h"

// One crop of the crop panel with its price.
class CropLoaderItem : public DrawableCellViewWithHint<CropWareModel>, public IDrag {
public:
    ~CropLoaderItem() override;

    void SetupTrigger(SceneObject* container, const SceneObject* panel);
    void DrawItem() override;
    void Clear() override;
    void OnItemSelect();
    void OnItemDeselect();
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;

    Signal<CropLoaderItem*> OnClickSignal;
    Signal<> closeSignal;                  // it is on its way to the fields

protected:
    std::string GetIconUrl() const override { return model->iconUrl(); }
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnClick() override;

private:
    void DrawPrice();
    void ShowHelper();
    void PickUp(PointerEvent& event);
    void DropIcon();
    void EndScroll(PointerEvent& event);

    Ref<SceneObject> content, price, _supportResearchView;
    Ref<PlateView> background;
    Weak<SceneObject> iconContainer;
    const SceneObject* trigger = nullptr;  // what a dragged crop leaves on its way to the fields
    Ref<ImageLoader> draggedIcon;
    Weak<ScrollArea> scrolled;             // the list takes the drag
    Ref<CropWareModel> pressed;            // the list may scroll so far that this cell shows another one
    bool isPlanting = false;
    bool isSelected = false;
    VIEW(CropLoaderItem)
};
