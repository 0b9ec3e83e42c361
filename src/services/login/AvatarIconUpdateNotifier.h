#pragma once
#include "engine/core/Object.h"

class PlayerModel;

// A player without an icon is shown with the picture of the linked profile, which a sign-in may change.
class AvatarIconUpdateNotifier : public Object {
public:
    void UpdateAvatar();

    Weak<PlayerModel> playerModel;
};
