/*
 * Runs sign-in, support and consent with scripted kits in place of the device's own. Each scripted
 * kit notes what it is asked and answers as the test has set it, either at once or when the test
 * calls back. Some tests call the auth services directly, while others open the whole game, press
 * its buttons and look at the texts on screen. The kits are handed out through static platform
 * factories, which have to be cleared after each test.
 */
#include "app/base/Translator.h"
#include "app/shell/UserData.h"
#include "engine/core/Time.h"
#include "services/consent/CmpHandler.h"
#include "services/login/AppleAuthService.h"
#include "services/login/FacebookAuthService.h"
#include "services/login/LoginHandler.h"
#include "services/support/SupportKit.h"
#include "tests/app/WholeGame.h"

namespace {
// Stands in for the Facebook kit. What it holds decides its answers: a limitedToken also makes it
// report that limited login is needed, and starts decides whether Initialize succeeds.
struct ScriptedSignIn : SignInKit {
    bool isInitialized() const override { return initialized; }
    bool isLoggedIn() const override { return token || limitedToken; }
    bool needsLimitedLoginWithoutTracking() const override { return limitedToken.has_value(); }
    std::optional<AccessToken> accessToken() const override { return token; }
    std::optional<std::string> authenticationToken() const override { return limitedToken; }
    Task<> Initialize() override {
        initialized = starts;
        co_return;
    }
    // Plays the whole login screen within one call: the game is reported hidden, the time scale is
    // noted, and the game is reported shown again. A token is stored when the outcome is neither
    // cancelled nor an error, and INT64_MAX keeps it from expiring.
    Task<Outcome> LogIn(std::vector<std::string>, Mode) override {
        ++screens;
        gameShownSignal.Invoke(false);
        scaleBehindScreen = Time::timeScale;
        gameShownSignal.Invoke(true);
        if (!outcome.cancelled && outcome.error.empty()) token = AccessToken{"sample", INT64_MAX};
        co_return outcome;
    }

    bool starts = true, initialized = false;
    std::optional<AccessToken> token;
    std::optional<std::string> limitedToken;
    Outcome outcome;
    int screens = 0;
    float scaleBehindScreen = 1;
};

// Both requests just note their id, so the task stays open until the test sends a payload for that
// id.
struct ScriptedApple : AppleAuthKit {
    void Initialize() override {}
    void SignIn(uint32_t requestId) override { waiting = requestId; }
    void GetCredentialState(uint32_t requestId, const std::string&) override { waiting = requestId; }

    uint32_t waiting = 0;
};

struct ScriptedSupport : SupportKit {
    void Install(const std::string&, const std::string&) override { heard += "install "; }
    // The count is sent before this call returns, so whoever asks must already be listening to
    // eventSignal.
    void RequestUnreadMessageCount(bool) override {
        heard += "ask ";
        Value data;
        data["count"] = unread;
        eventSignal.Invoke("receivedUnreadMessageCount", data);
    }
    void ShowConversation() override { heard += "conversation "; }
    void ShowFaqs() override { heard += "questions "; }

    std::string heard;
    int unread = 0;
};

struct ScriptedNotice : Object, ICmpNotice {
    // Reports ready from inside Initialize, so the caller must be able to take the answer before
    // this call has returned.
    void Initialize(Listener* value) override {
        listener = value;
        listener->OnReadyOnSuccess();
    }
    bool Show() override { return true; }
    bool isSubjectToGDPR() const override { return true; }

    Listener* listener = nullptr;
};

class KitsTest : public WholeGame {
protected:
    // The kit lasts as long as the game holds it.
    template<class Scripted, class Base>
    static void Plug(Weak<Scripted>& made) {
        Base::platform = [&made](auto&&...) {
            auto kit = New<Scripted>();
            made = kit;
            return kit;
        };
    }
    void TearDown() override {
        LoginHandler::RemoveLastLoginAuthType(AuthType::FACEBOOK);
        SignInKit::platform = nullptr;
        AppleAuthKit::platform = nullptr;
        SupportKit::platform = nullptr;
        ICmpNotice::platform = nullptr;
        WholeGame::TearDown();
    }

