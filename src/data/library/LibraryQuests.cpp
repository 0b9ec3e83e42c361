/*
 * Loads dialogs, quests with their conditions, achievements and tutorial slides, and answers
 * questions about how quests follow one another. The load order matters: files come first, then
 * dialogs and conditions, then quests, then the child map, and last the achievements, whose chains
 * are walked through that map. Quests hold their parent's id, and InitQuestChildMap turns this
 * round so that chains can be followed downwards. Names and descriptions are filled in separately
 * by the Update methods from the stored aliases.
 */
#include "app/base/Translator.h"
#include "data/Tutorials.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/quests/Achievements.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "data/raw/Achievements.h"
#include "data/raw/Dialogs.h"
#include "foundation/Logger.h"

// Takes the list out of raw, so this works once for each load; a missing table gives no dialogs.
// Pointers from GetQuestDialogs lead into this vector, so quests must be built again whenever it
// is replaced.
void Library::InitDialogs(RawLibrary& raw) { _dialogs = std::move(raw.dialogs).value_or(std::vector<DialogData>()); }

void Library::InitDialogActors(RawLibrary& raw) {
    _dialogActors.clear();
    MakeEach(Need(raw.actors, "actors"), "[library] create actor {0} error. {1}",
             [this](auto& actor) { AddNew(_dialogActors, actor.id, actor, "actor"); });
}

void Library::InitQuestConditions(RawLibrary& raw) {
    questConditions.clear();
    if (!raw.quest_conditions) return;
    MakeEach(*raw.quest_conditions, "[library] create quest condition {0} error. {1}", [this](auto& record) {
        auto condition = QuestConditionData::Create(record);
        condition->iconUrl = GetFileUrl(condition->iconFileId);
        // Grouping by quest lets InitQuests fetch the conditions of a quest in one lookup.
        questConditions[condition->questId].push_back(condition);
    });
}

void Library::InitQuests(RawLibrary& raw) {
    _quests.clear();
    const auto make = [this](auto& record) {
        // A disabled quest is not stored, so later steps treat it as missing, including as a
        // parent or as the start of an achievement.
        if (record.enabled == 0) return;
        auto quest = New<QuestData>(record);
        // The argument is null for a quest without conditions, not an empty list.
        quest->SetConditions(GetConditions(quest->id));
        quest->iconUrl = GetFilePath(quest->iconFileId);
        quest->SetDialogs(GetQuestDialogs(quest->id));
        AddNew(_quests, quest->id, quest, "quest");
    };
    MakeEach(Need(raw.quests, "quests"), "[library] create quest {0} error. {1}", make, &Logger::LogWarn);
}

// Runs after all quests are loaded, because a child may come before its parent in the table.
void Library::InitQuestChildMap(RawLibrary&) {
    questChildren.clear();
    for (auto& [id, quest] : _quests)
        if (quest->parentId != 0 && _quests.contains(quest->parentId)) questChildren[quest->parentId].push_back(quest);
}

void Library::InitAchievements(RawLibrary& raw) {
    achievements.clear();
    if (!raw.achievements) return;
    MakeEach(*raw.achievements, "[library] create achievement {0} error. {1}", [this](auto& record) {
        auto achievement = New<AchievementData>(record);
        if (record.icon_file_id > 0) achievement->iconURL = GetFileUrl(record.icon_file_id);
        if (record.background_file_id > 0) achievement->imageURL = GetFileUrl(record.background_file_id);
        auto* start = record.start_quest_id > 0 ? GetQuest(record.start_quest_id) : nullptr;
        // An id of 0 or less ends here too, since an achievement cannot do without a start quest.
        if (!start) throw DataError("Start quest " + std::to_string(record.start_quest_id) + " not found");
        CreateQuestChain(start, achievement->questChain, QuestType::ACHIEVEMENT);
        // An achievement whose chain fails this check is dropped without a log entry.
        if (!achievement->CheckQuestChainLength()) return;
        if (achievement->isTimeLimited() && record.attributes) {
            auto& files = *record.attributes;
            // For a time-limited achievement with attributes both progress files are required,
            // while the background may be absent and is therefore looked up with Find.
            achievement->progressFillUrl = GetFileUrl(files.at("progress_fill_file_id"));
            achievement->progressBackgroundUrl = GetFileUrl(files.at("progress_background_file_id"));
            if (auto* background = files.Find("background_file_id"))
                achievement->backgroundFileUrl = GetFileUrl(*background);
        }
        achievements.push_back(achievement);
    });
    // The stable sort keeps achievements with the same index in the order they were added.
    std::ranges::stable_sort(achievements, {}, [](auto& achievement) { return achievement->index; });
}

