#pragma once
#include "data/economy/Resources.h"
#include "ui/lists/BaseRenderableItem.h"

// A resource as the library describes it, whatever the player has of it.
class BaseAbstractResourceItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    std::string GetTitle() const override { return resource->name; }
    std::string GetIconUrl() const override { return resource->iconUrl; }

    Ref<AbstractResourceData> resource;

private:
    VIEW(BaseAbstractResourceItem)
};

// Only its picture.
class SmallResourceItem : public BaseAbstractResourceItem {
public:
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override { SetIconUrl(GetIconUrl()); }

private:
    VIEW(SmallResourceItem)
};

// Among what an event takes back at its end.
class EventResourcesTakenItem : public SmallResourceItem {
public:
    void OnCreate() override;

private:
    VIEW(EventResourcesTakenItem)
};
