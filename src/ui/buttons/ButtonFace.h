#pragma once
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "ui/Forward.h"

// How a button looks without art of its own: a plate of the theme with a symbol on it.
class ButtonFace : public PlateView {
public:
    void Press();  // darker, and smaller where the button doesn't move by itself
    void Release();
    void SetDisabled(bool value);
    void BeforeDraw(Painter& painter, const Rect& rect) override;  // what lies on it loses its colours with it
    void Draw(Painter& painter, const Rect& rect) override;

    std::string symbol;  // an emoji, or a sign: "Cross", "Left"
    bool moves = false;

private:
    VIEW(ButtonFace)
};

// Puts a button's icon, texts and prices side by side on its plate, above the lip, and its badge on the upper right
// corner. What a template has placed stays there.
class ButtonRow : public LayoutGroup {
public:
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override;
    void ApplyWidth() override;
    void ApplyHeight() override;
    float leastGap() const override;  // so that a slip of the thumb doesn't press the next one

    void Dress();  // its texts take the plate's colours, unless somebody has given them a style

    Vec2 smallest{108, 108};
    std::vector<Ref<SceneObject>> items;

private:
    std::vector<SceneObject*> Row() const;
    TextStyle _given = theme.Style("text");
    VIEW(ButtonRow)
};

// Gives a button its face and row; the texts on it follow the plate's colours.
ButtonFace* AddFace(SceneObject* button, Plate plate, const std::string& symbol, bool moves);
void AddButtonPicture(SceneObject* button, const char* name, Sprite* picture);  // to its row, if it has one
void DrawFace(SceneObject* button, Plate plate, bool interactable);
inline bool HasFace(const Component* button) { return button->node->Get<ButtonFace>(); }

// Whether a template has given it a place.
inline bool IsPlaced(const SceneObject* node) { return !(node->place() == SceneObject::Place()); }
inline void FillUnplaced(const Component* part, Rect edges = {}) {
    if (part && !IsPlaced(part->node)) part->node->Fill(edges.x, edges.y, edges.width, edges.height);
}
void PlaceAt(const Component* part, Vec2 corner, Vec2 offset, Vec2 size);  // unless it is placed
