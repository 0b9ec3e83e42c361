/*
 * Runs the socket to the game server: it queues commands, limits how many are unanswered and
 * matches replies by token. SendCommand puts a command in `queue`, SendNextCommand moves it to
 * `processingQueue` and sends it, and its reply or refusal frees the place for the next. Messages
 * without a token are pushes, which are kept until Initialize is called. InitSocketClient must
 * come before Connect.
 */
#include "net/SocketConnectionFacade.h"
#include "engine/core/Time.h"
#include "engine/platform/WebSocket.h"
#include "foundation/Logger.h"
#include "foundation/Ticker.h"
#include "net/Api.h"
#include "net/Network.h"

namespace {
// Turns the signals of a WebSocket into single callbacks, and treats a server that has been silent
// for `keepAlive` seconds as gone.
class WebGLWebSocketClient : public Object, public IWebSocketClient {
public:
    WebGLWebSocketClient(const std::string& url, int keepAliveSeconds)
        : client(New<WebSocket>(url)), keepAlive(keepAliveSeconds) {}
    ~WebGLWebSocketClient() override { Disconnect(); }

    bool connected() const override { return client->isOpen(); }
    void Connect() override {
        client->openSignal.Add(this, &WebGLWebSocketClient::HandleOpen);
        client->messageSignal.Add(this, &WebGLWebSocketClient::HandleMessage);
        client->closeSignal.Add(this, &WebGLWebSocketClient::HandleClosed);
        client->Open();
    }
    void Disconnect() override {
        // The handlers go before the close, so closing on purpose doesn't call onDisconnect.
        // Whoever closes must tell the others itself.
        client->openSignal.RemoveAll();
        client->messageSignal.RemoveAll();
        client->closeSignal.RemoveAll();
        client->Close();
        Ticker::updateSignal.Remove(this, &WebGLWebSocketClient::WatchIdle);
    }
    IWebSocketClient* OnConnect(std::function<void()> callback) override {
        onConnect = std::move(callback);
        return this;
    }
    IWebSocketClient* OnDisconnect(std::function<void()> callback) override {
        onDisconnect = std::move(callback);
        return this;
    }
    IWebSocketClient* OnMessage(std::function<void(const std::string&)> callback) override {
        onMessage = std::move(callback);
        return this;
    }
    void Send(const std::string& text) override {
        if (!connected()) throw std::runtime_error("the socket is not open");
        client->Send(text);
    }

private:
    void HandleOpen() {
        if (onConnect) onConnect();
        // Silence is counted from the opening. With the initial 0, a socket opened 100 seconds
        // into the game with a limit of 30 would be dropped at the first check.
        lastFrame = Time::realTime;
        Ticker::updateSignal.Add(this, &WebGLWebSocketClient::WatchIdle);
    }
    void HandleMessage(const std::string& text) {
        // Only what arrives proves that the server is there; sending doesn't reset the count.
        lastFrame = Time::realTime;
        if (onMessage) onMessage(text);
    }
    void HandleClosed(int, const std::string&) {
        Ticker::updateSignal.Remove(this, &WebGLWebSocketClient::WatchIdle);
        if (onDisconnect) onDisconnect();
    }
    void WatchIdle() {
        if (Time::realTime - lastFrame < keepAlive) return;
        Disconnect();
        // Called by hand, because Disconnect has just removed the handler that would have done it.
        if (onDisconnect) onDisconnect();
    }

    Ref<WebSocket> client;
    double keepAlive, lastFrame = 0;
    std::function<void()> onConnect, onDisconnect;
    std::function<void(const std::string&)> onMessage;
};
}  // namespace

// The client's callbacks hold a bare `this`, so they must be cut off before the facade goes.
SocketConnectionFacade::~SocketConnectionFacade() { Disconnect(); }

void SocketConnectionFacade::InitSocketClient() {
    client = New<WebGLWebSocketClient>(url, KeepAliveTimeSeconds);
    client->OnMessage([this](const std::string& text) { HandleSocketMessage(text); })->OnDisconnect([this] {
        HandleSocketDisconnect();
    });
}

Task<> SocketConnectionFacade::Connect() {
    // Each attempt needs a fresh event. Its task is taken before the client starts, so an opening
    // that comes at once isn't missed.
    _connecting.emplace();
    Task<> opened = _connecting->task();
    client->OnConnect([this] { HandleConnected(); });
    client->Connect();
    return opened;
}

void SocketConnectionFacade::HandleConnected() {
    Logger::LogInfo("[socket] connected");
    Ticker::updateSignal.Add(this, &SocketConnectionFacade::WatchNetwork);
    _connecting->Set();
}

void SocketConnectionFacade::Disconnect() {
    if (client) client->Disconnect();
}

void SocketConnectionFacade::GiveUp() {
    // Without a connection there is nothing to give up, and listeners don't hear of the same loss
    // again.
    if (!connected()) return;
    client->Disconnect();
    disconnectSignal.Invoke();
}

void SocketConnectionFacade::WatchNetwork() {
    if (!connected() || Network::CheckInternetReachability()) return;
    // Taken off first, so one loss of the network is handled once and not on each frame.
    Ticker::updateSignal.Remove(this, &SocketConnectionFacade::WatchNetwork);
    Logger::LogWarn("[socket] network is not reachable");
    GiveUp();
}

void SocketConnectionFacade::SendCommand(AbstractCommand* command) {
    if (!command) return;
    // Both queues are searched, as the like of it may be sent already or still waiting. A repeated
    // command is dropped without an answer or an error.
    auto repeated = [command](const Ref<AbstractCommand>& other) { return command->Repeats(other); };
    if (std::ranges::any_of(processingQueue, repeated) || std::ranges::any_of(queue, repeated)) {
        command->GiveBack();  // to the one that is on its way
        return;
    }
    // Stocks are taken before queueing, so commands that still wait already count against what the
    // next one can use.
    if (!command->TakeStocks()) return RefuseSoon(command, {SocketCommandError::inUse, ""});
    queue.push_back(command);
    SendNextCommand();
}

