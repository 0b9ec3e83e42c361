#pragma once
#include <string>
#include "engine/core/Object.h"

struct RawVisualEffectData;

// A short effect over an entity or at a tapped point. Start values that it leaves open are drawn anew on each read.
class VisualEffectData : public Object {
public:
    explicit VisualEffectData(const RawVisualEffectData& raw);

    float startAlpha() const;
    float startScale() const;
    float startSpeedX() const;
    float startSpeedY() const;
    float startRotation() const;
    float startSpin() const;
    float speedXVelocity() const { return IsGiven(_speedXVelocity) ? _speedXVelocity : 0.2f; }
    float speedYVelocity() const { return IsGiven(_speedYVelocity) ? _speedYVelocity : 0.1f; }
    bool isParticle() const { return !emitterName.empty(); }

    static constexpr float NOT_SPECIFIED_VALUE = -1;

    const float area;  // sprites a cell
    const std::string textureName, emitterName;
    const float scaleVelocity, alphaVelocity, spinVelocity;
    const bool placeAboveTarget, randomizePosition;

private:
    static bool IsGiven(float value) { return value > NOT_SPECIFIED_VALUE; }
    float _startAlpha, _startScale, _startSpeedX, _startSpeedY, _startRotation, _startSpin, _speedXVelocity,
        _speedYVelocity;
};
