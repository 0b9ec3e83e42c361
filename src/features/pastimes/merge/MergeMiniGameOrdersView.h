#pragma once
#include "engine/core/Geometry.h"
#include "ui/UIComponent.h"

class MergeMiniGameModel;
class MergeMiniGameOrdersLoader;
class MergeMiniGameRemovalView;
class MergeMiniGameRewardView;
class MergeNextOrdersView;

// Beside the field: the cycle's reward, the orders or those to come, and the place where a chip is thrown away.
class MergeMiniGameOrdersView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(MergeMiniGameModel* model);
    void Clear();
    void DrawContent();
    void Redraw();  // the orders follow the field
    Vec2 GetItemPositionByOrderIndex(int orderIndex) const;

    Ref<MergeMiniGameRewardView> rewardView;
    Ref<MergeMiniGameOrdersLoader> ordersLoader;
    Ref<MergeNextOrdersView> nextOrdersView;
    Ref<MergeMiniGameRemovalView> removalView;

private:
    Ref<MergeMiniGameModel> objectModel;
    VIEW(MergeMiniGameOrdersView)
};
