/*
 * Follows an object's wish through the server's records. UpdateDomainProperties takes over
 * experience, timer type, wish, level and time left, asks for a wish if the object is ready for
 * one, then refreshes the bubble and tells its listeners. Player actions go to the controller and
 * leave the stored wish as it is until another record arrives. Between records the model listens
 * to the amounts of the wished resources, since they decide whether the wish can be completed.
 */
#include "features/orders/wishes/ObjectWishModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/orders/wishes/ObjectWishCommands.h"
#include "features/orders/wishes/ObjectWishController.h"
#include "features/orders/wishes/ObjectWishWindowModels.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/renderers/ObjectBubble.h"

namespace {
using ObjectWishTimer = CommandTimer<TimerType::TYPE_OBJECT_WISH, ObjectWishTrigger>;
using WishObjectTimerBehavior = TimerBehaviorOf<ObjectWishTimer>;

class ShowWishObjectWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return New<ObjectWishWindowModel>(userData, As<ObjectWishModel>(target));
    }
};

// What is missing for a wish, as long as the object has that wish.
class WishPurchase : public PurchaseResourceDefaultImpl, public ISubject {
public:
    explicit WishPurchase(ObjectWishModel* object)
        : PurchaseResourceDefaultImpl(object->wishCost(), object->purchaseDescription()), object(object) {}
    std::string iconUrl() const override { return object->iconUrl(); }
    std::string purchaseButtonText() const override { return object->purchaseButtonText(); }
    bool isOver() const override {
        // The last test ends the offer when the wish has been replaced or cleared, as the object
        // then holds other costs than those taken at construction.
        return object->isOver() || object->GetTimer()->due || object->wishCost() != costs();
    }

private:
    const Ref<ObjectWishModel> object;
};
}  // namespace

ObjectWishModel::~ObjectWishModel() = default;

const WishAttributes& ObjectWishModel::attributes() const {
    auto* reached = As<WishAttributes>(objectAttributes);
    return reached ? *reached : staticModel->AttributesAs<WishAttributes>();
}

int ObjectWishModel::GetMaxXPForLevel() const {
    const WishLevel last = attributes().maxLevelData();
    // At level 2 of 5 this is the threshold of level 3; at level 5 there is no next one to ask
    // for, so the last level's own is used.
    return _level == last.level ? last.wishXp : attributes().GetMinXPForLevel(_level + 1);
}

std::string ObjectWishModel::levelUpDescription() const { return Translate(attributes().levelUpDescriptionAlias); }

std::string ObjectWishModel::GetBackgroundImageUrl() const {
    const int fileId = attributes().backgroundImageFileId;
    return fileId < 1 ? GetLocationContextImageUrl() : Library::Instance().GetFileUrl(fileId);
}

ObjectWishModel::CostModels ObjectWishModel::GetRandoms() const {
    return userData->resourcesHandler()->CreateCostModels(attributes().RandomRewards, CostTarget::OBJECT_WISH);
}

bool ObjectWishModel::isEnoughResourceToComplete() const {
    // An empty cost counts as enough, and the list is also empty when there is no wish; that is
    // why HasCompleteNotification asks for isWishGenerated as well.
    return _wishCost.empty() || userData->resourcesHandler()->CheckCostModels(_wishCost);
}
GraphicStateData* ObjectWishModel::GetConstructedState() {
    return hasActiveWish() ? attributes().stateWish : attributes().stateIdle;
}

// The server's records

void ObjectWishModel::Prepare() {
    wishTimerBehavior = New<WishObjectTimerBehavior>(this, userData->timerController());
    objectWishController = userData->CreateObjectWishController(this);
    // The base controller's methods are empty, so later calls need no null check; a set controller
    // also tells UpdateDomainProperties that this has run.
    if (!objectWishController) objectWishController = New<ObjectWishControllerBase>(this, userData);
}

void ObjectWishModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    ClearWish();
    if (wishTimerBehavior) wishTimerBehavior->Clear();
}

void ObjectWishModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    if (!userData) return;
    if (!objectWishController) Prepare();
    auto* own = dynamic_cast<const RawWishUserObjectData*>(&record);
    // A record without wish data leaves the current wish, level and time as they are.
    if (!own || !own->object_wish || !wishTimerBehavior) return;
    const RawObjectWish& wish = *own->object_wish;
    _wishExp = wish.object_wish_xp;
    timerType = wish.type_timer;
    UpdateWish(wish);
    UpdateLevel(wish.level);
    wishTimerBehavior->UpdateTime(wish.time_left);
    // Only now are type and time both from this record; asked earlier, the new type would be
    // judged with the old time, and a finished cooldown could still seem to run.
    AskForWish();
    UpdateBubble();
    updateNotificationSignal.Invoke();
}

