#pragma once
#include <functional>
#include <optional>
#include "features/social/NeighbourHandler.h"

// Players whom the server proposes. It is asked once in a run.
class SuggestedFriendsHandler : public Object {
public:
    using Neighbours = NeighbourHandler::Neighbours;

    explicit SuggestedFriendsHandler(NeighbourHandler* handler) : handler(handler) {}
    Task<Neighbours> GetSuggestedFriends();  // the highest level first
    NeighbourModel* GetSuggestedFriend(int id) const;
    void RemoveFriendById(int id);

private:
    Task<bool> RequestSuggestedFriends();
    void InitSuggestedFriends(const NeighbourHandler::Users& records);

    NeighbourHandler* const handler;
    Neighbours suggestedFriends;
    std::optional<Task<bool>> suggestedRequestPromise;
};

// Invites somebody who doesn't play yet.
class InvitableFriendsHandler : public Object {
public:
    explicit InvitableFriendsHandler(UserInterfaceModel* ui) : ui(ui) {}
    void ShowInviteDialogWindow();

    // a phone's; without one the text goes to the clipboard
    static inline std::function<void(const std::string& text)> shareSheet;

private:
    UserInterfaceModel* const ui;
};
