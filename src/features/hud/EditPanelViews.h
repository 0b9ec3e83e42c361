/*
 * Declares the button row shared by the edit and move panels, and where the two differ.
 * ObjectPanelView::OnCreate calls the MakeMore hook, so an override runs before SetModel and can't
 * use the model yet. Each subclass keeps its own model and lets that model's placement signal
 * switch the apply button.
 */
#pragma once
#include "features/hud/EditPanels.h"
#include "ui/Buttons.h"
#include "ui/ProgressBars.h"

// A row of round buttons at the foot of the screen.
class ObjectPanelView : public BasePanel {
public:
    void OnCreate() override;

    // MovePanelView::OnCancel raises it after the model's CancelTargetChanges.
    Signal<> closePanelSignal;
    Ref<BaseButtonSimple> cancelModeButton, flipModeButton, applyModeButton;

protected:
    BaseButtonSimple* MakeButton(const char* name, Plate plate, const char* symbol);
    virtual void MakeMore() {}
    VIEW(ObjectPanelView)
};

class EditPanelView : public ObjectPanelView {
public:
    void SetModel(EditPanelModel* value);
    Ref<BaseButtonSimple> removeModeButton, storageModeButton;

protected:
    void MakeMore() override;

private:
    void OnTargetChange();
    void SetCanPlace(bool value) { applyModeButton->SetInteractable(value); }
    Ref<EditPanelModel> model;
    VIEW(EditPanelView)
};

class MovePanelView : public ObjectPanelView {
public:
    void SetModel(MovePanelModel* value);

protected:
    void ShowHandler() override;
    void HideHandler() override;

private:
    void SetCanPlace(bool value) { applyModeButton->SetInteractable(value); }
    void OnApply();
    void OnCancel();
    Ref<MovePanelModel> model;
    VIEW(MovePanelView)
};
