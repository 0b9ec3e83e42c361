/*
 * Joins the features of the game to the head-up display: features call the controller, which
 * updates a panel model or fires a signal, and the views respond. The display's own models are
 * created with the controller and stay for its lifetime, while models of feature panels come from
 * outside and are kept in slots, one for each kind of panel. A feature panel's model carries its
 * own open flag and close signals, which the controller reads to decide whether to close or
 * replace a panel.
 */
#pragma once
#include "features/hud/UIResourcePoint.h"
#include "features/hud/panels/LeftMiddleHUDPanelModel.h"
#include "features/hud/panels/LeftPanelModel.h"
#include "features/hud/panels/RightBottomPanelModel.h"
#include "features/hud/panels/RightPanelModel.h"
#include "features/hud/panels/TopPanelModel.h"
#include "ui/About.h"

class DebugPanelModel;
class DebugStatsView;
class EditPanelModel;
class ISoundActionData;
class ModeBuildModel;
class MovePanelModel;
class PetHouseModel;
class PreferencesController;

// A panel of the head-up display that a feature opens; its type names the panel.
class PanelModelBase : public Object {
public:
    explicit PanelModelBase(std::string type) : type(std::move(type)) {}
    // This is a request: isOpenPanel stays as it is until OnPanelClose runs.
    virtual void ClosePanel() { needCloseSignal.Invoke(); }
    // Takes over the type and both closing flags, but neither about nor isOpenPanel, so an open
    // panel stays open while its content changes. The signal comes last so that the view reads the
    // new values.
    virtual void UpdateBy(PanelModelBase* model) {
        type = model->type;
        canClose = model->canClose;
        canCloseByParent = model->canCloseByParent;
        updateViewSignal.Invoke();
    }
    // The flag is set before the hook, so an override of AfterPanelOpened already sees the panel
    // as open.
    void OnPanelOpen() {
        isOpenPanel = true;
        AfterPanelOpened();
    }
    // Listeners of closeSignal run while isOpenPanel is still true; AfterPanelClosed runs once it
    // is false. Code that moves between the two must allow for that.
    void OnPanelClose() {
        closeSignal.Invoke();
        isOpenPanel = false;
        AfterPanelClosed();
    }
    // The argument goes straight into canClose: false marks the panel as not closable, true as
    // closable again.
    void BlockPanelForAnimate(bool value) { canClose = value; }
    static const ISoundActionData* GetSoundActionData(const std::string& alias);

    Signal<> closeSignal, needCloseSignal, updateViewSignal;
    std::string type;
    About about;
    bool canClose = true, canCloseByParent = true, isOpenPanel = false;

protected:
    virtual void AfterPanelClosed() {}
    virtual void AfterPanelOpened() {}
};

// A visit's: its energy.
class NeighbourVisitPanelModel : public PanelModelBase {
public:
    NeighbourVisitPanelModel() : PanelModelBase("") {}
    void Clear() { clearSignal.Invoke(); }
    void ChangeSocialEnergy(int amount) { changeSocialEnergySignal.Invoke(amount); }

    Signal<> clearSignal;
    Signal<int> changeSocialEnergySignal;
};

// Through it features open, close and fill the panels; the head-up display listens.
class PanelModelController : public Object {
public:
    // Null preferences are allowed; the developer tools and the settings links are then left out.
    explicit PanelModelController(PreferencesController* preferencesController = nullptr);
    ~PanelModelController() override;

    // Panels that features open
    virtual void ShowPanel(PanelModelBase* model, bool ignoreIfQueued);
    void ShowCropWarePanel(PanelModelBase* model);
    virtual void CloseAllActivePanel();
    // Only the view is told; radialPanelModel keeps the last model.
    virtual void HideRadialMenu() { openRadialPanelSignal.Invoke(false); }
    // The map's input is reset before the panels close. The close signals of the edit and move
    // panels lead here.
    void CloseAllAndDropInputState() {
        dropInputState.Invoke();
        CloseAllActivePanel();
    }
    // The closing must come first, since the display shows its default panel only while no
    // feature's panel is open.
    void CloseAllAndShowDefaultPanel() {
        CloseAllActivePanel();
        ShowDefaultPanel();
    }
    void ShowDefaultPanel() { showDefaultPanelSignal.Invoke(); }
    void HidePanel(const std::string& name) { hidePanelSignal.Invoke(name); }
    bool isMovePanelOpen() const;
    bool isBuildMenuOpen() const;
    static void PlaySoundByModel(PanelModelBase* model, const char* alias);

