/*
 * Plays against a real server process twice with the same save file: the first pass moves an
 * object, the server is killed, and the second pass checks that the object still stands there.
 * EnterGame logs in, connects and authenticates in this order, as the login supplies the token for
 * AuthCommand. MoveCommand writes the x of each object in a reply to Hub::seen, where the test
 * waits for it.
 */
#include <csignal>
#include <filesystem>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include "../engine/Peer.h"
#include "app/base/IUserData.h"
#include "app/base/LocalSetting.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/Device.h"
#include "engine/platform/Web.h"
#include "foundation/Ticker.h"
#include "net/CommandTypes.h"
#include "net/DataAccessLayer.h"
#include "net/ServerResponse.h"
#include "net/SocketConnectionFacade.h"
#include "net/commands/ProfileCommands.h"
#include "services/login/LoginData.h"
#include "services/login/LoginHandler.h"

namespace {
// The game server as a process of its own.
class ServerProcess {
public:
    // Starts the server with its standard output on a pipe and waits for the number it prints
    // there, so port is known once the constructor returns.
    explicit ServerProcess(const std::string& save) {
        int ends[2];
        EXPECT_EQ(pipe(ends), 0);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, ends[1], 1);
        posix_spawn_file_actions_addclose(&actions, ends[0]);
        std::string program = LARKFIELD_SERVER_PROGRAM, name = "--save", file = save;
        char* words[] = {program.data(), name.data(), file.data(), nullptr};
        EXPECT_EQ(posix_spawn(&_id, program.c_str(), &actions, nullptr, words, environ), 0);
        posix_spawn_file_actions_destroy(&actions);
        // With this end still open here, the read below would wait forever for a server that ended
        // without printing a port.
        close(ends[1]);
        FILE* output = fdopen(ends[0], "r");
        EXPECT_EQ(std::fscanf(output, "%d", &port), 1);
        std::fclose(output);
    }
    // SIGKILL leaves the server no chance to save on its way out, so the move must be in the file
    // before. waitpid makes sure that the process is gone before the next one opens that file.
    ~ServerProcess() {
        kill(_id, SIGKILL);
        waitpid(_id, nullptr, 0);
    }
    int port = 0;

private:
    pid_t _id = 0;
};

struct Hub : Object, IUserData {
    std::map<int, float> seen;
};

class MoveCommand : public BaseCommand {
public:
    MoveCommand(int id, int x, int y) : BaseCommand(CommonCommandTypes::OBJECT_MOVE) {
        payload["user_object_id"] = id;
        payload["x"] = x;
        payload["y"] = y;
        payload["flipped"] = "0";
    }

protected:
    void OnUpdateObjects(const UserObjects& objects) override {
        // -2 stands for a null object and -1 for one without x.
        for (auto& [id, object] : objects) static_cast<Hub*>(userData)->seen[id] = object ? object->x.value_or(-1) : -2;
    }
};

// Takes the Ref by value, so the coroutine keeps the line alive while it is suspended.
Task<std::shared_ptr<AuthResponse>> EnterGame(Ref<DataAccessLayer> line) {
    LoginData login = co_await New<LoginHandler>(line)->Login({true, false});
    co_await line->Connect();
    auto auth = New<AuthCommand>(login.token);
    line->SendCommand(auth);
    co_return co_await auth->result();
}
}  // namespace

TEST(Session, WhatThePlayerMovedStandsThereAfterTheServerDied) {
    const int alive = Object::ReportAlive();
    const std::string folder =
        std::filesystem::temp_directory_path() / ("larkfield-session-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const std::string before = Device::persistentFolder();
    Device::SetPersistentFolder(folder);
    Device::reachabilitySource = [] { return Reachability::LocalNetwork; };
    logHook = [](LogKind, const std::string&) {};
    Ticker::Init();
    {
        // Lives in a block of its own, so that it is released before the objects are counted at
        // the end.
        auto hub = New<Hub>();
        IUserData::current = hub;
        int id = 0, from = 0, to = 0;
        for (int run = 0; run < 2; ++run) {
            // Declared first and so destroyed last: the client side is let go before the server is
            // killed at the end of the pass.
            ServerProcess server(folder + "/player.json");
            LocalSetting::server = "127.0.0.1:" + std::to_string(server.port);
            LocalSetting::ApplyEnvironment(LocalSetting::GetDefaultEnvironment());
            auto line = New<DataAccessLayer>(New<SocketConnectionFacade>(LocalSetting::link_websocket()));
            line->InitSocketClient();
            auto entering = EnterGame(line);
            ASSERT_TRUE(Until([&] { return entering.done(); }));
            auto state = entering.await_resume();
            ASSERT_GT(state->objects.size(), 3u);
            if (run == 1) {
                EXPECT_EQ(state->objects.at(id)->x, float(to));
                break;
            }
            for (auto& [number, object] : state->objects)  // the first that finds room a step aside
                if (object->movable == 1 && id == 0)
                    for (int step : {1, -1, 2, -2, 5, -5, 9, -9}) {
                        from = int(*object->x);
                        // Without this, the reply to an earlier step would end the wait at once.
                        hub->seen.clear();
                        line->SendCommand(New<MoveCommand>(number, from + step, int(*object->y)));
                        ASSERT_TRUE(Until([&] { return hub->seen.count(number) > 0; }));
                        // An unchanged x means that the move was refused, so the next step is
                        // tried: from 10 these lead to 11, 9, 12, 8 and so on.
                        if (hub->seen[number] == float(from)) continue;
                        id = number;
                        to = from + step;
                        break;
                    }
            ASSERT_NE(id, 0);
            EXPECT_EQ(hub->seen[id], float(to));
        }
        IUserData::current = nullptr;
    }
    Api::httpClient = nullptr;
    Api::SetToken("");
    Engine::Stop();
    Web::Shutdown();
    MainThreadExecutor::RunFrame();
    logHook = nullptr;
    Device::reachabilitySource = nullptr;
    Device::SetPersistentFolder(before);
    std::filesystem::remove_all(folder);
    EXPECT_EQ(Object::ReportAlive(), alive);
}
