#pragma once
#include <memory>
#include "data/Forward.h"
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"
#include "net/InUse.h"
#include "ui/About.h"

class Helper;
class IUserData;
struct RawUserQuestCondition;
struct RawUserQuestConditionState;

// One condition of a quest, as far as the player has got with it. The server counts.
class QuestConditionModel : public Object, public IRenderableItem, public IWaiting, public ISubject {
public:
    QuestConditionModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData);
    ~QuestConditionModel() override;

    int id() const;
    int questId() const;
    const std::string& questType() const;
    const std::string& iconUrl() const;
    std::string GetDescription() const;
    int capacity() const { return _capacity; }
    bool completed() const { return _completed; }
    void SetCompletedFlag(bool value) {  // tells nobody
        _completed = value;
        AfterCompleteSet(value);
    }
    bool isProcessing() const { return IsInUse(this); }
    void UpdateWaiting() override;

    virtual int GetProgress() const;
    int GetProgressLeft() const { return _capacity - GetProgress(); }
    bool HasProgress() const { return _completed || GetProgress() > 0; }
    std::string GetProgressText() const;             // "3/10"
    std::string GetProgressTextAbbreviated() const;  // "12.3K/20K"

    // Buying it
    float premiumSkipRate() const;
    virtual bool canBeSkipped() const { return premiumSkipRate() > 0; }
    virtual int skipPrice() const;
    void Skip();

    // The way there
    virtual bool CanHelp();
    void Help();
    void UpdateHelperAction();
    std::string GetHelpButtonLabel() const;

    virtual void Init() {}  // once the server's first word is in, and when it is open again
    void Update(const RawUserQuestCondition& data);
    virtual void ForceComplete();  // its quest is done
    void Dispose();
    bool isOver() const override { return _isGone && !_completed; }

    BaseRenderableItem* Render(const std::string& layout) override;
    BaseRenderableItem* ReRender(const std::string& layout, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& layout) override;

    Signal<> changeStateSignal;  // after every record, changed or not
    Signal<> completeConditionSignal;
    Signal<> skipCompleteSignal;  // the player has paid
    const Ref<QuestConditionData> staticModel;
    const Ref<QuestData> questData;
    IUserData* const userData;
    Ref<Helper> conditionHelper;
    bool isFailed = false;  // with its quest
    bool isExpired = false;
    bool IsCardBlocked = false;  // its quest's card is not the one in front

protected:
    void AfterNew() override;
    virtual void UpdateDomainProperties() {}
    virtual void PrepareHelper(Helper*) {}
    virtual void AfterCompleteSet(bool) {}
    virtual void ExecuteSkipAction();
    void SetCompleted(bool value);
    void ShowAlreadyCompletedNotification() const;

    std::unique_ptr<RawUserQuestConditionState> stateData;

private:
    int _capacity;
    bool _completed = false;
    bool _isGone = false;                                       // with its quest
    Weak<BaseRenderableItem> achievementItem, quickAccessItem;  // one of each is enough
};

// Which kind of condition has which model, where it isn't the plain one:
//     static const ConditionModelKind level("LevelGet", MakeConditionModel<ConditionLevelGetModel>);
class ConditionModelKind {
public:
    using Maker = Ref<QuestConditionModel> (*)(QuestConditionData* staticModel, QuestData* questData,
                                               IUserData* userData);
    ConditionModelKind(const char* kind, Maker make);
};
template<class M>
Ref<QuestConditionModel> MakeConditionModel(QuestConditionData* staticModel, QuestData* questData,
                                            IUserData* userData) {
    return New<M>(staticModel, questData, userData);
}
