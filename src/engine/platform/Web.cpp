/*
 * Carries out HTTP and file requests and hands the results to the callers' tasks on the main
 * thread. Send stores a completion under a number and starts Transfer on the web thread, which
 * reads a file or runs Exchange over a new or kept connection and follows redirects. The result
 * travels back with the number and is dropped if nobody waits any more. While a WebHost lives, it
 * answers instead. The web thread starts on first use; its streams and idle connections may be
 * touched only there, since `here` is null elsewhere.
 */
#include "engine/platform/Web.h"
#include <boost/beast/http.hpp>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <future>
#include <map>
#include <sstream>
#include <thread>
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/WebHost.h"
#include "engine/platform/WebStream.h"

namespace http = beast::http;
using asio::use_awaitable;
using boost::system::error_code;
using boost::system::system_error;

namespace {
struct WebThread;
thread_local WebThread* here = nullptr;  // set on the web thread alone
WebThread* line = nullptr;               // the main thread's view of it

struct WebThread {
    WebThread()
        : guard(context.get_executor()), thread([this] {
              here = this;
              context.run();
              finished.set_value();
          }) {}

    // Built with the first stream and shared by the later ones. Certificates are checked against
    // the system's default store; Connect adds the check of the host name.
    asio::ssl::context& tls() {
        if (!_tls) {
            _tls.emplace(asio::ssl::context::tls_client);
            _tls->set_options(asio::ssl::context::default_workarounds | asio::ssl::context::no_tlsv1 |
                              asio::ssl::context::no_tlsv1_1);
            _tls->set_default_verify_paths();
            _tls->set_verify_mode(asio::ssl::verify_peer);
        }
        return *_tls;
    }

    std::promise<void> finished;
    asio::io_context context{1};
    // Streams enter and leave in their constructor and destructor, so that EndThread can reach
    // those in the middle of a transfer.
    std::set<WebStream*> streams;
    std::multimap<std::string, std::unique_ptr<WebStream>> idle;  // connections kept for the next request
    bool ending = false;
    // Keeps run() from returning while there is nothing to do; EndThread resets it so that the
    // thread can finish.
    asio::executor_work_guard<asio::io_context::executor_type> guard;
    // Runs as soon as it is constructed, so finished, context and guard, which it needs, are
    // declared above it.
    std::thread thread;

private:
    std::optional<asio::ssl::context> _tls;
};

// For the main thread. Clearing `line` first lets a later request start a fresh thread. The rest
// is posted, because streams may be touched only on their own thread; once they are aborted and
// the guard is gone, run() returns by itself.
void EndThread() {
    WebThread* old = std::exchange(line, nullptr);
    if (!old) return;
    asio::post(old->context, [old] {
        old->ending = true;
        // Must happen on this thread: the destructor of a stream uses `here`, which is null on the
        // main thread.
        old->idle.clear();
        for (WebStream* stream : old->streams) stream->Abort();
        old->guard.reset();
    });
    // The look-up of a name cannot be broken off; then its memory is left to the end of the process.
    bool clean = old->finished.get_future().wait_for(std::chrono::seconds(1)) == std::future_status::ready;
    // After a stop, suspended transfers may still own streams. Deleting the context would destroy
    // them on the main thread, where `here` is null, so the object is kept.
    if (!clean) old->context.stop();
    old->thread.join();
    if (clean) delete old;
}
struct AtExit {
    ~AtExit() { EndThread(); }
} atExit;

bool IsPlain(char c) { return c > ' ' && c < 0x7f; }

// A space, 0x20, becomes %20. The cast keeps bytes from 0x80 up from being shifted as negative
// numbers.
void Escape(std::string& out, char c) {
    static const char digits[] = "0123456789ABCDEF";
    out += '%';
    out += digits[static_cast<uint8_t>(c) >> 4];
    out += digits[c & 15];
}
}  // namespace

// The web thread gets its own context, even while EndThread has already cleared `line`. Elsewhere
// the call may start the thread, and `line` has no lock, so only the main thread may do that.
asio::io_context& WebContext() {
    if (here) return here->context;
    if (!line) line = new WebThread;
    return line->context;
}

bool WebRuns() { return line; }

