#pragma once
#include <string>

class BaseRenderableItem;
class IRenderableItem;
class IUserData;

// Something that a research unlocks: a ware, an outfit or a plan.
class IResearchReward {
public:
    virtual std::string researchTitle() const = 0;
    virtual std::string researchIconUrl() const = 0;
    virtual void ExecuteResearchHelper(IUserData* userData) = 0;  // leads the player to it

    // Its views in the windows of researches; other item types have none here.
    static std::string ViewTypeOf(const std::string& itemType);
    static BaseRenderableItem* CreateView(const std::string& itemType, IRenderableItem* reward);
};
