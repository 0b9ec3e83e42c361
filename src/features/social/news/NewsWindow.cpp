/*
 * Draws the news window: a scrolling board of posts that fold and unfold, with a turning preloader
 * until there is data. Clicks travel outward: a NewsItem fires a signal with its post,
 * NewsItemLoader repeats it through a signal of its own, and NewsWindow connects that to the
 * window model. Data travels inward through Fill, which runs at once if the model already has news
 * and again whenever onNewsLoaded fires.
 */
#include "app/base/Translator.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/social/news/NewsHandler.h"
#include "foundation/Letters.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/ScrollPane.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
constexpr int MAX_TEXT_LENGTH = 250;  // a longer text folds
constexpr const char* STATUS_DRAFT = "draft";

// Counts characters, not bytes: UTF-8 continuation bytes have the form 10xxxxxx and are passed
// over, so a letter is never cut in half. With "aéb" and a count of 2, 'a' and the first byte of
// 'é' use up the count, the second byte of 'é' is skipped, and 'b' ends the loop at byte 3, which
// gives "aé". A shorter text comes back whole.
std::string FirstLetters(const std::string& text, int count) {
    size_t end = 0;
    for (; end < text.size(); ++end)
        if ((text[end] & 0xC0) != 0x80 && count-- == 0) break;
    return text.substr(0, end);
}

class NewsItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        BaseRenderableItem::Init(renderedModel);
        // The drawing and click code reads this post without a null check, so an item needs a
        // NewsPostData before it is drawn or clicked.
        _modelPost = As<NewsPostData>(renderedModel);
    }

    void DrawItem() override {
        SetTitleText(_modelPost->title);
        _dateText->SetText(_modelPost->date_title);
        _bannerImage->SetVisible(!_modelPost->image.empty());
        _bannerImage->SetContextImage(_modelPost->image);
        _draftLabel->SetVisible(_modelPost->status == STATUS_DRAFT);
        DrawText();
        DrawButtons();
    }

    // The listeners are added here and not in DrawItem, because Fold draws the item again each
    // time and every draw would add another set.
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        _postContentButton->OnButtonClickSignal.Add(this, &NewsItem::Fold);
        _showButton->OnButtonClickSignal.Add(this, &NewsItem::OnShow);
        _giftButton->OnButtonClickSignal.Add(this, &NewsItem::OnGift);
        // The optional is read at the click, not now. The button is visible only if post_link
        // exists and this address is not empty, so there is a value by then.
        facebookButton->OnButtonClickSignal.Add(this, [this] { Open(_modelPost->post_link->facebook); });
        instagramButton->OnButtonClickSignal.Add(this, [this] { Open(_modelPost->post_link->instagram); });
    }

    Signal<NewsPostData*> onNewsPostViewedSignal, onGiftClick, onShowClick;
    Ref<BaseButtonSimple> _postContentButton;
    Ref<TextField> _postContentText, _dateText, _draftLabel;
    Ref<ContextImagePreview> _bannerImage;
    Ref<ButtonSimpleWithLabel> _showButton, _giftButton, facebookButton, instagramButton;
    Ref<SceneObject> showButtonGroup, linkButtonsGroup;

private:
    // A count of 250 is still shown whole; 251 folds.
    bool expandable() const { return Letters::Count(_modelPost->text) > MAX_TEXT_LENGTH; }

    void DrawText() {
        std::string text = Letters::Trim(_modelPost->text);
        // The cut may fall just after a space, so the piece is trimmed again before the dots are
        // put on.
        if (expandable() && !expanded) text = Letters::Trim(FirstLetters(text, MAX_TEXT_LENGTH)) + "...";
        // The coloured words are only text. The click is caught by _postContentButton, which is
        // enabled just for posts that can fold.
        if (expandable())
            text += " <color=#3096e4>" + Translate(expanded ? "news_show_less" : "news_show_more") + "</color>";
        _postContentText->SetText(text);
        _postContentButton->SetEnabled(expandable());
    }

    void DrawButtons() {
        auto& links = _modelPost->post_link;
        auto& target = _modelPost->show_button_config;
        auto label = [](ButtonSimpleWithLabel* button, bool visible, const std::string& alias) {
            button->SetVisible(visible);
            if (visible) button->SetLabelText(Translate(alias));
        };
        label(facebookButton, links && !links->facebook.empty(), "news_show");
        label(instagramButton, links && !links->instagram.empty(), "news_show");
        // A post with links gets no show button, even if it has a target. The target is tested
        // again for the caption because the arguments are evaluated even when the button stays
        // hidden.
        label(_showButton, !links && target, target && target->type == "link" ? target->label : "news_show");
        label(_giftButton, _modelPost->hasGift(), "receive_news_gift");
        linkButtonsGroup->SetActive(links.has_value());
        // Reads the visibility set by the label calls above, so it has to come after them. The
        // group goes when neither button is shown.
        showButtonGroup->SetActive(_showButton->visible() || _giftButton->visible());
    }

    // Only unfolding counts as viewing the post; folding it up again reports nothing.
    void Fold() {
        expanded = !expanded;
        DrawItem();
        if (expanded) onNewsPostViewedSignal.Invoke(_modelPost);
    }

    void OnShow() {
        // A link is opened here and counts as viewed through Open. Other targets are left to the
        // model, and no view is reported for them at this point.
        if (_modelPost->show_button_config->type == "link") Open(_modelPost->show_button_config->link_address);
        else onShowClick.Invoke(_modelPost);
    }

    void OnGift() {
        // This local Ref keeps the post alive until all listeners have run, even if one of them
        // causes the item to be given another post.
        Ref post = _modelPost;
        onGiftClick.Invoke(post);
    }

    // Following an address counts as viewing the post, both for the show button and for the two
    // social buttons.
    void Open(const std::string& address) {
        Device::OpenUrl(address);
        onNewsPostViewedSignal.Invoke(_modelPost);
    }

    Ref<NewsPostData> _modelPost;
    bool expanded = false;
    VIEW(NewsItem)
};
PARTS(NewsItem, BaseRenderableItem, _postContentButton, _postContentText, _dateText, _draftLabel, _bannerImage,
      _showButton, _giftButton, facebookButton, instagramButton, showButtonGroup, linkButtonsGroup)

