/*
 * Drives SocketConnectionFacade against a websocket server inside the test and checks sending
 * order, replies, pushes and the end of the line. Many tests script the server from the client:
 * Ask carries the wanted answers in its params, and Obey sends them back. Open connects a channel
 * and counts its losses in lost, Ask counts how often it was handled or undone, and Hub::log shows
 * what reached the game. The tests wait with Until or step the engine by hand.
 */
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <gtest/gtest.h>
#include "../engine/Peer.h"
#include "app/base/IUserData.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/Device.h"
#include "engine/platform/Web.h"
#include "engine/records/Record.h"
#include "foundation/Ticker.h"
#include "net/Api.h"
#include "net/ServerResponse.h"
#include "net/SocketConnectionFacade.h"
#include "net/commands/ProfileCommands.h"

namespace {
namespace websocket = boost::beast::websocket;
using Line = websocket::stream<Peer::Socket&>;

// read takes in a whole message and throws once the line is closed, which is a way out of Obey's
// endless loop.
std::string ReadFrame(Line& line) {
    boost::beast::flat_buffer buffer;
    line.read(buffer);
    return boost::beast::buffers_to_string(buffer.data());
}
void WriteFrame(Line& line, const std::string& text) { line.write(boost::asio::buffer(text)); }

// Answers a command with the frames that it brings along itself.
void Obey(Peer::Socket& socket) {
    Line line(socket);
    line.accept();
    while (true) {
        const Value frame = FromJson<Value>(ReadFrame(line));
        const std::string token = *frame.Find("token")->As<std::string>();
        auto* answers = frame.Find("params")->Find("answers");
        if (!answers) continue;
        for (auto& answer : *answers->As<Value::List>()) {
            std::string text = *answer.As<std::string>();
            if (text == "close") return;
            // Turns each $ into the token, so {"token":"$"} answers the command that carried it. A
            // token must not contain the sign itself, or the loop would never end.
            for (size_t at; (at = text.find('$')) != std::string::npos;) text.replace(at, 1, token);
            if (text == "large") text.assign(40 << 20, ' ');
            WriteFrame(line, text);
        }
    }
}

struct Hub : Object, IUserData {
    void ScheduleRestart(int seconds) override { log += "restart" + std::to_string(seconds) + " "; }
    void UpdateResourceCosts(const Costs& costs) override {
        for (auto& [reason, list] : costs) log += reason + " ";
    }
    std::string log;
};

class Ask : public BaseCommand {
public:
    explicit Ask(std::vector<std::string> answers) : BaseCommand("ask") { payload["answers"] = answers; }
    int handled = 0, undone = 0;
    bool broken = false;

protected:
    void GetParams() override {
        // Fails while the params are gathered, so the command never gets onto the line.
        if (broken) throw std::runtime_error("broken");
    }
    void OnHandleComplete() override { ++handled; }
    void ProcessErrorResponse() override { ++undone; }
};

struct SocketTest : testing::Test {
    const int alive = Object::ReportAlive();  // what tests before this one keep
    Ref<Hub> hub = New<Hub>();
    Ref<SocketConnectionFacade> channel;
    std::string log;
    int lost = 0;
    void SetUp() override {
        Ticker::Init();
        IUserData::current = hub;
        Device::reachabilitySource = [] { return Reachability::LocalNetwork; };
        logHook = [this](LogKind, const std::string& text) { log += text; };
    }
    // Channel and hub are let go before the engine and the web stop. RunFrame then runs what is
    // still queued for the main thread, and the living objects are counted last.
    void TearDown() override {
        channel = nullptr;
        hub = nullptr;
        IUserData::current = nullptr;
        Engine::Stop();
        Web::Shutdown();
        MainThreadExecutor::RunFrame();
        Ticker::updateSignal.RemoveAll();
        Device::reachabilitySource = nullptr;
        logHook = nullptr;
        EXPECT_EQ(Object::ReportAlive(), alive);
    }
    void Open(const Peer& peer) {
        channel = New<SocketConnectionFacade>(peer.url("ws") + "/ws");
        channel->InitSocketClient();
        // Set back after the assignment above has released an earlier channel, so that its end
        // isn't counted for the new one.
        lost = 0;
        channel->disconnectSignal.Add(hub, [this] { ++lost; });
        auto opened = channel->Connect();
        ASSERT_TRUE(Until([&] { return opened.done(); }));
        EXPECT_TRUE(channel->connected());
    }
    Ref<Ask> Send(std::vector<std::string> answers) {
        auto ask = New<Ask>(std::move(answers));
        channel->SendCommand(ask);
        return ask;
    }
    bool Logged(const std::string& text) const { return log.find(text) != std::string::npos; }
};

// A complete reply. It adds "a " to Hub::log and raises handled, so tests send it last to see that
// the line still works.
const std::string good = R"({"token":"$","data":{"applied_costs":{"a":[{"resource_id":1,"delta":2}]}}})";

// The server answers only when two commands are in, the later one first. A client that waited for
// each reply before sending on would get no further, and one that matched replies by order would
// mix them up. The commands must still arrive as sent, from 0 to 599.
TEST_F(SocketTest, CommandsKeepTheirOrderTwoAtATime) {
    std::atomic<bool> tooMany = false;
    std::string order;
    const int count = 600;
    Peer peer([&](Peer::Socket& socket) {
        Line line(socket);
        line.accept();
        std::vector<std::string> tokens;
        for (int i = 0; i < count; ++i) {
            const Value frame = FromJson<Value>(ReadFrame(line));
            order += std::to_string(*frame.Find("params")->Find("icon_id")->As<int>()) + " ";
            tokens.push_back(*frame.Find("token")->As<std::string>());
            if (tokens.size() < 2 && i + 1 < count) continue;
            // Gives a third command time to arrive wrongly. Only odd i get here, so the first 20
            // commands cost ten pauses, 30 milliseconds in all.
            if (i < 20) std::this_thread::sleep_for(std::chrono::milliseconds(3));
            if (socket.available() > 0) tooMany = true;
            // the later first
            for (; !tokens.empty(); tokens.pop_back())
                WriteFrame(line, R"({"token":")" + tokens.back() + R"(","data":{"applied_costs":{}}})");
        }
        // Keeps the line open until the client ends it, so the last replies aren't cut off.
        ReadFrame(line);
    });
    Open(peer);
    int answered = 0;
    std::string expected;
    for (int i = 0; i < count; ++i) {
        channel->SendCommand(New<SetAvatarIconCommand>(i, [&] { ++answered; }, nullptr));
        expected += std::to_string(i) + " ";
    }
    EXPECT_TRUE(Until([&] { return answered == count; }));
    EXPECT_EQ(order, expected);
    EXPECT_FALSE(tooMany);
}

// Each Ask gets a bad frame and then the good one. handled must still reach 1, so the bad frame
// may neither close the line nor use up the command. In the second case the text before the extra
// word is a complete reply, yet the whole frame counts as unreadable.
TEST_F(SocketTest, BadFramesEndInALineOfTheLog) {
    Peer peer(Obey);
    Open(peer);
    struct Case {
        const char* frame;
        const char* logged;
    };
    for (const Case& c : std::vector<Case>{
             {"garbage", "[socket] unable to process response. "},
             {"{\"token\":\"$\",\"data\":{\"applied_costs\":{}}} more", "[socket] unable to process response. "},
             {"{\"token\":\"$", "[socket] unable to process response. "},
             {"", "[socket] unable to process response. "},
             {"null", "[socket] socket message is null"},
             {R"({"token":"unknown","data":{}})",
              "[socket] process command response error. Command not found {token: \"unknown\", error: , data: {}}"},
             {R"({"token":"","error":{"type":"a","message":"down"}})", "[socket] error without token. down"},
             {R"({"command":"trigger","data":{}})", "Type trigger is not implemented"}}) {
        log.clear();
        // Pushes are held until Initialize, as PushesWaitForTheGame shows, and the trigger frame
        // is one.
        channel->Initialize();
        auto ask = Send({c.frame, good});
        EXPECT_TRUE(Until([&] { return ask->handled == 1; })) << c.frame;
        EXPECT_TRUE(Logged(c.logged)) << c.frame << " gave " << log;
    }
    hub->log.clear();
    log.clear();
    auto empty = Send({R"({"token":"$","data":null})"});
    auto odd = Send({R"({"token":"$","data":{"areas":7}})"});
    auto bare = Send({R"({"token":"$","data":{}})"});
    auto refused = Send({R"({"token":"$","error":{"type":"logic","message":"no coins"}})"});
    auto last = Send({good});  // none of them keeps a place
    EXPECT_TRUE(Until([&] { return last->handled == 1; }));
    EXPECT_TRUE(Logged("[socket] can't process empty response {token: ") && Logged("Type: logic. Message: no coins") &&
                Logged("applied_costs is missing"));
    EXPECT_EQ(empty->handled + odd->handled, 0);
    // One each: the reply without applied_costs counts as handled although it is logged, while the
    // refused, the empty and the ill-formed one are undone.
    EXPECT_EQ(bare->handled + refused->undone + empty->undone + odd->undone, 4);
    EXPECT_EQ(hub->log, "a ");
}

TEST_F(SocketTest, WhatCannotBeSentIsUndone) {
    Peer peer(Obey);
    Open(peer);
    std::vector<Ref<Ask>> broken;
    // Three are one more than may be on the way at once: if failed commands kept their places, the
    // good one below would never be sent.
    for (int i = 0; i < 3; ++i) {
        broken.push_back(New<Ask>(std::vector<std::string>()));
        broken.back()->broken = true;
        channel->SendCommand(broken.back());
        EXPECT_EQ(broken.back()->undone, 0);  // never at once, or whoever hears of it and sends again would never end
    }
    EXPECT_TRUE(Until([&] { return broken.back()->undone == 1; }));
    EXPECT_EQ(broken.front()->undone, 1);
    EXPECT_TRUE(Logged("[socket] unable to send Command: ask token "));
    auto ask = Send({good});
    EXPECT_TRUE(Until([&] { return ask->handled == 1; }));
    channel->Disconnect();
    // After Disconnect a command is undone and not kept for a later line.
    auto late = Send({good});
    EXPECT_TRUE(Until([&] { return late->undone == 1; }));
}

struct Field : Object {};

// Use marks the field as taken until the command has ended. Each row ends it in another way, and
// by the time the field is free exactly one of the two counters must have risen: undone 0 means
// handled 1, undone 1 means handled 0.
TEST_F(SocketTest, WhatACommandUsesIsFreeHoweverThatEnds) {
    Peer peer(Obey);
    Open(peer);
    struct Case {
        const char* end;
        const char* reply;
        int undone;
    };
    for (const Case& c :
         std::vector<Case>{{"answered without its record", R"({"token":"$","data":{"applied_costs":{}}})", 0},
                           {"answered with what can't be applied", R"({"token":"$","data":{}})", 0},
                           {"refused", R"({"token":"$","error":{"type":"logic","message":"no coins"}})", 1},
                           {"refused in another form", R"({"token":"$","error":"no"})", 1},
                           {"unreadable", R"({"token":"$","data":{"applied_costs":{},"quests":{"1":{"id":null}}}})", 1},
                           {"empty", R"({"token":"$","data":null})", 1},
                           {"never sent", "", 1}}) {
        auto field = New<Field>();
        auto ask = New<Ask>(std::vector<std::string>{c.reply});
        ask->broken = !*c.reply;
        ask->Use(field);
        EXPECT_TRUE(IsInUse(field));
        channel->SendCommand(ask);
        EXPECT_TRUE(Until([&] { return !IsInUse(field); })) << c.end;
        EXPECT_EQ(ask->undone, c.undone) << c.end;
        EXPECT_EQ(ask->handled, 1 - c.undone) << c.end;
    }
}

TEST_F(SocketTest, ASecondTapSendsNothingAndTheLastReplySetsFree) {
    Peer peer(Obey);
    Open(peer);
    auto field = New<Field>(), other = New<Field>();
    auto tap = [&](Field* on, std::vector<std::string> answers) {
        auto ask = New<Ask>(std::move(answers));
        ask->Use(on);
        channel->SendCommand(ask);
        return ask;
    };
    // second repeats first while the field is in use, and is dropped without being handled or
    // undone. unanswered differs in its answers and takes hold of the field as well, so the field
    // stays in use after first has been answered.
    auto first = tap(field, {good}), second = tap(field, {good}), elsewhere = tap(other, {good});
    auto unanswered = tap(field, {});
    EXPECT_TRUE(Until([&] { return elsewhere->handled == 1; }));
    EXPECT_EQ(first->handled, 1);
    EXPECT_EQ(second->handled + second->undone, 0);
    EXPECT_FALSE(IsInUse(other));
    EXPECT_TRUE(IsInUse(field));
    // Obey sends nothing for this one, so its end is given by hand; as the last to hold the field,
    // it sets it free.
    unanswered->HandleError({"logic", "no"});
    EXPECT_FALSE(IsInUse(field));
}

TEST_F(SocketTest, PushesWaitForTheGame) {
    Peer peer(Obey);
    Open(peer);
    // Frames with a command and no token are pushes. These two come before the reply, yet only the
    // reply takes effect at once; Initialize then lets them through in the order they came. After
    // that a push, even one with a null token, takes effect on arrival, so restart5 stands before
    // the second a.
    auto ask = Send(
        {R"({"command":"restart","data":{"delay":30}})",
         R"({"command":"order/gift-received","data":{"applied_costs":{"gift":[{"resource_id":1,"delta":2}]}}})", good});
    EXPECT_TRUE(Until([&] { return ask->handled == 1; }));
    EXPECT_EQ(hub->log, "a ");
    channel->Initialize();
    EXPECT_EQ(hub->log, "a restart30 gift ");
    ask = Send({R"({"token":null,"command":"restart","data":{"delay":5}})", good});
    EXPECT_TRUE(Until([&] { return ask->handled == 1; }));
    EXPECT_EQ(hub->log, "a restart30 gift restart5 a ");
}

TEST_F(SocketTest, WhoeverClosesTheLine) {
    Peer peer(Obey);
    for (const char* end : {"close", "large"}) {  // the server dies between command and reply, or floods us
        Open(peer);
        auto ask = Send({end});
        EXPECT_TRUE(Until([&] { return lost == 1; })) << end;
        EXPECT_FALSE(channel->connected());
        EXPECT_EQ(ask->handled, 0);
    }
    Open(peer);
    Device::reachabilitySource = [] { return Reachability::None; };
    Engine::Step(0.01f);
    Engine::Step(0.01f);
    EXPECT_EQ(lost, 1);
    EXPECT_FALSE(channel->connected());
    EXPECT_TRUE(Logged("[socket] network is not reachable"));
    Device::reachabilitySource = [] { return Reachability::Carrier; };
    Open(peer);
    // A line without traffic closes after a time between 599 and 601 seconds. The exchange below
    // starts the count anew, so another 599 seconds pass without harm and 2 more end it.
    Engine::Step(599);
    auto ask = Send({good});
    EXPECT_TRUE(Until([&] { return ask->handled == 1; }));
    Engine::Step(599);
    EXPECT_TRUE(channel->connected());
    Engine::Step(2);
    EXPECT_FALSE(channel->connected());
    EXPECT_EQ(lost, 1);
    Open(peer);
    // The client's own Disconnect raises no disconnectSignal; the frames after it give a late one
    // time to show.
    channel->Disconnect();
    for (int i = 0; i < 20; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Engine::Step(0.001f);
    }
    EXPECT_EQ(lost, 0);
    // Open can't be used here, as it demands a connection. A failed attempt raises
    // disconnectSignal and leaves the task of Connect unfinished, so waiting for that task alone
    // would never end.
    channel = New<SocketConnectionFacade>("ws://127.0.0.1:1/");
    channel->InitSocketClient();
    channel->disconnectSignal.Add(hub, [this] { ++lost; });
    auto never = channel->Connect();
    EXPECT_TRUE(Until([&] { return lost == 1; }));
    EXPECT_FALSE(never.done());
}

TEST_F(SocketTest, TheSessionOpens) {
    Peer peer([](Peer::Socket& socket) {
        Line line(socket);
        line.accept();
        // The tails of four replies: data, a refusal, a field of the wrong shape and no data. The
        // front with the command's token is added below.
        for (const char* answer :
             {R"("data":{"server":{"time":7},"objects":{"3":{"type":"farm"}}}})",
              R"("error":{"type":"auth","message":"who are you"}})", R"("data":{"areas":5}})", R"("data":null})"}) {
            const Value frame = FromJson<Value>(ReadFrame(line));
            if (*frame.Find("params")->Find("token")->As<std::string>() != "the-session") return;
            WriteFrame(line, R"({"token":")" + *frame.Find("token")->As<std::string>() + "\"," + answer);
        }
    });
    Api::SetToken("the-session");
    Open(peer);
    std::string ends;
    for (int i = 0; i < 4; ++i) {
        auto command = New<AuthCommand>("the-session");
        channel->SendCommand(command);
        auto result = command->result();
        ASSERT_TRUE(Until([&] { return result.done(); }));
        try {
            auto state = result.await_resume();
            // The first reply gives 7unknown1: time 7, the name used when the server sends none,
            // and one object. With the refusal's text and the spaces around it, that makes the 22
            // characters compared below; the text of the third failure is left open.
            ends += std::to_string(HostDataServer(state->server).time) + HostDataServer(state->server).name +
                    std::to_string(state->objects.size());
        } catch (const std::exception& failure) {
            ends += std::string(" ") + failure.what();
        }
    }
    EXPECT_EQ(ends.substr(0, 22), "7unknown1 who are you ");
    EXPECT_TRUE(ends.ends_with(" the reply has no data")) << ends;
    // The session token must not show up in the log, even though three of the four commands
    // failed.
    EXPECT_FALSE(Logged("the-session"));
    Api::SetToken("");
}
}  // namespace
