#pragma once
#include "features/hud/hints/ObjectHints.h"

class ButtonSimpleWithLabel;
class StockModel;

// Over a stock: a button that takes from it. This one, that of a gift, shows no more.
class StockHintBase : public ObjectHintBase {
public:
    virtual void InitIcon(StockModel& stock);
    SceneObject* ArrowTarget() const;
    void OnCreate() override;

    Ref<ButtonSimpleWithLabel> singleClickButton;
    Ref<ImageLoader> icon;

protected:
    void OnCut();

private:
    VIEW(StockHintBase)
};
