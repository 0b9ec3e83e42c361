/*
 * Lets the player pay to finish one quest condition. Price, icon and completion signal are read
 * from the condition at the moment they are asked for, so this class keeps no copy that could grow
 * stale. Confirming looks at the condition once more and buys only if it is still open.
 */
#include "features/quests/QuestSkipAction.h"
#include "app/base/Translator.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/map/QuestMapQuestModel.h"
#include "services/analytics/AnalyticsHandler.h"

QuestSkipAction::QuestSkipAction(QuestConditionModel* model) : model(model) {}
QuestSkipAction::~QuestSkipAction() = default;
int QuestSkipAction::confirmAmount() const { return model->skipPrice(); }

// The player may have been asked for longer than the condition took.
void QuestSkipAction::ConfirmAction() {
    // This path leaves out the base confirmation.
    if (model->completed()) model->Skip();  // says so
    else SpendPremiumAction::ConfirmAction();
}

// Its quest can't be done any more, or the condition is ending by itself.
bool QuestSkipAction::isOver() const {
    auto* quests = userData->questsHandler();
    // Without a handler or a quest, the condition's own two flags decide alone.
    QuestModel* quest = quests ? quests->GetQuestModel(model->questId()) : nullptr;
    // Null for a quest of another type, so isFailed() is asked only where it exists.
    auto* ofPhase = As<QuestMapQuestModel>(quest);
    return model->isOver() || model->isProcessing() || (quest && quest->isOver()) || (ofPhase && ofPhase->isFailed());
}

std::vector<std::string> QuestSkipAction::iconUrls() const { return {model->iconUrl()}; }
std::string QuestSkipAction::descriptionText() const { return Translate("ui_window_confirm_skip_quest"); }
Ref<AbstractCommand> QuestSkipAction::command() { return New<QuestConditionSkipCommand>(model); }
Signal<>* QuestSkipAction::skipCompleteSignal() { return &model->skipCompleteSignal; }
void QuestSkipAction::LogFbEvent() { Analytics().SkipCondition(model->id(), model->questType(), confirmAmount()); }
