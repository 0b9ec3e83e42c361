/*
 * Shows a finished research with its card, its rewards and the items it unlocks. The fixed texts
 * are set once in Init and the rest from the model in DrawContent. The rewards are claimed only
 * when the window leaves the stage, so the OK button merely has to close it.
 */
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/research/ResearchItems.h"
#include "features/research/ResearchWindowModels.h"
#include "ui/Buttons.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"
#include "ui/UnlockedItemWindow.h"
#include "ui/lists/ItemLoader.h"

namespace {
class ResearchCompleteWindow : public UnlockedItemWindow {
public:
    void Init() override {
        UnlockedItemWindow::Init();
        topText->SetText(Translate("ui_research_complete_window_congratulations"));
        newItemsText->SetText(Translate("ui_discovered_new_items"));
        okButton->SetLabelText(Translate("ui_pet_level_up_great"));
        okButton->OnButtonClickSignal.Add(this, &ResearchCompleteWindow::Close);
    }

protected:
    void AfterModelSet() override { modelWindow = As<ReseachCompleteWindowModel>(model); }

    void DrawContent() override {
        ResearchModel* research = modelWindow->research;
        contextImage->SetContextImage(modelWindow->locationUrl);
        researchItemContainer->DestroyChildren();
        auto* card = As<ScrollResearchGroupItem>(research->Render("research-group-scroll-item"));
        card->node->SetParent(researchItemContainer);
        card->node->Fill();
        // The card is for show here: both flags are set before DrawItem, so that it is drawn
        // without announcing news or taking clicks.
        card->announcesNews = false;
        card->clickEventEnabled = false;
        card->DrawItem();
        researchTitle->SetText(research->title());
        DrawRewards({modelWindow->rewards.begin(), modelWindow->rewards.end()});
        newItemsText->SetVisible(!research->rewardModels.empty());
        // Up to three unlocked items go to the big loader, four or more to the grid. With none,
        // the big loader is filled with an empty list and the heading above is hidden.
        const bool many = research->rewardModels.size() > 3;
        unlockedWaresGridLoader->SetVisible(many);
        unlockedBigWaresLoader->SetVisible(!many);
        if (many) unlockedWaresGridLoader->Fill("research_unlocked-item", research->rewardModels);
        else unlockedBigWaresLoader->Fill("research_unlocked-item-big", research->rewardModels);
    }

    void AfterRemovedFromStage() override {
        // The model is taken out of the field before the claim, so a second removal finds null and
        // claims nothing. The local reference keeps it alive during the call.
        if (auto closed = std::exchange(modelWindow, nullptr)) closed->getRewardsCommand->GetRewards(closed->rewards);
    }

private:
    Ref<SceneObject> completeContent, researchItemContainer;
    Ref<TextField> topText, researchTitle, newItemsText;
    Ref<ItemLoader::ScrollableItemLoader> unlockedWaresGridLoader, unlockedBigWaresLoader;
    Ref<ButtonSimpleWithLabel> okButton;
    Ref<ReseachCompleteWindowModel> modelWindow;
    VIEW(ResearchCompleteWindow)
};
PARTS(ResearchCompleteWindow, UnlockedItemWindow, completeContent, researchItemContainer, topText, researchTitle, newItemsText,
      unlockedWaresGridLoader, unlockedBigWaresLoader, okButton)
TEMPLATE(ResearchCompleteWindow, "Prefabs/Windows/UnlockedItemWindow/ResearchCompleteWindow")
}
