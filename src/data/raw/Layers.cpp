/*
 * Lists the members of graphic states, their layers and the layers' frames. Names keep the
 * spelling of the struct, so glowOffsetX stands beside atlas_id.
 */
#include "data/raw/Layers.h"
#include "engine/records/Record.h"

RECORD(RawFrameAnimation, delay, sound_file_id)
RECORD(RawAttributesObjectLayer, glowOffsetX, glowOffsetY, orderIndex, scaleX, scaleY, type, useGlow)
RECORD(RawObjectLayer, animated, atlas_id, attributes, depth, flip, frame_animation, id, offset_x, offset_y,
       particle_id, random_start_frame, state_id, texture, texture_id)
RECORD(RawState, id, flat, sounds, characters, hit_polygon)
