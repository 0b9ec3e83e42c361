/*
 * Combines read access to a character's applied appearance with a set of permissions for changing
 * it. The state sits in the shared CharacterAppearanceHandler, and the getters ask it anew on each
 * call, so nothing here goes stale after a change. Subclasses differ only in their permissions:
 * the base refuses everything, and each override opens one kind of change.
 */
#pragma once
#include "features/customization/CharacterAppearanceHandler.h"

class LocalWorkerData;

// What one character wears out of the wardrobe of its kind, and what of it the player may change.
class AppearanceBehavior : public Object {
public:
    explicit AppearanceBehavior(CharacterAppearanceHandler* appearance) : appearance(appearance) {}

    virtual bool canChangeAppearance() const { return false; }
    virtual bool canChangeSkin() const { return false; }
    virtual bool canChangeGender() const { return false; }
    virtual bool canChangeName() const { return false; }
    virtual bool canChangeTitle() const { return false; }

    SkinData* skin() const { return appearance->GetAppliedSkinData(); }
    std::string gender() const;
    std::string panelIconUrl() const;
    AppearanceModel* GetAppliedAppearance() const { return appearance->GetAppliedAppearance(); }
    SkinModel* GetAppliedSkin() const;
    int GetAppliedOutfitId() const { return appearance->outfitId; }
    CharacterAppearanceHandler::Appearances GetAppearancesByGender(const std::string& value) const;
    // Looks only among outfits of the present gender; with no appearance applied, the gender
    // passed on is an empty text.
    AppearanceModel* GetAppearanceByOutfitId(int outfitId) const { return appearance->GetAppearanceByOutfitId(outfitId, gender()); }
    std::string GetPortraitIconByGender(const std::string& value) const;
    int GetSkinNotificationsCount() const;  // new outfits of the appearance that it has on

    static std::vector<int> GetAtlasesDiff(std::vector<int> oldAtlasIds, const std::vector<int>& newAtlasIds);  // what is no longer needed

    // Holds the handler for as long as the behavior lives, and can't be pointed at another one.
    const Ref<CharacterAppearanceHandler> appearance;
};

// The one behavior here that also allows the title to be changed.
class AvatarAppearanceBehavior : public AppearanceBehavior {
public:
    using AppearanceBehavior::AppearanceBehavior;
    bool canChangeAppearance() const override { return true; }
    bool canChangeSkin() const override { return true; }
    bool canChangeGender() const override { return true; }
    bool canChangeName() const override { return true; }
    bool canChangeTitle() const override { return true; }
};

// Only the skin may change; appearance, gender and name keep the refusal of the base.
class HeroAppearanceBehavior : public AppearanceBehavior {
public:
    using AppearanceBehavior::AppearanceBehavior;
    bool canChangeSkin() const override { return true; }
};
using PeasantAppearanceBehavior = HeroAppearanceBehavior;

// As its definition says.
class LocalWorkerAppearanceBehavior : public AppearanceBehavior {
public:
    using AppearanceBehavior::AppearanceBehavior;
    bool canChangeAppearance() const override;
    bool canChangeSkin() const override;
    bool canChangeGender() const override;
    bool canChangeName() const override;

private:
    // Read on each question instead of being stored. The title isn't covered by it and stays
    // fixed.
    const LocalWorkerData& definition() const;
};
