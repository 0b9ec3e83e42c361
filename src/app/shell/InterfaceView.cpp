/*
 * Builds the canvas of the interface and fills its layers in three stages. Create makes the canvas
 * and the empty layers, SetModel adds the loading screen and the system alerts, and Init adds the
 * hints, the cursor, the notices, the panels and the windows. The stages must run in that order,
 * because each uses what the one before has stored. The file also holds the arrow that points at a
 * place on the map and the component that keeps it there while the camera moves.
 */
#include "app/shell/InterfaceView.h"
#include "app/shell/PreloaderView.h"
#include "app/shell/UserData.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/hud/LocationPopupController.h"
#include "features/hud/hints/ObjectHints.h"
#include "features/hud/panels/PanelController.h"
#include "foundation/DeviceUtils.h"
#include "ui/About.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/Hints.h"
#include "ui/hints/NotificationController.h"
#include "ui/windows/SystemAlerts.h"
#include "ui/windows/WindowLayers.h"
#include "world/grid/IsometricUtil.h"
#include "world/input/CursorModeController.h"
#include "world/input/ModeViews.h"

PARTS(InterfaceView, Component, OPTIONAL, uiLayer, rootLayer, mouseLayer, textNotificationLayer,
      systemNotificationLayer, preloaderLayer, systemAlertLayer)

// Keeps a piece of the interface at a point of the map, wherever the camera goes.
class MapPointFollower : public Component {
public:
    // Projects the point anew in each late frame. Without a main camera the node stays where it
    // was last put.
    void OnLateFrame() override {
        if (Camera* camera = Camera::main()) node->SetWorldPosition(camera->worldToScreen(point));
    }

    // In the flat coordinates that IsometricUtil::WorldToScreen gives, before the camera is
    // applied, and not in isometric ones.
    Vec2 point;

private:
    VIEW(MapPointFollower)
};
PARTS(MapPointFollower, Component)

PointerArrowController::PointerArrowController(UIContainer* layer) {
    // Two nodes share the work: the outer one follows the map, the inner one carries the arrow and
    // its animation. Thus the bounce is relative to the place and the two movements don't
    // overwrite each other.
    place = SceneObject::Make("PointerArrowContainer", layer->node)->Add<MapPointFollower>();
    arrow = Templates::Create<ArrowPointer>(ArrowPointer::PrefabPath, place->node);
    arrow->node->name = "pointerArrow";
    arrow->node->SetPivot({0.5f, 0});
    place->node->SetActive(false);
    arrow->SetVisible(false);
    // When the arrow reports that its showing is complete, it is hidden along with its place,
    // without a call from outside.
    arrow->OnCompleteShowArrow.Add(this, &PointerArrowController::HidePointerArrow);
}

void PointerArrowController::ShowPointerArrow(float isoX, float isoY) {
    if (!arrow) return;
    arrow->Stop();  // first: the end of an earlier bounce hides it
    // Set before the place is activated, so that the follower has the new point from its first
    // frame.
    place->point = IsometricUtil::WorldToScreen(isoX, isoY);
    place->node->SetActive(true);
    arrow->SetVisible(true);
    // Back to the middle of the place, since a bounce that was stopped halfway may have left the
    // arrow off it.
    arrow->node->SetAnchoredPosition({});
    arrow->Animate(6);
}

void PointerArrowController::HidePointerArrow() {
    if (!arrow) return;
    arrow->Stop();
    arrow->SetVisible(false);
    place->node->SetActive(false);
}

InterfaceView* InterfaceView::Create() {
    SceneObject* canvas = SceneObject::Make("InterfaceCanvas");
    canvas->Add<Canvas>()->overlay = true;
    canvas->Add<CanvasFit>()->Apply();
    auto* view = canvas->Add<InterfaceView>();
    // Makes a child of the canvas that fills it. The calls below run from the back layer to the
    // front one, so moving a call changes what covers what.
    auto layer = [canvas](const char* name) {
        SceneObject* node = SceneObject::Make(name, canvas);
        node->Fill();
        return node->Add<UIContainer>();
    };
    view->uiLayer = layer("uiLayer");
    view->systemNotificationLayer = layer("systemNotificationLayer");
    view->rootLayer = layer("rootLayer");
    view->mouseLayer = layer("mouseLayer");
    view->textNotificationLayer = layer("textNotificationLayer");
    // This layer and the next are kept in no field: each only carries its controller.
    layer("hintLayer")->node->Add<HintController>();
    layer("helperLayer")->node->Add<HelperController>();
    view->preloaderLayer = layer("preloaderLayer");
    view->systemAlertLayer = layer("systemAlertLayer");
    return view;
}

void InterfaceView::SetModel(UserData* data) {
    userData = data;
    model = data->uiModel();
    // From here on the signal can come before Init has made the panels; ChangeVisible checks for
    // that.
    model->visibleLayerChangeSignal.Add(this, &InterfaceView::ChangeVisible);
    preloaderController = New<PreloaderViewController>(preloaderLayer->node, model->preloadScreenModel.get());
    systemAlertViewController =
        New<SystemAlertViewController>(model->systemAlertController.get(), systemAlertLayer.get());
}

// The order follows the dependencies: the notification controller is passed to the panels, and the
// panels to the window and dialog controllers. PresentationLayer reads pointerArrowController
// straight after this returns.
void InterfaceView::Init() {
    Input::aroundTouch = &About::AroundTouch;
    hintController = New<ObjectHintController>(rootLayer->node, model->hintService);
    pointerArrowController = New<PointerArrowController>(uiLayer.get());
    cursorController =
        New<CursorViewController>(mouseLayer.get(), userData->cursorModesController()->cursorModel.get());
    notificationController =
        Templates::Make<NotificationController>("NotificationController", systemNotificationLayer->node);
    notificationController->node->Fill();
    notificationController->Init(textNotificationLayer, systemNotificationLayer, model->notificationService);
    panelController = Templates::Make<PanelController>("PanelController", uiLayer->node);
    panelController->node->Fill();
    panelController->node->Add<SafeArea>();
    panelController->Init(userData, userData->locationsHandler, notificationController);
    WindowObjectService* windows = model->windowObjectService;
    windowController =
        New<WindowController>(uiLayer.get(), windows->windowService.get(), model->changeLocationPopupService.get(),
                              model->staticHintService.get(), panelController.get(), 0.7f);
    dialogController = New<DialogController>(uiLayer.get(), windows->dialogService.get(), 0.8f, panelController.get());
    locationPopupController = Templates::Make<LocationPopupController>("LocationPopupController", uiLayer->node);
    locationPopupController->node->Fill();
    locationPopupController->Init(model->changeLocationPopupService);
    // Set last, so it stays false if one of the steps above throws.
    initialized = true;
}

void InterfaceView::ChangeVisible() {
    if (panelController) panelController->SetVisible(model->visibleLayer);
}
