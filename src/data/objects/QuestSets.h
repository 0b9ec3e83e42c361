/*
 * Models the map objects that offer quests: plain sets, phase sets and wave sets. Each object data
 * class creates the attributes of its own kind, Apply fills them from a raw record, and the
 * getters of the object read them back. Plain and phase sets share base classes for layout,
 * attributes and object, so a new kind of set must create attributes derived from
 * BaseQuestSetAttributes for the shared idle state to be found. Wave sets stand apart and build on
 * the single-state attributes, adding states by points.
 */
#pragma once
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/ObjectType.h"
#include "data/objects/PhaseMilestones.h"
#include "data/raw/QuestObjectAttributes.h"

// The texts and pictures of a set's window.
class BaseQuestSetLayoutConfig : public Object {
public:
    explicit BaseQuestSetLayoutConfig(const RawQuestSetUI& ui) : ui(ui) {}

    std::string startDescription() const { return Text(ui.start_description_alias); }
    std::string expiredTimerDescription() const { return Text(ui.expired_timer_description_alias); }
    std::string progressFillUrl() const { return Url(ui.progress_fill_file_id); }

    // A copy, so the layout does not depend on the lifetime of the record it was built from. Texts
    // and URLs are worked out from it at each call and not stored.
    const RawQuestSetUI ui;

protected:
    static std::string Text(const std::string& alias);
    static std::string Url(int fileId);
};

class QuestSetLayoutConfig : public BaseQuestSetLayoutConfig {
public:
    static constexpr auto TYPE_LIST = "list", TYPE_GRID = "grid";
    using BaseQuestSetLayoutConfig::BaseQuestSetLayoutConfig;

    std::string topBackgroundUrl() const { return Url(ui.top_bgr_file_id); }
    std::string bonusImageUrl() const { return Url(ui.bonus_image_file_id); }
    virtual bool GetQuickAccessEnabled() const { return true; }
};

// Derives from the plain layout, so code that casts to QuestSetLayoutConfig accepts both and the
// virtual call tells them apart.
class QuestSetGridLayoutConfig : public QuestSetLayoutConfig {
public:
    using QuestSetLayoutConfig::QuestSetLayoutConfig;

    std::string itemBgrTextureName() const;  // without its file's ending
    std::string itemCompleteViewUrl() const { return Url(ui.item_complete_layout_file_id); }
    std::string itemFailViewUrl() const { return Url(ui.item_fail_layout_file_id); }
    std::string backgroundUrl() const { return Url(ui.background_image_file_id); }
    bool GetQuickAccessEnabled() const override { return false; }
};

// A sibling of QuestSetLayoutConfig and not a child, so it has no say in quick access.
class PhaseQuestSetLayoutConfig : public BaseQuestSetLayoutConfig {
public:
    using BaseQuestSetLayoutConfig::BaseQuestSetLayoutConfig;

    std::string activeTimerDescription() const { return Text(ui.active_timer_description_alias); }
    std::string finishDescription() const { return Text(ui.finish_description_alias); }
    std::string cooldownDescription() const { return Text(ui.cooldown_description_alias); }
    std::string defaultMilestoneBoxUrl() const { return Url(ui.default_milestone_box_file_id); }
    // Hands out the alias itself, untranslated, unlike the texts above. The reference points into
    // this layout and must not outlive it.
    const std::string& milestonesHintAlias() const { return ui.milestones_hint_alias; }
};

class BaseQuestSetAttributes : public AbstractObjectAttributes {
public:
    // Throws DataError if the record has no UI block, since the layout cannot be built without
    // one.
    void Apply(const RawObjectAttributes& raw) override;

    Ref<GraphicStateData> busyState, idleState;
    // Both are 0 if the record leaves them out.
    int cooldown = 0, time = 0;
    std::vector<IRawCommentatorData> commentators;
    Ref<BaseQuestSetLayoutConfig> layout;

protected:
    // Called from within the base Apply, so an override runs before the fields of its own class
    // are filled.
    virtual Ref<BaseQuestSetLayoutConfig> CreateUILayout(const RawQuestSetUI& ui) const = 0;
};

class QuestSetAttributes : public BaseQuestSetAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;

    int maxQuests = 0, minQuests = 0;
    std::vector<int> randomResourceIds;

protected:
    Ref<BaseQuestSetLayoutConfig> CreateUILayout(const RawQuestSetUI& ui) const override;
};

class PhaseQuestSetMilestoneData : public PhaseMilestoneData {
public:
    PhaseQuestSetMilestoneData(const RawPhaseQuestSetMilestone& raw, GraphicStateData* graphicState,
                               GraphicStateData* busyGraphicState);
    const Ref<GraphicStateData> busyGraphicState;
};

class PhaseQuestSetAttributes : public BaseQuestSetAttributes {
public:
    // A record without a generations count ends up here too, because the missing value is read as
    // 0.
    bool isUnlimited() const { return generationsCount == 0; }
    void Apply(const RawObjectAttributes& raw) override;

    int generationsCount = 0, milestoneResourceId = 0;
    std::vector<Ref<PhaseQuestSetMilestoneData>> milestones;  // the smallest first

protected:
    Ref<BaseQuestSetLayoutConfig> CreateUILayout(const RawQuestSetUI& ui) const override {
        return New<PhaseQuestSetLayoutConfig>(ui);
    }
};

class BaseQuestSetObjectData : public AbstractObjectData {
public:
    using AbstractObjectData::AbstractObjectData;
    // Gives the idle state, which both kinds of set get from the shared attributes.
    GraphicStateData* GetDefaultConstructedState() const override;
};

// Hands out a few quests for a while, and a bonus for all of them.
class QuestSetObjectData : public BaseQuestSetObjectData {
public:
    QuestSetObjectData() : BaseQuestSetObjectData(ObjectType::TYPE_QUEST_SET) {}
    // True for the plain layout and false for the grid; also false if the layout is of neither
    // kind.
    bool GetQuickAccessEnabled() const;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<QuestSetAttributes>(); }
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped) const override;
};

// Its quests come in rounds and earn points, whose milestones pay.
class PhaseQuestSetObjectData : public BaseQuestSetObjectData {
public:
    PhaseQuestSetObjectData() : BaseQuestSetObjectData(ObjectType::TYPE_PHASE_QUEST_SET) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<PhaseQuestSetAttributes>(); }
};

class QuestWaveSetObjectAttributes : public SingleStateAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    GraphicStateData* GetGraphicState(int graphicStateId) const;  // none for one that no entry names

    std::vector<RawMilestoneProgressState> MilestoneProgressStates;  // the fewest points first

private:
    // Holds a Ref to each state that GetGraphicState hands out as a plain pointer, keyed by state
    // id. Entries that name the same state share one slot.
    Dictionary<int, Ref<GraphicStateData>> graphicStates;
};

// Stands for a wave set on the map, and grows with its points.
class QuestWaveSetObjectData : public AbstractObjectData {
public:
    QuestWaveSetObjectData() : AbstractObjectData(ObjectType::TYPE_QUEST_WAVE_SET) {}
    GraphicStateData* GetStateForPoints(int points) const;  // none below the first entry
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override {
        return New<QuestWaveSetObjectAttributes>();
    }
    // Ignores the milestone entries and gives the one state of the parent attributes, so it does
    // not depend on points.
    GraphicStateData* GetDefaultConstructedState() const override;
};
