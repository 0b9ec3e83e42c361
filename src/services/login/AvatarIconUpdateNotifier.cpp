/*
 * Asks for an avatar refresh only while the icon id is 0.
 */
#include "services/login/AvatarIconUpdateNotifier.h"
#include "features/social/PlayerModel.h"

void AvatarIconUpdateNotifier::UpdateAvatar() {
    if (playerModel && playerModel->avatarIconId() == 0) playerModel->changeAvatarIconSignal.Invoke();
}
