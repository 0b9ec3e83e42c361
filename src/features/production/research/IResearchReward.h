#pragma once
#include <string>

class IUserData;

// Something that a research unlocks: a ware, an outfit or a plan.
class IResearchReward {
public:
    virtual std::string researchTitle() const = 0;
    virtual std::string researchIconUrl() const = 0;
    virtual void ExecuteResearchHelper(IUserData* userData) = 0;  // leads the player to it

    static std::string ResearchTemplate(const std::string& itemType);  // in the windows of researches; empty: elsewhere
};
