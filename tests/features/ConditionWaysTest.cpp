/*
 * Checks where the help of a quest condition takes the player, with conditions built from short
 * pieces of JSON instead of played quests. Follow makes the helper of each one, lets it act and
 * looks for what should then be on the screen. The outcome can depend on where the player is:
 * market_resource_sell leads to LocationsListView at first and to the Market stall after
 * travelling, so the order of the tables matters. The last tests draw a condition's row and listen
 * to the analytics.
 */
#include <fmt/format.h>
#include "app/shell/UserData.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "engine/records/Record.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/helpers/Helper.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourPanelModel.h"
#include "services/analytics/AnalyticsSdk.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
struct Way {
    const char *type, *attributes;
    const char* sight;  // none: it has no button
};

class ConditionWaysTest : public WholeGame {
protected:
    // The attributes and tags are bare contents, put inside braces and brackets here: tags of
    // 35001 become "tags":[35001]. The doubled braces are how fmt prints one.
    static Ref<QuestConditionData> Condition(const std::string& type, const std::string& attributes,
                                             const std::string& tags = "") {
        const auto json =
            fmt::format(R"({{"type":"{}","capacity":1,"tags":[{}],"attributes":{{{}}}}})", type, tags, attributes);
        return QuestConditionData::Create(FromJson<RawQuestCondition>(json));
    }

    // Asks first whether there is an action at all, which is what gives the condition a button,
    // and only then carries it out.
    void Follow(const std::vector<Way>& ways) {
        for (auto& way : ways) {
            SCOPED_TRACE(fmt::format("{} {}", way.type, way.attributes));
            Ref<Helper> helper = Condition(way.type, way.attributes)->CreateHelper(&hub());
            helper->UpdateAction();
            EXPECT_EQ(helper->GetAction() != nullptr, way.sight != nullptr);
            if (!way.sight) continue;
            helper->UpdateAndExecute();
            Do(fmt::format("see \"{}\"", way.sight));
            // The count runs on over the Follow calls of one test, so a type that comes in both
            // tables, such as resource_get, keeps two pictures. Ways without a sight aren't
            // counted: pet_interact is the twelfth row but way-10.
            Keep(fmt::format("way-{:02}-{}", ++count, way.type));
            hub().uiModel()->CloseAllWindowsAndPanels();
            hub().uiModel()->changeLocationPopupService->hideLocationListSignal.Invoke();
            // The next way has to start from a clear screen, or its sight could be one left over
            // from this way.
            Do("miss WindowOverlay");
        }
    }

    int count = 0;
};
}  // namespace

TEST_F(ConditionWaysTest, TheButtonOfAConditionOpensWhatMeetsIt) {
    Open();
    Do("ready");
    Do("level 11");
    Do("wait 2");
    Do("dismiss");
    Follow({
        {"show_achievement", R"("category":"achievement")", "About you"},
        {"show_pass_window", "", "Golden pass"},
        {"show_episode", R"("episode_id":42001)", "Gull Island"},
        {"location_change", R"("location_id":3)", "Where to?"},
        {"collection_exchange", R"("collection_id":45401)", "Souvenir shelf"},
        {"event_start", R"("event_id":42001)", "Where to?"},
        {"order_complete", R"("object_ids":[17101])", "Town notice board"},
        {"show_hidden_button", "", "TipArrow"},
        {"social_send_object", R"("target":"friend")", "Favourites"},
        {"social_send_object", R"("target":"self")", nullptr},
        {"event_start", R"("event_id":1)", nullptr},
        {"pet_interact", R"("action":"supply")", "LocationsListView"},
        {"object_place", R"("object_ids":[48001])", nullptr},
        {"object_have_placed", R"("object_ids":[48001])", "Favourites"},
        {"object_move", R"("object_ids":[48001])", nullptr},
        {"character_set_appearance", R"("character_ids":[1])", "Wardrobe"},
        {"unlock_outfit", R"("character_ids":[1])", "Wardrobe"},
        {"queue_factory_slot_buy", "", "Bakery"},
        {"character_hire", R"("character_ids":[13005])", "Hire a helper"},
        {"character_hire", R"("character_ids":[13004])", "LocationsListView"},
        {"character_evict", R"("character_ids":[2])", "Coral cottage"},
        {"market_resource_sell", "", "LocationsListView"},
        {"resource_get", R"("resource_id":65001)", "LocationsListView"},
    });
    // Above, market_resource_sell and resource_get led to the list of locations; in this location
    // they lead to the Market stall and the Workshop of ideas.
    Do("travel 3");
    Do("dismiss");
    Follow({
        {"market_resource_sell", "", "Market stall"},
        {"resource_get", R"("resource_id":65001)", "Workshop of ideas"},
        {"object_wish_complete", R"("object_ids":[44501])", "Granny Wilma’s cottage"},
        {"quest_set_quest_complete", R"("object_ids":[43001])", "Errand office"},
        {"quest_wave_set_complete", "", "Boat weeks"},
        {"artifact_exchange_on_exchange", R"("object_ids":[45201])", "Curiosity shop"},
        {"iterated_exploring_broken", R"("object_ids":[46020])", "Old mine"},
        {"fortune_wheel_spin", R"("object_ids":[24101])", "Lucky wheel"},
        {"quest_map_phase_start", R"("object_ids":[22001])", "Choose your path"},
        {"object_remove", R"("object_ids":[46410])", "Boulders"},
        {"custom_decoration_set_state", R"("state":[{"object_id":33001}])", "TipArrow"},
        {"character_unlock", R"("character_ids":[13009])", "TipArrow"},
        {"generator_complete", R"("object_ids":[14010])", "Water pump"},
        {"area_unlock", R"("area_ids":[2])", "LocationsListView"},
        {"object_flip", R"("object_ids":[17101])", "flipModeButton"},
    });
}

