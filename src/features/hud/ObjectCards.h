#pragma once
#include "ui/lists/BaseRenderableItem.h"

class IUserData;
class ObjectModel;
class UseButtonSmall;
class VisitButton;

// A map object in a list: its picture and name, its window, and the way to it.
class ObjectCardItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    virtual void Init(ObjectModel* objectModel, IUserData* userData);
    void Init(IRenderableItem* renderedModel) override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void DrawItem() override;
    void UpdateShowWindowButtonState();
    void OnCreate() override;

    Ref<UseButtonSmall> openWindowButton;
    Ref<VisitButton> visitButton;

protected:
    void OnOpenWindowClick();
    void OnVisitButtonClick();
    Ref<ObjectModel> objectModel;
    IUserData* userData = nullptr;

private:
    VIEW(ObjectCardItem)
};

// For lists of objects.
class ObjectCardModel : public Object, public TemplatedItem {
public:
    explicit ObjectCardModel(ObjectModel* object);
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/ObjectCardItem"; }

    const Ref<ObjectModel> object;
};
