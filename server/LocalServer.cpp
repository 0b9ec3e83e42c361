/*
 * Serves HTTP calls, WebSocket commands and static files on one loopback port. Start builds a
 * Core, begins to accept and gives the io_context a thread; there each connection is a coroutine,
 * in Serve at first and in Play once it has become a WebSocket. They share the responder, the
 * players and the sockets without locks, so outside callers go through OnThread, which posts their
 * work and waits for it. Stop closes the acceptor, sockets and timers, so that the coroutines run
 * out, the context ends and its thread can be joined.
 */
#include "server/LocalServer.h"
#define BOOST_ASIO_HAS_CO_AWAIT 1  // Asio asks clang for a header that only its own library has
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <chrono>
#include <deque>
#include <future>
#include <thread>
#include "server/Responder.h"

namespace asio = boost::asio;
namespace http = boost::beast::http;
namespace websocket = boost::beast::websocket;
using asio::use_awaitable;
using asio::ip::tcp;
using Request = http::request<http::string_body>;

static const size_t largestRequest = 1 << 20;

// A web page can reach the loopback address too. Then the browser names the page, or a host that isn't ours,
// or it asks with GET, as for a picture.
static bool IsFromTheGame(const Request& request) {
    // A missing Host reads as empty and is turned away below. The port is cut off, so
    // localhost:8080 is compared as localhost.
    const std::string host(request[http::field::host]), target(request.target());
    const std::string name = host.substr(0, host.find(':'));
    if (name != "127.0.0.1" && name != "localhost") return false;
    if (target.starts_with("/api/login") && request.method() != http::verb::post) return false;
    return request.find(http::field::origin) == request.end();
}

// All of it runs on one thread, but for the painting and the waiting for the disk.
struct LocalServer::Core {
    // One player's line. Answers and pushes leave in turn.
    struct Player {
        explicit Player(tcp::socket socket) : stream(std::move(socket)) {}
        websocket::stream<tcp::socket> stream;
        std::deque<std::string> outgoing;
        bool known = false;
    };

    Core(World& world, const Settings& settings, const Conduct& conduct)
        : world(world), settings(settings), conduct(conduct), responder(world, settings, conduct) {
        // Many saves share one FollowToDisk: the first sets isFollowed and starts it, and those
        // that come while it runs are found by its own comparison with kept().
        responder.game.saved = [this] {
            if (!std::exchange(isFollowed, true)) Spawn(FollowToDisk());
        };
    }
    // The painting thread uses the world, the settings and the context, so it must end before the
    // members go. Stop may therefore have to wait until the files are made.
    ~Core() {
        if (painting.joinable()) painting.join();
    }

    // Failures leave a coroutine as exceptions and arrive here. A system_error is the ordinary end
    // of a connection and stays quiet; others are logged, and the server runs on.
    void Spawn(asio::awaitable<void> work) {
        asio::co_spawn(context, std::move(work), [this](std::exception_ptr failure) {
            try {
                if (failure) std::rethrow_exception(failure);
            } catch (const boost::system::system_error&) {  // the caller has gone
            } catch (const std::exception& error) {
                settings.log(error.what());
            }
        });
    }

    void Close(tcp::socket& socket) {
        boost::system::error_code gone;
        socket.close(gone);
    }

    // Closing and cancelling only queue the completions of what is pending. The coroutines take
    // themselves off these lists later, in their own turn, so the loops don't lose their place.
    void CloseAll() {
        for (auto* socket : sockets) Close(*socket);
        for (auto* timer : timers) timer->cancel();
        change.cancel();
    }

    // redirect_error turns a cancelled wait into an ordinary return, so the caller goes on early
    // instead of being unwound. The timer lives in this frame and must leave the list before the
    // frame ends.
    asio::awaitable<void> Wait(asio::steady_timer::duration time) {
        asio::steady_timer timer(context, time);
        timers.insert(&timer);
        boost::system::error_code cancelled;
        co_await timer.async_wait(asio::redirect_error(use_awaitable, cancelled));
        timers.erase(&timer);
    }

