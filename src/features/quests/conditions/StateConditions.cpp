/*
 * Holds the behaviour of conditions that wait, have characters work, ask for an upgrade or let the
 * player decide. The wait owns a timer that follows the server's remaining time and is dropped
 * when its quest is done. The work condition links itself to a target object, and its helper and
 * its skip both depend on whether work is running there. The choice looks up an option by index
 * and attaches that option's costs to the command before sending it.
 */
#include "features/quests/conditions/StateConditions.h"
#include "app/base/IUserData.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ActionPoints.h"
#include "data/objects/ObjectUpgrades.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestSkipAction.h"
#include "features/quests/QuestTimers.h"
#include "features/quests/helpers/Helper.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"

static const ConditionModelKind stateConditionsTable[] = {
    {"TimeWait", MakeConditionModel<ConditionTimeWaitModel>},
    {"CharacterFakeWork", MakeConditionModel<ConditionCharacterFakeWorkModel>},
    {"ObjectHaveUpgraded", MakeConditionModel<ConditionObjectHaveUpgradedModel>},
    {"LevelGet", MakeConditionModel<ConditionLevelGetModel>},
    {"QueueFactorySlotBuy", MakeConditionModel<ConditionQueueFactorySlotBuyModel>},
    {"QuestChooseOption", MakeConditionModel<ConditionQuestChooseOptionModel>},
};

// Waiting

namespace {
// Skipping a wait differs from the plain skip only in the event that is logged.
class QuestTimeWaitSkipAction : public QuestSkipAction {
public:
    using QuestSkipAction::QuestSkipAction;

protected:
    void LogFbEvent() override { Analytics().SkipTimeWait(model->id(), confirmAmount()); }
};
}  // namespace

// The timer exists from construction on, so GetTimer() and skipPrice() have something to ask
// before the first record arrives.
ConditionTimeWaitModel::ConditionTimeWaitModel(QuestConditionData* staticModel, QuestData* questData,
                                               IUserData* userData)
    : QuestConditionModel(staticModel, questData, userData),
      timerBehavior(New<ConditionTimerBehavior>(this, userData->timerController())) {}

// A wait that is over has no time left either: it must not be told again.
// One that the server begins again, with its quest, needs its countdown again.
void ConditionTimeWaitModel::UpdateDomainProperties() {
    if (!timerBehavior && !completed()) timerBehavior = New<ConditionTimerBehavior>(this, userData->timerController());
    // A completed condition passes no time whatever the record holds; an open one with 30 left
    // passes 30. The null check covers a wait that was force-completed and is still completed.
    if (timerBehavior) timerBehavior->UpdateTime(completed() ? std::nullopt : std::optional(stateData->time_left));
}

void ConditionTimeWaitModel::ExecuteSkipAction() { New<QuestTimeWaitSkipAction>(this)->Execute(); }

void ConditionTimeWaitModel::ForceComplete() {
    QuestConditionModel::ForceComplete();
    // The member is emptied before Clear() runs, so whatever that call sets off already finds no
    // timer and a skip price of 0. A second ForceComplete() finds nothing to clear.
    if (auto behavior = std::exchange(timerBehavior, nullptr)) behavior->Clear();
}

// Working for a quest

namespace {
// Finds the objects that work for one condition, by comparing the condition id they carry. With
// several matches GetObject() takes the first in the order given, and with none it returns null.
class FakeWorkObjectStrategy : public IObjectStrategy<ObjectModel> {
public:
    explicit FakeWorkObjectStrategy(int conditionId) : conditionId(conditionId) {}
    ObjectModel* GetObject(const Objects& objects) const override {
        auto found = GetObjects(objects);
        return found.empty() ? nullptr : found.front().get();
    }
    Objects GetObjects(const Objects& objects) const override {
        Objects found;
        for (auto& object : objects)
            if (auto* target = As<IFakeWorkTarget>(object); target && target->conditionId() == conditionId)
                found.push_back(object);
        return found;
    }

private:
    const int conditionId;
};
}  // namespace

ConditionCharacterFakeWorkModel::ConditionCharacterFakeWorkModel(QuestConditionData* staticModel, QuestData* questData,
                                                                 IUserData* userData)
    : QuestConditionModel(staticModel, questData, userData) {
    for (auto& point : staticModel->attribute().action_points)
        _actionPoints.push_back(New<ActionPointData>(point.x, point.y, std::numeric_limits<int>::max(),
                                                     std::numeric_limits<int>::max(), point));
    // Work for this condition may already be running when the model is created, so its object is
    // searched for by id and linked here; SetFakeWorkObject() sets the link for work that starts
    // later. Without a location handler or a match the link stays null and isWorking() is false.
    auto* locations = userData->locationHandler();
    objectModel = locations
                      ? As<IFakeWorkTarget>(locations->GetObjectByStrategy(FakeWorkObjectStrategy(staticModel->id)))
                      : nullptr;
    if (objectModel) objectModel->SetCondition(this);
}
ConditionCharacterFakeWorkModel::~ConditionCharacterFakeWorkModel() = default;

