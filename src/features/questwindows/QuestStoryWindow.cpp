/*
 * Draws a window of letters by several authors, with likes, comments and rewards. The window model
 * holds the choice of author; a click hands it a new choice, and the window then rebuilds the
 * record list and the parts around it from that model. Author and record items redraw themselves
 * on their own models' signals. Likes travel from the button through its item to the item's model,
 * and the helper's hint reports to the window in the same way. An item needs its model from Init
 * before it can be drawn.
 */
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Layout.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "features/hud/InterfaceHints.h"
#include "features/questwindows/QuestStoryHandler.h"
#include "features/questwindows/QuestStoryModels.h"
#include "features/resources/CostModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseRenderableItem.h"
#include "ui/BaseWindow.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/NotificationCircle.h"
#include "ui/TextField.h"
#include "ui/lists/ItemContainer.h"

namespace {
// A heart that flips on a click and reports the new state through likeSignal. Owners set the state
// from their model by UpdateLikeState, which sends no signal, so a redraw is not taken for a
// click.
class QuestStoryLikeButton : public BaseButtonSimple {
public:
    QuestStoryLikeButton() {
        plate = Plate::QuietButton;
        needAnimation = false;  // it has its own
    }
    void UpdateLikeState(bool isLiked) {
        IsLiked = isLiked;
        SetSymbol(isLiked ? "❤️" : "🤍");
    }
    void OnCreate() override {
        BaseButtonSimple::OnCreate();
        OnButtonClickSignal.Add(this, &QuestStoryLikeButton::Flip);
    }
    Signal<bool> likeSignal;
    bool IsLiked = false;

private:
    void Flip() {
        // Clicks are dropped while the wiggle runs, so a quick double tap gives one like and not a
        // like and its undoing.
        if (_isAnimationPlayed) return;
        UpdateLikeState(!IsLiked);
        Wiggle();
        likeSignal.Invoke(IsLiked);
    }
    void Wiggle() {
        struct Pose { float degrees, scale, seconds; };
        // Each pose turns and scales together, one pose after another: five of 0.1 and one of 0.05
        // make 0.55 seconds. The last must be 0 degrees at scale 1, or the button would stay
        // tilted or resized.
        static constexpr Pose poses[] = {{4, 1, 0.1f}, {16, 1.1f, 0.1f}, {5, 1.05f, 0.1f}, {-5, 1, 0.1f}, {0, 0.95f, 0.1f}, {0, 1, 0.05f}};
        auto sequence = New<Sequence>();
        for (auto& pose : poses) sequence->Append(Animate::Rotate(node, pose.degrees, pose.seconds))->Join(Animate::Scale(node, pose.scale, pose.seconds));
        sequence->SetTarget(node)->OnComplete([this] { _isAnimationPlayed = false; });
        _isAnimationPlayed = true;
    }

    // True while the wiggle is running, not once it has been played.
    bool _isAnimationPlayed = false;
    VIEW(QuestStoryLikeButton)
};
PARTS(QuestStoryLikeButton, BaseButtonSimple)

class QuestStoryAuthorItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Has to come before the assignment: afterwards the former model is out of reach, and its
        // signal would go on redrawing this item.
        Clear();
        model = As<QuestStoryAuthorItemModel>(renderedModel);
        model->UpdateStateSignal.Add(this, &QuestStoryAuthorItem::DrawState);
        BaseRenderableItem::Init(renderedModel);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        DrawState();
    }
    std::string GetTitle() const override { return model->Name(); }
    std::string GetIconUrl() const override { return model->AvatarImageUrl(); }
    void Clear() override { if (model) model->UpdateStateSignal.Remove(this, &QuestStoryAuthorItem::DrawState); }

    Ref<NotificationCircle> notification;
    Ref<QuestStoryAuthorItemModel> model;

protected:
    void OnMouseClickHandler() override { onClick.Invoke(this); }

