#pragma once
#include "features/hud/HintIcons.h"
#include "ui/Hints.h"

class BaseTimer;
class CharacterModel;
class CostModel;
class HintCostLoader;
class HintService;
class ObjectModel;

// A hint over a map object, which it follows. What isn't set takes no room; an object that isn't built yet shows no more than its name.
class ObjectHintBase : public HintBaseView {
public:
    void SetTarget(ObjectModel* value);
    void SetTimer(BaseTimer* timer, const std::string& label = "");     // counts down by itself
    void SetStaticTimerText(const std::string& text);                   // how long it would take
    void SetCharacters(const std::vector<Ref<CharacterModel>>& characters, const std::string& singleHintAlias, const std::string& pluralHintAlias);
    void SetResult(const std::vector<HintIcon>& icons);                 // what it gives
    void SetRewards(const std::vector<Ref<CostModel>>& rewards);
    virtual void SetCosts(const std::vector<Ref<CostModel>>& costs);
    void SetUseRandoms(const std::vector<Ref<RandomSetChoice>>& randomChoices);  // what may come, too
    bool CheckShowAccess(bool isVisible) const { return isVisible && !showOnlyBaseFields; }

    void OnCreate() override;
    void OnLateFrame() override;
    void OnDisable() override;

    Signal<> hideSignal;
    bool showOnlyBaseFields = false;

protected:
    Weak<ObjectModel> target;
    Ref<TextField> timerField;
    Ref<HintIcons> characterIcons, resultField, useRandomsField, costField;

private:
    void UpdateTime();
    void ShowTime(const std::string& text);
    Ref<BaseTimer> timer;
    std::string timerLabel;
    VIEW(ObjectHintBase)
};

class HintTextPlusTimer : public ObjectHintBase { VIEW(HintTextPlusTimer) };

// At a neighbour's. A tap on it helps.
class StockSocialHint : public ObjectHintBase, public IPointerClick {
public:
    void SetCosts(const std::vector<Ref<CostModel>>& costs) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<HintCostLoader> costRenderer;
    VIEW(StockSocialHint)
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
