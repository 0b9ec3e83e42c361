/*
 * Answers the calls that aren't game commands, from a path and a form to a JSON text. Answer wraps
 * Call, which picks the method by path and turns away what stands below its token check unless
 * Login has given out that token. Changes to the farm go through the Game, which saves or undoes
 * them, and a Refusal thrown on the way becomes an error answer. Accounts objects are made afresh
 * for each call, as they hold nothing but references.
 */
#include "server/Api.h"
#include "server/Accounts.h"
#include "server/rules/Inbox.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Ratings.h"
#include "server/rules/Rules.h"

// Turns %XX into the byte it stands for: "%41" gives 4 * 16 + 1 = 65, an "A". A percent sign
// without two hex digits after it stays as it is, so no input fails.
std::string Unescape(std::string_view text) {
    auto digit = [](char c) {
        return c >= '0' && c <= '9'   ? c - '0'
               : c >= 'a' && c <= 'f' ? c - 'a' + 10
               : c >= 'A' && c <= 'F' ? c - 'A' + 10
                                      : -1;
    };
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size() && digit(text[i + 1]) >= 0 && digit(text[i + 2]) >= 0) {
            result += static_cast<char>(digit(text[i + 1]) * 16 + digit(text[i + 2]));
            i += 2;
        } else {
            result += text[i];
        }
    }
    return result;
}

// Splits at "&" and then at the first "=", so a value may itself contain "=". From "a=1&b" come a
// with "1" and b with an empty text; an entry without a name, such as "=1", is dropped.
Form ReadForm(std::string_view text) {
    Form form;
    while (!text.empty()) {
        std::string entry(text.substr(0, text.find('&')));
        // The one more is for the "&"; the last entry has none, and without the min remove_prefix
        // would go past the end.
        text.remove_prefix(std::min(text.size(), entry.size() + 1));
        // This has to come before Unescape, or a plus sign sent as %2B would turn into a space
        // too.
        std::replace(entry.begin(), entry.end(), '+', ' ');
        const size_t equals = std::min(entry.find('='), entry.size());
        if (equals > 0)
            form[Unescape(entry.substr(0, equals))] =
                equals < entry.size() ? Unescape(entry.substr(equals + 1)) : std::string();
    }
    return form;
}

static Value Refuse(int status, const std::string& message) {
    Value answer;
    answer["error"]["message"] = message;
    answer["error"]["statusCode"] = status;
    return answer;
}

static Value RateApp(Game& game, const std::string& rate) {
    if (rate == "good") game.Change([&] { game.state["user"]["rate_app"] = 1; });
    Value answer;
    answer["data"]["app_rated"] = Int(game.state.At("user"), "rate_app");
    return answer;
}

static Value Data(Value data) {
    Value answer;
    answer["data"] = std::move(data);
    return answer;
}

static Value UseCode(Game& game, const std::string& code) {
    const CodeResult result = ApplyGiftCode(game, code);
    if (result == CodeResult::Unknown) return Refuse(404, "There is no such code");
    if (result == CodeResult::Spent) return Refuse(400, "This code cannot be used any more");
    Value answer;
    answer["data"]["status"] = "applied";
    return answer;
}

bool ServerApi::Knows(const std::string& token) const {
    return std::find(_tokens.begin(), _tokens.end(), token) != _tokens.end();
}

Value ServerApi::Login(const Form& form) {
    if (!_conduct.refuseLogin.empty()) return Refuse(403, _conduct.refuseLogin);
    // Only a developer or a scripted game may pick the player by id. PlayAs must run before
    // Game::Login, which reads its answer from the farm then in play.
    if (auto* id = form.Find("userId"); id && (_game.developer || _game.scripted))
        if (const int wanted = std::atoi(id->c_str()); wanted > 0) Accounts(_world, _game).PlayAs(wanted, saveFile);
    Value answer;
    Value& data = answer["data"] = _game.Login(form);
    Accounts(_world, _game).AddToLogin(data, form);
    std::string token;
    std::random_device random;
    for (int i = 0; i < 32; ++i) token += "0123456789abcdef"[random() % 16];
    data["token"] = token;
    // These entries are laid over the finished answer and so win over what the game and the
    // account have put there. The developer flag is read only afterwards, which lets them switch
    // it as well.
    if (auto* changes = _conduct.login.As<Value::Map>())
        for (auto& [key, value] : *changes) data[key] = value;
    _game.developer = Int(data, "developerMode") == 1;
    _tokens.push_back(std::move(token));
    // The oldest token goes first: with the 101st login the session of the first one is over.
    if (_tokens.size() > 100) _tokens.erase(_tokens.begin());
    return answer;
}

