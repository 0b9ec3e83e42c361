/*
 * Gives a dialog's answer its text and one of four looks, chosen by subType.
 */
#include "ui/buttons/ChooseOptionButton.h"
#include "data/quests/Dialogs.h"
#include "engine/scene/Parts.h"

PARTS(ChooseOptionButton, ButtonSimpleWithLabel, buttonRed, buttonBlue, buttonGreen, buttonDefault)

void ChooseOptionButton::Init(const std::string& label, const std::string& subType) {
    SetLabelText(label);
    // Sprite and plate are set together, so the choice shows with art and without it. A subType
    // that is none of the three, an empty one included, gets the default look.
    if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_RED) {
        SetButtonSprite(buttonRed);
        SetPlate(Plate::CloseButton);
    } else if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_GREEN) {
        SetButtonSprite(buttonGreen);
        SetPlate(Plate::MainButton);
    } else if (subType == DialogLayerData::LAYER_SUBTYPE_BUTTON_BLUE) {
        SetButtonSprite(buttonBlue);
        SetPlate(Plate::QuietButton);
    } else {
        SetButtonSprite(buttonDefault);
        SetPlate(Plate::PlainButton);
    }
}
