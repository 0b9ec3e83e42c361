#include "data/raw/AvatarIcons.h"
#include "engine/Record.h"

RECORD(RawAvatarIconData, id)