Value ServerApi::AccountCall(const std::string& path, const Form& form) {
    Accounts accounts(_world, _game);
    // A deletion request needs no sign-in, unlike the two other paths that Call sends here.
    if (path == "user/deletion-request") return Data(accounts.RequestDeletion());
    if (!Accounts::IsSignedIn(form)) return Refuse(401, "Nobody is known by this sign-in");
    if (path == "check-alternative-world") return Data(accounts.AlternativeWorld());
    auto* id = form.Find("switchToId");
    Value account = id ? accounts.SwitchWorld(*id, saveFile) : Value();
    // A none from SwitchWorld means that the farm is unknown, that the player is already linked,
    // or that the farm to be left couldn't be written.
    return account.isNone() ? Refuse(400, "This farm can't be chosen") : Data(std::move(account));
}

Value ServerApi::News(const std::string& language) const {
    auto* posts = _world.news.Find(language);
    // A language without news gets the English posts; without those either, the list is empty.
    if (!posts) posts = _world.news.Find("en");
    Value answer;
    Value::List told;
    const Value& own = _game.state.At("own");
    // Each post is a copy, because the lines below change it for this player while the world's own
    // record must stay as it is.
    for (Value post : posts ? List(*posts, "posts") : Value::List()) {
        if (Int(post, "from_level") > _game.level()) continue;
        // Quest 0 means that the post waits for no quest.
        if (const int quest = Int(post, "opens_with_quest"); quest && !HasBegun(_game, quest)) continue;
        const std::string id = Text(post, "id");
        post["read"] = Int(post, "read") || !own.At("news_read").At(id).isNone();
        post["gift_received"] = !own.At("news_gifts").At(id).isNone();
        // The player's game learns only whether there is a gift; the gift itself is erased from
        // the copy and is read again from the world in TakeGift.
        post["gift_costs"] = List(post, "gift").empty() ? "0" : "1";
        Erase(post, "gift");
        const std::string picture = Text(post, "image");
        // The plain file name gives way to a record with a path. Without a name, or when pictureAt
        // isn't set, the image stays none.
        post["image"] = Value();
        if (!picture.empty() && pictureAt) post["image"]["path"] = pictureAt(picture);
        told.push_back(std::move(post));
    }
    answer["data"] = std::move(told);
    return answer;
}

// Looks for the id in all languages, since the call doesn't name one. The return at the first
// match ends both loops, so a post is marked once, and an unknown id changes nothing.
void ServerApi::MarkAsRead(const std::string& id) {
    for (auto& [language, posts] : _world.news)
        for (auto& post : List(posts, "posts"))
            if (Text(post, "id") == id) return _game.Change([&] { _game.state["own"]["news_read"][id] = 1; });
}

void ServerApi::TakeGift(const std::string& id) {
    // A gift already noted under news_gifts isn't sent a second time.
    if (!_game.state.At("own").At("news_gifts").At(id).isNone()) return;
    for (auto& [language, posts] : _world.news)
        for (auto& post : List(posts, "posts"))
            if (Text(post, "id") == id && !List(post, "gift").empty())
                return SendNewsGift(_game, id, List(post, "gift"));
}

std::string ServerApi::Answer(const std::string& path, const Form& form) {
    try {
        return Call(path, form).ToJson();
    } catch (const Refusal& refusal) {
        // A farm that couldn't be saved is the server's trouble and gives 500; other refusals come
        // from what was asked and give 400.
        return Refuse(refusal.type == "not_saved" ? 500 : 400, refusal.message).ToJson();
    }
}

// The paths above the token check are answered without a session, login among them because it is
// what creates one. A missing field reads as an empty text, and a path that fits nothing ends,
// like the news marks, in an empty map rather than an error.
Value ServerApi::Call(const std::string& path, const Form& form) {
    auto field = [&](const char* name) {
        auto* value = form.Find(name);
        return value ? *value : std::string();
    };
    Value done;
    done.MakeMap();

    if (path == "login") return Login(form);
    if (path == "news") return News(field("language"));
    if (path == "users/get") return Data(UserRecords(_game, field("ids"), field("fields")));
    if (path == "users/suggest-friends") return Data(SuggestedUsers(_game));
    if (path == "get-ratings") return Data(RatingsOf(_game, field("name"), field("ids")));
    if (path == "get-top-ratings") return Data(TopRatings(_game, field("name")));
    if (path == "ratings/local-rating") return Data(LocalRatingGroup(_game, Int(Value(field("local_rating_id")))));
    if (path == "users/log-error") {
        for (auto& [key, value] : form)
            if (key != "token") _game.log("from the game: " + key + ": " + value.substr(0, 500));
        return done;
    }

    // All that can change the farm stands below.
    if (!Knows(field("token"))) return Refuse(401, "This session is over");
    if (path == "check-alternative-world" || path == "user/switch-world" || path == "user/deletion-request")
        return AccountCall(path, form);
    if (path == "user/apply_gift_code") return UseCode(_game, field("code"));
    if (path == "user/rate-app") return RateApp(_game, field("rate"));
    if (path == "news/mark-as-read") MarkAsRead(field("id"));
    if (path == "news/receive-gift") TakeGift(field("news_id"));
    return done;  // also for "prolong"
}
