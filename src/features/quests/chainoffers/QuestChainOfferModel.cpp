/*
 * Builds a chain offer from library data: its product, its timer and one item for each quest of
 * the chain. An item follows the player's quest once that exists and turns its changes into
 * signals, which the offer forwards, so whoever listens to the offer hears of its quests too.
 * Payment is the gate: until the user's record says the offer is paid, asking for help or for a
 * reward opens the purchase window instead.
 */
#include "features/quests/chainoffers/QuestChainOfferModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/shop/PaidRewardsWindow.h"
#include "features/shop/ProductModel.h"
#include "features/shop/ProductsHandler.h"
#include "foundation/PrefabUtil.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "net/commands/TriggerCommand.h"
#include "ui/UserInterfaceModel.h"

WINDOW(PaidRewardsWindow, "quest_chain_offer_rewards_reminder", "QuestChainOffer/QuestChainOfferPurchaseWindow")

namespace {
// Its reward is taken from its card alone, which knows whether the offer was bought.
class QuestChainOfferQuestModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    bool CanTakeRewardAutomatically() const override { return false; }
    void ExecuteNotificationAction() override;
    void SendCompleteQuestAnalytics() override {}
};
// Nothing refers to this object by name. Constructing it is what ties the quest type to the class
// above.
const QuestKind kind(QuestType::QUEST_CHAIN_OFFER, MakeQuest<QuestChainOfferQuestModel>);

void QuestChainOfferQuestModel::ExecuteNotificationAction() {
    userData->questChainOfferHandler()->ShowQuestChainOfferWindow();
}

class QuestChainOfferTrigger : public TriggerCommand {
public:
    explicit QuestChainOfferTrigger(int offerId)
        : TriggerCommand(CommonCommandTypes::QUEST_CHAIN_OFFER_TRIGGER, offerId, TimerType::TYPE_QUEST_CHAIN_OFFER) {}

protected:
    void ProcessUpdate(ServerResponse& response) override {
        TriggerCommand::ProcessUpdate(response);
        // The base class handles the reply first. A reply that brings no inbox resources leaves
        // the inbox alone.
        if (!response.inbox_resources.empty()) userData->UpdateInboxResources(response.inbox_resources);
    }
};

using QuestChainOfferTimerBehavior =
    TimerBehaviorOf<CommandTimer<TimerType::TYPE_QUEST_CHAIN_OFFER, QuestChainOfferTrigger>>;

// Closes once its offer is bought, or over.
class QuestChainOfferPurchaseWindowModel : public PaidRewardsWindowModel {
public:
    explicit QuestChainOfferPurchaseWindowModel(QuestChainOfferModel* offer)
        : PaidRewardsWindowModel("quest_chain_offer_rewards_reminder"), offer(offer) {
        _headerText = Translate(offer->UiConfig.purchase_header_alias);
        // The purchase may be noticed in two ways, by the offer's new state or by the product's
        // signal. Both end in CloseOnce, so their order does not matter.
        offer->OnStateChange.Add(this, &QuestChainOfferPurchaseWindowModel::OnOfferChange);
        if (offer->Product)
            offer->Product->PurchaseCompleteSignal.Add(this, &QuestChainOfferPurchaseWindowModel::CloseOnce);
    }

    std::string Description() const override { return Translate(offer->UiConfig.purchase_description_alias); }
    std::string BackgroundUrl() const override { return offer->Product ? offer->Product->BackgroundUrl() : ""; }
    BaseTimer* Timer() const override { return offer->Timer(); }
    ProductModel* Product() const override { return offer->Product; }
    const char* RewardItemType() const override { return "quest-chain-offer-reward"; }
    std::vector<Ref<IRenderableEnhancedModel>> GetAvailableRewards() const override {
        std::vector<Ref<IRenderableEnhancedModel>> rewards;
        // Lists the first reward of each quest that has one, whether or not it was taken already.
        for (auto& quest : offer->Quests)
            if (quest->Reward) rewards.push_back(quest->Reward);
        return rewards;
    }

private:
    void OnOfferChange() {
        if (offer->IsPayed || !offer->IsActive()) CloseOnce();
    }
    void CloseOnce() {
        // isOpenWindow is tested first, so a signal that comes before the window is open does not
        // use up the one close. After that exchange returns false to the first caller, which
        // closes, and true to later ones, which do nothing.
        if (isOpenWindow && !std::exchange(closes, true)) CloseWindow();
    }

