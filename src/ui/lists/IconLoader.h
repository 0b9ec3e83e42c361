/*
 * Keeps a list of icons and draws it on request; a subclass can choose other pictures through
 * GetIconUrl or react to new data through AfterDataSet.
 */
#pragma once
#include "ui/lists/BaseRenderableItem.h"

// Small pictures over a line of text, inside a hint.
class IconLoader : public UIComponent {
public:
    template<class T>
    void SetData(const std::vector<Ref<T>>& value) {
        // The exact vector type picks the plain overload below, not this template again.
        SetData(std::vector<Ref<IRenderableIcon>>(value.begin(), value.end()));
    }
    void SetData(std::vector<Ref<IRenderableIcon>> value);
    void DrawItems() { RenderItems(); }
    void SetDescriptionText(const std::string& value);
    void OnCreate() override;

    Ref<TextField> descriptionTF;
    // A Grid on the node replaces this in OnCreate.
    Vec2 cellSize{72, 72};

protected:
    virtual void AfterDataSet() {}
    virtual std::string GetIconUrl(IRenderableIcon* item) const { return item->portraitIconUrl(); }

private:
    void RenderItems();
    std::vector<Ref<IRenderableIcon>> _data;
    VIEW(IconLoader)
};

class PortraitIconLoader : public IconLoader {
    VIEW(PortraitIconLoader)
};
