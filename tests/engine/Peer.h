/*
 * Gives tests a small TCP server within their own process, and a loop that runs engine frames
 * while they wait for an answer. Peer accepts connections on one thread and hands each to the
 * given function on another. That function may therefore run several times at once and has to
 * guard what it shares. The destructor waits for all these threads, so what the function refers to
 * must outlive the Peer.
 */
#pragma once
#include <atomic>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/write.hpp>
#include <chrono>
#include <functional>
#include <thread>
#include <vector>
#include "engine/Engine.h"

// The other end of a line: each connection is served on a thread of its own.
class Peer {
public:
    using Socket = boost::asio::ip::tcp::socket;
    explicit Peer(std::function<void(Socket&)> serve) : _serve(std::move(serve)) {
        // Started in the body, when all members that Run uses are ready.
        _thread = std::thread([this] { Run(); });
    }
    ~Peer() {
        // Set before the connection below, which only serves to wake the blocked accept; Run then
        // sees the flag and returns.
        _ending = true;
        boost::system::error_code error;
        Socket(_context).connect(_acceptor.local_endpoint(), error);
        _thread.join();
        // With the accepting thread gone, both lists stay as they are. Shutting the sockets down
        // ends reads that still wait, without which the joins could hang.
        for (auto& socket : _sockets) socket->shutdown(Socket::shutdown_both, error);
        for (auto& thread : _threads) thread.join();
    }
    int port() const { return _acceptor.local_endpoint().port(); }
    std::string url(const std::string& scheme) const { return scheme + "://127.0.0.1:" + std::to_string(port()); }

    // Reads one request and gives its head and, as far as it came along, its body.
    static std::string Read(Socket& socket) {
        std::string text;
        boost::system::error_code error;
        // An error or an early end is not reported: the caller gets what has arrived, perhaps
        // nothing.
        boost::asio::read_until(socket, boost::asio::dynamic_buffer(text), "\r\n\r\n", error);
        return text;
    }
    static void Write(Socket& socket, const std::string& text) {
        boost::system::error_code error;
        boost::asio::write(socket, boost::asio::buffer(text), error);
    }

    std::atomic<int> connections = 0;

private:
    void Run() {
        while (true) {
            auto socket = std::make_unique<Socket>(_context);
            boost::system::error_code error;
            _acceptor.accept(*socket, error);
            if (_ending) return;
            if (error) continue;
            ++connections;
            _sockets.push_back(std::move(socket));
            // The reference stays valid while the list grows, since the list holds pointers and
            // the sockets themselves do not move.
            _threads.emplace_back([this, &socket = *_sockets.back()] {
                // An exception that left the thread would end the whole test program.
                try {
                    _serve(socket);
                } catch (const std::exception&) {
                }
                boost::system::error_code ignored;
                socket.shutdown(Socket::shutdown_both, ignored);
            });
        }
    }

    std::function<void(Socket&)> _serve;
    boost::asio::io_context _context;
    // Port 0 lets the system choose a free one, which port() then reports.
    boost::asio::ip::tcp::acceptor _acceptor{_context, {boost::asio::ip::address_v4::loopback(), 0}};
    std::atomic<bool> _ending = false;
    std::vector<std::unique_ptr<Socket>> _sockets;
    std::vector<std::thread> _threads;
    std::thread _thread;
};

// Runs the frames until it has happened; false when it does not within ten seconds.
template<class F>
bool Until(F happened) {
    auto end = std::chrono::steady_clock::now() + std::chrono::minutes(3);  // only a failure waits that long
    // Asked before the first frame, so nothing runs if it has already happened.
    while (!happened()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Engine::Step(0.001f);
    }
    return true;
}
