#pragma once
#include <string>
#include "server/paint/Part.h"

// Paints somebody's head, as large as an emoji of that size, with "back" from behind. His record says how his hair is
// cut ("cut") and its colour ("hair"), and whether he has a "beard", "glasses" or a "hat". His "mood" is to "laugh",
// to "dream" or else to smile. Throws DataError for a cut or a hat that it doesn't know.
void DrawHead(Drawing& c, const Part& part, Place foot, double size);
void Portrait(Drawing& c, const Part& part);  // head and shoulders, for lists and question windows
