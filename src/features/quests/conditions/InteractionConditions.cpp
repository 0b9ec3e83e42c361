/*
 * Registers the models of interface conditions and makes each wait for its event. Init subscribes
 * an incomplete condition to a signal; when that fires, the handler sends a command through
 * Report, and an error of the command runs Init again, which subscribes anew. Completion itself
 * comes later, with the server's record in QuestConditionModel::Update. Models whose quest handler
 * or interface model is absent at Init wait for nothing.
 */
#include "features/quests/conditions/InteractionConditions.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "ui/UserInterfaceModel.h"

// The strings are the kinds that QuestConditionData::CreateConditionModel looks up. Constructing
// the entries registers them, so the table needs no other use.
static const ConditionModelKind interactionConditionsTable[] = {
    {"OpenObjectWindow", MakeConditionModel<ConditionOpenObjectWindowModel>},
    {"CloseCustomizationWindow", MakeConditionModel<ConditionCloseCustomizationWindowModel>},
    {"GetFullscreen", MakeConditionModel<ConditionGetFullscreenModel>},
    {"LinkClick", MakeConditionModel<ConditionLinkClickModel>},
    {"ShowPassWindow", MakeConditionModel<ConditionShowPassWindowModel>},
    {"ShowAchievement", MakeConditionModel<ConditionShowAchievementsModel>},
    {"ShowHiddenButton", MakeConditionModel<ConditionShowHiddenButtonModel>},
    {"ShowEpisode", MakeConditionModel<ConditionShowEpisodesModel>},
    {"ShowWare", MakeConditionModel<ConditionShowWareModel>},
};

// After a refusal it can be done again.
static void Report(QuestConditionModel* condition, const Ref<BaseCommand>& command) {
    // Connected before sending, so an error raised during the send isn't missed.
    command->errorSignal.Add(condition, &QuestConditionModel::Init);
    condition->userData->SendCommand(command);
}

ConditionOpenObjectWindowModel::ConditionOpenObjectWindowModel(QuestConditionData* staticModel, QuestData* questData,
                                                               IUserData* userData)
    : QuestConditionModel(staticModel, questData, userData), objectIds(staticModel->objectIds()) {
    // Objects found by tag join those named directly. An object may be listed twice, which does no
    // harm because IsForObject only asks whether the count is above zero.
    if (staticModel->tags)
        for (auto* object : Library::Instance().GetObjectsByTags(*staticModel->tags)) objectIds.push_back(object->id);
}
void ConditionOpenObjectWindowModel::Init() {
    auto* quests = userData->questsHandler();
    if (!completed() && quests) quests->showObjectConditionHandler()->Register(this);
}

void ConditionCloseCustomizationWindowModel::Init() {
    auto* quests = userData->questsHandler();
    if (completed() || !quests) return;
    // AddOnce ends the subscription with the first signal, so a second closing sends nothing
    // unless Init has run again.
    quests->shown().customizationWindowClosedSignal.AddOnce(
        this, &ConditionCloseCustomizationWindowModel::OnCustomizationWindowClosed);
    // Only a hidden quest raises this flag, which lies in the state shared through the quests
    // handler.
    if (questData->hidden) quests->shown().customizationOnInit = true;
}
void ConditionCloseCustomizationWindowModel::OnCustomizationWindowClosed() {
    Report(this, New<CustomizationWindowCloseCommand>());
}

void ConditionGetFullscreenModel::Init() {
    // There is no event to wait for: the command goes out as soon as Init runs on an incomplete
    // condition.
    if (!completed()) userData->SendCommand(New<GetFullscreenCommand>(true));
}
std::string ConditionLinkClickModel::linkType() const { return staticModel->attribute().type; }

void ConditionShowPassWindowModel::Init() {
    auto* quests = userData->questsHandler();
    if (!completed() && quests)
        quests->shown().showPassWindowSignal.AddOnce(this, &ConditionShowPassWindowModel::OnPassWindowShow);
}
void ConditionShowPassWindowModel::OnPassWindowShow() { Report(this, New<SeasonShowWindowCommand>()); }

void ConditionShowAchievementsModel::Init() {
    auto* quests = userData->questsHandler();
    // Add, not AddOnce: the signal also fires for other categories, and the first of those would
    // use up a single subscription.
    if (!completed() && quests)
        quests->shown().showAchievementsSignal.Add(this, &ConditionShowAchievementsModel::OnAchievementsShow);
}
void ConditionShowAchievementsModel::OnAchievementsShow(const std::string& category) {
    // Another category leaves the subscription in place, so the condition goes on waiting.
    if (category != staticModel->attribute().category) return;
    Report(this, New<AchievementWindowShowCommand>(category));
    userData->questsHandler()->shown().showAchievementsSignal.Remove(
        this, &ConditionShowAchievementsModel::OnAchievementsShow);
}

void ConditionShowHiddenButtonModel::Init() {
    auto* ui = userData->uiModel();
    if (!completed() && ui)
        ui->panelModel->invisibleModeSignal.AddOnce(this, &ConditionShowHiddenButtonModel::OnInvisibleModeChanged);
}
// The mode's new value isn't passed, so any change of it counts.
void ConditionShowHiddenButtonModel::OnInvisibleModeChanged() { Report(this, New<HiddenButtonShownCommand>()); }

void ConditionShowEpisodesModel::Init() {
    auto* quests = userData->questsHandler();
    if (!completed() && quests)
        quests->shown().showEpisodesSignal.Add(this, &ConditionShowEpisodesModel::OnEpisodesShow);
}
void ConditionShowEpisodesModel::OnEpisodesShow(const std::vector<int>* episodeIds) {
    const int wanted = staticModel->attribute().episode_id.value_or(0);
    // An id below 1, or none, accepts any showing, even with a null list. If 7 is wanted, {3, 7}
    // passes, while {3} and a null list are ignored and the wait goes on.
    if (wanted >= 1 && (!episodeIds || !std::ranges::count(*episodeIds, wanted))) return;
    Report(this, New<EpisodesWindowShowCommand>());
    // The subscription was made with Add, so it must be ended by hand once the right episode has
    // been shown.
    userData->questsHandler()->shown().showEpisodesSignal.Remove(this, &ConditionShowEpisodesModel::OnEpisodesShow);
}
