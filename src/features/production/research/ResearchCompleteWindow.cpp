/*
 * Presents a completed research: its card, the loot, and the items it unlocked, drawn large or in
 * a grid by their number. A tap on an unlocked item opens a hint, and the hint's button sends the
 * reward up from item to loader to window, which asks the research to lead there. The loot is
 * shown while the window is open but handed over only once it has left the stage.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/production/research/ResearchItems.h"
#include "features/production/research/ResearchWindowModels.h"
#include "foundation/PrefabUtil.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HintCostView.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/PlainLoaders.h"
#include "ui/windows/UnlockedItemWindow.h"

namespace {
// A tap offers the way to what was unlocked.
class ResearchCompleteUnlockedItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Set before the base Init, because the title and icon getters read it and the base may
        // call them.
        reward = As<IResearchReward>(renderedModel);
        BaseRenderableItem::Init(renderedModel);
    }
    std::string GetTitle() const override { return reward->researchTitle(); }
    std::string GetIconUrl() const override { return reward->researchIconUrl(); }

    Signal<IResearchReward*> onUnlockedItemClickSignal;

protected:
    IHintView* CreateHint() override {
        return PrefabUtil::GetPrefabInstance<HintCostView>("Prefabs/Hints/HintViews/HintCostView");
    }
    void InitHint() override {
        auto* help = As<HintCostView>(hint);
        help->Init(reward->researchTitle(), "");
        help->DisplayHelperButton();
        help->SetHelperButtonLabel(Translate("ui_button_resource_help"));
        help->OnHelperClickSignal.Add(this, &ResearchCompleteUnlockedItem::OnHelpButtonClick);
    }
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        // The tap itself leads nowhere; only the button inside the hint fires the signal.
        ShowHint();
    }

private:
    void OnHelpButtonClick() {
        // The hint is taken down before the signal, since listeners may lead the player away from
        // this window.
        HintController::Instance()->RemoveHint(true);
        onUnlockedItemClickSignal.Invoke(reward);
    }

    Ref<IResearchReward> reward;
    VIEW(ResearchCompleteUnlockedItem)
};
PARTS(ResearchCompleteUnlockedItem, BaseRenderableItem, title, imageLoader)
TEMPLATE(ResearchCompleteUnlockedItem, "Prefabs/Items/ResearchCenter/ResearchCompleteUnlockedItem")

class ResearchCompleteUnlockedBigItem : public ResearchCompleteUnlockedItem {
    VIEW(ResearchCompleteUnlockedBigItem)
};
PARTS(ResearchCompleteUnlockedBigItem, ResearchCompleteUnlockedItem)
TEMPLATE(ResearchCompleteUnlockedBigItem, "Prefabs/Items/ResearchCenter/ResearchCompleteUnlockedBigItem")

// More than three of them stand two in a row.
class ResearchCompleteWindowLoader : public CompactItemLoader {
public:
    // Repeats the signal of every item, so the window listens to the loader once and need not know
    // the items.
    Signal<IResearchReward*> onUnlockedItemClickSignal;

protected:
    // Big items pass this cast too, as they derive from the same item class.
    void AddListeners(BaseRenderableItem* item) override {
        As<ResearchCompleteUnlockedItem>(item)->onUnlockedItemClickSignal.Add(this,
                                                                              &ResearchCompleteWindowLoader::OnHelp);
    }

private:
    void OnHelp(IResearchReward* reward) { onUnlockedItemClickSignal.Invoke(reward); }
    VIEW(ResearchCompleteWindowLoader)
};
PARTS(ResearchCompleteWindowLoader, CompactItemLoader)

// Up to three stand large in one row.
class ResearchCompleteBigItemLoader : public ResearchCompleteWindowLoader {
    VIEW(ResearchCompleteBigItemLoader)
};
PARTS(ResearchCompleteBigItemLoader, ResearchCompleteWindowLoader)

class ResearchCompleteWindow : public UnlockedItemWindow {
public:
    void Init() override {
        UnlockedItemWindow::Init();
        topText->SetText(Translate("ui_research_complete_window_congratulations"));
        newItemsText->SetText(Translate("ui_discovered_new_items"));
        unlockedWaresGridLoader->onUnlockedItemClickSignal.Add(this, &ResearchCompleteWindow::OnRewardHelp);
        unlockedBigWaresLoader->onUnlockedItemClickSignal.Add(this, &ResearchCompleteWindow::OnRewardHelp);
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &ResearchCompleteWindow::Close);
    }

protected:
    // Keeps the model under its own type; AfterRemovedFromStage empties this again.
    void AfterModelSet() override { modelWindow = As<ReseachCompleteWindowModel>(model); }

    void DrawContent() override {
        ResearchModel* research = modelWindow->research;
        contextImage->SetContextImage(modelWindow->locationUrl);
        // Drawing again would otherwise stack a second card on the first.
        researchItemContainer->DestroyChildren();
        auto* card = As<ScrollResearchGroupItem>(research->Render("research-group-scroll-item"));
        card->node->SetParent(researchItemContainer);
        card->node->Fill();
        // Both flags must be set before DrawItem. With announcesNews left on, the card would show
        // the badge and, after BadgeTime, mark the research as seen, so its card in the group list
        // would have nothing to announce. Clicks are off because the card is only a picture here.
        card->announcesNews = false;
        card->clickEventEnabled = false;
        card->DrawItem();
        researchTitle->SetText(research->title());
        // These are the loot models that came with the window, apart from the research's own
        // rewardModels, which list what it unlocked.
        DrawRewards({modelWindow->rewards.begin(), modelWindow->rewards.end()});
        newItemsText->SetVisible(!research->rewardModels.empty());
        // Three rewards give the big row and four give the grid. With none, the big row is chosen
        // but stays empty, and its heading is hidden above.
        const bool many = research->rewardModels.size() > 3;
        unlockedWaresGridLoader->SetVisible(many);
        unlockedBigWaresLoader->SetVisible(!many);
        if (many) unlockedWaresGridLoader->Fill("research_unlocked-item", research->rewardModels);
        else unlockedBigWaresLoader->Fill("research_unlocked-item-big", research->rewardModels);
    }

    void AfterRemovedFromStage() override {
        // Emptying the member first means that a second removal finds null, so the same loot is
        // not claimed twice.
        if (auto closed = std::exchange(modelWindow, nullptr)) closed->getRewardsCommand->GetRewards(closed->rewards);
    }

private:
    // Goes through modelWindow, so it is valid only between AfterModelSet and the removal from the
    // stage.
    void OnRewardHelp(IResearchReward* reward) { modelWindow->research->RewardHelper(reward); }

    Ref<SceneObject> completeContent, researchItemContainer;
    Ref<TextField> topText, researchTitle, newItemsText;
    Ref<ResearchCompleteWindowLoader> unlockedWaresGridLoader;
    Ref<ResearchCompleteBigItemLoader> unlockedBigWaresLoader;
    Ref<ButtonSimpleWithLabel> okButton;
    Ref<ReseachCompleteWindowModel> modelWindow;
    VIEW(ResearchCompleteWindow)
};
PARTS(ResearchCompleteWindow, UnlockedItemWindow, completeContent, researchItemContainer, topText, researchTitle,
      newItemsText, unlockedWaresGridLoader, unlockedBigWaresLoader, okButton)
WINDOW(ResearchCompleteWindow, "complete_research", "UnlockedItemWindow/ResearchCompleteWindow")
}  // namespace
