/*
 * Takes a destroyer from its lit fuse to the server's answer. When the fuse ends, OnTrigger picks
 * the stocks in reach, marks them through fakeDelta and starts a blast on each and on the
 * destroyer itself. Every finished blast lowers blastsLeft, and the last one calls Activate, which
 * takes the marks off and sends a single command for all the stocks. If that fails, the fuse is
 * lit again and the whole round repeats with stocks chosen anew.
 */
#include "features/objects/stocks/StockDestroyerObjectModel.h"
#include "app/base/IUserData.h"
#include "engine/scene/Tween.h"
#include "features/economy/resources/LootModel.h"
#include "features/objects/stocks/StockActions.h"
#include "features/objects/stocks/StockModel.h"
#include "net/AppliedCostData.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/UserObjectData.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/StateRenderer.h"

namespace {
constexpr int FuseTime = 2;          // in seconds, of one that lights itself
constexpr int RefusedFuseTime = 30;  // each blast takes the player there
// Farther stocks go off later: a distance of 10 gives a delay of 10 * 0.1 = 1.
constexpr float BlastTimePerCell = 0.1f;
constexpr float LongestBlast = 5;  // who is drawn anew or goes meanwhile never tells the end of its animation

// Its end is the destroyer's matter: the server hears of it after the blast.
using StockDestroyerTimer = TypedTimer<TimerType::TYPE_STOCK_DESTROYER>;
using StockDestroyerTimerBehavior = TimerBehaviorOf<StockDestroyerTimer>;

class StockDestroyerActivateCommand : public BaseCommand {
public:
    StockDestroyerActivateCommand(ObjectModel* destroyer, const std::vector<int>& stockIds)
        : BaseCommand(CommonCommandTypes::ACTIVATE_STOCK_DESTROYER,
                      {{"user_object_id", destroyer->instanceId()}, {"stock_ids", stockIds}}),
          destroyer(destroyer) {}

protected:
    void OnUpdateResources(AppliedCostData* appliedCosts) override {
        userData->ProcessDropLocationLoot(appliedCosts->positiveCosts, DropLootPosition::TARGET_POSITION, false,
                                          destroyer->screenPosition);
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    }

private:
    // Held strongly, because screenPosition is read only when the answer arrives, and the
    // destroyer may be off the map by then.
    const Ref<ObjectModel> destroyer;
};
}  // namespace

StockDestroyerObjectModel::~StockDestroyerObjectModel() = default;

void StockDestroyerObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    // Made once and kept over later records. GetMainAction, LightWhenSeen and OnTrigger use it
    // without a check, so a record has to come before them.
    if (!timerBehavior) timerBehavior = New<StockDestroyerTimerBehavior>(this, userData->timerController());
    isoGroundSize = destroyerAttributes().size;
    auto* own = dynamic_cast<const RawStockDestroyerUserObjectData*>(&record);
    // A destroyer without start costs gets its time from LightWhenSeen, so a record leaves that
    // fuse alone.
    if (own && own->stock_destroyer && !destroyerAttributes().startCosts.empty())
        timerBehavior->UpdateTime(own->stock_destroyer->time_left);
}

void StockDestroyerObjectModel::ClearBehaviors() {
    ObjectModel::ClearBehaviors();
    if (timerBehavior) timerBehavior->Clear();
}

GraphicStateData* StockDestroyerObjectModel::GetConstructedState() {
    return timerBehavior && timerBehavior->running() ? destroyerAttributes().activeState
                                                     : destroyerAttributes().idleState;
}

Ref<IEntityAction> StockDestroyerObjectModel::GetMainAction() {
    if (timerBehavior->running() || blastsLeft > 0 || isProcessing() || destroyerAttributes().startCosts.empty())
        return {};
    return New<StockDestroyerStartAction>(this, userData, destroyerAttributes().startCosts);
}

// The fuse

void StockDestroyerObjectModel::InitializeActive() {
    ObjectModel::InitializeActive();
    if (destroyerAttributes().startCosts.empty()) isTriggerOnInitView = true;
    // Activation and view can come in either order, so both try. The flag is cleared on success,
    // and the second call then does nothing.
    LightWhenSeen();
}

void StockDestroyerObjectModel::OnViewInit() {
    ObjectModel::OnViewInit();
    LightWhenSeen();
}

