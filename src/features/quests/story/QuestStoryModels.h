/*
 * Holds the models behind the story letters: authors, comments, letters and the window that lists
 * them. A letter holds its comments, which point back to it, and shares its author with other
 * letters. Signals carry the changes: an author reports a new selection or server data, a letter
 * reports new state and being viewed. Authors and the window model keep plain pointers to the
 * handler, which therefore must outlive their use.
 */
#pragma once
#include <cstdint>
#include "data/raw/QuestStories.h"
#include "engine/core/Signal.h"
#include "foundation/IRenderableItem.h"
#include "ui/scrollers/Scroller.h"
#include "ui/windows/WindowBaseModel.h"

class CostModel;
class PlayerModel;
class QuestStoryAuthorData;
class QuestStoryHandler;
class QuestStoryQuestModel;
class QuestStoryRecordData;
class QuestStoryRecordItemModel;
struct RawUserQuestStoryRecord;

// Who writes.
class QuestStoryAuthorItemModel : public Object, public TemplatedItem {
public:
    enum SelectionState { Default, Selected, Unselected };  // nobody is chosen; this one; another one
    QuestStoryAuthorItemModel(QuestStoryAuthorData* staticData, QuestStoryHandler* handler);
    ~QuestStoryAuthorItemModel() override;
    std::string Name() const, Description() const;
    const std::string& AvatarImageUrl() const;
    bool HasNotification() const;
    void SetSelectionState(SelectionState value);

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/QuestStory/QuestStoryAuthorItem"; }

    // Raised by SetSelectionState and by the handler after a server update, when HasNotification
    // may give another answer.
    Signal<> UpdateStateSignal;
    SelectionState State = Default;

private:
    const Ref<QuestStoryAuthorData> _staticData;
    QuestStoryHandler* const _questStoryHandler;
};

// An answer below a letter. Two by one author share their like.
class QuestStoryCommentItemModel : public Object, public TemplatedItem {
public:
    QuestStoryCommentItemModel(const RawQuestStoryCommentData& staticData, QuestStoryAuthorItemModel* author,
                               int recordId);
    std::string Text() const;
    const std::string& AvatarImageUrl() const { return _author->AvatarImageUrl(); }
    std::string GetCommentTime() const;  // that of its letter
    // A missing count is taken as 0, so the player's own like alone gives 1.
    int LikesCount() const { return _staticData.reactions.likes.value_or(0) + IsLiked; }
    void SetLiked(bool isLiked);

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/QuestStory/QuestStoryCommentItem"; }

    // Change it through SetLiked, or the preference isn't stored.
    bool IsLiked;
    // Set by the letter that takes this comment; null before that.
    QuestStoryRecordItemModel* record = nullptr;

private:
    // A copy, so it doesn't depend on the constructor's argument staying in place.
    const RawQuestStoryCommentData _staticData;
    const Ref<QuestStoryAuthorItemModel> _author;
    const std::string likeKey;
};

// A letter.
class QuestStoryRecordItemModel : public Object, public IRenderableEnhancedModel {
public:
    QuestStoryRecordItemModel(QuestStoryRecordData* staticData, QuestStoryAuthorItemModel* author,
                              std::vector<Ref<QuestStoryCommentItemModel>> comments);
    ~QuestStoryRecordItemModel() override;
    int Id() const;
    std::string Text() const;
    const std::string& ImageUrl() const;  // none: it has no picture
    int LikeCount() const;
    bool HasReward() const;               // ever
    QuestStoryQuestModel* Quest() const;  // none: the player hasn't come that far
    std::string GetRecordTime() const;    // "5 minutes ago"
    void GetReward();
    std::vector<Ref<CostModel>> GetRewardModels() const;
    void Update(const RawUserQuestStoryRecord& recordUserData);
    // Leaves Status as it is: the handler sends the id to the server, and Update is where Status
    // changes.
    void NotifyRecordViewed() { RecordViewedSignal.Invoke(Id()); }
    void SetLiked(bool isLiked);

    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<int> RecordViewedSignal;
    // Raised by Update but not by SetLiked, so a view has to redraw a like by itself.
    Signal<> RecordStateUpdateSignal;
    const Ref<QuestStoryAuthorItemModel> Author;
    const std::vector<Ref<QuestStoryCommentItemModel>> Comments;
    int64_t UpdateTime = 0;  // in Unix seconds
    // Being a std::string, it compares with the QuestStoryRecordStatus constants by content, not
    // by address.
    std::string Status;
    bool IsLiked;

private:
    const Ref<QuestStoryRecordData> _staticData;
    // Mutable because Quest() is const and refreshes it.
    mutable Ref<QuestStoryQuestModel> _quest;
};

// The window remembers whose letters the player has chosen.
class QuestStoryWindowModel : public WindowBaseModel {
public:
    QuestStoryWindowModel(QuestStoryHandler* handler, PlayerModel* player)
        : WindowBaseModel("quest_story"), _questStoryHandler(handler), _playerModel(player) {}
    bool IsAuthorSelected() const { return SelectedAuthor; }
    std::string UserName() const, UserAvatarUrl() const;
    std::vector<Ref<QuestStoryAuthorItemModel>> GetAuthors() const;
    std::vector<Ref<QuestStoryRecordItemModel>> GetRecords() const;
    void SelectConcreteAuthor(QuestStoryAuthorItemModel* selectedAuthor);
    void SelectAllAuthors();
    QuestStoryRecordItemModel* GetFirstRecordWithReward() const;
    // False while no author is chosen, as GetNextRecord needs one.
    bool HasLockedRecordWithActiveQuest() const { return GetNextRecord(); }
    void ExecuteHelper();  // leads to the author's next letter
    static bool HasRecordAvailableQuest(const QuestStoryRecordItemModel& record);

    // Change it through the Select methods, which also update the State of the authors.
    Ref<QuestStoryAuthorItemModel> SelectedAuthor;  // none: everybody

private:
    QuestStoryRecordItemModel* GetNextRecord() const;
    QuestStoryHandler* const _questStoryHandler;
    PlayerModel* const _playerModel;
};
