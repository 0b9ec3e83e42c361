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

// One whose view is a template, filled by its Init.
class TemplatedItem : public IRenderableItem {
public:
    virtual std::string ItemTemplate(const std::string& itemType) = 0;  // its path; empty: none for lists of this type

    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;
};

// What can stand in a row of small pictures.
class IRenderableIcon {
public:
    virtual std::string portraitIconUrl() const = 0;
};
