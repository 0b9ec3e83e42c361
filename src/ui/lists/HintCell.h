#pragma once
#include "engine/Input.h"
#include "ui/Hints.h"
#include "ui/lists/Scroller.h"

// A cell that describes itself when it is tapped, in a hint of its own. CreateHint makes it once, InitHint fills it each time.
template<class T> class DrawableCellViewWithHint : public DrawableCellView<T>, public IHintTarget, public IPointerClick {
public:
    SceneObject* gameObject() const override { return this->node; }
    using DrawableCellView<T>::Init;
    void Init(T* value) override {
        DrawableCellView<T>::Init(value);
        if (cacheContainer) return;
        cacheContainer = SceneObject::Make("HintContainer", this->node);
        cacheContainer->SetActive(false);
    }
    IHintView* GetHintInstance() override {
        if (!hint) {
            hint = CreateHint();
            HideHint(hint);
        }
        if (hint) InitHint();
        return hint;
    }
    void ShowHint() override { if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this); }
    void HideHint(IHintView* view) override { if (Alive(view)) view->node->SetParent(cacheContainer); }
    void OnPointerClick(PointerEvent&) override { OnClick(); }

protected:
    virtual void OnClick() { ShowHint(); }
    virtual IHintView* CreateHint() = 0;
    virtual void InitHint() = 0;
    Ref<IHintView> hint;

private:
    Ref<SceneObject> cacheContainer;  // hidden: it waits there
};
