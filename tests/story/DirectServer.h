#pragma once
#include <map>
#include <memory>
#include "engine/platform/WebHost.h"
#include "server/Responder.h"

// The local server in the game's own process and thread, by the game's clock: an answer comes in the next frame.
class DirectServer : public WebHost {
public:
    static constexpr const char* orderedRefusal = "Refused on purpose";  // the message of what Refuse refuses

    DirectServer(World world, LocalServer::Settings settings);
    ~DirectServer() override;
    int port() const { return 1; }
    std::string address() const { return "127.0.0.1:" + std::to_string(port()); }
    bool runs() const { return _responder != nullptr; }
    Game& game() { return _responder->game; }

    void Start(int port = 0);
    void Stop();  // without a file to save in, the player is forgotten
    void Behave(const std::function<void(LocalServer::Conduct&)>& change) { change(_conduct); }
    void Push(const Value& message);  // to every player who is in the game
    void CutConnections();
    const std::vector<std::string>& Heard() const { return _responder->heard; }
    const std::vector<std::string>& Fetched() const { return _responder->fetched; }

    // Both take the commands whose name has this inside. An answer that is held back holds up all behind it on its
    // line; a request, whose address counts for its name, holds up nothing.
    void Withhold(std::string name) { _withheld = std::move(name); }
    bool Release();  // false: nothing was held back
    bool holdsBack() const;
    void Refuse(std::string name, std::string type) { _refusals.push_back({std::move(name), std::move(type)}); }
    bool waitsToRefuse() const { return !_refusals.empty(); }

    void OnRequest(const WebRequest& request, Answer answer) override;
    void OnOpen(int socket, const std::string& url) override;
    void OnMessage(int socket, const std::string& text) override;
    void OnClose(int socket) override { _lines.erase(socket); }
    void SendWhatIsDue();  // once a frame, for the conduct's delay

private:
    struct Line {
        bool known = false;
        bool heldUp = false;
    };
    struct Outgoing {
        double due = 0;
        bool held = false;
        std::function<void()> send;
        std::function<void()> drop;
    };
    struct Order {
        std::string name, type;
    };

    std::optional<std::string> TargetOf(const std::string& url) const;  // none: nobody listens there
    bool IsWithheld(const std::string& name) const { return _withheld && name.find(*_withheld) != name.npos; }
    std::optional<Value> OrderedRefusal(const Value& frame);
    void Queue(bool held, std::function<void()> send, std::function<void()> drop = {});
    void Tell(int socket, const Value& message);

    World _world;
    LocalServer::Settings _settings;
    LocalServer::Conduct _conduct;
    std::unique_ptr<Responder> _responder;
    bool _stocked = false;
    std::map<int, Line> _lines;
    std::vector<Outgoing> _outgoing;
    std::optional<std::string> _withheld;
    std::vector<Order> _refusals;
};
