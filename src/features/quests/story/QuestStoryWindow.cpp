/*
 * Draws the story window: the player, a row of authors and a scrolling list of letters with likes,
 * comments and rewards. Choosing an author, or all of them, changes the window model and then runs
 * UpdateView, which swaps the letters listened to and refills the list. A letter's state signal
 * leads to Redraw, which reloads the list only if a height has changed. Scrolling, a finished draw
 * and the end of a jump make the window place the arrow again. Heights come from a hidden letter
 * laid out by the same code as the visible ones.
 */
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/quests/story/QuestStoryHandler.h"
#include "features/quests/story/QuestStoryModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/NotificationCircle.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemContainer.h"
#include "ui/lists/SimpleItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class QuestStoryLikeButton : public BaseButtonSimple {
public:
    QuestStoryLikeButton() {
        plate = Plate::PlainButton;
        needAnimation = false;  // it has its own
    }
    // Sets the look and the state without firing likeSignal, so drawing a model's state is not
    // taken for a click by the player.
    void UpdateLikeState(bool isLiked) {
        IsLiked = isLiked;
        SetSymbol(isLiked ? "❤️" : "🤍");
    }
    void OnCreate() override {
        BaseButtonSimple::OnCreate();
        OnButtonClickSignal.Add(this, &QuestStoryLikeButton::Flip);
    }
    // Carries the new state, after the button has already changed its symbol.
    Signal<bool> likeSignal;
    bool IsLiked = false;

private:
    void Flip() {
        // Clicks during the wiggle are dropped, so likes can't be sent faster than one per
        // animation.
        if (_isAnimationPlayed) return;
        UpdateLikeState(!IsLiked);
        Wiggle();
        likeSignal.Invoke(IsLiked);
    }
    void Wiggle() {
        struct Pose {
            float degrees, scale, seconds;
        };
        // Each pose is reached from the one before. Five steps of 0.1 s and one of 0.05 s make
        // 0.55 s, and the last pose must be 0 degrees at scale 1, or the button would stay tilted
        // or resized.
        static constexpr Pose poses[] = {{4, 1, 0.1f},  {16, 1.1f, 0.1f}, {5, 1.05f, 0.1f},
                                         {-5, 1, 0.1f}, {0, 0.95f, 0.1f}, {0, 1, 0.05f}};
        auto sequence = New<Sequence>();
        // Append starts a pose after the previous one has ended; Join runs its scaling together
        // with its rotation.
        for (auto& pose : poses)
            sequence->Append(Animate::Rotate(node, pose.degrees, pose.seconds))
                ->Join(Animate::Scale(node, pose.scale, pose.seconds));
        sequence->SetTarget(node)->OnComplete([this] { _isAnimationPlayed = false; });
        _isAnimationPlayed = true;
    }

    bool _isAnimationPlayed = false;
    VIEW(QuestStoryLikeButton)
};
PARTS(QuestStoryLikeButton, BaseButtonSimple)

class QuestStoryAuthorItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        // The typed model is set before the base Init, as the title, the icon and the state are
        // all read from it.
        model = As<QuestStoryAuthorItemModel>(renderedModel);
        Hear(model->UpdateStateSignal, &QuestStoryAuthorItem::DrawState);
        BaseRenderableItem::Init(renderedModel);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        DrawState();
    }
    std::string GetTitle() const override { return model->Name(); }
    std::string GetIconUrl() const override { return model->AvatarImageUrl(); }

    Ref<NotificationCircle> notification;
    Ref<QuestStoryAuthorItemModel> model;

protected:
    void OnMouseClickHandler() override { onClick.Invoke(this); }

