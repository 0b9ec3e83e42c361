/*
 * Checks and unpacks the settings of a visual effect, then supplies its start values on demand.
 * Velocities and placement get fixed defaults at once, while open start values are kept as
 * NOT_SPECIFIED_VALUE and drawn at random by the getters. A caller that needs the same value twice
 * must keep the first result.
 */
#include "data/graphics/VisualEffects.h"
#include "data/raw/VisualEffects.h"
#include "engine/core/Failure.h"
#include "engine/core/Random.h"

// An effect needs a texture or an emitter; one of the two is enough.
static const RawVisualEffectAttributes& Attributes(const RawVisualEffectData& raw) {
    if (!raw.attributes) throw DataError("Visual effect:" + raw.id + " attributes must be not null");
    if (raw.attributes->texture.empty() && raw.attributes->emitter_name.empty())
        throw DataError("Visual effect texture or emitter must be configured");
    return *raw.attributes;
}

VisualEffectData::VisualEffectData(const RawVisualEffectData& raw)
    : area(Attributes(raw).area.value_or(1)),
      textureName(raw.attributes->texture),
      emitterName(raw.attributes->emitter_name),
      scaleVelocity(raw.attributes->scale_velocity.value_or(0.03f)),
      alphaVelocity(raw.attributes->alpha_velocity.value_or(0.03f)),
      spinVelocity(raw.attributes->spin_velocity.value_or(0.9f)),
      placeAboveTarget(raw.attributes->place_above_target.value_or(1) == 1),
      randomizePosition(raw.attributes->randomize_position.value_or(1) == 1) {
    auto& given = *raw.attributes;
    // IsGiven takes only values above -1 as set, so -0.5 is used as it stands, while -1 counts as
    // open.
    _startAlpha = given.start_alpha.value_or(NOT_SPECIFIED_VALUE);
    _startScale = given.start_scale.value_or(NOT_SPECIFIED_VALUE);
    _startSpeedX = given.start_speed_x.value_or(NOT_SPECIFIED_VALUE);
    _startSpeedY = given.start_speed_y.value_or(NOT_SPECIFIED_VALUE);
    _startRotation = given.start_rotation.value_or(NOT_SPECIFIED_VALUE);
    _startSpin = given.start_spin.value_or(NOT_SPECIFIED_VALUE);
    _speedXVelocity = given.speed_x_velocity.value_or(NOT_SPECIFIED_VALUE);
    _speedYVelocity = given.speed_y_velocity.value_or(NOT_SPECIFIED_VALUE);
}

static Random effectChance(1);  // what only flies about takes nothing from the game's chances

// Scales a random fraction to the range: from -3 to 3, a fraction of 0.5 gives 0.
static float Between(float from, float below) { return from + (below - from) * effectChance.NextFloat(); }

float VisualEffectData::startAlpha() const { return IsGiven(_startAlpha) ? _startAlpha : Between(0.001f, 1); }
float VisualEffectData::startScale() const { return IsGiven(_startScale) ? _startScale : Between(0.2f, 1); }
float VisualEffectData::startSpeedX() const {
    // Random speeds come in whole steps: a draw of 4 gives 8 here and 40 in startSpeedY.
    return IsGiven(_startSpeedX) ? _startSpeedX : 2.f * effectChance.Next(1, 10);
}
float VisualEffectData::startSpeedY() const {
    return IsGiven(_startSpeedY) ? _startSpeedY : 10.f * effectChance.Next(1, 10);
}
float VisualEffectData::startRotation() const {
    return IsGiven(_startRotation) ? _startRotation : 3.f * effectChance.Next(1, 10);
}
float VisualEffectData::startSpin() const { return IsGiven(_startSpin) ? _startSpin : Between(-3, 3); }