bool ConditionCharacterFakeWorkModel::workerHide() const { return staticModel->attribute().worker_hide == 1; }
std::string ConditionCharacterFakeWorkModel::workerAnimation() const {
    auto& animation = staticModel->attribute().worker_animation;
    return animation.empty() ? "collect" : animation;
}
std::string ConditionCharacterFakeWorkModel::GetBusyStateDescription() const {
    auto& alias = staticModel->attribute().busy_state_alias;
    return Translate(alias.empty() ? "ui_condition_fake_work_active_descr" : alias);
}
std::string ConditionCharacterFakeWorkModel::GetStaticTime() const {
    return StringUtils::TimeInUSFormat(staticModel->attribute().time);
}
// A link alone proves nothing, since objectModel may still point to where the work ran before. The
// object itself must confirm that it is executing this condition's id.
bool ConditionCharacterFakeWorkModel::isWorking() const {
    return !completed() && objectModel && objectModel->IsConditionExecuted(id());
}

// The signal goes last, so that listeners asking isWorking() or isProcessing() see the new target
// and the outcome of Settle().
void ConditionCharacterFakeWorkModel::SetFakeWorkObject(IFakeWorkTarget* target) {
    objectModel = target;
    AbstractCommand::Settle(this);
    changeStateSignal.Invoke();
}

// The target is reset to null when no work is running, even if objectModel is still set, so the
// helper leads to starting the work and not to its former place. Helpers of other types are left
// alone.
void ConditionCharacterFakeWorkModel::PrepareHelper(Helper* helper) {
    IFakeWorkTarget* target = nullptr;
    if (isWorking()) target = objectModel;
    if (auto* way = As<IFakeWorkHelper>(helper)) way->SetTargetObject(target);
}

// canBeSkipped() is true during work even when the skip rate is 0, so running work has to go to
// the object's own speed-up. The plain skip is for work that isn't running.
void ConditionCharacterFakeWorkModel::ExecuteSkipAction() {
    if (isWorking()) objectModel->SpeedUp();
    else QuestConditionModel::ExecuteSkipAction();
}

// Having

int ConditionObjectHaveUpgradedModel::upgradeIndex() const {
    return staticModel->attribute().upgrade_index.value_or(0);
}
// Looks at the first object id alone, and a condition without an upgrade index asks for upgrade 0.
// No id, an unknown object or an upgrade it doesn't have all give false.
bool ConditionObjectHaveUpgradedModel::hasUpgrade() const {
    auto ids = staticModel->objectIds();
    auto* object = ids.empty() ? nullptr : Library::Instance().GetObjectData(ids.front());
    auto* upgrade = object ? object->GetUpgrade(upgradeIndex()) : nullptr;
    return upgrade && !upgrade->isBuildup();
}

// Deciding

ConditionQuestChooseOptionModel::ConditionQuestChooseOptionModel(QuestConditionData* staticModel, QuestData* questData,
                                                                 IUserData* userData)
    : QuestConditionModel(staticModel, questData, userData), options(staticModel->options()) {}
ConditionQuestChooseOptionModel::~ConditionQuestChooseOptionModel() = default;

int ConditionQuestChooseOptionModel::optionSlideId() const { return staticModel->attribute().slide_id; }
const DialogData* ConditionQuestChooseOptionModel::GetDialog() const { return staticModel->optionDialog(); }
void ConditionQuestChooseOptionModel::ShowDialog() {
    userData->uiModel()->ShowDialog(New<OptionDialogWindowModel>(GetDialog(), this, this));
}

// The index is the one stored in the option, not its position: if the options carry 3 and 1,
// GetOption(1) returns the second. The pointer leads into this model's constant list and is valid
// as long as the model lives.
const QuestChooseOption* ConditionQuestChooseOptionModel::GetOption(int index) const {
    auto found = std::ranges::find(options, index, &QuestChooseOption::index);
    return found == options.end() ? nullptr : &*found;
}

ConditionQuestChooseOptionModel::Costs ConditionQuestChooseOptionModel::CreateCostModels(
    const std::vector<CostData>& costs) const {
    return userData->resourcesHandler()->CreateCostModels(costs, "");
}
bool ConditionQuestChooseOptionModel::CheckCosts(const Costs& costs) const {
    return userData->resourcesHandler()->CheckCostModels(costs);
}
void ConditionQuestChooseOptionModel::ProcessNotEnoughResource(int optionIndex) const {
    if (auto* option = GetOption(optionIndex)) userData->resourcesHandler()->CheckCostsAndNotify(option->costs);
}

void ConditionQuestChooseOptionModel::ChooseOption(int optionIndex, std::function<void()> onComplete) {
    // A call that is turned away here drops onComplete without running it.
    if (isProcessing() || completed()) return;
    auto command = New<QuestChooseOptionCommand>(this, optionIndex, std::move(onComplete));
    // The costs must be attached before the command is sent, so that payment and choice belong to
    // the same command.
    if (auto* option = GetOption(optionIndex)) ResourcesHandler::Pay(command, CreateCostModels(option->costs));
    userData->SendCommand(command);
}

void ConditionQuestChooseOptionModel::LogDialogViewed() { Analytics().QuestDialogViewed(id()); }
void ConditionQuestChooseOptionModel::LogDialogReviewed() { Analytics().QuestDialogReview(id()); }
void ConditionQuestChooseOptionModel::LogDialogSkip() { Analytics().QuestDialogSkip(id()); }
