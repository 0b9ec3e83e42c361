/*
 * Plays one quest for each condition in a table read from a text file, all in a single run of the
 * game. The same rows serve twice: WorldChanges turns them into the library's quests, and the test
 * then walks them in order, finding each quest by its id. After the first, a quest names the one
 * before it as its parent, so a row is finished and its rewards collected before the next is
 * played. Take knows a few words of a row's steps itself and hands the rest to Do.
 */
#include <fmt/format.h>
#include <set>
#include <sstream>
#include "app/shell/UserData.h"
#include "engine/platform/Files.h"
#include "engine/scene/World.h"
#include "features/quests/QuestModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/book/QuestConditionItems.h"
#include "server/Json.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
// Its world has one long line of quests, a kind of condition each, and a player who is far enough for all of them.
class ConditionKindsTest : public WholeGame {
protected:
    struct Row {
        int quest = 0;
        std::string type;
        Value condition;
        bool isMetAtOnce = false;
        std::vector<std::string> steps;
    };

    static const std::vector<Row>& Rows() {
        // Read once and kept, so the world and the test see the same ids and references to rows
        // stay good.
        static const std::vector<Row> rows = ReadRows();
        return rows;
    }

    std::string WorldChanges() const override {
        Value world = FromJson<Value>(Files::Read("tests/features/condition-kinds.json"));
        Value::List quests = List(world["library"], "quests"), conditions, done;
        // Adds a quest and its only condition under one id. The alias is also the key of the text,
        // so both show the row's type as their words, which Play compares with the drawn
        // description.
        auto add = [&](int id, int parent, const std::string& name, Value condition) {
            const std::string alias = fmt::format("kind_{}", id);
            world["texts"]["en"][alias] = name;
            quests.push_back(FromJson<Value>(fmt::format(R"({{"id": {0}, "parent_id": {1}, "type": "quest",
                "enabled": 1, "alias": "{2}", "description_alias": "{2}", "icon_file_id": 2001}})",
                                                         id, parent, alias)));
            condition["id"] = id;
            condition["quest_id"] = id;
            condition["capacity"] = Int(condition, "capacity", 1);
            condition["description_alias"] = alias;
            condition["icon_file_id"] = 2001;
            conditions.push_back(std::move(condition));
        };
        for (auto& row : Rows()) add(row.quest, row.quest == firstQuest ? 0 : row.quest - 1, row.type, row.condition);
        const Value skippable = FromJson<Value>(R"({"type": "user_group_join", "premium_skip_rate": 1})");
        for (int id : {66901, 66902, 66903}) add(id, 0, fmt::format("Beside {}", id), skippable);
        for (auto& quest : List(SampleWorld().library, "quests"))
            if (Text(quest, "type") == "quest") done.emplace_back(Int(quest, "id"));
        world["library"]["quests"] = std::move(quests);
        world["library"]["quest_conditions"] = std::move(conditions);
        world["player"]["completed_quests"] = std::move(done);
        return world.ToJson();
    }

    void Play(const Row& row) {
        quest = hub().questsHandler()->GetQuestModel(row.quest);
        ASSERT_TRUE(quest);
        Do("wait 0.2");
        EXPECT_EQ(quest->isCompleted(), row.isMetAtOnce);
        ShowInBook();
        // An arrow left from before would satisfy the later step, so there must be none yet.
        if (std::ranges::count(row.steps, R"(leads "TipArrow")")) Do("miss TipArrow");
        Keep(fmt::format("book-{}", row.type));
        ASSERT_TRUE(FindItem()) << "it isn't drawn";
        EXPECT_EQ(FindItem()->GetDescription(), row.type);
        for (auto& step : row.steps) Take(step, row);
        Do("wait 0.5");
        quest = hub().questsHandler()->GetQuestModel(row.quest);  // the game may have started again
        EXPECT_FALSE(quest->isActive()) << "it isn't counted";
        // Skipped by force after a failure, since the next quest has this one as its parent.
        if (quest->isActive()) Do(fmt::format(R"(send developer/quest-skip {{"quest_id": {}}})", row.quest));
        CloseAll();
        Do(fmt::format(R"(send quest-get-rewards {{"quest_id": {}}})", row.quest));
    }