private:
    // Three looks come from the state: Selected has the chosen plate at full alpha, Unselected the
    // resting plate at 0.6, and any other state the resting plate at full alpha. The notification
    // is hidden on the chosen author even if the model has one.
    void DrawState() {
        const bool chosen = model->State == QuestStoryAuthorItemModel::Selected;
        if (auto* plate = node->Get<PlateView>()) plate->SetState(chosen ? PlateState::Chosen : PlateState::Rest);
        SetAlpha(model->State == QuestStoryAuthorItemModel::Unselected ? 0.6f : 1);
        !chosen && model->HasNotification() ? notification->Show() : notification->Hide();
    }
    VIEW(QuestStoryAuthorItem)
};
PARTS(QuestStoryAuthorItem, BaseRenderableItem, title, imageLoader, notification)
TEMPLATE(QuestStoryAuthorItem, "Prefabs/Items/QuestStory/QuestStoryAuthorItem")

class QuestStoryCommentItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        model = As<QuestStoryCommentItemModel>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
        // The heart is set from the model before the listener is added, so OnLike hears the
        // player's clicks and not this first drawing.
        likeButton->UpdateLikeState(model->IsLiked);
        likeButton->likeSignal.Add(this, &QuestStoryCommentItem::OnLike);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        DrawLikes();
        commentDate->SetText(model->GetCommentTime());
    }
    std::string GetDescription() const override { return model->Text(); }
    std::string GetIconUrl() const override { return model->AvatarImageUrl(); }

    Ref<QuestStoryLikeButton> likeButton;
    Ref<TextField> likeCount, commentDate;

private:
    void DrawLikes() { likeCount->SetText(Translate("ui_liked") + ": " + std::to_string(model->LikesCount())); }
    // The model changes first, because DrawLikes reads the count back from it.
    void OnLike(bool isLiked) {
        model->SetLiked(isLiked);
        DrawLikes();
    }
    Ref<QuestStoryCommentItemModel> model;
    VIEW(QuestStoryCommentItem)
};
PARTS(QuestStoryCommentItem, BaseRenderableItem, imageLoader, description, likeCount, commentDate, likeButton)
TEMPLATE(QuestStoryCommentItem, "Prefabs/Items/QuestStory/QuestStoryCommentItem")

// A letter. While it is new and holds something, that must be taken before it can be read.
class QuestStoryRecordItem : public DrawableCellView<QuestStoryRecordItemModel> {
public:
    // Listeners are added once per cell, not per letter. They read model at the moment of the
    // click, so a cell that has been given another letter acts on that one.
    void OnCreate() override {
        DrawableCellView::OnCreate();
        rewardButton->OnButtonClickSignal.Add(this, [this] { model->GetReward(); });
        likeButton->likeSignal.Add(this, &QuestStoryRecordItem::OnLike);
        comments = New<RenderableItemLoader<>>("default", commentsContainer);
    }
    // Does in full what a visible letter needs; MeasureHeight uses only the part that affects the
    // height.
    void DrawItem() override {
        DrawWhatTakesRoom();
        SetIconUrl(model->ImageUrl());
        avatarIcon->LoadImage(model->Author->AvatarImageUrl()).Forget();
        likeButton->UpdateLikeState(model->IsLiked);
        likeCount->SetAlpha(isNew() ? 0.5f : 1);
        likeButton->node->Need<FadeGroup>()->SetAlpha(isNew() ? 0.5f : 1);
        // Being drawn is what counts as being read. A sealed letter is not reported, since its
        // text is still hidden; it has to lose its reward or its New status first.
        if (isNew() && !isSealed()) model->NotifyRecordViewed();
    }
    // Gives the height this letter would have at the given width. It skips DrawItem on purpose:
    // measuring a letter that is out of view must not report it as viewed, nor load its pictures.
    float MeasureHeight(QuestStoryRecordItemModel* record, float width) {
        model = record;
        DrawWhatTakesRoom();
        // The height starts from 0 and the layout is forced at once, so that the preferred height
        // can be read in the same call.
        node->SetSizeDelta({width, 0});
        Layout::Now(node);
        return Layout::Size(node, Up).preferred;
    }

