/*
 * Declares what the purchase chain's windows read: the chain itself, its final message and the
 * notice that its time has run out. The chain owns the main model while it runs; EndWithChain
 * turns this round, so that the window can finish with a chain that is over.
 */
#pragma once
#include "data/WindowConfigs.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "ui/windows/WindowModels.h"

class PurchaseChainWindowConfig : public FramelessWindowConfig {
public:
    PurchaseChainWindowConfig() : FramelessWindowConfig("purchase_chain") {}
};

class PurchaseChainWindowModel : public FramelessWindowModel, public ISubject {
public:
    explicit PurchaseChainWindowModel(PurchaseChainModel* chain);

    BaseTimer* GetTimer() const { return timer; }
    bool isOver() const override { return static_cast<bool>(endedChain); }

    void EndWithChain();  // the chain has let it go: it keeps the chain until its window has left

    // A plain pointer, since a Ref to the owner would make a cycle. endedChain takes the Ref once
    // the chain has let go.
    PurchaseChainModel* const purchaseChainModel;  // its owner, until it ends
    const PurchaseChainUIConfig& uiConfig;

protected:
    void AfterWindowOpened() override { purchaseChainModel->UpdateState(); }
    void AddWindowConfig() override;

private:
    const Ref<BaseTimer> timer;
    Ref<PurchaseChainModel> endedChain;
};

// The end of a chain that the player has gone through.
class PurchaseChainInfoWindowModel : public WindowBaseModel {
public:
    explicit PurchaseChainInfoWindowModel(const PurchaseChainUIConfig& uiConfig);
    // A copy, where the main model has a reference, so this message does not need the chain's own
    // config to stay alive.
    const PurchaseChainUIConfig uiConfig;
};

class PurchaseChainExpiredTimeInfoWindowData : public Object, public IInfoWindowData {
public:
    explicit PurchaseChainExpiredTimeInfoWindowData(std::string messageAlias)
        : _messageAlias(std::move(messageAlias)) {}
    // Header and window type are fixed; only the message alias comes from the caller.
    std::string headerAlias() const override { return "ui_purchase_chain_expired_time_window_header"; }
    std::string messageAlias() const override { return _messageAlias; }
    std::string windowType() const override { return "simple_info"; }

private:
    const std::string _messageAlias;
};
