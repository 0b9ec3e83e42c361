/*
 * Plays quest maps, quest unlockers and story letters from start to end against a test server.
 * QuestObjectsHub loads the world, then the quests, then what hangs on them; Do() carries one
 * quest from its conditions to its archived state, and Restart() builds a new hub from what the
 * server has kept. Most tests alternate the two, so that progress is checked both in the running
 * models and after loading. The last two tests need no quests played: they check a letter's age
 * text and the layouts of unlockers.
 */
#include <gtest/gtest.h>
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "data/objects/QuestObjects.h"
#include "data/quests/Quests.h"
#include "data/raw/QuestObjectAttributes.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/StateConditions.h"
#include "features/quests/map/QuestMapObjectModel.h"
#include "features/quests/map/QuestUnlockerModel.h"
#include "features/quests/story/QuestStoryHandler.h"
#include "features/quests/story/QuestStoryModels.h"
#include "net/UserRecords.h"
#include "tests/world/HubTest.h"

namespace {
// The first two are object ids and coins is a resource id; water and hills are the indexes of the
// two chains that can be chosen in the first phase.
constexpr int treasureMap = 22901, balloon = 22902, coins = 1, firstPhase = 1, water = 1, hills = 2;

struct QuestObjectsHub : PlayerHub {
    // The order follows what each step looks up: the map and the balloon take up their quests
    // after these are loaded, and the letters come last because they wait for quests.
    explicit QuestObjectsHub(int port) : PlayerHub(port) {
        quests = New<QuestsHandler>(this);
        stories = New<QuestStoryHandler>(nullptr);
        stories->AdditionalInitialize(this, nullptr);
        locations->Init(state);
        quests->Init(state.quests, state.completed_quests);
        for (int id : {treasureMap, balloon}) locations->GetObjectInstance(id)->InitQuests();
        stories->UpdateQuestStoryRecords(state.quest_story_records);
    }
    IQuestsHandler* questsHandler() const override { return quests; }
    QuestStoryHandler* questStoryHandler() const override { return stories; }
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string&) override {
        resources->UpdateResourceArray(costs);
    }
    int amount(int id) const { return resources->GetResource(id)->amount(); }
    // A cast to a reference throws if the object is of another type, so a wrong id or wrong data
    // ends the test there and not at a null pointer later.
    QuestMapObjectModel& map() const {
        return dynamic_cast<QuestMapObjectModel&>(*locations->GetObjectInstance(treasureMap));
    }
    QuestUnlockerModel& unlocker() const {
        return dynamic_cast<QuestUnlockerModel&>(*locations->GetObjectInstance(balloon));
    }
    // Looks the quest up afresh on each call, because finishing one moves the chain on. It follows
    // the links unchecked, so a phase must have begun.
    QuestMapQuestModel& mapQuest() const { return *map().activePhase->activeQuestChainModel->activeQuest; }

    Ref<QuestsHandler> quests;
    Ref<QuestStoryHandler> stories;
};

struct QuestObjectsTest : HubTest<QuestObjectsHub> {
    // References taken from the former hub, such as a phase or a chain, belong to the old game;
    // fetch them again after this.
    void Restart() { hub = New<QuestObjectsHub>(stage->server->port()); }
    void Do(QuestModel& quest) {
        // Giving or taking the reward can make the chain move on and let go of this quest, which
        // is still read at the end.
        const Ref<QuestModel> kept(&quest);
        for (auto& condition : quest.GetConditions()) {
            if (condition->completed()) continue;
            // Resources are really given and the first option is really chosen; other kinds of
            // condition are skipped by command, so that a quest can be finished without playing
            // it.
            if (auto* give = As<ConditionResourceGiveModel>(condition)) give->Give();
            else if (auto* choice = As<ConditionQuestChooseOptionModel>(condition)) choice->ChooseOption(0, {});
            else hub->SendCommand(New<QuestConditionSkipCommand>(condition));
        }
        EXPECT_TRUE(quest.isCompleted()) << quest.instanceId();
        // The reward can be taken once all conditions are met, and taking it is what archives the
        // quest and lets its chain go on.
        quest.SendGetRewardsCommand();
        EXPECT_TRUE(quest.isArchived()) << quest.instanceId();
    }
};
}  // namespace

