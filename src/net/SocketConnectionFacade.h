#pragma once
#include <deque>
#include <functional>
#include <string>
#include <vector>
#include "engine/core/Signal.h"
#include "engine/core/Task.h"
#include "net/Command.h"
#include "net/SocketMessageData.h"

class WebSocket;

class IWebSocketClient {
public:
    virtual bool connected() const = 0;
    virtual void Connect() = 0;
    virtual void Disconnect() = 0;
    virtual IWebSocketClient* OnConnect(std::function<void()> callback) = 0;
    virtual IWebSocketClient* OnDisconnect(std::function<void()> callback) = 0;  // not for Disconnect
    virtual IWebSocketClient* OnMessage(std::function<void(const std::string&)> callback) = 0;
    virtual void Send(const std::string& text) = 0;
};

// In app/shell, for the pushes reach every feature.
class PushNotificationFactory {
public:
    Ref<AbstractCommand> CreateCommand(const SocketMessageData& message) const;  // throws for unknown names
};

// The game's one line to the server. Commands go out in their order; at most two wait for their replies at a time.
class SocketConnectionFacade : public Object {
public:
    explicit SocketConnectionFacade(std::string url) : url(std::move(url)) {}
    ~SocketConnectionFacade() override;

    bool connected() const { return client && client->connected(); }
    bool initialized() const { return _initialized; }
    size_t unansweredCount() const { return processingQueue.size(); }
    void InitSocketClient();
    Task<> Connect();   // a line that can't be opened tells of it through disconnectSignal
    void Disconnect();  // without a word
    void GiveUp();      // closes a line that is of no use any more, and tells of it
    void SendCommand(AbstractCommand* command);
    void Initialize();  // handles the pushes that came so far, and from now on each as it comes

    Signal<> disconnectSignal;
    Signal<const Dictionary<std::string, std::string>&> slowResponseSignal;

    static constexpr int KeepAliveTimeSeconds = 600;
    static constexpr int MaxRequestsCount = 2;

private:
    void SendNextCommand();
    void Send(AbstractCommand* command);
    void RefuseSoon(AbstractCommand* command, SocketCommandError error);
    void Refuse(AbstractCommand* command, const SocketCommandError& error);
    void HandleSocketMessage(const std::string& text);
    void HandleSocketDisconnect() { disconnectSignal.Invoke(); }
    void HandleConnected();
    void ProcessCommandResponse(const SocketMessageData& message);
    void ProcessPushNotification(const SocketMessageData& message);
    void ParseResponse(const SocketMessageData& message, AbstractCommand* command);
    Ref<AbstractCommand> RemoveFromProcessing(const std::string& token);
    void WatchNetwork();

    std::deque<Ref<AbstractCommand>> queue;
    std::vector<Ref<AbstractCommand>> processingQueue;  // sent, and not answered yet
    PushNotificationFactory pushNotificationFactory;
    Ref<IWebSocketClient> client;
    std::vector<SocketMessageData> notificationPool;
    std::optional<Completion<void>> _connecting;
    std::string url;
    bool _initialized = false;
};
