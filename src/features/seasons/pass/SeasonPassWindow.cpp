/*
 * Runs the main window of a season: header, timer, progress bar, tabs with their content, and the
 * offer of the pass. Init wires the controls, AfterModelSet takes the season, and
 * AfterAddedToStage starts listening to it. DrawContent draws everything, while later signals
 * redraw just the parts they touch. The tabs are the season's enabled categories, and
 * RenderCategory swaps the view of the active one. A reward taken in that view is played as
 * particles, after which the bar is drawn again.
 */
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/rewards/ParticleImageAnimationControllerBase.h"
#include "features/seasons/SeasonCategories.h"
#include "features/seasons/SeasonWindowModels.h"
#include "features/seasons/pass/SeasonPassBuyView.h"
#include "features/seasons/pass/SeasonPassIconView.h"
#include "features/seasons/pass/SeasonProgressBars.h"
#include "foundation/Logger.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/ParticleImage.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/windows/BaseWindow.h"

// Init hands this same path to the animation controller, so the two have to change together.
TEMPLATE(ParticleImage, "Prefabs/Windows/SeasonPass/SeasonPassParticleImage")

namespace {
// The head of the row of free rewards.
class SeasonBasicPassView : public UIComponent {
public:
    // RefreshPasses calls this through the base type for both heads; the premium one overrides it
    // to add its button and lock.
    virtual void DrawItem(SeasonModel* season) { DrawPass("ui_season_basic_pass", season->ui().basicPassImageUrl()); }

    Ref<SeasonPassIconView> _icon;
    Ref<TextField> title;

protected:
    void DrawPass(const char* titleAlias, const std::string& iconUrl) {
        title->SetText(Translate(titleAlias));
        _icon->DrawView("", iconUrl);
    }

private:
    VIEW(SeasonBasicPassView)
};
PARTS(SeasonBasicPassView, UIComponent, _icon, title)

class SeasonPremiumPassView : public SeasonBasicPassView {
public:
    void DrawItem(SeasonModel* season) override {
        DrawPass("ui_season_premium_pass", season->ui().premiumPassTicketIconUrl());
        _buyButton->SetLabelText(Translate("ui_season_premium_pass_buy"));
        _buyButton->SetVisible(!season->isPremiumPassActivated);
        // The inherited _icon must hold a SeasonPremiumPassIconView here, since the lock and the
        // shine belong to that type.
        auto* ticket = As<SeasonPremiumPassIconView>(_icon);
        season->isPremiumPassActivated ? ticket->DrawUnlockedView() : ticket->DrawLockedView();
    }

    Ref<ButtonSimpleWithLabel> _buyButton;

private:
    VIEW(SeasonPremiumPassView)
};
PARTS(SeasonPremiumPassView, SeasonBasicPassView, _buyButton)

class SeasonPassWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        _particleImageAnimationController->Init("Prefabs/Windows/SeasonPass/SeasonPassParticleImage");
        _particleImageAnimationController->OnCompleteGetRewardsSignal.Add(
            this, &SeasonPassWindow::OnCompleteGetRewardAnimation);
        // The target of the particles is given the window's real bar, the same one whose value
        // GetTaskReward passes to the controller.
        _targetProgressBarForParticles->_progressBar = progressBar.get();
        _seasonPassBuyView = SeasonPassBuyView::Create(foot);
        _seasonPassBuyView->node->ToFirst();
        skipLevelButton->labelRepeatableText = Translate("ui_season_level_skip_label");
        // These handlers look season up when pressed, so they can be attached before a model is
        // set.
        skipLevelButton->OnButtonClickSignal.Add(this, [this] { season->SkipLevel(); });
        premiumPassItem->_buyButton->OnButtonClickSignal.Add(this, [this] { season->ShowPremiumPassProductWindow(); });
        categoryLoader->changeCategorySignal.Add(this, &SeasonPassWindow::OnCategoryChange);
    }
    void AfterAddedToStage() override {
        Hear(season->updateCategorySignal, &SeasonPassWindow::OnUpdateCategory);
        Hear(season->changeStateSignal, &SeasonPassWindow::OnSeasonChange);
        Hear(season->completeSignal, &SeasonPassWindow::OnCompleteSeason);
        // Holding the timer keeps the object that is being heard alive for as long as the window
        // is on stage.
        timer = season->timer();
        Hear(timer->triggerSignal, &SeasonPassWindow::Close);
        Hear(timer->tickSignal, &SeasonPassWindow::DrawTimerView);
        BaseWindow::AfterAddedToStage();
    }
    // Dropping the active category matters for a later showing: RenderCategory then builds a new
    // view instead of refreshing the destroyed one.
    void AfterRemovedFromStage() override {
        _particleImageAnimationController->ResetAnimation();
        RemoveActiveCategory();
        if (!timer) return;
        timer = nullptr;
    }

    Ref<ImageLoader> headerImage;
    Ref<CategoryLoader> categoryLoader;
    Ref<SeasonResourceProgressBar> progressBar;
    Ref<ObjectTimerView> timerView;
    Ref<SceneObject> categoryItemContainer, foot;
    Ref<SeasonBasicPassView> basicPassItem;
    Ref<SeasonPremiumPassView> premiumPassItem;
    Ref<ButtonSimplePremium> skipLevelButton;
    Ref<ParticleImageAnimationControllerBase> _particleImageAnimationController;
    Ref<FakeSeasonResourceProgressBar> _targetProgressBarForParticles;

