/*
 * Registers the row, which adds no parts to its base.
 */
#include "features/shop/offers/OfferRow.h"
#include "engine/scene/Parts.h"

PARTS(OfferRow, RenderableScrollerDelegate)
