#include "server/Api.h"

std::string Unescape(std::string_view text) {
    auto digit = [](char c) { return c >= '0' && c <= '9' ? c - '0' : c >= 'a' && c <= 'f' ? c - 'a' + 10 : c >= 'A' && c <= 'F' ? c - 'A' + 10 : -1; };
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

Form ReadForm(std::string_view text) {
    Form form;
    while (!text.empty()) {
        std::string entry(text.substr(0, text.find('&')));
        text.remove_prefix(std::min(text.size(), entry.size() + 1));
        std::replace(entry.begin(), entry.end(), '+', ' ');
        const size_t equals = std::min(entry.find('='), entry.size());
        if (equals > 0) form[Unescape(entry.substr(0, equals))] = equals < entry.size() ? Unescape(entry.substr(equals + 1)) : std::string();
    }
    return form;
}

static Value Refuse(int status, const std::string& message) {
    Value answer;
    answer["error"]["message"] = message;
    answer["error"]["statusCode"] = status;
    return answer;
}

bool ServerApi::Knows(const std::string& token) const { return std::find(_tokens.begin(), _tokens.end(), token) != _tokens.end(); }

Value ServerApi::Login(const Form& form) {
    if (!_conduct.refuseLogin.empty()) return Refuse(403, _conduct.refuseLogin);
    Value answer;
    Value& data = answer["data"] = _game.Login(form);
    std::string token;
    std::random_device random;
    for (int i = 0; i < 32; ++i) token += "0123456789abcdef"[random() % 16];
    data["token"] = token;
    if (auto* changes = _conduct.login.As<Value::Map>())
        for (auto& [key, value] : *changes) data[key] = value;
    _tokens.push_back(std::move(token));
    if (_tokens.size() > 100) _tokens.erase(_tokens.begin());
    return answer;
}

std::string ServerApi::Answer(const std::string& path, const Form& form) {
    if (path == "login") return Login(form).ToJson();
    if (path == "news") return "{\"data\":[]}";
    if (path == "users/get") return "{\"data\":{}}";
    if (path == "prolong") {
        auto* token = form.Find("token");
        return token && Knows(*token) ? "{}" : Refuse(401, "This session is over").ToJson();
    }
    if (path == "users/log-error")
        for (auto& [key, value] : form)
            if (key != "token") _game.log("from the game: " + key + ": " + value.substr(0, 500));
    return "{}";
}