    // Keeps the offer alive as long as the window model, whose getters use it without a check.
    const Ref<QuestChainOfferModel> offer;
    bool closes = false;
};
}  // namespace

// A quest

QuestChainOfferQuestItemModel::QuestChainOfferQuestItemModel(QuestData* questData, QuestChainOfferModel* offer,
                                                             IUserData* userData)
    : _questData(questData), _questChainOfferModel(offer), _userData(userData) {
    // front() needs a filled list. A quest without rewards leaves Reward null, so its users have
    // to test it.
    if (!questData->rewards.empty())
        Reward = userData->resourcesHandler()->CreateCostModel(questData->rewards.front(), "");
}

QuestChainOfferQuestItemModel::~QuestChainOfferQuestItemModel() = default;

// An offer that comes again brings new models of the same quests.
QuestModel* QuestChainOfferQuestItemModel::GetQuestModel() {
    QuestModel* quest = _userData->questsHandler()->GetQuestModel(_questData->id);
    // A known model ends the call here. This method runs at nearly every question about the quest,
    // and without this test each run would subscribe OnQuestStateChange once more.
    if (!quest || quest == static_cast<QuestModel*>(_questModel)) return quest;
    _questModel = quest;
    // The starting value for OnQuestStateChange, taken before the first change of this model can
    // be heard.
    _wasNew = quest->isNew();
    quest->changeStateSignal.Add(this, &QuestChainOfferQuestItemModel::OnQuestStateChange);
    return quest;
}

// A quest that gets done before it was seen stops being new, too.
void QuestChainOfferQuestItemModel::OnQuestStateChange() {
    // Compares the newness before and after. A new quest that is seen goes from true to false
    // while active, so only the notification signal fires. One completed unseen goes from true to
    // false and is no longer active, so both fire. One completed after it was seen stays false, so
    // only the state signal fires.
    const bool newChanged = std::exchange(_wasNew, IsNew()) != IsNew();
    if (newChanged) OnNewQuestNotificationChangeSignal.Invoke();
    if (!newChanged || !IsActive()) OnQuestStateChangeSignal.Invoke();
}

const std::string& QuestChainOfferQuestItemModel::Title() const { return _questData->name; }
bool QuestChainOfferQuestItemModel::IsPayed() const { return _questChainOfferModel->IsPayed; }
// Without a quest these four answer false. They are not const because asking may bind the item to
// a quest model that GetQuestModel has just found.
bool QuestChainOfferQuestItemModel::IsNew() { return GetQuestModel() && GetQuestModel()->isNew(); }
bool QuestChainOfferQuestItemModel::IsActive() { return GetQuestModel() && GetQuestModel()->isActive(); }
bool QuestChainOfferQuestItemModel::IsRewardAvailable() { return GetQuestModel() && GetQuestModel()->isCompleted(); }
bool QuestChainOfferQuestItemModel::IsRewardTaken() { return GetQuestModel() && GetQuestModel()->isArchived(); }

bool QuestChainOfferQuestItemModel::CanHelp() {
    const QuestModel* quest = GetQuestModel();
    if (!quest || quest->GetConditions().empty()) return false;
    // The helper action is brought up to date before CanHelp is asked. Only the first condition of
    // the quest decides.
    quest->GetConditions().front()->UpdateHelperAction();
    return quest->GetConditions().front()->CanHelp();
}

void QuestChainOfferQuestItemModel::Help() {
    // There are three outcomes: an unpaid offer opens the purchase window, a quest with conditions
    // passes the request to its first one, and otherwise the player gets a notice. The signal
    // after the notice lets the window point out the quest that is active.
    if (!_questChainOfferModel->IsPayed) return _questChainOfferModel->ShowPurchaseWindow();
    if (const QuestModel* quest = GetQuestModel(); quest && !quest->GetConditions().empty())
        return quest->GetConditions().front()->Help();
    _userData->uiModel()->ShowTextNotification(Translate("ui_quest_chain_offer_quest_unavailable"), Color{1, 1, 1, 1});
    QuestUnavailableSignal.Invoke();
}