    // The display's own
    void SetPlayerProfile(PlayerModel* player) { topPanelModel->SetPlayerProfile(player); }
    virtual void SetMainResourcesModel(MainResourcesProvider* provider) {
        topPanelModel->SetMainResourcesModel(provider);
    }
    virtual void InitDeveloperMode();
    // where a reward lands
    Vec2 GetAnimationPoint(int resourceId) const { return _resourceAnimationPoints->GetPointByResourceId(resourceId); }
    // The pet coin has a point of its own and is not looked up by resource id.
    Vec2 GetPetCoinAnimationPoint() const { return _resourceAnimationPoints->petCoin(); }
    void HandleVisit(NeighbourModel* neighbour);
    void HandleBackToHome();
    void SetPet(PetModel* pet) { topPanelModel->petPanelModel->SetPet(pet); }
    // Returns the pet panel's own signal by reference, so a listener added through it is called
    // when that panel fires it.
    Signal<PetHouseModel*>& openPetCollection() const { return topPanelModel->petPanelModel->openCollectionWindow; }
    void ClearPetPanelView() { topPanelModel->petPanelModel->Clear(); }
    // Repeating the present value fires no signal.
    virtual void ChangeHasPets(bool hasPets) { topPanelModel->petPanelModel->ChangeHasPets(hasPets); }
    void OnChangeQueueSocialEnergy(int queueAmount) { visitPanelModel->ChangeSocialEnergy(queueAmount); }
    void CheckQuickAccessButtonVisibility() { leftPanelModel->CheckQuickAccessButtonVisibility(); }
    void AddSeason(TemporaryPanelItemModel* season) { seasonChangedSignal.Invoke(season); }
    void SetLocalRatings(RightPanelModel::Shortcuts list) { rightPanelModel->SetLocalRatings(std::move(list)); }
    void DispatchNeighbourNotificationSignal(int followers) { neighboursChangeSignal.Invoke(followers); }
    void OnInvisibleModeButtonClick() { invisibleModeSignal.Invoke(); }
    void DelegateOpenSpecialOfferWindow() { openSpecialOfferWindowSignal.Invoke(); }
    void DelegateOpenQuestChainOfferWindow() { OpenQuestChainOfferWindowSignal.Invoke(); }
    void ShowHiddenButtonHelper() { rightPanelModel->FastAccessModelDropDown->ShowHiddenButtonHelper(); }
    void ShowExperienceBarHelper() { topPanelModel->ShowExperienceBarHelper(); }
    void DispatchUpdatePerkButtonSignal(const std::vector<Ref<ModifierModel>>& modifiers) {
        topPanelModel->UpdatePerkButtonSignal.Invoke(modifiers);
    }
    // Bound in the constructor to the top panel's signal; passes 0 on to the listeners of this
    // class's own OpenPerkWindowSignal.
    void DispatchOpenPerkWindowSignal() { OpenPerkWindowSignal.Invoke(0); }

    // For the views
    Signal<bool> openCropWarePanelSignal, openRadialPanelSignal, openEditModePanelSignal, openMoveModePanelSignal,
        openWarePanelSignal, openWareSocialPanelSignal, openNeighboursSignal, openBuildPanelSignal;
    Signal<> closeAllActivePanelSignal, showDefaultPanelSignal, visitCompleteSignal;
    // "top", "left", "right" (the corner), "settings" (the sides), "ware", "crop", "generator", "edit_mode",
    // "neighbours"
    Signal<const std::string&> hidePanelSignal;
    Signal<bool> visiblePanelChangeSignal;  // a visit begins or ends
    Signal<int> neighboursChangeSignal;     // how many want to be friends
    Signal<TemporaryPanelItemModel*> purchaseChainChangeSignal, seasonChangedSignal, temporaryItemChangedSignal;

    // For features
    Signal<> dropInputState;  // the map's input begins anew
    Signal<> invisibleModeSignal, openSpecialOfferWindowSignal, OpenQuestChainOfferWindowSignal,
        openPurchaseChainWindowSignal, showSeasonPassButton;
    Signal<int> OpenPerkWindowSignal;

    const Ref<PreferencesController> preferencesController;
    // Must stay above topPanelModel and RightBottomPanel, whose initialisers take its pointer. All
    // three share this one object, so places registered through either panel are those that
    // GetAnimationPoint reads.
    const Ref<UIResourcePoint> _resourceAnimationPoints = New<UIResourcePoint>();
    const Ref<LeftMiddleHUDPanelModel> leftMiddleHudPanelModel = New<LeftMiddleHUDPanelModel>();
    const Ref<TopPanelModel> topPanelModel = New<TopPanelModel>(_resourceAnimationPoints.get());
    const Ref<NeighbourVisitPanelModel> visitPanelModel = New<NeighbourVisitPanelModel>();
    const Ref<LeftPanelModel> leftPanelModel = New<LeftPanelModel>();
    const Ref<RightBottomPanelModel> RightBottomPanel = New<RightBottomPanelModel>(_resourceAnimationPoints.get());
    // Receives this controller while it is still being built, so its constructor may keep the
    // pointer but must not use members declared further down.
    const Ref<RightPanelModel> rightPanelModel = New<RightPanelModel>(this);
    // This and the next two are created in the constructor's list, because their types are only
    // forward-declared here. modeBuildModel has to stay above movePanelModel, which is built from
    // it.
    const Ref<EditPanelModel> editPanelModel;
    const Ref<ModeBuildModel> modeBuildModel;
    const Ref<MovePanelModel> movePanelModel;
    // Another name for the right panel's signal, not a second one. It has to follow
    // rightPanelModel, which must exist when the reference is bound.
    Signal<const RightPanelModel::Shortcuts&>& updateEventMilestonesViewSignal =
        rightPanelModel->updateEventMilestonesViewSignal;

    // What the panels of features show: the last model of each
    Ref<DebugPanelModel> debugPanelModel;  // a developer's
    // A filled slot does not mean an open panel, since the model may stay after closing; ask its
    // isOpenPanel, as isBuildMenuOpen does.
    Ref<PanelModelBase> cropWarePanelModel, radialPanelModel, warePanelModel, wareSocialPanelModel, neighbourPanelModel;

private:
    // Null unless InitDeveloperMode has run for a developer.
    Ref<DebugStatsView> _debugStatsView;
};
