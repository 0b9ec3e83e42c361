/*
 * Opens windows, alerts, dialogs and notices on three screen sizes, saves a picture of each and
 * checks its layout. Show goes through the sets of words: for each it builds a fresh WindowStage,
 * puts the words into the translations, lets the given function open something, then takes the
 * picture and checks it. The fixed windows of Alerts bring their own texts and share one stage, so
 * that stage is cleared after each of them. A broken layout fails the test; the look itself is
 * judged by whoever opens the pictures.
 */
#include <gtest/gtest.h>
#include "app/base/Translator.h"
#include "data/quests/Dialogs.h"
#include "engine/graphics/Theme.h"
#include "features/quests/story/DialogLoader.h"
#include "services/rate/RateAppHandler.h"
#include "services/rate/RateAppWindow.h"
#include "tests/data/SmallLibrary.h"
#include "tests/ui/WindowStage.h"
#include "ui/hints/NotificationService.h"
#include "ui/images/ImageLoader.h"
#include "ui/windows/WindowModels.h"

// Every window of the framework on three screens, in three lengths and scripts: open build/windows/*.png after a
// change.
namespace {
// Holds pointers to string literals, so the table can be constexpr and a copy of an entry stays
// valid for the whole run.
struct Words {
    const char *name, *title, *message, *yes, *no;
};
// The name goes into the picture's file name, so two entries must not share one. Thai puts no
// spaces between words, which makes wrapping a line harder than in the German entry.
constexpr Words words[] = {
    {"short", "Sell it?", "You get 450 coins.", "Sell", "Keep"},
    {"long", "Die alte Windmühle am Mühlbach wirklich verkaufen?",
     "Du bekommst 450 Münzen zurück. Was gerade gemahlen wird, geht verloren, und die Müllerin zieht zu ihrer Schwester in das Dorf hinter den Hügeln. "
     "Die Lagerhalle bleibt stehen, bis jemand sie abreißt.",
     "Endgültig verkaufen", "Lieber doch behalten"},
    {"thai", "ขายโรงสีเก่าหรือไม่", "คุณจะได้รับเงินคืน 450 เหรียญ สิ่งที่กำลังบดอยู่ข้างในจะหายไป แล้วจะไม่มีแป้งสำหรับขนมปัง", "ขายโรงสี",
     "เก็บไว้"},
};

class Question : public Object, public IConfirmData {
public:
    explicit Question(const Words& words) : words(words) {}
    std::string descriptionText() const override { return words.message; }
    std::string confirmButtonDescription() const override { return words.yes; }
    std::string cancelButtonDescription() const override { return words.no; }
    void ConfirmAction() override {}
    void CancelAction() override {}
    Words words;
};

class Letter : public Object, public IInfoWindowData {
public:
    explicit Letter(std::string type) : type(std::move(type)) {}
    // Info windows take aliases, not texts: both keys get their words from Show just before the
    // window opens.
    std::string headerAlias() const override { return "gallery_title"; }
    std::string messageAlias() const override { return "gallery_message"; }
    std::string windowType() const override { return type; }
    std::string type;
};

struct WindowGalleryTest : testing::TestWithParam<Vec2> {
    void Show(const std::string& name, const std::function<void(WindowStage&, const Words&)>& open) {
        for (const Words& one : words) {
            SCOPED_TRACE(name + " " + one.name);
            // The stage comes before the two translations, because its constructor reads the
            // English texts again.
            WindowStage stage(GetParam(), true);
            Translator::translations["gallery_title"] = one.title;
            Translator::translations["gallery_message"] = one.message;
            open(stage, one);
            // For "confirm" with "short" on the first screen this writes
            // build/windows/confirm-short-1280.png. It also lets 0.75 seconds pass, so the check
            // below sees the window after its opening.
            stage.Picture(name + "-" + one.name);
            stage.ExpectTidy();
        }
    }
};
}  // namespace

