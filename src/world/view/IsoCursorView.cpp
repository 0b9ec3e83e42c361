/*
 * Draws the cursor from sprites under three containers: the corners, the larger ground and the
 * single cells. SetModel builds the containers and has to come first, since the other methods use
 * them and the model. SetSize then stores the footprint in the model and lays out corners and
 * ground, while the cells change only with DrawGround and SetTilesData. Move arrows exist from
 * InitMoveArrows until Hide.
 */
#include "world/view/IsoCursorView.h"
#include "data/assets/AssetsBase.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/renderers/ObjectMoveArrowsView.h"

PARTS(IsoCursorView, IsoObjectView)

void IsoCursorView::SetModel(IsoObjectModel* value) {
    IsoObjectView::SetModel(value);
    value->changePositionSignal.Add(this, &IsoCursorView::OnPositionChange);
    sortingGroup->layer = DrawLayer::AboveObjects;
    sortingGroup->order = 9999;
    areaGround = SceneObject::Make("AreaGroundContainer", node);
    tilesContainer = SceneObject::Make("TilesContainer", node);
    cursorItemsContainer = SceneObject::Make("CursorItemsContainer", node);
    auto corner = [this](const char* name) {
        auto* item = SceneObject::Make(name, cursorItemsContainer)->Add<SpriteView>();
        // Above the cells of DrawGround, which have order 1.
        item->order = 2;
        return item;
    };
    itemLeft = corner("ItemLeft");
    itemRight = corner("ItemRight");
    itemTop = corner("ItemTop");
    itemBottom = corner("ItemBottom");
    UpdateItems();
    // Needs the corners and areaGround made above, and gives the model a first footprint of one
    // cell without ground.
    SetSize(1, 1, 0);
    node->SetActive(false);
}

void IsoCursorView::UpdateItems() {
    // The state is the first part of the texture's key, as in "activeTopTexture".
    const std::string state = isActiveState ? "active" : "inactive";
    itemTop->SetSprite(AssetsBase::GetIsoCursorTextures(state + "TopTexture"));
    itemRight->SetSprite(AssetsBase::GetIsoCursorTextures(state + "RightTexture"));
    itemBottom->SetSprite(AssetsBase::GetIsoCursorTextures(state + "BottomTexture"));
    itemLeft->SetSprite(AssetsBase::GetIsoCursorTextures(state + "LeftTexture"));
}

void IsoCursorView::IsActive(bool value) {
    if (value == isActiveState) return;
    isActiveState = value;
    UpdateItems();
}

void IsoCursorView::UpdateCursor(int isoWidth, int isoHeight, int isoGroundSize) {
    // The arrows stand around the footprint, so they are aligned again whenever it changes.
    SetSize(isoWidth, isoHeight, isoGroundSize);
    if (_objectMoveArrows) _objectMoveArrows->AlignArrows(isoWidth, isoHeight);
}

// On the smallest footprints two corners would cover each other.
void IsoCursorView::SetSize(int isoWidth, int isoHeight, int isoGroundSize) {
    const bool sides = model->isoWidth() != 1 || isoHeight > 2, ends = model->isoWidth() != 2 || isoHeight != 1;
    itemLeft->node->SetActive(sides);
    itemRight->node->SetActive(sides);
    itemTop->node->SetActive(ends);
    itemBottom->node->SetActive(ends);
    // Both values have to be in the model before CreateAreaGround, which reads them from there.
    model->SetBounds(isoWidth, isoHeight);
    model->isoGroundSize = isoGroundSize;
    const auto w = static_cast<float>(isoWidth), h = static_cast<float>(isoHeight);
    itemTop->node->SetPosition({-12, 10});
    // Each corner sits at a corner of the grid rectangle, from (0, 0) at the top to (w, h) at the
    // bottom, plus a few units that fit its sprite.
    itemRight->node->SetPosition(IsometricUtil::WorldToScreen(w, 0) + Vec2{-10, 11});
    itemBottom->node->SetPosition(IsometricUtil::WorldToScreen(w, h) + Vec2{-12, 7});
    itemLeft->node->SetPosition(IsometricUtil::WorldToScreen(0, h) + Vec2{-8, 11});
    CreateAreaGround();
}

