#include "server/paint/Things.h"
#include "engine/core/Failure.h"
#include "server/paint/Part.h"

namespace {
const PartKinds* const files[] = {&boardParts, &buildingParts, &creatureParts, &goodsParts, &headParts,
                                  &parkParts,  &plantParts,    &rewardParts,   &sceneParts, &stallParts,
                                  &towerParts, &treasureParts, &wildParts,     &yardParts};

void Emoji(Drawing& c, const Part& part) {
    const double size = part.number("size", 30), x = part.number("x"), y = part.number("y");
    if (Int(part.record, "shadow", 1)) c.Shadow(x, y, size * .43, .28);
    c.Emoji(part.text("emoji"), At(x, y, part.number("z")), size, {part.number("turn") * M_PI / 180, part.has("flip")});
}
}  // namespace

void DrawPart(Drawing& canvas, const Value& record, double time) {
    const Part part{record, time};
    const std::string kind = part.text("draw");
    if (kind.empty()) return Emoji(canvas, part);
    for (auto* file : files)
        if (auto* draw = file->draw.Find(kind)) return (*draw)(canvas, part);
    throw DataError("pictures: nothing draws a '" + kind + "'");
}

std::string PartsWritten() {
    std::string all = __TIMESTAMP__;
    for (auto* file : files) all += file->written;
    return all;
}