    void OpenSettings() {
        Do("tap fastAccessDropDown");
        Do("wait 0.6");
        Do("tap settingsButton");
        Do("wait 0.6");
    }
    // Turns a sign-in task into one comparable text: "waits" while unfinished, "none" for an empty
    // answer, type and token for a sign-in, or the message of what was thrown.
    static std::string Told(Task<std::optional<AuthServiceResponse>> task) {
        if (!task.done()) return "waits";
        try {
            const auto answer = task.await_resume();
            return answer ? answer->authType + " " + answer->token : "none";
        } catch (const std::exception& fault) {
            return fault.what();
        }
    }

    Weak<ScriptedSignIn> signIn;
    Weak<ScriptedApple> apple;
    Weak<ScriptedSupport> support;
    Weak<ScriptedNotice> notice;
};
}  // namespace

TEST_F(KitsTest, FacebookAnswersByWhatItsKitHolds) {
    Open();
    Do("ready");
    // Expiry is counted in seconds. A token that ends at now + 1 still holds, while one that ends
    // exactly at now is already over.
    const int64_t now = Time::utcMilliseconds() / 1000;
    // {"exp":4102444800,"n":"?>"} and {"exp":1000}
    const std::string lasting = "head.eyJleHAiOjQxMDI0NDQ4MDAsIm4iOiI_PiJ9.seal", over = "head.eyJleHAiOjEwMDB9.seal";
    // Force opens the login screen when no valid token is held: "valid" is forced too, yet shows 0
    // screens. A cancelled or failed screen gives "none", while a kit that won't start throws. A
    // limited token is judged by the exp in its middle part, written in the URL form of Base64
    // (note the underscore in the lasting one), and one that can't be read counts as none.
    const struct {
        const char* name;
        std::function<void(ScriptedSignIn&)> prepare;
        bool force;
        std::string answer;
        int screens;
    } cases[] = {
        {"nobody", [](auto&) {}, false, "none", 0},
        {"valid", [&](auto& kit) { kit.token = {"held", now + 1}; }, true, "facebook held", 0},
        {"expired", [&](auto& kit) { kit.token = {"held", now}; }, false, "none", 0},
        {"expired, asked anew", [&](auto& kit) { kit.token = {"held", now}; }, true, "facebook sample", 1},
        {"cancelled", [](auto& kit) { kit.outcome.cancelled = true; }, true, "none", 1},
        {"failed", [](auto& kit) { kit.outcome.error = "no"; }, true, "none", 1},
        {"no start", [](auto& kit) { kit.starts = false; }, false, "Unable to initialize Facebook SDK", 0},
        {"limited", [&](auto& kit) { kit.limitedToken = lasting; }, false, "facebook " + lasting, 0},
        {"limited, expired", [&](auto& kit) { kit.limitedToken = over; }, false, "none", 0},
        {"limited, garbled", [](auto& kit) { kit.limitedToken = "a.bcdef"; }, false, "none", 0},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        auto kit = New<ScriptedSignIn>();
        one.prepare(*kit.get());
        EXPECT_EQ(Told(New<FacebookAuthService>(kit.get())->SignIn(one.force, false)), one.answer);
        EXPECT_EQ(kit->screens, one.screens);
        // Time has to stand still while the screen covers the game, so the scale noted there is 0;
        // without a screen the field keeps its initial 1. The next check makes sure time runs
        // again afterwards.
        EXPECT_EQ(kit->scaleBehindScreen, one.screens ? 0 : 1);
        EXPECT_EQ(Time::timeScale, 1);
    }
}

