#pragma once
#include "features/hud/panels/EditPanels.h"
#include "ui/controls/BasePanel.h"

class ArrowTipPointer;
class HintIcons;

// A row of round buttons at the foot of the screen.
class ObjectPanelView : public BasePanel {
public:
    void OnCreate() override;

    Signal<> closePanelSignal;
    Ref<BaseButtonSimple> invisibleModeButton, cancelModeButton, flipModeButton, applyModeButton;

protected:
    BaseButtonSimple* MakeButton(const char* name, Plate plate, const char* symbol, const char* captionAlias);
    void SetCaption(BaseButtonSimple* button, const char* alias);
    virtual void MakeMore() {}
    void Rest(bool value);  // what has been sent can't be called off
    void TellWhyNot();

    bool _rests = false;
    VIEW(ObjectPanelView)
};

class EditPanelView : public ObjectPanelView {
public:
    void SetModel(EditPanelModel* value);
    Ref<BaseButtonSimple> removeModeButton, storageModeButton;

protected:
    void MakeMore() override;
    void ShowHandler() override { model->isOpenPanel = true; }
    void HideHandler() override {
        if (model) model->isOpenPanel = false;
    }

private:
    void OnTargetChange();
    void UpdateRest();
    void SetCanPlace(bool value);
    void PointOutButton();
    void OnFlip();
    Ref<EditPanelModel> model;
    Ref<ArrowTipPointer> arrowTipPointer;
    VIEW(EditPanelView)
};

// The price of what is being placed, or how many more of it are stored.
class ModeBuildView : public UIComponent {
public:
    void SetModel(ModeBuildModel* value) { modeBuildModel = value; }
    void UpdateState(IEntityAction* = nullptr);
    void UpdateCosts();  // whether the next one can be paid, too
    void OnCreate() override;

    Ref<HintIcons> costs;

private:
    Ref<ModeBuildModel> modeBuildModel;
    VIEW(ModeBuildView)
};

class MovePanelView : public ObjectPanelView {
public:
    void SetModel(MovePanelModel* value);
    Ref<ModeBuildView> modeBuildView;
    void OnFrame() override;  // what is no longer sold is taken out of the player's hand

protected:
    void MakeMore() override;
    void ShowHandler() override;
    void HideHandler() override;

private:
    void SetCanPlace(bool value);
    void OnApply();
    void OnCancel();
    Ref<MovePanelModel> model;
    VIEW(MovePanelView)
};
