#pragma once
#include <vector>
#include "foundation/Action.h"

class IUserData;
class ObjectModel;

// Leads to where new characters come from: the build menu, else an object that somebody joins the player at.
class FindCharacterUnlockerHelper : public Object, public IAction {
public:
    explicit FindCharacterUnlockerHelper(IUserData* userData) : userData(userData) {}
    void Execute() override;
    void UpdateAction();
    std::vector<int> GetObjectIds() const;
    int PriorityFunction(ObjectModel* unlocker1, ObjectModel* unlocker2) const;  // above 0: rather the first

    Ref<IAction> action;  // none: there is no such place

private:
    IUserData* const userData;
};
