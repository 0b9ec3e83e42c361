/*
 * Checks how the hub's main storage takes in, sells and grows, how timed perks act on energy, how
 * modifiers of one type add up, and how a Bin withholds part of a resource. Purchases go out as
 * Buy commands through hub->SendCommand, and the tests then read the changed models directly. The
 * steps of a test build on each other: amounts, perks and capacity carry over from one block to
 * the next, so their order matters.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "data/raw/Modifiers.h"
#include "data/raw/Storages.h"
#include "features/economy/modifiers/ModifierModel.h"
#include "features/economy/modifiers/ModifierStrategies.h"
#include "features/economy/resources/Bin.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/storage/StorageHandler.h"
#include "net/Command.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"
#include "tests/world/HubTest.h"

namespace {
struct StorageAndPerksTest : HubTest<> {
    StorageHandler& storages = *hub->resources->storageHandler.get();
    // Declared after storages because members are initialised in the order of declaration and this
    // one reads it. Both need hub, which the base class has built by then.
    StorageModel& barn = *storages.GetMainStorage();
    void SetUp() override { hub->locations->Init(hub->state); }
    GameResource* resource(int id) const { return hub->resources->GetResource(id); }

    struct Buy : BaseCommand {
        explicit Buy(int ware) : BaseCommand("ware-resource-buy") { payload["ware_id"] = ware; }
    };
};
constexpr int coins = 1, wheat = 20, coffee = 15221, breakfast = 15222, shelves = 15223, lemonade = 15001;
}  // namespace

TEST_F(StorageAndPerksTest, TakesWhatFitsAndGrows) {
    // The bound is inclusive: exactly this much still fits and one more doesn't.
    const int free = barn.TotalCapacity() - barn.GetAmount();
    EXPECT_TRUE(barn.CanStore(free));
    EXPECT_FALSE(barn.CanStore(free + 1));
    EXPECT_THROW(barn.CanStore(-1), std::invalid_argument);
    EXPECT_TRUE(storages.CanCollectResource(resource(coins), 1'000'000, false)) << "coins lie in no storage";
    EXPECT_TRUE(storages.CanCollectResource(resource(wheat), free + 1, true))
        << "a storage that isn't full may run over";

    GameResource* experience = hub->resources->experienceResource();
    const int had = resource(wheat)->amount(), earned = experience->amount(), stored = barn.GetAmount();
    storages.SellResource(resource(wheat), 6);  // a star each
    EXPECT_EQ(resource(wheat)->amount(), had - 6);
    EXPECT_EQ(experience->amount(), earned + 6);
    EXPECT_EQ(barn.GetAmount(), stored - 6);
    // More than there is to sell. A refused sale mustn't leave the resource marked as processing,
    // or later changes to it would seem to be still under way.
    storages.SellResource(resource(wheat), 1'000);  // refused
    EXPECT_FALSE(resource(wheat)->isProcessing());

    ASSERT_TRUE(barn.hasNextUpgrade());
    const int before = barn.GetCapacity();
    // The next step is looked up by the index of the present one, so before has to be read first.
    // Only growth is checked, not a number, which leaves the library free to change its
    // capacities.
    barn.Upgrade(*Library::Instance().GetStorageData(barn.id)->GetNextUpgrade(barn.upgradeIndex()));
    EXPECT_GT(barn.GetCapacity(), before);
    EXPECT_FALSE(barn.isProcessing());

    hub->SendCommand(New<Buy>(shelves));
    EXPECT_EQ(barn.GetAdditionalCapacity(), 50);
    EXPECT_TRUE(barn.HasAdditionalCapacityPerk());
}

TEST_F(StorageAndPerksTest, AStorageWithoutBoundsIsNeverFull) {
    // The model gets this by address, so it's declared first and outlives it.
    RawStorageData definition;
    // The highest uint32_t doesn't fit into an int. If the capacity were narrowed to a signed
    // value it would turn negative, and a storage meant to be endless would count as full.
    definition.capacity = std::numeric_limits<uint32_t>::max();
    const auto endless = New<StorageModel>(RawUserStorageData{9, 100, 0}, &definition, hub);
    EXPECT_FALSE(endless->IsFull());
    EXPECT_TRUE(endless->CanStore(std::numeric_limits<int>::max()));
}

TEST_F(StorageAndPerksTest, APerkHelpsUntilItsTimeIsUp) {
    RenewableResource& power = *hub->resources->energyResource();
    const int capacity = power.capacity();
    hub->SendCommand(New<Buy>(breakfast));
    ASSERT_EQ(hub->modifiers->Modifiers().size(), 1u);
    // A Ref of its own keeps the perk alive when the handler drops it at the end of its time.
    Ref<ModifierModel> perk = hub->modifiers->Modifiers().front();
    EXPECT_TRUE(perk->isNew() && perk->IsActive() && perk->IsModifierActive());
    EXPECT_EQ(power.capacity(), capacity + 10);
    EXPECT_EQ(power.GetActiveCapacityModifier(), perk.get());
    EXPECT_EQ(power.GetCapacityModifierValue(), 10);
    EXPECT_GT(power.GetTimer()->time(), 0) << "there is room again";

    hub->SendCommand(New<Buy>(coffee));
    EXPECT_LE(power.GetTimer()->time(), power.Cycle() / 10 + 1);
    // The argument of GetTimeToRenewableComplete is the time until the next unit. Given lasts,
    // that unit lands just as the perk ends, and the others take a full Cycle() each: with 10
    // missing, lasts + 9 cycles. Given lasts - 9, one more quick unit fits in before the end,
    // which leaves 8 cycles.
    const int missing = power.capacity() - power.amount(), lasts = power.GetActiveRestoreModifier()->GetTimer()->time();
    EXPECT_EQ(power.GetTimeToRenewableComplete(lasts), lasts + (missing - 1) * power.Cycle());
    EXPECT_EQ(power.GetTimeToRenewableComplete(lasts - 9), lasts + (missing - 2) * power.Cycle()) << "one comes sooner";
    hub->resources->UseEnergetic(As<EnergeticResource>(resource(lemonade)), 1);
    EXPECT_EQ(power.amount(), capacity + 5);

    // The server's clock has to move before the timer's command is sent. The end of the perk must
    // then show in three places: the capacity, the resource's active modifier and the handler's
    // list.
    stage->server->Behave([](LocalServer::Conduct& conduct) { conduct.clockAhead += 900; });
    hub->SendCommand(perk->GetTimer()->GetTriggerCommand());
    EXPECT_EQ(power.capacity(), capacity);
    EXPECT_EQ(power.GetActiveCapacityModifier(), nullptr);
    EXPECT_FALSE(hub->modifiers->HasModifier(ModifierType::ENERGY_CAPACITY));
}

TEST_F(StorageAndPerksTest, ModifiersOfOneTypeAreWorthTheBetterOfTwoGroups) {
    struct Shelf {
        int bonus;
        bool together;
        int seconds;
    };
    struct {
        std::vector<Shelf> shelves;
        float value;
        // Index of the modifier expected from GetOptimalModifier, or -1 for none. It's the longest
        // lasting one of the winning group, not the strongest: of 120 for 5 seconds and 80 for 9,
        // the second is chosen. In the third case 99 seconds don't help, as 120 loses to 100 + 50.
        // In the last case both groups are worth 50, and the one that stands alone wins although
        // it ends sooner.
        int longest;
    } cases[] = {{{}, 0, -1},
                 {{{100, true, 5}, {50, true, 9}}, 150, 1},
                 {{{100, true, 5}, {50, true, 9}, {120, false, 99}}, 150, 1},
                 {{{120, false, 5}, {80, false, 9}}, 120, 1},
                 {{{50, true, 50}, {50, false, 5}}, 50, 1}};
    auto* strategy = hub->modifiers->GetStrategy(ModifierType::STORAGE_ADDITIONAL_CAPACITY);
    for (auto& one : cases) {
        BaseModifierStrategy::Modifiers held;
        for (auto& shelf : one.shelves) {
            RawModifierDataAttributes attributes;
            attributes.bonus_capacity = shelf.bonus;
            auto definition = New<StorageCapacityModifierData>(attributes);
            // INCLUDE modifiers are summed, while of the EXCLUDE ones only the highest counts.
            definition->effectMode = shelf.together ? ModifierEffectMode::INCLUDE : ModifierEffectMode::EXCLUDE;
            // The instance id is the position in held, which lets the check below compare it with
            // longest.
            held.push_back(definition->CreateModifierModel({static_cast<int>(held.size()), 0, 0, shelf.seconds}, hub));
        }
        EXPECT_EQ(strategy->GetModifiersValue(held), one.value);
        ModifierModel* optimal = strategy->GetOptimalModifier(held);
        EXPECT_EQ(optimal ? optimal->instanceId() : -1, one.longest);
    }
    EXPECT_THROW(hub->modifiers->GetStrategy(ModifierType::SEASON_TASK_POINTS), std::invalid_argument);
}

TEST_F(StorageAndPerksTest, ABinHoldsBackWhatLiesInIt) {
    GameResource* grain = resource(wheat);
    const int had = grain->fakeAmount();
    auto bin = New<Bin>();
    bin->maxAmount = 3;
    bin->SetEditableCost(CostModel::Create(grain, 1));
    // The cost starts at 1, so two steps reach maxAmount and the other three change nothing.
    for (int i = 0; i < 5; ++i) bin->Increase();
    EXPECT_TRUE(bin->isMaxReached());
    EXPECT_EQ(grain->fakeAmount(), had - 3);
    // A cost of all that was there is still covered, though fakeAmount is now 3 lower: what lies
    // in the bin belongs to the player.
    EXPECT_TRUE(CostModel::GetNotEnoughCosts({CostModel::Create(grain, -had)}).empty()) << "it isn't bought again";
    for (int i = 0; i < 5; ++i) bin->Decrease();
    EXPECT_EQ(bin->cost->delta(), 1) << "an empty one isn't given";
    EXPECT_EQ(grain->fakeAmount(), had - 1);
    bin->Reset();
    EXPECT_EQ(grain->fakeAmount(), had);
    bin->Increase();  // nothing lies in it
    EXPECT_EQ(grain->fakeAmount(), had);
}
