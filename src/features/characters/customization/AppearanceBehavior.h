/*
 * Gives BaseAppearanceBehavior a source for the looks, a CharacterAppearanceHandler, and derives
 * classes that differ in which changes they allow. The worn appearance and outfit are read from
 * the handler at each call and not stored here, so behaviors that hold the same handler report the
 * same looks.
 */
#pragma once
#include "features/characters/customization/CharacterAppearanceHandler.h"
#include "world/characters/BaseAppearanceBehavior.h"

class LocalWorkerData;

// What one character wears out of the wardrobe of its kind, and what of it the player may change.
class AppearanceBehavior : public BaseAppearanceBehavior {
public:
    explicit AppearanceBehavior(CharacterAppearanceHandler* appearance);

    std::string GetPortraitIconByGender(const std::string& value) const override;
    Appearances GetAppearancesByGender(const std::string& value) const override;
    AppearanceModel* GetAppliedAppearance() const override { return appearance->GetAppliedAppearance(); }
    int GetAppliedOutfitId() const override { return appearance->outfitId; }
    AppearanceModel* GetAppearanceByOutfitId(int outfitId) const override;
    int GetSkinNotificationsCount() const override;

    // The Ref keeps the handler alive as long as this behavior, which listens to its changeSignal.
    const Ref<CharacterAppearanceHandler> appearance;

protected:
    void Init() override;

private:
    void OnAppearanceChange();
};

class AvatarAppearanceBehavior : public AppearanceBehavior {
public:
    using AppearanceBehavior::AppearanceBehavior;
    bool canChangeAppearance() const override { return true; }
    bool canChangeSkin() const override { return true; }
    bool canChangeGender() const override { return true; }
    bool canChangeName() const override { return true; }
    bool canChangeTitle() const override { return true; }
};

// Overrides the answer for skins alone; for appearance, gender, name and title the inherited
// answer stands.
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
    // The data of the handler's character, cast anew on each call; the four answers above are its
    // flags.
    const LocalWorkerData& definition() const;
};
