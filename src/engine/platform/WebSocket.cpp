/*
 * Connects WebSocket objects on the main thread with their halves on the web thread. The two sides
 * share only a number: Open, Send and Close post work that looks up a Line, and the Line reports
 * back through WebSocketEvents, which looks up the socket. Either may be gone by then, and the
 * message is dropped. With a WebHost, the calls go to it instead, and its answers take the same
 * way back.
 */
#include "engine/platform/WebSocket.h"
#include <boost/beast/websocket.hpp>
#include <deque>
#include <map>
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/WebHost.h"
#include "engine/platform/WebStream.h"

namespace websocket = beast::websocket;
using asio::use_awaitable;
using boost::system::system_error;

// What the web thread has to tell; a socket that is gone or closed hears nothing more.
struct WebSocketEvents {
    // Holds plain pointers for the main thread; Close, also run by the destructor, takes a socket
    // out. Never deleted, so it can still be used while the process ends.
    static std::map<int, WebSocket*>& sockets() {
        static auto& all = *new std::map<int, WebSocket*>;
        return all;
    }
    template<class F>
    static void Tell(int id, F event) {
        MainThreadExecutor::Execute([id, event = std::move(event)] {
            auto found = sockets().find(id);
            if (found == sockets().end()) return;
            // Keeps the socket alive should a handler let go of the last other reference.
            Ref<WebSocket> socket = found->second;
            event(*socket);
        });
    }
    static void Opened(int id) {
        Tell(id, [](WebSocket& socket) {
            socket._open = true;
            socket.openSignal.Invoke();
        });
    }
    static void Message(int id, std::string text) {
        Tell(id, [text = std::move(text)](WebSocket& socket) { socket.messageSignal.Invoke(text); });
    }
    static void Closed(int id, int code, std::string reason) {
        Tell(id, [code, reason = std::move(reason)](WebSocket& socket) {
            // Erased before the signal, so a handler that calls Close does nothing and one that
            // calls Open registers anew.
            sockets().erase(socket._id);
            socket._open = false;
            socket.closeSignal.Invoke(code, reason);
        });
    }
};

void WebHost::Accept(int socket) { WebSocketEvents::Opened(socket); }
void WebHost::Send(int socket, std::string text) { WebSocketEvents::Message(socket, std::move(text)); }
// Uses the code that Run reports when the link ends without a closing message.
void WebHost::Cut(int socket) { WebSocketEvents::Closed(socket, 1006, "End of file"); }

namespace {
// The web thread's half of a socket.
struct Line : std::enable_shared_from_this<Line> {
    Line(int id, size_t largest) : id(id), largest(largest) {}

    // Connects, then reads until something throws; a regular close arrives as an exception too.
    // Closed is thus told at the end of either course, and ignored if the owner has closed the
    // socket already.
    asio::awaitable<void> Run(std::string url) {
        int code = 1006;
        std::string reason;
        try {
            WebAddress address(url);
            socket.emplace();
            co_await socket->next_layer().Connect(address, std::chrono::seconds(30));
            // The timer left over from Connect would cut a quiet connection; from here the
            // websocket's own timeout takes over, which limits the handshake but not idle time.
            socket->next_layer().tcp().expires_never();
            socket->set_option(
                websocket::stream_base::timeout{std::chrono::seconds(30), websocket::stream_base::none(), false});
            socket->read_message_max(largest);
            co_await socket->async_handshake(address.hostHeader(), address.target, use_awaitable);
            WebSocketEvents::Opened(id);
            // Nothing is awaited between the report and this line, so a Send that answers it finds
            // the line open.
            open = true;
            // Close may have been asked for during the handshake, when there was nothing to close
            // properly.
            if (closing) Close();
            beast::flat_buffer buffer;
            while (true) {
                co_await socket->async_read(buffer, use_awaitable);
                WebSocketEvents::Message(id, beast::buffers_to_string(buffer.data()));
                buffer.clear();
            }
        } catch (const system_error& error) {
            reason = error.code().message();
            if (error.code() == websocket::error::closed) {
                code = socket->reason().code;
                reason = std::string(socket->reason().reason.c_str());
            }
        } catch (const std::exception& error) {
            reason = error.what();
        }
        open = false;
        WebSocketEvents::Closed(id, code, reason);
    }