TEST_F(KitsTest, AppleKeepsItsUserOnlyWhileTheDeviceVouchesForHim) {
    Plug<ScriptedApple, AppleAuthKit>(apple);
    // Forced rows ask for new credentials, the others ask about the stored user. Of the states, 1
    // signs in, 0 and 2 forget the user, and 3 gives no sign-in but keeps the stored id. An error
    // or a broken payload forgets him as well. The last row must be one that leaves nobody stored,
    // as the check after the loop relies on it.
    const struct {
        bool force;
        const char *payload, *answer, *kept;
    } cases[] = {
        {true, R"({"credentials":{"identityToken":"token","user":"new"}})", "apple token", "new"},
        {true, "{}", "Unable to get Apple Credentials", ""},
        {true, R"({"error":{"code":1001,"localizedDescription":"cancelled"}})", "none", ""},
        {true, "{\"cred", "none", ""},
        {false, R"({"credentialState":1})", "apple old", "old"},
        {false, R"({"credentialState":0})", "none", ""},
        {false, R"({"credentialState":2})", "none", ""},
        {false, R"({"credentialState":3})", "none", "old"},
        {false, R"({"error":{"code":1}})", "none", ""},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.payload);
        Preferences::SetText("apple_user_id", "old");
        auto service = New<AppleAuthService>();
        auto task = service->SignIn(one.force, true);
        EXPECT_FALSE(task.done());
        AppleAuthPlugin::NativeMessageHandlerCallback(apple->waiting, one.payload);
        EXPECT_EQ(Told(std::move(task)), one.answer);
        EXPECT_EQ(Preferences::GetText("apple_user_id"), one.kept);
    }
    EXPECT_EQ(Told(New<AppleAuthService>()->SignIn(false, true)), "none") << "nobody is stored, so nothing is asked";
}

TEST_F(KitsTest, AFailedSignInIsToldAndCanBeTriedAgain) {
    Plug<ScriptedSignIn, SignInKit>(signIn);
    Plug<ScriptedApple, AppleAuthKit>(apple);
    Open();
    Do("ready");
    OpenSettings();
    Keep("settings-with-apple");
    Do("tap signInWithAppleButton");
    // Apple's request is still open, so this second button has to bring up the text that asks the
    // player to wait.
    Do("tap facebookButton");
    Do("see \"" + Translate("ui_button_wait") + "\"");
    AppleAuthPlugin::NativeMessageHandlerCallback(apple->waiting, "{}");
    Do("see \"" + Translate("ui_error_apple_login_failed") + "\"");

    signIn->outcome.error = "no";
    Do("tap facebookButton");
    Do("see \"" + Translate("ui_error_facebook_login_failed") + "\"");
    // Clearing the error lets the same button succeed, which shows that the failure before it left
    // nothing blocked.
    signIn->outcome = {};
    Do("tap facebookButton");
    Do("see \"Saved farm\"");
}

TEST_F(KitsTest, TheBadgeOfAnUnreadAnswerLeadsToIt) {
    Plug<ScriptedSupport, SupportKit>(support);
    Open();
    Do("ready");
    support->unread = 2;
    // The first question about unread answers falls between 290 and 305 seconds: the log holds
    // just the install here and one "ask" after 15 more.
    Do("wait 290");
    EXPECT_EQ(support->heard, "install ");
    Do("wait 15");
    EXPECT_EQ(support->heard, "install ask ");
    Do("dismiss");
    OpenSettings();
    Keep("unread-answer");
    // The first tap leads to the conversation and the second to the questions, although the kit's
    // own count still stands at 2.
    Do("tap supportButton");
    Do("tap supportButton");
    EXPECT_EQ(support->heard, "install ask ask conversation questions ");

    support->heard.clear();
    Do("cut");
    // 400 seconds is longer than the wait before the first question, so the silence is due to the
    // cut line and not to a timer that has yet to run out.
    Do("wait 400");
    EXPECT_EQ(support->heard, "") << "nothing is asked without a line";
}

TEST_F(KitsTest, TheStartWaitsForTheDevicesConsentNotice) {
    Plug<ScriptedNotice, ICmpNotice>(notice);
    Open();
    Do("wait 3");
    ASSERT_TRUE(notice);
    // The notice has reported ready and is showing, so three seconds in the game must still be
    // held back; the consent below lets it go on.
    EXPECT_FALSE(Script::isReady());
    notice->listener->OnConsentGiven();
    Do("ready");
}
