#pragma once
#include "ui/scrollers/Scroller.h"

class DecorationOrnamentView;

// The stages whose tasks are done. An ornament fills the room that a short list leaves.
class SeasonGlobalTaskWindowLoader : public RenderableScrollerDelegate {
public:
    static float GetHeight(size_t completedTasks) { return completedTasks >= 1 && completedTasks <= 4 ? 238 : 418; }

    using RenderableScrollerDelegate::SetData;
    void Init() override;
    void SetData(Data value) override;
    float GetCellViewSize(EnhancedScroller* scroller, int dataIndex) override;

private:
    void UpdateContainer();

    Ref<DecorationOrnamentView> decorationOrnamentContainer;
    VIEW(SeasonGlobalTaskWindowLoader)
};
