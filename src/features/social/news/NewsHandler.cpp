/*
 * News posts are loaded from the server at once and then at an interval, and kept for the news
 * window and the notification mark. Each successful request replaces the whole list and signals
 * the window, which takes over the new one. Clicks in the window come back to the handler, which
 * changes the post's flags locally and sends the matching request without making the player wait.
 * The show button leads to wares, a quest, an event, an episode or a season, or to a window that
 * explains why it can't.
 */
#include "features/social/news/NewsHandler.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/hud/actions/GoToActions.h"
#include "features/hud/actions/ShowConditionWareWindowAction.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/seasons/SeasonModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/Api.h"
#include "services/settings/PreferencesController.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"

RECORD(RawPostLinks, facebook, instagram)
RECORD(RawNewsShowButtonConfigData, type, link_address, label, wares, categories, not_available_wares_descr, quests,
       quest_inactive_descr, quest_archive_descr, season_id, news_season_inactive, news_season_level_not_reached,
       event_id, news_event_inactive, episode)
RECORD(RawNewsData, date_title, gift_costs, gift_received, id, image, post_link, read, show_button_config, status, text,
       title)

namespace {
// Anything but a map with a string under "path" gives an empty path instead of an error.
std::string ImagePath(const Value& image) {
    auto* path = image.As<Value::Map>() ? image.Find("path") : nullptr;
    auto* text = path ? path->As<std::string>() : nullptr;
    return text ? *text : "";
}

// The flag may come as a number or as text: 1 and "1" count as set, while 2, "true" and other
// types don't.
bool IsOne(const Value& flag) {
    if (auto* number = flag.As<int>()) return *number == 1;
    auto* text = flag.As<std::string>();
    return text && *text == "1";
}

// Lets a bare message alias be shown in the general info window, under a fixed header.
class WrongNewsWindowData : public Object, public IInfoWindowData {
public:
    explicit WrongNewsWindowData(std::string alias) : alias(std::move(alias)) {}
    std::string headerAlias() const override { return "ui_wrong_news_window_header"; }
    std::string messageAlias() const override { return alias; }

private:
    const std::string alias;
};
}  // namespace

NewsPostData::NewsPostData(RawNewsData&& raw)
    : id(std::move(raw.id)),
      title(std::move(raw.title)),
      date_title(std::move(raw.date_title)),
      text(std::move(raw.text)),
      image(ImagePath(raw.image)),
      status(std::move(raw.status)),
      gift_costs(IsOne(raw.gift_costs)),
      gift_received(raw.gift_received),
      read(raw.read),
      post_link(std::move(raw.post_link)),
      show_button_config(std::move(raw.show_button_config)) {}

// The panel model is reached through ui, so ui has to be declared before _model.
NewsHandler::NewsHandler(IUserData* userData)
    : _userData(userData), ui(userData->uiModel()), _model(ui->panelModel->rightPanelModel->FastAccessModelDropDown) {
    _model->OpenNewsWindowSignal.Add(this, &NewsHandler::OpenNewsWindow);
}

NewsHandler::~NewsHandler() {
    // The interval's callback uses this handler and must not outlive it.
    if (interval) Ticker::ClearInterval(interval);
}

void NewsHandler::OnLocationInitialized() {
    Init().Forget();
    interval = Ticker::SetInterval(this, [this] { Init().Forget(); }, RequestTimeout);
}

// The two kinds of failure end differently. An exception, such as a lost connection, returns early
// and keeps the posts loaded before; an error reported by the server empties the list and still
// counts as a load, so the window is told.
Task<> NewsHandler::Init() {
    auto* preferences = _userData->preferences();
    Api::Params params{{"language", preferences ? preferences->GetLanguage() : ""}, {"is_mobile", "1"}};
    RawApiResponseData<std::vector<RawNewsData>> reply;
    try {
        reply = co_await Api::Get<RawApiResponseData<std::vector<RawNewsData>>>("news", std::move(params));
    } catch (const std::exception& failure) {
        Logger::LogWarn(std::string("[news] loading error: ") + failure.what());
        co_return;
    }
    if (reply.error) {
        Logger::LogWarn("[news] server responded with error. " + reply.error->message);
        reply.data.clear();
    }
    // From here on the list has a value, even if it holds no posts; having none means that nothing
    // was loaded yet.
    news.emplace();
    for (auto& raw : reply.data) news->push_back(New<NewsPostData>(std::move(raw)));
    onNewsLoaded.Invoke();
    UpdateNotificationCount();
}

// One post that is unread or still has a gift is enough for the mark. Before the first load the
// mark is left alone.
void NewsHandler::UpdateNotificationCount() {
    if (news)
        _model->UpdateNewsNotification(
            std::ranges::any_of(*news, [](auto& post) { return !post->read || post->hasGift(); }));
}

void NewsHandler::OpenNewsWindow() { ui->ShowWindow(New<NewsWindowModel>(this, _userData), false); }

