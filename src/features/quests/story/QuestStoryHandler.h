#pragma once
#include "engine/core/Dictionary.h"
#include "engine/core/Signal.h"
#include "net/Forward.h"

class IUserData;
class PlayerModel;
class QuestStoryAuthorItemModel;
class QuestStoryRecordItemModel;
class QuestStoryWindowModel;
class UserInterfaceModel;

struct QuestStoryRecordStatus {
    static constexpr auto Locked = "locked",
                          New = "new",  // not seen yet, or its reward waits
        Unlocked = "unlocked";
};

// Letters from people of the village, each unlocked by a quest of its own. The server says which the player has.
class QuestStoryHandler : public Object {
public:
    using StoryRecords = std::vector<Ref<QuestStoryRecordItemModel>>;
    using StoryAuthors = std::vector<Ref<QuestStoryAuthorItemModel>>;
    explicit QuestStoryHandler(UserInterfaceModel* uiModel);
    ~QuestStoryHandler() override;
    // once the library and the player are there
    void AdditionalInitialize(IUserData* userData, PlayerModel* playerModel);
    void UpdateQuestStoryRecords(const Records<RawUserQuestStoryRecord>& data);

    bool HasAnyRecords() const { return !GetRecords().empty(); }
    StoryRecords GetRecords() const;  // that can be read, the latest first
    StoryRecords GetRecordsForAuthor(const QuestStoryAuthorItemModel* author) const;
    StoryRecords GetLockedRecords() const;
    StoryAuthors GetAuthors() const;  // of letters that can be read
    bool HasRecords(const QuestStoryAuthorItemModel* author) const { return !GetRecordsForAuthor(author).empty(); }
    bool HasNewRecord() const;
    bool HasReward() const;
    bool HasNotification() const { return HasNewRecord() || HasReward(); }
    bool HasNotification(const QuestStoryAuthorItemModel* author) const;
    void ShowQuestStoryWindow();
    void SendRecordViewedCommand(int recordId);

    Signal<> QuestStoryUpdatedSignal;

private:
    template<class F>
    StoryRecords Where(F fits) const;
    QuestStoryAuthorItemModel* FindAuthor(int authorId, int recordId) const;
    void UpdateButton();

    UserInterfaceModel* const _uiModel;
    Dictionary<int, Ref<QuestStoryAuthorItemModel>> _authors;
    Dictionary<int, Ref<QuestStoryRecordItemModel>> _records;
    Ref<QuestStoryWindowModel> _windowModel;
    PlayerModel* _playerModel = nullptr;
    IUserData* _userData = nullptr;
};
