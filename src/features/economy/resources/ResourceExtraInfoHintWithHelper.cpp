/*
 * Shows a hint for one resource, with a mark if it is limited in time and a help button if it has
 * a source. OnCreate sets up the fixed parts once, and Init fills them for each resource shown.
 */
#include "features/economy/resources/ResourceExtraInfoHintWithHelper.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/GameResource.h"
#include "ui/buttons/Buttons.h"

PARTS(ResourceExtraInfoHintWithHelper, HintExtraInfo, MINOR, _helperButton)
TEMPLATE(ResourceExtraInfoHintWithHelper, "Prefabs/Hints/ResourceExtraInfoHintWithHelper")

void ResourceExtraInfoHintWithHelper::OnCreate() {
    HintExtraInfo::OnCreate();
    ChangeExtraInfoContainerVisibility(false);
    SetIcon(AssetsBase::commonSprites().EventMarkIcon);
    SetIconLabel(Translate("event_resource"));
    auto* size = _helperButton->node->Need<SizeHint>();
    size->least = size->preferred = {-1, 92};
    _helperButton->SetLabelText(Translate("ui_button_resource_help"));
    _helperButton->OnButtonClickSignal.Add(this, &ResourceExtraInfoHintWithHelper::OnHelperClick);
    // Hidden until Init knows whether the resource has a source.
    _helperButton->SetVisible(false);
}

void ResourceExtraInfoHintWithHelper::Init(GameResource* resource, float verticalOffset, float horizontalOffset) {
    gameResource = resource;
    const bool limited = resource->isTimeLimited();
    const bool hasSource = resource->GetProductionAction() != nullptr;
    // The description appears only when neither the time limit nor the help button has something
    // to tell.
    const std::string about = limited || hasSource ? "" : resource->GetDescription();
    HintBaseView::Init(resource->name(), about, verticalOffset, horizontalOffset);
    if (limited) lineDelimiter->SetVisible(true);
    ChangeExtraInfoContainerVisibility(limited);
    // Drops listeners added for the previous resource, so a caller must add its own after Init.
    OnHelperClickSignal.RemoveAll();
    // Read only here, so NeedDisplayHelper has to be called before Init.
    _helperButton->SetVisible(_needDisplayHelperButton && hasSource);
}