TEST_F(QuestObjectsTest, AMapIsPlayedPhaseByPhase) {
    EXPECT_TRUE(hub->map().isReadyToStart());
    EXPECT_EQ(hub->map().GetActivePhase()->questChainModels.size(), 2u);
    hub->map().StartPhase(water, firstPhase);
    ASSERT_TRUE(hub->map().isActiveStatus() && !hub->map().isReadyToStart());
    auto& chain = *hub->map().activePhase->activeQuestChainModel;
    ASSERT_EQ(chain.questChain.size(), 3u);
    EXPECT_TRUE(chain.questChain[0]->questModel && !chain.questChain[1]->questModel)
        << "the next quest isn't known yet";
    EXPECT_EQ(chain.questChain[1]->parent, chain.questChain[0]);
    Do(hub->mapQuest());
    EXPECT_EQ(hub->mapQuest().instanceId(), 22120);

    Restart();  // it goes on where it was
    EXPECT_EQ(hub->mapQuest().instanceId(), 22120);
    // The second and third quests. With them the chain of three is done, and the phase waits for
    // its reward to be fetched.
    Do(hub->mapQuest());
    Do(hub->mapQuest());
    EXPECT_TRUE(hub->map().activePhase->isReadyToGetReward());
    const int had = hub->amount(coins);
    hub->map().GetChainReward();
    EXPECT_EQ(hub->amount(coins), had + 100);
    EXPECT_EQ(hub->map().activePhase->index(), 2) << "whose chain is the server's choice, and which begins by itself";
    EXPECT_TRUE(hub->map().isActiveStatus());
    EXPECT_EQ(hub->mapQuest().instanceId(), 22310);
    Do(hub->mapQuest());
    // Finishing the last quest isn't enough: the map counts as finished when the reward of its
    // last phase has been taken.
    EXPECT_FALSE(hub->map().isFinishedState());
    hub->map().GetChainReward();
    EXPECT_TRUE(hub->map().isFinishedState());
    Restart();
    EXPECT_TRUE(hub->map().isFinishedState());
}

TEST_F(QuestObjectsTest, AGameThatEndedBetweenTwoPhasesBeginsTheNext) {
    hub->map().StartPhase(water, firstPhase);
    for (int quest = 0; quest < 3; ++quest) Do(hub->mapQuest());
    // Sent bare and not through GetChainReward(), which would go on into the second phase. This
    // leaves the server where a game closed in between would leave it, and the restart must then
    // begin that phase.
    hub->SendCommand(New<BaseCommand>("quest-map/get-chain-rewards", Value::Map{{"user_object_id", treasureMap}}));
    ASSERT_TRUE(hub->map().isFinished());
    Restart();
    ASSERT_TRUE(hub->map().isActiveStatus());
    EXPECT_EQ(hub->mapQuest().instanceId(), 22310);
}

TEST_F(QuestObjectsTest, APhaseThatTookTooLongIsRenewedOrBegunAgain) {
    hub->map().StartPhase(hills, firstPhase);
    QuestMapPhaseModel& phase = *hub->map().activePhase;
    EXPECT_TRUE(phase.canProlong());
    EXPECT_EQ(phase.prolongCosts.front()->GetAbsoluteDelta(), 1);
    // The price starts at 1, is 2 after the first renewal, and after the second the list is empty,
    // which is written here as 0. So a phase can be renewed twice.
    for (int price : {2, 0}) {
        Wait(3600);
        hub->SendCommand(New<BaseCommand>("quest-map/prolong", Value::Map{{"user_object_id", treasureMap}}));
        EXPECT_EQ(phase.prolongCosts.empty() ? 0 : phase.prolongCosts.front()->GetAbsoluteDelta(), price);
    }
    EXPECT_FALSE(phase.canProlong());
    EXPECT_EQ(phase.GetProlongButtonLabel(), "");
    auto runOut = [&] {
        // Waits for just what is left, then sends the timer's own command; both the phase and its
        // current quest must fail from it.
        Wait(phase.GetTimer()->secondsLeft);
        hub->SendCommand(phase.GetTimer()->GetTriggerCommand());
        EXPECT_TRUE(phase.isFailed() && hub->mapQuest().isFailed());
    };
    runOut();
    hub->map().ReactivatePhase(&phase);
    EXPECT_TRUE(hub->map().isActiveStatus());
    runOut();
    // The 0 names no chain, so the phase takes the one it had before: the index stays 2.
    phase.Start(0);
    EXPECT_TRUE(hub->map().isActiveStatus());
    EXPECT_EQ(phase.activeQuestChainModel->index(), hills) << "the same one again";
}

TEST_F(QuestObjectsTest, AnUnlockerChangesItsLookAndBringsItsCharacter) {
    auto look = [&] { return dynamic_cast<ObjectModel&>(hub->unlocker()).GetGraphicState()->id; };
    EXPECT_EQ(hub->unlocker().GetQuestChainLength(), 3);
    // The look follows the step: 22043, 22044 and 22045 while the quests run, then 22046 once the
    // chain is completed. The restart after the first step shows that this is worked out from
    // loaded progress too.
    for (int step = 1; step <= 3; ++step) {
        EXPECT_EQ(hub->unlocker().GetQuestChainProgress(), step);
        EXPECT_EQ(look(), 22042 + step);
        Do(*hub->unlocker().GetActiveQuest());
        if (step == 1) Restart();
    }
    EXPECT_TRUE(hub->unlocker().isChainCompleted());
    EXPECT_EQ(look(), 22046);
    Restart();
    EXPECT_EQ(look(), 22046);
    // Read after the restart, so the character comes from the server's state and not from a change
    // made in the running game.
    EXPECT_TRUE(std::ranges::any_of(hub->state.characters,
                                    [](auto& character) { return character.second->character_id == 22010; }));
}

