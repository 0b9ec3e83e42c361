/*
 * Joins the fixed data of story letters with what changes: the server's status, the player's likes
 * and the quest behind each letter. Texts are translated when asked for. Likes are read from the
 * local preferences on construction and written back by SetLiked. The window model narrows the
 * handler's lists to a chosen author and picks out the letter with a reward or the one to unlock
 * next.
 */
#include "features/quests/story/QuestStoryModels.h"
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/quests/QuestStories.h"
#include "data/quests/Quests.h"
#include "engine/platform/Preferences.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/story/QuestStoryHandler.h"
#include "features/quests/story/QuestStoryQuestModel.h"
#include "features/social/PlayerModel.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"

// Stores true as 1 and false as 0; the constructors take just 1 as liked.
static void StoreLike(const std::string& key, bool isLiked) { Preferences::SetInt(key, isLiked); }

// Who writes

QuestStoryAuthorItemModel::QuestStoryAuthorItemModel(QuestStoryAuthorData* staticData, QuestStoryHandler* handler)
    : _staticData(staticData), _questStoryHandler(handler) {}
QuestStoryAuthorItemModel::~QuestStoryAuthorItemModel() = default;
std::string QuestStoryAuthorItemModel::Name() const { return Translate(_staticData->Name); }
std::string QuestStoryAuthorItemModel::Description() const { return Translate(_staticData->Description); }
const std::string& QuestStoryAuthorItemModel::AvatarImageUrl() const { return _staticData->AvatarImageUrl; }
bool QuestStoryAuthorItemModel::HasNotification() const { return _questStoryHandler->HasNotification(this); }
void QuestStoryAuthorItemModel::SetSelectionState(SelectionState value) {
    State = value;
    UpdateStateSignal.Invoke();
}

// Comments

QuestStoryCommentItemModel::QuestStoryCommentItemModel(const RawQuestStoryCommentData& staticData,
                                                       QuestStoryAuthorItemModel* author, int recordId)
    : _staticData(staticData),
      _author(author),
      likeKey("IsCommentLiked_" + std::to_string(recordId) + "_" + std::to_string(staticData.author_id)) {
    // Set in the body because IsLiked is declared before likeKey, so in the initializer list the
    // key wouldn't exist yet. Letter 12 and author 3 give the key IsCommentLiked_12_3.
    IsLiked = Preferences::GetInt(likeKey) == 1;
}
std::string QuestStoryCommentItemModel::Text() const { return Translate(_staticData.text); }
// Needs record, which the letter's constructor sets.
std::string QuestStoryCommentItemModel::GetCommentTime() const { return record->GetRecordTime(); }
void QuestStoryCommentItemModel::SetLiked(bool isLiked) { StoreLike(likeKey, IsLiked = isLiked); }

// Letters

static std::string LikeKey(int recordId) { return "IsRecordLiked_" + std::to_string(recordId); }

// A letter stays locked until Update brings another status. The like is read through the parameter
// staticData, because _staticData is declared later and isn't set at that point.
QuestStoryRecordItemModel::QuestStoryRecordItemModel(QuestStoryRecordData* staticData,
                                                     QuestStoryAuthorItemModel* author,
                                                     std::vector<Ref<QuestStoryCommentItemModel>> comments)
    : Author(author),
      Comments(std::move(comments)),
      Status(QuestStoryRecordStatus::Locked),
      IsLiked(Preferences::GetInt(LikeKey(staticData->Id)) == 1),
      _staticData(staticData) {
    // A plain pointer back: the letter holds its comments by Ref, and Refs both ways would keep
    // each other alive.
    for (auto& comment : Comments) comment->record = this;
}
QuestStoryRecordItemModel::~QuestStoryRecordItemModel() = default;

int QuestStoryRecordItemModel::Id() const { return _staticData->Id; }
std::string QuestStoryRecordItemModel::Text() const { return Translate(_staticData->Text); }
const std::string& QuestStoryRecordItemModel::ImageUrl() const { return _staticData->ImageUrl; }
// IsLiked adds 1 or 0, so 41 likes in the data become 42 with the player's own.
int QuestStoryRecordItemModel::LikeCount() const { return _staticData->LikeCount + IsLiked; }
void QuestStoryRecordItemModel::SetLiked(bool isLiked) { StoreLike(LikeKey(Id()), IsLiked = isLiked); }

// A letter stays when the server drops its quest.
QuestStoryQuestModel* QuestStoryRecordItemModel::Quest() const {
    // A quest found now replaces the kept one; otherwise the last one found stays, or null if
    // there was none.
    if (auto* known = As<QuestStoryQuestModel>(QuestsProvider::GetQuestModel(_staticData->QuestId))) _quest = known;
    return _quest;
}

