#pragma once
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Geometry.h"
#include "foundation/Action.h"
#include "foundation/Point.h"

class CharacterModel;
class CharacterWareModel;
class IUserData;
class ObjectModel;
class QuestModel;
class UserAreaModel;
class UserInterfaceModel;

// Where "show" buttons lead. See also CustomAction and ActionContainer, LocationActions.h and WareActions.h.

class CloseAllWindowAction : public Object, public IAction {
public:
    explicit CloseAllWindowAction(UserInterfaceModel* ui, std::function<void()> callback = {})
        : ui(ui), callback(std::move(callback)) {}
    void Execute() override;

private:
    UserInterfaceModel* const ui;
    const std::function<void()> callback;
};

// Leads on once all windows have gone, and also those that were waiting behind them.
class LeaveWindowsAction : public ActionContainer {
public:
    LeaveWindowsAction(UserInterfaceModel* ui, std::vector<Ref<IAction>> actions)
        : ActionContainer(std::move(actions)), ui(ui) {}
    void Execute() override;

private:
    UserInterfaceModel* const ui;
};

// The camera goes there, and then the next action follows.
class ShowObjectOnMapAction : public Object, public IAction {
public:
    explicit ShowObjectOnMapAction(ObjectModel* objectModel, bool showPointerArrow = true,
                                   IAction* onCompleteAction = nullptr);
    void Execute() override;

private:
    const Ref<ObjectModel> objectModel;
    const bool showPointerArrow;
    const Ref<IAction> onCompleteAction;
};

// What needs nothing but the hub.
class HubAction : public Object, public IAction {
public:
    explicit HubAction(IUserData* userData) : userData(userData) {}

protected:
    IUserData* const userData;
};

class ShowCharacterOnMapAction : public Object, public IAction {
public:
    explicit ShowCharacterOnMapAction(CharacterModel* character) : character(character) {}
    void Execute() override;

private:
    const Ref<CharacterModel> character;
};

class ShowPointOnMap : public HubAction {
public:
    ShowPointOnMap(IUserData* userData, Point targetPoint) : HubAction(userData), targetPoint(targetPoint) {}
    void Execute() override;

private:
    const Point targetPoint;
};

// The server hears that the player follows a link, which some quests ask for.
class FollowCommunityAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowNewsAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowFaqAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};

// Buttons of the head-up display are pointed out.
class ShowLevelGetHelperAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowReturnHomeButtonAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowSeasonPassButtonAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowStoreModeButtonAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};
class ShowQuickAccessButtonAction : public HubAction {
public:
    ShowQuickAccessButtonAction(IUserData* userData, std::string tabName)
        : HubAction(userData), tabName(std::move(tabName)) {}
    void Execute() override;

private:
    const std::string tabName;
};
class ShowStorageHudButtonAction : public HubAction {
public:
    explicit ShowStorageHudButtonAction(IUserData* userData, std::function<void()> afterHighlight = {})
        : HubAction(userData), afterHighlight(std::move(afterHighlight)) {}
    void Execute() override;

private:
    const std::function<void()> afterHighlight;
};

class ShowShopWindowAction : public HubAction {
public:
    using HubAction::HubAction;
    void Execute() override;
};

// The VIP levels, opened at one of them.
class ShowVipLevelHelperWindowAction : public HubAction {
public:
    ShowVipLevelHelperWindowAction(IUserData* userData, std::optional<int> helperLevelIndex)
        : HubAction(userData), helperLevelIndex(helperLevelIndex) {}
    void Execute() override;

private:
    const std::optional<int> helperLevelIndex;
};

// The main storage, where something can be sold, or with an arrow at its upgrade.
class ShowStorageResourceSellWindowAction : public HubAction {
public:
    explicit ShowStorageResourceSellWindowAction(IUserData* userData, int selectedItemId = 0,
                                                 bool showUpgradeHelper = false)
        : HubAction(userData), selectedItemId(selectedItemId), showUpgradeHelper(showUpgradeHelper) {}
    void Execute() override;

private:
    const int selectedItemId;
    const bool showUpgradeHelper;
};

// The map of the player's locations.
class ShowMapWindowAction : public HubAction {
public:
    ShowMapWindowAction(IUserData* userData, int locationId) : HubAction(userData), locationId(locationId) {}
    void Execute() override;

private:
    const int locationId;
};

// The map, with this episode opened.
class ShowEpisodeWindowAction : public HubAction {
public:
    ShowEpisodeWindowAction(IUserData* userData, int targetEpisodeId)
        : HubAction(userData), targetEpisodeId(targetEpisodeId) {}
    void Execute() override;

private:
    const int targetEpisodeId;
};

// Where recruits are hired, with the first of these in view.
class ShowHireWindowAction : public HubAction {
public:
    ShowHireWindowAction(IUserData* userData, std::vector<Ref<CharacterWareModel>> characterWares)
        : HubAction(userData), characterWares(std::move(characterWares)) {}
    void Execute() override;

private:
    const std::vector<Ref<CharacterWareModel>> characterWares;
};

class ShowAreaUnlockWindowAction : public HubAction {
public:
    using HubAction::HubAction;
    void SetAreaModel(UserAreaModel* value) { area = value; }
    bool canExecute() const { return area; }
    void Execute() override;

private:
    Ref<UserAreaModel> area;
};

// A tap on a quest, without its button.
class ShowQuestWindowAction : public Object, public IAction {
public:
    explicit ShowQuestWindowAction(QuestModel* quest) : quest(quest) {}
    bool hasQuest() const { return quest; }
    bool isArchivedQuest() const;
    void Execute() override;

private:
    const Ref<QuestModel> quest;
};

// The first of them that isn't over, else the last.
class FindAndShowQuestAction : public ShowQuestWindowAction {
public:
    FindAndShowQuestAction(IUserData* userData, const std::vector<int>& questIds);
};
