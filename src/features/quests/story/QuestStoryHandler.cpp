/*
 * Keeps the story letters and their authors, and drives the HUD button and the window that show
 * them. AdditionalInitialize builds the models from the library, with the letters locked;
 * UpdateQuestStoryRecords then lays the server's state over them and signals the change. The
 * queries filter _records anew on each call, so they follow the latest state. A viewed letter goes
 * the other way, as a command to the server.
 */
#include "features/quests/story/QuestStoryHandler.h"
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/quests/QuestStories.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/story/QuestStoryModels.h"
#include "features/quests/story/QuestStoryQuestModel.h"
#include "foundation/Logger.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"

static LeftMiddleHUDPanelModel* Panel(const UserInterfaceModel* ui) {
    return ui && ui->panelModel ? ui->panelModel->leftMiddleHudPanelModel.get() : nullptr;
}

QuestStoryHandler::QuestStoryHandler(UserInterfaceModel* uiModel) : _uiModel(uiModel) {
    if (auto* panel = Panel(uiModel))
        panel->ShowQuestStoryWindowSignal.Add(this, &QuestStoryHandler::ShowQuestStoryWindow);
    // The signal is public, so raising it from elsewhere refreshes the button too.
    QuestStoryUpdatedSignal.Add(this, &QuestStoryHandler::UpdateButton);
}
// Defined here because the header only forward-declares the models its Refs hold.
QuestStoryHandler::~QuestStoryHandler() = default;

void QuestStoryHandler::AdditionalInitialize(IUserData* userData, PlayerModel* playerModel) {
    _userData = userData;
    _playerModel = playerModel;
    // Authors come first, because letters and comments look them up below.
    for (auto& [id, author] : Library::Instance().QuestStoryAuthors)
        _authors[id] = New<QuestStoryAuthorItemModel>(author.get(), this);
    for (auto& [id, record] : Library::Instance().QuestStoryRecords) {
        QuestStoryAuthorItemModel* author = FindAuthor(record->QuestStoryAuthorId, id);
        // A letter without a known author is left out whole; a comment without one is dropped and
        // its letter stays.
        if (!author) continue;
        std::vector<Ref<QuestStoryCommentItemModel>> comments;
        for (auto& comment : record->Comments)
            if (auto* commenter = FindAuthor(comment.author_id, id))
                comments.push_back(New<QuestStoryCommentItemModel>(comment, commenter, id));
        auto model = New<QuestStoryRecordItemModel>(record.get(), author, std::move(comments));
        model->RecordViewedSignal.Add(this, &QuestStoryHandler::SendRecordViewedCommand);
        _records[id] = model;
    }
}

QuestStoryAuthorItemModel* QuestStoryHandler::FindAuthor(int authorId, int recordId) const {
    if (auto* author = _authors.Find(authorId)) return *author;
    Logger::LogError(fmt::format("[quest story] record {} names the unknown author {}", recordId, authorId));
    return nullptr;
}

void QuestStoryHandler::UpdateQuestStoryRecords(const Records<RawUserQuestStoryRecord>& data) {
    // Empty data changes no letter and raises no signal, but the button is still brought up to
    // date.
    if (data.empty()) return UpdateButton();
    for (auto& [id, record] : data) {
        if (!record) continue;
        if (auto* known = _records.Find(id)) (*known)->Update(*record);
        else Logger::LogError(fmt::format("[quest story] the server names the unknown record {}", id));
    }
    // Authors are told after the loop, since their HasNotification looks through the letters.
    // Letters absent from data keep their state.
    for (auto& [id, author] : _authors) author->UpdateStateSignal.Invoke();
    QuestStoryUpdatedSignal.Invoke();
}

template<class F>
QuestStoryHandler::StoryRecords QuestStoryHandler::Where(F fits) const {
    StoryRecords found;
    for (auto& [id, record] : _records)
        if (fits(*record)) found.push_back(record);
    return found;
}

QuestStoryHandler::StoryRecords QuestStoryHandler::GetRecords() const {
    auto found = Where([](auto& record) { return record.Status != QuestStoryRecordStatus::Locked && record.Quest(); });
    // Turns the order of _records around; GetRecordsForAuthor keeps the result's order, as it only
    // erases.
    std::ranges::reverse(found);
    return found;
}
QuestStoryHandler::StoryRecords QuestStoryHandler::GetRecordsForAuthor(const QuestStoryAuthorItemModel* author) const {
    auto found = GetRecords();
    std::erase_if(found, [=](auto& record) { return record->Author != author; });
    return found;
}
QuestStoryHandler::StoryRecords QuestStoryHandler::GetLockedRecords() const {
    return Where([](auto& record) { return record.Status == QuestStoryRecordStatus::Locked; });
}

QuestStoryHandler::StoryAuthors QuestStoryHandler::GetAuthors() const {
    StoryAuthors found;
    for (auto& [id, author] : _authors)
        if (HasRecords(author)) found.push_back(author);
    return found;
}

bool QuestStoryHandler::HasNewRecord() const {
    return !Where([](auto& record) { return record.Status == QuestStoryRecordStatus::New; }).empty();
}
bool QuestStoryHandler::HasReward() const {
    // Three things must hold: the library gives the quest a reward, the player has the quest, and
    // it is completed.
    return !Where([](auto& record) {
                return record.HasReward() && record.Quest() && record.Quest()->isCompleted();
            }).empty();
}
bool QuestStoryHandler::HasNotification(const QuestStoryAuthorItemModel* author) const {
    // Looks for the status New alone, while the overload without an author also asks HasReward.
    return !Where([=](auto& record) {
                return record.Author == author && record.Status == QuestStoryRecordStatus::New;
            }).empty();
}

void QuestStoryHandler::UpdateButton() {
    auto* panel = Panel(_uiModel);
    if (!panel) return;
    // A reward outranks a new letter. HasNotification includes HasReward, but that was false by
    // then, so HasNewRecord decides.
    if (HasAnyRecords())
        panel->questStoryButton->Show({.badge = HasReward()         ? HudBadge::Complete
                                                : HasNotification() ? HudBadge::New
                                                                    : HudBadge::None});
    else panel->questStoryButton->Hide();
}

void QuestStoryHandler::ShowQuestStoryWindow() {
    // Made once, so the chosen author is still there when the window opens again. It takes
    // _playerModel as it is now, so AdditionalInitialize has to run first.
    if (!_windowModel) _windowModel = New<QuestStoryWindowModel>(this, _playerModel);
    _uiModel->ShowWindow(_windowModel);
}

void QuestStoryHandler::SendRecordViewedCommand(int recordId) {
    // Leaves the letter's status alone; that changes in UpdateQuestStoryRecords.
    _userData->SendCommand(New<QuestStoryRecordViewCommand>(recordId));
}