void ObjectWishModel::AskForWish() {
    if (isReadyToGenerateWish()) objectWishController->WishGenerate();
}

void ObjectWishModel::ClearWish() {
    // The member is emptied before the listeners go; without their removal, a cost model still
    // held elsewhere would keep calling this object for a past wish.
    for (auto& cost : std::exchange(_wishCost, {}))
        cost->changeAmountSignal().Remove(this, &ObjectWishModel::OnCostAmountChange);
    _mainReward = nullptr;
    _wishCoinReward = nullptr;
    _wishExpReward = 0;
}

void ObjectWishModel::UpdateWish(const RawObjectWish& wish) {
    ClearWish();
    // The main reward decides whether there is a wish at all: without it, costs and other rewards
    // are ignored, and isWishGenerated stays false.
    if (!wish.wish_reward) return;
    ResourcesHandler* resources = userData->resourcesHandler();
    _mainReward = resources->CreateCostModel(CostData(*wish.wish_reward), CostTarget::OBJECT_WISH);
    if (wish.wish_coin_reward)
        _wishCoinReward = resources->CreateCostModel(CostData(*wish.wish_coin_reward), CostTarget::OBJECT_WISH);
    _wishExpReward = wish.wish_xp_reward.value_or(0);
    _wishCost = resources->CreateCostModels(CostData::CreateCosts(wish.wish_costs), CostTarget::OBJECT_WISH);
    for (auto& cost : _wishCost) cost->changeAmountSignal().Add(this, &ObjectWishModel::OnCostAmountChange);
}

void ObjectWishModel::UpdateLevel(int value) {
    const int before = std::exchange(_level, value);
    auto* ui = userData->uiModel();
    // _level starts at 0, so the first record opens no window: 0 to 3 is silent, 3 to 4 shows it,
    // 3 to 3 doesn't. The new level is already stored when the window model is made.
    if (ui && before >= 1 && before != value) ui->ShowWindow(New<ObjectWishLevelUpWindowModel>(this), true);
}

void ObjectWishModel::OnCostAmountChange(int) {
    UpdateBubble();
    updateNotificationSignal.Invoke();
}

// What the player does with it

void ObjectWishModel::WishComplete() {
    // Checked here as well as in the controller, since the other branch would offer a purchase
    // while the object is still processing.
    if (isProcessing()) return;
    if (isEnoughResourceToComplete()) objectWishController->WishComplete();
    else userData->resourcesHandler()->OpenPurchaseWindow(New<WishPurchase>(this));
}

void ObjectWishModel::WishCancel() { objectWishController->WishCancel(); }
void ObjectWishModel::SkipCooldown() { objectWishController->SkipCooldown(); }
Ref<IEntityAction> ObjectWishModel::GetMainAction() { return New<ShowWishObjectWindowAction>(this, userData); }
std::string ObjectWishModel::purchaseDescription() const { return Translate("ui_object_wish_buy_resource"); }
std::string ObjectWishModel::purchaseButtonText() const { return Translate("ui_btn_complete"); }

// As a source of experience

std::vector<int> ObjectWishModel::GetProductionResourceIds() const {
    return {Library::Instance().config->experienceResourceId};
}

Ref<IAction> ObjectWishModel::GetProductionAction(const std::vector<GameResource*>&) {
    Ref<IEntityAction> window = GetShowBuildWindowAction();
    // A build action that opens no window, or none at all, gives way to the wish window; the
    // object on the map comes before it in the list.
    if (!As<ShowWindowAction>(window)) window = GetMainAction();
    return New<LeaveWindowsAction>(userData->uiModel(),
                                   std::vector<Ref<IAction>>{New<ShowObjectOnMapAction>(this, false), window});
}

// Its bubble

bool ObjectWishModel::NeedToShowConstructedBubble() const {
    return FakeWorkTargetModel::NeedToShowConstructedBubble() &&
           (isOnCooldown() || isEnoughResourceToComplete() || hasActiveWish());
}

void ObjectWishModel::UpdateConstructedBubbleState() {
    if (NeedToShowConstructedBubble()) ShowBubble();
}

void ObjectWishModel::UpdateConstructedBubbleParams() {
    auto& icons = AssetsBase::GetSupportedBubbleIcons();
    auto& bubble = dynamic_cast<ObjectBubbleWithIcon&>(*bubbleView);
    // Cooldown goes first, because the cost may then be empty, which counts as enough and would
    // give the checkmark.
    if (isOnCooldown()) bubble.SetIcon(icons.IconCooldown);
    else bubble.SetIcon(isEnoughResourceToComplete() ? icons.IconCheckmark : icons.IconExclamationBlue);
}