TEST_F(ConditionWaysTest, AFriendIsFoundWhomThePanelDoesNotShow) {
    Open();
    Do("ready");
    NeighbourHandler& friends = *hub().neighboursHandler();
    for (bool hasFavourite : {false, true}) {
        // The panel is set to favourites in both rounds, while 40002 is first not one of them and
        // then is; Fern must be found either way.
        friends.GetNeighbour(40002)->SetFavourite(hasFavourite);
        friends.neighbourPanel->SetCategory(NeighbourCategoryType::CATEGORY_FAVORITE);
        Follow({{"social_visit", R"("target":"artificial")", "Fern"}});
    }
}

// Any resource with the tag counts, so there is none whose amount the row could follow.
TEST_F(ConditionWaysTest, AResourceConditionWithTagsAloneCanBeDrawn) {
    Open();
    Do("ready");
    auto condition =
        Condition("resource_get", "", "35001")->CreateConditionModel(&hub(), Library::Instance().GetQuest(1));
    BaseRenderableItem* row = condition->Render("quest-book-condition-item");
    row->DrawItem();
    // Nothing is gathered yet and the 1 is the capacity that Condition gives, hence 0/1.
    EXPECT_EQ(row->GetTitle(), "0/1");
    row->node->Destroy();
}

TEST_F(ConditionWaysTest, ShownAndSkippedQuestsAreReported) {
    // Writes down only the names of events. Each instance made for a service adds to the same
    // string, so it doesn't matter which service an event goes to.
    struct ListeningSdk : AnalyticsSdk {
        explicit ListeningSdk(std::string* heard) : heard(heard) {}
        void Send(const std::string& event, const Value&, float) override { *heard += event + "\n"; }
        void SendStandard(const std::string&, const Value&) override {}
        std::string* heard;
    };
    static std::string heard;  // the game still reports while it ends
    // Has to be in place before Open, so that the analytics made while the game starts are already
    // these.
    AnalyticsSdk::platform = [](AnalyticsService) -> Ref<AnalyticsSdk> { return New<ListeningSdk>(&heard); };
    Open();
    Do("ready");
    hub().questsHandler()->GetQuestModel(12001)->OnDisplayQuest();
    hub().questsHandler()->GetQuestModel(12001)->GetConditions().front()->Skip();
    Do("wait 0.5");
    // The hook is static and would otherwise reach the tests that follow.
    AnalyticsSdk::platform = nullptr;
    for (auto* event : {"user_quest_shown", "user_skip_condition"})
        EXPECT_NE(heard.find(event), heard.npos) << event << " in " << heard;
}
