/*
 * Declares the actions that run when the player works a field, farm or generator: offering a menu,
 * planting, fertilizing, recharging, starting a cycle or skipping a wait. The target object and
 * user data go to a base class in the constructor, and a subclass then overrides only the steps
 * that differ. Panel actions supply their content through CreatePanelModel, while AfterExecute
 * holds what follows the common part. Costs, ids and models that an action needs later are stored
 * in const members when it is built, so an action describes one fixed use of one object.
 */
#pragma once
#include "features/economy/costs/Purchases.h"
#include "world/actions/ObjectOperations.h"
#include "world/actions/WindowActions.h"

// Forward declarations are enough because this header uses these types only by pointer, reference
// or Ref. Code that calls into them needs their own headers.
class CropBehavior;
class CropWareModel;
class GeneratorBehavior;
class GeneratorObjectData;

// Offers what can be sown on an empty field.
class ShowCropWaresAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    void Execute() override;
};

// Points a crop out when the panel of crops opens next.
class CropEnableHelperAction : public Object, public IAction {
public:
    CropEnableHelperAction(IUserData* userData, int cropId) : userData(userData), cropId(cropId) {}
    void Execute() override;

private:
    // Not owned: the user data has to outlive the action.
    IUserData* const userData;
    const int cropId;
};

// Sows one kind of crop on one plot. The crop is fixed at construction, so sowing another kind
// takes a new action.
class CropPlantAction : public AbstractObjectAction {
public:
    CropPlantAction(ObjectModel* target, IUserData* userData, CropWareModel* crop);
    // Keep the body out of line: releasing the crop can need the full type, which is only
    // forward-declared here.
    ~CropPlantAction() override;
    // A group of its own, so that sowing is told apart from the "object-use" of the menus and the
    // "generator-fertilize" of FertilizeAction.
    std::string mouseDragGroup() const override { return "crop-plant"; }
    void PlantMode();  // the player goes on sowing this crop

protected:
    void AfterExecute() override;

private:
    // The Ref keeps the ware's model alive as long as the action exists, even if the panel that
    // offered it is gone.
    const Ref<CropWareModel> crop;
};

// Tells how long the work still takes.
class ShowBusyHintAction : public ShowHintAction {
public:
    using ShowHintAction::ShowHintAction;
    // The inherited constructors have no parameter for this, so it starts as false and whoever
    // creates the action sets it before running it.
    bool rightPosition = false;  // beside a menu

protected:
    void AfterExecute() override;
};

// The menus around an object

bool IsCollecting(const IUserData* userData);  // the player's finger collects whatever it passes

