/*
 * Ties an order board to a row of milestones and to the progress made towards them.
 * PhaseOrderboardModel owns a controller that holds the milestones, the real amount, the shown
 * amount and the number reached; a view reads these through getters and hears of a new shown
 * amount through animateSignal. The controller is null until Prepare has run with user data. Texts
 * and image URLs come from the layout in the board's attributes.
 */
#pragma once
#include "data/objects/PhaseMilestones.h"
#include "engine/scene/Tween.h"
#include "features/orders/OrderboardModel.h"

// A milestone as the player sees it.
class PhaseMilestone : public Object {
public:
    PhaseMilestone(PhaseMilestoneData* milestoneData, IUserData* userData);

    const Ref<PhaseMilestoneData> milestoneData;
    const std::vector<Ref<CostModel>> rewards;
};

// How much a board has collected. While its window is open, the number shown follows slowly.
class PhaseOrderboardProgressController : public Object {
public:
    PhaseOrderboardProgressController(std::vector<Ref<PhaseMilestone>> milestones, GameResource* milestoneResource);
    int animatedAmount() const { return _animatedAmount; }
    int achievedMilestoneIndex() const { return _achievedMilestoneIndex; }  // how many of them
    // Goes by the real amount, not the shown one: with a maximum of 100 it turns true as soon as
    // SetProgress is given 100, while the number on screen may still be at 80.
    bool isMaxReached() const { return destinationAmount >= maxAmount; }
    PhaseMilestone* GetCurrentMilestone() const;  // the last one achieved, or none
    // Takes effect at the next SetProgress; switching it off does not stop a tween that is already
    // running.
    void SetEnableAnimation(bool value) { _enableAnimation = value; }
    void SetProgress(int milestoneResourceAmount);
    // Stores the count as it comes and sends no signal, so a view has to ask for it again. The
    // code that turns it into a position does its own range checks.
    void SetNumAchievedMilestone(int value) { _achievedMilestoneIndex = value; }

    Signal<int> animateSignal;                          // the number shown
    const std::vector<Ref<PhaseMilestone>> milestones;  // the smallest first; there is one at least
    // Can be null; the progress bar checks this before it loads the icon.
    const Ref<GameResource> milestoneResource;
    // Has to stay below milestones: members are initialised in the order they are declared, and
    // this one reads the last milestone's amount.
    const int maxAmount;

private:
    void Show(int amount);
    Ref<Tween> tween;
    // While a tween runs, _animatedAmount is on its way to destinationAmount; without one,
    // SetProgress makes them equal at once.
    int _animatedAmount = 0, destinationAmount = 0, _achievedMilestoneIndex = 0;
    // Off unless a window is showing the board, so that amounts arriving in the meantime are taken
    // over without a tween.
    bool _enableAnimation = false;
};

// Its orders also fill a bar, whose milestones bring rewards and change its look.
class PhaseOrderboardModel : public BaseOrderboardModel {
public:
    using BaseOrderboardModel::BaseOrderboardModel;
    ~PhaseOrderboardModel() override;

    // The cast is to a reference, so a layout of another type throws std::bad_cast. The string
    // getters below return references into this layout and are valid only as long as it lives.
    const PhaseOrderboardLayout& layout() const { return dynamic_cast<PhaseOrderboardLayout&>(*attributes().layout()); }
    const std::string& GetProgressBarUrl() const { return layout().progressBarUrl; }
    const std::string& GetDefaultMilestoneBoxUrl() const { return layout().defaultMilestoneBoxUrl; }
    const std::string& GetBackgroundUrl() const { return layout().backgroundUrl; }
    const std::string& GetAmountBgColor() const { return layout().amountBgColor; }
    const std::string& textBoardTitleAlias() const { return layout().textBoardTitleAlias; }
    const std::string& textBoardTitleCompleteStateAlias() const { return layout().textBoardTitleCompleteStateAlias; }
    const std::string& textBoardDescriptionAlias() const { return layout().textBoardDescriptionAlias; }
    const std::string& textBoardDescriptionCompleteStateAlias() const {
        return layout().textBoardDescriptionCompleteStateAlias;
    }
    const std::string& progressTitleAlias() const { return layout().progressTitleAlias; }
    const std::string& milestonesHintAlias() const { return layout().milestonesHintAlias; }

    void BonusProcess(const std::vector<Cost>& bonus) override;
    std::vector<int> GetProductionResourceIds() const override;

    Ref<PhaseOrderboardProgressController> progressController;

protected:
    void Prepare() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void UpdateOrderboardProperties(const RawOrderboardLocationData* data) override;
    GraphicStateData* GetConstructedState() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void SendComplete(int slotIndex, Vec2 notificationPosition) override;
    void SendSkip(int slotIndex) override;

private:
    // Throws std::bad_cast for attributes of another kind, so this model can only be used with
    // phase board data.
    PhaseOrderboardAttributes& attributes() const {
        return dynamic_cast<PhaseOrderboardAttributes&>(orderboardAttributes());
    }
};
