#pragma once
#include <string>
#include "server/paint/Part.h"

// Paints the head of a part by its `face`, as large as an emoji of that size. False for a face that it doesn't know.
bool DrawHead(Drawing& c, const Part& part, Place foot, double size);
