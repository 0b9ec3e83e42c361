/*
 * Holds the running state of one quest condition: its progress, completion, skip price and helper.
 * CreateConditionModel picks the class by kind from a registry that static tables fill at startup.
 * Server records enter through Update, which stores the state first and then raises the signals;
 * ForceComplete sets the same state locally. Skipping and helping are handed to QuestSkipAction
 * and the condition's helper.
 */
#include "features/quests/conditions/QuestConditionModel.h"
#include <cmath>
#include <fmt/format.h>
#include <map>
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "engine/core/AddOnce.h"
#include "features/quests/QuestSkipAction.h"
#include "features/quests/helpers/Helper.h"
#include "foundation/Action.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"

// A static inside a function exists from its first use, so tables in other source files can
// register in whatever order they are initialised.
static std::map<std::string, ConditionModelKind::Maker>& Makers() {
    static std::map<std::string, ConditionModelKind::Maker> makers;
    return makers;
}
ConditionModelKind::ConditionModelKind(const char* kind, Maker make) { AddOnce(Makers(), kind, make); }

Ref<QuestConditionModel> QuestConditionData::CreateConditionModel(IUserData* userData, QuestData* quest) {
    // A kind without an entry isn't an error: it gets the plain model, which still tracks
    // progress.
    auto maker = Makers().find(kind);
    return maker == Makers().end() ? New<QuestConditionModel>(this, quest, userData)
                                   : maker->second(this, quest, userData);
}

QuestConditionModel::QuestConditionModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData)
    : staticModel(staticModel), questData(questData), userData(userData), _capacity(staticModel->capacity) {}
QuestConditionModel::~QuestConditionModel() = default;

// A helper that can't be created costs only the help. The pointer stays empty, so CanHelp says no,
// Help does nothing and the label is empty.
void QuestConditionModel::AfterNew() {
    try {
        conditionHelper = staticModel->CreateHelper(userData);
    } catch (const std::exception& failure) {
        Logger::LogError("[quests] create helper for condition [" + staticModel->type + "] error. " + failure.what());
    }
}

int QuestConditionModel::id() const { return staticModel->id; }
int QuestConditionModel::questId() const { return staticModel->questId; }
const std::string& QuestConditionModel::questType() const { return questData->questType; }
const std::string& QuestConditionModel::iconUrl() const { return staticModel->iconUrl; }
float QuestConditionModel::premiumSkipRate() const { return staticModel->premiumSkipRate; }

std::string QuestConditionModel::GetDescription() const {
    auto* preferences = userData->userPreferences();
    if (!preferences || !preferences->developerTipsVisible()) return staticModel->description;
    return fmt::format("{} id:{}:{}:skip:{}\ntags:[{}], {}", staticModel->description, id(), staticModel->type,
                       premiumSkipRate(), staticModel->GetTags(), staticModel->GetAttributesJSON());
}

// The state is null until the first Update or ForceComplete, so the static model has to cope with
// that.
int QuestConditionModel::GetProgress() const { return staticModel->GetProgress(stateData.get()); }
std::string QuestConditionModel::GetProgressText() const { return fmt::format("{}/{}", GetProgress(), _capacity); }
std::string QuestConditionModel::GetProgressTextAbbreviated() const {
    return TextUtils::AbbreviateNumber(GetProgress()) + "/" + TextUtils::AbbreviateNumber(_capacity);
}

// Replies

void QuestConditionModel::Update(const RawUserQuestCondition& data) {
    // Checked before anything changes, so a refused record leaves the model as it was.
    if (!data.state) throw std::invalid_argument("State data must be not null");
    stateData = std::make_unique<RawUserQuestConditionState>(*data.state);
    AbstractCommand::Settle(this);
    // A capacity of 0 means that the record brings none. With 5 from the definition, a record with
    // 0 keeps 5 and one with 8 makes it 8.
    if (data.state->capacity != 0) _capacity = data.state->capacity;
    // Comes after the state and capacity, because listeners to the completion may read the
    // progress right away.
    SetCompleted(data.completed);
    UpdateDomainProperties();
    changeStateSignal.Invoke();
}

void QuestConditionModel::SetCompleted(bool value) {
    // Repeated records with the same flag stop here, so the completion is announced once and Init
    // isn't run twice.
    if (_completed == value) return;
    SetCompletedFlag(value);
    if (value) completeConditionSignal.Invoke();
    else Init();  // its quest has come round again
}

// Fills the progress up without a server record. It sets the flag directly, so neither
// completeConditionSignal nor changeStateSignal is raised here.
void QuestConditionModel::ForceComplete() {
    AbstractCommand::Settle(this);
    if (!_completed) SetCompletedFlag(true);
    // A condition that never had a record gets an empty state, so that there is somewhere to put
    // the progress.
    if (!stateData) stateData = std::make_unique<RawUserQuestConditionState>();
    stateData->progress = _capacity;
    if (staticModel->GetStateType() == QuestConditionState::COMPLETED) stateData->completed = _capacity != 0;
}

void QuestConditionModel::UpdateWaiting() {
    if (!isProcessing()) changeStateSignal.Invoke();
}

void QuestConditionModel::Dispose() {
    _isGone = true;
    changeStateSignal.RemoveAll();
    completeConditionSignal.Dispose();
    skipCompleteSignal.Dispose();
    // Forgets the remembered items without destroying them.
    achievementItem = quickAccessItem = nullptr;
}

// Buying it

int QuestConditionModel::skipPrice() const {
    // A price of 0 stands for nothing to buy: done, not skippable, or no progress left.
    if (_completed || !canBeSkipped() || GetProgressLeft() < 1) return 0;
    // The rate is per missing step: 0.5 with 3 steps left gives 1.5, which is then converted by
    // the exchange config or, without one, rounded.
    const float price = premiumSkipRate() * static_cast<float>(GetProgressLeft());
    const GameConfig* config = Library::Instance().config.get();
    if (config && config->HasPremiumResourceExchangeConfig())
        return config->CalculateAdaptivePremiumAmountForQuestCondition(price);
    return static_cast<int>(GameConfig::RoundPrice(price));
}

void QuestConditionModel::Skip() {
    // Tested first, so a second press during a running command does nothing, not even show the
    // notification.
    if (isProcessing()) return;
    if (_completed) return ShowAlreadyCompletedNotification();
    ExecuteSkipAction();
}

void QuestConditionModel::ExecuteSkipAction() { New<QuestSkipAction>(this)->Execute(); }

void QuestConditionModel::ShowAlreadyCompletedNotification() const {
    if (auto* ui = userData->uiModel())
        ui->ShowErrorNotification(Translate("ui_notification_condition_already_completed"));
}

// The way there

void QuestConditionModel::UpdateHelperAction() {
    if (_completed) return;
    try {
        if (!conditionHelper) return;
        // The helper must be prepared before UpdateAction works out its action. A failure in
        // either step is logged and goes no further.
        PrepareHelper(conditionHelper);
        conditionHelper->UpdateAction();
    } catch (const std::exception& failure) {
        Logger::LogError(fmt::format("[condition helper] update error. Condition id={}, condition type= {}.Error: {}",
                                     id(), staticModel->type, failure.what()));
    }
}

bool QuestConditionModel::CanHelp() { return conditionHelper && conditionHelper->GetAction(); }
void QuestConditionModel::Help() {
    if (conditionHelper) conditionHelper->UpdateAndExecute();
}
std::string QuestConditionModel::GetHelpButtonLabel() const {
    return conditionHelper ? conditionHelper->GetLabel() : "";
}
