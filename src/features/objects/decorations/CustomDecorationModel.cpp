/*
 * Carries out the choice and the purchase of decoration looks. A click on a look passes the checks
 * for waiting and level, then leads to Unlock or Change, and both send a CustomDecorationCommand.
 * The look that is shown changes when a record reaches UpdateDomainProperties, which stores the
 * new index; GetConstructedState then picks the state by that index and puts the chosen layer on
 * the renderer. What is unlocked is asked from the handler, which decorations of the same kind
 * share.
 */
#include "features/objects/decorations/CustomDecorationModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/objects/CustomDecorations.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "foundation/Logger.h"
#include "net/Command.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "world/actions/ObjectActions.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/renderers/StateRenderer.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
// Buys a look, or puts it on.
class CustomDecorationCommand : public BaseCommand {
public:
    CustomDecorationCommand(std::string name, GraphicDecoratorModel* decorator)
        : BaseCommand(std::move(name),
                      {{"user_object_id", decorator->target->instanceId()}, {"index", decorator->index()}}),
          decorator(decorator) {
        // Marks the look as in use, which isProcessing reads to hold back further clicks.
        Use(decorator);
    }

protected:
    // Redraws the look that was bought or chosen; ChooseIndex signals the one that was replaced.
    void OnHandleComplete() override { decorator->changeSignal.Invoke(); }

private:
    const Ref<GraphicDecoratorModel> decorator;
};

class CustomDecorationShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return New<ObjectWindowModel>(target, "custom_decoration");
    }
};
}  // namespace

GraphicDecoratorModel::GraphicDecoratorModel(GraphicDecoratorData* staticModel, Kind kind,
                                             CustomDecorationModel* target)
    : staticModel(staticModel), kind(kind), target(target) {}

const std::string& GraphicDecoratorModel::name() {
    // Translated at the first call and kept after that.
    return _name.empty() ? _name = Translate(staticModel->alias) : _name;
}
int GraphicDecoratorModel::index() const { return staticModel->index; }
int GraphicDecoratorModel::GetRequiredLevel() const { return staticModel->level; }
int GraphicDecoratorModel::viewedId() const {
    // A state is remembered as seen by its stateId, a layer by its index. The cast relies on
    // MakeDecorators, which pairs the State kind with the custom states.
    return kind == State ? static_cast<StateDecoratorData*>(staticModel.get())->stateId : index();
}
bool GraphicDecoratorModel::IsLevelReachedToUse() const {
    return target->userData->resourcesHandler()->CheckLevel(staticModel->level);
}
bool GraphicDecoratorModel::IsActive() const {
    return (kind == State ? target->stateIndex : target->layerIndex) == index();
}
std::string GraphicDecoratorModel::iconUrl() const { return staticModel->iconUrl; }
// The look is busy through its own command, or through a purchase begun at another decoration of
// the kind, which marks the shared staticModel.
bool GraphicDecoratorModel::isProcessing() const { return IsInUse(this) || IsInUse(staticModel); }
void GraphicDecoratorModel::OnDecoratorViewed() { target->handler()->SaveDecoratorAsViewed(viewedId()); }

bool GraphicDecoratorModel::IsUnlocked() const {
    const int kindOfObject = target->staticModel->id;
    return kind == State ? target->handler()->IsStateUnlocked(kindOfObject, index())
                         : target->handler()->IsLayerUnlocked(kindOfObject, index());
}

std::vector<Ref<CostModel>> GraphicDecoratorModel::costs() const {
    // The cost models are made once and then reused, so the check, the button and the payment work
    // on the same ones.
    if (unlockCosts.empty())
        unlockCosts = target->userData->resourcesHandler()->CreateCostModels(
            staticModel->unlockCosts,
            kind == State ? CostTarget::CUSTOM_DECORATION_STATE : CostTarget::CUSTOM_DECORATION_LAYER);
    return unlockCosts;
}

int GraphicDecoratorModel::confirmAmount() const {
    return target->userData->resourcesHandler()->GetPremiumAmountFromCosts(costs());
}
std::string GraphicDecoratorModel::descriptionText() const {
    const std::string name = Translate(staticModel->alias);
    return kind == State ? name : Translate("ui_window_confirm_buy_custom_layer") + " " + name;
}
std::string GraphicDecoratorModel::confirmButtonDescription() const { return Translate("ui_button_buy"); }
std::string GraphicDecoratorModel::purchaseDescription() const {
    return Translate("ui_buy_resource_custom_decoration");
}
std::string GraphicDecoratorModel::GetChangeButtonLabel() const { return Translate("ui_button_choose"); }

// Joins the kind and the command into the name, for example "decoration/state-unlock" or
// "decoration/layer-change". A look that is not unlocked is paid for before the command goes out;
// a change of an unlocked look costs nothing.
void GraphicDecoratorModel::Send(const std::string& command) {
    auto sent =
        New<CustomDecorationCommand>((kind == State ? "decoration/state-" : "decoration/layer-") + command, this);
    if (!IsUnlocked()) {
        ResourcesHandler::Pay(sent, costs());
        sent->Use(staticModel);  // it is bought for all decorations of the kind
    }
    target->userData->SendCommand(sent);
}

