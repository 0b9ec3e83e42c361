#pragma once
#include "features/hud/hints/HintDecorators.h"
#include "ui/hints/Hints.h"

class HintService;
class ObjectModel;

// A hint over a map object, which it follows. An object that isn't built yet shows no more than its name.
class ObjectHintBase : public HintBaseView {
public:
    void SetTarget(ObjectModel* value);
    bool CheckShowAccess(bool isVisible) const { return isVisible && !showOnlyBaseFields; }

    void OnLateFrame() override;
    void OnDisable() override;

    Signal<> hideSignal;
    bool showOnlyBaseFields = false;

protected:
    Weak<ObjectModel> target;

private:
    VIEW(ObjectHintBase)
};

class HintTextPlusTimer : public ObjectHintBase {
public:
    void SetTimer(BaseTimer* timer) { rechargeTimerField->SetTimer(timer); }

    Ref<TextTimerHintDecorator> rechargeTimerField;

private:
    VIEW(HintTextPlusTimer)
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
