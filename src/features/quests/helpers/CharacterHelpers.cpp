#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/Library.h"
#include "data/Plans.h"
#include "data/Wares.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/objects/Farms.h"
#include "data/objects/Unlocks.h"
#include "features/actions/GoToActions.h"
#include "features/actions/WareActions.h"
#include "features/customization/AppearanceBehavior.h"
#include "features/customization/AppearanceModel.h"
#include "features/customization/CustomizationActions.h"
#include "features/production/FarmModel.h"
#include "features/production/PlanActions.h"
#include "features/quests/StateConditions.h"
#include "features/quests/helpers/FindObjectHelper.h"
#include "features/resources/ResourcesHandler.h"
#include "features/wares/CharacterWareModel.h"
#include "features/wares/EntityWaresHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/WorkersController.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectStrategies.h"

namespace {
using Merits = std::vector<int>;

// Which characters a condition means, and whether it wants all of them.
struct Wanted {
    std::vector<int> ids, tags;
    std::string compareMode = "any";
};

Wanted WantedBy(const QuestConditionData& condition) { return {condition.attribute().character_ids, condition.tags.value_or(std::vector<int>()), condition.compareMode()}; }

class FindObjectForCharacterHelper : public FindObjectHelper {
public:
    using Characters = ILocationHandler::Characters;
    FindObjectForCharacterHelper(Wanted wanted, std::vector<int> objectIds, const Tags& objectTags, IUserData* userData)
        : FindObjectHelper(std::move(objectIds), objectTags, userData), wanted(std::move(wanted)) {}

protected:
    Characters GetCharacters() const {  // of this location
        Characters found;
        for (auto& character : userData->locationHandler()->GetActiveLocationModel()->charactersHandler->GetLocationCharacters())
            if (character->IsSatisfactoryCharacter(wanted.ids, wanted.tags)) found.push_back(character);
        return found;
    }
    bool IsCharactersUnlocked(const Characters& characters) const {
        if (wanted.compareMode != "all") return !characters.empty();
        return std::ranges::all_of(wanted.ids, [&](int id) { return std::ranges::any_of(characters, [id](auto& one) { return one->libraryId() == id; }); });
    }
    bool IsCharactersOnTargetLocation(const Characters& characters, int locationId) const {
        auto there = [locationId](auto& one) { return one->locationId() == locationId; };
        return wanted.compareMode == "all" ? std::ranges::all_of(characters, there) : std::ranges::any_of(characters, there);
    }
    IAction* GetUnlockCharacterAction();
    IAction* GetSettleAction(int locationId);  // first they must live there

    const Wanted wanted;
};

// What brings a character: its house or its cage, or an invitation.
class CharacterUnlockHelper : public FindObjectForCharacterHelper {
public:
    CharacterUnlockHelper(Wanted wanted, IUserData* userData) : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData) {}
    void UpdateAction() override {
        FindObjectHelper::UpdateAction();
        if (!action && !isVisiting()) action = GetWareAction();
    }
    std::vector<int> GetObjectIds() override {
        std::vector<int> ids;
        for (int id : wanted.ids)
            if (auto* character = Library::Instance().GetCharacterData(id))
                for (auto* object : character->GetUnlockers()) ids.push_back(object->id);
        for (auto* object : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_CHARACTER_UNLOCK}))
            if (auto* unlock = As<CharacterUnlockAttributes>(object->GetAttributes()); unlock && std::ranges::count(wanted.ids, unlock->characterId) && !std::ranges::count(ids, object->id)) ids.push_back(object->id);
        return ids;
    }

protected:
    Merits GetMerits(ObjectModel* object) const override {
        if (object->isConstructed()) return {1};
        return {0, -object->CountBuildupsToConstruct()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel*) override { return {}; }

private:
    Ref<IAction> GetWareAction() {
        std::vector<int> wares, places;
        for (int id : wanted.ids) {
            auto* character = Library::Instance().GetCharacterData(id);
            if (!character) continue;
            if (!userData->locationHandler()->IsActiveLocation(character->locationId)) places.push_back(character->locationId);
            else for (auto* ware : character->GetWares()) wares.push_back(ware->id);
        }
        auto window = New<ShowWaresWindowAction>(userData, wares);
        return !wares.empty() && window->canExecute() ? Ref<IAction>(window.get()) : GetShowLocationsAction(places);
    }
};