void StockDestroyerObjectModel::LightWhenSeen() {
    if (!isTriggerOnInitView || !HasObjectTarget()) return;
    isTriggerOnInitView = false;
    timerBehavior->UpdateTime(FuseTime);
    // Comes after UpdateTime, since GetConstructedState gives the active state only while the
    // timer runs.
    DispatchChangeStateSignal();
}

// The blast

StockDestroyerObjectModel::Stocks StockDestroyerObjectModel::GetStocksInReach() const {
    const auto reach = static_cast<float>(destroyerAttributes().size / 2);
    auto meets = [reach](float own, float ownLength, float other, float otherLength) {
        // Strict comparisons, so areas that merely touch do not meet. With a size of 6 the reach
        // is 3: a destroyer at 10 with length 2 covers 7 to 15, which takes in a stock at 14 but
        // not one at 15.
        return other < own + ownLength + reach && own - reach < other + otherLength;
    };
    Stocks found;
    for (auto& object : userData->locationHandler()->GetObjectsByType(ObjectType::TYPE_STOCK, true, false)) {
        auto* stock = As<StockModel>(object);
        // A stock that blasts under way will empty is left out: with an amount of 10 and a count
        // of 5, two destroyers raise fakeDelta to 10 and a third passes it by.
        if (!stock || stock->locationId() != locationId() || !stock->canIncreaseFakeDelta()) continue;
        if (meets(isoX(), isoWidth(), stock->isoX(), stock->isoWidth()) &&
            meets(isoY(), isoHeight(), stock->isoY(), stock->isoHeight()))
            found.emplace_back(stock);
    }
    return found;
}

void StockDestroyerObjectModel::OnTrigger() {
    if (!timerBehavior->GetTimer()->due) return ObjectModel::OnTrigger();  // not its fuse has ended, but its life
    if (!HasObjectTarget()) {                                              // it waits for the player to come and see
        isTriggerOnInitView = true;
        return;
    }
    ShowCameraEffect("explosion", destroyerAttributes().cameraEffectQuality);
    ShowObjectOnMap({}, false, nullptr);
    renderer->RemoveLayers();
    destroyedStocks = GetStocksInReach();
    // The extra one is the destroyer's own blast. It must be set before any blast starts, because
    // Blast may end at once, and an end that finds 0 here is ignored.
    blastsLeft = 1 + static_cast<int>(destroyedStocks.size());
    for (auto& stock : destroyedStocks) {
        stock->fakeDelta += destroyerAttributes().count;
        stock->InitLocationSound();
        const float distance = (stock->GetPosition() - GetPosition()).length();
        Tween::DelayedCall([this, stock] { Blast(stock); }, distance * BlastTimePerCell)->SetTarget(this);
    }
    Blast(this);
}

void StockDestroyerObjectModel::Blast(ObjectModel* object) {
    auto& blast = destroyerAttributes().triggerLayer;
    if (!blast || !object->HasObjectTarget()) return OnBlastEnd();
    // Both the animation and the time limit below call this. The copies share one flag, so
    // whichever comes first counts the blast and the other does nothing.
    auto end = [self = Weak(this), ended = std::make_shared<bool>(false)] {
        if (self && !std::exchange(*ended, true)) self->OnBlastEnd();
    };
    object->renderer->AddTriggerLayer(blast->layers, end).Forget();
    Tween::DelayedCall(end, LongestBlast)->SetTarget(this);
}

void StockDestroyerObjectModel::OnBlastEnd() {
    if (blastsLeft > 0 && --blastsLeft == 0) Activate();
}

void StockDestroyerObjectModel::Activate() {
    const Stocks stocks = std::exchange(destroyedStocks, {});
    std::vector<int> stockIds;
    for (auto& stock : stocks) stockIds.push_back(stock->instanceId());
    auto command = New<StockDestroyerActivateCommand>(this, stockIds);
    command->Use(this);
    for (auto& stock : stocks) {
        // Takes back exactly what OnTrigger added, so a refused command leaves no mark behind and
        // the next round can choose this stock again.
        stock->fakeDelta -= destroyerAttributes().count;
        command->Use(stock.get(), std::min(stock->left(), destroyerAttributes().count));
    }
    command->errorSignal.Add(this, [this] {
        timerBehavior->UpdateTime(RefusedFuseTime);  // it burns on, and tries again
        // OnTrigger removed the layers, so the destroyer has to be drawn again, with the timer
        // already running.
        renderer->Render(GetConstructedState(), true, false);
    });
    userData->SendCommand(command);
}
