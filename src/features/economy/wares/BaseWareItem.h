#pragma once
#include "features/economy/wares/WareModel.h"
#include "ui/lists/BaseRenderableItem.h"

class DraggableIcon;
class WareCard;
class WareStateView;

// A ware in the build menu. A tap selects it and shows its hint; it is built by dragging it onto the map.
class BaseWareItem : public BaseRenderableItem {
public:
    bool canUse() const { return wareModel->canUse(); }
    bool IsHintNeeded() const { return canUse(); }
    std::string GetTitle() const override { return wareModel->GetName(); }
    std::string GetIconUrl() const override { return wareModel->iconUrl(); }

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;
    void Clear() override;
    void Enable();
    void Disable();
    void SetIconContainer(SceneObject* container);
    void SetupTrigger(SceneObject* panelArea);  // a drag that leaves it starts the build
    void SetSelected(bool selected);            // lifts it slowly, without hint or hand
    void OnItemSelect() override;
    void OnItemDeselect() override;
    void HideHint(IHintView* hintView) override;
    void ShowLockedByQuestHelper();
    bool shownLockedByQuestHelper() const;
    void OnCreate() override;

    Signal<BaseRenderableItem*> onLongTapWrapper;
    Signal<> onDragEnd;
    Signal<const std::vector<int>&, IRenderableItem*> changeLocationSignal;  // it is of use only there
    Signal<> deselectItemSignal;                                             // its hint has gone while it was selected
    Ref<WareModel> wareModel;
    Ref<WareCard> card;
    bool isSelected = false;

protected:
    virtual bool isPlaced() const { return true; }  // else it has a button, and no drag spends anything
    virtual void ShowHelper();
    virtual void UpdateHintParams() {}
    virtual void SwitchViewStateProcess();
    virtual void DrawTemporaryState();
    void SwitchViewState(WareStateView* next);
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;
    void DraggablePanelElement() override;
    void TriggerStartHandler(PointerEvent& event) override;
    void TriggerHandler(PointerEvent& event) override;
    void TriggerEndHandler(PointerEvent& event) override;
    void ExecuteModelBuild() override;

private:
    WareStateView* ChooseViewState() const;
    void OnDragStart(PointerEvent& event);
    void OnLongTap();
    void HideQuestHelper();

    Ref<WareStateView> _currentViewState;
    Ref<DraggableIcon> draggableIcon;
    bool wasHeld = false;  // the end of a long press is no tap
    VIEW(BaseWareItem)
};
