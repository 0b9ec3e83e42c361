/*
 * Declares the handler that owns the chain offers, and the model of the window that shows them.
 * Lists, counts and the timer are worked out from the dictionary at each call, so there is no
 * second state to keep in step with the offers.
 */
#pragma once
#include "engine/core/Dictionary.h"
#include "net/Forward.h"
#include "ui/windows/WindowBaseModel.h"

class BaseTimer;
class IUserData;
class QuestChainOfferModel;
class QuestModel;

// The chains of quests that are for sale, their button and their window.
class QuestChainOfferHandler : public Object {
public:
    using Offers = std::vector<Ref<QuestChainOfferModel>>;

    explicit QuestChainOfferHandler(IUserData* userData);
    ~QuestChainOfferHandler() override;

    Offers AllOffers() const;
    Offers ActiveOffers() const;  // those that run, the oldest first
    // Counts ended offers too, unlike ActiveOffers().size().
    int QuestChainOffersCount() const { return static_cast<int>(_questChainOffers.size()); }
    bool HasActiveQuestChainOffers() const { return !ActiveOffers().empty(); }
    BaseTimer* GetTimer() const;  // of the latest that runs, or none
    bool HasNewQuest() const;
    bool HasAvailableReward() const { return GetAvailableRewardsCount() > 0; }
    int GetAvailableRewardsCount() const;
    // Null for an id without an offer. The handler keeps the ownership.
    QuestChainOfferModel* GetQuestChainOfferInstance(int id) const;

    void UpdateQuestChainOffer(const Records<RawUserQuestChainOfferData>& records);
    void ShowQuestChainOfferWindow();

    // Fires after a batch of records, and when an offer reports a change of its state or of its
    // new quests.
    Signal<> QuestChainOfferUpdatedSignal;

private:
    QuestChainOfferModel* AddNewQuestChainOffer(int id);
    void OnQuestAdded(QuestModel* quest);
    void DispatchUpdateSignal() { QuestChainOfferUpdatedSignal.Invoke(); }
    void DrawHudButton();

    IUserData* const _userData;
    Dictionary<int, Ref<QuestChainOfferModel>> _questChainOffers;
    // Weak, so that the handler does not keep the model of a closed window alive.
    Weak<WindowBaseModel> _windowModel;
};

class QuestChainOfferWindowModel : public WindowBaseModel {
public:
    explicit QuestChainOfferWindowModel(QuestChainOfferHandler::Offers offers);
    ~QuestChainOfferWindowModel() override;

    // Copied when the window is opened: an offer created later appears at the next opening.
    const QuestChainOfferHandler::Offers offers;  // a tab for each
};