    // Begins soon enough for a power cut to cost at most the last second.
    asio::awaitable<void> FollowToDisk() {
        // The farm is copied before the disk is awaited and compared again afterwards, so what was
        // saved meanwhile gets another round. When Stop cancels the wait, the round still goes on
        // to the disk before the context's thread ends.
        for (std::string farm; farm != responder.game.kept();) {
            co_await Wait(std::chrono::milliseconds(500));
            farm = responder.game.kept();
            co_await asio::co_spawn(disk, ReachDisk(farm), use_awaitable);
        }
        isFollowed = false;
    }
    asio::awaitable<void> ReachDisk(const std::string& farm) {
        responder.game.saveFile.ReachDisk(farm);
        co_return;
    }

    // False: there will be no answer.
    asio::awaitable<bool> MayAnswer() {
        if (conduct.delay > 0) co_await Wait(std::chrono::milliseconds(static_cast<int64_t>(conduct.delay * 1000)));
        co_return !conduct.neverAnswer;
    }

    void Accept() {
        acceptor.async_accept([this](boost::system::error_code error, tcp::socket socket) {
            // Closing the acceptor completes the pending accept with an error. Another Accept
            // would then fail and repeat without end, and the thread could never be joined.
            if (!acceptor.is_open()) return;
            if (!error && !conduct.dropConnections) Spawn(Serve(std::make_shared<tcp::socket>(std::move(socket))));
            Accept();
        });
    }

    // Keeps a connection in the list of those to close while it is served.
    struct Listed {
        Listed(std::set<tcp::socket*>& all, tcp::socket& socket) : all(all), socket(&socket) { all.insert(&socket); }
        ~Listed() { all.erase(socket); }
        std::set<tcp::socket*>& all;
        tcp::socket* socket;
    };

    asio::awaitable<void> Serve(std::shared_ptr<tcp::socket> socket) {
        socket->set_option(tcp::no_delay(true));
        // Kept across requests, since a read may already hold the beginning of the next one.
        boost::beast::flat_buffer buffer;
        Request request;
        {
            // The scope ends before the socket is moved into a Player: its address changes, and
            // Play lists the new one.
            Listed listed(sockets, *socket);
            for (;;) {
                http::request_parser<http::string_body> parser;
                parser.body_limit(largestRequest);
                co_await http::async_read(*socket, buffer, parser, use_awaitable);
                request = parser.release();
                if (!IsFromTheGame(request))
                    co_return co_await SendText(*socket, request, http::status::forbidden, "Only for the game.");
                if (websocket::is_upgrade(request)) break;
                if (!co_await MayAnswer()) continue;
                co_await Answer(*socket, request);
                if (!request.keep_alive()) co_return;
            }
        }
        if (request.target() == "/ws") co_await Play(std::make_shared<Player>(std::move(*socket)), std::move(request));
    }

    asio::awaitable<void> Answer(tcp::socket& socket, const Request& request) {
        const std::string target(request.target());
        if (Responder::IsFile(target)) co_return co_await SendFile(socket, request, target);
        auto reply = responder.Call(target, request.method() == http::verb::post ? &request.body() : nullptr);
        // Taken before the first co_await, so that another connection's call can't add to them,
        // and sent once the reply is written.
        const std::vector<Value> pushes = responder.game.TakePushes();
        co_await SendText(socket, request, static_cast<http::status>(reply.status), std::move(reply.body));
        for (auto& push : pushes) PushToAll(push);
    }

    asio::awaitable<void> SendText(tcp::socket& socket, const Request& request, http::status status, std::string text) {
        http::response<http::string_body> response(status, request.version());
        response.set(http::field::content_type, status == http::status::ok ? "application/json" : "text/html");
        response.keep_alive(request.keep_alive());
        response.body() = std::move(text);
        // Sets Content-Length from the body, so it comes after the body is filled and before HEAD
        // empties it: the header then tells the length that GET would bring.
        response.prepare_payload();
        if (request.method() == http::verb::head) response.body().clear();
        co_await http::async_write(socket, response, use_awaitable);
    }

