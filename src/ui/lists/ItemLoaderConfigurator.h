#pragma once
#include "ui/lists/ScrollPane.h"

class Arrows;

namespace ItemLoader {
NAMED_ENUM(Axis, Horizontal, Vertical)
// Free scrolling; by pages; not at all; one row that arrows push on for as long as they are held.
NAMED_ENUM(ControlType, Drag, Swipe, None, Shift)
}  // namespace ItemLoader

// A list's settings, beside its loader:
//     {"name": "skins", "class": "SkinLoader", "components": [
//       {"class": "ItemLoaderConfigurator", "axis": "Vertical", "cellsCount": 4}]}
class ItemLoaderConfigurator : public Component {
public:
    enum class Layout { None, FitSize };
    friend const char* NamesOf(Layout) { return "None, FitSize"; }

    virtual void Init();
    BaseScrollPane* baseScrollPane();
    SceneObject* content() const { return isStill() ? own() : scrollPane->content(); }
    SceneObject* viewport() const { return isStill() ? own() : scrollPane->viewport(); }
    SceneObject* itemContainer() const { return scrollPane ? scrollPane->content() : own(); }
    bool looped() const { return controlType == ItemLoader::ControlType::Swipe && loop; }
    void UpdateScrollRect();

    ItemLoader::ControlType controlType = ItemLoader::ControlType::Drag;
    ItemLoader::Axis axis = ItemLoader::Axis::Horizontal;
    Ref<Arrows> arrows;
    int cellsCount = 0;  // across the way it scrolls; 0: as many as fit
    int cellsCount2 = 0;
    Vec2 itemOffset;       // between the items
    Rect containerOffset;  // around them: left, right, top, bottom
    bool scrollbarAutoHide = true;
    bool loop = false;  // with Swipe: after the last page comes the first
    Layout horizontalLayout = Layout::None, verticalLayout = Layout::None;
    Ref<SceneObject> rectTransform;
    Ref<BaseScrollPane> scrollPane;

private:
    bool isStill() const { return controlType == ItemLoader::ControlType::None; }
    SceneObject* own() const { return rectTransform; }
    void CreateBaseScrollPane();
    VIEW(ItemLoaderConfigurator)
};
