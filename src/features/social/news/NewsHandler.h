/*
 * Carries news posts from the server's answer to the window, and the player's actions on them back
 * to the handler. The raw structs mirror the answer, and a NewsPostData consumes one of them and
 * then keeps everything fixed but its gift and read flags. The handler and the window model each
 * have their own optional list, but the lists hold Refs, so a flag changed on a post is seen
 * through both. The model also holds a Ref to the handler, which it calls for views.
 */
#pragma once
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "engine/records/Record.h"
#include "foundation/IRenderableItem.h"
#include "ui/windows/WindowBaseModel.h"

class FastAccessDropDownModel;
class IUserData;
class UserInterfaceModel;

struct RawPostLinks {
    std::string facebook, instagram;
};

// Where a post's button leads.
struct RawNewsShowButtonConfigData {
    // With "link" the button opens link_address under the caption in label. Any other type gets
    // the standard caption and is handed to the window model.
    std::string type, link_address, label;
    std::optional<std::vector<int>> wares;
    std::optional<std::vector<std::string>> categories;
    std::string not_available_wares_descr;
    std::optional<std::vector<int>> quests;
    std::string quest_inactive_descr, quest_archive_descr;
    std::optional<int> season_id;
    std::string news_season_inactive, news_season_level_not_reached;
    std::optional<int> event_id;
    std::string news_event_inactive;
    std::optional<int> episode;
};

struct RawNewsData {
    std::string date_title;
    Value gift_costs;  // "1": there is a gift
    bool gift_received = false;
    std::string id;
    Value image;  // {"path": ...}, or an empty list
    // Its mere presence hides the show button, even if both addresses are empty.
    std::optional<RawPostLinks> post_link;
    bool read = false;
    std::optional<RawNewsShowButtonConfigData> show_button_config;
    std::string status, text, title;
};

class NewsPostData : public Object, public TemplatedItem {
public:
    explicit NewsPostData(RawNewsData&& raw);
    // gift_costs never changes, so setting gift_received is what ends this; the gift button goes
    // at the next draw.
    bool hasGift() const { return gift_costs && !gift_received; }
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/News/NewsItem"; }

    const std::string id, title, date_title, text, image, status;
    const bool gift_costs;
    bool gift_received, read;
    const std::optional<RawPostLinks> post_link;
    const std::optional<RawNewsShowButtonConfigData> show_button_config;
};

// What the makers of the game have to tell. Loaded with the first location, and every hour.
class NewsHandler : public Object {
public:
    // One hour in milliseconds: 60 * 60 * 1000 = 3600000.
    static constexpr float RequestTimeout = 3600000;
    using News = std::vector<Ref<NewsPostData>>;

    explicit NewsHandler(IUserData* userData);
    ~NewsHandler() override;
    void OnLocationInitialized();
    Task<> Init();
    void OpenNewsWindow();
    void OnShowNews(NewsPostData* post);
    void OnGiftButtonClick(NewsPostData* post);
    void TryMarkNewsPostAsRead(NewsPostData* post);

    Signal<> onNewsLoaded;
    std::optional<News> news;  // none until the first answer

private:
    // The Ref is taken by value, so the post lives on while the task waits, even if a reload
    // replaces the list.
    Task<> RequestGift(Ref<NewsPostData> post);
    Task<> MarkAsRead(Ref<NewsPostData> post);
    void UpdateNotificationCount();
    void ShowWrongNewsWindow(const std::string& alias);

    IUserData* const _userData;
    UserInterfaceModel* const ui;
    Ref<FastAccessDropDownModel> _model;
    uint32_t interval = 0;
};

class NewsWindowModel : public WindowBaseModel {
public:
    NewsWindowModel(NewsHandler* handler, IUserData* userData);
    void AddListeners();
    void OnNewsLoaded();
    // The same post can arrive here many times, since each unfolding and each opened link reports
    // it.
    void OnNewsPostViewed(NewsPostData* post) { handler->TryMarkNewsPostAsRead(post); }
    void OnGiftButtonClick(NewsPostData* post);
    void OnShowButtonClick(NewsPostData* post);
    void RemoveListeners();

    Signal<> onNewsLoaded;
    const Ref<NewsHandler> handler;
    // None means not loaded yet and leaves the preloader turning; an empty list means loaded
    // without posts and shows the empty panel.
    std::optional<NewsHandler::News> news;
    IUserData* const userData;
};
