/*
 * Sends form-encoded parameters to the game server and gives back the reply's text, adding the
 * session's token when there is one. SendGet and SendPost build the request from the shared
 * address and token and hand it to the shared client, so Init has to come before the first
 * request. The templates of Api then parse the text. A POST that fails on the way still yields a
 * JSON reply with an error in it, so its caller reads one form, while a GET without any reply
 * throws.
 */
#include "net/Api.h"
#include "engine/platform/Device.h"
#include "engine/platform/Web.h"
#include "engine/records/JsonScan.h"
#include "foundation/DeviceUtils.h"
#include "foundation/Logger.h"

// CreateErrorResponse writes these same two keys by hand, so a rename has to be made in both
// places.
RECORD(ApiError, message, statusCode)

Ref<IHttpClient> Api::httpClient;
std::string Api::url;
std::string Api::_token;

static const char* const mask = "***";

// Leaves out the data and nests the error as RawApiResponseData reads it: "x" with 404 gives
// {"error":{"message":"x","statusCode":404}}.
std::string HttpErrorFactory::CreateErrorResponse(const std::string& message, int responseStatusCode) const {
    Value error;
    error["message"] = message;
    error["statusCode"] = responseStatusCode;
    Value reply;
    reply["error"] = error;
    return reply.ToJson();
}

// A status that isn't in the list comes back as its digits: 404 gives "NotFound", 418 gives "418".
static std::string StatusName(int status) {
    static const std::pair<int, const char*> names[] = {{300, "MultipleChoices"},
                                                        {301, "MovedPermanently"},
                                                        {302, "Found"},
                                                        {303, "SeeOther"},
                                                        {304, "NotModified"},
                                                        {305, "UseProxy"},
                                                        {307, "TemporaryRedirect"},
                                                        {308, "PermanentRedirect"},
                                                        {400, "BadRequest"},
                                                        {401, "Unauthorized"},
                                                        {402, "PaymentRequired"},
                                                        {403, "Forbidden"},
                                                        {404, "NotFound"},
                                                        {405, "MethodNotAllowed"},
                                                        {406, "NotAcceptable"},
                                                        {407, "ProxyAuthenticationRequired"},
                                                        {408, "RequestTimeout"},
                                                        {409, "Conflict"},
                                                        {410, "Gone"},
                                                        {411, "LengthRequired"},
                                                        {412, "PreconditionFailed"},
                                                        {413, "RequestEntityTooLarge"},
                                                        {414, "RequestUriTooLong"},
                                                        {415, "UnsupportedMediaType"},
                                                        {416, "RequestedRangeNotSatisfiable"},
                                                        {417, "ExpectationFailed"},
                                                        {421, "MisdirectedRequest"},
                                                        {422, "UnprocessableEntity"},
                                                        {423, "Locked"},
                                                        {424, "FailedDependency"},
                                                        {426, "UpgradeRequired"},
                                                        {428, "PreconditionRequired"},
                                                        {429, "TooManyRequests"},
                                                        {431, "RequestHeaderFieldsTooLarge"},
                                                        {451, "UnavailableForLegalReasons"},
                                                        {500, "InternalServerError"},
                                                        {501, "NotImplemented"},
                                                        {502, "BadGateway"},
                                                        {503, "ServiceUnavailable"},
                                                        {504, "GatewayTimeout"},
                                                        {505, "HttpVersionNotSupported"},
                                                        {506, "VariantAlsoNegotiates"},
                                                        {507, "InsufficientStorage"},
                                                        {508, "LoopDetected"},
                                                        {510, "NotExtended"},
                                                        {511, "NetworkAuthenticationRequired"}};
    for (auto [code, name] : names)
        if (code == status) return name;
    return std::to_string(status);
}

static Web::Fields FieldsOf(const IHttpClient::Params& params) { return {params.begin(), params.end()}; }

// Connection failures become an error reply with code 0, and error statuses one with that status,
// whose own body is dropped. Other failures throw, and SendPost turns them into a reply.
Task<std::string> MultiThreadedHttpClient::PostAsync(std::string requestUri, Params paramValues) {
    WebRequest request;
    request.url = std::move(requestUri);
    request.method = "POST";
    request.headers = {{"User-Agent", _userAgent}, {"Content-Type", "application/x-www-form-urlencoded"}};
    request.body = Web::EncodeForm(FieldsOf(paramValues));
    WebResult result = co_await Web::Send(std::move(request));
    if (result.failure == WebFailure::Connection)
        co_return _httpErrorFactory.CreateErrorResponse("http request failed. Message:" + result.error, 0);
    if (result.failure == WebFailure::Status)
        co_return _httpErrorFactory.CreateErrorResponse(
            "Server responded with error status code: " + StatusName(result.status), result.status);
    if (!result.ok()) throw std::runtime_error(result.error);
    co_return std::move(result.body);
}

