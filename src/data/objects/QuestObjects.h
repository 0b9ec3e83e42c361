/*
 * Describes two kinds of quest objects as data: unlockers, which lead to a reward, and maps made
 * of phases and chains. An unlocker's attributes hold a reward config, which holds the window
 * layout, and calls such as CreateWindowModel are passed down that line. A map is made of plain
 * nested structs, read through phases(). Apply has to come before use: the unlocker's calls go
 * straight through rewardConfig, while a map that is not filled yet gives an empty list.
 */
#pragma once
#include "data/economy/CostData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/objects/SingleStateObjects.h"
#include "data/raw/Commentators.h"
#include "engine/core/Geometry.h"

class BaseCommand;
class QuestUnlockerModel;
class WindowBaseModel;
struct ProgressConfig;
struct RawQuestChainData;
struct RawQuestPhaseData;
struct RawStageRewardData;
struct RawUnlockConfig;
struct RawUnlockLayoutConfig;

// Quest unlockers: a chain of quests at whose end a character or resources wait.

struct QuestUnlockerType {
    // The last three choose the event layout. TYPE_BASIC is not compared when a layout is made,
    // since the basic layout is what remains for other types.
    static constexpr auto TYPE_BASIC = "basic", TYPE_HALLOWEEN = "halloween",
                          TYPE_THANKSGIVING_DAY = "thanksgiving_day", TYPE_CHRISTMAS = "christmas";
};

// How the unlocker looks once this quest is done.
struct QuestProgressData {
    // Each id is a search key of its own: questId for GetGraphicStateForQuest, stateId for
    // GetGraphicState.
    int questId = 0, stateId = 0;
    Ref<GraphicStateData> state;
};

// A mark on the progress bar, behind that many quests.
struct StageRewardData {
    explicit StageRewardData(const RawStageRewardData& raw);
    std::string completeIconUrl() const, activeIconUrl() const, hintText() const;

    int stage, completeIconFileId, activeIconFileId;
    std::string hintAlias;
};

// What the unlocker's window looks like.
class QuestUnlockerLayoutConfig : public Object {
public:
    virtual Ref<WindowBaseModel> CreateWindowModel(QuestUnlockerModel* target) = 0;  // QuestUnlockerModel.cpp
    // False unless overridden; the event layout is the class that answers true.
    virtual bool isEventLayout() const { return false; }
};

class CharacterUnlockerBasicLayout : public QuestUnlockerLayoutConfig {
public:
    explicit CharacterUnlockerBasicLayout(const RawUnlockLayoutConfig& raw);
    Ref<WindowBaseModel> CreateWindowModel(QuestUnlockerModel* target) override;

    const int goalImageFileId;
    const std::string goalTitleAlias, goalDescriptionAlias, stageAlias, stageRewardAlias;
};

class CharacterUnlockerEventLayout : public QuestUnlockerLayoutConfig {
public:
    explicit CharacterUnlockerEventLayout(const RawUnlockLayoutConfig& raw);  // throws without its progress bar
    Ref<WindowBaseModel> CreateWindowModel(QuestUnlockerModel* target) override;
    bool isEventLayout() const override { return true; }
    bool hasStageRewards() const { return !stageRewards.empty(); }
    // Null when no mark stands at this very stage.
    const StageRewardData* GetStageReward(int stage) const;
    std::string backgroundUrl() const, progressFillUrl() const, progressGlowUrl() const, progressRewardUrl() const,
        progressBackgroundUrl() const;
    std::string rewardTitle() const, rewardDescription() const, goalHintDescription() const, completedViewTitle() const,
        completedViewDescription() const;

    const int backgroundFileId;
    const std::string stageRewardAlias, stageRewardDescriptionAlias, goalHintDescriptionAlias, completedViewTitleAlias,
        completedViewDescriptionAlias;
    const std::vector<IRawCommentatorData> commentators;
    // Not const like the fields above, because the constructor body sets them after it has found
    // the progress config.
    int progressFillFileId, progressGlowFileId, progressRewardFileId, progressBackgroundFileId;
    std::string delimiterTextureName;
    std::vector<StageRewardData> stageRewards;
};

// What waits at the end.
class QuestUnlockerConfig : public Object {
public:
    // The layout is in place before a derived class starts on its own members.
    explicit QuestUnlockerConfig(const RawUnlockConfig& raw) : layout(CreateLayoutConfig(raw)) {}
    // Both in QuestUnlockerModel.cpp.
    virtual Ref<BaseCommand> CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) = 0;
    Ref<WindowBaseModel> CreateWindowModel(QuestUnlockerModel* target) const;
    bool isEventLayout() const { return layout->isEventLayout(); }

    // Not null once the constructor has succeeded, so isEventLayout() needs no test.
    const Ref<QuestUnlockerLayoutConfig> layout;

private:
    // Static because it runs while the object is still being built and must not touch its members.
    static Ref<QuestUnlockerLayoutConfig> CreateLayoutConfig(const RawUnlockConfig& raw);
};

class CharacterUnlockerConfig : public QuestUnlockerConfig {
public:
    explicit CharacterUnlockerConfig(const RawUnlockConfig& raw);
    Ref<BaseCommand> CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) override;

    // The goal's picture and texts are held here whichever layout is chosen; the event layout has
    // no fields for the picture, title and description.
    const int characterId, goalImageFileId;
    const std::string goalTitleAlias, goalDescriptionAlias, stageAlias, stageRewardAlias;
};