IAction* FindObjectForCharacterHelper::GetUnlockCharacterAction() { return Ask(New<CharacterUnlockHelper>(wanted, userData)); }

// A house with room for them.
class CharacterSettleHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        targetCharacters = GetTargetCharacters();
        if (targetCharacters.empty() && (action = GetUnlockCharacterAction())) return;
        const auto ids = GetObjectIds();
        const Objects objects = GetObjects(ids);
        // Without room anywhere another house is needed.
        if (!HasSuitableObject(objects) && ((action = GetShowStorageAction(ids)) || (action = GetShowWaresAction(ids)) || (action = GetShowDefaultObjectAction(ids)))) return;
        if (IsCharactersUnlocked(wanted.compareMode == "all" ? characters : targetCharacters)) FindObjectHelper::UpdateAction();
        else action = GetUnlockCharacterAction();
    }
    std::vector<int> GetObjectIds() override {
        if (objectIds.empty())
            for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING})) objectIds.push_back(definition->id);
        return objectIds;
    }

protected:
    virtual bool HasSuitableObject(const Objects& objects) const {
        return std::ranges::any_of(objects, [](auto& object) { auto* home = As<DwellingModel>(object); return home && (home->hasFreeSlot() || home->HasUpgrade()); });
    }
    virtual Characters GetTargetCharacters() {
        const Objects homes = GetObjects(GetObjectIds());
        Characters unsettled = characters;
        std::erase_if(unsettled, [&](auto& one) { return std::ranges::any_of(homes, [&](auto& home) { return one->IsSettledInDwelling(home->instanceId()); }); });
        return unsettled;
    }
    Objects GetObjects(const std::vector<int>& ids) const override {
        Objects homes = userData->locationHandler()->GetObjectsByStrategy(ObjectStaticIdsStrategy(ids));
        if (std::ranges::any_of(characters, [](auto& one) { return one->canCrossLocationResettle(); })) return homes;
        std::erase_if(homes, [this](auto& home) { return std::ranges::none_of(characters, [&](auto& one) { return one->locationId() == home->locationId(); }); });
        return homes;
    }
    Merits GetMerits(ObjectModel* object) const override {
        auto* home = As<DwellingModel>(object);
        return {home && home->hasFreeSlot(), object->isConstructed(), object->isConstructed() ? 0 : -object->CountBuildupsToConstruct(), object->HasUpgrade()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        auto show = FindObjectHelper::GetShowObjectAction(object);
        std::vector<int> ids;
        for (auto& one : wanted.compareMode == "all" ? characters : targetCharacters) ids.push_back(one->instanceId());
        if (auto* window = As<ICharacterSettable>(show)) window->SetCharacterIds(ids);
        auto* home = As<DwellingModel>(object);
        if (auto* window = As<ShowUpgradableObjectWindowAction>(show); window && home && !home->hasFreeSlot()) window->SetShowUpgradeButton(true);
        return show;
    }

    Characters characters, targetCharacters;
};

IAction* FindObjectForCharacterHelper::GetSettleAction(int locationId) {
    std::vector<int> homes;
    for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_DWELLING}))
        if (definition->locationId == locationId) homes.push_back(definition->id);
    return Ask(New<CharacterSettleHelper>(Wanted{wanted.ids, wanted.tags}, homes, Tags(), userData));
}

