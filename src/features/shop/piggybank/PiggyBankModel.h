/*
 * Keeps the state of a piggy bank offer and the handler that holds the one active bank. A
 * PiggyBankModel joins fixed PiggyBankData with the changing values of a record, and from the two
 * answers whether the bank is full, can be bought or is cooling down. Views read these answers and
 * listen to its signals. PiggyBankHandler takes whole sets of records, and keeps one bank and one
 * window model for it.
 */
#pragma once
#include "data/offers/PiggyBanks.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "features/quests/QuestModel.h"
#include "features/shop/ProductModel.h"

class PiggyBankWindowModel;
struct Cost;

// Counts what fills the bank; nobody sees it.
class PiggyBankQuestModel : public QuestModel {
public:
    using QuestModel::QuestModel;
    bool canBeAddedToQuestBook() const override { return false; }
    void Dispose() override;
    void ClearSignals() override;
    int GetConditionProgress() const;

    Signal<> questRemovedSignal;
};

// A bank that fills while the player plays. Once there is enough in it, it can be bought.
class PiggyBankModel : public TemporaryPanelItemModel {
public:
    PiggyBankModel(PiggyBankData* staticData, int instanceId, const RawPiggyBankAuthData& record, IUserData* userData);
    void Update(const RawPiggyBankAuthData& record);
    void Clear();
    void ShowWindow();
    void BuyPiggyBankProduct();

    int instanceId() const override { return _instanceId; }
    void OnTrigger() override { changeStateSignal.Invoke(); }
    std::string GetIconUrl() const override;
    std::string shortcutNameAlias() const override { return "ui_hud_piggy_bank"; }
    void OnShortcutClick() override { ShowWindow(); }
    TemporaryPanelInternalItem* GetInternalItemPrefab() const override;
    bool enableEntities() const override { return !isCooldown(); }
    // The exchange comes first, so asking clears the flag even during a cooldown; a call for
    // attention raised then is dropped, not put off.
    bool TakeAttention() { return std::exchange(ShowHudAccessButtonAnimation, false) && !isCooldown(); }
    std::string attentionAnimationUrl() const;

    int progress() const { return _progress; }
    int minimum() const { return staticData->resource_min; }
    // Tests for equality: with a resource_max of 500, 500 is full and 499 is not.
    bool MaxProgressReached() const { return _progress == staticData->resource_max; }
    // Looks at the amount alone and reaches true at exactly resource_min. Whether time is left is
    // a separate question, which the window asks of the timer.
    bool isCanBuy() const { return _progress >= staticData->resource_min; }
    // Needs cooldownTimerBehavior to be set; enableEntities and TakeAttention rest on this too.
    bool isCooldown() const { return cooldownTimerBehavior->running(); }
    int piggyBankStage() const { return stage; }
    int Id() const { return staticData->id; }
    int resourceId() const { return staticData->resource_id; }
    std::string productPrice() const { return product ? ProductModel::FormatPrice(product->price()) : ""; }
    bool isAddedToStore() const { return product && product->isAddedToStore(); }
    // Dereferenced without a check, so the static data must carry a ui config before a view asks
    // for it.
    const PiggyBankUiConfig& ui() const { return *staticData->ui; }
    std::string milestoneIconUrl() const;
    std::string GetMainImageUrl() const;
    std::string GetBackgroundUrl() const;

    Signal<> changeStateSignal;          // it holds more, or one of its times is over
    Signal<> changeCooldownStateSignal;  // after every record
    Signal<> clearSignal;
    const Ref<ProductModel> product;  // none: the library doesn't sell it
    bool ShowHudAccessButtonAnimation = false;

private:
    void InitActiveQuest();
    void QuestUpdated();
    void QuestRemoved() { piggyBankQuestModel = nullptr; }

    const Ref<PiggyBankData> staticData;
    const int _instanceId;
    IUserData* const userData;
    Ref<TimerBehavior> cooldownTimerBehavior;
    Ref<PiggyBankQuestModel> piggyBankQuestModel;
    // The stage is a zero-based index into ui().stages; the window's progress bar uses it that
    // way.
    int _progress = 0, stage = 0;
};

class PiggyBankHandler : public Object {
public:
    PiggyBankHandler(IUserData* userData, const Records<RawPiggyBankAuthData>& records);
    ~PiggyBankHandler() override;
    void UpdatePiggyBanks(const Records<RawPiggyBankAuthData>& records);
    void OnLocationInitialized();
    PiggyBankModel* GetActivePiggyBank() const { return activePiggyBank; }
    bool isPiggyBank() const { return static_cast<bool>(activePiggyBank); }
    void ShowPiggyBankWindow(PiggyBankModel* bank);
    void OnPiggyBankOrderUpdate(const std::vector<Cost>& rewards, const std::vector<Cost>& vipRewards);
    void ResetActivePiggyBank();

    Signal<> activePiggyBankChangedSignal;

private:
    void ShowShortcut();
    IUserData* const userData;
    // Null while there is no bank. GetActivePiggyBank hands out a plain pointer, so whoever needs
    // the bank beyond a change must hold a Ref of their own.
    Ref<PiggyBankModel> activePiggyBank;
    Ref<PiggyBankWindowModel> windowModel;
};
