#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class Tween;

// Stands between two steps of a segmented bar.
class Node : public Component {
    VIEW(Node)
};
class ToggleCompleteNode : public Node {
public:
    void SetCompleted();
    void OnCreate() override;
    Ref<SceneObject> _completeMark;
    VIEW(ToggleCompleteNode)
};

// A bar in equal steps, with a node between each two.
class SegmentedProgress : public Component {
public:
    void Initialize(int level, int maxLevel);
    void SetLevel(int level);
    void Clear();
    void OnCreate() override;

    Signal<> OnComplete;  // the fill has reached its new level
    Ref<SceneObject> fill;
    Ref<SceneObject> nodeMaskPrefab;  // as wide as the full bar
    Ref<SceneObject> nodeBackgroundContainer;
    Ref<SceneObject> nodeBackgroundPrefab;

private:
    float width() const;
    float CalcFillSize() const;
    void DrawFill();
    void MarkNodes();
    std::vector<Ref<SceneObject>> _nodes;
    int _level = 0;
    float _nodeWidth = 0;
    VIEW(SegmentedProgress)
};

// A ring that fills from red over yellow to green.
class CircleProgress : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(bool withRedraw);  // beyond the whole circle it begins anew
    void Init(float progressValue, bool withAnimation);
    void Clear();
    float alpha() const { return _alpha; }
    void SetAlpha(float value);
    void DrawFill();
    void OnCreate() override;

    Ref<Picture> progressImage;
    float lowProgressValue = 0.33f, mediumProgressValue = 0.66f;
    Color lowProgressColor{1, 0, 0, 1}, mediumProgressColor{1, 0.92156863f, 0.015686275f, 1},
        highProgressColor{0, 1, 0, 1};
    float progress = 0;

private:
    bool withRedraw = false;
    float _alpha = 1;
    Ref<Tween> tween;
    VIEW(CircleProgress)
};
