/*
 * Declares the three layers of a shortcut list: a face that draws, a cell that holds one face, and
 * a loader that holds the models. A face is swapped by the model's choice, so features can vary
 * its look without touching the cell or the loader. A face needs Init before DrawItem, because
 * drawing reads the model unchecked. Clicks pass upwards through signals, gaining the model as
 * argument at the cell.
 */
#pragma once
#include "features/hud/HudRoundButton.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"

// The face of a shortcut: the picture of its feature, and the time that is left. Features add what they have to tell.
class TemporaryPanelInternalItem : public UIContainer {
public:
    using UIContainer::Init;
    // Subscribes to the model's changes, so an override should call this one to keep the redraws.
    virtual void Init(TemporaryPanelItemModel* value);
    virtual void DrawItem();
    Signal<>& OnButtonClickSignal() { return button->OnButtonClickSignal; }
    void OnCreate() override;

    Ref<HudRoundButton> button;

protected:
    // DrawItem calls this and DrawTimer, so a derived face can replace one part and keep the rest.
    virtual void DrawIcon() { button->SetIconUrl(model->GetIconUrl()); }
    virtual void DrawTimer() { button->SetTimer(model->timer()); }

    Ref<TemporaryPanelItemModel> model;

private:
    // The argument is ignored, as the face already holds its model.
    void OnModelChange(TemporaryPanelItemModel*) { DrawItem(); }
    VIEW(TemporaryPanelInternalItem)
};

// A place in the column of shortcuts.
class TemporaryPanelItem : public DrawableCellView<TemporaryPanelItemModel> {
public:
    using DrawableCellView::Init;
    void Init(TemporaryPanelItemModel* value) override;
    void DrawItem() override;
    void Clear() override;
    void AfterRemovedFromStage() override;

    Signal<TemporaryPanelItemModel*> OnButtonClickSignal;

private:
    void DropInternalItem();
    // The face's click has no argument; the cell adds its model, so listeners know which shortcut
    // was meant.
    void OnClick() { OnButtonClickSignal.Invoke(model); }

    // Null when the model offers no face, and after the cell was cleared or left the stage.
    Ref<TemporaryPanelInternalItem> _internalItem;
    VIEW(TemporaryPanelItem)
};

class TemporaryPanelItemsLoader : public RenderableScrollerDelegate {
public:
    void Init() override;
    // Passes the present scroll position back in, so a reload doesn't throw the player to the top.
    void RedrawItems() { scroll->ReloadData(scroll->NormalizedScrollPosition()); }
    void AddItem(TemporaryPanelItemModel* item);
    void AddFirst(TemporaryPanelItemModel* item);
    bool RemoveItem(TemporaryPanelItemModel* item);
    int IndexOf(const TemporaryPanelItemModel* item) const;  // -1: it isn't here
    void OnCreate() override;
    void AfterAddedToStage() override;

    Signal<TemporaryPanelItemModel*> OnButtonClickSignal;

protected:
    void AddListeners(EnhancedScrollerCellView* cell) override;
    void RemoveListeners(EnhancedScrollerCellView* cell) override;

private:
    void OnItemClick(TemporaryPanelItemModel* item) { OnButtonClickSignal.Invoke(item); }
    VIEW(TemporaryPanelItemsLoader)
};