    Ref<ImageLoader> avatarIcon;
    Ref<TextField> newLabel, postDate, likeCount;
    Ref<QuestStoryLikeButton> likeButton;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> rewardButton;
    Ref<ItemContainer> commentsContainer;

private:
    bool isNew() const { return model->Status == QuestStoryRecordStatus::New; }
    // The reward matters only while the letter is new; with any other status the letter is shown
    // open.
    bool isSealed() const { return isNew() && model->HasReward(); }

    // Sets everything that can change the height, for both drawing and measuring. A text or a
    // visibility that takes room must be set here and not in DrawItem alone, or the measured
    // height would differ from the drawn one. A sealed letter shows the call to collect, the
    // reward and its button; an open one shows its text and, if it has them, its picture and
    // comments.
    void DrawWhatTakesRoom() {
        SetTitleText(model->Author->Name());
        SetDescriptionText(isSealed() ? Translate("ui_quest_story_collect_reward") : model->Text());
        likeCount->SetText(std::to_string(model->LikeCount()));
        newLabel->SetText(Translate("ui_new"));
        newLabel->SetVisible(isNew());
        postDate->SetText(model->GetRecordTime());
        postDate->SetVisible(!isNew());
        icon->SetVisible(!isSealed() && !model->ImageUrl().empty());
        rewardButton->SetLabelText(Translate("ui_button_get_reward"));
        rewardButton->SetVisible(isSealed());
        rewardLoader->SetVisible(isSealed());
        commentsContainer->SetVisible(!isSealed() && !model->Comments.empty());
        // The comments are filled only for an open letter; for a sealed one their container is
        // already hidden.
        if (isSealed()) rewardLoader->Fill("resource-reward-big", model->GetRewardModels());
        else comments->DrawLoader(model->Comments);
    }
    void OnLike(bool isLiked) {
        model->SetLiked(isLiked);
        likeCount->SetText(std::to_string(model->LikeCount()));
        // A like on a sealed letter also takes its reward, just as the reward button does.
        if (isSealed()) model->GetReward();
    }

    Ref<RenderableItemLoader<>> comments;
    VIEW(QuestStoryRecordItem)
};
PARTS(QuestStoryRecordItem, DrawableCellView, avatarIcon, title, newLabel, postDate, description, icon, rewardLoader,
      rewardButton, likeButton, likeCount, commentsContainer)
TEMPLATE(QuestStoryRecordItem, "Prefabs/Items/QuestStory/QuestStoryRecordItem")