void QuestChainOfferQuestItemModel::GetReward() {
    if (!_questChainOfferModel->IsPayed) return _questChainOfferModel->ShowPurchaseWindow();
    // The state is asked again at the click, so no command goes out for a quest that is absent,
    // unfinished or already archived.
    if (IsRewardAvailable()) GetQuestModel()->SendGetRewardsCommand();
}

void QuestChainOfferQuestItemModel::OnDisplayQuest() {
    if (QuestModel* quest = GetQuestModel()) quest->OnDisplayQuest();
}

EnhancedScrollerCellView* QuestChainOfferQuestItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/QuestChainOfferCardItem");
}

// The offer

QuestChainOfferModel::QuestChainOfferModel(QuestChainOfferData* libraryData, IUserData* userData)
    : TitleAlias(libraryData->Alias),
      UiConfig(libraryData->UiConfig.value_or(RawQuestChainOfferUiConfigData())),
      _id(libraryData->Id),
      _userData(userData),
      _timerBehavior(New<QuestChainOfferTimerBehavior>(this, userData->timerController())) {
    Library& library = Library::Instance();
    auto* productData = library.GetQuestChainOfferProductData(libraryData->ResourceID);
    // Product stays null when there is no products controller, or no product in the library for
    // this offer, so its users have to check it.
    if (auto* products = userData->productsController(); products && productData)
        Product = As<QuestChainOfferProductModel>(products->GetProduct(productData->id));
    std::vector<Ref<QuestData>> chain;
    for (auto& quest :
         library.CreateQuestChain(library.GetQuest(libraryData->QuestID), chain, QuestType::QUEST_CHAIN_OFFER))
        AddQuestItemModel(quest);
}

QuestChainOfferModel::~QuestChainOfferModel() = default;

void QuestChainOfferModel::AddQuestItemModel(QuestData* questData) {
    auto item = New<QuestChainOfferQuestItemModel>(questData, this, _userData);
    // Both signals are connected before the item looks up its quest, so nothing it reports from
    // then on is missed.
    item->OnQuestStateChangeSignal.Add(this, &QuestChainOfferModel::DispatchStateChangeSignal);
    item->OnNewQuestNotificationChangeSignal.Add(this, &QuestChainOfferModel::DispatchQuestNewNotificationChangeSignal);
    item->GetQuestModel();  // from now on it follows its quest
    Quests.push_back(item);
}

void QuestChainOfferModel::Update(const RawUserQuestChainOfferData* record) {
    // Stores the new flag and keeps the old one for the comparison below. No record means not
    // paid.
    const bool wasPayed = std::exchange(IsPayed, record && record->is_payed == 1);
    // The time is set before any signal goes out, as listeners ask IsActive and must get the new
    // answer.
    _timerBehavior->UpdateTime(record ? record->time_left : std::nullopt);
    // The cards show other buttons once the offer is paid, but they listen to their quest items
    // alone, so each item has to signal. Every such signal also reaches OnStateChange: a purchase
    // with five quests fires it five times here and once more below.
    if (wasPayed != IsPayed)
        for (auto& quest : Quests) quest->OnQuestStateChangeSignal.Invoke();
    // Fires even if the payment did not change, since the time may have.
    OnStateChange.Invoke();
}

// A reply may bring the next quest after the change of the one before, when its card has been drawn already.
void QuestChainOfferModel::OnQuestAdded(const QuestModel* quest) {
    // The lookup also binds an item to the quest that has just arrived, so from here on its
    // changes are heard. Only the matching card is redrawn.
    for (auto& item : Quests)
        if (item->GetQuestModel() == quest) item->OnQuestStateChangeSignal.Invoke();
}

bool QuestChainOfferModel::HasNewQuest() const {
    return std::ranges::any_of(Quests, [](auto& quest) { return quest->IsNew(); });
}

int QuestChainOfferModel::GetAvailableRewardsCount() const {
    return static_cast<int>(std::ranges::count_if(Quests, [](auto& quest) { return quest->IsRewardAvailable(); }));
}

void QuestChainOfferModel::ShowPurchaseWindow() {
    _userData->uiModel()->ShowWindow(New<QuestChainOfferPurchaseWindowModel>(this), true);
}
