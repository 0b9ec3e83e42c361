#pragma once
#include <functional>
#include <string>
#include "engine/platform/Web.h"

// Stands for the whole web while it lives: requests and sockets reach it on the main thread, and nothing leaves the
// process. Whatever it answers arrives in the next frame.
class WebHost {
public:
    struct Reply {
        int status = 0;  // 0: nobody listens there
        std::string_view body;
    };
    using Answer = std::function<void(const Reply&)>;

    WebHost();
    WebHost(const WebHost&) = delete;
    virtual ~WebHost();
    static WebHost* current();

    virtual void OnRequest(const WebRequest& request, Answer answer) = 0;
    virtual void OnOpen(int socket, const std::string& url) = 0;
    virtual void OnMessage(int socket, const std::string& text) = 0;
    virtual void OnClose(int socket) = 0;

protected:
    static void Accept(int socket);
    static void Send(int socket, std::string text);
    static void Cut(int socket);
};
