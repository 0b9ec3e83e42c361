#pragma once
#include "features/quests/helpers/FindObjectHelper.h"

// Leads to where new characters come from: the build menu, else an object that somebody joins the player at.
class FindCharacterUnlockerHelper : public FindObjectHelper {
public:
    explicit FindCharacterUnlockerHelper(IUserData* userData) : FindObjectHelper({}, Tags(), userData) {}
    void Execute() { UpdateAndExecute(); }
    void UpdateAction() override;
    std::vector<int> GetObjectIds() override;

protected:
    std::vector<int> GetMerits(ObjectModel* unlocker) const override;
};
