/*
 * Turns a record into calls on the canvas. An "at" moves and scales the record first; then its
 * "parts" are drawn in list order, each by the same path again, or its "draw" name is looked up in
 * the tables below, or, with no name, its emoji is painted. The first table that knows the name
 * wins.
 */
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

void DrawHere(Drawing& canvas, const Value& record, double time) {
    // With "parts" the record is only a group: its own "draw" and "emoji" are not read.
    if (auto* parts = record.At("parts").As<Value::List>()) {
        for (auto& part : *parts) DrawPart(canvas, part, time);
        return;
    }
    const Part part{record, time};
    const std::string kind = part.text("draw");
    if (kind.empty()) return Emoji(canvas, part);
    for (auto* file : files)
        if (auto* draw = file->draw.Find(kind)) return (*draw)(canvas, part);
    throw DataError("pictures: nothing draws a '" + kind + "'");
}
}  // namespace

void DrawPart(Drawing& canvas, const Value& record, double time) {
    auto* at = record.At("at").As<Value::List>();
    if (!at) return DrawHere(canvas, record, time);
    const Place corner = At(Real(at->at(0)), Real(at->at(1)));
    const double scale = Real(record.At("scale"), 1);
    // Moves and scales of nested records add up on the pen, so each is undone before the next
    // sibling is drawn.
    cairo_save(canvas.pen);
    cairo_translate(canvas.pen, corner.x, corner.y);
    cairo_scale(canvas.pen, scale, scale);
    DrawHere(canvas, record, time);
    cairo_restore(canvas.pen);
}

std::string PartsWritten() {
    // Changes when this file is edited; the loop adds the text of each table.
    std::string all = __TIMESTAMP__;
    for (auto* file : files) all += file->written;
    return all;
}
