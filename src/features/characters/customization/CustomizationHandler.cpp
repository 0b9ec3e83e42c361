/*
 * Opens the wardrobe and its side windows, and keeps count of outfits worth a badge. Requests from
 * the profile, the left panel and the naming window end in ShowCharactersCustomization, which aims
 * a window model and shows it. The notification handler loads the viewed ids when it is built, and
 * recounts when resources change, at a level up, when a location is ready and when an outfit is
 * first viewed. The totals go to the top panel for pets and to the profile for everyone else.
 */
#include "features/characters/customization/CustomizationHandler.h"
#include <charconv>
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/platform/Preferences.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/CustomizationWindowModels.h"
#include "features/characters/pets/PetModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/social/PlayerModel.h"
#include "features/social/profile/PlayerProfileHandler.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/ILocationHandler.h"

// The player's own, also during a visit.
static CharactersHandler* OwnCharacters(IUserData* userData) {
    // Goes through the avatar to its owner, and gives null while there is no avatar.
    auto* avatar = userData->locationHandler()->GetAvatar();
    return avatar ? avatar->owner() : nullptr;
}

CustomizationNotificationHandler::CustomizationNotificationHandler(IUserData* userData) : userData(userData) {
    userData->resourcesHandler()->changeResourcesSignal.Add(this,
                                                            &CustomizationNotificationHandler::UpdateNotifications);
    LoadViewedOutfitIds();
}

void CustomizationNotificationHandler::LoadViewedOutfitIds() {
    const std::string stored = Preferences::GetText(viewedOutfitIdsKey);
    // Reads ids separated by commas and skips empty pieces. For "12,,7" the pieces end at 2, 3 and
    // 5: the first gives 12, the second is empty, and the third ends at the text's size because no
    // comma follows, giving 7.
    for (size_t start = 0, end = 0; start < stored.size(); start = end + 1) {
        end = std::min(stored.find(',', start), stored.size());
        if (start == end) continue;
        int id = 0;
        const auto [stop, error] = std::from_chars(stored.data() + start, stored.data() + end, id);
        // The second test catches a number with something behind it: "12x" parses as 12 but stops
        // at the x. One bad piece drops the whole list, including the ids already read.
        if (error != std::errc() || stop != stored.data() + end) {
            Logger::LogError("MessageReadStatusChecker create error. Not a number: " +
                             stored.substr(start, end - start));
            return viewedOutfitIds.clear();
        }
        viewedOutfitIds.push_back(id);
    }
}

void CustomizationNotificationHandler::SaveOutfitAsViewed(int outfitId) {
    // Expects an id that isn't in the list yet, which OnOutfitViewed checks. The full list is
    // written each time, so 12 and then 7 are stored as "12,7".
    viewedOutfitIds.push_back(outfitId);
    Preferences::SetText(viewedOutfitIdsKey, fmt::format("{}", fmt::join(viewedOutfitIds, ",")));
}

bool CustomizationNotificationHandler::WasOutfitViewed(int outfitId) const {
    return std::ranges::count(viewedOutfitIds, outfitId);
}

void CustomizationNotificationHandler::OnOutfitViewed(int outfitId) {
    // A repeated view costs nothing: no write, no recount, no signal.
    if (WasOutfitViewed(outfitId)) return;
    SaveOutfitAsViewed(outfitId);
    // The badges are recounted before listeners hear of the view, and the id is already in the
    // list by then.
    UpdateNotifications();
    OnOutfitViewedSignal.Invoke();
}

void CustomizationNotificationHandler::UpdateNotifications() {
    auto* characters = OwnCharacters(userData);
    if (!characters) return;
    int ofPets = 0, ofPeople = 0;
    // Each character adds its count to one of two totals: a pet with 2 and two people with 1 and 3
    // make 2 for pets and 4 for people.
    for (auto& character : characters->GetCustomizationCharacters())
        (As<PetModel>(character) ? ofPets : ofPeople) += character->appearanceBehavior->GetSkinNotificationsCount();
    // The panels and the profile are checked separately, so one that is missing doesn't keep the
    // other from its update.
    if (auto* ui = userData->uiModel()) ui->panelModel->topPanelModel->UpdatePetCustomizationCount(ofPets);
    if (auto* profile = userData->playerProfileHandler()) profile->OnUpdateCustomizationNotifications(ofPeople);
}

