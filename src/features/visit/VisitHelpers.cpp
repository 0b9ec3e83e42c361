// Where the "show" button of a condition about visits leads.
#include <algorithm>
#include "app/IUserData.h"
#include "data/QuestConditions.h"
#include "data/Quests.h"
#include "data/raw/QuestConditions.h"
#include "features/quests/helpers/Helper.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/visit/VisitActions.h"
#include "foundation/Logger.h"

namespace {
// Picks a neighbour and makes the action that shows that neighbour's panel. The target decides how
// the neighbour is chosen, and a null action means there is nowhere to lead.
class SocialVisitHelper : public Helper {
public:
    SocialVisitHelper(std::string target, IUserData* userData) : Helper(userData), target(std::move(target)) {}

    void UpdateAction() override {
        // Cleared first, so a bad target or an empty neighbour list can't leave the action of an
        // earlier call behind.
        action = nullptr;
        if (target == "self") return Logger::LogError("ConditionVisit target can not be self.");
        const Neighbours neighbours = userData->neighboursHandler()->neighbourPanel->GetNeighbours();
        // Only "artificial" is told apart here; other targets, such as "friend", go to
        // GetOptimalFriend.
        NeighbourModel* chosen = target == "artificial" ? GetArtificial(neighbours) : GetOptimalFriend(neighbours);
        if (chosen) action = New<ShowFriendPanelAction>(userData, chosen);
    }

private:
    using Neighbours = NeighbourHandler::Neighbours;

    static NeighbourModel* GetArtificial(const Neighbours& neighbours) {
        auto found = std::ranges::find_if(neighbours, [](auto& one) { return one->isArtificialFriend(); });
        return found == neighbours.end() ? nullptr : found->get();
    }

    // Takes the first neighbour with visit energy, not the one with the most: amounts of 0, 3 and
    // 5 give the second. If none has energy the first in the list is used, and an empty list gives
    // null.
    static NeighbourModel* GetOptimalFriend(const Neighbours& neighbours) {
        auto found = std::ranges::find_if(neighbours, [](auto& one) { return one->visitEnergyAmount() > 0; });
        if (found != neighbours.end()) return *found;
        return neighbours.empty() ? nullptr : neighbours.front().get();
    }

    const std::string target;
};

// Who is at home has to go somewhere first.
class ReturnHomeHelper : public SocialVisitHelper {
public:
    // "friend" is neither "self" nor "artificial", so the base class falls through to
    // GetOptimalFriend.
    explicit ReturnHomeHelper(IUserData* userData) : SocialVisitHelper("friend", userData) {}

    // Whether the player is visiting is asked anew at each update, so the action changes once they
    // are home.
    void UpdateAction() override {
        if (isVisiting()) action = CloseWindowsAnd(New<ShowReturnHomeButtonAction>(userData));
        else SocialVisitHelper::UpdateAction();
    }
};

const ConditionHelper kinds[] = {
    {"ReturnHome", [](auto&, auto* userData) -> Ref<Helper> { return New<ReturnHomeHelper>(userData); }},
    {"SocialVisit", [](auto& condition, auto* userData) -> Ref<Helper> { return New<SocialVisitHelper>(condition.attribute().target, userData); }},
};
}