    asio::awaitable<void> SendFile(tcp::socket& socket, const Request& request, std::string path) {
        Paint();
        // One timer that never runs out wakes the waiting requests when it is cancelled.
        // CutConnections cancels it too, perhaps before the files are there, hence the loop; a
        // closed acceptor means that the server is stopping.
        boost::system::error_code changed;
        while (!painted && acceptor.is_open()) co_await change.async_wait(asio::redirect_error(use_awaitable, changed));
        auto* bytes = responder.Fetch(std::string(request.method_string()), path);
        if (!bytes) co_return co_await SendText(socket, request, http::status::not_found, "There is no such file.");
        auto fill = [&](auto& response) {
            response.set(http::field::content_type, path.ends_with(".png")        ? "image/png"
                                                    : path.ends_with(".html")     ? "text/html; charset=utf-8"
                                                    : path.ends_with(".manifest") ? "text/plain"
                                                    : path.ends_with(".mp3")      ? "audio/mpeg"
                                                                                  : "application/octet-stream");
            response.keep_alive(request.keep_alive());
            response.content_length(bytes->size());
        };
        if (request.method() == http::verb::head) {
            http::response<http::empty_body> response(http::status::ok, request.version());
            fill(response);
            http::response_serializer<http::empty_body> head(response);
            co_await http::async_write_header(socket, head, use_awaitable);
        } else {
            // span_body only points at the bytes: they must stay where they are until the write
            // ends.
            http::response<http::span_body<const char>> response(http::status::ok, request.version());
            response.body() = {bytes->data(), bytes->size()};
            fill(response);
            co_await http::async_write(socket, response, use_awaitable);
        }
    }

    void Paint() {
        if (painting.joinable()) return;
        painting = std::thread([this] {
            std::vector<StaticFile> made;
            // After a failure the empty list is posted all the same. Otherwise the requests in
            // SendFile would go on waiting.
            try {
                made = settings.files(world);
            } catch (const std::exception& error) {
                settings.log(std::string("the static files could not be made: ") + error.what());
            }
            // The responder belongs to the context's thread, so the files are handed over there.
            // The shared_ptr lets this const lambda move them out.
            asio::post(context, [this, made = std::make_shared<std::vector<StaticFile>>(std::move(made))] {
                responder.Stock(std::move(*made));
                painted = true;
                change.cancel();
            });
        });
    }

    asio::awaitable<void> Play(std::shared_ptr<Player> player, Request request) {
        Listed listed(sockets, player->stream.next_layer());
        player->stream.read_message_max(largestRequest);
        player->stream.auto_fragment(false);
        co_await player->stream.async_accept(request, use_awaitable);
        std::erase_if(players, [](auto& other) { return other.expired(); });
        players.push_back(player);
        for (;;) {
            boost::beast::flat_buffer frame;
            co_await player->stream.async_read(frame, use_awaitable);
            Value answer = responder.Hear(player->known, boost::beast::buffers_to_string(frame.data()));
            const std::vector<Value> pushes = responder.game.TakePushes();  // before another request can take them
            if (co_await MayAnswer()) Send(player, answer.ToJson());
            for (auto& push : pushes) Send(player, push.ToJson());
        }
    }

    void PushToAll(const Value& message) {
        for (auto& each : players)
            if (auto player = each.lock(); player && player->known) Send(player, message.ToJson());
    }

    void Send(std::shared_ptr<Player> player, std::string text) {
        // A WebSocket stream takes one async_write at a time. Only the message that finds the
        // queue empty starts a Write; later ones are picked up by its loop.
        player->outgoing.push_back(std::move(text));
        if (player->outgoing.size() == 1) Spawn(Write(player));
    }

