#pragma once
#include "features/research/ResearchModel.h"
#include "net/Forward.h"

class LootModel;

// The researches of the player, or those of the neighbour who is visited.
class IResearchHandler {
public:
    virtual BaseResearchModel* GetResearchModel(int id) const = 0;
    virtual void Update(const Records<RawResearchResponse>& records) = 0;
    virtual void UpdateActiveObjectResearch(int /*objectId*/, int /*activeResearchId*/) {}
};

BaseResearchModel* FindResearch(const IUserData* userData, int id);  // none: there is no such research, or none is asked for
void ShowResearchWindow(const IUserData* userData, int id);          // leads to where it is done

class ResearchHandler : public Object, public IResearchHandler {
public:
    using Researches = std::vector<Ref<ResearchModel>>;
    using Groups = std::vector<Ref<ResearchGroupModel>>;
    static constexpr auto RESEARCH_CATEGORY = "research", RESEARCH_GROUP_CATEGORY = "research_group";

    explicit ResearchHandler(IUserData* userData) : userData(userData) {}

    void Init(const Records<RawResearchResponse>& records);  // after the wares
    void Update(const Records<RawResearchResponse>& records) override;
    void UpdateActiveObjectResearch(int objectId, int activeResearchId) override;
    ResearchModel* GetResearchModel(int id) const override;
    Researches GetResearchModels(int objectId) const;        // that a centre lists: those under way first, the completed last
    Groups GetResearchGroups(int objectId) const;
    const std::vector<Ref<CategoryModelBase>>& GetCategories() const { return categoryList; }
    void ShowUnlockByResearchWindow(ResearchModel* research, const std::string& locationUrl, const std::vector<Ref<LootModel>>& loot);

    Ref<ResearchModel> shownResearch;                        // in the centre's window, last time

private:
    Ref<ResearchGroupModel> CreateGroup(ResearchGroupData* data) const;

    IUserData* const userData;
    Researches models;
    Groups groups;
    std::vector<Ref<CategoryModelBase>> categoryList;
};

class VisitedResearchHandler : public Object, public IResearchHandler {
public:
    explicit VisitedResearchHandler(IUserData* userData) : userData(userData) {}
    BaseResearchModel* GetResearchModel(int id) const override;
    void Update(const Records<RawResearchResponse>& records) override;  // all of the neighbour's, in place of the last one's
    void Clear() { researchModels.clear(); }

private:
    IUserData* const userData;
    std::vector<Ref<BaseResearchModel>> researchModels;
};
