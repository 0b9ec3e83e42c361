/*
 * Defines the settings of an order set: its states, limits, commentators, window texts and images.
 * OrderSetObjectData creates the attributes, whose Apply builds the smaller objects from the raw
 * record. Those keep the aliases and file ids they were given and work out texts and URLs only
 * when asked, so the getters that fill a cache are not const. Without a ui block in the record,
 * uiAliases and uiImages are not set, and callers must check for that.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/FakeCharacterGoals.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/TradeObjectAttributes.h"

// A customer: what he says, and his face.
class OrderCommentatorData : public Object {
public:
    explicit OrderCommentatorData(const RawOrderCommentatorData& raw)
        : comments(raw.comments), iconFileId(raw.icon_file_id) {}
    // Not const, because the first call fills _iconUrl.
    std::string iconUrl();

    const std::vector<std::string> comments;  // aliases
    const int iconFileId;

private:
    std::string _iconUrl;
};

// The texts of an order set's window, each translated when it is first read.
class OrderSetAliasData : public Object {
public:
    // A missing block is replaced by default aliases, so the getters work without a check.
    explicit OrderSetAliasData(const std::optional<OrderAliasesData>& raw)
        : aliases(raw.value_or(OrderAliasesData())) {}
    // These getters differ only in the alias they pass to Text, and two that share an alias share
    // one stored translation.
    std::string ordersTitle() { return Text(aliases.orders_title); }
    std::string ordersDescription() { return Text(aliases.orders_description); }
    std::string activeStateTimerTitle() { return Text(aliases.active_state_timer_title); }
    std::string workStateTimerTitle() { return Text(aliases.work_state_timer_title); }
    std::string waitStateTimerTitle() { return Text(aliases.wait_state_timer_title); }
    std::string startButtonLabel() { return Text(aliases.start_button_label); }
    std::string waitStateTitle() { return Text(aliases.wait_state_title); }
    std::string waitStateDescription() { return Text(aliases.wait_state_description); }
    std::string quickAccessWindowDescription() { return Text(aliases.quick_access_window_description); }
    std::string underConstructionDescription() { return Text(aliases.under_construction_description); }
    std::string shareTitle() { return Text(aliases.share_title); }
    std::string activeStateHintDescription() { return Text(aliases.active_state_hint_description); }
    std::string workStateHintDescription() { return Text(aliases.work_state_hint_description); }
    std::string waitStateHintDescription() { return Text(aliases.wait_state_hint_description); }
    std::string fullStateHintDescription() { return Text(aliases.full_state_hint_description); }
    std::string waitStateTableText() { return Text(aliases.wait_state_table_text); }
    std::string workStateTableText() { return Text(aliases.work_state_table_text); }
    // Reads get_reward_description, so here the field's name differs from the getter's.
    std::string fullStateQuickAccessItemDescription() { return Text(aliases.get_reward_description); }
    std::string bonusViewTitle() { return Text(aliases.bonus_view_title); }
    // Const, unlike the getters above, because it translates afresh at each call and stores
    // nothing.
    std::string GetShareDescription(const Dictionary<std::string, std::string>& replacements) const;

    const OrderAliasesData aliases;

private:
    std::string Text(const std::string& alias);
    // Entries are not dropped, so a text stays as it was first translated for as long as this
    // object lives.
    Dictionary<std::string, std::string> texts;  // by alias
};

class OrderSetImagesData : public Object {
public:
    explicit OrderSetImagesData(const OrderImagesData& raw) : images(raw) {}
    // Same lookup on first use as for a commentator's icon, kept in _chestUrl.
    std::string ChestUrl();

    const OrderImagesData images;

private:
    std::string _chestUrl;
};

class OrderSetAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    // orders are open; the next ones are awaited; a reward waits
    Ref<GraphicStateData> stateActive, stateWait, stateFull;
    // Copied from the record as they are, unlike orderCommentators, whose entries are wrapped so
    // that they can look up their icons.
    std::vector<IRawCommentatorData> commentators;
    std::vector<Ref<OrderCommentatorData>> orderCommentators;
    int nextOrdersAmount = 0, maxOrdersAmount = 0;
    Ref<OrderSetAliasData> uiAliases;  // these three may be none
    Ref<OrderSetImagesData> uiImages;
    Ref<FakeCharacterGoalsConfig> fakeGoalsConfig;
    std::vector<int> randomResourceIds;
};

// Customers come together, and wait for each other.
class OrderSetObjectData : public AbstractObjectData {
public:
    OrderSetObjectData() : AbstractObjectData(ObjectType::TYPE_ORDER_SET) {}
    // Returned unfilled; the states are not set until Apply has run.
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<OrderSetAttributes>(); }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
    // The pointer is borrowed from stateActive, so the attributes must exist and stay alive while
    // it is used.
    GraphicStateData* GetDefaultConstructedState() const override;
};
