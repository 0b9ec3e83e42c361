#pragma once
#include "ui/hints/ArrowPointer.h"
#include "world/grid/LocationIsometricLayout.h"

// Four arrows about the placement cursor; each moves what is placed by one cell.
class ObjectMoveArrowsView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(LocationIsometricLayout* layout);
    void SetModel(IsoCursorModel* model) { isoCursorModel = model; }
    void AlignArrows(int isoWidth, int isoHeight);

    Ref<ObjectMoveArrow> topLeftArrow, topRightArrow, bottomRightArrow, bottomLeftArrow;

private:
    void MakeArrows();
    void OnUseArrowHandler(MoveDirection direction);
    Ref<LocationIsometricLayout> locationIsometricLayout;
    Ref<IsoCursorModel> isoCursorModel;
    VIEW(ObjectMoveArrowsView)
};
