#pragma once
#include "engine/scene/Scene.h"

struct LayoutSize {
    float least = 0, preferred = 0, flexible = 0;
};
enum Axis { Across, Up };  // widths, heights

// What takes part in the layout: texts, pictures, groups, and game classes that know their size.
// Heights are asked after the widths stand, so that a wrapped text knows its own.
class ILayoutPart {
public:
    virtual LayoutSize MeasureWidth() = 0;
    virtual void ApplyWidth() {}
    virtual LayoutSize MeasureHeight() = 0;
    virtual void ApplyHeight() {}
    virtual int layoutPriority() const { return 0; }  // the highest one that gives a value wins
};

// Overrides what its object's other components ask; below 0 it leaves a value to them.
class SizeHint : public Component, public ILayoutPart {
public:
    Vec2 least{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
    bool ignore = false;  // its object stands outside the group
    int priority = 1;

    LayoutSize MeasureWidth() override { return {least.x, preferred.x, flexible.x}; }
    LayoutSize MeasureHeight() override { return {least.y, preferred.y, flexible.y}; }
    int layoutPriority() const override { return priority; }
    VIEW(SizeHint)
};

// Whatever arranges its children. It works again only when something below it has changed.
class LayoutGroup : public Component, public ILayoutPart {
public:
    Rect padding;  // left, bottom, right, top
    Vec2 spacing;
    Vec2 align{0, 1};  // 0 left, 0.5 middle, 1 right; 0 foot, 1 top
    void OnEnable() override;
    void OnDisable() override;
    virtual float leastGap() const { return 0; }  // to its neighbour in a line, if that one asks for it, too

protected:
    std::vector<SceneObject*> Items() const;
    void Put(SceneObject* item, Axis axis, float from, float size) const;  // from the left edge, or from the top

private:
    friend class Layout;
    uint32_t _seen = ~0u;
};

// Sets its own object's size from what its content asks.
class FitToContent : public LayoutGroup {
public:
    bool width = false, height = false;
    LayoutSize MeasureWidth() override { return {-1, -1, -1}; }
    LayoutSize MeasureHeight() override { return {-1, -1, -1}; }
    void ApplyWidth() override;
    void ApplyHeight() override;
    int layoutPriority() const override { return -1; }
    VIEW(FitToContent)
};

class LineGroup : public LayoutGroup {
public:
    Vec2 control{1, 1};  // 1: children get their sizes from here, 0: they keep them
    Vec2 expand{0, 0};   // 1: children share what is left over
    bool reversed = false;
    bool breaks = false;  // a line that is too long for its place goes on in a further one

    LayoutSize MeasureWidth() override { return Measure(Across); }
    LayoutSize MeasureHeight() override { return Measure(Up); }
    void ApplyWidth() override { Apply(Across); }
    void ApplyHeight() override { Apply(Up); }

protected:
    virtual Axis along() const = 0;

private:
    using Line = std::vector<SceneObject*>;
    float Room(Axis axis) const;
    std::vector<Line> Lines(float room) const;
    float GapBefore(const Line& line, size_t index) const;
    LayoutSize ItemSize(SceneObject* item, Axis axis) const;
    LayoutSize Measure(Axis axis);
    void Apply(Axis axis);
};

class Row : public LineGroup {
protected:
    Axis along() const override { return Across; }
    VIEW(Row)
};

class Column : public LineGroup {
protected:
    Axis along() const override { return Up; }
    VIEW(Column)
};

class Grid : public LayoutGroup {
public:
    Vec2 cellSize{100, 100};
    int columns = 0;  // or
    int rows = 0;     // neither: as many columns as fit
    bool downFirst = false;

    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;
    void ApplyHeight() override;

private:
    int ColumnsFor(int count) const;
    VIEW(Grid)
};

class Layout {
public:
    static LayoutSize Size(const SceneObject* object, Axis axis);  // what it asks for
    static void Now(SceneObject* object);  // this tree at once, to read its sizes on the next line
    static void All();                     // the frame loop: every group in which something changed
};