// Adds no fields; what sets it apart is the command it makes.
class ResourceUnlockerConfig : public QuestUnlockerConfig {
public:
    using QuestUnlockerConfig::QuestUnlockerConfig;
    Ref<BaseCommand> CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) override;
};

class QuestUnlockerAttributes : public SingleStateAttributes {
public:
    // Matched against the type of the unlock config; another value makes Apply throw.
    static constexpr auto CHARACTER = "character", RESOURCE = "resource";
    void Apply(const RawObjectAttributes& raw) override;

    int startQuestId = 0;
    // Empty until Apply has run. Register refuses an unlocker without it.
    Ref<QuestUnlockerConfig> rewardConfig;
    std::vector<QuestProgressData> questProgressStates;
};

class QuestUnlockerData : public SingleStateObjectData {
public:
    QuestUnlockerData() : SingleStateObjectData(ObjectType::TYPE_QUEST_UNLOCKER) {}
    std::unique_ptr<RawUserObjectData> GetDefaultUserObjectData(bool flipped = false) const override;
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<QuestUnlockerAttributes>(); }
    // To be called after the attributes are applied, since it needs the reward config to find the
    // character to link.
    void Register() override;

    int GetStartQuestId() const { return own().startQuestId; }
    GraphicStateData* GetGraphicStateForQuest(int questId) const;  // none: it changes nothing
    GraphicStateData* GetGraphicState(int stateId) const;          // else the usual one
    Ref<WindowBaseModel> CreateWindowModel(QuestUnlockerModel* target) const {
        return own().rewardConfig->CreateWindowModel(target);
    }
    bool isEventLayout() const { return own().rewardConfig->isEventLayout(); }
    Ref<BaseCommand> CreateUnlockRewardCommand(QuestUnlockerModel* unlocker) const {
        return own().rewardConfig->CreateUnlockRewardCommand(unlocker);
    }

private:
    // Gives a changeable reference even from a const method; the methods here just read through
    // it.
    QuestUnlockerAttributes& own() const { return AttributesAs<QuestUnlockerAttributes>(); }
};

// Quest maps: phases one after the other, each with chains of quests to choose from.

struct QuestPhaseProlongData {
    int time = 0;
    std::vector<CostData> costs;
};

struct QuestChainData {
    std::string iconUrl() const, backgroundUrl() const, rewardIconUrl() const;

    // A startQuestId of 0 means that the record names none.
    int index = 0, startQuestId = 0;
    Color arrowColor;
    // An id of 0 likewise stands for a file that the record leaves out.
    int backgroundFileId = 0, iconFileId = 0, rewardIconFileId = 0;
    std::string nameAlias, descriptionAlias;
    Vec2 rewardIconPosition;
    std::vector<CostData> rewards;
    Ref<GraphicStateData> state, failedState;  // instead of the phase's
};

struct QuestPhaseData {
    std::string backgroundUrl() const;

    int index = 0, time = 0;     // seconds; 0: no limit
    int prolongEnabledTime = 0;  // so long before its end
    std::vector<QuestPhaseProlongData> prolongConfigs;
    int reactivateTime = 0;
    std::vector<CostData> reactivateCosts;
    bool randomizeQuestChain = false;  // it begins by itself, with a chain that the server chooses
    // failedState is empty when the record gives no id above 0.
    Ref<GraphicStateData> state, failedState;
    int backgroundFileId = 0;
    // Not empty after Apply, which throws on a phase without chains.
    std::vector<QuestChainData> questChains;
    std::string nameAlias, shortDescription, startStateDescription, startStateShortDescription,
        completeStateDescription, completeStateShortDescription, reactivateDescription;
};

class QuestMapObjectAttributes : public AbstractObjectAttributes {
public:
    void Apply(const RawObjectAttributes& raw) override;
    std::string finishedStateImageUrl() const;

    bool cyclical = false, savePassedChains = false, showStageProgress = false;
    Ref<GraphicStateData> finishedState;
    int finishedStateFileId = 0;
    std::string finishedStateTextAlias, stageAlias, questBackgroundTexture;
    // Rebuilt by a successful Apply, so pointers and references into it do not survive one.
    std::vector<QuestPhaseData> questPhases;

private:
    // Both return new values and leave the attributes unchanged; they are members because they
    // need GetState.
    QuestPhaseData CreatePhase(const RawQuestPhaseData& raw) const;
    QuestChainData CreateChain(const RawQuestChainData& raw) const;
};

class QuestMapObjectData : public AbstractObjectData {
public:
    QuestMapObjectData() : AbstractObjectData(ObjectType::TYPE_QUEST_MAP) {}
    Ref<AbstractObjectAttributes> CreateObjectAttributes() const override { return New<QuestMapObjectAttributes>(); }
    GraphicStateData* GetDefaultConstructedState() const override;
    // A reference into the attributes, not a copy, in the order of the record.
    const std::vector<QuestPhaseData>& phases() const { return AttributesAs<QuestMapObjectAttributes>().questPhases; }
};
