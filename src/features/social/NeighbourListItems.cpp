// The rows of the neighbours' book. A neighbour's behaviour picks one by the name of its class.
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserItems.h"
#include "ui/buttons/SignButtons.h"

namespace {
// The common row: subclasses add their buttons in OnCreate() through the two Add helpers and
// override Follow() where following needs an extra step. Button handlers capture the row and read
// neighbour when clicked, so they act on whoever the row shows at that moment.
class NeighbourListItem : public NeighbourRow {
public:
    void DrawItem() override {
        NeighbourRow::DrawItem();
        // A row that never called AddRemoveButton(), such as the suggested one, has no button to
        // show. The answer comes from the neighbour's behaviour, so it is asked again on every
        // draw.
        if (removeButton) removeButton->SetVisible(neighbour->canBeUnfollowed());
    }

protected:
    void AddRemoveButton(const char* alias, float width = 224) {
        removeButton = AddLabelledButton("removeButton", alias, Plate::QuietButton, width);
        // Cancelling, declining and deleting share this one handler: only the label differs
        // between the rows, and the choice between blocking and removing is left to the neighbour
        // handler.
        removeButton->OnButtonClickSignal.Add(this, [this] { neighbour->HandleBlockOrRemove(); });
    }

    BaseButtonSimple* AddFollowButton(const char* symbol) {
        BaseButtonSimple* made = AddSymbolButton("followButton", symbol, Plate::MainButton);
        made->OnButtonClickSignal.Add(this, [this] {
            // The limit is checked at the click, not when the button is made, since the number of
            // followings can change while the row is on screen. Follow() is virtual, so a subclass
            // gets its own version behind the same check.
            if (!neighbour->handler->IsFollowingLimitReached()) Follow();
        });
        return made;
    }

    virtual void Follow() { neighbour->HandleFollow(); }

private:
    Ref<BaseButtonSimple> removeButton;
    VIEW(NeighbourListItem)
};

class FollowingListItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        AddRemoveButton("ui_button_cancel_requests");
    }
    std::string GetDescription() const override { return Translate("ui_pending_request_description"); }
    VIEW(FollowingListItem)
};

// The star can only be taken away here; it is given on the panel.
class FriendListItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        favouriteButton = Templates::Make<FavouriteButton>("favouriteButton", node);
        favouriteButton->Init();
        // The model's method toggles, but DrawItem() shows the star only for a favourite, so a
        // click here ends in SendFavouriteRemove().
        favouriteButton->onClick().Add(this, [this] { neighbour->HandleChangeFavouriteState(); });
        AddControl(favouriteButton, buttonHeight);
        AddRemoveButton("ui_button_delete_friend");
    }

    void DrawItem() override {
        NeighbourListItem::DrawItem();
        favouriteButton->SetEnable(neighbour->favourite());
        favouriteButton->SetVisible(neighbour->favourite());
        // While a request is on its way the model ignores the click anyway; the button shows as
        // much.
        favouriteButton->SetInteractable(!neighbour->isProcessing());
        favouriteButton->node->name = "favouriteButton " + user->name();
    }

private:
    Ref<FavouriteButton> favouriteButton;
    VIEW(FriendListItem)
};

class FollowerListItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        AddRemoveButton("ui_button_decline_requests", 200);  // two buttons leave the name less
        AddFollowButton("Tick");
        // The style is copied, changed and set again, so the rest of the title's look stays.
        // Wrapping lets a long name take a second line beside the two buttons.
        TextStyle name = title->style();
        name.wrap = true;
        title->SetStyle(name);
    }

protected:
    void Follow() override {
        const Ref<NeighbourModel> accepted = neighbour;  // this row may show another one as soon as the list changes
        // The row leaves the list before the request goes out. The Ref above keeps the model alive
        // even if the list held the last other one, so HandleFollow() still has an object to work
        // on.
        accepted->RemoveFromList();
        accepted->HandleFollow();
    }
    VIEW(FollowerListItem)
};

class SuggestedFriendListItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        AddFollowButton("Plus");
    }
    VIEW(SuggestedFriendListItem)
};

class BlacklistItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        AddRemoveButton("ui_button_delete_friend");
        // HandleUnblock() throws for somebody who isn't blocked, so this row suits blocked
        // neighbours only.
        AddLabelledButton("unblockButton", "ui_button_unhide", Plate::PlainButton)
            ->OnButtonClickSignal.Add(this, [this] { neighbour->HandleUnblock(); });
    }
    VIEW(BlacklistItem)
};

// Found by id
class SearchingNeighbourListItem : public NeighbourListItem {
public:
    void OnCreate() override {
        NeighbourListItem::OnCreate();
        followButton = AddFollowButton("Plus");
    }

    void DrawItem() override {
        NeighbourListItem::DrawItem();
        // Following a blocked user throws in HandleFollow(), and following twice makes no sense,
        // so the button is hidden in both cases.
        followButton->SetVisible(!neighbour->blocked() && !neighbour->isFollowed());
    }

    std::string GetDescription() const override { return neighbour->blocked() ? Translate("ui_user_blocked") : ""; }

protected:
    void Follow() override {
        neighbour->HandleFollow();
        // Sent as soon as HandleFollow() returns, without waiting for a result. If HandleFollow()
        // throws, the signal isn't sent.
        DispatchNeedCloseSignal();
    }

private:
    Ref<BaseButtonSimple> followButton;
    VIEW(SearchingNeighbourListItem)
};

// Inherits the follow button and its visibility rule. Its description replaces the base one
// entirely, the text for blocked users included.
class SearchingFollowingListItem : public SearchingNeighbourListItem {
public:
    std::string GetDescription() const override { return Translate("ui_pending_request_description"); }
    VIEW(SearchingFollowingListItem)
};

class SearchingFriendListItem : public SearchingFollowingListItem {
public:
    std::string GetDescription() const override { return Translate("ui_already_friend_description"); }
    VIEW(SearchingFriendListItem)
};

// Each PARTS line names a class and its direct base, and each template path ends in the class
// name. A new or renamed row needs both lines changed in step.
PARTS(NeighbourListItem, NeighbourRow)
PARTS(FollowingListItem, NeighbourListItem)
PARTS(FriendListItem, NeighbourListItem)
PARTS(FollowerListItem, NeighbourListItem)
PARTS(SuggestedFriendListItem, NeighbourListItem)
PARTS(BlacklistItem, NeighbourListItem)
PARTS(SearchingNeighbourListItem, NeighbourListItem)
PARTS(SearchingFollowingListItem, SearchingNeighbourListItem)
PARTS(SearchingFriendListItem, SearchingFollowingListItem)
TEMPLATE(NeighbourListItem, "Prefabs/Controls/Item/Neighbour/NeighbourListItem")
TEMPLATE(FollowingListItem, "Prefabs/Controls/Item/Neighbour/FollowingListItem")
TEMPLATE(FriendListItem, "Prefabs/Controls/Item/Neighbour/FriendListItem")
TEMPLATE(FollowerListItem, "Prefabs/Controls/Item/Neighbour/FollowerListItem")
TEMPLATE(SuggestedFriendListItem, "Prefabs/Controls/Item/Neighbour/SuggestedFriendListItem")
TEMPLATE(BlacklistItem, "Prefabs/Controls/Item/Neighbour/BlacklistItem")
TEMPLATE(SearchingNeighbourListItem, "Prefabs/Controls/Item/Neighbour/SearchingNeighbourListItem")
TEMPLATE(SearchingFollowingListItem, "Prefabs/Controls/Item/Neighbour/SearchingFollowingListItem")
TEMPLATE(SearchingFriendListItem, "Prefabs/Controls/Item/Neighbour/SearchingFriendListItem")
}  // namespace
