/*
 * Holds the data of exchange objects: what they take and give, their costs and time, the pictures
 * of their states, and the layout of their window. ArtifactExchangeObjectData creates the
 * attributes, whose Apply fills them and attaches one layout. The layout is a basic or a Christmas
 * one, and code that shows the window can tell them apart by the virtual GetWindowType. Aliases
 * and file ids are stored, and the methods turn them into text and addresses on demand.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/raw/TradeObjectAttributes.h"

// Where goods are traded for a rare thing of the same worth.

// The window of an exchange, and its words.
class ArtifactExchangeLayoutConfig : public Object {
public:
    // Values of the type field in a raw layout record, by which the layout class is chosen. They
    // are not the window types that GetWindowType returns.
    static constexpr auto TYPE_BASIC = "basic", TYPE_CHRISTMAS = "christmas";
    explicit ArtifactExchangeLayoutConfig(const RawArtifactExchangeLayoutConfig& raw);

    std::string ingredientTitle() const;
    std::string progressStartText() const;
    std::string progressIncompleteText() const;
    std::string progressOverflowText() const;  // the worth is reached
    std::string progressFullText() const;      // and well exceeded
    virtual std::string GetWindowType() const { return "artifact_exchange"; }

    // The const members are set once from the record, so a layout can't be assigned over; a change
    // needs a new object.
    const std::string action;
    const std::string ingredientTitleAlias, progressStartAlias, progressIncompleteAlias, progressOverflowAlias,
        progressFullAlias;
};

struct SlotIconData {
    std::string iconUrl() const;
    std::string partIconUrl() const;
    // The layout fills this struct by position, so swapping these two members would swap the
    // pictures without an error from the compiler.
    int iconFileId = 0, partIconFileId = 0;
};

class ChristmasArtifactExchangeLayoutConfig : public ArtifactExchangeLayoutConfig {
public:
    explicit ChristmasArtifactExchangeLayoutConfig(const RawArtifactExchangeLayoutConfig& raw);

    std::string backgroundImageUrl() const;
    std::string GetWindowType() const override { return "event_artifact_exchange"; }
    // Null for a negative index or one past the last icon, so check before use. The layout keeps
    // ownership.
    const SlotIconData* GetIcon(int index) const;
    // A slot without an icon gives an empty string and not an error, so a record may have fewer
    // icons than there are slots.
    std::string GetSlotIconUrl(int index) const { return GetIcon(index) ? GetIcon(index)->iconUrl() : ""; }
    std::string GetSlotPartIconUrl(int index) const { return GetIcon(index) ? GetIcon(index)->partIconUrl() : ""; }

    const int backgroundImageFileId;
    std::vector<SlotIconData> slotIcons;
};

class ArtifactExchangeAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    std::vector<ArtifactExchangeSlotData> targetResources;
    float exchangeCoefficient = 0;                    // a target asks so many times its own worth
    std::vector<CostData> exchangeCosts, usageCosts;  // to begin, and to collect
    Ref<GraphicStateData> stateBusy, stateFull, stateIdle;
    std::vector<IRawCommentatorData> commentators;
    int exchangeLimit = 0;                     // slots
    int exchangeTime = 0;                      // in seconds
    // Test for null before use: it is set at the very end of Apply, after everything that could
    // stop it.
    Ref<ArtifactExchangeLayoutConfig> layout;  // none after a broken record
    std::vector<int> exchangeResources;        // what it takes
    bool showZeroResources = false, buyResourceEnabled = false;
};

class ArtifactExchangeObjectData : public AbstractObjectData {
public:
    ArtifactExchangeObjectData() : AbstractObjectData(ObjectType::TYPE_ARTIFACT_EXCHANGE) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<ArtifactExchangeAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override {
        // A newly built exchange shows the idle picture. The attributes keep the state alive, and
        // the caller gets a pointer it doesn't own.
        return AttributesAs<ArtifactExchangeAttributes>().stateIdle;
    }
};
