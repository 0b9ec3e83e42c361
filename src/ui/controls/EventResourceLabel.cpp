/*
 * Registers EventResourceLabel and its part EventLabel with the interactive base.
 */
#include "ui/controls/EventResourceLabel.h"
#include "engine/scene/Parts.h"

PARTS(EventResourceLabel, InteractiveUIComponent, EventLabel)
