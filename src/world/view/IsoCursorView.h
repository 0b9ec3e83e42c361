#pragma once
#include "world/grid/LocationIsometricLayout.h"
#include "world/renderers/IsoObjectView.h"

class ObjectMoveArrowsView;

// The diamond over the footprint of what is placed, moved or pointed at: four corners that say whether it may stand
// there, the ground that it claims, on request its cells, each with its own verdict, and while it is moved, arrows for
// single steps.
class IsoCursorView : public IsoObjectView {
public:
    void SetModel(IsoObjectModel* value) override;
    void UpdateCursor(int isoWidth, int isoHeight, int isoGroundSize);
    void SetSize(int isoWidth, int isoHeight, int isoGroundSize);
    void IsActive(bool value);  // the verdict
    void DrawGround();
    void SetTilesData(const std::vector<GroundNodeStateData>& data);
    void CleanGroundTiles();
    bool groundTilesVisible() const { return tilesContainer->activeSelf(); }
    void SetGroundTilesVisible(bool value) { tilesContainer->SetActive(value); }
    void InitMoveArrows(LocationIsometricLayout* layout);
    void Hide();

private:
    void OnPositionChange() { UpdateScreenPosition(); }
    void UpdateItems();
    void CreateAreaGround();

    Ref<SceneObject> cursorItemsContainer, tilesContainer, areaGround;
    Ref<SpriteView> itemTop, itemRight, itemBottom, itemLeft;
    std::vector<Ref<SpriteView>> groundTiles;  // by cell, x outer
    std::vector<Ref<SpriteView>> areaTiles;    // kept for the next ground
    Ref<ObjectMoveArrowsView> _objectMoveArrows;
    bool isActiveState = true;
    VIEW(IsoCursorView)
};
