/*
 * Fetches the players whom the server proposes, filters them and keeps them sorted, and sends
 * invitations to people outside the game. Callers of GetSuggestedFriends share one request and
 * wait for it together. A successful reply fills suggestedFriends, which is then cleaned and
 * sorted at each call, as blocks and levels may have changed since.
 */
#include "features/social/SuggestedFriends.h"
#include <algorithm>
#include "app/base/LocalSetting.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "engine/platform/Device.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "net/Api.h"
#include "ui/UserInterfaceModel.h"

Task<SuggestedFriendsHandler::Neighbours> SuggestedFriendsHandler::GetSuggestedFriends() {
    if (!suggestedRequestPromise) suggestedRequestPromise = RequestSuggestedFriends().Shared();
    // A copy of the shared task, so that it outlives a reset of the member by another caller that
    // waits for the same request.
    Task<bool> request = *suggestedRequestPromise;
    if (!co_await request) suggestedRequestPromise.reset();  // the next look asks again
    // Filtering here rather than on arrival also catches players blocked after the reply came.
    std::erase_if(suggestedFriends, [this](auto& one) {
        return handler->IsBlocked(one->id) || Library::Instance().config->IsArtificialFriend(one->id);
    });
    // Players of equal level keep the order they had.
    std::ranges::stable_sort(suggestedFriends, std::greater(), [](auto& one) { return one->level(); });
    co_return suggestedFriends;
}

Task<bool> SuggestedFriendsHandler::RequestSuggestedFriends() {
    try {
        const auto reply =
            co_await Api::Get<RawApiResponseData<std::optional<NeighbourHandler::Users>>>("users/suggest-friends");
        if (reply.error) throw std::runtime_error(reply.error->ToString());
        // A missing list is a failure and will be asked for again, but an empty one is a success
        // and settles the matter.
        if (!reply.data) throw std::runtime_error("Server responded with no data");
        InitSuggestedFriends(*reply.data);
        co_return true;
    } catch (const std::exception& fault) {
        Logger::LogError(std::string("[neighbours] Request suggested friends error. ") + fault.what());
        co_return false;
    }
}

void SuggestedFriendsHandler::InitSuggestedFriends(const NeighbourHandler::Users& records) {
    // Only a live relation rules a player out; somebody whose relation was deleted or declined can
    // be suggested again.
    auto stands = [](const NeighbourModel* relation) { return relation && !relation->deleted && !relation->declined; };
    for (auto& [id, record] : records) {
        if (id == handler->playerId()) {
            NeighbourHandler::LogError("[suggested friends] Request suggested friends error. Request has player data",
                                       id);
            // The player's own record is logged and skipped, and the rest of the reply is still
            // used.
            continue;
        }
        // The last test keeps an id from entering the list twice.
        if (!record || stands(handler->GetFollower(id)) || stands(handler->GetFollowing(id)) || GetSuggestedFriend(id))
            continue;
        auto suggested = New<NeighbourModel>(id, handler);
        suggested->user = handler->CreateUser(*record);
        suggested->SetSuggestedBehavior();
        suggestedFriends.push_back(suggested);
    }
}

// The pointer is borrowed from the list, which may drop the entry at a later look or removal.
NeighbourModel* SuggestedFriendsHandler::GetSuggestedFriend(int id) const {
    auto found = std::ranges::find(suggestedFriends, id, [](auto& one) { return one->id; });
    return found == suggestedFriends.end() ? nullptr : found->get();
}

void SuggestedFriendsHandler::RemoveFriendById(int id) {
    std::erase_if(suggestedFriends, [id](auto& one) { return one->id == id; });
}

void InvitableFriendsHandler::ShowInviteDialogWindow() {
    const std::string text =
        Translate("ui_mobile_application_share", {{"link", LocalSetting::GetApplicationDownloadUlr()}});
    // With a share sheet the method ends here, so the clipboard stays untouched and no
    // notification appears.
    if (shareSheet) return shareSheet(text);
    Device::SetClipboard(text);
    ui->ShowInfoNotification(Translate("ui_invitation_copied"));
}