// The letters, of which only those in view are drawn, and the arrow to one that is out of view.
class QuestStoryRecordsLoader : public RenderableScrollerDelegate {
public:
    void Init() override {
        RenderableScrollerDelegate::Init();
        // The list doesn't know which letter the arrow should lead to, so it only tells that
        // something moved, and the window answers with UpdateJumpButtonPos.
        scroll->onMoved.Add(this, [this](Vec2) { OnScrollUpdateSignal.Invoke(); });
        scroll->OnDrawCompleted.Add(this, [this] { OnScrollUpdateSignal.Invoke(); });
    }
    // Letters are read while the list moves, and that must not stop it.
    void Redraw() {
        // A full reload happens only if some letter has a new height, for instance once its reward
        // is taken and its text appears. Otherwise the visible cells are drawn again in place and
        // the scroller goes on moving.
        if (HaveHeightsChanged()) {
            // The position is read before the reload and limited after it, as the list may have
            // become shorter: from 900, with a new scroll size of 700, it lands on 700.
            const float position = scroll->ScrollPosition();
            scroll->ReloadData();
            scroll->SetScrollPosition(std::clamp(position, 0.f, scroll->ScrollSize()));
        } else {
            // Runs over a copy, because drawing a letter can report it as viewed, and the
            // scroller's own list may change while the loop is running.
            for (auto& cell : std::vector(scroll->activeCells())) As<QuestStoryRecordItem>(cell)->DrawItem();
        }
        OnScrollUpdateSignal.Invoke();
    }
    // Shows the arrow while the letter is at least the set distance from being centred. With the
    // centred position at 800 and the list at 300, way is 500 and the arrow points down; from 1200
    // it is -400 and points up.
    void UpdateJumpButtonPos(QuestStoryRecordItemModel* record) {
        const int index = IndexOf(record);
        // A letter that isn't in the list counts as no distance at all, which hides the arrow for
        // any threshold above 0.
        const float way = index < 0 ? 0 : CentredPosition(index) - scroll->ScrollPosition();
        jumpButton->SetVisible(std::abs(way) >= _jumpButtonTargetDistanceToHide);
        jumpButton->SetSymbol(way > 0 ? "Down" : "Up");
        // No second jump can be started from the button while one is running.
        jumpButton->SetInteractable(!scroll->IsTweening);
    }
    void JumpToCellByModel(QuestStoryRecordItemModel* record) {
        // The two halves bring the middle of the cell to the middle of the view, the place
        // CentredPosition computes. When the jump is over, the signal has the arrow worked out
        // again.
        if (const int index = IndexOf(record); index >= 0)
            JumpToDataIndex(index, 0.5f, 0.5f, true, TweenType::spring, 1, [this] { OnScrollUpdateSignal.Invoke(); });
    }
    // The scroller asks for this often, so the height is kept and measured again only when the
    // letter's status or the width differs.
    float GetCellViewSize(EnhancedScroller*, int dataIndex) override {
        auto* record = model<QuestStoryRecordItemModel>(dataIndex);
        // Both padding values are taken off the width: 600 with 20 and 20 leaves 560 for the
        // letter.
        const float width = scroll->node->size().x - scroll->padding.x - scroll->padding.y;
        if (width <= 0 || !node->activeInTree()) return 0;  // it is asked again once it has its room
        // A letter seen for the first time gets an entry of width 0 here. As the real width is
        // above 0 at this point, the entry never passes for a measured one.
        Measured& known = measured[record->Id()];
        if (known.width != width || known.status != record->Status)
            known = {record->Status, width, Measure(record, width)};
        return known.height;
    }

    Signal<> OnScrollUpdateSignal;
    Ref<BaseButtonSimple> jumpButton;
    // Compared with the distance in scroll units, whichever way the letter lies.
    float _jumpButtonTargetDistanceToHide = 0;

private:
    // A height together with the status and width for which it holds.
    struct Measured {
        std::string status;
        float width = 0, height = 0;
    };

    // Compares the heights the list was built with to the present ones. GetCellViewSize overwrites
    // the stored entry, so the old height is copied first. The search stops at the first
    // difference; the letters after it are measured when next asked for.
    bool HaveHeightsChanged() {
        for (int index = 0; index < static_cast<int>(data().size()); ++index) {
            const float before = measured[model<QuestStoryRecordItemModel>(index)->Id()].height;
            if (GetCellViewSize(scroll, index) != before) return true;
        }
        return false;
    }
    float Measure(QuestStoryRecordItemModel* record, float width) {
        // One copy of the letter, made at the first need, measures all of them. It is a child of
        // this node and is visible only for the time of the layout.
        if (!ruler) ruler = As<QuestStoryRecordItem>(Templates::Copy(GetItemPrefab(record), node));
        ruler->SetVisible(true);
        const float height = ruler->MeasureHeight(record, width);
        ruler->SetVisible(false);
        return height;
    }
    int IndexOf(const QuestStoryRecordItemModel* record) const {
        for (int index = 0; index < static_cast<int>(data().size()); ++index)
            if (model<QuestStoryRecordItemModel>(index) == record) return index;
        return -1;
    }
    // The scroll position that puts the cell in the middle. With a view of 600 and a cell of 200,
    // 200 are left on either side, so a cell at 1000 gives 800. Near the ends of the list the
    // result is limited to what can be scrolled to.
    float CentredPosition(int index) {
        const float around = (scroll->ScrollRectSize() - GetCellViewSize(scroll, index)) / 2;
        return std::clamp(scroll->GetScrollPositionForDataIndex(index) - around, 0.f, scroll->ScrollSize());
    }

