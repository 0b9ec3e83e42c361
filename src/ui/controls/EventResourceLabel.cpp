#include "ui/controls/EventResourceLabel.h"
#include "engine/scene/Parts.h"
#include "ui/controls/TextField.h"

PARTS(EventResourceLabel, InteractiveUIComponent, EventLabel)
