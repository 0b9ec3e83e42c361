/*
 * Keeps the user models by id and hands out the existing one before making another. Callers get
 * plain pointers, while the cache holds the reference.
 */
#include "features/social/UserCacheService.h"
#include "features/social/PlayerModel.h"

void UserCacheService::Add(UserModel* user) {
    if (user) userCache[user->id] = user;
}

// Goes by id alone: whichever model stands under it is dropped, even if it is another object.
void UserCacheService::Remove(const UserModel* user) {
    if (user) userCache.Remove(user->id);
}

UserModel* UserCacheService::GetUser(int id) const {
    auto* user = userCache.Find(id);
    return user ? user->get() : nullptr;
}

UserModel* UserCacheService::CreateUser(const RawUserData& record, bool requireUpdate) {
    if (UserModel* known = GetUser(record.id)) {
        // the player is updated by replies alone
        if (requireUpdate && !As<PlayerModel>(known)) known->UpdateUser(record);
        // Without requireUpdate the known model comes back with its old values, and the record is
        // ignored.
        return known;
    }
    auto user = New<UserModel>(record);
    Add(user);
    return user.get();
}
