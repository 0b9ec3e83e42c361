#pragma once
#include "engine/records/Value.h"
#include "server/paint/Drawing.h"

void DrawStall(Drawing& canvas, const Value& part);

// Draws one part of a picture; `time` runs from 0 to 1 over the frames of a moving one. Throws DataError for an unknown
// part.
void DrawPart(Drawing& canvas, const Value& part, double time);
bool DrawReward(Drawing& canvas, const Value& part, double time);  // one of Rewards.cpp; false: it is none of them
bool DrawWild(Drawing& canvas, const Value& part, double time);    // or of Wilds.cpp