void IsoCursorView::CreateAreaGround() {
    for (auto& tile : areaTiles) tile->node->SetActive(false);
    const int size = model->isoGroundSize;
    // Raises the ground by 8 for each cell that it is larger than the footprint's height: size 4
    // over height 2 gives -4 + 8 * 2 = 12.
    const Vec2 offset{-2, -4 + 8 * (static_cast<float>(size) - model->isoHeight())};
    for (int x = 0; x < size; ++x)
        for (int y = 0; y < size; ++y) {
            // The loops reach the indices in order, so a missing tile is always the next one to
            // append. With 9 tiles kept and a size of 4, indices 0 to 8 are used again and 9 to 15
            // are made.
            const auto index = static_cast<size_t>(x * size + y);
            if (index == areaTiles.size()) {
                auto* made = SceneObject::Make("Area Ground Tile", areaGround)->Add<SpriteView>();
                made->SetSprite(AssetsBase::GetIsoTileWhiteTexture());
                made->SetAlpha(0.7f);
                areaTiles.emplace_back(made);
            }
            areaTiles[index]->node->SetActive(true);
            // Set for kept tiles too, since the same index means another cell when the size
            // changes: index 4 is (1, 1) at size 3 but (1, 0) at size 4.
            areaTiles[index]->node->SetPosition(
                IsometricUtil::WorldToScreen(static_cast<float>(x), static_cast<float>(y)) + offset);
        }
}

void IsoCursorView::InitMoveArrows(LocationIsometricLayout* layout) {
    if (_objectMoveArrows) return;
    node->SetActive(true);  // only then do they have their buttons
    _objectMoveArrows = Templates::Create<ObjectMoveArrowsView>("Prefabs/Panels/ObjectMoveArrowsView", node);
    _objectMoveArrows->Init(layout);
    _objectMoveArrows->SetModel(As<IsoCursorModel>(model));
}

// The arrows are destroyed and not just hidden, so the next InitMoveArrows makes new ones for the
// layout it is given.
void IsoCursorView::Hide() {
    if (_objectMoveArrows) _objectMoveArrows->node->Destroy();
    _objectMoveArrows = nullptr;
    node->SetActive(false);
}

void IsoCursorView::CleanGroundTiles() {
    groundTiles.clear();
    tilesContainer->DestroyChildren();
}

// Starts over with all cells enabled, by the model's present size. The order matters to
// SetTilesData: in a footprint of 2 by 3, cell (1, 2) has index 1 * 3 + 2 = 5.
void IsoCursorView::DrawGround() {
    CleanGroundTiles();
    for (float x = 0; x < model->isoWidth(); ++x)
        for (float y = 0; y < model->isoHeight(); ++y) {
            auto* tile = SceneObject::Make("GroundTile", tilesContainer)->Add<SpriteView>();
            tile->node->SetPosition(IsometricUtil::WorldToScreen(x, y) + Vec2{-2, -4});
            tile->order = 1;
            tile->SetSprite(AssetsBase::GetEnabledIsoTileTexture());
            groundTiles.emplace_back(tile);
        }
}

// The data has to list the cells in the order of DrawGround. If the lengths differ, the surplus is
// ignored: 4 states for 6 tiles leave the last two as they were.
void IsoCursorView::SetTilesData(const std::vector<GroundNodeStateData>& data) {
    for (size_t i = 0; i < std::min(data.size(), groundTiles.size()); ++i)
        groundTiles[i]->SetSprite(data[i].enabled ? AssetsBase::GetEnabledIsoTileTexture()
                                                  : AssetsBase::GetDisabledIsoTileTexture());
}
