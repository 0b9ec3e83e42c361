/*
 * Holds the data classes of objects with slots and of the two kinds of order boards built on them.
 * The object data creates the attributes class that suits its type and later reads it back through
 * AttributesAs, so the two must stay matched. Attributes hold the values taken from the record and
 * build the window layout on demand. Upgrades carry attributes too, with a slot count of their
 * own, and from these the list of locked slots is made.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/FakeCharacterGoals.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/OrderboardAttributes.h"

class OrderboardModel;
class PhaseMilestoneData;
class WindowBaseModel;

class SlottedObjectAttributes : public AbstractObjectAttributes {
public:
    // The whole number at this level, not what the level adds: 2 followed by 5 means three new
    // slots.
    int slotCount = 0;
};

// Which upgrade opens a slot: its index, and the how manieth it is. Both are 0 for slots that are there from the start.
struct UpgradeLabel {
    // upgradeLabel counts 1, 2, 3 along the chain, whereas upgradeIndex is taken from the upgrade
    // itself and need not run the same way.
    int upgradeLabel = 0, upgradeIndex = 0;
};

class SlottedObjectData : public AbstractObjectData {
public:
    std::vector<UpgradeLabel> CreateLockSlotList() const;  // one for each slot

protected:
    using AbstractObjectData::AbstractObjectData;
};

// The window of a board.
class OrderboardLayout : public Object {
public:
    // Compared with the type in the layout data, so they must match its spelling.
    static constexpr auto TYPE_BASIC = "basic", TYPE_CHRISTMAS = "christmas";
    virtual std::string GetWindowType() const { return "orderboard"; }
    Ref<WindowBaseModel> CreateWindowModel(OrderboardModel* board) const;  // in OrderActions.cpp
};

// With a letter.
class OrderboardChristmasLayout : public OrderboardLayout {
public:
    explicit OrderboardChristmasLayout(const RawBaseOrderboarbAttributesLayout& raw);
    std::string GetWindowType() const override { return "order_christmas"; }
    std::string imageUrl() const;
    std::string letterText() const;
    std::string letterSignature() const;

    // True for a raw value of 1 and nothing else.
    const bool display_text;
    const int imageFileId;
    const std::string letterTextAlias, letterSignatureAlias;
};

// Does not override GetWindowType, so it reports the same window type as the plain layout.
class PhaseOrderboardLayout : public OrderboardLayout {
public:
    explicit PhaseOrderboardLayout(const RawBaseOrderboarbAttributesLayout& raw);

    // These are finished values, whereas the aliases below still need translating.
    const std::string progressBarUrl, defaultMilestoneBoxUrl, backgroundUrl, amountBgColor;
    const std::string textBoardTitleAlias, textBoardTitleCompleteStateAlias, textBoardDescriptionAlias,
        textBoardDescriptionCompleteStateAlias, progressTitleAlias, milestonesHintAlias;
};

// What both kinds of board share. A derived class decides on its layout by overriding
// CreateLayout.
class BaseOrderboardAttributes : public SlottedObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    // The reference holds until the next Apply, which drops the list.
    const std::vector<Ref<RandomSetChoice>>& randomChoices();  // each resource once, the likeliest first
    OrderboardLayout* layout();                                // throws when there is none, or of no known type

    Ref<GraphicStateData> stateIdle;
    int cooldownCancel = 0, cooldownComplete = 0, rewardResourceId = 0, rareRewardResourceId = 0;
    std::vector<std::string> randoms;
    Ref<FakeCharacterGoalsConfig> fakeGoalsConfig;  // may be none
    std::vector<std::string> rareOrderColor{"#ffda6a", "#fbea8a"};
    // Not read from the data, unlike the rare colours, which a record may replace.
    const std::vector<std::string> usualOrderColor{"#ffe7b1", "#fff1d0"};
    // Kept in raw form because layout() needs it after Apply has returned.
    std::optional<RawBaseOrderboarbAttributesLayout> layoutData;
    int rewardHolderFileId = 0;
    std::vector<IRawCommentatorData> commentators;

protected:
    // Without an override there is no layout, and layout() returns null.
    virtual Ref<OrderboardLayout> CreateLayout(const std::optional<RawBaseOrderboarbAttributesLayout>&) const {
        return {};
    }

private:
    // The optional tells a list that is not built yet from one that was built and came out empty,
    // so an empty result is not worked out again.
    std::optional<std::vector<Ref<RandomSetChoice>>> _randomChoices;
    Ref<OrderboardLayout> _layout;
};

class OrderboardAttributes : public BaseOrderboardAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> stateBusy;
    std::vector<CostData> bonusRewards;
    int bonusOrderCount = 0;

protected:
    Ref<OrderboardLayout> CreateLayout(const std::optional<RawBaseOrderboarbAttributesLayout>& data) const override;
};

class PhaseOrderboardAttributes : public BaseOrderboardAttributes {
public:
    // Defined in the source file, where the full PhaseMilestoneData is known; here it is just
    // declared.
    ~PhaseOrderboardAttributes() override;
    void Apply(const RawObjectAttributes& raw) override;

    std::vector<Ref<PhaseMilestoneData>> milestones;  // the smallest first
    int milestoneResourceId = 0;

protected:
    Ref<OrderboardLayout> CreateLayout(const std::optional<RawBaseOrderboarbAttributesLayout>& data) const override;
};

class BaseOrderboardObjectData : public SlottedObjectData {
public:
    const std::vector<std::string>& GetRareOrderCardColor() const {
        return AttributesAs<BaseOrderboardAttributes>().rareOrderColor;
    }
    const std::vector<std::string>& GetUsualOrderColor() const {
        return AttributesAs<BaseOrderboardAttributes>().usualOrderColor;
    }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    GraphicStateData* GetDefaultConstructedState() const override;
    std::vector<AbstractResourceData*> GetProdResources() const override;

protected:
    using SlottedObjectData::SlottedObjectData;
};

// A row of orders.
class OrderboardObjectData : public BaseOrderboardObjectData {
public:
    OrderboardObjectData() : BaseOrderboardObjectData(ObjectType::TYPE_ORDERBOARD) {}
    // The base's getters read the attributes as BaseOrderboardAttributes, so what is made here
    // must derive from it.
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<OrderboardAttributes>(); }
};

// Its orders fill a bar with milestones.
class PhaseOrderboardObjectData : public BaseOrderboardObjectData {
public:
    PhaseOrderboardObjectData() : BaseOrderboardObjectData(ObjectType::TYPE_PHASE_ORDERBOARD) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<PhaseOrderboardAttributes>(); }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
};
