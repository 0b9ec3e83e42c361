#pragma once
#include <string>

class BaseRenderableItem;

// A data model that draws itself as a list item. The item type picks the view: "cost-item", "default".
class IRenderableItem {
public:
    virtual BaseRenderableItem* Render(const std::string& itemType) = 0;  // a new view
    // one that served another model
    virtual BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) = 0;
    // the class that Render makes
    virtual std::string GetViewType(const std::string& itemType) = 0;
};

// What can stand in a row of small pictures.
class IRenderableIcon {
public:
    virtual std::string portraitIconUrl() const = 0;
};
