#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

class UserModel;
struct RawUserData;

// One model for each user, so that everything that shows a player shows the same.
class UserCacheService : public Object {
public:
    void Add(UserModel* user);
    void Remove(const UserModel* user);
    UserModel* GetUser(int id) const;
    UserModel* CreateUser(const RawUserData& record, bool requireUpdate);  // the known one, if there is one

private:
    Dictionary<int, Ref<UserModel>> userCache;
};
