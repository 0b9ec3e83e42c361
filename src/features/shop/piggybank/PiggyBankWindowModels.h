#pragma once
#include "features/rewards/RewardWindowModels.h"
#include "features/shop/piggybank/PiggyBankModel.h"

// Shows one bank at a time, and goes with it.
class PiggyBankWindowModel : public WindowBaseModel {
public:
    PiggyBankWindowModel();
    void SetPiggyBankModel(PiggyBankModel* value);
    void BuyProduct();
    void Clear() { CloseWindow(); }

    Ref<PiggyBankModel> piggyBank;
};

// The player breaks it with a tap; then its rewards show.
class PiggyBankRewardWindowModel : public FramelessRewardWindowModel {
public:
    explicit PiggyBankRewardWindowModel(std::vector<Ref<LootModel>> rewards)
        : FramelessRewardWindowModel(std::move(rewards), {}, "piggy_bank_reward") {
        canClose = canCloseByParent = false;
    }
    std::string bankUrl;
};
