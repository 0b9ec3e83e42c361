/*
 * Shows a hint about a resource, with a mark for time-limited ones and a button that helps to find
 * more. OnCreate sets up the parts once and hides them, and Init then decides for each resource
 * which of them to show.
 */
#include "features/resources/ResourceExtraInfoHintWithHelper.h"
#include "app/Translator.h"
#include "data/AssetsBase.h"
#include "data/SpriteSets.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/resources/GameResource.h"
#include "foundation/Action.h"
#include "ui/Buttons.h"

PARTS(ResourceExtraInfoHintWithHelper, HintExtraInfo, _helperButton)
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
    _helperButton->SetVisible(false);
}

void ResourceExtraInfoHintWithHelper::Init(GameResource* resource, float verticalOffset, float horizontalOffset) {
    gameResource = resource;
    const bool limited = resource->isTimeLimited();
    const bool hasSource = resource->GetProductionAction() != nullptr;
    // The description is left out when the event mark or a source of the resource takes its place.
    const std::string about = limited || hasSource ? "" : resource->GetDescription();
    HintBaseView::Init(resource->name(), about, verticalOffset, horizontalOffset);
    if (limited) lineDelimiter->SetVisible(true);
    ChangeExtraInfoContainerVisibility(limited);
    // Drops the listeners added for the previous resource, so callers have to add theirs after
    // Init.
    OnHelperClickSignal.RemoveAll();
    _helperButton->SetVisible(_needDisplayHelperButton && hasSource);
}
