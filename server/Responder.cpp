/*
 * Answers everything the local server is asked, from one Game and one in-memory table of files.
 * HTTP calls go through Call to the ServerApi, command frames go through Hear to Game::Run, and
 * static files go through Fetch to what Stock has put into the table. Call and Hear both set the
 * game's clock before they let it work. The settings and the conduct are held by reference, so
 * they must outlive this object, and a change in them shows at the next question.
 */
#include "server/Responder.h"
#include "engine/records/Record.h"

static std::string PathOfTarget(const std::string& target) { return target.substr(0, target.find('?')); }

Responder::Responder(World& world, const LocalServer::Settings& settings, const LocalServer::Conduct& conduct)
    : game(world, settings.save), _world(world), _settings(settings), _conduct(conduct), _api(world, game, conduct) {
    if (settings.luck) game.random.seed(*settings.luck);
    game.log = settings.log;
    game.tell = settings.tell;
    game.scripted = settings.scripted;
    if (!game.saveFile.notice.empty()) settings.tell(game.saveFile.notice);
    _api.saveFile = settings.save;
    // The slash before the name makes the match cover a whole file name: "cow.png" finds
    // "farm/cow.png" but not "farm/snow-cow.png". An empty string means that no such picture is
    // stocked.
    _api.pictureAt = [this](const std::string& name) {
        for (auto& [path, bytes] : _files)
            if (path.ends_with("/" + name)) return path;
        return std::string();
    };
}

void Responder::SetClock() { game.SetClock(_settings.clock() + _conduct.clockAhead); }

Responder::Reply Responder::Call(const std::string& target, const std::string* postedForm) {
    const std::string path = PathOfTarget(target);
    if (!path.starts_with("/api/")) return {404, "There is nothing here."};
    // A set status replaces the answer to each /api/ call before the clock moves or the API is
    // asked, so the game stays untouched.
    if (_conduct.status) return {_conduct.status, "<h1>No answer today</h1>"};
    SetClock();
    // A game that begins anew reads the library again, which may tell of the next round by now.
    const bool isKnown = !_files.empty();
    // The order of the conditions matters: ScheduleRounds is called only for a login, and only
    // once files have been stocked.
    if (isKnown && path == "/api/login" && ScheduleRounds(_world, static_cast<int64_t>(game.now)))
        Stock(_settings.files(_world));
    // For "/api/login?a=1" the path has 10 characters, so the query starts at 11. Without a
    // question mark 11 would lie beyond the end and substr would throw; min turns that into an
    // empty query.
    const std::string query = target.substr(std::min(path.size() + 1, target.size()));
    return {200, _api.Answer(path.substr(5), ReadForm(postedForm ? *postedForm : query))};
}

Value Responder::Hear(bool& known, std::string text) {
    Value answer, frame;
    auto refuse = [&](const char* type, const std::string& message) {
        answer["error"]["type"] = type;
        answer["error"]["message"] = message;
        return answer;
    };
    try {
        frame = FromJson<Value>(std::move(text));
    } catch (const DataError& error) {
        _settings.log(std::string("a frame that is no command: ") + error.what());
        return refuse("bad_frame", error.what());
    }
    const std::string command = Text(frame, "cmd"), token = Text(frame, "token");
    const Value& params = frame.At("params");
    // Set before the checks that follow, so that their refusals carry the token too.
    if (!token.empty()) answer["token"] = token;
    if (command.empty()) return refuse("bad_frame", "no command");
    heard.push_back(command);
    SetClock();
    if (command == "auth") {
        // This overwrites the old state: a failed auth also logs out a line that was logged in
        // before.
        known = _api.Knows(Text(params, "token"));
        if (!known) return refuse("unauthorized", "Please log in again");
        try {
            answer["data"] = game.Auth();
        } catch (const Refusal& refusal) {
            // Knows has already made this true, so a refusal by the game has to take it back.
            known = false;
            return refuse(refusal.type.c_str(), refusal.message);
        }
        return answer;
    }
    if (!known) return refuse("unauthorized", "Please log in first");
    Value result = game.Run(command, params);
    // The keys of a command's result go to the top level of the answer, whereas auth puts its
    // result under "data".
    for (auto& [key, value] : *result.As<Value::Map>()) answer[key] = value;
    return answer;
}

bool Responder::IsFile(const std::string& target) { return target.starts_with("/static/"); }

void Responder::Stock(std::vector<StaticFile> files) {
    for (auto& file : files) _files[file.path] = std::move(file.bytes);
}

// Only painted files are looked up: no path leads to the disk.
const std::string* Responder::Fetch(std::string_view method, const std::string& target) {
    // Cuts off "/static/", 8 characters, so IsFile must have accepted the target first. The query
    // goes before unescaping, so an escaped question mark stays part of the file name.
    const std::string path = Unescape(PathOfTarget(target).substr(8));
    fetched.push_back(std::string(method) + " " + path);
    return _files.Find(path);
}
