/*
 * Answers four handler interfaces with nothing: lookups give null or false, lists come back empty,
 * and requests to show or change something are dropped. Code written against the interfaces can
 * therefore run during a visit without asking where it is, as long as it accepts null and empty
 * results. What little state there is serves values that are set from outside or returned by
 * reference. The classes don't depend on one another.
 */
#pragma once
#include "features/economy/modifiers/IModifiersHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/social/GroupHandler.h"

// What a neighbour's objects find in place of the player's handlers: there is nothing to build, no quest and no perk.

class VisitedEntityWaresHandler : public Object, public IEntityWaresHandler {
public:
    int locationId() const override { return _locationId; }
    // The one thing kept here, because the location differs from visit to visit. It reads 0 until
    // it is set.
    void SetLocationId(int value) override { _locationId = value; }
    Categories GetCategories() const override { return {}; }
    void ShowWaresPanel(const Categories&, const std::vector<int>&, const Wares&, bool) override {}
    void ShowWaresStaticCategories(const std::vector<int>&, const Wares&, bool) override {}
    void ShowSocialWaresWindow(const Categories&, const std::vector<int>&, const Wares&, bool) override {}
    void ShowSocialWaresStaticCategories(const std::vector<int>&, const Wares&, bool) override {}
    // VisitHandler takes false as a refusal and tells the player that the gift isn't available.
    bool OnSocialBuildMenuRequest() override { return false; }
    void OnShowBuildPanelRequest() override {}
    void ShowCropPanel(ObjectModel*) override {}
    // Null, unlike the empty lists elsewhere in this class, so a caller has to check before using
    // it.
    const ObjectWares* GetObjectWares(int, const std::vector<int>&) override { return nullptr; }
    const CharacterWares* GetCharacterWares(int) const override { return nullptr; }
    Wares GetSpendWares(const std::vector<GameResource*>&) const override { return {}; }

private:
    int _locationId = 0;
};

class VisitQuestHandler : public Object, public IQuestsHandler {
public:
    // No id has a quest here. The lookups below agree with this: single quests are null and lists
    // of them are empty, whatever was added before.
    QuestModel* GetQuestModel(int) const override { return nullptr; }
    void RemoveQuest(int) override {}
    void AddQuestToDialogQueue(QuestModel*) override {}
    QuestConditionModel* GetConditionModel(int) const override { return nullptr; }
    void AddEpisodeToQuests(int) override {}
    void AddEpisodeQuestsToPanel(int) override {}
    void AddSeasonToQuests(int) override {}
    void RemoveSeasonFromQuests(int) override {}
    Quests GetNewSeasonQuests(int) const override { return {}; }
    Quests GetCompletedSeasonQuests(int) const override { return {}; }
    // The interface returns a reference, so a real object must stand behind it. It lives as long
    // as this handler, and what is written to it stays here.
    ShownToPlayer& shown() override { return _shown; }
    QuestsWatcher* questsWatcher() const override { return nullptr; }
    ShowObjectConditionHandler* showObjectConditionHandler() const override { return nullptr; }
    void PointToHUDButton() override {}
    Quests GetQuests() const override { return {}; }
    QuestModel* GetSeasonQuest(int, int) const override { return nullptr; }

private:
    ShownToPlayer _shown;
};

class VisitModifiersHandler : public Object, public IModifiersHandler {
public:
    // Refers to a member, since a reference to a temporary list would dangle after the return.
    const std::vector<Ref<ModifierModel>>& Modifiers() const override { return modifiers; }
    // Listeners can connect and disconnect as usual, but no method of this class raises either
    // signal.
    Signal<ModifierModel*>& AddModifierSignal() override { return addModifierSignal; }
    Signal<>& ModifiersInitSignal() override { return modifiersInitSignal; }
    // The records are ignored here and in Update, so the list stays empty and HasModifier can
    // answer false without looking.
    void Init(const Records<RawUserModifierData>&) override {}
    void Update(const Records<RawUserModifierData>&) override {}
    bool HasModifier(int) const override { return false; }
    bool HasModifier(const std::string&) const override { return false; }
    BaseModifierStrategy* GetStrategy(const std::string&) override { return nullptr; }
    std::vector<Ref<PerkGameResource>> GetModifierResourcesByType(const std::string&) const override { return {}; }

private:
    // Constant and never filled, which keeps it in step with the fixed answers above.
    const std::vector<Ref<ModifierModel>> modifiers;
    Signal<ModifierModel*> addModifierSignal;
    Signal<> modifiersInitSignal;
};

class VisitGroupHandler : public Object, public IGroupHandler {
public:
    Signal<>& groupHallConstructSignal() override { return _groupHallConstructSignal; }

    // Written from outside, and 0 until then.
    int groupId = 0;  // the neighbour's

private:
    Signal<> _groupHallConstructSignal;
};
