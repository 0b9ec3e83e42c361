#pragma once
#include "features/production/research/ResearchCategories.h"
#include "net/Forward.h"

class LootModel;

// The researches of the player, or those of the neighbour who is visited.
class IResearchHandler {
public:
    virtual BaseResearchModel* GetResearchModel(int id) const = 0;
    virtual void Update(const Records<RawResearchResponse>& records) = 0;
    virtual void UpdateActiveObjectResearch(int /*objectId*/, int /*activeResearchId*/) {}
};

// none: there is no such research, or none is asked for
BaseResearchModel* FindResearch(const IUserData* userData, int id);
void ShowResearchWindow(const IUserData* userData, int id);  // leads to where it is done

class ResearchHandler : public Object, public IResearchHandler {
public:
    using Researches = std::vector<Ref<ResearchModel>>;
    using Groups = std::vector<Ref<ResearchGroupModel>>;

    explicit ResearchHandler(IUserData* userData) : userData(userData) {}

    void Init(const Records<RawResearchResponse>& records);  // after the wares
    void Update(const Records<RawResearchResponse>& records) override;
    void UpdateActiveObjectResearch(int objectId, int activeResearchId) override;
    ResearchModel* GetResearchModel(int id) const override;
    const Researches& researchModels() const { return models; }
    const Groups& researchGroups() const { return groups; }
    const std::vector<Ref<ResearchCenterWindowCategoryModel>>& categories() const { return categoryList; }
    void ShowUnlockByResearchWindow(ResearchModel* research, const std::string& locationUrl,
                                    const std::vector<Ref<LootModel>>& loot);

private:
    Ref<ResearchGroupModel> CreateGroup(ResearchGroupData* data) const;

    IUserData* const userData;
    Researches models;
    Groups groups;
    std::vector<Ref<ResearchCenterWindowCategoryModel>> categoryList;
};

class VisitedResearchHandler : public Object, public IResearchHandler {
public:
    explicit VisitedResearchHandler(IUserData* userData) : userData(userData) {}
    BaseResearchModel* GetResearchModel(int id) const override;
    // all of the neighbour's, in place of the last one's
    void Update(const Records<RawResearchResponse>& records) override;
    void Clear() { researchModels.clear(); }

private:
    IUserData* const userData;
    std::vector<Ref<BaseResearchModel>> researchModels;
};
