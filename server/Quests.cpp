#include <set>
#include "server/Game.h"
#include "server/Rules.h"

// Quests: which are open, how far their conditions are, and what they give.

namespace {
template<class F> void EachCondition(Game& game, const std::string& type, F&& each) {
    for (int quest : game.Ids("quests")) {
        if (Text(*game.Look("quests", quest), "state") != "active") continue;
        for (auto& definition : game.Table("quest_conditions")) {
            if (Int(definition, "quest_id") != quest || (!type.empty() && Text(definition, "type") != type)) continue;
            const std::string key = std::to_string(Int(definition, "id"));
            auto* condition = Member(*game.Look("quests", quest), "conditions").Find(key);
            if (condition && !Int(*condition, "completed")) each(quest, definition, Int(Member(*condition, "state"), "progress"));
        }
    }
}

void SetProgress(Game& game, int id, const Value& definition, int progress) {
    Value& quest = game.Change("quests", id);
    Value& condition = quest["conditions"][std::to_string(Int(definition, "id"))];
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    const bool done = progress >= capacity;
    condition["state"]["capacity"] = capacity;
    condition["state"]["progress"] = std::clamp(progress, 0, capacity);
    condition["state"]["completed"] = done;
    condition["completed"] = done;
    auto& all = Map(quest, "conditions");
    if (std::all_of(all.begin(), all.end(), [](auto& each) { return Int(each.second, "completed"); })) quest["state"] = "completed";
}

bool Share(const Value::List& some, const Value::List& others) {
    return std::any_of(some.begin(), some.end(), [&](const Value& value) { return Contains(others, Int(value)); });
}

// A condition that names neither a thing nor a tag counts everything of its type.
bool Means(const Game& game, const Value& definition, std::string_view attribute, int id) {
    if (attribute.empty()) return true;
    const Value& wanted = Member(Member(definition, "attributes"), attribute);
    auto* list = wanted.As<Value::List>();
    auto& tags = List(definition, "tags");
    if (tags.empty() && (list ? list->empty() : !Int(wanted))) return true;
    if (list ? Contains(*list, id) : Int(wanted) == id) return true;
    const char* table = attribute.find("object") != attribute.npos ? "objects" : attribute.find("character") != attribute.npos ? "characters" : attribute.find("resource") != attribute.npos ? "resources" : "";
    auto* thing = game.TryFind(table, id);
    return thing && Share(tags, List(*thing, "tags"));
}
}

void Game::Happened(std::string_view condition, std::string_view attribute, int id, int count) {
    EachCondition(*this, std::string(condition), [&](int quest, const Value& definition, int progress) {
        if (Means(*this, definition, attribute, id)) SetProgress(*this, quest, definition, progress + count);
    });
}

void CountWhatIsThere(Game& game) {
    EachCondition(game, "", [&](int quest, const Value& definition, int progress) {
        const std::string type = Text(definition, "type");
        int there = 0;
        if (type == "level_get") {
            there = game.level() >= Int(definition, "level") ? Int(definition, "capacity", 1) : 0;
        } else if (type == "resource_have") {
            there = game.Amount(Int(Member(definition, "attributes"), "resource_id"));
        } else if (type == "object_have_placed" || type == "object_have_upgraded") {
            const int step = Int(Member(definition, "attributes"), "upgrade_index");
            for (auto& [id, object] : game.All("objects"))
                there += !Int(object, "is_not_placed") && Means(game, definition, "object_ids", Int(object, "object_id")) && (type == "object_have_placed" || Int(object, "upgrade_index") >= step);
        } else {
            return;
        }
        if (there != progress) SetProgress(game, quest, definition, there);
    });
}

static void Begin(Game& game, const Value& definition) {
    const int id = Int(definition, "id");
    Value quest, conditions;
    for (auto& condition : game.Table("quest_conditions"))
        if (Int(condition, "quest_id") == id) {
            const int key = Int(condition, "id");
            Value& entry = conditions[std::to_string(key)];
            entry["id"] = key;
            entry["completed"] = false;
            entry["state"]["capacity"] = std::max(1, Int(condition, "capacity", 1));
            entry["state"]["completed"] = false;
            entry["state"]["progress"] = 0;
        }
    if (conditions.isNone()) return;
    quest["id"] = id;
    quest["is_new"] = 1;
    quest["state"] = "active";
    quest["viewed_dialogs"] = Value::List();
    quest["conditions"] = std::move(conditions);
    game.Add("quests", std::move(quest));
}

