/*
 * Sends numbered commands through a SocketConnectionFacade to a WebSocket server in the same
 * process and waits for all replies. The server's handler checks the order and the number of open
 * commands, and answers in pairs. The main loop steps the engine until each command has counted
 * its reply. The two sides share only the atomic counters, which are read at the end to fail the
 * run.
 */
#include <benchmark/benchmark.h>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include "app/base/IUserData.h"
#include "engine/platform/Web.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/SocketConnectionFacade.h"
#include "tests/engine/Peer.h"

namespace {
struct Hub : Object, IUserData {};
class Numbered : public BaseCommand {
public:
    // Keeps a reference to the counter, which must outlive the command.
    Numbered(int number, int& answered) : BaseCommand("number"), answered(answered) { payload["number"] = number; }

protected:
    void OnHandleComplete() override { ++answered; }
    int& answered;
};
}  // namespace

// Ten thousand commands over the loopback: in their order, and never more than two without their reply.
static void TenThousandCommands(benchmark::State& state) {
    const int count = 10000;
    Logger::enabled = false;
    for (auto _ : state) {
        std::atomic<int> outOfOrder = 0, tooMany = 0;
        Peer peer([&](Peer::Socket& socket) {
            boost::beast::websocket::stream<Peer::Socket&> line(socket);
            line.accept();
            std::vector<std::string> tokens;
            for (int i = 0; i < count; ++i) {
                boost::beast::flat_buffer buffer;
                line.read(buffer);
                const Value frame = FromJson<Value>(boost::beast::buffers_to_string(buffer.data()));
                // Commands are numbered from 0 as they are sent, so frame i has to carry number i.
                if (*frame.Find("params")->Find("number")->As<int>() != i) ++outOfOrder;
                tokens.push_back(*frame.Find("token")->As<std::string>());
                // Holds back the replies until two commands wait, or the last one has come.
                if (tokens.size() < 2 && i + 1 < count) continue;
                // Two commands are unanswered here, so bytes already waiting in the socket mean
                // that a third was sent too early.
                if (socket.available() > 0) ++tooMany;
                for (auto& token : tokens)
                    line.write(boost::asio::buffer(R"({"token":")" + token + R"(","data":{"applied_costs":{}}})"));
                tokens.clear();
            }
            boost::beast::flat_buffer buffer;
            // Blocks after the last reply, so that the handler doesn't end while the client is
            // still reading.
            line.read(buffer);
        });
        Ticker::Init();
        auto hub = New<Hub>();
        IUserData::current = hub;
        auto channel = New<SocketConnectionFacade>(peer.url("ws"));
        channel->InitSocketClient();
        channel->Connect().Forget();
        while (!channel->connected()) Engine::Step(0.001f);
        int answered = 0;
        // Hands over all commands at once; keeping to two at a time is left to the channel.
        for (int i = 0; i < count; ++i) channel->SendCommand(New<Numbered>(i, answered));
        while (answered < count && channel->connected()) Engine::Step(0.001f);
        if (outOfOrder || tooMany || answered < count) state.SkipWithError("the order or the limit is broken");
        channel = nullptr;
        IUserData::current = nullptr;
        Engine::Stop();
        Web::Shutdown();
    }
    state.SetItemsProcessed(state.iterations() * count);
}
// Real time, because much of the work is waiting for the other side, which CPU time would miss.
BENCHMARK(TenThousandCommands)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(1);
