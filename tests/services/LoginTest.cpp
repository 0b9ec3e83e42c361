#include <filesystem>
#include <gtest/gtest.h>
#include "../engine/Peer.h"
#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "net/IDataAccessLayer.h"
#include "net/Network.h"
#include "services/login/IAuthService.h"
#include "services/login/LoginHandler.h"
#include "services/login/LoginRequestParams.h"

namespace {
struct Connection : Object, IDataAccessLayer {
    bool CheckInternetReachability() const override { return reachable; }
    void InitSocketClient() override {}
    Task<> Connect() override { co_return; }
    void Disconnect() override {}
    bool connected() const override { return true; }
    void SendCommand(AbstractCommand*) override {}
    Signal<>& disconnectSignal() override { return lost; }
    void Initialize() override {}
    bool initialized() const override { return true; }
    Signal<> lost;
    bool reachable = true;
};

// Hands out a Facebook token, or nothing when signedIn is false, as if the player had no account
// there.
struct Service : Object, IAuthService {
    bool isAuthorized() const override { return true; }
    bool isPlatformSupported() const override { return true; }
    Task<std::optional<AuthServiceResponse>> SignIn(bool, bool) override {
        co_return signedIn ? std::optional(AuthServiceResponse{"facebook", "t"}) : std::nullopt;
    }
    void SignOut() override {}
    bool signedIn = true;
};

struct Server : Object, IHttpClient {
    // Adds "uri key=value ...;" to heard, leaving out the device id and the language, which differ
    // between machines. Answers are used up from the front, and a request beyond the last one
    // throws at at(0), so one login too many shows up as a failure.
    Task<std::string> PostAsync(std::string uri, Params form) override {
        heard += uri;
        for (auto& [key, value] : form)
            if (key != "deviceId" && key != "language") heard += " " + key + "=" + value;
        heard += ";";
        std::string answer = answers.at(0);
        answers.erase(answers.begin());
        co_return answer;
    }
    Task<std::string> GetAsync(std::string, Params) override { co_return ""; }
    std::string heard;
    std::vector<std::string> answers;
};

const std::string welcome =
    R"({"data":{"id":"1","token":"s","isFirstSession":1,"language":"en","linkedServices":[{"name":"facebook"}],"alternativeWorld":null}})";
const std::string refused = R"({"error":{"message":"no","statusCode":401}})";

struct LoginTest : testing::Test {
    // Must stay above server and connection: members are set up in this order, and the count has
    // to be taken before those two exist.
    const int alive = Object::ReportAlive();  // what tests before this one keep
    std::string folder = std::filesystem::temp_directory_path() / ("larkfield-login-" + std::to_string(getpid()));
    std::string before = Device::persistentFolder();
    Ref<Server> server = New<Server>();
    Ref<Connection> connection = New<Connection>();
    void SetUp() override {
        Device::SetPersistentFolder(folder);
        Api::httpClient = server;
        Api::url = "";
        Api::SetToken("");
        logHook = [](LogKind, const std::string&) {};
    }
    void TearDown() override {
        Device::SetPersistentFolder(before);
        std::filesystem::remove_all(folder);
        Api::httpClient = nullptr;
        Api::SetToken("");
        logHook = nullptr;
        // Api has let go of the client above; dropping these last two references frees both
        // objects before the count is compared.
        server = nullptr;
        connection = nullptr;
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
    // Terms accepted and personalized ads refused, which is the termsAndPrivacyConfirmed=1
    // personalisedAds=0 in every expected request. A failure comes back as its message, so both
    // ends can be compared as text.
    std::string Login(LoginHandler* handler) {
        auto task = handler->Login({true, false});
        try {
            return "welcome " + task.await_resume().id;
        } catch (const std::exception& failure) {
            return failure.what();
        }
    }
};

TEST_F(LoginTest, WhatIsSentAndAnswered) {
    // One login: whether the auth service signs in, the server's replies in order, the requests
    // expected, the result, and the auth type stored afterwards. A refusal with a service token
    // leads to a second request without it, and if that one is refused too the message changes.
    // Without a service there is no second try. The stored type turns to "facebook" when the
    // request that carried the token succeeds; otherwise "old" stays.
    struct Case {
        bool service;
        std::vector<std::string> answers;
        const char* heard;
        const char* end;
        const char* kept;
    };
    for (
        const Case& c : std::vector<Case>{
            {false, {welcome}, "login termsAndPrivacyConfirmed=1 personalisedAds=0;", "welcome 1", "old"},
            {true,
             {welcome},
             "login termsAndPrivacyConfirmed=1 personalisedAds=0 authType=facebook authToken=t;",
             "welcome 1",
             "facebook"},
            {false, {refused}, "login termsAndPrivacyConfirmed=1 personalisedAds=0;", "Login error. no", "old"},
            {true,
             {refused, welcome},
             "login termsAndPrivacyConfirmed=1 personalisedAds=0 authType=facebook authToken=t;login termsAndPrivacyConfirmed=1 personalisedAds=0;",
             "welcome 1",
             "old"},
            {true,
             {refused, refused},
             "login termsAndPrivacyConfirmed=1 personalisedAds=0 authType=facebook authToken=t;login termsAndPrivacyConfirmed=1 personalisedAds=0;",
             "Second login attempt error. no",
             "old"}}) {
        // A welcome leaves its token "s" in Api, and the next row's request would carry it.
        Api::SetToken("");
        Preferences::SetText(AuthStorageDataKey::AuthType, "old");
        server->heard.clear();
        server->answers = c.answers;
        auto handler = New<LoginHandler>(connection);
        auto service = New<Service>();
        service->signedIn = c.service;
        handler->authServices.push_back(service);
        EXPECT_FALSE(handler->isFirstSession());
        EXPECT_EQ(Login(handler), c.end);
        EXPECT_EQ(server->heard, c.heard);
        EXPECT_EQ(Preferences::GetText(AuthStorageDataKey::AuthType), c.kept);
        EXPECT_EQ(handler->isFirstSession(), std::string(c.end) == "welcome 1");
    }
    // Without a network the login ends with its own message.
    connection->reachable = false;
    EXPECT_EQ(Login(New<LoginHandler>(connection)), "No network access");
}

TEST_F(LoginTest, AnotherUserOnce) {
    auto handler = New<LoginHandler>(connection);
    server->answers = {welcome, welcome, welcome};
    // The chosen user id goes out with one login. The next one sends the token "s" from the first
    // welcome in its place, so the id must have been used up.
    Preferences::SetInt(ChangeUserStorageKey::CHANGE_USER_ID, 7);
    Login(handler);
    EXPECT_TRUE(server->heard.ends_with("personalisedAds=0 userId=7;")) << server->heard;
    Login(handler);
    EXPECT_TRUE(server->heard.ends_with("personalisedAds=0 token=s;")) << server->heard;
    // -1 stands for no chosen user, and a login must leave it as it is.
    Preferences::SetInt(ChangeUserStorageKey::CHANGE_USER_ID, -1);
    Login(handler);
    EXPECT_EQ(Preferences::GetInt(ChangeUserStorageKey::CHANGE_USER_ID), -1);
    const std::string id = LoginHandler::GetLocalUniqueDeviceId();
    // 36 is the length of a UUID in text: 32 hex digits and 4 hyphens. The second call must give
    // the same id and not make a new one.
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(LoginHandler::GetLocalUniqueDeviceId(), id);
}
}  // namespace