// The house where one of them lives.
class CharacterEvictHelper : public CharacterSettleHelper {
public:
    using CharacterSettleHelper::CharacterSettleHelper;

protected:
    Characters GetTargetCharacters() override { return characters; }
    bool HasSuitableObject(const Objects& objects) const override { return !objects.empty(); }
    int PriorityFunction(ObjectModel* home1, ObjectModel* home2) const override {
        auto lived = [this](ObjectModel* home) { return std::ranges::any_of(characters, [=](auto& one) { return one->IsSettledInDwelling(home->instanceId()); }); };
        const int preferred = lived(home1) - lived(home2);
        return preferred ? preferred : CharacterSettleHelper::PriorityFunction(home1, home2);
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override { return FindObjectHelper::GetShowObjectAction(object); }
};

// Where they can work; first they must be there.
class CharacterStartWorkHelper : public FindObjectForCharacterHelper {
public:
    using FindObjectForCharacterHelper::FindObjectForCharacterHelper;
    void UpdateAction() override {
        characters = GetCharacters();
        const Objects candidates = GetObjects(GetObjectIds());
        if (candidates.empty() || isVisiting()) return FindObjectHelper::UpdateAction();
        auto here = std::ranges::find_if(candidates, [](auto& object) { return object->isOnActiveLocation(); });
        const int target = (here == candidates.end() ? candidates.back() : *here)->locationId();
        if (!IsCharactersUnlocked(characters)) return void(action = GetUnlockCharacterAction());
        if (IsCharactersOnTargetLocation(characters, target)) return FindObjectHelper::UpdateAction();
        action = GetSettleAction(target);
    }
    std::vector<int> GetObjectIds() override {
        if (!objectIds.empty()) return objectIds;
        std::vector<int> places, ids;
        bool cross = false;
        for (auto& one : characters) places.push_back(one->locationId()), cross |= one->canCrossLocationResettle();
        for (int id : characters.empty() ? wanted.ids : std::vector<int>())
            if (auto* one = Library::Instance().GetCharacterData(id)) places.push_back(one->locationId), cross |= one->canCrossLocationResettle();
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_FACTORY, ObjectType::TYPE_EXPLORING, ObjectType::TYPE_QUEUE_FACTORY, ObjectType::TYPE_LOCAL_WORKER_OBJECT})) {
            auto* own = As<LocalWorkerObjectData>(definition);  // one character's alone
            const bool theirs = !own || std::ranges::any_of(characters, [own](auto& one) { return one->instanceId() == own->characterId(); });
            if (theirs && (cross || std::ranges::count(places, definition->locationId))) ids.push_back(definition->id);
        }
        return ids;
    }

protected:
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        return {1, !object->isFull() && !object->isBusy(), !object->isBusy()};
    }
    Ref<IAction> GetShowObjectAction(ObjectModel* object) override {
        Ref<IAction> show = FindObjectHelper::GetShowObjectAction(object);
        std::vector<int> characterHelpersTable;
        for (auto& one : characters) characterHelpersTable.push_back(one->libraryId());
        if (auto* window = As<ICharacterSettable>(show)) window->SetLibCharacterIds(characterHelpersTable);
        return show;
    }

    Characters characters;
};

class CharacterFinishWorkHelper : public CharacterStartWorkHelper {
public:
    using CharacterStartWorkHelper::CharacterStartWorkHelper;

protected:
    Merits GetMerits(ObjectModel* object) const override {
        if (!object->isConstructed()) return {0};
        const auto workers = object->isBusy() ? object->GetWorkingCharacters() : Characters();
        return {1, std::ranges::any_of(workers, [this](auto& one) { return one->IsSatisfactoryCharacter(wanted.ids, wanted.tags); }), !object->isBusy()};
    }
};

