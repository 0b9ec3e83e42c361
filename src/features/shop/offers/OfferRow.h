/*
 * A base for item rows that scroll sideways, whatever look they have.
 */
#pragma once
#include "ui/lists/ItemBoard.h"
#include "ui/scrollers/Scroller.h"

class OfferRow : public RenderableScrollerDelegate {
protected:
    ScrollDirection DirectionFor(const ItemLook*) const override { return ScrollDirection::Horizontal; }
    VIEW(OfferRow)
};