    Ref<QuestStoryRecordItem> ruler;   // a letter is as high as its texts make it
    std::map<int, Measured> measured;  // by the letter's id
    VIEW(QuestStoryRecordsLoader)
};
PARTS(QuestStoryRecordsLoader, RenderableScrollerDelegate, jumpButton, _jumpButtonTargetDistanceToHide)

// "?", and the way to the author's next letter.
class QuestStoryHelperButton : public ButtonSimpleWithHint {
public:
    QuestStoryHelperButton() {
        symbol = "❓";
        plate = Plate::QuietButton;
    }
    Signal<> OnHelperClickSignal;

protected:
    // A click only opens the hint; the way onward is the button inside the hint.
    void OnMouseClickHandler() override { ShowHint(); }
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintTextPlusButton>("Prefabs/Hints/HintViews/HintTextPlusButton");
    }
    void InitHint() override {
        // Relies on CreateHint having made a view of this type.
        auto* view = As<HintTextPlusButton>(hint);
        view->InitButton(Translate("ui_area_unlock_required_quest_descr"), Translate("ui_button_show"));
        view->onActionButtonClick.Add(this, &QuestStoryHelperButton::OnHintClick);
    }

private:
    // Passes the click on to the window, which lets its model carry out the help.
    void OnHintClick() { OnHelperClickSignal.Invoke(); }
    VIEW(QuestStoryHelperButton)
};
PARTS(QuestStoryHelperButton, ButtonSimpleWithHint)

// What people write: all of them, or one.
class QuestStoryBody : public UIComponent {
public:
    // This component only holds the parts; the window fills them and listens to them.
    Ref<ImageLoader> userAvatar, selectedAuthorAvatar;
    Ref<TextField> userName, newPostsText, whenNewText;
    Ref<RadioButton> allAuthors;
    Ref<ItemContainer> authorsContainer;
    Ref<SceneObject> whenNewContainer;
    Ref<QuestStoryHelperButton> helperButton;
    Ref<QuestStoryRecordsLoader> recordsLoader;
    VIEW(QuestStoryBody)
};
PARTS(QuestStoryBody, UIComponent, userAvatar, userName, allAuthors, authorsContainer, newPostsText, whenNewContainer,
      selectedAuthorAvatar, whenNewText, helperButton, recordsLoader)
TEMPLATE(QuestStoryBody, "Prefabs/Windows/QuestStoryBody")

class QuestStoryWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        if (auto* plate = content->Get<PlateView>()) plate->SetEnabled(false);
        // The body comes from its own prefab and is stretched over the content, whose own plate
        // was switched off just above.
        body = PrefabUtil::GetPrefabInstance<QuestStoryBody>("Prefabs/Windows/QuestStoryBody", content);
        body->node->Fill();
        body->allAuthors->Init(Translate("ui_all_authors"));
        body->newPostsText->SetText(Translate("ui_new_posts"));
        // These listeners are added once, here. What is bound to particular authors or letters is
        // renewed in DrawContent and UpdateView.
        body->allAuthors->trigger.Add(this, &QuestStoryWindow::OnAllAuthorsClick);
        body->helperButton->OnHelperClickSignal.Add(this, &QuestStoryWindow::OnHelperClick);
        body->recordsLoader->jumpButton->OnButtonClickSignal.Add(this, &QuestStoryWindow::JumpToNewRecord);
        body->recordsLoader->OnScrollUpdateSignal.Add(this, &QuestStoryWindow::DrawJumpButton);
        authors = New<CachlessItemLoader<>>("default", body->authorsContainer);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        // Otherwise the letters' signals would go on calling Redraw on a list that has left the
        // stage.
        ForgetRecords();
    }

    Ref<SceneObject> content;

protected:
    void AfterModelSet() override { _windowModel = As<QuestStoryWindowModel>(model); }
    void DrawHeader() override { SetHeaderText(Translate("ui_hud_story")); }
    void DrawContent() override {
        body->userName->SetText(_windowModel->UserName());
        body->userAvatar->LoadImage(_windowModel->UserAvatarUrl()).Forget();
        // The old items go before the new ones are drawn. An item used again would get a second
        // click listener in the loop below.
        for (auto& item : authors->GetItems()) item->node->Destroy();
        authors->DrawLoader(_windowModel->GetAuthors());
        for (auto& item : authors->GetItems()) item->onClick.Add(this, &QuestStoryWindow::OnAuthorClick);
        UpdateView();
    }