class FactoryStartPlanHelper : public CharacterStartWorkHelper {
public:
    FactoryStartPlanHelper(int planId, Wanted wanted, std::vector<int> objectIds, IUserData* userData)
        : CharacterStartWorkHelper(std::move(wanted), std::move(objectIds), Tags(), userData), planId(planId) {}

protected:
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
class CharacterStartFakeWorkHelper : public FindObjectForCharacterHelper {
public:
    CharacterStartFakeWorkHelper(const QuestConditionData& condition, IUserData* userData)
        : FindObjectForCharacterHelper({condition.attribute().character_ids, condition.tags.value_or(std::vector<int>()), "all"}, condition.objectIds(), condition.tags, userData),
          conditionId(condition.id), workTime(static_cast<float>(condition.attribute().time)) {}
    std::string GetButtonLabel() const override { return Translate("ui_button_start_fake_work"); }
    void UpdateAction() override {
        action = nullptr;
        if (isVisiting()) return;
        characters = GetCharacters();
        if (characters.empty() || !std::ranges::all_of(characters, &CharacterModel::IsActiveStatus)) return Refuse("fake_work_inactive_character_popup");
        const Objects targets = GetObjects(GetObjectIds());
        for (auto& target : targets)
            if (auto* one = As<FakeWorkTargetModel>(target); one && one->IsConditionExecuted(conditionId)) return SetTargetObject(target);
        if (targets.empty()) return FindObjectHelper::UpdateAction();
        if (!userData->locationHandler()->workerController()->IsCharactersCanStartWork(characters, workTime, false))
            return Refuse("ui_notification_cant_start_fake_work");
        auto here = std::ranges::find_if(targets, [](auto& target) { return target->isOnActiveLocation(); });
        if (here == targets.end()) action = GetShowLocationsAction({targets.back()->locationId()});
        else if (!IsCharactersUnlocked(characters)) action = GetUnlockCharacterAction();
        else CheckWorkability((*here)->locationId());
    }

protected:
    Merits GetMerits(ObjectModel* object) const override {
        auto* target = As<FakeWorkTargetModel>(object);
        return {target && target->isConstructed() && !target->engaged()};
    }
    Ref<IAction> UpdateShowReadyObjectAction(ObjectModel* object) override {
        auto* target = As<FakeWorkTargetModel>(object);
        if (!target) return {};
        if (target->engaged()) return CloseWindowsAnd(GetShowOnMapAction(target));
        if (auto build = target->GetShowBuildWindowAction()) return CloseWindowsAnd(GetShowOnMapAction(target, false), build);
        auto start = target->GetStartWorkAction(GetUserCharacterIds(), conditionId);
        return start ? CloseWindowsAnd(start) : Ref<IAction>();
    }

private:
    void Refuse(const char* alias) { action = New<CustomAction>([ui = userData->uiModel(), alias] { ui->ShowErrorNotification(Translate(alias)); }); }
    void SetTargetObject(ObjectModel* target) {
        label = Translate("ui_button_show");
        action = target->isOnActiveLocation() ? CloseWindowsAnd(GetShowOnMapAction(target)) : GetShowLocationsAction({target->locationId()});
    }
    std::vector<int> GetUserCharacterIds() const {
        std::vector<int> ids;
        for (auto& one : characters) if (one->canWork()) ids.push_back(one->instanceId());
        return ids;
    }
    void CheckWorkability(int locationId) {
        const bool homeless = GetUserCharacterIds().empty() && std::ranges::any_of(characters, [](auto& one) { return one->isSettler() && !one->isSettled(); });
        if (homeless || !IsCharactersOnTargetLocation(characters, locationId)) return void(action = GetSettleAction(locationId));
        for (auto& one : characters) {
            if (!one->isWorking()) return FindObjectHelper::UpdateAction();
            if (one->workObject) action = CloseWindowsAnd(GetShowOnMapAction(one->workObject));
            else if (one->workArea) action = CloseWindowsAnd(New<ShowPointOnMap>(userData, one->workArea->GetHelperArrowPoint(userData->locationHandler())).get());
        }
        if (!action) FindObjectHelper::UpdateAction();
    }