// Has a step of its own after the panel, unlike ShowGeneratorAction and ShowCropAction, which
// leave AfterExecute to the base class.
class ShowFarmFeedMenuAction : public ShowPanelAction {
public:
    using ShowPanelAction::ShowPanelAction;
    std::string mouseDragGroup() const override { return "object-use"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
    void AfterExecute() override;
};

class ShowGeneratorAction : public ShowPanelAction {
public:
    using ShowPanelAction::ShowPanelAction;
    std::string mouseDragGroup() const override { return "object-use"; }
    std::string cursorIconTextureName() const override { return "generator"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
};

class ShowCropAction : public ShowPanelAction {
public:
    using ShowPanelAction::ShowPanelAction;
    std::string mouseDragGroup() const override { return "object-use"; }
    std::string cursorIconTextureName() const override { return "crop-extract"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
};

class ShowFertilizerMenuAction : public ShowPanelAction {
public:
    // The list is taken by value and moved into the member: a caller can pass a temporary without
    // a copy, or a named list that stays unchanged. Inside the initializer, the moved name is the
    // parameter, not the member.
    ShowFertilizerMenuAction(ObjectModel* target, IUserData* userData, std::vector<int> resourceIds)
        : ShowPanelAction(target, userData), resourceIds(std::move(resourceIds)) {}
    std::string mouseDragGroup() const override { return "object-use"; }
    std::string cursorIconTextureName() const override { return "fertilize"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
    void AfterExecute() override;

private:
    const std::vector<int> resourceIds;
};

// How long it takes, and what makes it faster.
class ShowFertilizerGeneratorAction : public ShowFertilizerMenuAction {
public:
    using ShowFertilizerMenuAction::ShowFertilizerMenuAction;

protected:
    // The panel model still comes from ShowFertilizerMenuAction, built from the same resource ids;
    // only what follows the panel is replaced.
    void AfterExecute() override;
};

class ShowStartCycleMenuAction : public ShowPanelAction {
public:
    ShowStartCycleMenuAction(ObjectModel* target, IUserData* userData, std::vector<CostData> startCosts)
        : ShowPanelAction(target, userData), startCosts(std::move(startCosts)) {}
    std::string mouseDragGroup() const override { return "object-use"; }

protected:
    Ref<PanelModelBase> CreatePanelModel() override;
    void AfterExecute() override;

private:
    // Plain cost data, owned by the action; later changes to the caller's list do not reach it.
    const std::vector<CostData> startCosts;
};

// Offers the player's boosters of these types for an object.
class BoosterShowWindowAction : public AbstractObjectAction {
public:
    // Neither list is kept as a member, so whatever the window needs from them has to be in
    // windowParameters before the constructor ends. Without resource ids the list is simply empty.
    BoosterShowWindowAction(ObjectModel* target, IUserData* userData, const std::vector<std::string>& boosterTypes,
                            const std::vector<int>& resourceIds = {});
    std::string cursorIconTextureName() const override { return "fertilize"; }
    void Execute() override;

private:
    const Ref<WindowBaseModel> windowParameters;
};

class FertilizeAction : public AbstractObjectAction {
public:
    FertilizeAction(ObjectModel* target, IUserData* userData, const CostData& fertilizeCost)
        : AbstractObjectAction(target, userData), fertilizeCost(fertilizeCost) {}
    std::string mouseDragGroup() const override { return "generator-fertilize"; }

protected:
    void AfterExecute() override;
    // A copy, so the action does not depend on the caller's cost object. It is protected to let
    // subclasses read it.
    const CostData fertilizeCost;
};

// Starts the next cycle of a generator that asks for something in return.
class GeneratorRecycleAction : public AbstractObjectAction, public IPurchaseResource {
public:
    GeneratorRecycleAction(ObjectModel* target, IUserData* userData, const GeneratorObjectData& generator);
    std::string cursorIconTextureName() const override { return startCycleIcon; }
    std::string mouseDragGroup() const override { return "object-use"; }
    void Execute() override;

    // Returns a new vector on each call, but its entries are the same CostModel objects that the
    // action holds.
    std::vector<Ref<CostModel>> costs() const override { return startCosts; }
    std::string purchaseDescription() const override;
    std::string iconUrl() const override;
    int spinnerMaxCount() const override { return 0; }
    std::string purchaseButtonText() const override;

protected:
    void AfterExecute() override;

private:
    void StartCycle();

    // Fixed at construction, like the icon below: if the generator's data changes, a new action is
    // needed to show it.
    const std::vector<Ref<CostModel>> startCosts;
    const std::string startCycleIcon;
    // Empty at first, and the only member here that can change after construction. Holding it in a
    // Ref keeps the command alive along with the action.
    Ref<AbstractCommand> command;
};

class GeneratorRechargeAction : public AbstractObjectAction {
public:
    GeneratorRechargeAction(ObjectModel* target, IUserData* userData, std::vector<int> workerIds)
        : AbstractObjectAction(target, userData), workerIds(std::move(workerIds)) {}

protected:
    void AfterExecute() override;

private:
    // Whom the recharge concerns is settled when the action is built; a different choice of
    // workers takes another action.
    const std::vector<int> workerIds;
};

class GeneratorShowRechargeWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class GeneratorSkipAction : public AbstractObjectSkipAction {
public:
    GeneratorSkipAction(ObjectModel* target, GeneratorBehavior* behavior, IUserData* userData);
    ~GeneratorSkipAction() override;
    int confirmAmount() const override;  // as it is when it is asked
    // There is no signal to offer here, so callers must check for null before they subscribe.
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override;
    // Deliberately empty: it replaces the base class's step, so nothing that the base would do at
    // this point takes place.
    void BeforeExecute() override {}
    void AfterExecute() override;
    // Keeps the behavior alive while the action exists, as the amount and the timer are asked for
    // after construction.
    const Ref<GeneratorBehavior> behavior;
};

class CropSkipAction : public AbstractObjectAction {
public:
    CropSkipAction(ObjectModel* target, CropBehavior* cropBehavior, IUserData* userData);
    std::string cursorIconTextureName() const override { return "show_window"; }

protected:
    void BeforeExecute() override {}
    // The action only passes control on: the spending belongs to confirmAction, which is built
    // once in the constructor and then run on each execution.
    void AfterExecute() override { confirmAction->Execute(); }

private:
    const Ref<SpendPremiumAction> confirmAction;
};