void GraphicDecoratorModel::Unlock() {
    // A confirmation or a finished purchase can arrive when the look is unlocked already; this
    // keeps it from being paid for twice.
    if (IsUnlocked()) return;
    Send("unlock");
    if (kind == State) Analytics().UnlockCustomState(target->libraryId(), index(), confirmAmount());
    else Analytics().UnlockCustomLayer(target->libraryId(), index(), confirmAmount());
}

// Sends the wish and leaves the index alone; stateIndex and layerIndex are set in
// UpdateDomainProperties.
void GraphicDecoratorModel::Change() {
    if (IsActive()) return;
    if (IsUnlocked()) return Send("change");
    const std::string what = kind == State ? "state" : "layer";
    Logger::LogError("[object] change custom decoration " + what + " error. " + (kind == State ? "State " : "Layer ") +
                     std::to_string(index()) + " is not unlocked");
}

// True means that the caller has to stop, the reverse of CheckLevel, where true means go on.
bool GraphicDecoratorModel::CheckIsProcessing() const { return MustWait(isProcessing()); }

bool GraphicDecoratorModel::CheckLevel() const {
    if (IsLevelReachedToUse()) return true;
    target->userData->uiModel()->ShowErrorNotification(
        Translate("ui_level_required", Translator::Options{{"level", std::to_string(staticModel->level)}}));
    return false;
}

void GraphicDecoratorModel::OnChangeButtonClick() {
    if (!CheckIsProcessing() && CheckLevel() && IsUnlocked()) Change();
}

// There are three ways to the purchase. Costs that the player cannot meet open the purchase
// window, which comes back through OnPurchaseComplete. If no premium amount is involved
// (confirmAmount() is 0), the look is unlocked at once. With an amount of 5, say, the player has
// to confirm first, and ConfirmAction unlocks it.
void GraphicDecoratorModel::OnUnlockButtonClick() {
    if (CheckIsProcessing() || !CheckLevel()) return;
    auto* resources = target->userData->resourcesHandler();
    if (!resources->CheckCostModels(costs())) resources->OpenPurchaseWindow(this);
    else if (confirmAmount() < 1) Unlock();
    else resources->ConfirmSpendPremiumResource(this);
}

// The decoration

CustomDecorationHandler* CustomDecorationModel::handler() const {
    return userData->locationHandler()->customDecorationHandler();
}
Ref<IEntityAction> CustomDecorationModel::GetShowWindowAction() {
    return New<CustomDecorationShowWindowAction>(this, userData);
}

void CustomDecorationModel::AfterBuildCommandUpdate() {
    FakeWorkTargetModel::AfterBuildCommandUpdate();
    // The window opens by itself after building, but not when the active location is out of view.
    if (userData->locationHandler()->GetActiveLocationModel()->isShown) GetShowWindowAction()->Execute();
}

void CustomDecorationModel::MakeDecorators() {
    auto& definition = StaticAs<CustomDecorationObjectData>();
    for (auto& state : definition.GetCustomStates())
        stateModels.push_back(New<GraphicDecoratorModel>(state, GraphicDecoratorModel::State, this));
    for (auto& layer : definition.GetCustomLayers())
        layerModels.push_back(New<GraphicDecoratorModel>(layer, GraphicDecoratorModel::Layer, this));
}

static void ChooseIndex(int& index, std::optional<int> value, const CustomDecorationModel::Decorators& decorators) {
    // A record without this index, or with the one already set, changes nothing and signals
    // nobody.
    if (!value || *value == index) return;
    // The index changes before the signal: going from 0 to 2, look 0 is told when index is already
    // 2, so its IsActive gives false and its card loses the tick.
    const int old = std::exchange(index, *value);
    for (auto& decorator : decorators)
        if (decorator->index() == old) decorator->changeSignal.Invoke();
}

void CustomDecorationModel::UpdateDomainProperties(const RawUserObjectData& record) {
    if (stateModels.empty()) MakeDecorators();  // the first record comes while it is made
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* decoration = dynamic_cast<const RawCustomDecorationData*>(&record);
    // Other records, and those without the custom part, leave both indexes as they are.
    if (!decoration || !decoration->custom_decoration) return;
    ChooseIndex(stateIndex, decoration->custom_decoration->state_index, stateModels);
    // Without a real choice of layers the index is still stored, but the empty list means that no
    // look is signalled.
    ChooseIndex(layerIndex, decoration->custom_decoration->layer_index, hasCustomLayers() ? layerModels : Decorators());
}

// Besides finding the state, this renews the layers on the renderer. An unknown index is logged
// and gives null, and the layers are then left alone.
GraphicStateData* CustomDecorationModel::GetConstructedState() {
    auto* state = StaticAs<CustomDecorationObjectData>().GetCustomState(stateIndex);
    if (state) UpdateCustomLayers();
    else Logger::LogError("[object] custom decoration state index " + std::to_string(stateIndex) + " not found");
    return state;
}

void CustomDecorationModel::UpdateCustomLayers() {
    if (!hasCustomLayers() || !renderer) return;
    // The old layer is taken off first, or the new one would be added to it.
    renderer->ClearInjectedLayers(true);
    renderer->InjectLayers(StaticAs<CustomDecorationObjectData>().GetCustomLayersData(layerIndex));
}

bool CustomDecorationModel::AllDecoratorsViewed(const Decorators& decorators) const {
    // An empty list counts as viewed, so a decoration without layers gets no mark for them.
    return std::ranges::all_of(
        decorators, [this](auto& decorator) { return handler()->WasDecoratorViewed(decorator->viewedId()); });
}
