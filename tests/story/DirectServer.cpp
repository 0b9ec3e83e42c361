/*
 * Has requests and socket messages answered at once by the Responder, but lets each answer wait in
 * _outgoing as a function until it is neither held nor early. Queue, Release and the frame's call
 * to SendWhatIsDue send what may go. Start makes a new Responder, and Stop cuts the lines and
 * drops what waits before it deletes it, so game() and the lists of what was heard may be used
 * only in between.
 */
#include "tests/story/DirectServer.h"
#include <algorithm>
#include "engine/core/Time.h"
#include "engine/records/Record.h"

DirectServer::DirectServer(World world, LocalServer::Settings settings)
    : _world(std::move(world)), _settings(std::move(settings)) {
    _settings.clock = [] { return static_cast<double>(Time::utcMilliseconds()) / 1000; };
}

DirectServer::~DirectServer() { Stop(); }

void DirectServer::Start(int) {
    Stop();
    _responder = std::make_unique<Responder>(_world, _settings, _conduct);
    _stocked = false;
}

void DirectServer::Stop() {
    CutConnections();
    _responder.reset();
}

void DirectServer::CutConnections() {
    // The lists are emptied first, so what Cut or a drop calls back finds nothing left to erase or
    // send twice. A waiting request is dropped, a waiting message just vanishes.
    for (auto& [socket, line] : std::exchange(_lines, {})) Cut(socket);
    for (Outgoing& one : std::exchange(_outgoing, {}))
        if (one.drop) one.drop();
}

void DirectServer::Push(const Value& message) {
    for (auto& [socket, line] : _lines)
        if (line.known) Tell(socket, message);
}

bool DirectServer::Release() {
    _withheld.reset();
    for (auto& [socket, line] : _lines) line.heldUp = false;
    bool any = false;
    // Free of the hold, an answer still waits for its delay, so true doesn't mean that it has been
    // sent.
    for (Outgoing& one : _outgoing) any |= std::exchange(one.held, false);
    SendWhatIsDue();
    return any;
}

bool DirectServer::holdsBack() const { return std::ranges::any_of(_outgoing, &Outgoing::held); }

std::optional<std::string> DirectServer::TargetOf(const std::string& url) const {
    const std::string site = "://" + address() + "/";
    const size_t at = url.find(site);
    if (!_responder || _conduct.dropConnections || at == url.npos) return {};
    // The slash that ends the site stays as the target's first letter, as in "/ws".
    return url.substr(at + site.size() - 1);
}

void DirectServer::OnRequest(const WebRequest& request, Answer answer) {
    const auto target = TargetOf(request.url);
    const auto drop = [answer] { answer({}); };
    if (!target) return drop();
    const bool held = _conduct.neverAnswer || (IsWithheld(*target) && !_withheld->empty());
    if (Responder::IsFile(*target)) {
        // The files are made at the first request for one after a start, not at the start.
        if (!std::exchange(_stocked, true)) _responder->Stock(_settings.files(_world));
        const std::string* bytes = _responder->Fetch(request.method, *target);
        const Reply reply = bytes ? Reply{200, *bytes} : Reply{404, "There is no such file."};
        return Queue(held, [answer, reply] { answer(reply); }, drop);
    }
    const auto reply = _responder->Call(*target, request.method == "POST" ? &request.body : nullptr);
    Queue(held, [answer, reply] { answer({reply.status, reply.body}); }, drop);
    for (auto& push : game().TakePushes()) Push(push);
}

void DirectServer::OnOpen(int socket, const std::string& url) {
    if (TargetOf(url) != "/ws") return Cut(socket);
    _lines[socket] = {};
    Accept(socket);
}

void DirectServer::OnMessage(int socket, const std::string& text) {
    const auto line = _lines.find(socket);
    if (line == _lines.end()) return;
    const Value frame = FromJson<Value>(text);
    // Once held up, a line stays so until Release, which keeps its answers in order.
    line->second.heldUp |= _conduct.neverAnswer || IsWithheld(Text(frame, "cmd"));
    const auto refusal = OrderedRefusal(frame);
    Tell(socket, refusal ? *refusal : _responder->Hear(line->second.known, text));
    for (auto& push : game().TakePushes()) Tell(socket, push);
}

std::optional<Value> DirectServer::OrderedRefusal(const Value& frame) {
    const std::string command = Text(frame, "cmd");
    // The first order that fits is used up by one command, which isn't passed to Hear and so is
    // noted as heard here.
    const auto order =
        std::ranges::find_if(_refusals, [&](auto& one) { return command.find(one.name) != command.npos; });
    if (order == _refusals.end()) return {};
    Value answer;
    answer["token"] = Text(frame, "token");
    answer["error"]["type"] = order->type;
    answer["error"]["message"] = orderedRefusal;
    _refusals.erase(order);
    _responder->heard.push_back(command);
    return answer;
}

void DirectServer::Tell(int socket, const Value& message) {
    Queue(_lines.at(socket).heldUp, [socket, text = message.ToJson()] { Send(socket, text); });
}

void DirectServer::Queue(bool held, std::function<void()> send, std::function<void()> drop) {
    _outgoing.push_back({Time::realTime + _conduct.delay, held, std::move(send), std::move(drop)});
    SendWhatIsDue();
}

void DirectServer::SendWhatIsDue() {
    // The list is taken out first because a send may queue more; what must wait is put back.
    for (Outgoing& one : std::exchange(_outgoing, {})) {
        if (one.held || one.due > Time::realTime) _outgoing.push_back(std::move(one));
        else one.send();
    }
}
