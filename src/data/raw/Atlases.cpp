/*
 * Lists the fields of AtlasData for the RECORD macro.
 */
#include "data/raw/Atlases.h"
#include "engine/records/Record.h"

RECORD(AtlasData, id, android_bundle_file_id, ios_bundle_file_id, webgl_bundle_file_id, basic)
