/*
 * Keeps count of a pile and decides what a press on it does. The server's records set amount,
 * while Take and GiveBack move taken for uses still under way; after each change the number of
 * possible uses is worked out again. A press goes through GetMainAction, which gives the hint
 * first where one is needed and otherwise the use, and CutStock either hands that to the avatar as
 * a goal or runs it. Queueing a use closes the hint and may lead on to the nearest other stock.
 */
#include "features/objects/stocks/StockModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/objects/stocks/StockActions.h"
#include "features/objects/stocks/StockHints.h"
#include "foundation/Ticker.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/renderers/StateRendererKinds.h"

StockModel::~StockModel() = default;

GameResource* StockModel::stockResource() const {
    return userData->resourcesHandler()->GetResource(attributes().ResourceId);
}

StockModel::Costs StockModel::extractStockCostsModels() const {
    return userData->resourcesHandler()->CreateCostModels(attributes().ExtractCosts, CostTarget::STOCK_USE);
}

void StockModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawStockUserObjectData*>(&record);
    if (!own || !own->stock) throw std::runtime_error("[stock] stock property must be not null");
    engaged = own->stock->engaged.value_or(false);
    const int before = std::exchange(amount, own->stock->amount.value_or(0));
    // What the record shows as gone may be uses already counted in taken, so that falls by what
    // Settle returns. With amount 20 and taken 5, a record of 15 for which Settle returns 5 leaves
    // left() at 15; otherwise the use would count twice.
    taken -= AbstractCommand::Settle(this, before - amount);
    UpdateUseLimit();
    // Needs the new limit: a queue of 4 over a pile with 3 uses left shrinks to 3.
    _useQueueCount = std::min(_useQueueCount, _useLimit);
    if (!HasObjectTarget()) return;
    // Held weakly, because the renderer may be gone by the next frame.
    Ticker::CallOnNextFrame([drawn = Weak(As<StockStateRenderer>(renderer))] {
        if (drawn) drawn->AnimateOnExtract();
    });
}

// Rounds up, so a remainder is a use of its own: 11 left with a delta of 5 gives 15 / 5 = 3, and 0
// left gives 4 / 5 = 0.
void StockModel::UpdateUseLimit() { _useLimit = (left() + delta() - 1) / delta(); }

bool StockModel::Take(int used) {
    // All or nothing: a refused take changes neither taken nor the limit.
    if (used > left()) return false;
    taken += used;
    UpdateUseLimit();
    return true;
}

void StockModel::GiveBack(int used) {
    taken -= used;
    UpdateUseLimit();
}

void StockModel::AfterRemove() {
    ObjectModel::AfterRemove();
    // Without a hint of its own, the stock leaves the view and the input state alone, as they may
    // belong to another object.
    if (!hint) return;
    userData->uiModel()->HideHintView();
    if (auto* input = userData->cursorModesController()->inputStateHandler()) input->SetDefaultState();
}

// Its look

void StockModel::InitRenderer() {
    auto wobbling = New<StockStateRenderer>();
    wobbling->SetUseExtractAnimationAttribute(attributes().UseExtractAnimation);
    renderer = wobbling;
}

// Goes by amount and not left(), so the pile looks smaller only once a record has confirmed it.
GraphicStateData* StockModel::GetConstructedState() { return attributes().GetVisualStateForAmount(amount); }
Ref<WorkerGoal> StockModel::GetSpecifiedWorkerGoal() {
    return New<FactoryWorkerGoal>(this, attributes().AnimationStateAlias, false);
}
void StockModel::SelectGround(bool selected) {
    (selected ? stockDestroyerGroundSelectSignal : stockDestroyerGroundDeselectSignal).Invoke();
}

void StockModel::DispatchExtractEffectSignal() {
    if (!attributes().VisualEffectId.empty()) entityEffectSignal.Invoke(attributes().VisualEffectId, this);
}

ObjectHintBase* StockModel::CreateHint() {
    // Asked first, so a gift that has both marks shows its sender.
    if (isSocialGift()) return Templates::Create<ObjectHintBase>("Prefabs/Hints/SocialGiftHint");
    if (attributes().IsObjectGift) return Templates::Create<ObjectHintBase>("Prefabs/Hints/StockGiftHint");
    return Templates::Create<ObjectHintBase>("Prefabs/Hints/StockHint");
}

// Throws if the hint is no StockHintBase, so each prefab named in CreateHint has to carry one.
void StockModel::UpdateHint() { dynamic_cast<StockHintBase&>(*hint).InitIcon(*this); }

// Taking from it

// sic: it has room
bool StockModel::isUseLimitReached() const {
    return (ObjectModel::isUseLimitReached() && !engaged) || !stockResource();
}

Ref<IEntityAction> StockModel::GetMainAction() {
    if (isShowHint || !attributes().NeedHint) return New<StockExtractAction>(this, userData);
    return New<ShowHintStockAction>(this, userData, false);
}

Ref<IEntityAction> StockModel::GetLongPressAction() {
    if (!isShowHint && attributes().NeedHint) New<ShowHintStockAction>(this, userData, false)->Execute();
    // Comes after the hint action, whose input state subscribes to this signal when set; the other
    // way round, the press that opens the hint would not reach it.
    onHintLongPressSignal.Invoke();
    if (!attributes().NeedHint) CutStock();
    return {};  // whoever asks would run a use at once, without the avatar and the queue
}

void StockModel::CutStock() {
    auto action = GetMainAction();
    if (action->hasWorkerGoal())
        userData->locationHandler()->GetActiveLocationModel()->AddAvatarGoal(action->workerGoal());
    else action->Execute();
}

void StockModel::AddToUseQueue() {
    ObjectModel::AddToUseQueue();
    if (!userData->uiModel()) return;
    userData->uiModel()->HideHintView();
    TryShowNearestStock();
}

void StockModel::TryShowNearestStock() {
    auto* ui = userData->uiModel();
    auto* locations = As<LocationsHandler>(userData->locationHandler());
    // The view stays where it is while something covers it or the move panel is open.
    if (locations && !ui->isCovered() && !ui->panelModel->isMovePanelOpen()) locations->ShowNearestStockObject(this);
}

// Leading the player here

std::vector<int> StockModel::GetProductionResourceIds() const {
    return stockResource() ? std::vector{stockResource()->instanceId()} : std::vector<int>();
}

Ref<IAction> StockModel::GetProductionAction(const std::vector<GameResource*>&) {
    return New<LeaveWindowsAction>(userData->uiModel(),
                                   std::vector<Ref<IAction>>{New<ShowObjectOnMapAction>(this).get()});
}

Ref<IAction> StockModel::GetRandomProductionObjectAction() {
    // The hint comes as the follow-up to showing the stock, here with the arrow that GetMainAction
    // leaves out.
    return New<ShowObjectOnMapAction>(this, false, New<ShowHintStockAction>(this, userData, true).get());
}