    // Only one write may run at a time. A text that joins others is left to the writer already at
    // work.
    void Send(std::string text) {
        outgoing.push_back(std::move(text));
        if (open && outgoing.size() == 1)
            asio::co_spawn(socket->get_executor(), Write(shared_from_this()), asio::detached);
    }

    // The unnamed argument keeps the Line alive for as long as the write runs.
    asio::awaitable<void> Write(std::shared_ptr<Line>) {
        try {
            while (open && !outgoing.empty()) {
                co_await socket->async_write(asio::buffer(outgoing.front()), use_awaitable);
                // Removed only after the write, since the buffer points into this string; adding
                // to the back of a deque does not move it.
                outgoing.pop_front();
            }
            if (closing) Close();
        } catch (const system_error&) {
            socket->next_layer().Abort();  // the reader reports it
        }
    }

    // Before the handshake is done the connection is simply aborted. With texts still queued, only
    // the wish is noted, and Write calls again once they are out. Clearing open keeps new writes
    // from following the close message.
    void Close() {
        closing = true;
        if (!open) {
            if (socket) socket->next_layer().Abort();
        } else if (outgoing.empty()) {
            open = false;
            socket->async_close(websocket::close_code::normal,
                                [self = shared_from_this()](boost::system::error_code) {});
        }
    }

    const int id;
    const size_t largest;
    std::optional<websocket::stream<WebStream>> socket;
    std::deque<std::string> outgoing;  // the first is on its way
    bool open = false;
    bool closing = false;
};

// One map per thread, so a web thread started after a shutdown begins with an empty one.
std::map<int, std::shared_ptr<Line>>& lines() {  // the web thread's
    static thread_local std::map<int, std::shared_ptr<Line>> all;
    return all;
}
}  // namespace

WebSocket::WebSocket(std::string url) : _url(std::move(url)) {
    static int count = 0;
    _id = ++count;
}

WebSocket::~WebSocket() { Close(); }

// The web thread gets copies of the address and limit and never touches this object. The line is
// entered before it runs, so that later calls find it.
void WebSocket::Open() {
    WebSocketEvents::sockets()[_id] = this;
    if (WebHost* host = WebHost::current()) return host->OnOpen(_id, _url);
    asio::post(WebContext(), [id = _id, url = _url, largest = largestMessage] {
        auto line = std::make_shared<Line>(id, largest);
        lines()[id] = line;
        // Run holds no reference to its own Line; the completion handler does so until it ends.
        asio::co_spawn(WebContext(), line->Run(url), [id, line](std::exception_ptr) { lines().erase(id); });
    });
}

// Dropped without notice unless the socket is open; nothing is saved for later.
void WebSocket::Send(std::string text) {
    if (!_open) return;
    if (WebHost* host = WebHost::current()) return host->OnMessage(_id, text);
    if (!WebRuns()) return;
    asio::post(WebContext(), [id = _id, text = std::move(text)]() mutable {
        auto found = lines().find(id);
        if (found != lines().end()) found->second->Send(std::move(text));
    });
}

// Does nothing if the socket was never opened or is closed already, so the host hears of it once.
// As the socket leaves the map first, closeSignal is not raised for a close from this side.
void WebSocket::Close() {
    if (!WebSocketEvents::sockets().erase(_id)) return;
    _open = false;
    if (WebHost* host = WebHost::current()) host->OnClose(_id);
    // Without a running thread there is no line to close, and WebContext would start one for
    // nothing.
    if (!WebRuns()) return;
    asio::post(WebContext(), [id = _id] {
        auto found = lines().find(id);
        if (found != lines().end()) found->second->Close();
    });
}
