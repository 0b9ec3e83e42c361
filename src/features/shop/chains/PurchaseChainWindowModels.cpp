/*
 * Builds the models behind the purchase chain's two windows, with texts and timer taken from the
 * chain, and lets an open window outlast its chain.
 */
#include "features/shop/chains/PurchaseChainWindowModels.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"

PurchaseChainWindowModel::PurchaseChainWindowModel(PurchaseChainModel* chain)
    : FramelessWindowModel("purchase_chain"),
      purchaseChainModel(chain),
      uiConfig(chain->uiConfig()),
      timer(chain->timer()) {
    _headerText = Translate(uiConfig.windowHeaderTextAlias);
    InitConfig();
    about.Add(this);
}

void PurchaseChainWindowModel::AddWindowConfig() {
    Library::Instance().AddWindowConfig(type, New<PurchaseChainWindowConfig>());
}

void PurchaseChainWindowModel::EndWithChain() {
    // Taking this Ref keeps the plain purchaseChainModel pointer valid and turns isOver() true, so
    // it has to happen while the chain is still alive.
    endedChain = purchaseChainModel;
    canClose = true;  // also in the middle of a step
}

PurchaseChainInfoWindowModel::PurchaseChainInfoWindowModel(const PurchaseChainUIConfig& uiConfig)
    : WindowBaseModel("purchase_chain_info"), uiConfig(uiConfig) {
    _headerText = Translate(uiConfig.finalMessageHeaderAlias);
}