// The parameters have no name here because SendGet has already put them into the address. Unlike
// in PostAsync, a reply with an error status is returned with its own body, so the caller's
// parsing has to cope with it.
Task<std::string> MultiThreadedHttpClient::GetAsync(std::string requestUri, Params) {
    WebRequest request;
    request.url = std::move(requestUri);
    request.headers = {{"User-Agent", _userAgent}};
    WebResult result = co_await Web::Send(std::move(request));
    if (!result.ok() && result.failure != WebFailure::Status) throw std::runtime_error(result.error);
    co_return std::move(result.body);
}

// Address and path are later joined as they stand, so one of the two has to bring the slash
// between them.
void Api::Init(const std::string& apiBaseUrl) {
    url = apiBaseUrl;
    httpClient = GetHttpClientInstance();
}

// Makes a new client at each call; the one that requests go through is the one that Init stores.
Ref<IHttpClient> Api::GetHttpClientInstance() {
    return New<MultiThreadedHttpClient>(
        "Larkfield/" + VersionInfo::Load().version + " (Mobile; " + Device::operatingSystem() + ")",
        HttpErrorFactory());
}

static bool IsSecret(const std::string& key) { return key == "token" || key == "authToken"; }

// Gives one "key: value" line for each parameter, without a break at the end. The key "token" is
// left out altogether, while "authToken" keeps its line with a masked value: authToken=abc and
// id=7 give "authToken: ***" and "id: 7".
std::string Api::StringifyParams(const Params& paramValues) {
    std::string text;
    for (auto& [key, value] : paramValues)
        if (key != "token") text += (text.empty() ? "" : "\n") + key + ": " + (IsSecret(key) ? mask : value);
    return text;
}

std::string Api::HideToken(std::string text) {
    // An empty token has to be skipped: find matches an empty string at every position, so the
    // loop would insert masks without end.
    if (!_token.empty())
        for (size_t at = 0; (at = text.find(_token, at)) != std::string::npos;) text.replace(at, _token.size(), mask);
    return text;
}

// The values of all "token" keys, however deep.
static std::string HideTokens(std::string text) {
    static const std::string key = "\"token\"";
    for (size_t at = 0; (at = text.find(key, at)) != std::string::npos;) {
        // Moves past the key, so that the next search can't find the same one again.
        at += key.size();
        try {
            JsonScan scan(text.c_str() + at);
            scan.Expect(':');
            // The view points into the text itself, so the distance between the two addresses is
            // the position to replace. {"token":"abc","id":7} becomes {"token":"***","id":7}. The
            // replacement may move the text, so neither the view nor the scan may be used after
            // it.
            std::string_view value = scan.Value();
            text.replace(value.data() - text.c_str(), value.size(), '"' + std::string(mask) + '"');
        } catch (const DataError&) {
            // Where the value can't be read, its end isn't known either, so the text is cut right
            // after the key rather than logged with the value in it.
            return text.substr(0, at);
        }
    }
    return text;
}

// Path and parameters come by value because the coroutine still needs them after its caller has
// moved on.
Task<std::string> Api::SendGet(std::string path, Params paramValues) {
    std::string address = url + path;
    // Replaces a "token" that the caller may have passed.
    if (!_token.empty()) paramValues["token"] = _token;
    // The question mark comes only with parameters: id=7 adds "?id=7" to the path.
    if (!paramValues.empty()) address += "?" + Web::EncodeForm(FieldsOf(paramValues));
    // A reference of its own, so the request stays with the client it began with even if Init
    // replaces the shared one during the wait.
    Ref<IHttpClient> client = httpClient;
    co_return co_await client->GetAsync(std::move(address), std::move(paramValues));
}

// A std::exception from the client doesn't reach the caller: the log gets its cause, and the reply
// carries a general hint with code 0.
Task<std::string> Api::SendPost(std::string path, Params paramValues) {
    const std::string address = url + path;
    if (!_token.empty()) paramValues["token"] = _token;
    Logger::LogInfo("[api] >> " + path + ", params: " + StringifyParams(paramValues));
    Ref<IHttpClient> client = httpClient;
    std::string reply;
    try {
        reply = co_await client->PostAsync(address, std::move(paramValues));
    } catch (const std::exception& failure) {
        Logger::LogError(std::string("[api] http request error. ") + failure.what());
        co_return HttpErrorFactory().CreateErrorResponse("Check your internet connection or date and time settings", 0);
    }
    // Only the logged copy is masked; the caller gets the reply unchanged.
    Logger::LogInfo("[api] << " + path + ", response: " + HideTokens(reply));
    co_return reply;
}

// Retry counts from 0 and calls this from 2 on, so the first line logged belongs to the third try.
void RetryFuncUtils::LogAttempt(int attempt) { Logger::LogInfo("Network Retry connect " + std::to_string(attempt)); }
