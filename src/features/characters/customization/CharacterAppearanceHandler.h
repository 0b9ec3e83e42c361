#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"

class AbstractCharacterData;
class AppearanceData;
class AppearanceModel;
class IUserData;
class SkinData;
class SkinModel;
struct RawAppearancesLocationData;

// The wardrobe of one kind of character: what it has and what it wears. All characters of the kind share it.
class CharacterAppearanceHandler : public Object {
public:
    using Appearances = std::vector<Ref<AppearanceModel>>;
    static constexpr auto MALE = "male", FEMALE = "female";

    // Of its kind, in its default looks.
    static Ref<CharacterAppearanceHandler> Create(AbstractCharacterData* character, IUserData* userData);
    CharacterAppearanceHandler(AbstractCharacterData* character, IUserData* userData);
    ~CharacterAppearanceHandler() override;

    int characterId() const;
    int AppearancesCount() const { return static_cast<int>(appearanceModels.size()); }
    AppearanceModel* GetAppliedAppearance() const;
    SkinData* GetAppliedSkinData() const;                                 // none if the character has no default either
    Appearances GetAppearancesByGender(const std::string& gender) const;  // none: all
    AppearanceModel* GetAppearanceByOutfitId(int outfitId, const std::string& preferredGender) const;

    void Update(const RawAppearancesLocationData& record);
    void UpdateAppearanceByLevel(int level);

    Signal<> changeSignal;
    int appearanceId = 0, outfitId = 0;
    Appearances appearanceModels;
    const Ref<AbstractCharacterData> character;

protected:
    void AfterNew() override { InitModels(); }
    virtual Ref<AppearanceModel> CreateAppearanceModel(AppearanceData* libAppearance);
    IUserData* const userData;

private:
    void InitModels();
    void WearDefault(AppearanceData* appearance);
    void UpdateAppearances(const std::vector<int>& unlockedAppearances, const std::vector<int>& unlockedOutfits);
    void OnUnlockAppearance(AppearanceModel* appearance);
    void OnUnlockOutfit(SkinModel* skin);
    void OnSetAppearance(int newAppearanceId, int newOutfitId);
};
