#pragma once
#include "engine/scene/Scene.h"

// Takes the colours from its object and all below it.
class UIEffect : public Component {
public:
    float effectFactor() const { return _effectFactor; }
    void SetEffectFactor(float value);
    void SetGreyscale(bool value) { SetEffectFactor(value ? 1.f : 0.f); }
    void BeforeDraw(Painter& painter, const Rect& rect) override;

private:
    float _effectFactor = 1;
    VIEW(UIEffect)
};
