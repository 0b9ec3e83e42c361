/*
 * Gives the tests a blocking client for a server on the loopback address: single HTTP requests, a
 * WebSocket that stays open over several commands, and a way to pick one value out of an answer by
 * a dotted path. LogIn joins them: it fetches a token over HTTP, opens the socket and sends the
 * token with "auth" before any other command. A failed connect or handshake throws, while a later
 * failure to read gives an empty result.
 */
#include "tests/server/Caller.h"
#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <chrono>
#include "engine/records/Record.h"
#include "server/Json.h"

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;

std::string At(const Value& value, std::string_view path) {
    const Value* at = &value;
    while (at && !path.empty()) {
        // For "data.objects.2" the rounds take "data", "objects" and "2". The last key has no dot
        // after it, so min keeps remove_prefix from going past the end.
        const std::string_view key = path.substr(0, path.find('.'));
        path.remove_prefix(std::min(path.size(), key.size() + 1));
        if (auto* list = at->As<Value::List>()) {
            const size_t place = std::strtoul(std::string(key).c_str(), nullptr, 10);
            at = place < list->size() ? &(*list)[place] : nullptr;
        } else {
            at = at->Find(key);
        }
    }
    return at ? at->ToJson() : std::string();
}

static tcp::endpoint Here(int port) { return {asio::ip::address_v4::loopback(), static_cast<uint16_t>(port)}; }

Reply Request(int port, const std::string& method, const std::string& target, const std::string& body,
              const Headers& headers) {
    asio::io_context context;
    tcp::socket socket(context);
    socket.connect(Here(port));
    http::request<http::string_body> request(http::string_to_verb(method), target, 11);
    request.set(http::field::host, "127.0.0.1");
    request.keep_alive(false);
    for (auto& [name, value] : headers) request.set(name, value);
    request.body() = body;
    request.prepare_payload();
    boost::system::error_code error;
    http::write(socket, request, error);
    boost::beast::flat_buffer buffer;
    http::response_parser<http::string_body> parser;
    // An answer to HEAD may name a length but brings no body, and the parser would wait for one.
    parser.skip(method == "HEAD");
    http::read(socket, buffer, parser, error);
    // An answer that is cut short or never comes gives status 0.
    if (!parser.is_done()) return {};
    auto response = parser.release();
    // The length is the one the header names, not the size of the body; without the header it is
    // 0.
    return {static_cast<int>(response.result_int()),
            static_cast<size_t>(std::atol(std::string(response[http::field::content_length]).c_str())),
            response.body()};
}

struct Caller::Line {
    asio::io_context context;
    // Built on the context, so it has to be declared after it and is destroyed before it.
    boost::beast::websocket::stream<tcp::socket> stream{context};
};

Caller::Caller(int port) : _line(std::make_unique<Line>()) {
    _line->stream.next_layer().connect(Here(port));
    _line->stream.handshake("127.0.0.1", "/ws");
}
// Defaulted here because unique_ptr can delete a Line only where Line is complete.
Caller::~Caller() = default;
Caller::Caller(Caller&&) noexcept = default;

void Caller::Send(const std::string& frame) {
    boost::system::error_code error;
    _line->stream.write(asio::buffer(frame), error);
}

std::string Caller::Receive() {
    boost::beast::flat_buffer buffer;
    boost::system::error_code error;
    _line->stream.read(buffer, error);
    return error ? std::string() : boost::beast::buffers_to_string(buffer.data());
}

Value Caller::Call(const std::string& command, const std::string& params) {
    // The params go in as they are, so they have to be valid JSON already.
    Send("{\"cmd\":\"" + command + "\",\"token\":\"t\",\"params\":" + params + "}");
    const std::string answer = Receive();
    return answer.empty() ? Value() : FromJson<Value>(answer);
}

Caller Caller::LogIn(int port) {
    const Value login = FromJson<Value>(Request(port, "POST", "/api/login", "deviceId=test&language=en").body);
    Caller caller(port);
    caller.state = caller.Call("auth", "{\"token\":\"" + Text(login.At("data"), "token") + "\"}");
    return caller;
}