// Splits a URL into its parts and throws std::invalid_argument if the scheme is not one of the
// four or the host is unusable. A URL ending in [::1]:8443/a b?c#d gives host ::1, port 8443 and
// target /a%20b?c; the fragment is not sent.
WebAddress::WebAddress(const std::string& url) {
    size_t colon = url.find("://");
    std::string scheme = url.substr(0, colon);
    if (colon == std::string::npos || (scheme != "http" && scheme != "https" && scheme != "ws" && scheme != "wss"))
        throw std::invalid_argument("no web address: " + url);
    secure = scheme == "https" || scheme == "wss";
    // Through a proxy, all but plain http needs a CONNECT tunnel.
    tunnels = scheme != "http";
    size_t start = colon + 3;
    size_t end = std::min(url.find_first_of("/?#", start), url.size());
    host = url.substr(start, end - start);
    // Finds the character before the trailing digits; only a colon there marks a port. In [::1] it
    // is the bracket, so the colons of the address are not mistaken for one.
    size_t digits = host.find_last_not_of("0123456789");
    if (digits != std::string::npos && host[digits] == ':') {
        port = host.substr(digits + 1);
        host.resize(digits);
    }
    if (port.empty()) port = secure ? "443" : "80";
    if (host.size() > 2 && host.front() == '[' && host.back() == ']') host = host.substr(1, host.size() - 2);
    if (host.empty() || host.find('@') != std::string::npos || !std::ranges::all_of(host, IsPlain))
        throw std::invalid_argument("no host in " + url);
    // A URL that goes straight from host to query still needs a path: ?q becomes /?q.
    if (end == url.size() || url[end] != '/') target = "/";
    // A percent sign is plain and passes through, so what the caller has already escaped is not
    // escaped twice.
    for (char c : url.substr(end, url.find('#', end) - end)) {
        if (IsPlain(c)) target += c;
        else Escape(target, c);
    }
}

// Puts the brackets back that the constructor took off, as otherwise the port could not be told
// from the end of an IPv6 address.
std::string WebAddress::place() const {
    return (host.find(':') == std::string::npos ? host : "[" + host + "]") + ":" + port;
}

// Leaves out the port if it is the default: 443 goes when secure, while 8443 stays. The extra 1 is
// the colon.
std::string WebAddress::hostHeader() const {
    const std::string whole = place();
    return port == (secure ? "443" : "80") ? whole.substr(0, whole.size() - port.size() - 1) : whole;
}

// Nothing means a direct connection: no proxy is set, the host is this machine, or no_proxy lists
// it. A malformed proxy setting throws like any other bad address.
std::optional<WebAddress> ProxyFor(const WebAddress& address) {
    const char* proxy = std::getenv(address.secure ? "https_proxy" : "http_proxy");
    if (!proxy || !*proxy || address.host == "localhost" || address.host == "::1" || address.host.starts_with("127."))
        return std::nullopt;
    const char* direct = std::getenv("no_proxy");
    std::istringstream ends(direct ? direct : "");
    for (std::string end; std::getline(ends >> std::ws, end, ',');) {
        if (end == "*" || address.host == end) return std::nullopt;
        // The dot makes an entry match whole labels only: lan becomes .lan, which fits nas.lan but
        // not vlan. The host lan itself was matched above.
        if (!end.starts_with('.')) end.insert(0, ".");
        if (address.host.ends_with(end)) return std::nullopt;
    }
    return WebAddress(std::strstr(proxy, "://") ? proxy : std::string("http://") + proxy);
}

// Can only be built on the web thread, as both the context and the TLS settings come from `here`.
WebStream::WebStream() : _stream(here->context, here->tls()) { here->streams.insert(this); }
WebStream::~WebStream() { here->streams.erase(this); }

