/*
 * Keeps the drawn location in named layers and sorts the views of its entities and particles by
 * depth. Init has to come first: it stores the layout, makes the layers once and creates both
 * cursors, which the movable entity's methods use without a test. Sorted views enter through
 * Register, get their order from Sort, and drop out at the first Sort after they are destroyed. A
 * movable entity goes from SetMovableEntity through position updates to UnsetMovableEntity or
 * RemoveMovableView, and each change of position refreshes the cursor, the marked neighbours and
 * placeAvailabilitySignal.
 */
#include "world/view/WorldView.h"
#include "app/base/DeveloperPreferences.h"
#include "data/locations/Locations.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"
#include "world/entities/Entourage.h"
#include "world/renderers/LocationEffectRenderer.h"
#include "world/renderers/Particles.h"
#include "world/renderers/VisualEffects.h"
#include "world/view/BackgroundRenderer.h"
#include "world/view/CameraController.h"
#include "world/view/HighlightCameraController.h"
#include "world/view/IsoCursorView.h"
#include "world/view/WorldLight.h"

PARTS(WorldView, Component)

void WorldView::Init(LocationIsometricLayout* layout) {
    worldModel = layout;
    sortableObjects.clear();
    // The layers survive a second Init. The cursors are made anew, since isoCursor has to follow
    // the model of the new layout.
    if (!backgroundLayer) CreateLayers();
    for (auto& cursor : {isoCursor, helperIsoCursor})
        if (cursor) cursor->node->Destroy();
    isoCursor = CreateCursor(layout->isoCursorModel);
    helperIsoCursor = CreateCursor(New<IsoCursorModel>());
    // The command sits in a static table and may outlive the layer, so it holds the layer weakly.
    // The argument goes through atoi: "1" shows the water, while "0" or a word without a leading
    // number hides it.
    DebugConsole::commands["show-water"] = {"Show/hide water layer",
                                            [water = Weak<SceneObject>(waterLayer.get())](const std::string& argument) {
                                                if (water) water->SetActive(std::atoi(argument.c_str()) > 0);
                                            }};
}

void WorldView::CreateLayers() {
    // The table holds references to the members, so the loop below writes each new object straight
    // into its field.
    struct {
        Ref<SceneObject>& layer;
        const char* name;
    } layers[] = {{backgroundLayer, "BackgroundLayer"},
                  {waterLayer, "WaterLayer"},
                  {belowObjectsLayer, "BelowObjectsLayer"},
                  {objectLayer, "ObjectLayer"},
                  {areaBoundsLayer, "AreaBoundsLayer"},
                  {aboveObjectsLayer, "AboveObjectsLayer"},
                  {lootLayer, "LootLayer"},
                  {entourageBelowLayer, "EntourageEntityBelowObjectLayer"},
                  {entourageAboveLayer, "EntourageEntityAboveObjectLayer"}};
    for (auto& [layer, name] : layers) layer = SceneObject::Make(name, node);
    backgroundRenderer = backgroundLayer->Add<BackgroundRenderer>();
    particleRenderer = belowObjectsLayer->Add<VisualEffectRenderer>();
    particleRenderer->Init(belowObjectsLayer, aboveObjectsLayer);
    aboveObjectsLayer->Add<DrawGroup>()->layer = DrawLayer::AboveObjects;
    auto* water = waterLayer->Add<DrawGroup>();
    water->layer = DrawLayer::Below;
    water->order = -1;  // under all that lies on the ground
    SceneObject::Make("Light", node)->Add<WorldLight>();
}

void WorldView::DrawBackground(std::vector<BackgroundData> backgrounds) {
    backgroundRenderer->DrawAll(std::move(backgrounds)).Forget();
}

void WorldView::DrawLocationEffect(int locationId) {
    LocationEffectRenderer::RenderForLocation(locationId, waterLayer);
}

LocationEntityView* WorldView::AddEntityView(LocationEntityModel* model) {
    LocationEntityView* view = model->GetViewRenderer(objectLayer)->Render();
    // Thrown before a signal is connected or the view is registered, so a model without a view
    // leaves no entry behind.
    if (!view) throw std::runtime_error("it has no view");
    view->setMovableViewSignal.Add(this, &WorldView::SetMovableEntity);
    view->unsetMovableViewSignal().Add(this, &WorldView::UnsetMovableEntity);
    view->redrawGroundSignal().Add(this, &WorldView::RedrawGround);
    // An entity that can carry decoration goes to the lower layer, so that what stands in the
    // object layer is drawn over it.
    auto* onGrid = As<IGridNodeEntity>(model);
    if (onGrid && onGrid->SupportDecorationAbove()) AddViewBelowObjects(view);
    else AddViewToLayer(view);
    return view;
}

void WorldView::AddViewBelowObjects(IsoObjectView* view) { Register(view, belowObjectsLayer, DrawLayer::Below); }
void WorldView::AddViewToLayer(IsoObjectView* view) { Register(view, objectLayer, DrawLayer::Default); }