private:
    void DrawState() {
        // Selected gives the chosen plate at full alpha, Unselected the rest plate at 0.6, and any
        // other state the rest plate at full alpha. A chosen author shows no notification, even
        // when the model has one.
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
        likeButton->UpdateLikeState(model->IsLiked);
        likeButton->likeSignal.Add(this, &QuestStoryCommentItem::OnLike);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        likeCount->SetText(Translate("ui_liked") + ": " + std::to_string(model->LikesCount()));
        commentDate->SetText(model->GetCommentTime());
    }
    std::string GetDescription() const override { return model->Text(); }
    std::string GetIconUrl() const override { return model->AvatarImageUrl(); }

    Ref<QuestStoryLikeButton> likeButton;
    Ref<TextField> likeCount, commentDate;

private:
    // The model changes first, since DrawItem reads the count from it. The heart needs no update,
    // as the button has already flipped itself.
    void OnLike(bool isLiked) {
        model->SetLiked(isLiked);
        DrawItem();
    }
    Ref<QuestStoryCommentItemModel> model;
    VIEW(QuestStoryCommentItem)
};
PARTS(QuestStoryCommentItem, BaseRenderableItem, imageLoader, description, likeCount, commentDate, likeButton)
TEMPLATE(QuestStoryCommentItem, "Prefabs/Items/QuestStory/QuestStoryCommentItem")

// A letter. While it is new and holds something, that must be taken before it can be read.
class QuestStoryRecordItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        Clear();
        model = As<QuestStoryRecordItemModel>(renderedModel);
        model->RecordStateUpdateSignal.Add(this, &QuestStoryRecordItem::DrawItem);
        BaseRenderableItem::Init(renderedModel);
        newLabel->SetText(Translate("ui_new"));
        rewardButton->SetLabelText(Translate("ui_button_get_reward"));
        // Bound straight to the model; the view changes only when RecordStateUpdateSignal calls
        // DrawItem.
        rewardButton->OnButtonClickSignal.Add(model.get(), &QuestStoryRecordItemModel::GetReward);
        likeButton->likeSignal.Add(this, &QuestStoryRecordItem::OnLike);
        if (!comments) comments = New<CachlessItemLoader<>>("default", commentsContainer);
    }
    // Draws one of three faces. New with a reward: closed, with the reward and its button shown
    // and the picture and comments hidden. New without a reward: open, labelled as new and
    // reported as viewed. Not new: open, with the date in place of the label.
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        const bool isNew = model->Status == QuestStoryRecordStatus::New, closed = isNew && model->HasReward();
        avatarIcon->LoadImage(model->Author->AvatarImageUrl()).Forget();
        likeButton->UpdateLikeState(model->IsLiked);
        likeCount->SetText(std::to_string(model->LikeCount()));
        likeCount->SetAlpha(isNew ? 0.5f : 1);
        likeButton->node->Need<FadeGroup>()->SetAlpha(isNew ? 0.5f : 1);
        newLabel->SetVisible(isNew);
        postDate->SetText(model->GetRecordTime());
        postDate->SetVisible(!isNew);
        rewardLoader->SetVisible(closed);
        rewardButton->SetVisible(closed);
        imageLoader->SetVisible(!closed && !model->ImageUrl().empty());
        if (closed) rewardLoader->Fill("resource-reward-big", model->GetRewardModels());
        DrawComments(!closed);
        // A closed letter is not reported as viewed here, because its text has not been shown.
        // isNew was read at the start, so this pass keeps the new look whatever the call does to
        // Status.
        if (isNew && !closed) model->NotifyRecordViewed();
    }
    std::string GetTitle() const override { return model->Author->Name(); }
    // This condition must stay the same as closed in DrawItem, or the letter's text would appear
    // beside a reward not yet taken.
    std::string GetDescription() const override {
        return model->Status == QuestStoryRecordStatus::New && model->HasReward() ? Translate("ui_quest_story_collect_reward") : model->Text();
    }
    std::string GetIconUrl() const override { return model->ImageUrl(); }
    // The model itself is kept, as the getters and AfterAddedToStage still need it.
    void Clear() override { if (model) model->RecordStateUpdateSignal.Remove(this, &QuestStoryRecordItem::DrawItem); }
    void AfterAddedToStage() override {
        BaseRenderableItem::AfterAddedToStage();
        model->RecordStateUpdateSignal.Add(this, &QuestStoryRecordItem::DrawItem);
    }

    Ref<ImageLoader> avatarIcon;
    Ref<TextField> newLabel, postDate, likeCount;
    Ref<QuestStoryLikeButton> likeButton;
    Ref<SimpleItemLoader> rewardLoader;
    Ref<ButtonSimpleWithLabel> rewardButton;
    Ref<ItemContainer> commentsContainer;
    Ref<QuestStoryRecordItemModel> model;

