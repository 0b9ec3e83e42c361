/*
 * Runs the piggy bank: the handler turns server records into one active bank, and the bank works
 * out its fill and stage from the progress of a quest. A record goes from UpdatePiggyBanks to
 * PiggyBankModel::Update, which sets the timers, finds the quest and recomputes; between records
 * the quest's own signal leads to QuestUpdated. Clear cuts these links when the bank ends or is
 * replaced. After a sale OnPiggyBankOrderUpdate shows the rewards, with a picture of the bank they
 * came from.
 */
#include "features/shop/piggybank/PiggyBankModel.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/quests/Quests.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/shop/OrderCompletedWindow.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/QuickAccessPiggyBankButton.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/piggybank/PiggyBankWindowModels.h"
#include "foundation/Logger.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

// Ties this quest type to PiggyBankQuestModel. InitActiveQuest depends on it, as it casts the
// quest it finds to that class.
static QuestKind piggyBankQuest(QuestType::PIGGY_BANK, [](QuestData* data, IUserData* userData) {
    return Ref<QuestModel>(New<PiggyBankQuestModel>(data, userData));
});

void PiggyBankQuestModel::Dispose() {
    // Goes out before the base disposes of the quest, so that listeners can still unhook from a
    // whole object.
    questRemovedSignal.Invoke();
    QuestModel::Dispose();
}
void PiggyBankQuestModel::ClearSignals() {
    QuestModel::ClearSignals();
    questRemovedSignal.RemoveAll();
}
int PiggyBankQuestModel::GetConditionProgress() const {
    // Only the first condition counts; a quest without conditions has a progress of 0.
    return GetConditions().empty() ? 0 : GetConditions()[0]->GetProgress();
}

PiggyBankModel::PiggyBankModel(PiggyBankData* staticData, int instanceId, const RawPiggyBankAuthData& record,
                               IUserData* userData)
    : product(userData->productsController() ? userData->productsController()->GetProduct(record.product_id) : nullptr),
      staticData(staticData),
      _instanceId(instanceId),
      userData(userData),
      cooldownTimerBehavior(
          New<OfferTimerBehavior>(this, userData->timerController(), TimerType::TYPE_PIGGY_BANK_COOLDOWN)) {
    timerBehavior = New<OfferTimerBehavior>(this, userData->timerController(), TimerType::TYPE_PIGGY_BANK);
}

void PiggyBankModel::Update(const RawPiggyBankAuthData& record) {
    // The times are set before InitActiveQuest, which asks isCooldown to decide whether a quest is
    // needed.
    cooldownTimerBehavior->UpdateTime(record.cooldown_time_left);
    timerBehavior->UpdateTime(record.time_left);
    InitActiveQuest();
    changeCooldownStateSignal.Invoke();
}

void PiggyBankModel::InitActiveQuest() {
    // The quest is looked up once and kept. During a cooldown the lookup is skipped, and without a
    // quest the bank counts a progress of 0.
    if (!piggyBankQuestModel && !isCooldown()) {
        auto* quests = userData->questsHandler();
        piggyBankQuestModel = As<PiggyBankQuestModel>(quests ? quests->GetQuestModel(staticData->quest_id) : nullptr);
        if (!piggyBankQuestModel) throw std::runtime_error("[piggy-bank] piggy bank quest is missing");
        // Connected only in this branch, so repeated records don't connect the same bank twice.
        piggyBankQuestModel->changeStateSignal.Add(this, &PiggyBankModel::QuestUpdated);
        piggyBankQuestModel->questRemovedSignal.Add(this, &PiggyBankModel::QuestRemoved);
    }
    // Runs even when the quest was already known, so that each record brings the fill and the
    // listeners up to date.
    QuestUpdated();
}

void PiggyBankModel::QuestUpdated() {
    // _progress still holds the last result here. Going from 0 to 5 leaves the animation alone;
    // the next update, from 5 to 6, switches it on.
    if (_progress >= 1) ShowHudAccessButtonAnimation = true;
    const int counted = piggyBankQuestModel ? piggyBankQuestModel->GetConditionProgress() : 0;
    const float gained = staticData->coefficient * static_cast<float>(counted);  // widened, 0.7 x 10 is short of 7
    const float fill = std::floor(static_cast<float>(staticData->start_count) + gained);
    // Capped at the bank's maximum. Starting at 10, with a coefficient of 0.7 and 10 counted, the
    // fill is 17; with a resource_max of 15 it stays at 15.
    _progress = static_cast<int>(std::min(static_cast<float>(staticData->resource_max), fill));
    const auto& stages = ui().stages;
    // Goes from the last stage down and stops at the first whose amount is reached, which needs
    // amounts in rising order. With 0, 50 and 100 and a progress of 60 it skips 100 and gives
    // stage 1. The decrement sits in the condition because an unsigned index can't go below 0. If
    // no amount is reached, stage keeps its value.
    for (size_t i = stages.size(); i-- > 0;)
        if (stages[i].amount <= _progress) {
            stage = static_cast<int>(i);
            break;
        }
    // Both signals follow the new progress and stage, so listeners read a matching pair.
    changeStateSignal.Invoke();
    OnChangeSignal.Invoke(this);
}

void PiggyBankModel::Clear() {
    // Listeners are told first, while the quest and the timers are still attached.
    OnClearSignal.Invoke(this);
    clearSignal.Invoke();
    // The quest can live on without this bank, and its next change would still run QuestUpdated
    // here if the links stayed.
    if (piggyBankQuestModel) {
        piggyBankQuestModel->changeStateSignal.Remove(this, &PiggyBankModel::QuestUpdated);
        piggyBankQuestModel->questRemovedSignal.Remove(this, &PiggyBankModel::QuestRemoved);
    }
    changeCooldownStateSignal.RemoveAll();
    timerBehavior->UpdateTime(std::nullopt);  // its window keeps it, and the server knows it no more
    cooldownTimerBehavior->UpdateTime(std::nullopt);
}

