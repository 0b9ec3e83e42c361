/*
 * Answers questions about what a character wears by asking its CharacterAppearanceHandler. Where
 * no appearance is applied, the getters fall back to an empty text, null or 0, so callers needn't
 * check first. For local workers, the permissions are read from the character's data.
 */
#include "features/customization/AppearanceBehavior.h"
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "features/customization/AppearanceModel.h"

std::string AppearanceBehavior::gender() const { return GetAppliedAppearance() ? GetAppliedAppearance()->gender() : ""; }
std::string AppearanceBehavior::panelIconUrl() const { return GetAppliedAppearance() ? GetAppliedAppearance()->staticModel->panelIconUrl : ""; }
SkinModel* AppearanceBehavior::GetAppliedSkin() const { return GetAppliedAppearance() ? GetAppliedAppearance()->GetAppliedSkin() : nullptr; }

CharacterAppearanceHandler::Appearances AppearanceBehavior::GetAppearancesByGender(const std::string& value) const {
    return appearance->GetAppearancesByGender(value);
}

std::string AppearanceBehavior::GetPortraitIconByGender(const std::string& value) const {
    const auto fitting = GetAppearancesByGender(value);
    // Several appearances may fit; the first one supplies the portrait.
    return fitting.empty() ? "" : fitting.front()->portraitIconUrl();
}

int AppearanceBehavior::GetSkinNotificationsCount() const {
    auto* applied = GetAppliedAppearance();
    if (!applied) return 0;
    // A skin counts only if it is both marked as new and available.
    return static_cast<int>(std::ranges::count_if(applied->skins(), [](auto& skin) { return skin->HasNotification() && skin->isAvailable(); }));
}

std::vector<int> AppearanceBehavior::GetAtlasesDiff(std::vector<int> oldAtlasIds, const std::vector<int>& newAtlasIds) {
    // Keeps what is in the old list but not in the new one, in the old order: {1, 2, 3} against
    // {2, 4} leaves {1, 3}.
    std::erase_if(oldAtlasIds, [&](int id) { return std::ranges::count(newAtlasIds, id); });
    return oldAtlasIds;
}

// Throws std::bad_cast if the character's data is of another kind, so this behavior must be paired
// with a local worker.
const LocalWorkerData& LocalWorkerAppearanceBehavior::definition() const { return dynamic_cast<LocalWorkerData&>(*appearance->character); }
bool LocalWorkerAppearanceBehavior::canChangeAppearance() const { return definition().changeAppearanceEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeSkin() const { return definition().changeSkinEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeGender() const { return definition().changeGenderEnabled; }
bool LocalWorkerAppearanceBehavior::canChangeName() const { return definition().changeNameEnabled; }
