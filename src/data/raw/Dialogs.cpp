#include "data/raw/Dialogs.h"
#include "engine/Record.h"

RECORD(DialogData, id)
RECORD(DialogActorData, id)