// Resolves, connects, asks a proxy for a tunnel if need be, then does the TLS handshake. The timer
// is set anew for each step after the look-up, so patience limits a step and not the whole.
// Failures are thrown.
asio::awaitable<void> WebStream::Connect(WebAddress address, std::chrono::milliseconds patience) {
    asio::ip::tcp::resolver resolver(here->context);
    const std::optional<WebAddress> proxy = ProxyFor(address);
    const WebAddress& next = proxy ? *proxy : address;
    auto places = co_await resolver.async_resolve(next.host, next.port, use_awaitable);
    // The look-up can't be aborted, so EndThread may have passed over this stream while it waited;
    // without this check it would go on to connect.
    if (here->ending) throw system_error(asio::error::operation_aborted);
    tcp().expires_after(patience);
    co_await tcp().async_connect(places, use_awaitable);
    tcp().socket().set_option(asio::ip::tcp::no_delay(true));
    // The tunnel is asked for in plain HTTP beneath the TLS layer. The handshake further down then
    // runs through it with the real host, not with the proxy.
    if (proxy && address.tunnels) {
        http::request<http::empty_body> ask(http::verb::connect, address.place(), 11);
        ask.set(http::field::host, ask.target());
        tcp().expires_after(patience);
        co_await http::async_write(tcp(), ask, use_awaitable);
        http::response_parser<http::empty_body> answer;
        // An accepted CONNECT has no body; what follows the header belongs to the tunnel.
        answer.skip(true);
        beast::flat_buffer buffer;
        co_await http::async_read_header(tcp(), buffer, answer, use_awaitable);
        if (answer.get().result() != http::status::ok) throw system_error(asio::error::connection_refused);
    }
    _secure = address.secure;
    if (!_secure) co_return;
    error_code named;
    asio::ip::make_address(address.host, named);
    if (named) SSL_set_tlsext_host_name(_stream.native_handle(), address.host.c_str());  // numbers are no name
    // The name in the certificate must be that of the wanted host, also behind a proxy.
    _stream.set_verify_callback(asio::ssl::host_name_verification(address.host));
    tcp().expires_after(patience);
    co_await _stream.async_handshake(asio::ssl::stream_base::client, use_awaitable);
}

namespace {
// Where an answer's body goes: into memory, or into a file that gets its name once it is whole.
class Sink {
public:
    explicit Sink(const WebRequest& request) : _path(request.saveTo), _largest(request.largest) {
        if (_path.empty()) return;
        // The number keeps two downloads to the same path apart: they write to x.1.part and
        // x.2.part.
        static int count = 0;
        _part = _path + "." + std::to_string(++count) + ".part";
        _file = std::fopen(_part.c_str(), "wb");
        if (!_file) Fail();
    }
    // The file is still open only if Finish was never reached, so an answer that broke off leaves
    // no part behind.
    ~Sink() {
        if (_file) {
            std::fclose(_file);
            std::remove(_part.c_str());
        }
    }
    Sink(const Sink&) = delete;

    // The limit holds for memory alone; a file may grow until writing fails. With a limit of 100
    // and 90 bytes held, 20 more throw and nothing of them is added.
    void Add(const char* data, size_t size) {
        if (_file ? std::fwrite(data, 1, size, _file) == size : body.size() + size <= _largest) {
            if (!_file) body.append(data, size);
            return;
        }
        if (_file) Fail();
        throw std::length_error("the answer is larger than " + std::to_string(_largest) + " bytes");
    }
    // Must be called once the answer is complete, or the destructor throws the file away. Closing
    // comes before renaming because buffered bytes are written then, and a full disk may show only
    // here.
    void Finish() {
        if (!_file) return;
        bool written = std::fclose(std::exchange(_file, nullptr)) == 0;
        if (written && std::rename(_part.c_str(), _path.c_str()) == 0) return;
        // Removing the part may change errno, which Fail still needs for its message.
        int error = errno;
        std::remove(_part.c_str());
        errno = error;
        Fail();
    }

