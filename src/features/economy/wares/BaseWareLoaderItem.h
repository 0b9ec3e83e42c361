#pragma once
#include "features/economy/wares/WareModel.h"
#include "ui/scrollers/HintCell.h"

// A ware in a recycling list. A tap selects it and shows its hint; dragged off its panel it is built.
class BaseWareLoaderItem : public DrawableCellViewWithHint<WareModel>, public IDrag {
public:
    ~BaseWareLoaderItem() override;

    bool CanUse() const { return model->canUse(); }
    void SetIconContainer(SceneObject* container) { iconContainer = container; }  // carries the dragged picture
    void SetupTrigger(const SceneObject* panel) { trigger = panel; }              // what the drag leaves
    void Clear() override;
    virtual void OnItemSelect();
    virtual void OnItemDeselect();
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDisable() override;

    Signal<> CloseSignal;    // it is being built
    Weak<ObjectModel> goal;  // the hand draws it there; without one, to the middle of the map

protected:
    std::string GetIconUrl() const override { return model->iconUrl(); }
    IHintView* CreateHint() override;
    void InitHint() override;
    virtual void UpdateHintParams() {}
    virtual void ShowHelper();
    virtual void ExecuteModelBuild();

    Ref<SceneObject> content;

private:
    void PickUp(PointerEvent& event);
    void DropIcon();
    void EndScroll(PointerEvent& event);

    Weak<SceneObject> iconContainer;
    const SceneObject* trigger = nullptr;
    Ref<ImageLoader> draggedIcon;
    Weak<ScrollArea> scrolled;  // the list takes the drag
    Ref<WareModel> pressed;     // the list may scroll so far that this cell shows another one
    bool isBuilding = false;
    bool _isSelected = false;
    VIEW(BaseWareLoaderItem)
};
