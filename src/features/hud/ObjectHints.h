#pragma once
#include "ui/Hints.h"

class HintService;
class ObjectModel;

// A hint over a map object, which it follows.
class ObjectHintBase : public HintBaseView {
public:
    void SetTarget(ObjectModel* value);
    void OnLateFrame() override;

protected:
    Weak<ObjectModel> target;

private:
    VIEW(ObjectHintBase)
};

// Shows the hint that was asked for last.
class ObjectHintController : public Object {
public:
    ObjectHintController(SceneObject* layer, HintService* service);

private:
    void OnViewShow(IHintView* view);
    void OnViewHide();

    Ref<SceneObject> layer;
    Ref<HintService> service;
    Weak<IHintView> hint;
};
