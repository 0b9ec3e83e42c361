/*
 * Carries requests from features to the head-up display as signals. Features call
 * PanelModelController, which mostly turns a call into a signal or passes it to a panel's model;
 * the display's controller subscribes and does the showing and hiding. PanelModelBase is the model
 * of one feature's panel and keeps its open state, its closing flags and the signals about them.
 */
#pragma once
#include <string>
#include "features/hud/PanelModels.h"

class EditPanelModel;
class MovePanelModel;
class PetHouseModel;

// A panel of the head-up display that a feature opens; its type names the panel.
class PanelModelBase : public Object {
public:
    explicit PanelModelBase(std::string type) : type(std::move(type)) {}
    // Only asks for the close; isOpenPanel stays as it is until OnPanelClose is called.
    virtual void ClosePanel() { needCloseSignal.Invoke(); }
    // Copies the type and the two closing flags, then tells the view. The listeners and
    // isOpenPanel stay this model's own, so a panel can take new content without being reopened.
    virtual void UpdateBy(PanelModelBase* model) {
        type = model->type, canClose = model->canClose, canCloseByParent = model->canCloseByParent;
        updateViewSignal.Invoke();
    }
    void OnPanelOpen() { isOpenPanel = true, AfterPanelOpened(); }
    // Listeners of closeSignal still find isOpenPanel true; the hook after them finds it false.
    void OnPanelClose() { closeSignal.Invoke(), isOpenPanel = false, AfterPanelClosed(); }
    // The value becomes canClose itself, so passing false is what marks the panel as not closable.
    void BlockPanelForAnimate(bool value) { canClose = value; }

    Signal<> closeSignal, needCloseSignal, updateViewSignal;
    std::string type;
    bool canClose = true, canCloseByParent = true, isOpenPanel = false;

protected:
    virtual void AfterPanelClosed() {}
    virtual void AfterPanelOpened() {}
};

// Through it features open and close the panels; the head-up display listens.
class PanelModelController : public Object {
public:
    // The const edit and move models have no initialiser below, so only a constructor can set
    // them. Making them needs their full types, which this header merely declares.
    PanelModelController();
    ~PanelModelController() override;
    virtual void ShowPanel(PanelModelBase* model, bool ignoreIfQueued);
    virtual void CloseAllActivePanel() { closeAllActivePanelSignal.Invoke(); }
    virtual void HideRadialMenu() { openRadialPanelSignal.Invoke(false); }
    virtual void ChangeHasPets(bool) {}
    virtual void InitDeveloperMode() {}
    virtual void SetMainResourcesModel(MainResourcesProvider* provider) { topPanelModel->SetMainResourcesModel(provider); }
    void SetPlayerProfile(PlayerModel* player) { topPanelModel->SetPlayerProfile(player); }
    void ShowDefaultPanel() { showDefaultPanelSignal.Invoke(); }
    // Closing comes first, because the display does not bring back its own panels while a
    // feature's panel is active.
    void CloseAllAndShowDefaultPanel() { CloseAllActivePanel(), ShowDefaultPanel(); }
    void DispatchUpdatePerkButtonSignal(const std::vector<Ref<ModifierModel>>& modifiers) { topPanelModel->UpdatePerkButtonSignal.Invoke(modifiers); }
    void DispatchOpenPerkWindowSignal() { OpenPerkWindowSignal.Invoke(0); }
    void HidePanel(const std::string& name) { hidePanelSignal.Invoke(name); }
    Vec2 GetAnimationPoint(int resourceId) const { return _resourceAnimationPoints->GetPointByResourceId(resourceId); }  // where a reward lands

    void CloseAllAndDropInputState() { dropInputState.Invoke(), CloseAllActivePanel(); }

    Signal<PanelModelBase*> showPanelSignal;
    Signal<bool> openEditModePanelSignal, openMoveModePanelSignal;
    Signal<> dropInputState;  // the map's input begins anew
    Signal<> closeAllActivePanelSignal, invisibleModeSignal;
    Signal<bool> openRadialPanelSignal;
    Signal<PetHouseModel*> openPetCollection;
    Signal<int> OpenPerkWindowSignal;  // the modifier to bring into view
    const Ref<EditPanelModel> editPanelModel;
    const Ref<MovePanelModel> movePanelModel;
    Signal<> showDefaultPanelSignal;
    Signal<const std::string&> hidePanelSignal;  // "top", "left", "right"
    // Has to stay declared above topPanelModel and RightBottomPanel: members are initialised in
    // order of declaration, and both take this pointer. They share the one object that
    // GetAnimationPoint reads.
    const Ref<UIResourcePoint> _resourceAnimationPoints = New<UIResourcePoint>();
    const Ref<TopPanelModel> topPanelModel = New<TopPanelModel>(_resourceAnimationPoints.get());
    const Ref<LeftPanelModel> leftPanelModel = New<LeftPanelModel>();
    const Ref<RightBottomPanelModel> RightBottomPanel = New<RightBottomPanelModel>(_resourceAnimationPoints.get());
};
