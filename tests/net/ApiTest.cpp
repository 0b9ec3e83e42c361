/*
 * Sends real requests to a small server on this machine and checks what it hears, what the caller
 * gets and what the log shows. Echo keeps the last request and answers them all alike; the tests
 * change its answer and status between calls. Replies arrive while the engine is stepped, so tests
 * wait through Wait or Until and don't read results straight away. The token, the client and the
 * external logger's state are global, which is why the fixture resets the first two and the test
 * that silences the logger comes last.
 */
#include <gtest/gtest.h>
#include "../engine/Peer.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/Web.h"
#include "foundation/Ticker.h"
#include "net/Api.h"
#include "net/ExternalLogger.h"
#include "net/ProlongSessionHandler.h"
#include "net/SocketConnectionFacade.h"

namespace {
struct ApiTest : testing::Test {
    const int alive = Object::ReportAlive();  // what tests before this one keep
    std::string log;
    void SetUp() override {
        Ticker::Init();
        Api::SetToken("");
        logHook = [this](LogKind, const std::string& text) { log += text; };
    }
    // The order matters: the engine and the web layer stop first, then one more run of the
    // executor clears work still queued for the main thread, which could otherwise hold objects
    // into the count. The hook stays until then, as late work may still log.
    void TearDown() override {
        Api::SetToken("");
        Api::httpClient = nullptr;
        Engine::Stop();
        Web::Shutdown();
        MainThreadExecutor::RunFrame();
        logHook = nullptr;
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
    // Steps until the task is done and then takes its result; a failure inside the task is thrown
    // here, which the EXPECT_THROW checks rely on.
    template<class T>
    T Wait(Task<T> task) {
        EXPECT_TRUE(Until([&] { return task.done(); }));
        return task.await_resume();
    }
    bool Logged(const std::string& text) const { return log.find(text) != std::string::npos; }
};

// A server that keeps what it hears and gives one answer to all.
struct Echo {
    std::string answer = "{}", status = "200 OK";
    std::string heard;
    std::atomic<int> count = 0;
    // Declared last so that it is built after the members its handler uses and destroyed before
    // them. The request is stored before the answer goes out, so a test that has its reply can
    // read heard. An empty answer writes nothing, which the client sees as a failed request.
    Peer peer{[this](Peer::Socket& socket) {
        heard = Peer::Read(socket);
        ++count;
        if (!answer.empty())
            Peer::Write(socket, "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " +
                                    std::to_string(answer.size()) + "\r\n\r\n" + answer);
    }};
};

TEST_F(ApiTest, RequestsCarryTheSession) {
    Echo server;
    Api::Init(server.peer.url("http") + "/api/");
    // The token appears twice, once deep in a list, to show that the log masks it at any depth
    // while the caller still receives the real one.
    server.answer = R"({"data":{"token":"the-session","x":[{"token": "other"}]}})";
    Wait(Api::Get<Value>("users/suggest-friends"));
    EXPECT_TRUE(server.heard.starts_with("GET /api/users/suggest-friends HTTP/1.1\r\n")) << server.heard;
    EXPECT_NE(server.heard.find("User-Agent: Larkfield/"), std::string::npos);
    // The space and the ampersand must be encoded; a bare & would end the token and begin another
    // parameter.
    Api::SetToken("a b&");
    Wait(Api::Get<Value>("news", {{"type", "x y"}}));
    EXPECT_TRUE(server.heard.starts_with("GET /api/news?type=x+y&token=a+b%26 HTTP/1.1\r\n")) << server.heard;
    Api::SetToken("the-session");
    auto reply = Wait(Api::Post<Value>("login", {{"deviceId", "7"}, {"authToken", "secret"}}));
    EXPECT_TRUE(server.heard.ends_with("\r\n\r\ndeviceId=7&authToken=secret&token=the-session")) << server.heard;
    EXPECT_EQ(*reply.data.Find("token")->As<std::string>(), "the-session");
    EXPECT_TRUE(Logged("[api] >> login, params: deviceId: 7") &&
                Logged(R"([api] << login, response: {"data":{"token":"***","x":[{"token": "***"}]}})"))
        << log;
    // Neither the session, the password parameter nor the nested token may reach the log in clear.
    EXPECT_FALSE(Logged("the-session") || Logged("secret") || Logged("other"));
}

TEST_F(ApiTest, FailuresComeInOneForm) {
    Echo server;
    Api::Init(server.peer.url("http") + "/");
    // An empty message stands for success. An error in the body counts under status 200 with its
    // own code, but under 500 the HTTP status and its text win over the body. 299 passes like 200,
    // a status without a name is shown as its number, and a request without any reply has code 0.
    struct Case {
        const char* status;
        const char* answer;
        int code;
        const char* message;
    };
    for (const Case& c :
         std::vector<Case>{{"200 OK", R"({"data":5})", 0, ""},
                           {"200 OK", R"({"error":{"message":"closed","statusCode":7}})", 7, "closed"},
                           {"500 Oops", R"({"error":{"message":"lost"}})", 500,
                            "Server responded with error status code: InternalServerError"},
                           {"404 Not Found", "<html>", 404, "Server responded with error status code: NotFound"},
                           {"299 Fine", "{}", 0, ""},
                           {"799 What", "{}", 799, "Server responded with error status code: 799"},
                           {"200 OK", "", 0, "http request failed. Message:"}}) {
        server.status = c.status;
        server.answer = c.answer;
        auto reply = Wait(Api::Post<int>("x"));
        EXPECT_EQ(reply.error.has_value(), *c.message != 0) << c.status;
        if (!reply.error) continue;
        EXPECT_EQ(reply.error->statusCode, c.code);
        EXPECT_TRUE(reply.error->message.starts_with(c.message)) << reply.error->ToString();
    }
    server.status = "200 OK";
    // A good status with a body that isn't JSON is a fault of the data and is thrown, not returned
    // as an error.
    server.answer = "<html>";
    EXPECT_THROW(Wait(Api::Post<int>("x")), DataError);
    server.status = "404 Not Found";
    // Asked for the raw form, Get goes by the body and not by the 404: a page that can't be parsed
    // throws, and a proper error keeps its own code 4.
    EXPECT_THROW(Wait(Api::Get<RawApiResponseData<int>>("x")), DataError);
    server.answer = R"({"error":{"message":"gone","statusCode":4}})";
    EXPECT_EQ(Wait(Api::Get<RawApiResponseData<int>>("x")).error->statusCode, 4);
    Api::Init("http://127.0.0.1:1/");
    // With nobody listening, Post returns an error with code 0, whereas Get throws.
    EXPECT_EQ(Wait(Api::Post<int>("x")).error->statusCode, 0);
    EXPECT_THROW(Wait(Api::Get<Value>("x")), std::runtime_error);
    struct Slow : Object, IHttpClient {
        Task<std::string> PostAsync(std::string, Params) override {
            throw std::runtime_error("timed out");
            // Never reached, but it makes this function a coroutine, so the exception is kept in
            // the task and doesn't fly out of the call itself.
            co_return "";
        }
        Task<std::string> GetAsync(std::string, Params) override { co_return ""; }
    };
    Api::httpClient = New<Slow>();
    EXPECT_EQ(Wait(Api::Post<int>("x")).error->message, "Check your internet connection or date and time settings");
    EXPECT_TRUE(Logged("[api] http request error. timed out"));
    log.clear();
    int attempts = 0;
    // GetAsync above gives an empty text that can't be parsed, so all three attempts fail and the
    // last failure reaches the caller.
    EXPECT_THROW(Wait(RetryFuncUtils::Retry<int>(
                     [&] {
                         ++attempts;
                         return Api::Get<int>("x");
                     },
                     3)),
                 DataError);
    EXPECT_EQ(attempts, 3);
    EXPECT_TRUE(Logged("Network Retry connect 2") && !Logged("connect 1"));
}

TEST_F(ApiTest, TheSessionIsProlonged) {
    Echo server;
    Api::Init(server.peer.url("http") + "/");
    auto channel = New<SocketConnectionFacade>("ws://127.0.0.1:1/");
    auto handler = New<ProlongSessionHandler>(channel);
    handler->Init();
    // A second Init must not start a second timer; the single request counted below would
    // otherwise be two.
    handler->Init();
    auto seconds = [](int count) {
        while (count--)
            for (int i = 0; i < 4; ++i) Engine::Step(0.25f);
    };
    // The request is due every 120 seconds: none after 119, one after 121.
    seconds(119);
    EXPECT_EQ(server.count, 0);
    seconds(2);
    // Waits for the logged answer as well as the count, as the server counts a request before the
    // client has its reply.
    EXPECT_TRUE(Until([&] { return server.count == 1 && Logged("[api] << prolong"); }));
    server.answer = R"({"error":{"message":"over","statusCode":401}})";
    log.clear();
    seconds(120);
    EXPECT_TRUE(Until([&] { return Logged("[api] << prolong"); }));
    // These 300 seconds would hold two more requests, but the error answer has ended the
    // prolonging, so the count stays at 2.
    seconds(300);
    EXPECT_EQ(server.count, 2);
}

// The last of them: from its failure on the log stays silent.
TEST_F(ApiTest, TheServerHearsOfFailures) {
    Echo server;
    Api::Init(server.peer.url("http") + "/");
    std::runtime_error failure("no shop");
    // The failure travels in the data under stack, as its type and text followed by the calls.
    ExternalLogger::LogError("[shop] unable", {}, &failure);
    EXPECT_TRUE(Until([&] { return Logged("[api] << users/log-error"); }));
    EXPECT_TRUE(
        server.heard.find(
            "\r\n\r\nlevel=error&message=%5Bshop%5D+unable&data=%7B%22stack%22%3A%22std%3A%3Aruntime_error%3A+no+shop%5Cn") !=
        std::string::npos)
        << server.heard;
    EXPECT_NE(server.heard.find("%5B0x"), std::string::npos) << "the calls";
    std::ignore = New<ExternalLogger>();
    log.clear();
    ExternalReportService().Send(PerformanceReportFactory().CreateSlowResponseReport("9", {{"seconds", "9"}}));
    // This report sends nothing: the final count of 3 is made up of the failure, the slow response
    // and the message "a".
    ExternalReportService().Send(PerformanceReportFactory().CreateAuthDeserializationReport(10));
    EXPECT_TRUE(Until([&] { return Logged("[api] << users/log-error"); }));
    // The payload is a JSON text inside the JSON data, so its quotes arrive escaped with a
    // backslash.
    EXPECT_TRUE(
        server.heard.find(
            "level=info&message=%5Bsocket%5D+slow+response.+Time%3A+9s&data=%7B%22target%22%3A%22%7B%5C%22seconds%5C%22%3A%5C%229%5C%22%7D%22") !=
        std::string::npos)
        << server.heard;
    EXPECT_EQ(server.heard.find("client%22%3Anull"), std::string::npos);
    // The failed delivery of "a" silences the logger, so that a broken server isn't sent still
    // more messages; "b" never leaves.
    server.status = "500 Oops";
    log.clear();
    ExternalLogger::LogInfo("a");
    EXPECT_TRUE(Until([&] { return Logged("[api] << users/log-error"); }));
    ExternalLogger::LogInfo("b");
    // Real pauses give a wrongly sent "b" time to reach the server before the count is read.
    for (int i = 0; i < 20; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Engine::Step(0.001f);
    }
    EXPECT_EQ(server.count, 3);
}
}  // namespace
