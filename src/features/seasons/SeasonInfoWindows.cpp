// A season announces itself.
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/seasons/SeasonWindowModels.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/SharedWindows.h"

namespace {
// The common part of the season's announcements: pictures and text come from the window model, and
// derived windows add a countdown. The button just closes it unless a derived window overrides
// that.
class SeasonPassInfoWindow : public BaseInfoWindow {
public:
    Ref<ImageLoader> _icon, commentator;

protected:
    SeasonPassInfoWindowModel* windowModel() const { return As<SeasonPassInfoWindowModel>(model); }
    void DrawContent() override {
        BaseInfoWindow::DrawContent();
        _icon->LoadImage(windowModel()->uiConfig().premiumPassImageUrl()).Forget();
        // Loading isn't waited for, so without clearing first the previous commentator could stay
        // visible until the new picture arrives.
        commentator->ClearImage();
        commentator->LoadImage(windowModel()->uiConfig().infoWindowCommentatorUrl()).Forget();
    }
    void ButtonHandler() override { Close(); }
    std::string GetButtonLabel() const override { return Translate("ui_btn_ok"); }
    std::string GetImageUrl() const override { return windowModel()->uiConfig().infoWindowBackgroundUrl(); }
    std::string GetMessage() const override { return windowModel()->GetDescription(); }

private:
    VIEW(SeasonPassInfoWindow)
};
PARTS(SeasonPassInfoWindow, BaseInfoWindow, _icon, commentator)

class SeasonPassStartWindow : public SeasonPassInfoWindow {
public:
    Ref<LifetimeTimerView> timeView;

protected:
    void DrawContent() override {
        SeasonPassInfoWindow::DrawContent();
        BaseTimer* timer = windowModel()->season->timer();
        timeView->SetTimer(timer);
        // Once the season's time is up there is nothing left to show, so the window closes by
        // itself.
        Hear(timer->triggerSignal, &SeasonPassStartWindow::Close);
    }
    std::string GetButtonLabel() const override { return Translate("ui_button_show"); }
    void ButtonHandler() override {
        // Taken before Close, so the last step doesn't depend on the window still having its
        // model.
        SeasonModel* season = windowModel()->season;
        Close();
        season->ShowSeasonWindow();
    }
    VIEW(SeasonPassStartWindow)
};
PARTS(SeasonPassStartWindow, SeasonPassInfoWindow, timeView)
WINDOW(SeasonPassStartWindow, "season_pass_start", "SeasonPass/SeasonPassStartWindow")

// Until the season begins.
class SeasonPassUpcomingWindow : public SeasonPassInfoWindow {
public:
    Ref<ObjectTimerView> timerView;

protected:
    void DrawContent() override {
        // Set first because DrawTimer reads it, both from the tick and from the call below. It
        // isn't checked for null, so the season's start countdown must exist by now.
        timer = windowModel()->season->GetStartTimer();
        Hear(timer->tickSignal, &SeasonPassUpcomingWindow::DrawTimer);
        // When the countdown ends the season has begun, and an upcoming notice would be out of
        // date.
        Hear(timer->triggerSignal, &SeasonPassUpcomingWindow::Close);
        SeasonPassInfoWindow::DrawContent();
        // Draws the time at once; otherwise the view would stay unfilled until the first tick.
        DrawTimer();
    }

private:
    void DrawTimer() {
        timerView->DrawView(Translate("ui_season_upcoming_timer_descr"), timer->GetTimeUSFormat(), true);
    }

    Ref<BaseTimer> timer;
    VIEW(SeasonPassUpcomingWindow)
};
PARTS(SeasonPassUpcomingWindow, SeasonPassInfoWindow, timerView)
WINDOW(SeasonPassUpcomingWindow, "season_pass_upcoming", "SeasonPass/SeasonPassUpcomingWindow")
}  // namespace