bool QuestStoryRecordItemModel::HasReward() const {
    // Asks the library, not the player's quest, so the answer doesn't change when the quest is
    // reached or completed.
    auto* quest = Library::Instance().GetQuest(_staticData->QuestId);
    return quest && !quest->rewards.empty();
}
void QuestStoryRecordItemModel::GetReward() {
    // Does nothing without a quest or while it is processing, so a repeated tap isn't handed on.
    if (auto* quest = Quest(); quest && !quest->isProcessing()) quest->HandlePanelItemClick();
}
std::vector<Ref<CostModel>> QuestStoryRecordItemModel::GetRewardModels() const {
    return Quest() ? Quest()->GetRewardModels() : std::vector<Ref<CostModel>>();
}

void QuestStoryRecordItemModel::Update(const RawUserQuestStoryRecord& recordUserData) {
    Status = recordUserData.status;
    // Without a time in the data the former one stays.
    if (recordUserData.update_time) UpdateTime = *recordUserData.update_time;
    RecordStateUpdateSignal.Invoke();
}

std::string QuestStoryRecordItemModel::GetRecordTime() const {
    const int64_t span = DateTimeExtension::TimeFrom1970() - UpdateTime;
    // Also catches a negative span, when UpdateTime lies ahead of the clock.
    if (span < 1) return Translate("ui_time_now");
    const std::tuple<int64_t, int64_t, const char*> units[] = {{60, 1, "ui_seconds_ago"},
                                                               {3600, 60, "ui_minutes_ago"},
                                                               {86400, 3600, "ui_hours_ago"},
                                                               {INT64_MAX, 86400, "ui_days_ago"}};
    // The first limit above span wins: 59 gives 59 seconds, 60 gives 60 / 60 = 1 minute, 7199
    // gives 7199 / 3600 = 1 hour. The INT64_MAX row catches the rest, so unit doesn't point past
    // the end.
    auto* unit = std::ranges::find_if(units, [=](auto& one) { return span < std::get<0>(one); });
    return std::to_string(span / std::get<1>(*unit)) + " " + Translate(std::get<2>(*unit));
}

EnhancedScrollerCellView* QuestStoryRecordItemModel::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Items/QuestStory/QuestStoryRecordItem");
}

// The window

std::string QuestStoryWindowModel::UserName() const { return _playerModel ? _playerModel->name() : ""; }
std::string QuestStoryWindowModel::UserAvatarUrl() const { return _playerModel ? _playerModel->pictureUrl() : ""; }
std::vector<Ref<QuestStoryAuthorItemModel>> QuestStoryWindowModel::GetAuthors() const {
    return _questStoryHandler->GetAuthors();
}
std::vector<Ref<QuestStoryRecordItemModel>> QuestStoryWindowModel::GetRecords() const {
    return SelectedAuthor ? _questStoryHandler->GetRecordsForAuthor(SelectedAuthor) : _questStoryHandler->GetRecords();
}

void QuestStoryWindowModel::SelectConcreteAuthor(QuestStoryAuthorItemModel* selectedAuthor) {
    // Set before the loop, so a listener of UpdateStateSignal that calls GetRecords gets the new
    // author's letters.
    SelectedAuthor = selectedAuthor;
    for (auto& author : GetAuthors())
        author->SetSelectionState(author == selectedAuthor ? QuestStoryAuthorItemModel::Selected
                                                           : QuestStoryAuthorItemModel::Unselected);
}
void QuestStoryWindowModel::SelectAllAuthors() {
    for (auto& author : GetAuthors()) author->SetSelectionState(QuestStoryAuthorItemModel::Default);
    // From here on GetRecords gives the letters of all authors again.
    SelectedAuthor = nullptr;
}

QuestStoryRecordItemModel* QuestStoryWindowModel::GetFirstRecordWithReward() const {
    // HasReward says that the quest has a reward at all, not that it waits, so the status has to
    // narrow it down.
    for (auto& record : GetRecords())
        if (record->HasReward() && record->Status == QuestStoryRecordStatus::New) return record;
    return nullptr;
}

bool QuestStoryWindowModel::HasRecordAvailableQuest(const QuestStoryRecordItemModel& record) {
    auto* quest = record.Quest();
    return quest && quest->isActive() && quest->IsTargetQuestAvailable();
}
QuestStoryRecordItemModel* QuestStoryWindowModel::GetNextRecord() const {
    // With nobody chosen nothing matches, since the handler builds no letter without an author.
    for (auto& record : _questStoryHandler->GetLockedRecords())
        if (record->Author == SelectedAuthor && HasRecordAvailableQuest(*record)) return record;
    return nullptr;
}
void QuestStoryWindowModel::ExecuteHelper() {
    // Quest() isn't null here, as GetNextRecord picks letters whose quest is known and active. The
    // conditions are checked because front() on an empty list is undefined.
    if (auto* record = GetNextRecord(); record && !record->Quest()->GetConditions().empty())
        record->Quest()->GetConditions().front()->Help();
}
