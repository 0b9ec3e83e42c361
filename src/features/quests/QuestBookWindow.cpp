/*
 * Builds the quest book window: a row of quest pages that scrolls sideways, each page with its
 * conditions and rewards. The window sorts the book's quests, puts a wanted one in front and hands
 * them to the loader, which picks a template for each page. Pages and condition rows subscribe to
 * their own model's change signal and redraw themselves, while the window rebuilds the whole row
 * when the book gains or loses a quest or asks for a redraw. An item lets go of its old model
 * before it takes a new one, so it can be filled again.
 */
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Canvas.h"
#include "engine/Layout.h"
#include "engine/Parts.h"
#include "engine/ScrollArea.h"
#include "engine/Templates.h"
#include "features/quests/QuestBookWindowModel.h"
#include "features/quests/QuestConditionModel.h"
#include "features/quests/QuestModel.h"
#include "features/quests/ResourceConditions.h"
#include "features/quests/StateConditions.h"
#include "features/resources/CostModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/BaseWindow.h"
#include "ui/Buttons.h"
#include "ui/DefaultLayout.h"
#include "ui/ImageLoader.h"
#include "ui/ItemLoaders.h"
#include "ui/TextField.h"

namespace {
// A green tick: this is done.
class ConditionCheckmark : public UIComponent {
public:
    void OnCreate() override {
        UIComponent::OnCreate();
        node->Need<PlateView>()->plate = Plate::GoodBadge;
        auto* tick = SceneObject::Make("tick", node)->Add<SignView>();
        tick->node->Fill(9, 9, 9, 9);
        tick->sign = Sign::Tick;
    }

private:
    VIEW(ConditionCheckmark)
};
PARTS(ConditionCheckmark, UIComponent)

// One thing to do, how far it is, and the button that helps.
class QuestConditionItemBase : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Unsubscribes from the condition shown before; otherwise a reused row would still be
        // redrawn by its old model.
        Clear();
        // Must be set before the base Init, since GetIconUrl reads the condition without a null
        // check.
        condition = As<QuestConditionModel>(renderedModel);
        condition->changeStateSignal.Add(this, &QuestConditionItemBase::DrawState);
        BaseRenderableItem::Init(renderedModel);
        actionButton->OnButtonClickSignal.Add(this, &QuestConditionItemBase::OnActionClick);
        skipButton->OnButtonClickSignal.Add(this, &QuestConditionItemBase::OnSkipClick);
        skipButton->labelRepeatableText = Translate("ui_btn_skip");
        DrawState();
    }
    void Clear() override {
        // There is no condition before the first Init or after an earlier Clear, so this can be
        // called repeatedly.
        if (condition) condition->changeStateSignal.Remove(this, &QuestConditionItemBase::DrawState);
        condition = nullptr;
    }
    std::string GetIconUrl() const override { return condition->iconUrl(); }

    Ref<TextField> nameText, progressText;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<ButtonSimplePremium> skipButton;  // in its place, where nothing leads to the condition
    Ref<ConditionCheckmark> doneBadge;

private:
    // Runs once at Init and again at each change of the condition. The action button and the skip
    // button exclude each other, and a completed condition shows neither, only its badge.
    void DrawState() {
        nameText->SetText(condition->GetDescription());
        progressText->SetText(condition->GetProgressTextAbbreviated());
        // Refreshed before ActionLabel, which asks the condition whether it can help.
        condition->UpdateHelperAction();
        const std::string label = ActionLabel();
        actionButton->SetLabelText(label);
        actionButton->SetVisible(!label.empty());
        // Skipping is offered only where there is no action. An empty label with a skip price of 5
        // shows the skip button at 5; with any label the price becomes 0 and the button is hidden.
        const int price = label.empty() ? SkipPrice() : 0;
        skipButton->SetVisible(price > 0);
        skipButton->SetPrice(price);
        doneBadge->SetVisible(condition->completed());
    }
    // An empty result means that there is no action and hides the button. Completion is tested
    // first, so a finished condition offers nothing whatever its kind; giving and choosing have
    // labels of their own, and the rest depend on CanHelp.
    std::string ActionLabel() const {
        if (condition->completed()) return "";
        if (auto* give = As<ConditionResourceGiveModel>(condition)) return give->actionName();
        if (As<ConditionQuestChooseOptionModel>(condition)) return Translate("ui_btn_choose_option");
        return condition->CanHelp() ? condition->GetHelpButtonLabel() : "";
    }
    // Resource conditions work out their price through GetSkipPrice, the others through skipPrice.
    // A completed one costs 0, which hides the button.
    int SkipPrice() const {
        auto* resource = As<ConditionResourceModel>(condition);
        return condition->completed() ? 0 : resource ? resource->GetSkipPrice() : condition->skipPrice();
    }
    // Splits the kinds just as SkipPrice does, so the model that named the price also carries out
    // the skip. Change the two together.
    void OnSkipClick() {
        auto* resource = As<ConditionResourceModel>(condition);
        resource ? resource->SkipCondition() : condition->Skip();
    }
    // Tests the kinds in the same order as ActionLabel, so that the click does what the label
    // promised. A new kind of action needs a branch in both.
    void OnActionClick() {
        if (auto* give = As<ConditionResourceGiveModel>(condition)) return give->Give();
        if (auto* choice = As<ConditionQuestChooseOptionModel>(condition)) return choice->ShowDialog();
        condition->Help();
    }

    Ref<QuestConditionModel> condition;
    VIEW(QuestConditionItemBase)
};
PARTS(QuestConditionItemBase, BaseRenderableItem, imageLoader, nameText, progressText, actionButton, skipButton, doneBadge)
TEMPLATE(QuestConditionItemBase, "Prefabs/Windows/QuestWindow/Conditions/QuestConditionItemBase")
TEMPLATE(QuestConditionItemBase, "Prefabs/Windows/QuestWindow/Conditions/QuestBookWindowConditions/QuestBookConditionItemBase")

