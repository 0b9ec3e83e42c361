/*
 * Registers the text buttons and fills in the two that do more than show a label.
 */
#include "ui/buttons/LabelButtons.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"

PARTS(UseButton, LabelButton)
PARTS(UseButtonBig, UseButton)
PARTS(UseButtonSmall, LabelButton)
PARTS(UseButtonExtraSmall, LabelButton)
PARTS(SupportButton, UseButtonSmall)
PARTS(EpisodeButton, LabelButton)
PARTS(SocialConnectButton, LabelButton)
PARTS(RemoveCharacterButton, LabelButton)
PARTS(ReviewButton, LabelButton)
PARTS(ListField, LabelButton)
PARTS(RibbonButton, LabelButton, OPTIONAL, goldLayer, greenLayer)

void SupportButton::Init() {
    // Calls LabelButton's version directly, past the one in UseButtonSmall that would first empty
    // the label.
    LabelButton::Init();
    SetLabel(Translate("ui_btn_support"));
}

void RibbonButton::Init(const std::string& label) {
    // Starts green; gold has to be asked for afterwards.
    LabelButton::Init(label);
    ActivateGreenLayer();
}
// Either layer may be missing, so the plate changes too and shows the choice without them.
void RibbonButton::ActivateGreenLayer() {
    if (goldLayer) goldLayer->SetActive(false);
    if (greenLayer) greenLayer->SetActive(true);
    SetPlate(Plate::MainButton);
}
void RibbonButton::ActivateGoldLayer() {
    if (goldLayer) goldLayer->SetActive(true);
    if (greenLayer) greenLayer->SetActive(false);
    SetPlate(Plate::PlainButton);
}
