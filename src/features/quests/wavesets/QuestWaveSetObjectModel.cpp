/*
 * Ties an object in the world to the wave set that runs: its look, its bubble and what a tap does.
 * After creation it listens to the handler's update signal, and each update redraws both the state
 * and the bubble. Both read the set through activeSet, which gives none during a visit to a
 * neighbour, so there the object shows its default look and no bubble. A tap goes another way,
 * through an action that asks the handler itself. The condition helper at the top leads the player
 * to this object from elsewhere.
 */
#include "features/quests/wavesets/QuestWaveSetObjectModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/objects/QuestSets.h"
#include "features/economy/resources/GameResource.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetModel.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/actions/ObjectActions.h"
#include "world/renderers/ObjectBubble.h"

namespace {
class ShowQuestWaveSetWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    // Whether a set runs is asked when the action is carried out, not when it is made, so a set
    // that ended in between gives the notice instead of the window.
    void ShowWindow() override {
        QuestWaveSetHandler* handler = userData->questWaveSetHandler();
        if (!handler) return;
        if (handler->IsActive()) handler->ShowQuestWaveSetWindow();
        else target->ShowObjectNotification(Translate("ui_quest_wave_set_not_running"));
    }
};

// Leads to the object of the set that runs.
class QuestWaveSetHelper : public Helper {
public:
    using Helper::Helper;
    void UpdateAction() override {
        const QuestWaveSetHandler* handler = userData->questWaveSetHandler();
        // With no set running, action stays as it was. The check must come first, since the next
        // step reads the active set's StaticData.
        if (!handler || !handler->IsActive()) return;
        action = Ask(
            New<FindObjectHelper>(std::vector{handler->ActiveQuestWaveSet()->StaticData->ObjectId}, Tags(), userData));
    }
};

// Built at static initialisation. It holds just the factory, and a helper is made each time the
// lambda is called.
const ConditionHelper helper("QuestWaveSetComplete",
                             [](auto&, auto* userData) -> Ref<Helper> { return New<QuestWaveSetHelper>(userData); });
}  // namespace

void QuestWaveSetObjectModel::AfterNew() {
    ObjectModel::AfterNew();
    // Without user data or a handler there is no subscription, and the object then doesn't follow
    // changes of the set.
    if (auto* handler = userData ? userData->questWaveSetHandler() : nullptr)
        handler->QuestWaveSetUpdatedSignal.Add(this, &QuestWaveSetObjectModel::UpdateGraphicState);
}

bool QuestWaveSetObjectModel::IsVisitingNeighbour() const {
    return userData->locationHandler() && userData->locationHandler()->isVisiting();
}

QuestWaveSetModel* QuestWaveSetObjectModel::activeSet() const {
    const QuestWaveSetHandler* handler = userData ? userData->questWaveSetHandler() : nullptr;
    // The handler is tested before the visit because IsVisitingNeighbour reads userData without a
    // check of its own. Callers must expect none.
    return handler && !IsVisitingNeighbour() ? handler->ActiveQuestWaveSet() : nullptr;
}

void QuestWaveSetObjectModel::UpdateGraphicState() {
    DispatchChangeStateSignal();
    UpdateBubble();
}

// The stage follows the player's balance of the point resource. With no set, or no stage for that
// balance, the default state of the static data is used.
GraphicStateData* QuestWaveSetObjectModel::GetConstructedState() {
    const QuestWaveSetModel* set = activeSet();
    GraphicStateData* grown =
        set ? StaticAs<QuestWaveSetObjectData>().GetStateForPoints(set->PointResource->amount()) : nullptr;
    return grown ? grown : staticModel->GetDefaultConstructedState();
}

Ref<IEntityAction> QuestWaveSetObjectModel::GetMainAction() {
    if (IsVisitingNeighbour()) return nullptr;
    return New<ShowQuestWaveSetWindowAction>(this, userData);
}

void QuestWaveSetObjectModel::AfterBuildCommandUpdate() {
    ObjectModel::AfterBuildCommandUpdate();
    Analytics().QuestWaveSetObjectPlaced(libraryId());
}

void QuestWaveSetObjectModel::UpdateConstructedBubbleState() {
    const QuestWaveSetModel* set = activeSet();
    // A reward to take, a new wave or an open quest is enough to call for the player.
    if (set && (set->HasMilestoneReward || set->HasNewWave || set->HasAvailableQuests())) ShowBubble();
    else HideBubble();
}

void QuestWaveSetObjectModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    const QuestWaveSetModel* set = activeSet();
    // A waiting milestone reward outranks the other reasons, so its loot box hides the exclamation
    // mark. A bubble of another kind has no icon to set and is left alone.
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(set && set->HasMilestoneReward ? icons.IconLootBox : icons.IconExclamationBlue);
}