CustomizationHandler::CustomizationHandler(IUserData* userData)
    : notificationHandler(New<CustomizationNotificationHandler>(userData)), userData(userData) {
    // By then the hub has opened the looks of the new level.
    userData->player()->levelUpSignal.Add(
        this, [this](int, const std::vector<Cost>&) { notificationHandler->UpdateNotifications(); });
    // The profile opens the wardrobe as a modal window, the left panel as an ordinary one.
    if (auto* profile = userData->playerProfileHandler())
        profile->showCustomizationSignal.Add(this, &CustomizationHandler::OnProfileRequest);
    if (auto* ui = userData->uiModel())
        ui->panelModel->leftPanelModel->showCustomizationWindowSignal.Add(
            this, &CustomizationHandler::OnCustomizationWindowRequest);
}

CustomizationHandler::~CustomizationHandler() = default;

void CustomizationHandler::OnLocationInit() {
    notificationHandler->UpdateNotifications();
    if (userData->questsHandler()->shown().customizationOnInit) ShowAvatarNameInputWindow();
}

std::vector<Ref<CharacterModel>> CustomizationHandler::GetCustomizationCharacters() const {
    return OwnCharacters(userData)->GetCustomizationCharacters();
}

void CustomizationHandler::ShowCharactersCustomization(CharacterModel* target, Ids appearanceIds, Ids outfitIds,
                                                       bool isModal) {
    // One model serves every opening through this method. Aim replaces the target and both lists,
    // so ids from an earlier call are not pointed out again.
    if (!characterWindowBaseModel) characterWindowBaseModel = New<CharacterCustomizationWindowModel>(this);
    characterWindowBaseModel->Aim(target, std::move(appearanceIds), std::move(outfitIds));
    userData->uiModel()->ShowWindow(characterWindowBaseModel, isModal);
}

void CustomizationHandler::ShowPetCustomization(PetModel* target, Ids appearanceIds, Ids outfitIds) {
    // Unlike the characters' window, this one gets a fresh model each time, with the pet in its
    // about list, and is modal.
    auto model = New<PetCustomizationWindowModel>(this);
    model->about.Add(target);
    model->Aim(target, std::move(appearanceIds), std::move(outfitIds));
    userData->uiModel()->ShowWindow(model, true);
}

void CustomizationHandler::ShowCustomizationChangeConfirmWindow(const CustomizationChangeParameters& parameters) {
    // Throws if the parameters have no target, so no window is shown then.
    auto change = New<ConfirmCharacterCustomizationChangeModel>(userData, parameters);
    userData->uiModel()->ShowWindow(New<ConfirmCustomizationChangesWindowModel>(change), true);
}

void CustomizationHandler::ShowAvatarNameInputWindow() {
    // The signals are connected only when the model is made. Doing it at each opening would answer
    // one save several times.
    if (!avatarNameInputWindowModel) {
        avatarNameInputWindowModel = New<AvatarNameInputWindowModel>();
        avatarNameInputWindowModel->OnSaveAvatarNameSignal.Add(this,
                                                               &CustomizationHandler::OnCustomizationWindowRequest);
        avatarNameInputWindowModel->OnShowNameInputErrorNotification.Add(
            this, &CustomizationHandler::OnShowNameInputErrorNotification);
    }
    // Set at each opening, since the model outlives the window and the avatar may be another
    // object by then.
    avatarNameInputWindowModel->avatarCharacter = userData->locationHandler()->GetAvatar();
    userData->uiModel()->ShowWindow(avatarNameInputWindowModel);
}

void CustomizationHandler::OnShowNameInputErrorNotification(const std::string& alias) {
    userData->uiModel()->ShowErrorNotification(Translate(alias));
}

void CustomizationHandler::OnCharacterCustomizationWindowClose() {
    characterCustomizationWindowClosedSignal.Invoke();
    if (auto* quests = userData->questsHandler()) quests->shown().customizationWindowClosedSignal.Invoke();
}
