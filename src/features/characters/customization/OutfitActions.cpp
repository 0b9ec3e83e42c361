/*
 * Carries a purchase of clothes from the player's question to the reward window. Execute hands the
 * action to the resources handler, and once the player agrees ConfirmAction sends the unlock
 * command. Each unlock command looks at its model when the reply has been handled: if it is still
 * locked, that counts as an error, otherwise analytics get the price and the reward window opens.
 * Putting on an appearance needs no question and is a command alone.
 */
#include "features/characters/customization/OutfitActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/Appearances.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/CommandTypes.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/windows/ObjectWindowModels.h"

void AbstractOutfitBuyAction::Execute() { userData->resourcesHandler()->ConfirmSpendPremiumResource(this); }

int AbstractOutfitBuyAction::GetPremiumCostAmount() const {
    // Only the premium part of the costs is counted, so a price in other resources alone adds
    // nothing here.
    return ResourcesHandler::GetPremiumAmountFromCosts(GetModelCosts());
}
std::string AbstractOutfitBuyAction::descriptionText() const {
    return Translate("ui_window_confirm_buy_outfit") + " " + GetModelName();
}

void AppearanceBuyAction::ConfirmAction() {
    // Pay is applied here because AppearanceUnlockCommand doesn't charge anything itself.
    // OutfitUnlockCommand does so in its constructor, which is why ConfirmSkinBuyAction sends it
    // without Pay: the costs would otherwise be charged twice.
    userData->SendCommand(
        ResourcesHandler::Pay(New<AppearanceUnlockCommand>(characterId, model, confirmAmount()), GetModelCosts()));
}

void ConfirmSkinBuyAction::ConfirmAction() {
    userData->SendCommand(New<OutfitUnlockCommand>(characterId, model, confirmAmount(), unlockerResourceId));
}

// Commands

static void ShowUnlockRewardWindow(IUserData* userData, EntityUnlockRewardData data) {
    if (auto* ui = userData->uiModel()) ui->ShowWindow(New<EntityUnlockRewardWindowModel>(std::move(data)), true);
}

AppearanceSetCommand::AppearanceSetCommand(int characterId, int appearanceId, int outfitId)
    : BaseCommand(CommonCommandTypes::APPEARANCE_SET,
                  {{"character_id", characterId}, {"appearance_id", appearanceId}, {"outfit_id", outfitId}}),
      characterId(characterId) {}

void AppearanceSetCommand::OnHandleComplete() {
    const auto characters = userData->locationHandler()->GetCharactersByLibraryId(characterId);
    // The location may hold no character of this kind, so the list is checked before front() is
    // touched. If there are several, only the first is shown.
    if (!characters.empty() && characters.front()->IsOnActiveLocation())
        characters.front()->ShowOnMap({}, false, false);
}

AppearanceUnlockCommand::AppearanceUnlockCommand(int characterId, AppearanceModel* model, int price)
    : BaseCommand(CommonCommandTypes::APPEARANCE_UNLOCK,
                  {{"character_id", characterId}, {"appearance_id", model->id()}}),
      model(model),
      price(price) {
    Use(model);
}

void AppearanceUnlockCommand::OnHandleComplete() {
    // A reply can be complete and still leave the appearance locked; then neither analytics nor
    // the reward window may follow.
    if (!model->unlocked()) return ProcessErrorResponse();
    if (auto* analytics = userData->analytics()) analytics->UnlockAppearance(model->id(), price);
    const std::string description =
        Translate("ui_share_appearance_unlock_description", {{"appearance_name", model->GetName()}});
    ShowUnlockRewardWindow(userData,
                           {.headerText = Translate("ui_share_header_appearance"),
                            .descriptionText = description,
                            .backgroundImageUrl = userData->locationHandler()->GetLocationContextImageUrl(false),
                            .iconUrl = model->iconUrl()});
}

OutfitUnlockCommand::OutfitUnlockCommand(int characterId, SkinModel* model, int price, int resourceId)
    : BaseCommand(CommonCommandTypes::OUTFIT_UNLOCK, {{"character_id", characterId}, {"outfit_id", model->outfitId()}}),
      model(model),
      price(price) {
    Use(model->staticModel->outfit);
    // One token pays for everything, or the whole price is charged, never both. With resourceId 7
    // the payload names resource 7 and one of it is used; with 0 the payload has no resource_id
    // and the model's costs are paid.
    if (resourceId > 0) {
        payload["resource_id"] = resourceId;
        Use(userData->resourcesHandler()->GetResource(resourceId), 1);
    } else {
        ResourcesHandler::Pay(this, model->GetCosts());
    }
}

void OutfitUnlockCommand::OnHandleComplete() {
    if (!model->unlocked()) return ProcessErrorResponse();
    // Those who waited for the purchase are called before the reward window is opened.
    model->OnOutfitUnlockCompleteSignal().Invoke();
    if (auto* analytics = userData->analytics()) analytics->UnlockOutfit(model->outfitId(), price);
    ShowUnlockRewardWindow(userData, model->GetUnlockRewardData());
}

// Who waited to put it on must not do so when it is bought another time.
void OutfitUnlockCommand::ProcessErrorResponse() {
    model->OnOutfitUnlockCompleteSignal().RemoveAll();
    model->DispatchChangeSignal();
}
