#pragma once
#include "features/hud/panels/PanelModelController.h"

class AbstractCursorMode;
class CostModel;
class IEntityAction;
class IUserData;
class ObjectModel;
class WareModel;
struct CursorModes;

// A placed object is edited: its panel, and the map's input, which listens to the buttons.
class EditPanelModel : public PanelModelBase {
public:
    explicit EditPanelModel(PanelModelController* panelModel) : PanelModelBase("edit_mode"), panelModel(panelModel) {}
    ~EditPanelModel() override;

    ObjectModel* target() const;
    void SetTarget(ObjectModel* objectModel);
    void Cancel() { cancelSignal.Invoke(); }
    void Flip() { flipSignal.Invoke(); }
    void Apply();
    void Remove();
    void Storage();
    void ShowStoreButton() { requireShowStoreButton = true; }
    void UpdateObjectPlaceAvailabilityFlag(bool canPlace) { canPlaceObjectSignal.Invoke(canPlace); }
    static void ShowLockedLocationError();
    CursorModes* GetCursorModes() const { return cursorModes; }
    void SetCursorModes(CursorModes* value) { cursorModes = value; }

    Signal<AbstractCursorMode*> changeModeSignal;
    Signal<> cancelSignal, applySignal, flipSignal, onTargetChange;
    Signal<bool> canPlaceObjectSignal;
    PanelModelController* const panelModel;
    bool requireShowFlipButton = false;
    bool requireShowStoreButton = false;  // with the next object that can be stored

private:
    void Listen(bool on);
    void OnTargetDone();  // its edit is over
    Weak<ObjectModel> _target;
    CursorModes* cursorModes = nullptr;
};

// What is being built, for the panel that shows its price.
class ModeBuildModel : public PanelModelBase {
public:
    ModeBuildModel() : PanelModelBase("build") {}
    void SetWare(WareModel* ware) { wareModel = ware; }
    void SetWareOf(IEntityAction* action);  // what the player is placing with it
    std::vector<Ref<CostModel>> costs() const;
    bool hasCosts() const { return !costs().empty(); }
    IUserData* userData() const;
    bool CheckWareCosts() const;  // or there is nothing to pay
    void SetTargetPosition(Vec2 iso, bool isFlipped);
    void ShowPurchaseResourceWindow();
    void BackToBuildPanel();  // if more of it lies in the storage

    Ref<WareModel> wareModel;  // none while what stands there moves
};

// A new object is placed.
class MovePanelModel : public PanelModelBase {
public:
    MovePanelModel(ModeBuildModel* modeBuildModel, PanelModelController* panelModel)
        : PanelModelBase("move"), modeBuildModel(modeBuildModel), panelModel(panelModel) {}
    ~MovePanelModel() override;

    ObjectModel* target() const;
    IEntityAction* targetAction() const;
    void SetTarget(ObjectModel* targetModel, IEntityAction* action);
    void FlipTarget() { flipSignal.Invoke(); }
    void CancelTargetChanges() { cancelSignal.Invoke(); }
    void ApplyTargetChanges() { applySignal.Invoke(_targetAction.get()); }
    bool CheckBuildCosts() const { return modeBuildModel->CheckWareCosts(); }
    void HandleNotEnoughCosts();
    void BackToBuildPanel() { modeBuildModel->BackToBuildPanel(); }
    void UpdateObjectPlaceAvailabilityFlag(bool canPlace) { canPlaceObjectSignal.Invoke(canPlace); }

    Signal<AbstractCursorMode*> changeModeSignal;
    Signal<IEntityAction*> applySignal;
    Signal<> flipSignal, cancelSignal;
    Signal<bool> canPlaceObjectSignal;
    const Ref<ModeBuildModel> modeBuildModel;
    PanelModelController* const panelModel;

private:
    void Listen(bool on);
    void Close();
    Weak<ObjectModel> _target;
    Ref<IEntityAction> _targetAction;
};
