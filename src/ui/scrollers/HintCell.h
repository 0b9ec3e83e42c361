#pragma once
#include "engine/scene/Input.h"
#include "ui/hints/Hints.h"
#include "ui/scrollers/Scroller.h"

// A cell that describes itself when it is tapped, in a hint of its own.
template<class T>
class DrawableCellViewWithHint : public DrawableCellView<T>, public HintOwner, public IPointerClick {
public:
    SceneObject* gameObject() const override { return this->node; }
    using DrawableCellView<T>::Init;
    void Init(T* value) override {
        DrawableCellView<T>::Init(value);
        if (cacheContainer) return;
        cacheContainer = SceneObject::Make("HintContainer", this->node);
        cacheContainer->SetActive(false);
    }
    void OnPointerClick(PointerEvent& event) override {
        if (!this->IsOnInnerButton(event)) OnClick();
    }

protected:
    virtual void OnClick() { ShowHint(); }
    IHintView* CreateHint() override = 0;
    void InitHint() override = 0;
    SceneObject* hintContainer() const override { return cacheContainer; }

private:
    Ref<SceneObject> cacheContainer;  // hidden: it waits there
};
