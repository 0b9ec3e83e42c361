// Where the "show" button of a condition about visits leads.
#include <algorithm>
#include "app/base/IUserData.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "data/raw/QuestConditions.h"
#include "features/hud/actions/WareActions.h"
#include "features/quests/helpers/Helper.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/visit/VisitActions.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/Logger.h"

namespace {
// Picks a neighbour and offers to show him in the friend panel. The target "self" is refused,
// "artificial" asks for an artificial friend, and any other text means the most useful friend.
class SocialVisitHelper : public Helper {
public:
    SocialVisitHelper(std::string target, IUserData* userData) : Helper(userData), target(std::move(target)) {}

    void UpdateAction() override {
        // Cleared first, so that a refused target or an empty search leaves no action from an
        // earlier update.
        action = nullptr;
        if (target == "self") return Logger::LogError("ConditionVisit target can not be self.");
        const NeighbourPanelModel& panel = *userData->neighboursHandler()->neighbourPanel;
        NeighbourModel* chosen = Choose(panel.GetNeighbours());
        if (!chosen) chosen = Choose(panel.GetFriends());  // he isn't among the favourites, which it was left on
        if (chosen) action = New<ShowFriendPanelAction>(userData, chosen);
    }

protected:
    const std::string target;

private:
    using Neighbours = NeighbourHandler::Neighbours;

    // Returns null if nobody fits, which sends UpdateAction on to the list of friends.
    NeighbourModel* Choose(const Neighbours& neighbours) const {
        return target == "artificial" ? GetArtificial(neighbours) : GetOptimalFriend(neighbours);
    }

    static NeighbourModel* GetArtificial(const Neighbours& neighbours) {
        auto found = std::ranges::find_if(neighbours, [](auto& one) { return one->isArtificialFriend(); });
        return found == neighbours.end() ? nullptr : found->get();
    }

    // Takes the first with visit energy left, or else the first of the list: energies 0, 0, 4 give
    // the third, and 0, 0 give the first. Null comes only from an empty list, so a friend without
    // energy here still keeps UpdateAction from looking further.
    static NeighbourModel* GetOptimalFriend(const Neighbours& neighbours) {
        auto found = std::ranges::find_if(neighbours, [](auto& one) { return one->visitEnergyAmount() > 0; });
        if (found != neighbours.end()) return *found;
        return neighbours.empty() ? nullptr : neighbours.front().get();
    }
};

// Who is at home has to go somewhere first.
class ReturnHomeHelper : public SocialVisitHelper {
public:
    // The text "friend" is neither of the two special targets, so the base class chooses by
    // energy.
    explicit ReturnHomeHelper(IUserData* userData) : SocialVisitHelper("friend", userData) {}

    void UpdateAction() override {
        if (isVisiting()) action = CloseWindowsAnd(New<ShowReturnHomeButtonAction>(userData));
        else SocialVisitHelper::UpdateAction();
    }
};

// First to a neighbour, then to the location of his that has a place for the present, then to the build menu.
class SocialSendObjectHelper : public SocialVisitHelper {
public:
    SocialSendObjectHelper(int wareId, const Tags& tags, std::string target, IUserData* userData)
        : SocialVisitHelper(std::move(target), userData) {
        // Worked out beforehand so that ContainsTag isn't asked about a null or empty set of tags.
        // In that case a ware can match by its id alone.
        const bool tagged = tags && !tags->empty();
        for (auto& ware : Library::Instance().wares)
            if (ware->isSocial() && (ware->id == wareId || (tagged && ware->ContainsTag(tags)))) wares.push_back(ware);
    }

    void UpdateAction() override {
        action = nullptr;
        if (target == "self") return;
        // The base class picks whom to visit. The wares matter only once the player is there.
        if (!IsAtTarget()) return SocialVisitHelper::UpdateAction();
        // Splits the wares by location, noting each other location once. At location 2, with ware
        // 11 for location 2 and wares 12 and 13 for location 3, here becomes {11} and places
        // becomes {3}.
        std::vector<int> here, places;
        for (auto& ware : wares) {
            if (ware->locationId() == userData->visitHandler()->locationId) here.push_back(ware->id);
            else if (!std::ranges::count(places, ware->locationId())) places.push_back(ware->locationId());
        }
        // A ware that fits the current location wins, so the player isn't sent elsewhere while
        // something can be placed here.
        if (here.empty()) action = GetShowFriendLocationsAction(places);
        else action = New<ShowWaresWindowAction>(userData, here);
    }

private:
    // Any visit will do, except for the target "artificial", which needs an artificial host.
    bool IsAtTarget() const {
        return isVisiting() && (target != "artificial" || userData->visitHandler()->isVisitingArtificial());
    }

    // Collected once in the constructor. The split by location is made anew on each update,
    // because the player may have moved.
    std::vector<Ref<AbstractWareData>> wares;
};

// Pairs the name of a condition with the function that builds its helper. The lambdas read what
// they need from the condition at that moment, and the helpers get it as constructor arguments.
const ConditionHelper kinds[] = {
    {"ReturnHome", [](auto&, auto* userData) -> Ref<Helper> { return New<ReturnHomeHelper>(userData); }},
    {"SocialSendObject",
     [](auto& condition, auto* userData) -> Ref<Helper> {
         return New<SocialSendObjectHelper>(condition.attribute().ware_id, condition.tags, condition.attribute().target,
                                            userData);
     }},
    {"SocialVisit",
     [](auto& condition, auto* userData) -> Ref<Helper> {
         return New<SocialVisitHelper>(condition.attribute().target, userData);
     }},
};
}  // namespace
