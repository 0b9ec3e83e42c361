#pragma once
#include <memory>
#include <string>
#include "engine/records/Value.h"

// A bare client for tests: it speaks HTTP and WebSocket and knows nothing of the game.
std::string At(const Value& value, std::string_view path);  // the JSON at "data.objects.2"; none: ""

struct Reply {
    int status = 0;
    size_t length = 0;
    std::string body;
};
using Headers = std::vector<std::pair<std::string, std::string>>;
Reply Request(int port, const std::string& method, const std::string& target, const std::string& body = {},
              const Headers& headers = {});

class Caller {
public:
    explicit Caller(int port);  // opens the socket
    ~Caller();
    void Send(const std::string& frame);
    std::string Receive();  // none: the line is closed
    Value Call(const std::string& command, const std::string& params = "{}");
    static Caller LogIn(int port);  // with the answer to "auth" in `state`
    Caller(Caller&&) noexcept;
    Value state;

private:
    struct Line;
    std::unique_ptr<Line> _line;
};