void PiggyBankModel::ShowWindow() { userData->piggyBankHandler()->ShowPiggyBankWindow(this); }
void PiggyBankModel::BuyPiggyBankProduct() {
    // A bank that can't be bought now, or that has no product, makes this a silent no-op.
    if (!isCanBuy() || !product) return;
    const About::Scope scope(As<ISubject>(product));
    product->Buy();
}

// The pointer to member chooses which file of the current stage is meant, so the icon and the main
// picture share this lookup. Without stages the result is empty; otherwise the stage number must
// be a valid index.
static std::string Url(const PiggyBankModel& bank, int IPiggyBankStageData::* file) {
    auto& stages = bank.ui().stages;
    return stages.empty() ? ""
                          : Library::Instance().GetFileUrl(stages[static_cast<size_t>(bank.piggyBankStage())].*file);
}
std::string PiggyBankModel::GetIconUrl() const { return Url(*this, &IPiggyBankStageData::button_image_file_id); }
std::string PiggyBankModel::GetMainImageUrl() const { return Url(*this, &IPiggyBankStageData::main_image_file_id); }
std::string PiggyBankModel::milestoneIconUrl() const {
    return Library::Instance().GetFileUrl(ui().milestone_icon_file_id);
}
std::string PiggyBankModel::GetBackgroundUrl() const { return Library::Instance().GetFileUrl(ui().bg_image_file_id); }

std::string PiggyBankModel::attentionAnimationUrl() const {
    const int file = ui().hud_access_button_animation_file_id;
    // An id of 0 or less means there is no animation, and the library isn't asked.
    return file > 0 ? Library::Instance().GetFileUrl(file) : "";
}

TemporaryPanelInternalItem* PiggyBankModel::GetInternalItemPrefab() const {
    return PrefabUtil::GetPrefab<QuickAccessPiggyBankButton>("Prefabs/Buttons/QuickAccessPiggyBankButton");
}

PiggyBankHandler::PiggyBankHandler(IUserData* userData, const Records<RawPiggyBankAuthData>& records)
    : userData(userData) {
    UpdatePiggyBanks(records);
}
PiggyBankHandler::~PiggyBankHandler() = default;

// Only the first bank counts.
void PiggyBankHandler::UpdatePiggyBanks(const Records<RawPiggyBankAuthData>& records) {
    // No records at all leaves the active bank as it is, whereas a first record that is null or
    // has no time left, tested below, removes it.
    if (records.empty()) return;
    auto& [id, record] = *records.begin();
    if (!record || !record->time_left) return ResetActivePiggyBank();
    // The same instance is updated in place, so windows and listeners keep the bank they hold.
    // Another id leads to a new model.
    if (activePiggyBank && activePiggyBank->instanceId() == id) {
        activePiggyBank->Update(*record);
        return ShowShortcut();
    }
    for (auto& data : Library::Instance().piggyBanks) {
        // An entry without ui is passed over, since the bank reads its stages and pictures from
        // there.
        if (data->id != record->piggy_bank_id || !data->ui) continue;
        // The old bank unhooks from its quest before the new one looks for its own.
        ResetActivePiggyBank();
        auto bank = New<PiggyBankModel>(data, id, *record, userData);
        try {
            // Throws when the quest is missing. The bank becomes active only after this has
            // worked; on failure none is active, as the old one is already gone.
            bank->Update(*record);
        } catch (const std::exception& fault) {
            return Logger::LogError(fault);
        }
        activePiggyBank = bank;
        activePiggyBankChangedSignal.Invoke();
        return ShowShortcut();
    }
}

void PiggyBankHandler::ShowShortcut() {
    // The user interface may not exist yet when records arrive; OnLocationInitialized calls this
    // again.
    if (activePiggyBank && userData->uiModel())
        userData->uiModel()->panelModel->temporaryItemChangedSignal.Invoke(activePiggyBank);
}
void PiggyBankHandler::OnLocationInitialized() { ShowShortcut(); }

void PiggyBankHandler::ResetActivePiggyBank() {
    // The member is emptied before Clear runs, so a listener that Clear calls already finds no
    // active bank, and a second reset does nothing.
    if (auto bank = std::exchange(activePiggyBank, nullptr)) bank->Clear();
}

void PiggyBankHandler::ShowPiggyBankWindow(PiggyBankModel* bank) {
    // Created on first use and then reused. It goes on holding the last bank shown, which
    // OnPiggyBankOrderUpdate falls back on.
    if (!windowModel) windowModel = New<PiggyBankWindowModel>();
    windowModel->SetPiggyBankModel(bank);
    userData->uiModel()->ShowWindow(windowModel);
}

void PiggyBankHandler::OnPiggyBankOrderUpdate(const std::vector<Cost>& rewards, const std::vector<Cost>& vipRewards) {
    ResourcesHandler* resources = userData->resourcesHandler();
    auto window = New<PiggyBankRewardWindowModel>(resources->CreateLootModels(rewards));
    PiggyBankModel* sold = activePiggyBank;
    if (!sold && windowModel) sold = windowModel->piggyBank;  // its last sale has already taken it away
    // When no bank is known the window is still shown, just without this picture being set.
    if (sold) window->bankUrl = sold->GetMainImageUrl();
    CollectPurchaseOnClose(window, resources, resources->CreateLootModels(vipRewards), window->Rewards);
    userData->uiModel()->ShowWindow(window);
}
