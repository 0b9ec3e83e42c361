#pragma once
#include "engine/scene/Canvas.h"

// The landscape behind the loading screen: hills, a village with its mill, clouds and animals, all on the move.
class PreloaderScenery : public Graphic {
public:
    void OnFrame() override;
    void Draw(Painter& painter, const Rect& rect) override;

private:
    float _time = 0;
    VIEW(PreloaderScenery)
};
