/*
 * Checks that each gain is counted exactly once, whatever interrupts its way from the server to
 * the player's stock. Owed makes the server pay while the client stays behind by that amount, and
 * the reward windows or loot on the ground then have to make up the difference. Each case ends by
 * comparing the amounts shown with those after a reload, which come from the server. All cases run
 * in one game, one after another.
 */
#include <map>
#include "app/shell/UserData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardWindowModels.h"
#include "tests/app/WholeGame.h"

namespace {
class GainsTest : public WholeGame {
protected:
    static constexpr int coins = 1, giftBox = 24001;

    static ResourcesHandler* Resources() { return ApplicationBase::GetUserData()->resourcesHandler(); }

    // Renewable resources are left out because they refill with time and could change between the
    // two readings. Empty ones are left out too, so a resource at zero equals one that is not
    // listed.
    static std::map<int, int> Amounts() {
        std::map<int, int> amounts;
        for (auto& resource : Resources()->GetResources())
            if (resource->amount() && !As<RenewableResource>(resource))
                amounts[resource->instanceId()] = resource->amount();
        return amounts;
    }

    // The server has paid it, and the game has not counted it yet.
    std::vector<Cost> Owed(int resourceId, int amount) {
        Do("give " + std::to_string(resourceId) + " " + std::to_string(amount));
        Do("wait 0.3");
        // The client has counted the gift by now, so the same amount is taken off again. After
        // giving 40 coins the server has 40 more than the client shows, until some loot is
        // collected.
        Resources()->CollectResourceLoot(Resources()->GetResource(resourceId), -amount, false);
        return {{resourceId, amount}};
    }

    // The five coins lie beside the boxes, so closing the window has to settle an ordinary gain as
    // well as the loot of the opened box. One box is tapped, and with two of them the other is
    // still shut.
    Ref<FramelessRewardWindowModel> OpenABoxOf(int boxes) {
        std::vector<Cost> gains = Owed(giftBox, boxes);
        gains.push_back(Owed(coins, 5).front());
        auto window = Resources()->DropWindowLoot(gains);
        Do("wait 1");
        Do("tap RewardLootBoxItem");
        return As<FramelessRewardWindowModel>(window);
    }

    void AnswerAfter(double seconds) {
        server->Behave([=](LocalServer::Conduct& conduct) { conduct.delay = seconds; });
    }
};
}  // namespace

TEST_F(GainsTest, EachIsCreditedOnceWhateverComesBetween) {
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"a doubled reward, taken before its number has counted up",
         [&] {
             // Two separate debts of 40 are made, one for the window and one for its doubling, so
             // 80 coins must arrive in the end.
             const auto more = Resources()->CreateLootModels(Owed(coins, 40));
             auto window = Resources()->DropWindowLoot(Owed(coins, 40));
             Do("wait 1");
             As<FramelessRewardWindowModel>(window)->ReceiveAsdReward(more);
             window->CloseWindow();
         }},
        {"three levels in one reply", [&] { Do("give 3 150"); }},
        {"closed while a box's loot flies",
         [&] {
             auto window = OpenABoxOf(2);
             Do("wait 0.5");
             window->CloseWindow();
         }},
        {"closed before a box's reply",
         [&] {
             // The box is opened and its window closed while the reply is still on its way. The
             // delay is then taken back, or it would slow down the cases that follow.
             AnswerAfter(0.3);
             OpenABoxOf(1)->CloseWindow();
             AnswerAfter(0);
             Do("see \"30\"");
         }},
        {"boxes doubled after they were all opened",
         [&] {
             const auto more = Resources()->CreateLootModels(Owed(giftBox, 1));
             auto window = OpenABoxOf(1);
             Do("miss RewardLootBoxItem");
             Do("wait 3");
             window->ReceiveAsdReward(more);
             Do("see RewardLootBoxItem");
         }},
        {"a journey while loot lies on the ground",
         [&] {
             // Travelling removes the place where the coins lie, yet they were already paid and
             // must not be lost.
             Resources()->DropLocationLoot(Owed(coins, 70), DropLootPosition::WORLD_CENTER, true);
             Do("travel 3");
         }},
    };
    Open();
    Do("ready");
    for (auto& [name, play] : cases) {
        SCOPED_TRACE(name);
        Do("dismiss");
        play();
        Do("wait 0.5");
        Do("dismiss");
        Do("wait 3");
        // The waits before this let flying loot land. Read too early, the amounts would be short
        // of coins that are still in the air.
        const auto shown = Amounts();
        Do("reload");
        Do("ready");
        EXPECT_EQ(shown, Amounts());
    }
}
