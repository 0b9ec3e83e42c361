#include "data/raw/VisualEffects.h"
#include "engine/records/Record.h"

RECORD(RawVisualEffectAttributes, area, texture, start_alpha, start_scale, start_speed_x, start_speed_y, start_rotation,
       start_spin, scale_velocity, alpha_velocity, speed_x_velocity, speed_y_velocity, spin_velocity,
       place_above_target, randomize_position, emitter_name)
RECORD(RawVisualEffectData, id, attributes)
