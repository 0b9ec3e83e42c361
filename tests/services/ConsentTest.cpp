/*
 * Checks both ways of asking for consent: the game's own window, driven by taps on a stage, and
 * the platform's notice, replaced here by an object whose listener the test calls by hand. In
 * both, RequestConsent returns a task, and the tests check when it finishes as well as what it
 * answers.
 */
#include <gtest/gtest.h>
#include "app/base/LocalSetting.h"
#include "engine/platform/Preferences.h"
#include "services/consent/AppPolicyHandler.h"
#include "services/consent/CmpHandler.h"
#include "tests/ui/WindowStage.h"

TEST(Consent, IsAskedOnce) {
    // An answer stored earlier would finish the request at once and no window would open.
    Preferences::Remove(AppPolicyHandler::PrivacyConsentReceivedKey);
    WindowStage stage({1280, 720}, true);
    auto handler = New<AppPolicyHandler>(stage.alerts);
    {
        auto asked = handler->RequestConsent();
        stage.Frames(0.5f);
        EXPECT_FALSE(asked.done());
        stage.Picture("consent");
        // This tap switches personalized ads off, so the result below must say false for them.
        EXPECT_TRUE(stage.Tap("Show me ads that suit me"));
        EXPECT_TRUE(stage.Tap("Agree"));
        stage.Frames(0.5f);
        ASSERT_TRUE(asked.done());
        const auto result = asked.await_resume();
        EXPECT_FALSE(result.AlreadyAccepted() || result.IsPersonalizedAdsConfirmed);
        EXPECT_FALSE(stage.See("Agree")) << "the window is gone";
    }
    // No frames run here: the stored answer has to finish the task within the call, and the
    // refusal of ads has to come back with it.
    auto again = handler->RequestConsent();
    ASSERT_TRUE(again.done());
    const auto result = again.await_resume();
    EXPECT_TRUE(result.AlreadyAccepted());
    EXPECT_FALSE(result.IsPersonalizedAdsConfirmed);
    // The flag is static and outlives this test, so it is set back for those that follow.
    AppPolicyHandler::IsPersonalizedAdsConfirmed = true;
}

namespace {
struct Notice : Object, ICmpNotice {
    explicit Notice(bool needed) : needed(needed) {}
    void Initialize(Listener* value) override { listener = value; }
    bool Show() override { return needed; }
    bool isSubjectToGDPR() const override { return needed; }
    bool needed;
    Listener* listener = nullptr;
};
}  // namespace

TEST(Consent, NoticeAnswersWhenItMay) {
    for (bool needed : {true, false}) {
        Ref<Notice> notice = New<Notice>(needed);
        ICmpNotice::platform = [&](const std::string&, bool) { return notice; };
        auto handler = New<CmpHandler>("key");
        auto asked = handler->RequestConsent();
        EXPECT_FALSE(handler->IsSettingsAvailable());
        notice->listener->OnReadyOnSuccess();
        EXPECT_EQ(asked.done(), !needed);
        // Where no notice was needed the task is already done, and this late consent must leave
        // its answer true.
        notice->listener->OnConsentGiven();
        EXPECT_TRUE(asked.await_resume());
        EXPECT_EQ(handler->IsSettingsAvailable(), needed);

        auto failed = handler->RequestConsent();
        notice->listener->OnReadyOnError("no service");
        EXPECT_FALSE(failed.await_resume());
        EXPECT_FALSE(handler->IsSettingsAvailable());
    }
    ICmpNotice::platform = nullptr;
}
