#pragma once
#include "ui/scrollers/Scroller.h"

class TargetResourceModel;

// The things an exchange can bring. The one in the middle is the chosen one, and carries the button.
class TargetResourceItemLoader : public RenderableScrollerDelegate {
public:
    void Init() override;
    void Clear();  // the next drawing fills it anew
    void DrawTargetResources(const std::vector<Ref<TargetResourceModel>>& targets, TargetResourceModel* active);
    void ShowConcreteItem(TargetResourceModel* target);
    EnhancedScrollerCellView* GetCellView(EnhancedScroller* scroller, int dataIndex, int cellIndex) override;

private:
    void CalculatePaddings();
    void SelectActiveTargetCellView(EnhancedScrollerCellView* chosen);
    void OnBlackoutPanelClick(TargetResourceModel* target);

    int _activeTargetIndex = -1;
    bool _isDrawComplete = false;
    VIEW(TargetResourceItemLoader)
};