void NewsHandler::OnGiftButtonClick(NewsPostData* post) {
    RequestGift(post).Forget();
    // The flags change before the reply arrives, so the notification mark is worked out from the
    // new state straight away.
    post->gift_received = true;
    TryMarkNewsPostAsRead(post);
    UpdateNotificationCount();
}

void NewsHandler::TryMarkNewsPostAsRead(NewsPostData* post) {
    // The exchange returns the former value and sets the new one in a single step, so a post that
    // was already read sends no second request.
    if (std::exchange(post->read, true)) return;
    MarkAsRead(post).Forget();
}

// The reference keeps the post alive across the wait, during which a reload may replace the list.
// Failures are caught in here because the caller forgets the task and would not see them.
Task<> NewsHandler::RequestGift(Ref<NewsPostData> post) {
    try {
        co_await Api::Post<Value>("news/receive-gift", {{"news_id", post->id}});
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[news] Request gifts error: ") + failure.what());
    }
}

Task<> NewsHandler::MarkAsRead(Ref<NewsPostData> post) {
    try {
        co_await Api::Post<Value>("news/mark-as-read", {{"id", post->id}});
        UpdateNotificationCount();
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[news] Mark as read error: ") + failure.what());
    }
}

// The first target that the button names counts.
void NewsHandler::OnShowNews(NewsPostData* post) {
    if (!post) return Logger::LogError("News data is empty.");
    // Open windows close even if the post has no button target, in which case nothing else
    // happens.
    ui->CloseAllWindowsAndPanels();
    if (!post->show_button_config) return;
    const RawNewsShowButtonConfigData& target = *post->show_button_config;
    if (target.wares || target.categories) {
        // A target with categories but no wares passes an empty list of wares to the action.
        auto show = New<ShowConditionWareWindowAction>(_userData, target.wares.value_or(std::vector<int>()), true);
        if (show->canExecute()) show->Execute();
        else ShowWrongNewsWindow(target.not_available_wares_descr);
    } else if (target.quests) {
        auto show = New<FindAndShowQuestAction>(_userData, *target.quests);
        // A quest that isn't found is reported as inactive and an archived one as archived; only
        // one that is found and not archived is shown.
        if (show->hasQuest() && !show->isArchivedQuest()) show->Execute();
        else ShowWrongNewsWindow(show->hasQuest() ? target.quest_archive_descr : target.quest_inactive_descr);
    } else if (target.event_id) {
        EventModel* event = _userData->eventsHandler() ? _userData->eventsHandler()->activeEvent() : nullptr;
        // The event that is running must be the one named: if the post names 7 and event 8 is
        // active, the player gets the inactive message.
        if (event && event->id() == *target.event_id) event->HandleEventHelper();
        else ShowWrongNewsWindow(target.news_event_inactive);
    } else if (target.episode) {
        New<ShowEpisodeWindowAction>(_userData, *target.episode)->Execute();
    } else if (target.season_id) {
        SeasonsHandler* seasons = _userData->seasonsHandler();
        const int id = *target.season_id;
        // The order matters: the first test makes sure that there is a season before the third one
        // dereferences it. A player below the required level hears about the level, even if the
        // season is disabled too.
        if (!seasons || !seasons->GetActiveSeason(id)) ShowWrongNewsWindow(target.news_season_inactive);
        else if (!seasons->IsPlayerLevelReached(id)) ShowWrongNewsWindow(target.news_season_level_not_reached);
        else if (seasons->GetActiveSeason(id)->isNeedDisable()) ShowWrongNewsWindow(target.news_season_inactive);
        else seasons->ShowActiveSeason(id);
    }
}

void NewsHandler::ShowWrongNewsWindow(const std::string& alias) { ui->ShowInfoWindow(New<WrongNewsWindowData>(alias)); }

NewsWindowModel::NewsWindowModel(NewsHandler* handler, IUserData* userData)
    : WindowBaseModel("news"), handler(handler), news(handler->news), userData(userData) {
    _headerText = Translate("news_window_title");
}

void NewsWindowModel::AddListeners() {
    // The list is taken again here, since a load may have finished between the construction of the
    // window and this call.
    news = handler->news;
    handler->onNewsLoaded.Add(this, &NewsWindowModel::OnNewsLoaded);
}

void NewsWindowModel::OnNewsLoaded() {
    // The window's own list is renewed before its signal goes out, so listeners that read it find
    // the new posts.
    news = handler->news;
    onNewsLoaded.Invoke();
}

void NewsWindowModel::OnGiftButtonClick(NewsPostData* post) {
    handler->OnGiftButtonClick(post);
    CloseWindow();
}

void NewsWindowModel::OnShowButtonClick(NewsPostData* post) {
    handler->OnShowNews(post);
    CloseWindow();
}

// Undoes AddListeners, so that a later load doesn't call into a closed window, and also drops
// whoever listens to the window itself.
void NewsWindowModel::RemoveListeners() {
    onNewsLoaded.RemoveAll();
    handler->onNewsLoaded.Remove(this, &NewsWindowModel::OnNewsLoaded);
}
