/*
 * Keeps which appearance and outfit a character wears, and a model for each appearance in its
 * data. appearanceId and outfitId decide what is worn; the applied flags of the models are set
 * from them. Update takes a server record, replaces ids that cannot be worn, hands unlocked ids
 * and level to the models, and fires changeSignal last. What the player asks for comes up through
 * the models' signals and leaves as an action or a command.
 */
#include "features/characters/customization/CharacterAppearanceHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/characters/Appearances.h"
#include "data/characters/Pets.h"
#include "engine/core/Failure.h"
#include "features/characters/customization/AppearanceModel.h"
#include "features/characters/customization/OutfitActions.h"
#include "features/characters/pets/PetAppearance.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"

Ref<CharacterAppearanceHandler> CharacterAppearanceHandler::Create(AbstractCharacterData* character,
                                                                   IUserData* userData) {
    Ref<CharacterAppearanceHandler> handler;
    if (As<PetData>(character)) handler = New<PetAppearanceHandler>(character, userData);
    else handler = New<CharacterAppearanceHandler>(character, userData);
    handler->WearDefault(character->GetDefaultAppearance());
    return handler;
}

void CharacterAppearanceHandler::WearDefault(AppearanceData* appearance) {
    // Both ids change together or not at all, so a default appearance without a default skin
    // leaves the pair as it was.
    if (!appearance || !appearance->GetDefaultSkin()) return;
    appearanceId = appearance->id;
    outfitId = appearance->GetDefaultSkin()->outfitId;
}

CharacterAppearanceHandler::CharacterAppearanceHandler(AbstractCharacterData* character, IUserData* userData)
    : character(character), userData(userData) {}
CharacterAppearanceHandler::~CharacterAppearanceHandler() = default;

void CharacterAppearanceHandler::InitModels() {
    if (character->appearances.empty())
        throw DataError("CharacterAppearance. Init appearance models error. Library appearances must be not null");
    for (auto& libAppearance : character->appearances) {
        auto model = CreateAppearanceModel(libAppearance);
        model->unlockOutfitSignal.Add(this, &CharacterAppearanceHandler::OnUnlockOutfit);
        model->unlockAppearanceSignal.Add(this, &CharacterAppearanceHandler::OnUnlockAppearance);
        model->setAppearanceSignal.Add(this, &CharacterAppearanceHandler::OnSetAppearance);
        appearanceModels.push_back(model);
    }
    std::ranges::stable_sort(appearanceModels, {}, [](auto& model) { return model->index(); });
}

Ref<AppearanceModel> CharacterAppearanceHandler::CreateAppearanceModel(AppearanceData* libAppearance) {
    return New<AppearanceModel>(libAppearance, userData);
}

int CharacterAppearanceHandler::characterId() const { return character->id; }

AppearanceModel* CharacterAppearanceHandler::GetAppliedAppearance() const {
    for (auto& model : appearanceModels)
        if (model->id() == appearanceId) return model;
    return nullptr;
}

SkinData* CharacterAppearanceHandler::GetAppliedSkinData() const {
    // Null both for an unknown appearance and for an outfit that it lacks, which makes this
    // Update's test of whether the pair can be worn.
    auto* applied = GetAppliedAppearance();
    return applied ? applied->staticModel->GetSkinByOutfitId(outfitId) : nullptr;
}

CharacterAppearanceHandler::Appearances CharacterAppearanceHandler::GetAppearancesByGender(
    const std::string& gender) const {
    // Without a gender the list is complete; with one, appearances that have no available skin are
    // left out.
    if (gender.empty()) return appearanceModels;
    Appearances found;
    std::ranges::copy_if(appearanceModels, std::back_inserter(found),
                         [&](auto& model) { return model->gender() == gender && model->hasSkins(); });
    return found;
}

AppearanceModel* CharacterAppearanceHandler::GetAppearanceByOutfitId(int wantedOutfitId,
                                                                     const std::string& preferredGender) const {
    // Two passes, the preferred gender first. If outfit 7 is available for both genders, the
    // preferred one wins; if just the other has it, the second pass finds it.
    for (const Appearances& models : {GetAppearancesByGender(preferredGender), appearanceModels})
        for (auto& model : models)
            if (model->GetSkinByOutfitId(wantedOutfitId)) return model;
    return nullptr;
}

// The server's records

void CharacterAppearanceHandler::Update(const RawAppearancesLocationData& record) {
    // An appearance_id of 0 keeps the current appearance, but a missing outfit_id becomes 0 and
    // does not keep the outfit.
    if (record.appearance_id) appearanceId = record.appearance_id;
    outfitId = record.outfit_id.value_or(0);
    if (!GetAppliedSkinData()) {  // better in other clothes than not there
        Logger::LogError(
            fmt::format("[character] {} has no appearance {} with outfit {}", characterId(), appearanceId, outfitId));
        // The same appearance in its default outfit is tried first; if the pair still cannot be
        // worn, the character's default replaces both ids.
        if (auto* applied = GetAppliedAppearance()) WearDefault(applied->staticModel);
        if (!GetAppliedSkinData()) WearDefault(character->GetDefaultAppearance());
    }
    // Comes after the repair, since SetAppliedSkin is given the outfitId that is left by then.
    UpdateAppearances(record.unlocked_appearances, record.unlocked_outfits);
    if (auto* resources = userData ? userData->resourcesHandler() : nullptr)
        UpdateAppearanceByLevel(resources->GetLevel());
    // Last, because AppearanceBehavior reads the ids again as soon as it hears this.
    changeSignal.Invoke();
}

// Nothing is ever locked again.
void CharacterAppearanceHandler::UpdateAppearances(const std::vector<int>& unlockedAppearances,
                                                   const std::vector<int>& unlockedOutfits) {
    if (unlockedAppearances.empty() || unlockedOutfits.empty()) return;
    for (auto& model : appearanceModels) {
        if (model->id() == appearanceId) model->SetAppliedSkin(outfitId);
        else model->Release();
        model->SetUnlockedOutfitsIds(unlockedOutfits);
        // With appearances {3} and outfits {30, 41}, appearance 3 is unlocked with its skin 30,
        // while skin 41 of appearance 4 is marked as listed but not unlocked, as 4 is not in the
        // first list.
        if (!std::ranges::count(unlockedAppearances, model->id())) continue;
        model->SetUnlocked(true);
        model->UnlockSkins(unlockedOutfits);
    }
}

void CharacterAppearanceHandler::UpdateAppearanceByLevel(int level) {
    for (auto& model : appearanceModels) model->UpdateByLevel(level);
}

// What the player asks for

void CharacterAppearanceHandler::OnUnlockAppearance(AppearanceModel* appearance) {
    New<AppearanceBuyAction>(userData, characterId(), appearance)->Execute();
}

void CharacterAppearanceHandler::OnUnlockOutfit(SkinModel* skin) {
    New<ConfirmSkinBuyAction>(userData, characterId(), skin)->Execute();
}

void CharacterAppearanceHandler::OnSetAppearance(int newAppearanceId, int newOutfitId) {
    // Sends the wish and leaves the ids alone; they change when Update is given a record.
    userData->SendCommand(New<AppearanceSetCommand>(characterId(), newAppearanceId, newOutfitId));
}