// A quest: who wants what, and what it brings.
class QuestBookWindowItem : public BaseRenderableItem {
public:
    void OnCreate() override {
        BaseRenderableItem::OnCreate();
        auto* rows = conditionLoader->node->Get<ItemBoard>();
        // Nothing to adapt without a board, or when its chip size is already 0; the template's own
        // layout then stays as it is.
        if (!rows || rows->chipSize == 0) return;
        rows->chipSize = 0;  // its rows take what room there is
        rows->padding = {14, 14, 14, 14};
        conditionLoader->node->Need<PlateView>()->plate = Plate::Inset;
        auto* room = conditionLoader->node->Need<SizeHint>();
        room->preferred = {400, 300}, room->flexible = {1, 1};
    }
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Drops the subscription to the previous quest before the new one is stored.
        Clear();
        quest = As<QuestModel>(renderedModel);
        quest->changeStateSignal.Add(this, &QuestBookWindowItem::DrawState);
        BaseRenderableItem::Init(renderedModel);
        // Both loaders are told their item type before they get data, because the type decides
        // which template a row is made from.
        conditionLoader->Init("quest-book-condition-item");
        rewardLoader->Init("resource-reward-big");
        rewardButton->SetLabelText(Translate("ui_button_get_reward"));
        rewardButton->OnButtonClickSignal.Add(this, &QuestBookWindowItem::OnRewardClick);
        nameText->SetText(quest->name());
        descriptionText->SetText(quest->description());
        conditionLoader->SetData(quest->GetConditions());
        conditionLoader->DrawLoader();
        rewardLoader->SetData(quest->GetRewardModels());
        rewardLoader->DrawLoader();
        DrawState();
        // Comes last, when the page is already filled and drawn for this quest.
        quest->OnDisplayQuest();
    }
    void Clear() override {
        if (quest) quest->changeStateSignal.Remove(this, &QuestBookWindowItem::DrawState);
        quest = nullptr;
    }
    // A character quest shows the face of its character instead of the quest's own icon. The quest
    // must be set, so this can't be called after Clear.
    std::string GetIconUrl() const override { return quest->IsCharacterQuest() ? quest->CharacterIconUrl() : quest->iconUrl(); }

    Ref<TextField> nameText, descriptionText;
    Ref<SimpleItemLoader> conditionLoader, rewardLoader;
    Ref<ButtonSimpleWithLabel> rewardButton;

private:
    // Only the reward button depends on the quest's state here; the condition rows follow their
    // own signals.
    void DrawState() { rewardButton->SetVisible(quest->isCompleted()); }
    // The quest itself decides what a click does: a HomeQuestModel, for one, runs its notification
    // action.
    void OnRewardClick() { quest->HandlePanelItemClick(); }

    Ref<QuestModel> quest;
    VIEW(QuestBookWindowItem)
};
PARTS(QuestBookWindowItem, BaseRenderableItem, imageLoader, nameText, descriptionText, conditionLoader, rewardLoader, rewardButton)
TEMPLATE(QuestBookWindowItem, "Prefabs/Windows/QuestWindow/QuestBookWindowItem")

