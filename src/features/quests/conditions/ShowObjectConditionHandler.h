#pragma once
#include <vector>
#include "engine/core/Object.h"

class ConditionOpenObjectWindowModel;
class IUserData;

// Tells the server that the player has opened an object's window, where a quest asks for that.
class ShowObjectConditionHandler : public Object {
public:
    explicit ShowObjectConditionHandler(IUserData* userData) : userData(userData) {}
    ~ShowObjectConditionHandler() override;
    void Register(ConditionOpenObjectWindowModel* condition);
    void UnRegister(ConditionOpenObjectWindowModel* condition);
    void TriggerAction(int objectId);  // of the library

private:
    IUserData* const userData;
    std::vector<Ref<ConditionOpenObjectWindowModel>> conditions;
};