private:
    // Comments are built at the first open drawing and kept by later ones, so a change of state
    // does not build them again.
    void DrawComments(bool shown) {
        commentsContainer->SetVisible(shown && !model->Comments.empty());
        if (shown && comments->GetItems().empty()) comments->DrawLoader(model->Comments);
    }
    // A like on a letter that is still closed also takes its reward, just as the reward button
    // would.
    void OnLike(bool isLiked) {
        model->SetLiked(isLiked);
        likeCount->SetText(std::to_string(model->LikeCount()));
        if (model->HasReward() && model->Status == QuestStoryRecordStatus::New) model->GetReward();
    }
    Ref<CachlessItemLoader<>> comments;
    VIEW(QuestStoryRecordItem)
};
PARTS(QuestStoryRecordItem, BaseRenderableItem, avatarIcon, title, newLabel, postDate, description, imageLoader, rewardLoader, rewardButton, likeButton, likeCount, commentsContainer)
TEMPLATE(QuestStoryRecordItem, "Prefabs/Items/QuestStory/QuestStoryRecordItem")

// "?", and the way to the author's next letter.
class QuestStoryHelperButton : public ButtonSimpleWithHint {
public:
    QuestStoryHelperButton() { symbol = "❓"; plate = Plate::QuietButton; }
    Signal<> OnHelperClickSignal;

protected:
    IHintView* CreateHint() override { return PrefabUtil::GetPrefabInstance<HintTextPlusButton>("Prefabs/Hints/HintViews/HintTextPlusButton"); }
    void InitHint() override {
        auto* view = As<HintTextPlusButton>(hint);
        view->InitButton(Translate("ui_area_unlock_required_quest_descr"), Translate("ui_button_show"));
        // The button inside the hint starts the action: its click passes through
        // OnHelperClickSignal to the window, which calls ExecuteHelper.
        view->onActionButtonClick.Add(this, &QuestStoryHelperButton::OnHintClick);
    }

private:
    void OnHintClick() { OnHelperClickSignal.Invoke(); }
    VIEW(QuestStoryHelperButton)
};
PARTS(QuestStoryHelperButton, ButtonSimpleWithHint)

// What people write: all of them, or one.
class QuestStoryBody : public UIComponent {
public:
    Ref<ImageLoader> userAvatar, selectedAuthorAvatar;
    Ref<TextField> userName, newPostsText, whenNewText;
    Ref<ButtonSimpleWithLabel> allAuthors, jumpButton;
    Ref<ItemContainer> authorsContainer, recordsContainer;
    Ref<SceneObject> whenNewContainer;
    Ref<QuestStoryHelperButton> helperButton;
    Ref<ScrollArea> records;
    VIEW(QuestStoryBody)
};
PARTS(QuestStoryBody, UIComponent, userAvatar, userName, allAuthors, authorsContainer, newPostsText, whenNewContainer, selectedAuthorAvatar, whenNewText, helperButton, records, recordsContainer, jumpButton)
TEMPLATE(QuestStoryBody, "Prefabs/Windows/QuestStoryBody")

class QuestStoryWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        if (auto* plate = content->Get<PlateView>()) plate->SetEnabled(false);
        body = PrefabUtil::GetPrefabInstance<QuestStoryBody>("Prefabs/Windows/QuestStoryBody", content);
        body->node->Fill();
        body->allAuthors->SetLabelText(Translate("ui_all_authors"));
        body->newPostsText->SetText(Translate("ui_new_posts"));
        body->allAuthors->OnButtonClickSignal.Add(this, &QuestStoryWindow::OnAllAuthorsClick);
        body->helperButton->OnHelperClickSignal.Add(this, &QuestStoryWindow::OnHelperClick);
        body->jumpButton->OnButtonClickSignal.Add(this, &QuestStoryWindow::JumpToNewRecord);
        body->jumpButton->SetLabelText(Translate("ui_new"));
        body->records->onMoved.Add(this, &QuestStoryWindow::DrawJumpButton);
        authors = New<CachlessItemLoader<>>("default", body->authorsContainer);
        records = New<CachlessItemLoader<>>("default", body->recordsContainer);
    }

    Ref<SceneObject> content;