    std::string body;

private:
    [[noreturn]] void Fail() { throw std::runtime_error("unable to write " + _path + ": " + std::strerror(errno)); }
    std::string _path;
    std::string _part;
    size_t _largest;
    FILE* _file = nullptr;
};

// Everything outside 200 to 299 counts as a failure, redirects too; Transfer starts with an empty
// result when it follows one.
void SetStatus(WebResult& result, int status, std::string_view reason) {
    result.status = status;
    if (status / 100 == 2) return;
    result.failure = WebFailure::Status;
    result.error = "HTTP/1.1 " + std::to_string(status) + " " + std::string(reason);
}

// Answers like a server, with a status and a content-length. HEAD reads the file through just to
// count its bytes.
void ReadFile(const WebRequest& request, WebResult& result) {
    std::string path = request.url.substr(7);
    std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
    std::vector<char> chunk(64 << 10);
    // The first read comes before the sink is made, so a path that can't be opened or read gives a
    // 404 and creates no part file.
    size_t size = file ? std::fread(chunk.data(), 1, chunk.size(), file.get()) : 0;
    if (!file || std::ferror(file.get())) return SetStatus(result, 404, "Not Found");
    Sink sink(request);
    size_t whole = 0;
    for (; size > 0; size = std::fread(chunk.data(), 1, chunk.size(), file.get())) {
        whole += size;
        if (request.method != "HEAD") sink.Add(chunk.data(), size);
    }
    if (std::ferror(file.get())) throw std::runtime_error("unable to read " + path);
    sink.Finish();
    result.headers.emplace_back("content-length", std::to_string(whole));
    result.body = std::move(sink.body);
    SetStatus(result, 200, "OK");
}

// Peeks at one byte without waiting. Only "would block" means open and quiet; an end of file or
// bytes nobody asked for rule the connection out.
bool IsUsable(WebStream& stream) {  // the other side may have closed it meanwhile
    error_code error;
    char byte;
    stream.tcp().socket().non_blocking(true, error);
    stream.tcp().socket().receive(asio::buffer(&byte, 1), asio::socket_base::message_peek, error);
    return error == asio::error::would_block;
}

// Connections found dead are closed on the way, as each turn of the loop destroys its stream. Null
// if none is left for the site.
std::unique_ptr<WebStream> TakeIdle(const std::string& site) {
    while (true) {
        auto found = here->idle.find(site);
        if (found == here->idle.end()) return nullptr;
        auto stream = std::move(found->second);
        here->idle.erase(found);
        if (IsUsable(*stream)) return stream;
    }
}

// One request and its answer, without redirects. Fills in the status and headers before the body,
// so they remain in the result if the body fails. Throws on a broken link, a timeout or a sink
// that can't take the data.
asio::awaitable<void> Exchange(const WebRequest& request, WebResult& result) {
    WebAddress address(request.url);
    std::chrono::milliseconds patience(static_cast<int>(request.patience * 1000));
    http::request<http::string_body> message;
    message.method_string(request.method);
    // A proxy that reads the request itself needs the whole address in the first line; inside a
    // tunnel or on a direct connection the path is enough.
    const bool proxyReads = !address.tunnels && ProxyFor(address);
    message.target(proxyReads ? "http://" + address.hostHeader() + address.target : address.target);
    message.version(11);
    for (auto& [name, value] : request.headers) message.set(name, value);
    // Set after the caller's headers, so it replaces any Host among them. The payload's length can
    // be computed only once the body is in place.
    message.set(http::field::host, address.hostHeader());
    message.body() = request.body;
    message.prepare_payload();

    auto stream = TakeIdle(address.site());
    // Only GET and HEAD may be repeated after a kept connection fails: the server may already have
    // acted on a POST.
    bool kept = stream && (request.method == "GET" || request.method == "HEAD");
    std::optional<http::response_parser<http::buffer_body>> reading;
    beast::flat_buffer buffer;
    while (true) {
        if (!stream) {
            stream = std::make_unique<WebStream>();
            co_await stream->Connect(address, patience);
        }
        // A parser serves for one answer, so a second try needs a new one.
        reading.emplace();
        reading->body_limit(UINT64_MAX);  // the sink has its own
        reading->skip(request.method == "HEAD");
        error_code error;
        stream->tcp().expires_after(patience);
        co_await http::async_write(*stream, message, asio::redirect_error(use_awaitable, error));
        stream->tcp().expires_after(patience);
        if (!error)
            co_await http::async_read_header(*stream, buffer, *reading, asio::redirect_error(use_awaitable, error));
        if (!error) break;
        // One retry at most, as the exchange clears kept. A timeout or an answer that had already
        // begun is final, and so is a failure on a new connection.
        if (!std::exchange(kept, false) || error == beast::error::timeout || reading->got_some())
            throw system_error(error);
        stream = nullptr;  // the other side was just closing it
        buffer.clear();
    }
    auto& parser = *reading;
    auto& answer = parser.get();
    for (auto& field : answer) {
        std::string name(field.name_string());
        for (char& c : name) c = static_cast<char>(std::tolower(static_cast<uint8_t>(c)));
        result.headers.emplace_back(std::move(name), std::string(field.value()));
    }
    SetStatus(result, answer.result_int(), std::string_view(answer.reason().data(), answer.reason().size()));

    WebRequest wanted;  // an error page never becomes the file
    wanted.largest = request.largest;
    if (result.ok()) wanted.saveTo = request.saveTo;
    Sink sink(wanted);
    std::vector<char> chunk(64 << 10);
    while (!parser.is_done()) {
        answer.body().data = chunk.data();
        answer.body().size = chunk.size();
        stream->tcp().expires_after(patience);
        error_code error;
        co_await http::async_read_some(*stream, buffer, parser, asio::redirect_error(use_awaitable, error));
        // need_buffer only says that the chunk is full; the next turn offers it again.
        if (error && error != http::error::need_buffer) throw system_error(error);
        // The parser leaves in size the room it did not use: with 60000 of 65536 left, 5536 bytes
        // have arrived.
        sink.Add(chunk.data(), chunk.size() - answer.body().size);
    }
    sink.Finish();
    result.body = std::move(sink.body);
    // Eight connections at most are kept, over all sites. None may be added once the thread is
    // ending, because the list has been cleared by then and would be destroyed on the main thread.
    if (parser.keep_alive() && !here->ending && here->idle.size() < 8)
        here->idle.emplace(address.site(), std::move(stream));
}

// A link as it stands on a page.
std::string Follow(const std::string& page, const std::string& link) {
    if (link.find("://") < link.find_first_of("/?#")) return link;
    // On a page with the path /a/b?c=1/2, the link d leads to /a/d, ?x to /a/b?x and /d to /d. The
    // search for the folder starts at the query, so the slash in 1/2 does not count.
    const size_t host = page.find("://") + 3, path = std::min(page.find_first_of("/?#", host), page.size()),
                 query = std::min(page.find_first_of("?#", host), page.size()), folder = page.rfind('/', query);
    if (link.starts_with("//")) return page.substr(0, host - 2) + link;
    if (link.starts_with("/")) return page.substr(0, path) + link;
    if (link.starts_with("?")) return page.substr(0, query) + link;
    // If the last slash belongs to the scheme, the page has no path, and the link goes right below
    // the host.
    return (folder < host ? page.substr(0, path) + "/" : page.substr(0, folder + 1)) + link;
}

// Whether the answer names another place; the request then is the one for there.
bool IsSentOn(const WebResult& result, WebRequest& request) {
    const std::string* link = result.Header("location");
    const int status = result.status;
    if (!link || !((status >= 301 && status <= 303) || status == 307 || status == 308)) return false;
    const std::string url = Follow(request.url, *link);
    // Only web addresses are followed, so an answer can't point to a local file, and a request
    // that began on https never drops to http.
    if (!url.starts_with("https://") && (!url.starts_with("http://") || request.url.starts_with("https"))) return false;
    request.url = url;
    // 301 to 303 go on as a GET without a body; 307 and 308 repeat the method and body as they
    // were.
    if (status <= 303 && request.method != "HEAD") {  // only the answer is there
        request.method = "GET";
        request.body.clear();
    }
    return true;
}

// Takes its arguments by value, because it runs on after Send has returned. Every caught failure
// becomes part of the result, so done is called whether or not the transfer worked.
asio::awaitable<void> Transfer(WebRequest request, std::function<void(WebResult)> done) {
    WebResult result;
    try {
        if (request.url.starts_with("file://")) ReadFile(request, result);
        else co_await Exchange(request, result);
        // Ten redirects at most; an eleventh is returned as it is, with its status as the failure.
        // A file's result has no location header and ends the loop at once.
        for (int turns = 0; turns < 10 && IsSentOn(result, request); ++turns) {
            result = {};
            co_await Exchange(request, result);
        }
    } catch (const system_error& error) {
        // Must stand before std::exception, from which system_error derives, or link failures
        // would be reported as Data.
        result.failure = error.code() == beast::error::timeout ? WebFailure::Timeout : WebFailure::Connection;
        result.error = error.code().message();
    } catch (const std::invalid_argument& error) {
        result.failure = WebFailure::Connection;
        result.error = error.what();
    } catch (const std::exception& error) {
        result.failure = WebFailure::Data;
        result.error = error.what();
    }
    done(std::move(result));
}

// What a transfer would have made of the host's reply; a file needs none.
WebResult Receive(const WebRequest& request, const WebHost::Reply& reply) {
    WebResult result;
    try {
        if (request.url.starts_with("file://")) {
            ReadFile(request, result);
        } else if (reply.status == 0) {
            result.failure = WebFailure::Connection;
            result.error = "Connection refused";
        } else {
            const auto reason = http::obsolete_reason(http::int_to_status(static_cast<unsigned>(reply.status)));
            SetStatus(result, reply.status, std::string_view(reason.data(), reason.size()));
            result.headers.emplace_back("content-length", std::to_string(reply.body.size()));
            // As in Exchange, an error page stays in memory even if the request names a file. The
            // sink copies the bytes, so the reply's view has to last only for this call.
            Sink sink(result.ok() ? request : WebRequest());
            if (request.method != "HEAD") sink.Add(reply.body.data(), reply.body.size());
            sink.Finish();
            result.body = std::move(sink.body);
        }
    } catch (const std::exception& error) {
        result.failure = WebFailure::Data;
        result.error = error.what();
    }
    return result;
}

// Those who wait stay on the main thread; the web thread knows only their numbers.
std::map<int, Completion<WebResult>>& waiting = *new std::map<int, Completion<WebResult>>;
}  // namespace

