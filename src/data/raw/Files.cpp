#include "data/raw/Files.h"
#include "engine/Record.h"

RECORD(RawFileData, id, path)
RECORD(RawForbiddenWord, id, language_id, title)