    asio::awaitable<void> Write(std::shared_ptr<Player> player) {
        player->stream.text(true);
        while (!player->outgoing.empty()) {
            // The front stays in the queue until it is written: the buffer points into it, and a
            // queue that isn't empty shows Send that a Write is running. Adding to the end of a
            // deque leaves the front in place.
            co_await player->stream.async_write(asio::buffer(player->outgoing.front()), use_awaitable);
            player->outgoing.pop_front();
        }
    }

    const World& world;
    const Settings& settings;
    const Conduct& conduct;
    Responder responder;
    asio::io_context context{1};
    tcp::acceptor acceptor{context};
    std::set<tcp::socket*> sockets;
    std::set<asio::steady_timer*> timers;
    // Weak, so that a player is gone as soon as Play and the last Write let go; HasPlayers relies
    // on it.
    std::vector<std::weak_ptr<Player>> players;

    asio::thread_pool disk{1};
    bool isFollowed = false;

    bool painted = false;
    asio::steady_timer change{context, asio::steady_timer::time_point::max()};  // ends early when the files are there
    std::thread painting;
    std::thread thread;
};

LocalServer::LocalServer(World world) : LocalServer(std::move(world), Settings()) {}
LocalServer::LocalServer(World world, Settings settings) : _world(std::move(world)), _settings(std::move(settings)) {}
LocalServer::~LocalServer() { Stop(); }

void LocalServer::Start(int port) {
    // Nothing is kept in _core until the end, so when bind throws the server counts as stopped.
    Stop();
    auto core = std::make_unique<Core>(_world, _settings, _conduct);
    const tcp::endpoint here(asio::ip::address_v4::loopback(), static_cast<uint16_t>(port));
    core->acceptor.open(here.protocol());
    core->acceptor.set_option(tcp::acceptor::reuse_address(true));
    core->acceptor.bind(here);
    core->acceptor.listen();
    _port = core->acceptor.local_endpoint().port();
    // Accept and Paint come before the thread: run() returns at once when it has no work, and the
    // Core's members mustn't be touched from two sides.
    core->Accept();
    if (_settings.paintAtOnce) core->Paint();
    core->thread = std::thread([core = core.get()] { core->context.run(); });
    _core = std::move(core);
}

void LocalServer::Stop() {
    if (!_core) return;
    OnThread([this] {
        _core->acceptor.close();
        _core->CloseAll();
    });
    _core->thread.join();
    _core.reset();
}

// Without a Core the caller runs the action itself, as when Behave is called before Start. It must
// not be called on the context's thread, not even from a log callback there: it would wait for
// itself.
void LocalServer::OnThread(const std::function<void()>& action) {
    if (!_core) return action();
    std::promise<void> done;
    asio::post(_core->context, [&] {
        action();
        done.set_value();
    });
    done.get_future().wait();
}

void LocalServer::Behave(std::function<void(Conduct&)> change) {
    OnThread([&] { change(_conduct); });
}

void LocalServer::Push(const Value& message) {
    OnThread([&] { _core->PushToAll(message); });
}

void LocalServer::AnnounceRestart(int seconds) {
    Value push;
    push["command"] = "restart";
    push["data"]["delay"] = seconds;
    Push(push);
}

bool LocalServer::HasPlayers() {
    bool any = false;
    // Looks at _core itself, as the action also runs without one. A connection counts here even
    // before it is known.
    OnThread([&] { any = _core && !std::ranges::all_of(_core->players, [](auto& one) { return one.expired(); }); });
    return any;
}

void LocalServer::CutConnections() {
    OnThread([this] { _core->CloseAll(); });
}

std::vector<std::string> LocalServer::Heard() {
    std::vector<std::string> heard;
    OnThread([&] { heard = _core->responder.heard; });
    return heard;
}

std::vector<std::string> LocalServer::Fetched() {
    std::vector<std::string> fetched;
    OnThread([&] { fetched = _core->responder.fetched; });
    return fetched;
}