protected:
    void AfterModelSet() override { season = windowModel()->season; }
    void UpdateUI() override { DrawCategories(); }
    void DrawContent() override {
        // A season due to be disabled is not drawn at all. Its completion leads here too, so the
        // window then either closes or is redrawn for a season that has ended.
        if (season->isNeedDisable()) return Close();
        DrawHeaderImage();
        DrawTimerView();
        // The order counts: the tabs are filled first, because DrawActiveCategory may ask the
        // loader which of them is active.
        DrawCategories();
        DrawActiveCategory();
        _seasonPassBuyView->SetSeason(season);
        // RenderCategory refreshes the heads just when the tab changes; this call covers a redraw
        // that stays on the same tab.
        RefreshPasses();
        DrawProgressBar(false);
        DrawSkipLevelButton();
    }

private:
    SeasonPassWindowModel* windowModel() const { return As<SeasonPassWindowModel>(model); }

    void DrawTimerView() {
        // Runs on every tick as well as on a full draw, so the expired text takes the place of the
        // time at the next redraw after the entities are switched off.
        if (!season->enableEntities()) return timerView->DrawOnlyText(Translate("ui_season_expired_timer_descr"));
        timerView->timerView->SetVisible(true);
        timerView->DrawView(Translate("ui_season_active_timer_descr"), season->timer()->GetTimeUSFormat(), false);
    }
    void DrawHeaderImage() {
        const SeasonDataUIConfig& ui = season->ui();
        // The load is not awaited, so the old picture is removed first and does not stay on show
        // meanwhile.
        headerImage->ClearImage();
        headerImage->LoadImage(ui.windowHeaderUrl()).Forget();
        const Vec2 offset{static_cast<float>(ui.windowHeaderOffsetX), static_cast<float>(ui.windowHeaderOffsetY)};
        headerImage->node->SetAnchoredPosition(offset);
    }
    void DrawProgressBar(bool animateFill) {
        progressBar->SetVisible(season->enableEntities());  // after its end the points are exchanged
        const std::string fillUrl = season->ui().resourceProgressBarFillUrl();
        // A season without its own fill leaves the bar's present one in place.
        if (!fillUrl.empty()) progressBar->LoadProgressBar(fillUrl).Forget();
        progressBar->Init(season->resource(), season->GetMainProgressLevelMinPoints(),
                          season->GetMainProgressLevelMaxPoints(), season->GetMainProgressLevel(), animateFill);
    }
    void DrawSkipLevelButton() {
        skipLevelButton->SetVisible(season->enableEntities() && season->skipLevelEnabled());
        skipLevelButton->SetPrice(season->GetLevelSkipPrice());
    }
    // They stand before their rows of rewards.
    void RefreshPasses() {
        // With no tab open, or with one other than the rewards, both heads are hidden and not
        // drawn.
        const bool rewards = activeCategory && activeCategory->name() == SeasonCategoryName::REWARD;
        for (SeasonBasicPassView* pass : std::initializer_list<SeasonBasicPassView*>{basicPassItem, premiumPassItem}) {
            pass->SetVisible(rewards);
            if (rewards) pass->DrawItem(season);
        }
    }

    // The tabs

    void DrawCategories() {
        // This is a copy, so disabled categories drop out of the tabs but stay in the season's own
        // list.
        auto enabled = season->categories;
        std::erase_if(enabled, [](auto& category) { return !category->enabled(); });
        categoryLoader->SetItems(enabled);
    }
    void DrawActiveCategory() {
        // The tab asked for is honoured once. Emptying the name lets later redraws stay on the tab
        // the player has chosen since.
        const std::string asked = std::exchange(windowModel()->activeCategoryName, "");
        SeasonCategoryModelBase* category = season->GetCategoryByName(asked);
        // A tab that is unknown or disabled gives way to the one active in the loader.
        if (category && category->enabled()) OnChangeCategory(asked);
        else OnCategoryChange(categoryLoader->GetActiveCategory());
    }
    // The way in by name, for the tab asked for at opening and for links inside a view. It marks
    // the tab as well as drawing it; if marking also raises the loader's signal, the second
    // RenderCategory merely refreshes.
    void OnChangeCategory(const std::string& name) {
        SeasonCategoryModelBase* category = season->GetCategoryByName(name);
        if (!category || !category->enabled()) return;
        categoryLoader->SetActiveItem(name);
        RenderCategory(category);
    }
    void OnCategoryChange(CategoryModelBase* chosen) {
        auto* category = As<SeasonCategoryModelBase>(chosen);
        // A tab that cannot be opened leaves the content alone, and the loader is set back to the
        // category still on display.
        if (category && category->enabled()) RenderCategory(category);
        else if (activeCategory) categoryLoader->SetActiveItem(activeCategory->name());
    }
    void RenderCategory(SeasonCategoryModelBase* category) {
        if (category == activeCategory.get()) return activeCategoryView->Refresh();
        // Choosing the open tab again has already returned above, so the event goes out when the
        // perks are newly opened and not on each refresh.
        if (category->name() == SeasonCategoryName::PERKS) season->SendPerksCategoryViewAnalyticEvent();
        // The old view must go before the new fields are set, since this call empties both of
        // them.
        RemoveActiveCategory();
        activeCategoryView = category->CreateRenderableItem(categoryItemContainer);
        activeCategory = category;
        Hear(activeCategoryView->closeSignal, &SeasonPassWindow::Close);
        activeCategoryView->animateRewardSignal.Add(this, &SeasonPassWindow::GetTaskReward);
        activeCategoryView->ChangeCategorySignal.Add(this, &SeasonPassWindow::OnChangeCategory);
        // Needs activeCategory to be the new one, as the heads are shown or hidden by its name.
        RefreshPasses();
        try {
            // A failure in one tab's drawing is logged and goes no further, so the window stays
            // open and the other tabs can still be chosen.
            activeCategoryView->DrawItem();
        } catch (const std::exception& fault) {
            Logger::LogError(std::string("[season pass] Draw category error. ") + fault.what());
        }
    }
    void RemoveActiveCategory() {
        // Both fields are emptied before the view is cleared, so a season signal raised meanwhile
        // finds no active category and does not refresh a view that is going away.
        activeCategory = nullptr;
        auto view = std::exchange(activeCategoryView, nullptr);
        if (!view) return;
        view->Clear();
        view->SetVisible(false);
        view->node->Destroy();
    }

    // What the season tells

    bool isOtherLevel() const { return progressBar->level() != season->GetMainProgressLevel(); }
    // The skip button is redrawn at every change, the rest just when the level moved. If the bar
    // shows 4 and the season is at 5, the bar fills with animation and the rewards tab, if open,
    // is refreshed.
    void OnSeasonChange() {
        DrawSkipLevelButton();
        if (isOtherLevel()) OnUpdateCategory(SeasonCategoryName::REWARD);
    }
    void OnUpdateCategory(const std::string& name) {
        RefreshPasses();
        // The flag is read and cleared first on purpose: with the two tests swapped, a change of
        // level would skip the exchange and leave the flag set for a later, unrelated update.
        if (std::exchange(season->UpdateCategoryWithRedrawProgress, false) || isOtherLevel()) DrawProgressBar(true);
        // An empty name refreshes whichever tab is open; another name refreshes it only on a
        // match.
        if (activeCategory && (name.empty() || name == activeCategory->name())) activeCategoryView->Refresh();
    }
    void OnCompleteSeason(SeasonModel*) { DrawContent(); }
    void GetTaskReward(int amount, Vec2 position) {
        if (amount == 0) return;
        // Generic because the picture is either a texture or a sprite, which are different types.
        auto play = [&](auto* picture) {
            _particleImageAnimationController->Play(amount, progressBar->value(), _targetProgressBarForParticles,
                                                    position, false, picture);
        };
        // The particles look like the icon on the bar; the common sprite stands in while that icon
        // has no texture.
        if (Texture* points = progressBar->icon->texture()) play(points);
        else play(AssetsBase::ResourceSprites().SeasonPassTaskPoint.get());
    }
    // When the particles are done, the bar is set to the season's present points without a fill
    // animation.
    void OnCompleteGetRewardAnimation() { DrawProgressBar(false); }

    Ref<SeasonModel> season;
    Ref<BaseTimer> timer;  // while it is heard
    Ref<SeasonPassBuyView> _seasonPassBuyView;
    Ref<SeasonCategoryModelBase> activeCategory;
    Ref<SeasonCategoryBaseItem> activeCategoryView;
    VIEW(SeasonPassWindow)
};
PARTS(SeasonPassWindow, BaseWindow, categoryLoader, progressBar, timerView, categoryItemContainer, foot, basicPassItem,
      premiumPassItem, headerImage, skipLevelButton, _particleImageAnimationController, _targetProgressBarForParticles)
WINDOW(SeasonPassWindow, "season_pass", "SeasonPass/SeasonPassWindow")
}  // namespace