void SocketConnectionFacade::SendNextCommand() {
    while (processingQueue.size() < MaxRequestsCount && !queue.empty()) {
        Ref<AbstractCommand> command = std::move(queue.front());
        queue.pop_front();
        // Listed before it is sent, so its reply can be found by token and a failure has a place
        // to free. A command that can't be sent keeps its place until the next frame, so the loop
        // stays within the limit.
        processingQueue.push_back(command);
        Send(command);
    }
}

void SocketConnectionFacade::Send(AbstractCommand* command) {
    std::string fault;
    try {
        // Inside the try, so a command that can't be turned into JSON is refused like one that the
        // socket won't take.
        const std::string frame = command->ToJson();
        if (Logger::enabled) Logger::LogInfo("[socket] >> " + Api::HideToken(frame));
        client->Send(frame);
        command->SaveCommandSentTime();
        return;
    } catch (const std::exception& failure) {
        fault = failure.what();
    }
    Logger::LogError("[socket] unable to send " + command->ToString() + "  " + fault);
    RefuseSoon(command, {"send", fault});
}

// Never at once: whoever hears of it may send again.
void SocketConnectionFacade::RefuseSoon(AbstractCommand* command, SocketCommandError error) {
    // The Ref keeps the command alive until the next frame, even if its sender lets go of it.
    Ticker::CallOnNextFrame(this, [this, command = Ref(command), error = std::move(error)] { Refuse(command, error); });
}

// It must not keep its place, nor what it changed beforehand.
void SocketConnectionFacade::Refuse(AbstractCommand* command, const SocketCommandError& error) {
    // Finds nothing for a command that was refused before it was queued, which does no harm.
    RemoveFromProcessing(command->token);
    Guarded([&] { command->HandleError(error); });
    command->GiveBack();
    SendNextCommand();
}

void SocketConnectionFacade::HandleSocketMessage(const std::string& text) {
    if (text == "null") return Logger::LogError("[socket] socket message is null");
    std::string fault;
    try {
        auto message = SocketMessageData::Read(text);
        // The token decides first: an error with a token goes to its command, and one without can
        // only be logged.
        if (!message.token.empty()) ProcessCommandResponse(message);
        else if (message.error) Logger::LogError("[socket] error without token. " + message.error->message);
        else ProcessPushNotification(message);
        return;
    } catch (const std::exception& failure) {
        fault = failure.what();
    }
    Logger::LogError("[socket] unable to process response. " + fault);
    // An exception from a handler skips the same call in ProcessCommandResponse, though the place
    // is free already. Without this, waiting commands would stay until something else set the
    // queue going.
    SendNextCommand();
}

Ref<AbstractCommand> SocketConnectionFacade::RemoveFromProcessing(const std::string& token) {
    auto found = std::ranges::find_if(processingQueue, [&](auto& command) { return command->token == token; });
    if (found == processingQueue.end()) return nullptr;
    // Moved out before the erase, which could otherwise destroy the last reference.
    Ref<AbstractCommand> command = std::move(*found);
    processingQueue.erase(found);
    return command;
}

void SocketConnectionFacade::ProcessCommandResponse(const SocketMessageData& message) {
    // Out of the list before it is handled, so a handler may send the same command again without
    // it counting as repeated.
    Ref<AbstractCommand> command = RemoveFromProcessing(message.token);
    if (Logger::enabled)
        Logger::LogInfo("[socket] << " + (command ? command->name : "") + " " + message.token + " " +
                        message.ToString());
    // Measured before the reply is applied, so the game's own work isn't counted as the server's
    // delay.
    if (command && command->IsTooLong()) slowResponseSignal.Invoke(command->GetSlowResponseParams());
    ParseResponse(message, command);
    SendNextCommand();
}

void SocketConnectionFacade::ParseResponse(const SocketMessageData& message, AbstractCommand* command) {
    if (!command) {
        Logger::LogError("[socket] process command response error. Command not found " + message.ToString());
        return;
    }
    if (message.error) {
        command->HandleError({message.error->type, message.error->message});
    } else if (message.data.empty()) {
        Logger::LogError("[socket] can't process empty response " + message.ToString());
        command->HandleError({"empty", "the reply has no data"});
    } else {
        command->HandleResponse(message.data);
    }
    // Comes after the handler, so what the command uses stays reserved while its answer is
    // applied.
    command->GiveBack();
}

void SocketConnectionFacade::ProcessPushNotification(const SocketMessageData& message) {
    if (!_initialized) {
        // Kept in order of arrival, as the game isn't ready to apply it yet.
        notificationPool.push_back(message);
        return;
    }
    if (Logger::enabled) Logger::LogInfo("[socket notification] << " + message.ToString());
    std::string fault;
    try {
        auto command = pushNotificationFactory.CreateCommand(message);
        Logger::LogInfo("[push notification] " + command->name + " accepted");
        return ParseResponse(message, command);
    } catch (const std::exception& failure) {
        fault = failure.what();
    }
    Logger::LogError("[socket notification] create push notification error. " + fault + " " + message.ToString());
}

void SocketConnectionFacade::Initialize() {
    // Set before the replay, or each message would go straight back to the pool. The exchange
    // empties the pool first, so a second call doesn't apply anything twice.
    _initialized = true;
    for (auto& message : std::exchange(notificationPool, {})) ProcessPushNotification(message);
}