void Library::InitSlides(RawLibrary& raw) {
    slides.clear();
    if (!raw.tutorial_slides) return;
    MakeEach(*raw.tutorial_slides, "[library] create tutorial slide {0} error. {1}",
             [this](auto& record) { AddNew(slides, record.id, New<TutorialSlideData>(record), "tutorial slide"); });
}

const std::vector<Ref<QuestConditionData>>* Library::GetConditions(int questId) const {
    return questConditions.Find(questId);
}

QuestData* Library::GetQuest(int id) const {
    auto* quest = _quests.Find(id);
    return quest ? quest->get() : nullptr;
}

// Returns a copy, so callers may change the list without touching the map. The quest must not be
// null.
std::vector<Ref<QuestData>> Library::GetQuestChildren(const QuestData* quest) const {
    auto* children = questChildren.Find(quest->id);
    return children ? *children : std::vector<Ref<QuestData>>();
}

// Follows the children of questType downwards and appends to chain, starting with the given quest,
// whose own type is not checked. Quest 1 with child 2 and grandchild 3 of that type gives 1, 2, 3.
// The chain must be a single line, so a loop or a second fitting child throws.
std::vector<Ref<QuestData>>& Library::CreateQuestChain(QuestData* quest, std::vector<Ref<QuestData>>& chain,
                                                       const std::string& questType) const {
    while (quest) {
        // Without this test, quests that are each other's parents would keep the loop running
        // forever.
        if (std::ranges::count(chain, quest, &Ref<QuestData>::get))
            throw DataError("Quest chain error. Quest " + std::to_string(quest->id) + " follows itself");
        chain.push_back(quest);
        QuestData* next = nullptr;
        for (auto& child : GetQuestChildren(quest)) {
            if (child->questType != questType) continue;
            if (next)
                throw DataError("Quest chain error. Quest " + std::to_string(quest->id) +
                                " has more then one child of type " + questType);
            // The raw pointer outlives the copied child list because _quests still holds the
            // quest.
            next = child;
        }
        quest = next;
    }
    return chain;
}

// Climbs from the quest to its parents and then reverses, so the oldest comes first. It stops at a
// missing or hidden quest: for 3 under 2 under a hidden 1 the result is 2, 3, and a hidden start
// gives an empty chain. A loop ends the climb here instead of throwing.
std::vector<Ref<QuestData>> Library::GetQuestChain(int questId) const {
    std::vector<Ref<QuestData>> chain;
    for (auto* quest = GetQuest(questId);
         quest && !quest->hidden && !std::ranges::count(chain, quest, &Ref<QuestData>::get);
         quest = GetQuest(quest->parentId))
        chain.push_back(quest);
    std::ranges::reverse(chain);
    return chain;
}

std::vector<const DialogData*> Library::GetQuestDialogs(int questId) const {
    std::vector<const DialogData*> found;
    for (auto& dialog : _dialogs)
        if (dialog.questId() == questId) found.push_back(&dialog);
    return found;
}

template<class F>
static const DialogData* FindDialog(const std::vector<DialogData>& dialogs, F fits) {
    // With several matches the first in table order wins.
    auto dialog = std::ranges::find_if(dialogs, fits);
    // The pointer leads into the dialog vector and lasts until InitDialogs replaces it.
    return dialog == dialogs.end() ? nullptr : &*dialog;
}

const DialogData* Library::GetDialog(int questId, const std::string& event) const {
    return FindDialog(_dialogs, [&](auto& dialog) { return dialog.questId() == questId && dialog.on_event == event; });
}
const DialogData* Library::GetDialogById(int id) const {
    return FindDialog(_dialogs, [&](auto& dialog) { return dialog.id == id; });
}
const DialogData* Library::GetOptionDialogById(int id) const {
    return FindDialog(_dialogs, [&](auto& dialog) { return dialog.id == id && dialog.on_event == QuestEvent::OPTION; });
}
const DialogData* Library::GetObjectDialog(int objectId) const {
    return FindDialog(_dialogs, [&](auto& dialog) { return dialog.objectId() == objectId; });
}
const DialogActorData* Library::GetDialogActorById(int id) const { return _dialogActors.Find(id); }

TutorialSlideData* Library::GetTutorialSlideData(int id) const {
    if (auto* slide = slides.Find(id)) return *slide;
    Logger::Log("[tutorial] Slide " + std::to_string(id) + " not found.");
    return nullptr;
}

void Library::UpdateQuestNames() {
    for (auto& [id, quest] : _quests) {
        quest->name = Translate(quest->alias);
        quest->description = Translate(quest->descriptionAlias);
    }
}

void Library::UpdateQuestConditionDescriptions() {
    for (auto& [id, conditions] : questConditions)
        for (auto& condition : conditions)
            condition->description =
                Translate(condition->descriptionAlias, {{"count", std::to_string(condition->capacity)}});
}

void Library::UpdateAchievementNames() {
    for (auto& achievement : achievements) achievement->name = Translate(achievement->alias);
}
