#pragma once
#include "world/IsoObjectView.h"
#include "world/LocationIsometricLayout.h"

// The diamond over the footprint of what is placed, moved or pointed at: four corners that say whether it may stand there,
// and on request its cells, each with its own verdict.
class IsoCursorView : public IsoObjectView {
public:
    void SetModel(IsoObjectModel* value) override;
    void UpdateCursor(int isoWidth, int isoHeight, int isoGroundSize) { SetSize(isoWidth, isoHeight, isoGroundSize); }
    void SetSize(int isoWidth, int isoHeight, int isoGroundSize);
    void IsActive(bool value);  // the verdict
    void DrawGround();
    void SetTilesData(const std::vector<GroundNodeStateData>& data);
    void CleanGroundTiles();
    bool groundTilesVisible() const { return tilesContainer->activeSelf(); }
    void SetGroundTilesVisible(bool value) { tilesContainer->SetActive(value); }
    void InitMoveArrows(LocationIsometricLayout*) {}
    void Hide() { node->SetActive(false); }

private:
    void OnPositionChange() { UpdateScreenPosition(); }
    void UpdateItems();

    Ref<SceneObject> cursorItemsContainer, tilesContainer;
    Ref<SpriteView> itemTop, itemRight, itemBottom, itemLeft;
    std::vector<Ref<SpriteView>> groundTiles;  // by cell, x outer
    bool isActiveState = true;
    VIEW(IsoCursorView)
};