    const int conditionId;
    const float workTime;
    Characters characters;
};

// The window of invitations.
class CharacterHireHelper : public Helper {
public:
    CharacterHireHelper(std::vector<int> characterIds, IUserData* userData) : Helper(userData), characterIds(std::move(characterIds)) {}
    void UpdateAction() override {
        action = nullptr;
        auto* handler = As<EntityWaresHandler>(userData->entityWaresHandler());
        if (isVisiting() || !handler) return;
        std::vector<int> ids, eventIds;
        for (int id : characterIds)
            if (auto* character = Library::Instance().GetCharacterData(id))
                for (auto* ware : character->GetWares()) ids.push_back(ware->id);
        std::vector<Ref<CharacterWareModel>> wares;
        for (auto& ware : handler->GetConcreteActiveWares(ids, false)) {
            if (auto* one = As<CharacterWareModel>(ware)) wares.emplace_back(one);
            if (As<EventRecruitWareModel>(ware)) eventIds.push_back(ware->libraryId());
        }
        if (!eventIds.empty()) action = New<ShowWaresWindowAction>(userData, eventIds).get();
        else if (!wares.empty()) action = New<ShowHireWindowAction>(userData, wares).get();
    }

private:
    const std::vector<int> characterIds;
};

// The wardrobe of the first of them whom the player has, with these looks pointed out.
class CharacterAppearanceHelper : public FindObjectForCharacterHelper {
public:
    CharacterAppearanceHelper(Wanted wanted, std::vector<int> appearanceIds, std::vector<int> outfitIds, IUserData* userData)
        : FindObjectForCharacterHelper(std::move(wanted), {}, Tags(), userData), appearanceIds(std::move(appearanceIds)), outfitIds(std::move(outfitIds)) {}
    void UpdateAction() override {
        for (int id : wanted.ids) {
            const Characters owned = userData->locationHandler()->GetCharactersByLibraryId(id);
            if (owned.empty()) continue;
            action = GetShowCharacterCustomizationWindowAction(owned.front());
            return;
        }
        action = GetUnlockCharacterAction();
    }

private:
    Ref<IAction> GetShowCharacterCustomizationWindowAction(CharacterModel* character) {
        auto* applied = character->appearanceBehavior->GetAppliedAppearance();
        if (applied && appearanceIds.empty() && outfitIds.empty()) outfitIds.push_back(applied->GetFreeOutfitId());
        return CloseWindowsAnd(New<ShowCharacterCustomizationWindowAction>(character, appearanceIds, outfitIds));
    }

    std::vector<int> appearanceIds, outfitIds;
};

Ref<Helper> ForLooks(const QuestConditionData& condition, IUserData* userData) {
    auto& about = condition.attribute();
    return New<CharacterAppearanceHelper>(WantedBy(condition), about.appearance_ids, about.outfit_ids, userData);
}

template<class H> Ref<Helper> ForCharacters(const QuestConditionData& condition, IUserData* userData) { return New<H>(WantedBy(condition), condition.objectIds(), condition.tags, userData); }

const ConditionHelper characterHelpersTable[] = {
    {"CharacterEvict", [](auto& condition, auto* userData) -> Ref<Helper> { return New<CharacterEvictHelper>(WantedBy(condition), std::vector<int>(), Tags(), userData); }},
    {"CharacterFakeWork", [](auto& condition, auto* userData) -> Ref<Helper> { return New<CharacterStartFakeWorkHelper>(condition, userData); }},
    {"CharacterFinishWork", ForCharacters<CharacterFinishWorkHelper>},
    {"CharacterHaveAppearance", ForLooks},
    {"CharacterHire", [](auto& condition, auto* userData) -> Ref<Helper> { return New<CharacterHireHelper>(condition.attribute().character_ids, userData); }},
    {"CharacterSetAppearance", ForLooks},
    {"CharacterSettle", ForCharacters<CharacterSettleHelper>},
    {"CharacterStartWork", ForCharacters<CharacterStartWorkHelper>},
    {"CharacterUnlock", [](auto& condition, auto* userData) -> Ref<Helper> { return New<CharacterUnlockHelper>(WantedBy(condition), userData); }},
    {"PlanStart", [](auto& condition, auto* userData) -> Ref<Helper> {
        auto& about = condition.attribute();
        if (about.character_ids.empty()) return CreatePlanStartHelper(userData, about.plan_id);
        std::vector<int> ids;
        for (auto* definition : Library::Instance().GetObjectsByTypes({ObjectType::TYPE_FACTORY, ObjectType::TYPE_QUEUE_FACTORY}))
            if (auto* farm = As<FarmObjectData>(definition); farm && std::ranges::any_of(farm->plans(), [&](auto& plan) { return plan->id == about.plan_id; })) ids.push_back(definition->id);
        return New<FactoryStartPlanHelper>(about.plan_id, Wanted{about.character_ids, about.character_tags, about.compareMode}, ids, userData);
    }},
    {"UnlockOutfit", ForLooks},
};
}
