/*
 * Offers purchases of clothes as actions that can ask first, and the commands that put them into
 * effect. The abstract action answers the question from three hooks, the costs, the name and the
 * premium amount, so a subclass adds little more than its model and its ConfirmAction. Actions and
 * unlock commands hold the model by Ref, so it lives until the answer or the reply has come.
 */
#pragma once
#include "features/characters/customization/AppearanceModel.h"
#include "net/Command.h"

// Buys something to wear, after a question where it costs much premium currency.
class AbstractOutfitBuyAction : public Object, public IConfirmPurchase, public IAction {
public:
    AbstractOutfitBuyAction(IUserData* userData, int characterId) : userData(userData), characterId(characterId) {}
    void Execute() override;
    // ConfirmAction also hands this to the unlock command as the price, so the question and
    // analytics work with the same figure.
    int confirmAmount() const override { return GetPremiumCostAmount(); }
    std::vector<Ref<CostModel>> confirmCosts() const override { return GetModelCosts(); }
    std::string descriptionText() const override;

protected:
    virtual int GetPremiumCostAmount() const;
    // Returned by reference, so an override must give a list that outlives the call; both
    // subclasses pass on what their model returns.
    virtual const std::vector<Ref<CostModel>>& GetModelCosts() const = 0;
    virtual std::string GetModelName() const = 0;

    IUserData* const userData;
    const int characterId;
};

class AppearanceBuyAction : public AbstractOutfitBuyAction {
public:
    AppearanceBuyAction(IUserData* userData, int characterId, AppearanceModel* model)
        : AbstractOutfitBuyAction(userData, characterId), model(model) {}
    void ConfirmAction() override;
    std::vector<std::string> iconUrls() const override { return {model->iconUrl()}; }

protected:
    const std::vector<Ref<CostModel>>& GetModelCosts() const override { return model->GetCosts(); }
    std::string GetModelName() const override { return model->GetName(); }

private:
    const Ref<AppearanceModel> model;
};

class ConfirmSkinBuyAction : public AbstractOutfitBuyAction {
public:
    ConfirmSkinBuyAction(IUserData* userData, int characterId, SkinModel* model)
        : AbstractOutfitBuyAction(userData, characterId),
          model(model),
          unlockerResourceId(model->unlockerResourceId()) {}
    void ConfirmAction() override;
    std::vector<std::string> iconUrls() const override { return {model->iconUrl()}; }

protected:
    // With the token in hand no premium currency is spent: a price of 200 is reported as 0, in the
    // question as in analytics.
    int GetPremiumCostAmount() const override {
        return unlockerResourceId ? 0 : AbstractOutfitBuyAction::GetPremiumCostAmount();
    }
    const std::vector<Ref<CostModel>>& GetModelCosts() const override { return model->GetCosts(); }
    std::string GetModelName() const override { return model->GetName(); }

private:
    const Ref<SkinModel> model;
    // Read once, when the action is made, so that the amount asked about and the resource sent on
    // confirmation agree even if the stock changes in between. 0 means that the price is paid.
    const int unlockerResourceId;
};

// Their character ids are those of the library: the wardrobe belongs to the kind.

class AppearanceSetCommand : public BaseCommand {
public:
    AppearanceSetCommand(int characterId, int appearanceId, int outfitId);

protected:
    void OnHandleComplete() override;

private:
    const int characterId;
};

class AppearanceUnlockCommand : public BaseCommand {
public:
    AppearanceUnlockCommand(int characterId, AppearanceModel* model, int price);

protected:
    void OnHandleComplete() override;
    // Nothing was bought, but the cell hears this signal and draws its lock and price again from
    // the model.
    void ProcessErrorResponse() override { model->DispatchChangeSignal(); }

private:
    const Ref<AppearanceModel> model;
    const int price;
};

// Who holds the outfit's token pays with that alone.
class OutfitUnlockCommand : public BaseCommand {
public:
    OutfitUnlockCommand(int characterId, SkinModel* model, int price, int resourceId);

protected:
    void OnHandleComplete() override;
    void ProcessErrorResponse() override;

private:
    const Ref<SkinModel> model;
    const int price;
};
