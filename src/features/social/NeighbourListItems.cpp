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
class NeighbourListItem : public UserListItem {
public:
    using UserListItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        baseModel = renderedModel;
        neighbour = As<NeighbourModel>(renderedModel);
        Init(static_cast<IUser*>(neighbour->user.get()));
        Hear(neighbour->changeStateSignal, &NeighbourListItem::DrawItem);
    }

    void DrawItem() override {
        UserListItem::DrawItem();
        if (removeButton) removeButton->SetVisible(neighbour->canBeUnfollowed());
        for (auto& [name, one] : buttons) {
            one->SetInteractable(!neighbour->isProcessing());
            one->node->name = name + " " + user->name();  // rows are told apart by their player
        }
    }

protected:
    static constexpr float buttonHeight = 88;

    template<class T>
    T* AddButton(const char* name, Plate plate, float width) {
        auto* made = Templates::Make<T>(name, node);
        made->SetPlate(plate);
        made->_isScrollable = true;
        auto* size = made->node->template Need<SizeHint>();
        size->least = size->preferred = {width, buttonHeight};
        buttons.emplace_back(name, made);
        return made;
    }

    BaseButtonSimple* AddLabelledButton(const char* name, const char* alias, Plate plate) {
        auto* made = AddButton<ButtonSimpleWithLabel>(name, plate, 224);
        made->SetLabelText(Translate(alias));
        return made;
    }

    BaseButtonSimple* AddSymbolButton(const char* name, const char* symbol, Plate plate) {
        auto* made = AddButton<BaseButtonSimple>(name, plate, buttonHeight);
        made->SetSymbol(symbol);
        return made;
    }

    void AddRemoveButton(const char* alias) {
        removeButton = AddLabelledButton("removeButton", alias, Plate::QuietButton);
        removeButton->OnButtonClickSignal.Add(this, [this] { neighbour->HandleBlockOrRemove(); });
    }

    BaseButtonSimple* AddFollowButton(const char* symbol) {
        BaseButtonSimple* made = AddSymbolButton("followButton", symbol, Plate::MainButton);
        made->OnButtonClickSignal.Add(this, [this] {
            if (!neighbour->handler->IsFollowingLimitReached()) Follow();
        });
        return made;
    }

    virtual void Follow() { neighbour->HandleFollow(); }

    Ref<NeighbourModel> neighbour;

private:
    Ref<BaseButtonSimple> removeButton;
    std::vector<std::pair<std::string, Ref<BaseButtonSimple>>> buttons;  // they wait while a command is on its way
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
        favouriteButton->onClick().Add(this, [this] { neighbour->HandleChangeFavouriteState(); });
        auto* size = favouriteButton->node->Need<SizeHint>();
        size->least = size->preferred = {buttonHeight, buttonHeight};
        AddRemoveButton("ui_button_delete_friend");
    }

    void DrawItem() override {
        NeighbourListItem::DrawItem();
        favouriteButton->SetEnable(neighbour->favourite());
        favouriteButton->SetVisible(neighbour->favourite());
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
        AddRemoveButton("ui_button_decline_requests");
        AddFollowButton("Tick");
    }

protected:
    void Follow() override {
        const Ref<NeighbourModel> accepted = neighbour;  // this row may show another one as soon as the list changes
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
        followButton->SetVisible(!neighbour->blocked() && !neighbour->isFollowed());
    }

    std::string GetDescription() const override { return neighbour->blocked() ? Translate("ui_user_blocked") : ""; }

protected:
    void Follow() override {
        neighbour->HandleFollow();
        DispatchNeedCloseSignal();
    }

private:
    Ref<BaseButtonSimple> followButton;
    VIEW(SearchingNeighbourListItem)
};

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

PARTS(NeighbourListItem, UserListItem)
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