// A row that the player pushes along.
class QuestBookItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override {
        SimpleItemLoader::OnCreate();
        // Content that is already there is kept and nothing is built. Such a template must bring a
        // ScrollArea on this node too, since DrawLoader uses it without a check.
        if (content) return;
        node->Need<ClipMask>();
        content = SceneObject::Make("content", node);
        // Tied to the left edge over the full height, with the pivot on the left, so the content
        // grows to the right as pages are added.
        content->SetAnchors({0, 0}, {0, 1});
        content->SetPivot({0, 0.5f});
        content->SetSizeDelta({});
        content->Add<SizeHint>()->ignore = true;
        auto* row = content->Add<Row>();
        row->spacing = {24, 0};
        row->padding = {20, 20, 20, 20};
        row->control = {0, 1};
        row->expand = {0, 1};
        // The width follows the pages, which gives the scroll area its range. Two pages make 20 +
        // 780 + 24 + 780 + 20 = 1624.
        content->Add<FitToContent>()->width = true;
        auto* scroll = node->Need<ScrollArea>();
        scroll->content = content;
        scroll->horizontal = true;
        scroll->vertical = false;
    }
    void DrawLoader() override {
        SimpleItemLoader::DrawLoader();
        // The row controls heights but not widths, so each page gets its width here, after the
        // base loader has made the items.
        for (auto& page : items()) page->node->SetSizeDelta({PageWidth, 0});
        // Stopped before the position is reset, so that a scroll still under way can't carry the
        // row off again. The row then starts at its first page, where DrawContent puts a wanted
        // quest.
        node->Get<ScrollArea>()->Stop();
        content->SetAnchoredPosition({});
    }

private:
    static constexpr float PageWidth = 780;

protected:
    // Each page names its own template for the loader's item type, so different kinds can stand in
    // one row. Every model given to this loader must therefore be an IQuestBookEntity.
    BaseRenderableItem* GetItemPrefab(IRenderableItem* model) override { return PrefabUtil::GetPrefab<BaseRenderableItem>(As<IQuestBookEntity>(model)->GetItemPrefab(itemType)); }
    VIEW(QuestBookItemLoader)
};
PARTS(QuestBookItemLoader, SimpleItemLoader)

// The open quests side by side: what is done comes first.
class QuestBookWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        questItemLoader->Init("quest-window-item");
    }
    // The book must have been set by AfterModelSet by now. These three subscriptions are undone
    // one for one in AfterRemovedFromStage, so a window off stage isn't redrawn.
    void AfterAddedToStage() override {
        BaseWindow::AfterAddedToStage();
        book->addQuestSignal.Add(this, &QuestBookWindow::OnAddQuest);
        book->deleteQuestSignal.Add(this, &QuestBookWindow::OnDeleteQuest);
        book->RedrawQuestsSignal.Add(this, &QuestBookWindow::DrawContent);
    }
    void AfterRemovedFromStage() override {
        BaseWindow::AfterRemovedFromStage();
        book->addQuestSignal.Remove(this, &QuestBookWindow::OnAddQuest);
        book->deleteQuestSignal.Remove(this, &QuestBookWindow::OnDeleteQuest);
        book->RedrawQuestsSignal.Remove(this, &QuestBookWindow::DrawContent);
    }

    Ref<QuestBookItemLoader> questItemLoader;
    Ref<TextField> emptyText;

protected:
    void AfterModelSet() override { book = As<QuestBookWindowModel>(model); }
    void DrawHeader() override { SetHeaderText(Translate("quest_book")); }
    void DrawContent() override {
        // Sorted before the entries are copied, since the copy fixes the order of the pages.
        book->SortQuests();
        // Entries that can't be drawn as items are left out, so the empty text also appears when
        // the book holds nothing but those.
        std::vector<Ref<IRenderableItem>> quests;
        for (auto& entry : book->quests())
            if (auto* quest = As<IRenderableItem>(entry)) quests.emplace_back(quest);
        // The wanted quest is taken and cleared at once, so it leads only this one drawing and the
        // next returns to the sorted order. Rotating moves it to the front and keeps the others in
        // order: A B C D with C wanted becomes C A B D. With no target, or one that isn't listed,
        // nothing moves.
        if (auto wanted = std::ranges::find(quests, As<IRenderableItem>(std::exchange(book->helperTargetQuestBook, nullptr)), &Ref<IRenderableItem>::get); wanted != quests.end())
            std::rotate(quests.begin(), wanted, wanted + 1);
        emptyText->SetText(Translate("no_quests_text"));
        emptyText->SetVisible(quests.empty());
        // The list is moved away here, so the check for emptiness has to come before.
        questItemLoader->SetData(std::move(quests));
        questItemLoader->DrawLoader();
    }

private:
    // The position that comes with the signal isn't used: sorting and filtering may place the page
    // elsewhere, so the whole row is drawn anew.
    void OnAddQuest(IQuestBookEntity*, int) { DrawContent(); }
    void OnDeleteQuest(int) { DrawContent(); }

    Ref<QuestBookWindowModel> book;
    VIEW(QuestBookWindow)
};
PARTS(QuestBookWindow, BaseWindow, questItemLoader, emptyText)
TEMPLATE(QuestBookWindow, "Prefabs/Windows/QuestWindow/QuestBookWindow")
}