// Compares exactly, so the name must be given in lower case. Of repeated headers the first is
// returned; null if there is none.
const std::string* WebResult::Header(std::string_view name) const {
    for (auto& [key, value] : headers)
        if (key == name) return &value;
    return nullptr;
}

// The entry is made before the request starts, so an answer finds it however soon it comes.
Task<WebResult> Web::Send(WebRequest request) {
    static int count = 0;
    int id = ++count;
    auto task = waiting[id].task();
    auto done = [id](WebResult result) {
        MainThreadExecutor::Resume([id, result = std::move(result)]() mutable {
            // Taken out of the map before it is set, so code that goes on from here can send or
            // cancel without disturbing the entry. After CancelAll nothing is found and the result
            // is dropped.
            auto found = waiting.extract(id);
            if (found) found.mapped().Set(std::move(result));
        });
    };
    WebHost* host = WebHost::current();
    if (!host) asio::co_spawn(WebContext(), Transfer(std::move(request), done), asio::detached);
    else if (request.url.starts_with("file://")) done(Receive(request, {}));
    else host->OnRequest(request, [request, done](const WebHost::Reply& reply) { done(Receive(request, reply)); });
    return task;
}

Task<WebResult> Web::Get(std::string url) {
    WebRequest request;
    request.url = std::move(url);
    return Send(std::move(request));
}