TEST_P(WindowGalleryTest, Confirm) {
    Show("confirm", [](WindowStage& stage, const Words& words) { stage.ui->ShowConfirmWindow(New<Question>(words)); });
}
TEST_P(WindowGalleryTest, Info) {
    for (const char* type : {"info", "info_v2", "simple_info"})
        Show(type, [&](WindowStage& stage, const Words&) { stage.ui->ShowInfoWindow(New<Letter>(type)); });
}
TEST_P(WindowGalleryTest, ComingSoon) {
    Show("coming-soon", [](WindowStage& stage, const Words& words) {
        stage.ui->ShowWindow(New<ComingSoonWindowModel>(words.message, ""));
    });
}
TEST_P(WindowGalleryTest, Alerts) {
    Show("alert", [](WindowStage& stage, const Words& words) { stage.ui->ShowSystemAlert(words.message); });
    // One stage serves the whole list below, and the functions in it hold a reference to it.
    WindowStage stage(GetParam(), true);
    const std::pair<const char*, std::function<void()>> windows[] = {
        {"rate", [&] { stage.ui->ShowWindow(New<RateAppWindowModel>(New<RateAppHandler>())); }},
        {"disconnect", [&] { stage.ui->ShowWindow(New<DisconnectWindowModel>()); }},
        {"not-connected", [&] { stage.ui->ShowNotConnectedWindow(); }},
        {"maintenance", [&] { stage.ui->ShowMaintenanceWindow(); }},
        {"maintenance-personal", [&] { stage.ui->ShowMaintenancePersonalWindow("maintenance_message", 3725); }},
        {"banned", [&] { stage.ui->ShowBannedAccountWindow(); }},
        {"escape", [&] { stage.ui->ShowEscapeWindow(); }},
    };
    for (auto& [name, open] : windows) {
        SCOPED_TRACE(name);
        open();
        stage.Picture(name);
        stage.ExpectTidy();
        // An entry may open either an alert or a window, so both are closed, and the frames give
        // them time to leave before the next picture.
        stage.alerts->HideAlert();
        stage.ui->CloseAllWindows();
        stage.Frames(0.4f);
    }
}

TEST_P(WindowGalleryTest, Dialog) {
    // Stands outside the function because the model gets a pointer to it, and the picture is taken
    // after that function has returned.
    DialogData story;
    Show("dialog", [&](WindowStage& stage, const Words&) {
        // Has to follow the stage, whose constructor loads the small library without this actor.
        LoadSmallLibrary(
            R"({"actors":[{"id":1,"name_alias":"ui_window_header_gifts","emotions_file_ids":{"happy":0}}]})");
        SlideData slide;
        slide.text_alias = "gallery_message";
        slide.active_slot = 1;
        slide.slots = {{1, 1, "happy"}, {2, 1, "happy"}, {3, 1, "happy"}};
        story.slides = {slide, slide};
        stage.ui->ShowDialog(New<DialogWindowModel>(&story, New<DialogModelDummy>()));
        for (auto* loader : stage.canvas->GetAllBelow<DialogLoader>()) {
            const char* faces[] = {"🧑‍🌾", "👩‍🌾", "👵", "🐕"};
            // The slide numbers its slots from 1, so the loop runs from 1 to 3 and takes the faces
            // with the same index.
            for (size_t i = 1; i < 4; ++i) loader->dialogSlots[i]->SetImage(EmojiSprite(faces[i]));
        }
    });
}
TEST_P(WindowGalleryTest, Notifications) {
    Show("notifications", [](WindowStage& stage, const Words& words) {
        for (const char* picture : {"1", "2", "3"}) {
            auto card = New<GameNotificationModel>();
            card->notificationText = words.title;
            // The second card goes without its action button, so one picture shows both kinds.
            card->actionButtonVisible = *picture != '2';
            stage.ui->ShowGameNotification(card);
        }
        stage.ui->ShowErrorNotification(words.title, Vec2{GetParam().x / 3, 30});
        auto gain = New<NotificationWithIconAndValueModel>();
        gain->Message = words.yes;
        gain->ValueText = "+12";
        gain->Color = NotificationService::NOTIFICATION_GREEN_COLOR;
        gain->InterfacePoint = Vec2{40, 110};
        stage.ui->ShowNotificationWithParameters(gain);
    });
}

// The width alone names the test, and Picture puts it into the file name, too. A new screen
// therefore needs a width of its own: a second 1280 would clash with the first in both places.
INSTANTIATE_TEST_SUITE_P(Screens, WindowGalleryTest,
                         testing::Values(Vec2{1280, 720}, Vec2{2340, 1080}, Vec2{1024, 768}),
                         [](auto& info) { return std::to_string(static_cast<int>(info.param.x)); });