void WorldView::Register(IsoObjectView* view, SceneObject* layer, int drawLayer) {
    // The draw layer is fixed here; the order within it comes from the next Sort.
    view->node->SetParent(layer);
    view->sortingGroup->layer = drawLayer;
    sortableObjects.emplace_back(view);
}

void WorldView::RemoveEntityView(IsoObjectView* view) {
    // The entry in sortableObjects stays behind until Sort erases it. A view that is already dead
    // is skipped, so Clean can pass its whole list through here.
    if (!Alive(view)) return;
    view->ClearFilter();
    if (auto* entity = As<LocationEntityView>(view)) entity->OnRemovedFromStage();
    view->node->Destroy();
}

void WorldView::AddEntourageEntity(EntourageObjectModel* model) {
    if (!model) return Logger::LogWarn("WorldView. Unable to add location entourage. Particle data must be not null");
    // Entourage views bypass Register, so Sort gives them no order. This flag picks both the
    // parent and the draw layer, which have to agree.
    const bool above = model->addAboveObjects();
    LocationEntityView* view = model->GetViewRenderer(above ? entourageAboveLayer : entourageBelowLayer)->Render();
    view->node->SetParent(above ? entourageAboveLayer : entourageBelowLayer);
    view->sortingGroup->layer = above ? DrawLayer::AboveObjects : DrawLayer::Below;
    model->RunAnimation();
}

void WorldView::AddParticle(LocationParticleModel* model) {
    if (!model) return Logger::LogWarn("WorldView. Unable to add location particle. Particle data must be not null");
    auto* view = SceneObject::Make("Particle", node)->Add<LocationParticleView>();
    view->SetModel(model);
    view->Init();
    if (model->placeBelowObjects()) AddViewBelowObjects(view);
    else AddViewToLayer(view);
}

// The try covers the whole body: a standard exception from the effect is logged and does not reach
// the caller.
void WorldView::CreateVisualEffect(VisualEffectData* data, Vec2 position, const Rect& bounds) try {
    particleRenderer->CreateVisualEffect(data, position, bounds);
} catch (const std::exception& error) {
    Logger::LogError(std::string("WorldView. Create visual effect error. ") + error.what());
}

void WorldView::Sort() {
    // Destroyed views go first, so that no place is read from them.
    std::erase_if(sortableObjects, [](auto& one) { return one.isDestroyed(); });
    for (auto& one : sortableObjects) one.ReadPlace();
    // The check is a single pass, cheaper than sorting when no depth has changed. The orders then
    // run from 0 without gaps over both layers together: three views get 0, 1 and 2.
    if (!std::is_sorted(sortableObjects.begin(), sortableObjects.end()))
        std::sort(sortableObjects.begin(), sortableObjects.end());
    for (size_t i = 0; i < sortableObjects.size(); ++i) sortableObjects[i].SetSortingOrder(static_cast<int>(i));
}

void WorldView::OnEnterFrameUpdate() { particleRenderer->UpdateViews(); }

Vec2 WorldView::GetScreenCenter() const { return CameraController::ScreenToWorldPoint(Device::screenSize / 2); }

// The movable entity

void WorldView::SetMovableEntity(LocationEntityView* view) {
    if (!view) return;
    // Set before DrawGround, which returns at once without a movable entity. The start bounds
    // stored below are where a cancelled move goes back to.
    _movableEntity = view;
    isoCursor->InitMoveArrows(worldModel);
    worldModel->SetMovableEntityStartBounds(view->GetIsoBounds());
    DrawGround();
}

void WorldView::UnsetMovableEntity() {
    HideIsoCursor();
    // Cleared before UpdateGroundRolledObjects, which then takes the marks off the old neighbours
    // and adds no new ones.
    _movableEntity = nullptr;
    UpdateGroundRolledObjects();
    worldModel->ClearMovableEntityStartPosition();
    ClearGround();
}

void WorldView::ShowPlaceAvailability() {
    // Needs a movable entity; both callers test for one first.
    const IsoObjectModel* model = _movableEntity->model;
    for (IsoCursorView* cursor : {isoCursor.get(), helperIsoCursor.get()})
        if (cursor->groundTilesVisible()) cursor->SetTilesData(worldModel->GetIsoGroundCollisionData(model));
    const bool fits = worldModel->CanPlaceObject(model);
    isoCursor->IsActive(fits);
    UpdateGroundRolledObjects();
    placeAvailabilitySignal.Invoke(fits);
}