protected:
    void AfterModelSet() override { _windowModel = As<QuestStoryWindowModel>(model); }
    void DrawHeader() override { SetHeaderText(Translate("ui_hud_story")); }
    void DrawContent() override {
        body->userName->SetText(_windowModel->UserName());
        body->userAvatar->LoadImage(_windowModel->UserAvatarUrl()).Forget();
        Fill(authors, _windowModel->GetAuthors());
        // Fill has just made these items, so each needs its click bound here; in Init there would
        // be none to bind.
        for (auto& item : authors->GetItems()) item->onClick.Add(this, &QuestStoryWindow::OnAuthorClick);
        UpdateView();
    }

private:
    // Destroys the earlier items' nodes before drawing the new ones. Nothing may hold on to an
    // item across this call, and subscriptions to items have to be made again after it.
    template<class M> static void Fill(CachlessItemLoader<>* loader, const std::vector<Ref<M>>& models) {
        for (auto& item : loader->GetItems()) item->node->Destroy();
        loader->DrawLoader(models);
    }
    // Brings the window in line with SelectedAuthor, where null stands for all authors, and so has
    // to follow every change of the choice. The author list is not refilled, since its items
    // listen to their own models.
    void UpdateView() {
        QuestStoryAuthorItemModel* author = _windowModel->SelectedAuthor;
        body->newPostsText->SetVisible(!author);
        body->whenNewContainer->SetActive(author);
        body->allAuthors->SetVisible(author);
        if (author) {
            const bool more = _windowModel->HasLockedRecordWithActiveQuest();
            body->whenNewText->SetText(more ? author->Description() : Translate("ui_quest_story_no_new_records"));
            body->helperButton->SetVisible(more);
            body->selectedAuthorAvatar->LoadImage(author->AvatarImageUrl()).Forget();
        }
        Fill(records, _windowModel->GetRecords());
        // The position is reset after the refill, and the jump button comes last because it
        // depends on both the items and where they stand.
        body->records->SetNormalizedPosition({0, 1});
        DrawJumpButton({});
    }
    // Compares model pointers, so it finds the record only if the list was filled with that same
    // object. Gives null when no record has a reward or when the list does not hold it.
    BaseRenderableItem* FindRewardItem() const {
        auto* record = _windowModel->GetFirstRecordWithReward();
        for (auto& item : records->GetItems()) if (record && As<QuestStoryRecordItem>(item)->model == record) return item;
        return nullptr;
    }
    // Runs on each scroll move, and by hand with an empty vector, as the argument is unused. The
    // centre of the reward item decides: in a view from 0 to 800, a centre at 900 shows the
    // button, while one at 790 hides it even if the item is partly cut off.
    void DrawJumpButton(Vec2) {
        auto* item = FindRewardItem();
        const Rect view = body->records->node->worldRect();
        body->jumpButton->SetVisible(item && !view.Contains(item->node->worldRect().center()));
    }
    void JumpToNewRecord() {
        if (auto* item = FindRewardItem()) body->records->Show(item->node, 20);
        DrawJumpButton({});
    }
    // With no author chosen there is nothing to change, and returning early keeps the list and its
    // scroll position.
    void OnAllAuthorsClick() {
        if (!_windowModel->IsAuthorSelected()) return;
        _windowModel->SelectAllAuthors();
        UpdateView();
    }
    // A second click on the chosen author does not undo the choice; the all-authors button does
    // that.
    void OnAuthorClick(BaseRenderableItem* item) {
        auto* author = As<QuestStoryAuthorItem>(item)->model.get();
        if (_windowModel->SelectedAuthor == author) return;
        _windowModel->SelectConcreteAuthor(author);
        UpdateView();
    }
    void OnHelperClick() { _windowModel->ExecuteHelper(); }

    Ref<QuestStoryBody> body;
    Ref<CachlessItemLoader<>> authors, records;
    Ref<QuestStoryWindowModel> _windowModel;
    VIEW(QuestStoryWindow)
};
PARTS(QuestStoryWindow, BaseWindow, content)
TEMPLATE(QuestStoryWindow, "Prefabs/Windows/QuestStoryWindow")
}
