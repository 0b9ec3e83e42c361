/*
 * Builds the research models from the library, sorts them into groups and categories, and then
 * lays the server records over them. The player's models are built once in Init and updated in
 * place, so groups and tabs keep pointing at the same objects. A visited neighbour's models are
 * thrown away and rebuilt on each update instead. Both kinds are looked up by id through FindById.
 */
#include "features/production/research/ResearchHandler.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/production/research/ResearchWindowModels.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

BaseResearchModel* FindResearch(const IUserData* userData, int id) {
    // Ids of zero and below count as no research, and the handler itself may be absent; both give
    // null.
    return id > 0 && userData->researchHandler() ? userData->researchHandler()->GetResearchModel(id) : nullptr;
}

void ShowResearchWindow(const IUserData* userData, int id) {
    if (auto* research = As<ResearchModel>(FindResearch(userData, id))) research->ShowResearchWindow();
}

template<class T>
static T* FindById(const std::vector<Ref<T>>& models, int id) {
    const auto found = std::ranges::find_if(models, [=](auto& model) { return model->instanceId() == id; });
    return found == models.end() ? nullptr : found->get();
}

// The order matters: groups copy from the models, so those come first, and the records come last,
// when the group tab already listens for changes in notifications.
void ResearchHandler::Init(const Records<RawResearchResponse>& records) {
    for (auto& data : Library::Instance().researchsData) {
        try {
            models.push_back(New<ResearchModel>(data.get(), userData));
        } catch (const std::exception& fault) {
            // A faulty library entry ends Init, with its id added to the message. Update, by
            // contrast, logs a faulty record and goes on.
            throw std::runtime_error("Create research model $" + std::to_string(data->id) + " error. $" + fault.what());
        }
    }
    for (auto& data : Library::Instance().researchGroups) groups.push_back(CreateGroup(data));

    const auto groupTab = New<ResearchGroupCategoryModel>(this);
    categoryList = {New<ResearchCategoryModel>(this), groupTab};
    for (auto& model : models)
        model->notificationChangeSignal.Add(groupTab.get(), &ResearchGroupCategoryModel::RefreshNotificationCount);
    groupTab->RefreshNotificationCount();
    Update(records);
}

Ref<ResearchGroupModel> ResearchHandler::CreateGroup(ResearchGroupData* data) const {
    // Copies the references and not the models, so a group shares its members with the handler.
    Researches members = models;
    std::erase_if(members, [=](auto& model) { return model->staticModel->groupId != data->id; });
    // Members with an equal index keep their library order.
    std::ranges::stable_sort(members, {}, [](auto& model) { return model->staticModel->index; });
    for (auto& model : members) model->groupIndex = data->index;
    return New<ResearchGroupModel>(data, std::move(members));
}

void ResearchHandler::Update(const Records<RawResearchResponse>& records) {
    for (auto& [id, record] : records) {
        try {
            auto* model = GetResearchModel(id);
            // Caught a few lines below, so an unknown id costs one log entry and the other records
            // still apply.
            if (!model) throw std::out_of_range("There is no such research");
            if (record) model->Update(*record);
        } catch (const std::exception& fault) {
            Logger::LogError("[research] update research " + std::to_string(id) + " error. " + fault.what());
        }
    }
}

void ResearchHandler::UpdateActiveObjectResearch(int objectId, int activeResearchId) {
    for (auto& model : models)
        if (model->objectId() == objectId) model->researchInProgress = model->instanceId() == activeResearchId;
}

ResearchModel* ResearchHandler::GetResearchModel(int id) const { return FindById(models, id); }

void ResearchHandler::ShowUnlockByResearchWindow(ResearchModel* research, const std::string& locationUrl,
                                                 const std::vector<Ref<LootModel>>& loot) {
    userData->uiModel()->ShowWindow(New<ReseachCompleteWindowModel>(
        research, locationUrl, loot, New<GetRewardsCommand>(userData->resourcesHandler())));
    // The window's own card does not announce news, so this flag is left for the card in the group
    // list.
    research->SetIsNotificationNeeded(true);
}

// At a neighbour's

BaseResearchModel* VisitedResearchHandler::GetResearchModel(int id) const { return FindById(researchModels, id); }

void VisitedResearchHandler::Update(const Records<RawResearchResponse>& records) {
    // Starting afresh keeps one neighbour's progress from showing at the next. It also drops the
    // handler's references, so a pointer from GetResearchModel should not be kept across an
    // update.
    Clear();
    for (auto& data : Library::Instance().researchsData)
        researchModels.push_back(New<BaseResearchModel>(data.get(), userData));
    for (auto& [id, record] : records)
        if (auto* model = GetResearchModel(id); model && record) model->Update(*record);
}