// The posts, one below the other, each as high as its text.
class NewsItemLoader : public SimpleItemLoader, public IItemList {
public:
    void SetChips(float) override {}
    void ShowPreloader() {
        FadeContent(0);
        _loaderIcon->SetActive(true);
        // Kills a turn that is still running, so that repeated calls do not stack tweens. The new
        // one loops without end until HidePreloader kills it.
        Tween::KillAll(_loaderIcon);
        Animate::Turn(_loaderIcon, -360, 1)->SetEase(Ease::Linear)->SetLoops(-1, LoopType::Incremental);
    }
    void HidePreloader() {
        // Without this test every redraw would start the fade of the content again, though it is
        // already in view.
        if (!_loaderIcon->activeSelf()) return;
        FadeContent(1);
        Tween::KillAll(_loaderIcon);
        _loaderIcon->SetActive(false);
    }
    void DrawLoader() override {
        SimpleItemLoader::DrawLoader();
        _emptyPanel->SetActive(false);
        HidePreloader();
    }
    void RenderEmpty() {
        HidePreloader();
        _emptyPanel->SetActive(true);
        _emptyPanelText->SetText(Translate("news_list_empty"));
    }
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override {
        SimpleItemLoader::Init(itemType);
        // The content moves into the scroll at the first Init only. Later calls stop here, as
        // moving it again would also add the drag listeners twice.
        if (scroll->content() == content) return;
        content->SetParent(scroll->node);
        content->ToFirst();  // below the bar
        scroll->SetContent(content);
        scroll->onDragStart().Add(scroll.get(), &BaseScrollPane::ShowScrollbar);
        scroll->onDragEnd().Add(this, [this](DraggedDirection) { scroll->HideScrollbar(); });
    }
    // Clears only the signals that lead out of the loader. The items stay connected to it, so
    // handlers added later receive their clicks.
    void RemoveListeners() {
        onGiftButtonClick.RemoveAll();
        onShowButtonClick.RemoveAll();
        onNewsPostViewedSignal.RemoveAll();
    }

    Signal<NewsPostData*> onGiftButtonClick, onShowButtonClick, onNewsPostViewedSignal;
    Ref<BaseScrollPane> scroll;
    Ref<SceneObject> _loaderIcon, _emptyPanel;
    Ref<TextField> _emptyPanelText;

protected:
    void AddListeners(BaseRenderableItem* item) override {
        SimpleItemLoader::AddListeners(item);
        // The cast is unchecked, so the items that this loader creates must be NewsItems.
        auto* post = static_cast<NewsItem*>(item);
        post->onGiftClick.Add(this, [this](NewsPostData* data) { onGiftButtonClick.Invoke(data); });
        post->onShowClick.Add(this, [this](NewsPostData* data) { onShowButtonClick.Invoke(data); });
        post->onNewsPostViewedSignal.Add(this, [this](NewsPostData* data) { onNewsPostViewedSignal.Invoke(data); });
    }

private:
    using SimpleItemLoader::RemoveListeners;

    void FadeContent(float alpha) {
        auto* opacity = content->Need<FadeGroup>();
        // A fade may still be under way, for example when the news arrives soon after
        // ShowPreloader. It is killed so that two tweens do not pull the opacity in opposite
        // directions.
        Tween::KillAll(opacity);
        Animate::Fade(opacity, alpha, 1);
    }
    VIEW(NewsItemLoader)
};
PARTS(NewsItemLoader, SimpleItemLoader, scroll, _loaderIcon, _emptyPanel, _emptyPanelText)

class NewsWindow : public BaseWindow {
public:
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        news()->RemoveListeners();
        newsLoader->RemoveListeners();
    }

    Ref<NewsItemLoader> newsLoader;

protected:
    void DrawContent() override {
        news()->AddListeners();  // again after another window has covered this one
        newsLoader->Init("news-item");
        newsLoader->scroll->SetPosition({0, 0});
        // This method can run again on the same loader. Without clearing first, one click would
        // reach the model twice.
        newsLoader->RemoveListeners();
        newsLoader->onGiftButtonClick.Add(news(), &NewsWindowModel::OnGiftButtonClick);
        newsLoader->onShowButtonClick.Add(news(), &NewsWindowModel::OnShowButtonClick);
        newsLoader->onNewsPostViewedSignal.Add(news(), &NewsWindowModel::OnNewsPostViewed);
        news()->onNewsLoaded.Add(this, &NewsWindow::Fill);  // they are loaded again each hour
        if (news()->news) Fill();
        else newsLoader->ShowPreloader();
    }

private:
    NewsWindowModel* news() const { return static_cast<NewsWindowModel*>(model.get()); }
    // Call this only once the model has news, since the optional is read unchecked. The order
    // matters for an empty list: DrawLoader hides the empty panel, so RenderEmpty has to come
    // after it.
    void Fill() {
        newsLoader->SetData(*news()->news);
        newsLoader->DrawLoader();
        if (news()->news->empty()) newsLoader->RenderEmpty();
    }
    VIEW(NewsWindow)
};
PARTS(NewsWindow, BaseWindow, LIST, newsLoader)
WINDOW(NewsWindow, "news", "NewsWindow/NewsWindow")
}  // namespace
