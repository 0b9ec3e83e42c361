/*
 * Leads to objects where characters work: to start or finish work, to start a certain plan, or to
 * do work that exists for a quest. CharacterStartWorkHelper makes sure that the characters are
 * present and live on the workplace's location before FindObjectHelper picks the object, and its
 * subclasses change the ranking or the window. CharacterStartFakeWorkHelper has a sequence of its
 * own, which can also end in an error message or at work already running. In both, characters must
 * be read before the objects are looked up or a window is prepared.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/library/Library.h"
#include "data/objects/Farms.h"
#include "features/hud/actions/GoToActions.h"
#include "features/production/FarmModel.h"
#include "features/production/PlanActions.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/helpers/FindObjectForCharacterHelper.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/FakeWorkTargetModel.h"

namespace {
// Where they can work; first they must be there.
class CharacterStartWorkHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    // Each branch sets action, so it needs no reset. With no workplace found, the inherited search
    // goes on to the storage and the wares.
    void UpdateAction() override {
        characters = GetCharacters();
        const Objects candidates = GetObjects(GetObjectIds());
        if (candidates.empty() || isVisiting()) return FindObjectHelper::UpdateAction();
        auto here = std::ranges::find_if(candidates, [](auto& object) { return object->isOnActiveLocation(); });
        // A workplace on the active location decides; otherwise the last in the list does.
        // Workplaces on locations 2 and 3, seen from location 1, give 3.
        const int target = (here == candidates.end() ? candidates.back() : *here)->locationId();
        // Presence is tested first because in mode "all" the location test holds for an empty
        // list.
        if (!IsCharactersUnlocked(characters)) action = GetUnlockCharacterAction();
        else if (IsCharactersOnTargetLocation(characters, target)) FindObjectHelper::UpdateAction();
        else action = GetSettleAction(target);
    }
    // The result isn't stored in objectIds, because it depends on the characters found this time.
    // Ids given to the constructor win.
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        std::vector<int> places, ids;
        bool cross = false;
        for (auto& one : characters) {
            places.push_back(one->locationId());
            // One character who can resettle across locations opens the workplaces of every
            // location.
            cross |= one->canCrossLocationResettle();
        }
        // When no character is present, the library data of the wanted ids supply the places.
        // Otherwise this loop runs over an empty list.
        for (int id : characters.empty() ? wanted.ids : std::vector<int>()) {
            auto* one = Library::Instance().GetCharacterData(id);
            if (!one) continue;
            places.push_back(one->locationId);
            cross |= one->canCrossLocationResettle();
        }
        const auto workplaces = Library::Instance().GetObjectsByTypes(
            {ObjectType::TYPE_FACTORY, ObjectType::TYPE_EXPLORING, ObjectType::TYPE_QUEUE_FACTORY,
             ObjectType::TYPE_LOCAL_WORKER_OBJECT});
        for (auto* definition : workplaces) {
            auto* own = As<LocalWorkerObjectData>(definition);  // one character's alone
            // The owner is matched by instance id, so with no character present these personal
            // objects drop out.
            const bool theirs = !own || std::ranges::any_of(characters, [own](auto& one) {
                return one->instanceId() == own->characterId();
            });
            if (theirs && (cross || std::ranges::count(places, definition->locationId))) ids.push_back(definition->id);
        }
        return ids;
    }

protected:
    // Neither full nor busy gives {1, 1, 1}, full but not busy {1, 0, 1}, busy {1, 0, 0}, and
    // unbuilt {0} comes last.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, !object->isFull() && !object->isBusy(), !object->isBusy()};
    }
    // Library ids go to the window here, whereas settling passes instance ids.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> show = GetBuildOrMainAction(object);
        std::vector<int> kinds;
        for (auto& one : characters) kinds.push_back(one->libraryId());
        if (auto* window = As<ICharacterSettable>(show)) window->SetLibCharacterIds(kinds);
        return show;
    }

    Characters characters;
};

// Uses the same path as starting work, but ranks highest the place where a wanted character is
// already at work.
class CharacterFinishWorkHelper : public CharacterStartWorkHelper {
public:
    using CharacterStartWorkHelper::CharacterStartWorkHelper;

protected:
    // Busy with a wanted character gives {1, 1, 0}, idle {1, 0, 1}, busy with others {1, 0, 0}.
    // The middle value therefore outweighs being idle.
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        const auto workers = object->isBusy() ? object->GetWorkingCharacters() : Characters();
        return {1,
                std::ranges::any_of(
                    workers, [this](auto& one) { return one->IsSatisfactoryCharacter(wanted.ids, wanted.tags); }),
                !object->isBusy()};
    }
};

// Leads to a farm and preselects one plan in its window. The object ids come from ForPlan, which
// keeps the factories that offer the plan.
class FactoryStartPlanHelper : public CharacterStartWorkHelper {
public:
    FactoryStartPlanHelper(int planId, Wanted wanted, std::vector<int> objectIds, IUserData* userData)
        : CharacterStartWorkHelper(std::move(wanted), std::move(objectIds), Tags(), userData), planId(planId) {}

protected:
    // Anything but a farm's own window is dropped, a build window included, and the object is then
    // just shown on the map. If no plan model matches, the window opens without a target plan.
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> show = CharacterStartWorkHelper::GetShowObjectAction(object);
        auto* window = As<FarmShowWindowAction>(show);
        auto* farm = As<FarmModel>(object);
        if (!window || !farm) return {};
        for (auto& plan : farm->GetPlanModels())
            if (plan->libraryId() == planId) window->SetTargetPlan(plan);
        return show;
    }

private:
    const int planId;
};

// An object that characters work at for the quest alone. They start at once, if they can.
class CharacterStartFakeWorkHelper : public FindObjectForCharacterHelper, public IFakeWorkHelper {
public:
    // The mode is fixed to "all", so every wanted id has to be present before the work can start.
    CharacterStartFakeWorkHelper(const QuestConditionData& condition, IUserData* userData)
        : FindObjectForCharacterHelper(
              {condition.attribute().character_ids, condition.tags.value_or(std::vector<int>()), "all"},
              condition.objectIds(), condition.tags, userData),
          conditionId(condition.id),
          workTime(static_cast<float>(condition.attribute().time)) {}
    std::string GetButtonLabel() const override {
        return Translate(targetObject ? "ui_button_show" : "ui_button_start_fake_work");
    }
    // The label is a stored copy that depends on targetObject, so it has to be refreshed with it.
    void SetTargetObject(IFakeWorkTarget* target) override {
        targetObject = As<FakeWorkTargetModel>(target);
        label = GetButtonLabel();
    }
    // The checks run from the characters to the target: active status, work already running, a
    // target to use, ability to start, and last the location. Each one that fails or settles the
    // matter returns at once.
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        // The test for an empty list is needed, since all_of is true for one.
        if (characters.empty() || !std::ranges::all_of(characters, &CharacterModel::IsActiveStatus))
            return Refuse("fake_work_inactive_character_popup");
        // Work that already runs is just shown; the start checks below no longer matter.
        if (targetObject) {
            action = GetShowTargetObjectAction();
            return;
        }
        const Objects targets = GetObjects(GetObjectIds());
        if (targets.empty()) return FindObjectHelper::UpdateAction();
        if (!userData->locationHandler()->workerController()->IsCharactersCanStartWork(characters, workTime, false))
            return Refuse("ui_notification_cant_start_fake_work");
        auto here = std::ranges::find_if(targets, [](auto& target) { return target->isOnActiveLocation(); });
        // With no target here, the player is sent to the location of the last one in the list.
        if (here == targets.end()) action = GetShowLocationsAction({targets.back()->locationId()});
        else if (!IsCharactersUnlocked(characters)) action = GetUnlockCharacterAction();
        else CheckWorkability((*here)->locationId());
    }

protected:
    // A single flag: built and free is 1, everything else 0, so distance decides among equals.
    Merits GetMerits(ObjectModel* object) const override {
        auto* target = As<FakeWorkTargetModel>(object);
        return {target && target->isConstructed() && !target->engaged()};
    }
    // An engaged target is only shown, an unbuilt one opens its build window without the arrow,
    // and a free one starts the work. If no start action comes back, the result is empty.
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        auto* target = As<FakeWorkTargetModel>(object);
        if (!target) return {};
        if (target->engaged()) return CloseWindowsAnd(GetShowOnMapAction(target));
        if (auto build = target->GetShowBuildWindowAction())
            return CloseWindowsAnd(GetShowOnMapAction(target, false), build);
        auto start = target->GetStartWorkAction(GetUserCharacterIds(), conditionId);
        return start ? CloseWindowsAnd(start) : Ref<IAction>();
    }

private:
    // The message appears when the action is executed, not while it is being worked out. The
    // lambda keeps the bare pointer, so alias must outlive it, as a string literal does.
    void Refuse(const char* alias) {
        action = New<CustomAction>([ui = userData->uiModel(), alias] { ui->ShowErrorNotification(Translate(alias)); });
    }
    Ref<IAction> GetShowTargetObjectAction() {
        if (targetObject->isOnActiveLocation()) return CloseWindowsAnd(GetShowOnMapAction(targetObject));
        return GetShowLocationsAction({targetObject->locationId()});
    }
    // Those who can't work at the moment are left out, so the list may be empty although
    // characters isn't.
    std::vector<int> GetUserCharacterIds() const {
        std::vector<int> ids;
        for (auto& one : characters)
            if (one->canWork()) ids.push_back(one->instanceId());
        return ids;
    }
    // Settling comes first if nobody can work and some settler has no home, or if the characters
    // aren't on the target's location.
    void CheckWorkability(int locationId) {
        const bool homeless = GetUserCharacterIds().empty() && std::ranges::any_of(characters, [](auto& one) {
                                  return one->isSettler() && !one->isSettled();
                              });
        if (homeless || !IsCharactersOnTargetLocation(characters, locationId)) {
            action = GetSettleAction(locationId);
            return;
        }
        // One idle character is enough to go on to the target itself. Only if all are working does
        // the action point to their work, and the last one with a work object or area decides.
        for (auto& one : characters) {
            if (!one->isWorking()) return FindObjectHelper::UpdateAction();
            if (one->workObject) action = CloseWindowsAnd(GetShowOnMapAction(one->workObject));
            else if (one->workArea)
                action = CloseWindowsAnd(
                    New<ShowPointOnMap>(userData, one->workArea->GetHelperArrowPoint(userData->locationHandler()))
                        .get());
        }
        // UpdateAction cleared action before, so empty here means that no working character had a
        // place to show.
        if (!action) FindObjectHelper::UpdateAction();
    }

    const int conditionId;
    const float workTime;
    Characters characters;
    Weak<FakeWorkTargetModel> targetObject;  // where the work runs
};

// Without character ids the plain plan helper takes over, even if the condition has character
// tags. Otherwise the factories whose farm data list the plan become the candidates.
Ref<Helper> ForPlan(const QuestConditionData& condition, IUserData* userData) {
    auto& about = condition.attribute();
    if (about.character_ids.empty()) return CreatePlanStartHelper(userData, about.plan_id);
    std::vector<int> ids;
    auto isWanted = [&](auto& plan) { return plan->id == about.plan_id; };
    for (auto* one : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY}))
        if (auto* farm = As<FarmObjectData>(one); farm && std::ranges::any_of(farm->plans(), isWanted))
            ids.push_back(one->id);
    Wanted wanted{about.character_ids, about.character_tags};
    // An empty mode must not overwrite the default "any", because the checks fail for a mode they
    // don't know.
    if (!about.compareMode.empty()) wanted.compareMode = about.compareMode;
    return New<FactoryStartPlanHelper>(about.plan_id, wanted, ids, userData);
}

// Finishing work uses AnyOf and so stays at "any", while starting work follows the condition's own
// compare mode.
const ConditionHelper workKinds[] = {
    {"CharacterFakeWork", ForCondition<CharacterStartFakeWorkHelper>},
    {"CharacterFinishWork", ForCharactersAt<CharacterFinishWorkHelper, AnyOf>},
    {"CharacterStartWork", ForCharactersAt<CharacterStartWorkHelper, WantedBy>},
    {"PlanStart", ForPlan},
};
}  // namespace
