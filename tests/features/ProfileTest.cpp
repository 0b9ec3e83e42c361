/*
 * Plays the avatar icons and the achievement tab against a hub built from a test server's state.
 * ProfileHub wires up the models, and the tests run the game's own actions on it and then read
 * those models. What the server keeps is checked by building another hub on the same port; which
 * icons were seen lies in Preferences, which outlives a hub.
 */
#include <gtest/gtest.h>
#include "engine/platform/Preferences.h"
#include "features/economy/resources/GameResource.h"
#include "features/pastimes/achievements/AchievementCategories.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/production/crops/PlotModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/social/PlayerModel.h"
#include "features/social/profile/AvatarIcons.h"
#include "net/UserRecords.h"
#include "tests/world/HubTest.h"
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectModel.h"

namespace {
struct ProfileHub : PlayerHub {
    // All this is done in the constructor's body because the overrides below already answer there;
    // during PlayerHub's own constructor a virtual call would still reach the base versions.
    explicit ProfileHub(int port) : PlayerHub(port) {
        _player = New<PlayerModel>(*state.user);
        quests = New<QuestsHandler>(this);
        locations->Init(state);
        quests->Init(state.quests, state.completed_quests);
        icons = New<AvatarIconHandler>(this);
        icons->OnLocationInitialized();
    }
    IQuestsHandler* questsHandler() const override { return quests; }
    PlayerModel* player() const override { return _player; }
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string&) override {
        resources->UpdateResourceArray(costs);
    }

    // An unknown id throws with its number, so the test fails with a readable reason instead of
    // following a null.
    AvatarIconModel& icon(int id) const {
        for (auto& one : icons->GetIcons())
            if (one->id() == id) return *one;
        throw std::out_of_range("icon " + std::to_string(id));
    }
    int amount(int id) const { return resources->GetResource(id)->amount(); }

    Ref<PlayerModel> _player;
    Ref<QuestsHandler> quests;
    Ref<AvatarIconHandler> icons;
};

struct ProfileTest : HubTest<ProfileHub> {
    void TearDown() override {
        // The stored ids would outlast the test, and a later one would start with the owl already
        // seen.
        Preferences::Remove(AvatarIconHandler::viewedNewIconIdsKey);
        HubTest::TearDown();
    }
};

// The first two are resource ids for amount(), the rest are icon ids for icon().
constexpr int gems = 2, apples = 23, first = 1, paid = 6, owl = 30001, hedgehog = 30002, bear = 30003;
}  // namespace

TEST_F(ProfileTest, IconsAreTakenForTheirPriceOrATokenAndThenChosen) {
    EXPECT_TRUE(hub->icon(first).isActive && !hub->icon(paid).isUnlocked());
    const int had = hub->amount(gems), eaten = hub->amount(apples);
    New<UnlockAvatarIconAction>(&hub->icon(paid), hub.get())->ConfirmAction();
    EXPECT_TRUE(hub->icon(paid).isUnlocked());
    EXPECT_EQ(hub->amount(gems), had - 3);

    EXPECT_TRUE(hub->icon(hedgehog).isMustBeNotify() && !hub->icon(bear).isMustBeNotify());
    // Owning an apple unlocks this icon without spending it, unlike the three gems above.
    New<UnlockAvatarIconAction>(&hub->icon(hedgehog), hub.get())->ConfirmAction();
    EXPECT_TRUE(hub->icon(hedgehog).isUnlocked());
    EXPECT_EQ(hub->amount(apples), eaten) << "it is enough to have one";

    for (int id : {paid, owl}) {  // the owl was free from the start
        hub->icons->SetActiveIcon(id, [] {});
        EXPECT_EQ(hub->player()->avatarIconId(), id);
        EXPECT_TRUE(hub->icon(id).isActive && !hub->icon(first).isActive);
    }
    auto again = New<ProfileHub>(stage->server->port());  // a new start of the game
    EXPECT_TRUE(again->icon(owl).isActive && again->icon(paid).isUnlocked());
}

TEST_F(ProfileTest, TheDeviceRemembersWhichNewIconsWereSeen) {
    EXPECT_EQ(hub->icons->CountNotifiedAvatarIcons(), 2);  // the owl is new, an apple is there
    hub->icon(owl).UpdateStateNew([] {});
    EXPECT_EQ(hub->icons->CountNotifiedAvatarIcons(), 1);
    // Empty parts are skipped, so "12,,40" gives 12 and 40. A part that isn't a number, or is too
    // big for an int, drops the whole list: "12,x" doesn't leave 12 as viewed. The first row is
    // also the text that UpdateStateNew() must have stored.
    struct {
        const char* stored;
        std::vector<int> viewed;
    } cases[] = {{"30001", {owl}}, {"12,,40", {12, 40}}, {"12,x", {}}, {"99999999999", {}}, {"", {}}};
    EXPECT_EQ(Preferences::GetText(AvatarIconHandler::viewedNewIconIdsKey), cases[0].stored);
    for (auto& [stored, viewed] : cases) {
        Preferences::SetText(AvatarIconHandler::viewedNewIconIdsKey, stored);
        auto icons = New<AvatarIconHandler>(hub.get());
        for (int id : {owl, 12, 40})
            EXPECT_EQ(icons->WasIconViewed(id), std::ranges::count(viewed, id) > 0) << stored << " " << id;
    }
}

TEST_F(ProfileTest, ATabOpensWhereARewardWaits) {
    auto lasting = New<AchievementCategoryModel>(hub->quests.get(), "achievement");
    EXPECT_TRUE(New<EventAchievementCategoryModel>(hub->quests.get(), "event_achievement")->enabled());
    const auto all = lasting->GetAchievements();
    ASSERT_EQ(all.size(), 3u);
    // The third achievement was shown last, but without a reward there the tab falls back to the
    // first.
    lasting->previousShownAchievement = all[2];
    EXPECT_EQ(lasting->GetActualAchievement(), all[0].get()) << "nothing waits there";
    for (int field : {8, 9, 11, 12, 13}) {
        Ref object = hub->locations->GetObjectInstance(field);
        As<PlotModel>(object)->cropBehavior->GetBubbleClickedAction()->Execute();
    }
    EXPECT_EQ(lasting->GetNotificationsCount(), 1);
    EXPECT_EQ(lasting->GetActualAchievement(), all[0].get());
}