Task<WebResult> Web::Head(std::string url) {
    WebRequest request;
    request.url = std::move(url);
    request.method = "HEAD";
    return Send(std::move(request));
}

Task<WebResult> Web::PostForm(std::string url, const Fields& fields) {
    WebRequest request;
    request.url = std::move(url);
    request.method = "POST";
    request.headers.emplace_back("Content-Type", "application/x-www-form-urlencoded");
    request.body = EncodeForm(fields);
    return Send(std::move(request));
}

Task<WebResult> Web::Download(std::string url, std::string path) {
    WebRequest request;
    request.url = std::move(url);
    request.saveTo = std::move(path);
    return Send(std::move(request));
}

// The pair q and "a b&c" becomes q=a+b%26c. Pairs keep their order, and an empty value still gets
// its equals sign.
std::string Web::EncodeForm(const Fields& fields) {
    std::string form;
    auto add = [&](const std::string& text) {
        for (char c : text) {
            // strchr also finds the terminating zero, so without the test of c a zero byte would
            // pass unescaped.
            if (std::isalnum(static_cast<uint8_t>(c)) || (c && std::strchr("-_.*", c))) form += c;
            else if (c == ' ') form += '+';
            else Escape(form, c);
        }
    };
    for (auto& [key, value] : fields) {
        if (!form.empty()) form += '&';
        add(key);
        form += '=';
        add(value);
    }
    return form;
}

// The thread goes first, so no transfer can produce a result any more; those already on their way
// find no entry.
void Web::Shutdown() {
    EndThread();
    CancelAll();
}

// Each entry leaves the map before it is cancelled, so the loop holds no iterator that woken code
// could invalidate.
void Web::CancelAll() {
    while (!waiting.empty()) waiting.extract(waiting.begin()).mapped().Cancel();
}
