#pragma once
// For Web.cpp and WebSocket.cpp alone: it brings in Asio, Beast and OpenSSL.
#define BOOST_ASIO_HAS_CO_AWAIT 1
#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket/teardown.hpp>
#include <chrono>

namespace asio = boost::asio;
namespace beast = boost::beast;

struct WebAddress {
    explicit WebAddress(const std::string& url);  // throws std::invalid_argument
    std::string site() const { return (secure ? "s " : "p ") + place(); }
    std::string place() const;       // host and port
    std::string hostHeader() const;  // without the usual port

    bool secure = false;
    std::string host;
    std::string port;
    std::string target;  // escaped, beginning with "/"
    bool tunnels;        // a proxy only passes on what it can't read
};

// As http_proxy, https_proxy and no_proxy tell it; this machine is always reached directly.
std::optional<WebAddress> ProxyFor(const WebAddress& address);

// The thread on which every transfer runs. It starts with the first one.
asio::io_context& WebContext();
bool WebRuns();  // asked on the main thread

// A connection, with TLS or without: one type, so that everything above it is compiled once.
class WebStream {
public:
    using executor_type = beast::tcp_stream::executor_type;
    WebStream();
    ~WebStream();
    WebStream(const WebStream&) = delete;

    // Resolves, connects and, for a secure address, checks the certificate against its host.
    asio::awaitable<void> Connect(WebAddress address, std::chrono::milliseconds patience);
    void Abort() { beast::close_socket(tcp()); }

    executor_type get_executor() noexcept { return _stream.get_executor(); }
    auto& next_layer() { return _stream; }
    const auto& next_layer() const { return _stream; }
    beast::tcp_stream& tcp() { return _stream.next_layer(); }

    template<class B, class H>
    auto async_read_some(const B& buffers, H&& handler) {
        if (_secure) return _stream.async_read_some(buffers, std::forward<H>(handler));
        return tcp().async_read_some(buffers, std::forward<H>(handler));
    }
    template<class B, class H>
    auto async_write_some(const B& buffers, H&& handler) {
        if (_secure) return _stream.async_write_some(buffers, std::forward<H>(handler));
        return tcp().async_write_some(buffers, std::forward<H>(handler));
    }
    template<class H>
    friend void async_teardown(beast::role_type role, WebStream& stream, H&& handler) {
        using beast::websocket::async_teardown;
        if (stream._secure) async_teardown(role, stream._stream, std::forward<H>(handler));
        else async_teardown(role, stream.tcp(), std::forward<H>(handler));
    }

private:
    beast::ssl_stream<beast::tcp_stream> _stream;
    bool _secure = false;
};