private:
    static constexpr int firstQuest = 66500;

    static std::vector<Row> ReadRows() {
        std::vector<Row> rows;
        std::istringstream lines(Files::Read("tests/features/condition-kinds.txt"));
        for (std::string line; std::getline(lines, line);) {
            if (line.empty() || line.starts_with('#')) continue;
            // Steps belong to the header above them, so the first line that isn't blank or a note
            // must be a header.
            if (!line.starts_with("kind ") && !line.starts_with("already ")) {
                rows.back().steps.push_back(line);
                continue;
            }
            // In "kind object_move {}" the type starts at 5 and the record at 16, so the type is
            // the 11 characters between; the blank left in front of the record is only whitespace
            // to JSON.
            const size_t type = line.find(' ') + 1, record = line.find(' ', type);
            Row& row = rows.emplace_back();
            row.quest = firstQuest + static_cast<int>(rows.size()) - 1;
            row.type = line.substr(type, record - type);
            row.condition = FromJson<Value>(line.substr(record));
            row.condition["type"] = row.type;
            row.isMetAtOnce = line.starts_with("already ");
        }
        return rows;
    }

    void CloseAll() {
        hub().uiModel()->changeLocationPopupService->hideLocationListSignal.Invoke();
        hub().uiModel()->CloseAllPanels();
        Do("dismiss");
    }

    void ShowInBook() {
        CloseAll();
        As<QuestsHandler>(hub().questsHandler())->ShowQuestBookWindow(quest);
        Do("wait 1");
    }

    // Looks for an active item whose condition is the quest's first; the quests made here have
    // just one. Null means that no such item is shown.
    QuestConditionItemBase* FindItem() const {
        QuestConditionItemBase* found = nullptr;
        Scene::root()->Visit([&](const SceneObject& object) {
            auto* item = object.Get<QuestConditionItemBase>();
            if (item && object.activeInTree() && item->condition == quest->GetConditions().front()) found = item;
            return !found;
        });
        return found;
    }

    // Null both when the item isn't shown and when it has no active button of that name.
    SceneObject* FindButton(const std::string& name) const {
        if (auto* item = FindItem())
            for (auto& button : item->questConditionButtonContainer->node->children())
                if (button->name == name && button->activeSelf()) return button;
        return nullptr;
    }

    void Press(const std::string& name) {
        SceneObject* button = FindButton(name);
        ASSERT_TRUE(button) << "it has no " << name;
        const Vec2 place = button->worldRect().center();
        // The tap counts its height from the other edge of the screen: on a screen 1000 high, a
        // centre at 300 is tapped at 700.
        Do(fmt::format("tap {:.0f} {:.0f}", place.x, Device::screenSize.y - place.y));
    }

    void FollowTo(int objectId) {
        bool shown = false;
        const Ref<ObjectModel> object = hub().locationHandler()->GetObjectInstance(objectId);
        // Listens before the press, so a signal sent at once isn't missed, and stops before shown
        // goes out of scope.
        auto listener = object->showObjectSignal.Add(object.get(), [&](auto...) { shown = true; });
        Press("helpButton");
        Do("miss QuestBookWindow");
        Do("wait 1");
        object->showObjectSignal.Remove(listener);
        EXPECT_TRUE(shown) << "it doesn't lead to object " << objectId;
    }

    void Take(const std::string& step, const Row& row) {
        // The last word, as in 17101 from "points at 17101". A step without a space comes out
        // whole, as npos + 1 is 0.
        const std::string last = step.substr(step.rfind(' ') + 1);
        if (step == "leads nowhere") {
            EXPECT_FALSE(FindButton("helpButton"));
        } else if (step.starts_with("leads ")) {
            Press("helpButton");
            // The cut keeps the blank, so leads "TipArrow" becomes see "TipArrow".
            Do("see" + step.substr(step.find(' ')));
            Keep(fmt::format("kind-{}-{}", row.quest, row.type));
        } else if (step.starts_with("points at ")) {
            FollowTo(std::stoi(last));
        } else if (step.starts_with("press ")) {
            Press(last);
        } else if (step == "again") {
            ShowInBook();
        } else if (step == "open") {
            EXPECT_TRUE(quest->isActive()) << "something else was counted";
        } else {
            Do(step);
        }
    }

    // Weak because a step may restart the game and take the old model with it; Play looks it up
    // again afterwards.
    Weak<QuestModel> quest;
};
}  // namespace

TEST_F(ConditionKindsTest, EachKindIsDrawnLeadsItsWayAndIsCounted) {
    Open();
    Do("ready");
    std::set<std::string> kinds;
    for (auto& row : Rows()) {
        SCOPED_TRACE(row.type);
        Play(row);
        kinds.insert(row.type);
    }
    EXPECT_EQ(kinds.size(), 96u);
}
