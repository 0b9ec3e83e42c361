#pragma once
#include <string>
#include "engine/core/Signal.h"

// A WebSocket for text messages. Its signals come on the main thread, between two frames.
class WebSocket : public Object {
public:
    explicit WebSocket(std::string url);  // ws:// or wss://
    ~WebSocket() override;

    void Open();                  // once
    void Send(std::string text);  // in the order of the calls; dropped unless open
    void Close();                 // no signal comes after it
    bool isOpen() const { return _open; }

    Signal<> openSignal;
    Signal<const std::string&> messageSignal;
    Signal<int, const std::string&> closeSignal;  // code and reason; also when it could not open

    size_t largestMessage = 32u << 20;  // a longer one closes the connection

private:
    friend struct WebSocketEvents;
    std::string _url;
    int _id;
    bool _open = false;
};
