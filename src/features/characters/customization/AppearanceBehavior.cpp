/*
 * Dresses one character from a CharacterAppearanceHandler and answers questions about its looks by
 * asking that handler. When the handler signals a change, Init puts on its current appearance and
 * outfit, and the behavior's own changeSignal passes the news on. What may be changed on a local
 * worker is read from flags in its data.
 */
#include "features/characters/customization/AppearanceBehavior.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "features/characters/customization/AppearanceModel.h"

AppearanceBehavior::AppearanceBehavior(CharacterAppearanceHandler* appearance)
    : BaseAppearanceBehavior(appearance->character), appearance(appearance) {
    appearance->changeSignal.Add(this, &AppearanceBehavior::OnAppearanceChange);
}

void AppearanceBehavior::Init() { Wear(characterData->GetAppearance(appearance->appearanceId), appearance->outfitId); }

void AppearanceBehavior::OnAppearanceChange() {
    // The new clothes go on before the signal, so whoever hears it finds the character already
    // changed.
    Init();
    changeSignal.Invoke();
}

BaseAppearanceBehavior::Appearances AppearanceBehavior::GetAppearancesByGender(const std::string& value) const {
    return appearance->GetAppearancesByGender(value);
}

AppearanceModel* AppearanceBehavior::GetAppearanceByOutfitId(int outfitId) const {
    return appearance->GetAppearanceByOutfitId(outfitId, gender());
}

std::string AppearanceBehavior::GetPortraitIconByGender(const std::string& value) const {
    // The list is in index order, so front() has the lowest index of those that fit.
    const auto fitting = GetAppearancesByGender(value);
    return fitting.empty() ? "" : fitting.front()->portraitIconUrl();
}

int AppearanceBehavior::GetSkinNotificationsCount() const {
    auto* applied = GetAppliedAppearance();
    if (!applied) return 0;
    return static_cast<int>(std::ranges::count_if(
        applied->skins(), [](auto& skin) { return skin->HasNotification() && skin->isAvailable(); }));
}

const LocalWorkerData& LocalWorkerAppearanceBehavior::definition() const {
    // The reference cast throws std::bad_cast for data of another kind, so this class needs a
    // character with LocalWorkerData.
    return dynamic_cast<LocalWorkerData&>(*appearance->character);
}
bool LocalWorkerAppearanceBehavior::canChangeAppearance() const { return definition().changeAppearanceEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeSkin() const { return definition().changeSkinEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeGender() const { return definition().changeGenderEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeName() const { return definition().changeNameEnabled; }
