/*
 * Shows one rating list at a time, picked by category and friends checkbox, with the player's own
 * row beneath. Either choice leads to OnCategoryChange, which takes the matching handler, moves
 * the subscriptions to it and draws. Drawing reads the handler's list, and that read starts the
 * request if the list isn't ready. The handler's signals then lead back to the same drawing
 * methods, both when a list arrives and when it expires.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/ratings/RatingItems.h"
#include "features/seasons/ratings/RatingsController.h"
#include "foundation/Logger.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/PreloaderSmall.h"
#include "ui/controls/TextField.h"
#include "ui/lists/CategoryLoader.h"
#include "ui/lists/ItemLoader.h"
#include "ui/windows/BaseWindow.h"

namespace {
class RatingLoader : public ItemLoader::ScrollableItemLoader {
public:
    void DrawPreloader(bool waits) {
        // Made at the first call and kept, so later calls just show or hide it.
        if (!preloader) {
            preloader = Templates::Make<PreloaderSmall>("preloader", node);
            preloader->node->SetSizeDelta({96, 96});
        }
        preloader->SetVisible(waits);
    }

private:
    Ref<PreloaderSmall> preloader;
    VIEW(RatingLoader)
};
PARTS(RatingLoader, ItemLoader::ScrollableItemLoader)

// The player's own row, under the list.
class PlayerRatingView : public UIComponent {
public:
    void DrawItem(UserRatingModel* rating) {
        // A null rating hides the whole view, as when the server's answer held no row for the
        // player.
        SetVisible(rating);
        if (!rating) return;
        // The item is made and placed once; later ratings are passed to ReRender together with it.
        if (!playerRatingItem) {
            playerRatingItem = rating->Render(RatingItemType::PLAYER_RATING_ITEM);
            playerRatingItem->node->SetParent(node);
            playerRatingItem->node->Fill();
        }
        rating->ReRender(RatingItemType::PLAYER_RATING_ITEM, playerRatingItem)->DrawItem();
    }

private:
    Ref<BaseRenderableItem> playerRatingItem;
    VIEW(PlayerRatingView)
};
PARTS(PlayerRatingView, UIComponent)

// While a list is on its way, the one before it stays.
class RatingWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        ratingLoader->Init(RatingItemType::RATING_ITEM);
        friendFilterButton->Init(Translate("ui_friends_only"));
        // The window opens on the friends list, because DrawContent reads this state when it picks
        // the handler.
        friendFilterButton->SelectWithoutNotify();
        friendFilterButton->trigger.Add(this, &RatingWindow::OnCheckboxClick);
        categoryLoader->changeCategorySignal.Add(this, &RatingWindow::OnCategoryChange);
    }

protected:
    void DrawContent() override {
        categoryLoader->SetItems(As<RatingWindowModel>(model)->categories);
        OnCategoryChange(categoryLoader->GetActiveCategory());
    }

private:
    void OnCheckboxClick(const std::string&) { OnCategoryChange(categoryLoader->GetActiveCategory()); }

    void OnCategoryChange(CategoryModelBase* chosen) {
        auto* category = As<RatingCategoryModel>(chosen);
        // Without a category the former handler and its list stay in place.
        if (!category)
            return Logger::LogError("RatingWindow. Draw active category error. Rating category must be not null");
        categoryTitle->SetText(Translate("ui_rating_counts", {{"name", category->GetButtonName()}}));
        InitRatingHandler(category->GetHandler(friendFilterButton->selected()));
        // Set before drawing because DrawRatingsList uses it up. If the list isn't ready yet, the
        // flag waits for the draw that follows its arrival.
        isAnotherList = true;
        DrawRatings();
    }

    void InitRatingHandler(RatingsHandler* handler) {
        // Otherwise a handler no longer shown could still trigger redraws, and each switch would
        // add another set of subscriptions.
        StopHearing();  // the list before
        ratingHandler = handler;
        Hear(handler->triggerSignal, &RatingWindow::DrawRatings);
        Hear(handler->ratingsCompleteSignal, &RatingWindow::DrawRatings);
        Hear(handler->playerRatingCompleteSignal, &RatingWindow::DrawPlayerRating);
        Hear(handler->GetTimer()->tickSignal, &RatingWindow::OnTimerTick);
    }

    void DrawRatings() {
        DrawRatingsList();
        DrawPlayerRating();
        OnTimerTick();
    }

    void DrawRatingsList() {
        // This read comes before the readiness tests because it may start the request.
        const UserRatings& rows = ratingHandler->GetRatings();
        // The preloader appears just when there are no earlier rows to look at.
        ratingLoader->DrawPreloader(!ratingHandler->isRatingsReady() && ratingLoader->data().empty());
        // After a trigger the handler's list is already empty, so going on would blank the rows on
        // screen.
        if (!ratingHandler->isRatingsReady()) return;
        ratingLoader->SetData(rows);
        // The flag is cleared in the same step: the first draw of a list goes through Redraw, and
        // later refreshes of it through DrawLoader.
        std::exchange(isAnotherList, false) ? ratingLoader->Redraw() : ratingLoader->DrawLoader();
    }

    void DrawPlayerRating() {
        // The player's rating has a readiness of its own, since in the top list it may come later
        // than the rows. Until then the former row stays.
        if (ratingHandler->isPlayerRatingsReady()) playerRatingView->DrawItem(ratingHandler->GetPlayerRating());
    }

    // Also called from DrawRatings, so that the caption changes with the list's state and doesn't
    // wait for the next tick.
    void OnTimerTick() {
        const bool ready = ratingHandler->isRatingsReady();
        refreshTB->SetText(Translate(ready ? "ui_rating_refresh_in" : "ui_button_wait"));
        timerTB->SetVisible(ready);
        timerTB->SetText(ratingHandler->GetTimer()->GetTimeActiveFormat());
    }

    Ref<CategoryLoader> categoryLoader;
    Ref<RatingLoader> ratingLoader;
    Ref<Checkbox> friendFilterButton;
    Ref<PlayerRatingView> playerRatingView;
    Ref<TextField> categoryTitle, refreshTB, timerTB;
    Ref<RatingsHandler> ratingHandler;
    bool isAnotherList = false;  // it is shown from its start
    VIEW(RatingWindow)
};
PARTS(RatingWindow, BaseWindow, categoryLoader, ratingLoader, friendFilterButton, playerRatingView, categoryTitle,
      refreshTB, timerTB)
WINDOW(RatingWindow, "rating", "RatingWindow")
}  // namespace
