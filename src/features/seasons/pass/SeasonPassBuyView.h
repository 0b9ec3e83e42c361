#pragma once
#include "ui/UIComponent.h"

class ButtonSimpleWithIcon;
class ImageLoader;
class SeasonModel;
class TextField;

// Sells the premium pass of a season, or says that the player has it. Without a season that runs it hides.
class SeasonPassBuyView : public UIComponent {
public:
    static SeasonPassBuyView* Create(SceneObject* parent);
    void SetSeason(SeasonModel* value);
    void OnCreate() override;

    Ref<ImageLoader> _seasonIcon;
    Ref<TextField> _offerTextField, _boughtTextField;
    Ref<ButtonSimpleWithIcon> _buyButton;

private:
    void UpdatePassStatus();
    void OnBuyButtonClick();

    Weak<SeasonModel> season;
    VIEW(SeasonPassBuyView)
};
