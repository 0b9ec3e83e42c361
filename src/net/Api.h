#pragma once
#include <string>
#include "engine/core/Task.h"
#include "engine/records/Record.h"

struct ApiError {
    std::string ToString() const { return "Api error. Code: " + std::to_string(statusCode) + ". Message: " + message; }
    std::string message;
    int statusCode = 0;
};

// What every path answers. An error means failure, whatever the data say.
template<class T>
struct RawApiResponseData {
    T data{};
    std::optional<ApiError> error;
};
template<class T>
const RecordTable& ApiTable() {
    static const RecordTable made = [] {
        RawApiResponseData<T> reply;
        RecordTable table("RawApiResponseData");
        table.Add(&reply, "data, error", reply.data, reply.error);
        return table;
    }();
    return made;
}
template<class T>
struct KindOf<RawApiResponseData<T>> {
    static constexpr Kind kind{Kind::Record, nullptr, &ApiTable<T>};
};

class IHttpClient {
public:
    using Params = Dictionary<std::string, std::string>;
    virtual Task<std::string> PostAsync(std::string requestUri, Params paramValues) = 0;
    virtual Task<std::string> GetAsync(std::string requestUri, Params paramValues) = 0;
};

// Local failures in the form of the server's own.
class HttpErrorFactory {
public:
    std::string CreateErrorResponse(const std::string& message, int responseStatusCode) const;
};

class MultiThreadedHttpClient : public Object, public IHttpClient {  // kept until the end
public:
    MultiThreadedHttpClient(std::string userAgentHeader, HttpErrorFactory httpErrorFactory)
        : Object(false), _userAgent(std::move(userAgentHeader)), _httpErrorFactory(httpErrorFactory) {}
    Task<std::string> PostAsync(std::string requestUri, Params paramValues) override;
    Task<std::string> GetAsync(std::string requestUri, Params paramValues) override;

private:
    std::string _userAgent;
    HttpErrorFactory _httpErrorFactory;
};

// The game server's HTTP API: login, news, friends and the like.
class Api {
public:
    using Params = IHttpClient::Params;
    static void Init(const std::string& apiBaseUrl);
    static Ref<IHttpClient> GetHttpClientInstance();
    static void SetToken(const std::string& value) { _token = value; }
    static std::string StringifyParams(const Params& paramValues);  // for the log: without secrets
    // the same for a text that may hold the session's token
    static std::string HideToken(std::string text);

    // T is the whole reply. Fails when there is none, or none that can be read.
    template<class T>
    static Task<T> Get(std::string path, Params paramValues = {}) {
        std::string reply = co_await SendGet(std::move(path), std::move(paramValues));
        co_return FromJson<T>(std::move(reply));
    }
    // T is the reply's data. Fails only when the reply can't be read.
    template<class T>
    static Task<RawApiResponseData<T>> Post(std::string path, Params paramValues = {}) {
        std::string reply = co_await SendPost(std::move(path), std::move(paramValues));
        co_return FromJson<RawApiResponseData<T>>(std::move(reply));
    }

    static Ref<IHttpClient> httpClient;
    static std::string url;

private:
    static Task<std::string> SendGet(std::string path, Params paramValues);
    static Task<std::string> SendPost(std::string path, Params paramValues);
    static std::string _token;  // the session's, from the login on
};

class RetryFuncUtils {
public:
    template<class T>
    static Task<T> Retry(std::function<Task<T>()> startTask, int times) {
        std::exception_ptr last = std::make_exception_ptr(std::invalid_argument("no attempt"));
        for (int i = 0; i < times; ++i) {
            if (i >= 2) LogAttempt(i);
            try {
                co_return co_await startTask();
            } catch (const Cancelled&) {
                throw;
            } catch (...) {
                last = std::current_exception();
            }
        }
        std::rethrow_exception(last);
    }

private:
    static void LogAttempt(int attempt);
};
