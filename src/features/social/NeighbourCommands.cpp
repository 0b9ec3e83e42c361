/*
 * Turns the server's answer to a request about one neighbour into changes of that neighbour's
 * model. The shared constructor puts the target's id into the request, and each UpdateTarget works
 * on that same target. Follow, unfollow and decline need the target's record from the answer and
 * stop when FindTarget has none. The favourite and blacklist commands don't read the answer: they
 * apply the change they stand for and show the new amount through the handler.
 */
#include "features/social/NeighbourCommands.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/social/NeighbourBehaviors.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"

// The target must not be null: its id and handler are read before the body runs.
SocialSingleTargetCommand::SocialSingleTargetCommand(std::string name, NeighbourModel* target)
    : SocialCommand(std::move(name), {{"user_id", target->id}}), target(target), neighboursHandler(target->handler) {
    Use(target);
}

// An answer without its record is as good as a refusal.
const RawUserFollowerData* SocialSingleTargetCommand::FindTarget(const Records<RawUserFollowerData>& records,
                                                                 const char* whenMissing) {
    // The lookup can fail in two ways: no entry for the id, or an entry that holds nothing.
    // ProcessErrorResponse is virtual, so a follow without its record ends in OnFollowError, and
    // callers only have to return.
    if (auto* record = records.Find(target->id); record && *record) return &**record;
    Logger::LogError(whenMissing + target->ToString());
    ProcessErrorResponse();
    return nullptr;
}

void SocialFollow::UpdateTarget(ServerResponse& response) {
    auto* record = FindTarget(response.following, "[neighbours] unable to update following $");
    if (!record) return;
    target->OnFollowComplete(*record);
    userData->uiModel()->ShowInfoNotification(
        Translate("ui_notification_follow_success", {{"name", target->user->name()}}));
    Logger::LogInfo("[neighbours] user follow success." + target->ToString());
}

void SocialFollow::ProcessErrorResponse() { target->behavior->OnFollowError(); }

void SocialUnfollow::UpdateTarget(ServerResponse& response) {
    // Done before the lookup, so the followers are taken in even if the target's own record is
    // missing.
    neighboursHandler->UpdateFollowers(response.followers, true);
    auto* record = FindTarget(response.following, "Unable to update following ");
    if (!record) return;
    target->Update(*record);
    target->OnUnfollowComplete();
    Logger::LogInfo("User unfollow success." + target->ToString());
}

void SocialFollowerDecline::UpdateTarget(ServerResponse& response) {
    auto* record = FindTarget(response.followers, "[neighbours] unable to update followers ");
    if (!record) return;
    target->Update(*record);
    target->OnDeclineComplete();
}

static void ChangeFavourite(NeighbourModel* target, bool value) {
    // The notice below counts player->favourites when it is called, so the change goes first.
    target->SetFavourite(value);
    target->handler->UpdateNeighbourViews();
    target->handler->ShowFavoriteAmountNotification();
}

void SocialFavouriteAdd::UpdateTarget(ServerResponse&) { ChangeFavourite(target, true); }
void SocialFavouriteRemove::UpdateTarget(ServerResponse&) { ChangeFavourite(target, false); }

void SocialBlacklistAdd::UpdateTarget(ServerResponse&) {
    target->OnBlockComplete();
    neighboursHandler->ShowBlacklistAmountNotification();
    Logger::LogInfo("User added to blacklist." + target->ToString());
}

void SocialBlacklistRemove::UpdateTarget(ServerResponse&) {
    target->OnUnblockComplete();
    neighboursHandler->ShowBlacklistAmountNotification();
    Logger::LogInfo("User removed from blacklist." + target->ToString());
    // Runs last, after the target has been told. It is optional, and calling an empty
    // std::function would throw.
    if (onUnblocked) onUnblocked();
}
