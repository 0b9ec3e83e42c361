#pragma once
#include <string>
#include "engine/records/Value.h"
#include "server/paint/Drawing.h"

// Draws one part of a picture; `time` runs from 0 to 1 over the frames of a moving one. Throws DataError for an unknown
// part.
void DrawPart(Drawing& canvas, const Value& part, double time);
std::string PartsWritten();  // another text for other painters
