/*
 * The models behind the wardrobe, the confirmation and the naming window. The confirmation holds
 * the main logic: ConfirmAction records the choice, then either puts on an outfit that is already
 * unlocked, or starts the unlocking and lets the wardrobe continue. The outfit is put on later,
 * when its unlock signal arrives, provided the player's latest choice doesn't stand against it.
 * That latest choice lives in the handler's lastChoices, by character.
 */
#include "features/characters/customization/CustomizationWindowModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/customization/OutfitActions.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "world/characters/CharacterModel.h"

CharacterCustomizationWindowModel::CharacterCustomizationWindowModel(CustomizationHandler* handler)
    : WindowBaseModel("customization"), handler(handler) {}
CharacterCustomizationWindowModel::~CharacterCustomizationWindowModel() = default;

std::string CharacterCustomizationWindowModel::headerText() const {
    return Translate("ui_window_header_character_customization");
}
std::string PetCustomizationWindowModel::headerText() const { return Translate("ui_window_header_pet_customization"); }

void CharacterCustomizationWindowModel::Aim(CharacterModel* character, std::vector<int> appearances,
                                            std::vector<int> outfits) {
    target = character;
    appearanceIds = std::move(appearances);
    outfitIds = std::move(outfits);
}

void CharacterCustomizationWindowModel::AfterWindowClosed() {
    // The handler tells its own listeners first and then the quests.
    if (handler) handler->OnCharacterCustomizationWindowClose();
}

// The question

ConfirmCharacterCustomizationChangeModel::ConfirmCharacterCustomizationChangeModel(
    IUserData* userData, CustomizationChangeParameters parameters)
    : userData(userData), change(std::move(parameters)) {
    // The methods below use the target without checking it, so a missing one is refused here.
    if (!change.CustomizationTarget) throw std::invalid_argument("Customization target must be not null");
}
ConfirmCharacterCustomizationChangeModel::~ConfirmCharacterCustomizationChangeModel() = default;

// With its token in hand, the price doesn't count.
bool ConfirmCharacterCustomizationChangeModel::IsLockedChangeByCosts() const {
    return change.CustomizationTarget->IsLockedByCosts() && !change.CustomizationTarget->isEnabledForUnlockByResource();
}

const std::vector<Ref<CostModel>>& ConfirmCharacterCustomizationChangeModel::GetCosts() const {
    return change.CustomizationTarget->GetCosts();
}
bool ConfirmCharacterCustomizationChangeModel::isOver() const { return change.CustomizationTarget->isOver(); }
std::string ConfirmCharacterCustomizationChangeModel::IconUrl() const { return change.CustomizationTarget->iconUrl(); }
std::string ConfirmCharacterCustomizationChangeModel::descriptionText() const {
    return Translate("ui_customization_confirm_title_alias");
}

static void PutOn(SkinModel* skin, const std::function<void()>& then) {
    skin->Apply();
    if (then) then();
}

void ConfirmCharacterCustomizationChangeModel::ConfirmAction() {
    SkinModel* skin = change.CustomizationTarget;
    // Recorded before anything else, because an answer to an earlier purchase for this character
    // compares itself with it.
    userData->customizationHandler()->lastChoices[change.CharacterId] = skin;
    if (skin->unlocked()) return PutOn(skin, change.ConfirmCallback);
    // Three ways to go on: the unlocking is already under way, no price applies, or the player has
    // enough. Failing all three, nothing is sent and the shop opens once the cancel callback has
    // run.
    const bool affordable = skin->isProcessing() || !IsLockedChangeByCosts() || skin->isEnoughToUnlock();
    if (affordable) UnlockCustomizationTarget();
    CancelAction();  // the wardrobe goes on, whatever the server will say
    if (!affordable) userData->resourcesHandler()->ShowShopWindow();
}

void ConfirmCharacterCustomizationChangeModel::CancelAction() {
    if (change.CancelCallback) change.CancelCallback();
}

// The outfit itself waits for the answer: this question is gone by then. Whatever the player has chosen since, and has,
// stays on.
void ConfirmCharacterCustomizationChangeModel::UnlockCustomizationTarget() {
    SkinModel* skin = change.CustomizationTarget;
    // The map entry is captured by reference, so the answer sees the newest choice, not the one of
    // today's question; map entries stay in place when others are added. If the player confirms A
    // and then B, A's answer leaves B on when B is unlocked, but puts A on while B is still
    // locked.
    auto wear = [skin, then = change.ConfirmCallback,
                 &last = userData->customizationHandler()->lastChoices[change.CharacterId]] {
        if (skin->unlocked() && (last == skin || !last->unlocked())) PutOn(skin, then);
    };
    // Subscribed before the check and the command below, so an unlocking already under way also
    // ends in wearing the outfit.
    skin->OnOutfitUnlockCompleteSignal().Add(skin, std::move(wear), 0, true);
    if (skin->isProcessing()) return;  // its own button has bought it, or another body was to wear it
    const int token = skin->unlockerResourceId();
    // Either a token or a price goes into the command: any nonzero token id makes the price 0, and
    // the amount is worked out from the costs only when the id is 0.
    const int price = token ? 0 : ResourcesHandler::GetPremiumAmountFromCosts(GetCosts());
    userData->SendCommand(New<OutfitUnlockCommand>(change.CharacterId, skin, price, token));
}

ConfirmCustomizationChangesWindowModel::ConfirmCustomizationChangesWindowModel(
    ConfirmCharacterCustomizationChangeModel* change)
    : ConfirmWindowBaseModel(change, "customization-changes-confirm"), confirmCharacterCustomizationModel(change) {
    _headerText = Translate("ui_window_header_confirm_customization_changes");
}

AvatarNameInputWindowModel::AvatarNameInputWindowModel() : WindowBaseModel("player-name-input") {
    _headerText = Translate("ui_window_header_avatar_name_input");
    // Keeps the window open until AvatarNameInputWindow has accepted a name and sets this to true.
    canClose = false;
}
AvatarNameInputWindowModel::~AvatarNameInputWindowModel() = default;
