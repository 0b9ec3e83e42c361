/*
 * Declares the plate that counts people at work, whose taps leave by a signal that Init connects
 * to the model.
 */
#pragma once
#include "ui/buttons/Buttons.h"
#include "world/characters/work/PopulationHandler.h"

class ImageLoader;

// "3/10": how many of the place's people are at work. A tap lists them.
class PopulationListPanel : public InteractiveUIComponent {
public:
    void OnCreate() override;
    using InteractiveUIComponent::Init;
    void Init(PopulationListModel* value);
    void UpdateText(int working, int total);

    Signal<> onPopulationListClick;
    Ref<BaseButton> button;
    Ref<TextField> infoTB;
    Ref<ImageLoader> picture;
    Ref<PopulationListModel> model;

protected:
    void OnMouseClickHandler() override;

private:
    // Reads the model, so it may run only once Init has set it.
    void OnVisibleChange() { SetVisible(model->visible); }
    void ShowButton() { button->SetVisible(true); }
    void OnClick() { onPopulationListClick.Invoke(); }
    VIEW(PopulationListPanel)
};
