/*
 * Asks whether a neighbour should be removed or blocked, and carries out the answer. The window
 * passes each button's click to the model, which picks the right command for the neighbour's
 * present state, and then closes without waiting for a result. Cancelling just closes it.
 */
#include "features/social/ConfirmFriendRemoveWindow.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserItems.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/Icon.h"
#include "ui/windows/BaseWindow.h"

ConfirmFriendRemoveWindowModel::ConfirmFriendRemoveWindowModel(NeighbourModel* target)
    : WindowBaseModel("confirm_friend_remove"), target(target) {
    // The model registers itself as a subject of its own question; isOver tells when that question
    // has lost its point.
    about.Add(this);
}

bool ConfirmFriendRemoveWindowModel::isOver() const {
    // Someone blocked still counts as present, even if he is in neither list. Otherwise the
    // question ends once he is neither followed nor a follower.
    return !target->blocked() && !target->handler->GetFollowing(target->id) &&
           !target->handler->GetFollower(target->id);
}

std::string ConfirmFriendRemoveWindowModel::headerText() const { return Translate("ui_window_header_confirm"); }
std::string ConfirmFriendRemoveWindowModel::Description() const {
    return Translate("ui_confirm_block_or_remove") + " " + target->user->name() + "?";
}
std::string ConfirmFriendRemoveWindowModel::UserAvatarUrl() const { return target->user->pictureUrl(); }

static void RemoveFriendOrDeclineRequest(NeighbourModel* target) {
    // Following is checked first, so a neighbour whom the player follows is unfollowed and not
    // declined. A request already declined isn't declined again.
    if (target->isFollowed()) target->HandleUnfollow();
    else if (!target->declined) target->HandleDecline();
}

void ConfirmFriendRemoveWindowModel::RemoveFriend() {
    NeighbourModel* neighbour = target;
    if (!neighbour->blocked()) return RemoveFriendOrDeclineRequest(neighbour);
    // For a blocked neighbour the removal waits in the unblock's callback. The lambda holds the
    // neighbour and not this model, because the window closes right after the call.
    neighbour->HandleUnblock([neighbour] { RemoveFriendOrDeclineRequest(neighbour); });
}

bool ConfirmFriendRemoveWindowModel::canBlock() const {
    // A full blacklist doesn't disable the button for someone already on it; AddToBlacklist then
    // sends nothing and the window simply closes.
    return target->blocked() || !target->handler->isBlacklistFull();
}
void ConfirmFriendRemoveWindowModel::AddToBlacklist() {
    if (!target->blocked()) target->HandleBlock();
}

namespace {
class ConfirmFriendRemoveWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        blacklistButton->SetPlate(Plate::PlainButton);
        blacklistButton->OnButtonClickSignal.Add(this, &ConfirmFriendRemoveWindow::OnBlacklistClick);
        removeButton->OnButtonClickSignal.Add(this, &ConfirmFriendRemoveWindow::OnRemoveClick);
    }

    Ref<ProfileImageLoader> avatar;
    Ref<TextField> description;
    Ref<ButtonSimpleWithLabel> blacklistButton, removeButton;

protected:
    void DrawContent() override {
        // The picture loads on its own; the texts and buttons below don't wait for it.
        avatar->LoadImage(question()->UserAvatarUrl()).Forget();
        description->SetText(question()->Description());
        removeButton->SetLabelText(Translate("ui_merge_mini_game_delete_confirmation"));
        blacklistButton->SetLabelText(Translate("ui_block_confirmation"));
        blacklistButton->SetInteractable(question()->canBlock());
    }

    void CloseButtonClick() override {
        question()->CancelAction();
        BaseWindow::CloseButtonClick();
    }

private:
    ConfirmFriendRemoveWindowModel* question() const { return As<ConfirmFriendRemoveWindowModel>(model); }

    void OnRemoveClick() {
        question()->RemoveFriend();
        Close();
    }

    void OnBlacklistClick() {
        question()->AddToBlacklist();
        Close();
    }

    VIEW(ConfirmFriendRemoveWindow)
};
PARTS(ConfirmFriendRemoveWindow, BaseWindow, avatar, description, blacklistButton, removeButton)
WINDOW(ConfirmFriendRemoveWindow, "confirm_friend_remove", "ConfirmWindow/ConfirmFriendRemoveWindow")
}  // namespace