TEST_F(QuestObjectsTest, LettersComeWithTheirQuests) {
    auto letters = hub->stories->GetRecords();
    ASSERT_EQ(letters.size(), 1u) << "the others wait for their quests";
    QuestStoryRecordItemModel& welcome = *letters.front();
    EXPECT_TRUE(hub->stories->HasNotification() && !hub->stories->HasReward());
    EXPECT_EQ(hub->stories->GetLockedRecords().size(), 2u);
    // Remembered before the like, so that the count after the restart can be compared without
    // knowing how many others like the letter.
    const int likes = welcome.LikeCount();
    welcome.SetLiked(true);
    welcome.NotifyRecordViewed();
    EXPECT_EQ(welcome.Status, QuestStoryRecordStatus::Unlocked);
    EXPECT_FALSE(hub->stories->HasNotification());
    // Meeting this quest's condition brings the second letter, which unlike the first has a reward
    // to take.
    hub->SendCommand(New<QuestConditionSkipCommand>(hub->quests->GetQuestModel(12001)->GetConditions().front()));
    letters = hub->stories->GetRecords();
    ASSERT_EQ(letters.size(), 2u);
    EXPECT_TRUE(hub->stories->HasReward() && letters.front()->HasReward()) << "the latest comes first";
    letters.front()->GetReward();
    EXPECT_EQ(letters.front()->Status, QuestStoryRecordStatus::Unlocked);
    hub->quests->RemoveQuest(22620);
    EXPECT_EQ(hub->stories->GetRecords().size(), 2u) << "a letter outlasts its quest";
    Restart();
    letters = hub->stories->GetRecords();
    ASSERT_EQ(letters.size(), 2u);
    EXPECT_EQ(letters.back()->LikeCount(), likes + 1);
    letters.back()->SetLiked(false);
}

TEST_F(QuestObjectsTest, ALetterOrCommentOfAnUnknownAuthorIsLeftOut) {
    // he has written the second letter, and a comment on the first
    Library::Instance().QuestStoryAuthors.Remove(22602);
    // The letters were built together with the hub, so the missing author takes effect in a new
    // one. The open letter stays, and the locked ones fall from two to one.
    Restart();
    EXPECT_EQ(hub->stories->GetRecords().size(), 1u);
    EXPECT_EQ(hub->stories->GetLockedRecords().size(), 1u);
}

TEST_F(QuestObjectsTest, ALetterTellsItsAge) {
    Translator::translations["ui_minutes_ago"] = "minutes ago";
    auto letter = hub->stories->GetRecords().front();
    const int now = DateTimeExtension::TimeFrom1970();
    // Ages are in seconds and are rounded down in the largest unit that fits: 61 is 1 minute, 7300
    // is 2 hours, and 3600000 is 41 days and a part. A time in the future, as with clocks that
    // differ, reads as now.
    const std::pair<int, std::string> ages[] = {{-5, Translate("ui_time_now")},
                                                {59, "59 " + Translate("ui_seconds_ago")},
                                                {61, "1 minutes ago"},
                                                {7300, "2 " + Translate("ui_hours_ago")},
                                                {90000 * 40, "41 " + Translate("ui_days_ago")}};
    for (auto& [age, text] : ages) {
        letter->Update({.quest_story_record_id = 0, .status = "new", .update_time = now - age});
        EXPECT_EQ(letter->GetRecordTime(), text);
    }
}

TEST(QuestUnlockerLayouts, OnlyFestiveOnesHaveABar) {
    for (auto& [type, festive] :
         {std::pair{"basic", false}, {"", false}, {"christmas", true}, {"thanksgiving_day", true}}) {
        RawUnlockConfig config{.type = "resource", .character_id = 0, .layout = RawUnlockLayoutConfig()};
        config.layout->type = type;
        // A festive layout can't be built without the settings of its bar, so the constructor
        // throws.
        if (festive) EXPECT_THROW(auto made = New<ResourceUnlockerConfig>(config), std::exception) << "without its bar";
        // Given to the plain layouts too, which shows that the type decides and not the presence
        // of a bar.
        config.layout->progress_config.emplace();
        EXPECT_EQ(New<ResourceUnlockerConfig>(config)->isEventLayout(), festive) << type;
    }
}