void WorldView::UpdateGroundRolledObjects() {
    // The old marks are taken off before new ones are set. An object destroyed in the meantime
    // gives null here and is passed over.
    for (auto& before : std::exchange(groundRolledModels, {}))
        if (IGroundRolled* rolled = before) rolled->SelectGround(false);
    LocationEntityView* entity = _movableEntity;
    if (!entity || entity->isoGroundSize() == 0) return;
    // The scan covers the footprint widened by half the ground size on each side. For a 1 by 1
    // entity with a ground size of 2, reach is 1, x and y run over -1, 0 and 1, and nine cells are
    // looked at.
    const auto reach = static_cast<float>(entity->isoGroundSize() / 2);
    for (float x = -reach; x < entity->isoWidth() + reach; ++x)
        for (float y = -reach; y < entity->isoHeight() + reach; ++y) {
            auto* rolled = As<IGroundRolled>(worldModel->GetPlacedObject(entity->isoX() + x, entity->isoY() + y));
            // An object that covers several cells is found once for each of them, but is listed
            // and marked once.
            if (!rolled || std::ranges::any_of(groundRolledModels, [=](auto& known) {
                    return static_cast<IGroundRolled*>(known) == rolled;
                }))
                continue;
            groundRolledModels.emplace_back(rolled);
            rolled->SelectGround(true);
        }
}

void WorldView::UpdateMovableEntityPosition(float x, float y, bool isMovedByArrows) {
    LocationEntityView* entity = _movableEntity;
    if (!entity) return;
    if (!isMovedByArrows) {
        // Turns the middle into a corner on the grid: with a width of 3 and x at 10, 10 - 1.5 is
        // 8.5 and the corner is 8. A position from the arrows is a corner already.
        x = std::floor(x - entity->isoWidth() * 0.5f);
        y = std::floor(y - entity->isoHeight() * 0.5f);
    }
    // Within the same cell the collision test and the signal are skipped.
    if (x == entity->isoX() && y == entity->isoY()) return;
    entity->Move(x, y);
    MoveIsoCursor(isoCursor, x, y, entity->model);
    ShowPlaceAvailability();
}

void WorldView::RemoveMovableView() {
    LocationEntityView* entity = _movableEntity;
    if (!entity) return;
    ClearGround();
    // An active entity returns to its start bounds, any other is removed. Both happen before
    // UnsetMovableEntity, which has the model clear the start position.
    if (entity->IsActive())
        entity->Move(worldModel->movableEntityStartBounds.x, worldModel->movableEntityStartBounds.y);
    else RemoveEntityView(entity);
    UnsetMovableEntity();
}

void WorldView::DrawGround() {
    LocationEntityView* entity = _movableEntity;
    if (!entity) return;
    // Made visible first, because ShowPlaceAvailability hands collision data just to cursors whose
    // tiles are visible.
    isoCursor->SetGroundTilesVisible(true);
    MoveIsoCursor(isoCursor, entity->isoX(), entity->isoY(), entity->model);
    isoCursor->DrawGround();
    isoCursor->node->SetActive(true);
    ShowPlaceAvailability();
}

void WorldView::RedrawGround() {
    // Views added by AddEntityView signal here whether or not they are being moved, so without a
    // movable entity there is nothing to redraw.
    if (!_movableEntity) return;
    ClearGround();
    DrawGround();
}

void WorldView::ClearGround() {
    // Takes back the state that ShowPlaceAvailability leaves on the cursor when the entity does
    // not fit.
    SetIsoCursorState(true);
    ClearIsoGround();
}

void WorldView::ClearIsoGround() {
    isoCursor->SetGroundTilesVisible(false);
    isoCursor->CleanGroundTiles();
}

// The cursors

Ref<IsoCursorView> WorldView::CreateCursor(IsoCursorModel* model) {
    auto* cursor = SceneObject::Make("IsoCursorView", aboveObjectsLayer)->Add<IsoCursorView>();
    model->OnUpdatePositionByArrowsSignal.Add(this, &WorldView::OnMoveByArrows);
    cursor->SetModel(model);
    return cursor;
}

void WorldView::MoveIsoCursor(IsoCursorView* cursor, float isoX, float isoY, const IsoObjectModel* size) {
    cursor->Move(isoX, isoY);
    const int width = static_cast<int>(size->isoWidth()), height = static_cast<int>(size->isoHeight());
    cursor->UpdateCursor(width, height, size->isoGroundSize);
    cursor->SetSize(width, height, size->isoGroundSize);
}

void WorldView::ShowCursor(IsoCursorView* cursor, const LocationEntityModel* target) {
    if (!target || !target->isoCursorViewRequired()) return;
    cursor->node->SetActive(true);
    MoveIsoCursor(cursor, target->selectionIsoX(), target->selectionIsoY(), target);
}

void WorldView::ShowIsoCursor(LocationEntityModel* target) { ShowCursor(isoCursor, target); }
void WorldView::ShowHelperIsoCursor(LocationEntityModel* target) { ShowCursor(helperIsoCursor, target); }
void WorldView::HideIsoCursor() {
    if (isoCursor->node->activeSelf()) isoCursor->Hide();
}
void WorldView::HideHelperIsoCursor() { helperIsoCursor->node->SetActive(false); }
void WorldView::SetIsoCursorState(bool active) { isoCursor->IsActive(active); }

// The end

void WorldView::Clean() {
    // Goes first, while the cursors are still in use. A view that it destroys is passed over in
    // the loop below.
    RemoveMovableView();
    ClearGround();
    particleRenderer->Dispose();
    for (auto& one : std::exchange(sortableObjects, {})) RemoveEntityView(one.wrapped());
}
