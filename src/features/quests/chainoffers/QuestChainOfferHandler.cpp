/*
 * Keeps the chain offers by id, creates one from the library when a record first names it, and
 * reports changes of any offer through one signal. That signal redraws the HUD button, whose look
 * is worked out afresh from the offers each time. Added quests are passed on to the offers, so
 * that their cards can follow them.
 */
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/chainoffers/QuestChainOfferModel.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

QuestChainOfferWindowModel::QuestChainOfferWindowModel(QuestChainOfferHandler::Offers offers)
    : WindowBaseModel("quest_chain_offer"), offers(std::move(offers)) {}

QuestChainOfferWindowModel::~QuestChainOfferWindowModel() = default;

QuestChainOfferHandler::QuestChainOfferHandler(IUserData* userData) : _userData(userData) {
    if (auto* quests = As<QuestsHandler>(userData->questsHandler()))
        quests->questAddedSignal.Add(this, &QuestChainOfferHandler::OnQuestAdded);
    auto* ui = userData->uiModel();
    // Without a UI model neither the window nor the button is connected. DrawHudButton relies on
    // this, as it uses uiModel() without a check.
    if (!ui) return;
    ui->panelModel->OpenQuestChainOfferWindowSignal.Add(this, &QuestChainOfferHandler::ShowQuestChainOfferWindow);
    QuestChainOfferUpdatedSignal.Add(this, &QuestChainOfferHandler::DrawHudButton);
}

QuestChainOfferHandler::~QuestChainOfferHandler() = default;

QuestChainOfferHandler::Offers QuestChainOfferHandler::AllOffers() const {
    Offers all;
    for (auto& [id, offer] : _questChainOffers) all.push_back(offer);
    return all;
}

QuestChainOfferHandler::Offers QuestChainOfferHandler::ActiveOffers() const {
    Offers running = AllOffers();
    std::erase_if(running, [](auto& offer) { return !offer->IsActive(); });
    return running;
}

BaseTimer* QuestChainOfferHandler::GetTimer() const {
    // back() needs a list with at least one offer, so the check has to come first.
    return HasActiveQuestChainOffers() ? ActiveOffers().back()->Timer() : nullptr;
}

bool QuestChainOfferHandler::HasNewQuest() const {
    return std::ranges::any_of(AllOffers(), [](auto& offer) { return offer->HasNewQuest(); });
}

int QuestChainOfferHandler::GetAvailableRewardsCount() const {
    int count = 0;
    // Offers that have run out count too, so a reward left in one of them is still announced while
    // another offer runs.
    for (auto& offer : AllOffers()) count += offer->GetAvailableRewardsCount();
    return count;
}

QuestChainOfferModel* QuestChainOfferHandler::GetQuestChainOfferInstance(int id) const {
    auto* found = _questChainOffers.Find(id);
    return found ? found->get() : nullptr;
}

void QuestChainOfferHandler::UpdateQuestChainOffer(const Records<RawUserQuestChainOfferData>& records) {
    if (records.empty()) return;
    for (auto& [id, record] : records) {
        QuestChainOfferModel* offer = GetQuestChainOfferInstance(id);
        // An id the library does not know is logged and skipped, and the other records are still
        // applied.
        if (!offer) offer = AddNewQuestChainOffer(id);
        // A record without a value arrives as nullptr, which the offer reads as not paid and with
        // no time given.
        if (offer) offer->Update(record ? &*record : nullptr);
    }
    DispatchUpdateSignal();
}

QuestChainOfferModel* QuestChainOfferHandler::AddNewQuestChainOffer(int id) {
    QuestChainOfferData* data = Library::Instance().GetQuestChainOfferById(id);
    if (!data) {
        Logger::LogError("[quest chain offer] the library lacks the offer " + std::to_string(id));
        return nullptr;
    }
    auto offer = New<QuestChainOfferModel>(data, _userData);
    offer->OnStateChange.Add(this, &QuestChainOfferHandler::DispatchUpdateSignal);
    offer->OnQuestNewNotificationChange.Add(this, &QuestChainOfferHandler::DispatchUpdateSignal);
    // The dictionary holds the Ref that keeps the offer alive, so the raw pointer returned is good
    // for as long as the entry stays.
    return _questChainOffers[id] = offer;
}

void QuestChainOfferHandler::OnQuestAdded(QuestModel* quest) {
    for (auto& [id, offer] : _questChainOffers) offer->OnQuestAdded(quest);
}

void QuestChainOfferHandler::DrawHudButton() {
    HudButtonModel* button = _userData->uiModel()->panelModel->rightPanelModel->questChainOfferButton;
    if (!HasActiveQuestChainOffers()) return button->Hide();
    // A new quest outranks a reward. With one new quest and two rewards the badge is New and no
    // count is set, since the count goes with Gift alone.
    HudButtonState state{.badge = HasNewQuest()          ? HudBadge::New
                                  : HasAvailableReward() ? HudBadge::Gift
                                                         : HudBadge::None,
                         .timer = GetTimer()};
    // Two running offers give "x2" and three give "x3"; for one, or for four and more, the
    // multiplier is left as it was.
    if (const size_t offers = ActiveOffers().size(); offers == 2 || offers == 3)
        state.multiplier = "x" + std::to_string(offers);
    if (state.badge == HudBadge::Gift) state.count = std::to_string(GetAvailableRewardsCount());
    button->Show(state);
}

void QuestChainOfferHandler::ShowQuestChainOfferWindow() {
    // A request while the window is open is ignored, so the same offers are not shown twice.
    if (!HasActiveQuestChainOffers() || (_windowModel && _windowModel->isOpenWindow)) return;
    // The window receives ended offers as well and decides itself which of them get a tab.
    auto window = New<QuestChainOfferWindowModel>(AllOffers());
    _windowModel = window.get();
    _userData->uiModel()->ShowWindow(window);
}