private:
    // Brings everything that depends on the chosen author in line with the model. No author means
    // the letters of all, under the heading for new posts; an author means the box with the avatar
    // and the note on when more will come.
    void UpdateView() {
        QuestStoryAuthorItemModel* author = _windowModel->SelectedAuthor;
        body->newPostsText->SetVisible(!author);
        body->whenNewContainer->SetActive(author);
        DrawAllAuthors();
        if (author) {
            // With more letters to come behind an active quest, the author's description and the
            // helper button are shown; otherwise the text says there is nothing new and the button
            // is hidden.
            const bool more = _windowModel->HasLockedRecordWithActiveQuest();
            body->whenNewText->SetText(more ? author->Description() : Translate("ui_quest_story_no_new_records"));
            body->helperButton->SetVisible(more);
            body->selectedAuthorAvatar->LoadImage(author->AvatarImageUrl()).Forget();
        }
        // The old letters must be let go before records is overwritten, or nothing would be left
        // to unsubscribe them by.
        ForgetRecords();
        records = _windowModel->GetRecords();
        // Listening starts before the list is filled, so a state that changes during the filling
        // is noticed too.
        for (auto& record : records)
            record->RecordStateUpdateSignal.Add(body->recordsLoader.get(), &QuestStoryRecordsLoader::Redraw);
        body->recordsLoader->Fill("default", records);
    }
    // The one that is chosen can't be switched off.
    void DrawAllAuthors() {
        // Both calls are the silent ones, so drawing the toggle isn't answered by
        // OnAllAuthorsClick.
        if (_windowModel->IsAuthorSelected()) body->allAuthors->DeselectWithoutNotify();
        else body->allAuthors->SelectWithoutNotify();
        body->allAuthors->SetToggleEnabled(_windowModel->IsAuthorSelected());
    }
    // The member is emptied before the loop, so a second call in a row finds nothing to do.
    void ForgetRecords() {
        for (auto& record : std::exchange(records, {}))
            record->RecordStateUpdateSignal.Remove(body->recordsLoader.get(), &QuestStoryRecordsLoader::Redraw);
    }
    // The target is asked for anew each time, so the arrow moves on to another letter once a
    // reward has been taken.
    void DrawJumpButton() { body->recordsLoader->UpdateJumpButtonPos(_windowModel->GetFirstRecordWithReward()); }
    void JumpToNewRecord() { body->recordsLoader->JumpToCellByModel(_windowModel->GetFirstRecordWithReward()); }
    void OnAllAuthorsClick(const std::string&) {
        // Without a chosen author all letters are already shown, and filling the list again would
        // be needless.
        if (!_windowModel->IsAuthorSelected()) return;
        _windowModel->SelectAllAuthors();
        UpdateView();
    }
    void OnAuthorClick(BaseRenderableItem* item) {
        auto* author = As<QuestStoryAuthorItem>(item)->model.get();
        // The choice is compared by pointer, so a second click on the same author leaves the list
        // as it is.
        if (_windowModel->SelectedAuthor == author) return;
        _windowModel->SelectConcreteAuthor(author);
        UpdateView();
    }
    void OnHelperClick() { _windowModel->ExecuteHelper(); }

    Ref<QuestStoryBody> body;
    Ref<CachlessItemLoader<>> authors;
    // Exactly the letters Redraw is subscribed to; change it only together with the subscriptions.
    QuestStoryHandler::StoryRecords records;
    Ref<QuestStoryWindowModel> _windowModel;
    VIEW(QuestStoryWindow)
};
PARTS(QuestStoryWindow, BaseWindow, content)
WINDOW(QuestStoryWindow, "quest_story", "QuestStoryWindow")
}  // namespace
