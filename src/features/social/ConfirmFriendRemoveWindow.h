/*
 * Declares the model of the question whether to remove or block a neighbour.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class NeighbourModel;

// Shall this player be removed, or blocked?
class ConfirmFriendRemoveWindowModel : public WindowBaseModel, public ISubject {
public:
    explicit ConfirmFriendRemoveWindowModel(NeighbourModel* target);

    std::string headerText() const override;
    std::string Description() const;
    std::string UserAvatarUrl() const;
    void RemoveFriend();
    bool canBlock() const;
    void AddToBlacklist();
    void CancelAction() {}
    bool isOver() const override;  // he has left

private:
    // A strong reference, so the neighbour outlives his removal from the handler's lists while
    // this question exists.
    const Ref<NeighbourModel> target;
};
