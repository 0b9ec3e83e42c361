#pragma once
#include "ui/scrollers/Scroller.h"

// A row of cards that stands in the middle while all of them fit, and scrolls otherwise.
class SeasonCentredLoader : public RenderableScrollerDelegate {
public:
    void Init() override;
    int GetNumberOfCells(EnhancedScroller* scroller) override;

protected:
    virtual void AfterMeasure(int /*count*/, float /*length*/, bool /*scrolls*/) {}

private:
    VIEW(SeasonCentredLoader)
};