void OpenQuests(Game& game) {
    for (auto& quest : game.Table("quests")) {
        const int parent = Int(quest, "parent_id");
        const bool timed = Int(quest, "event_id") || Int(quest, "season_id") || Int(quest, "episode_id");
        if (Text(quest, "type") != "quest" || Int(quest, "enabled") != 1 || timed || Int(quest, "level") > game.level()) continue;
        if (game.Look("quests", Int(quest, "id")) || Contains(List(game.state, "completed_quests"), Int(quest, "id"))) continue;
        if (!parent || Contains(List(game.state, "completed_quests"), parent)) Begin(game, quest);
    }
}

static void Take(Game& game, const Value& params) { game.Change("quests", Int(params, "quest_id"))["is_new"] = 0; }

static void GetRewards(Game& game, const Value& params) {
    const int id = Int(params, "quest_id");
    Value& quest = game.Change("quests", id);
    game.Need(Text(quest, "state") == "completed", "quest", "the quest isn't done, or its reward was taken");
    quest["state"] = "archived";
    game.Apply("quest_rewards", List(game.Find("quests", id), "rewards"));
    Value::List done = List(game.state, "completed_quests");
    done.push_back(id);
    game.state["completed_quests"] = std::move(done);
    game.Happened("quest_get_reward", "target_quest_id", id);
    game.Happened("quest_complete", "target_quest_id", id);
    OpenQuests(game);
}

static void SkipCondition(Game& game, const Value& params) {
    const int id = Int(params, "condition_id");
    const Value& definition = game.Find("quest_conditions", id);
    const int quest = Int(definition, "quest_id");
    auto* condition = Member(game.Change("quests", quest), "conditions").Find(std::to_string(id));
    const double rate = Real(Member(definition, "premium_skip_rate"));
    game.Need(condition && !Int(*condition, "completed") && rate > 0, "quest", "that can't be skipped");
    const int capacity = std::max(1, Int(definition, "capacity", 1));
    game.PayPremium(rate * (capacity - Int(Member(*condition, "state"), "progress")));
    SetProgress(game, quest, definition, capacity);
}

static void ViewDialog(Game& game, const Value& params) {
    if (!Int(params, "quest_id")) return;
    Value& quest = game.Change("quests", Int(params, "quest_id"));
    Value::List viewed = List(quest, "viewed_dialogs");
    const std::string event = Text(params, "event");
    if (std::none_of(viewed.begin(), viewed.end(), [&](const Value& seen) { return *seen.As<std::string>() == event; })) viewed.push_back(event);
    quest["viewed_dialogs"] = std::move(viewed);
}

std::vector<Command> QuestCommands() {
    std::vector<Command> commands{{"dialog-view", ViewDialog}, {"quest-get-rewards", GetRewards}, {"quest-skip-condition", SkipCondition, Refused::Error}, {"quest-take", Take},
        {"user/show-ware", [](Game& game, const Value& params) { game.Happened("show_ware", "ware_ids", Int(params, "ware_id")); }}};
    // What the player looked at, for the conditions that ask for it
    commands.push_back({"episode/show", [](Game& game, const Value&) { game.Happened("show_episode"); }});
    commands.push_back({"user/close-customization-window", [](Game& game, const Value&) { game.Happened("close_customization_window"); }});
    commands.push_back({"user/get-fullscreen", [](Game& game, const Value&) { game.Happened("get_fullscreen"); }});
    commands.push_back({"user/link-click", [](Game& game, const Value&) { game.Happened("link_click"); }});
    commands.push_back({"user/show-achievement", [](Game& game, const Value&) { game.Happened("show_achievement"); }});
    commands.push_back({"user/show-hidden-button", [](Game& game, const Value&) { game.Happened("show_hidden_button"); }});
    return commands;
}
