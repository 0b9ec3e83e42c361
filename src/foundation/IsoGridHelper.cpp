/*
 * Picks a random cell from a rectangle's last row or last column.
 */
#include "foundation/IsoGridHelper.h"
#include "foundation/MathUtils.h"

Point IsoGridHelper::GetRandomBottomInnerBorderPoint() const {
    const int along = static_cast<int>(std::ceil(bounds.width)), down = static_cast<int>(std::ceil(bounds.height));
    // With width 3 and height 2, 0 to 2 fall on the row, 3 and 4 on the column.
    const int index = MathUtils::Random.Next(along + down);
    if (index < along) return {bounds.x + static_cast<float>(index), bounds.top() - 1};
    return {bounds.right() - 1, bounds.y + static_cast<float>(index - along)};
}
