#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class Sequence;
class Sprite;

// One dot of a path.
class PathNode : public UIContainer {
public:
    float alpha() const;
    void SetAlpha(float value);
    void SetImage(Sprite* sprite);
    void SetImageWithoutBackground(Sprite* sprite);
    void OnCreate() override;

    Ref<Picture> background, foreground;

    VIEW(PathNode)
};

// Dotted paths between the places of a map. The caller puts a path where it begins; the first dot given is copied for
// the others.
class PathwayRenderer : public UIContainer {
public:
    static inline const std::string ORIENTATION_LEFT = "left", ORIENTATION_RIGHT = "right";
    static constexpr float STEP_LENGTH = 40, RATIO_RADIUS_CHORD = 0.6f, ANIMATION_DELAY = 0.17f;

    SceneObject* RenderPath(const SceneObject* from, const SceneObject* to, PathNode* pathNode, bool withAnimation,
                            const std::string& orientation) {
        return RenderPathBetweenPoints(from->position(), to->position(), pathNode, withAnimation, orientation);
    }
    // none if they are one point
    SceneObject* RenderPathBetweenPoints(Vec2 from, Vec2 to, PathNode* pathNode, bool withAnimation,
                                         const std::string& orientation);
    SceneObject* DrawPath(const std::vector<Vec2>& points, PathNode* pathNode);
    void StopAnimation();
    // Between two of its siblings, which it must fill the parent of. A pale path is not open yet.
    void Join(const SceneObject* from, const SceneObject* to, bool withAnimation, bool open = true);
    void Clear();

    Signal<float> animationStartSignal;  // with the seconds until nine tenths of the dots show

private:
    void FadeIn(PathNode* dot, int count, int index);
    Ref<Sequence> sequenceAnimation;
    VIEW(PathwayRenderer)
};
