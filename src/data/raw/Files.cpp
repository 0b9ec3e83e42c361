/*
 * Lists the members of file entries and forbidden words by name.
 */
#include "data/raw/Files.h"
#include "engine/records/Record.h"

RECORD(RawFileData, id, path)
RECORD(RawForbiddenWord, id, language_id, title)
