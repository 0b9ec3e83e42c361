/*
 * Runs web requests, downloads, redirects, proxies, local files, certificates and web sockets
 * against small servers that the tests script as lambdas given to a Peer. A lambda reads the text
 * of a request from its socket and writes the raw answer back, so a test can compare exact bytes
 * on both sides. The test starts a task or a socket and lets Wait or Until hold it until the
 * outcome is there. Listener turns the signals of a web socket into one string, so their order is
 * checked along with their content. The fixture gives the tests a folder and, after each, shuts
 * the web client down before it counts the objects still alive.
 */
#include <boost/asio/ssl.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <openssl/x509v3.h>
#include <sys/resource.h>
#include <unistd.h>
#include "Peer.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/platform/Web.h"
#include "engine/platform/WebSocket.h"
#include "engine/platform/WebStream.h"

namespace {
struct WebTest : testing::Test {
    // The process number keeps test programs that run side by side out of each other's folder.
    // Tests of one process share the name, so TearDown has to remove the folder each time.
    std::string folder = std::filesystem::temp_directory_path() / ("larkfield-web-" + std::to_string(getpid()));
    void SetUp() override { std::filesystem::create_directories(folder); }
    void TearDown() override {
        // The count comes last because work still queued for the main thread or on the clock could
        // hold references to objects.
        Web::Shutdown();
        MainThreadExecutor::RunFrame();
        Clock::CancelAll();
        std::filesystem::remove_all(folder);
        EXPECT_EQ(Object::ReportAlive(), 0);
    }
};

// A task that is not done when Until gives up fails the test and yields an empty result. The
// caller's checks then still run, and nobody takes a result from an unfinished task.
WebResult Wait(Task<WebResult> task) {
    EXPECT_TRUE(Until([&] { return task.done(); }));
    return task.done() ? task.await_resume() : WebResult();
}

// A file that can't be opened reads as an empty string, so a download that left nothing can be
// compared with "" directly.
std::string Slurp(const std::string& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

struct Listener : Object {
    explicit Listener(WebSocket* socket) {
        socket->openSignal.Add(this, [this] { log += "open "; });
        // A text is cut to ten characters, so one of 2000 would add ten letters and a space.
        socket->messageSignal.Add(this, [this](const std::string& text) { log += text.substr(0, 10) + " "; });
        // No space follows here: the log of a finished socket ends with its code, as in "open a
        // closed4001".
        socket->closeSignal.Add(this, [this](int code, const std::string&) { log += "closed" + std::to_string(code); });
    }
    std::string log;
};

TEST_F(WebTest, AnswersOfEveryKind) {
    std::atomic<const char*> answer;  // the next one is set while the last is still being sent
    // The handler returns after a single answer. An answer that names no length ends, by the rules
    // of HTTP, where its connection ends, so a loop here would leave the third case waiting.
    Peer peer([&](Peer::Socket& socket) {
        Peer::Read(socket);
        Peer::Write(socket, answer.load());
    });
    struct Case {
        const char* answer;
        WebFailure failure;
        int status;
        const char* body;
    };
    // The chunked answer joins 3 bytes "abc" and 2 bytes "de" into "abcde". The one that promises
    // 50 bytes and sends 4 keeps its status 200, but its half body is dropped. Without a readable
    // status line the status stays 0.
    for (const Case& c :
         std::vector<Case>{{"HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", WebFailure::None, 200, "hello"},
                           {"HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n3\r\nabc\r\n2\r\nde\r\n0\r\n\r\n",
                            WebFailure::None, 200, "abcde"},
                           {"HTTP/1.1 200 OK\r\n\r\nuntil the end", WebFailure::None, 200, "until the end"},
                           {"HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", WebFailure::Status, 404, "gone"},
                           {"HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\nhalf", WebFailure::Connection, 200, ""},
                           {"\x01\x02 what\r\n\r\n", WebFailure::Connection, 0, ""},
                           {"", WebFailure::Connection, 0, ""}}) {
        answer = c.answer;
        std::string path = folder + "/file";
        WebResult result = Wait(Web::Get(peer.url("http") + "/a"));
        EXPECT_EQ(result.failure, c.failure) << c.answer << result.error;
        EXPECT_EQ(result.status, c.status) << c.answer;
        EXPECT_EQ(result.body, c.body);
        // An error text is there exactly when the request failed, so the 404 has one although its
        // body arrived whole.
        EXPECT_EQ(result.error.empty(), result.ok());
        result = Wait(Web::Download(peer.url("http") + "/a", path));
        EXPECT_EQ(result.failure, c.failure);
        // The 404 body "gone" is handed over by Get above but must not end up in the file.
        EXPECT_EQ(Slurp(path), result.ok() ? c.body : "");
        std::filesystem::remove(path);
        // The target was removed just before, and removing a missing file is no error. Anything
        // still here would be a partial file under another name.
        EXPECT_TRUE(std::filesystem::is_empty(folder)) << c.answer;
    }
    EXPECT_EQ(Wait(Web::Download(peer.url("http") + "/a", folder)).ok(), false);
    // Nothing is expected to listen on port 1. The others fail by their scheme, a missing host, no
    // scheme at all and a space in the host, and all of them must come back as results rather than
    // exceptions.
    for (const char* url : {"http://127.0.0.1:1/", "ftp://127.0.0.1/", "http://", "nothing", "http://a b/"})
        EXPECT_TRUE(Wait(Web::Get(url)).connectionError()) << url;
}

TEST_F(WebTest, RequestsAsTheyAreSent) {
    std::vector<std::string> seen;
    Peer peer([&](Peer::Socket& socket) {
        // One connection is served until Read gives an empty text. Without the loop the second
        // request would need a new connection, and the count at the end would be 2.
        while (true) {
            std::string text = Peer::Read(socket);
            if (text.empty()) return;
            seen.push_back(text);
            // An answer to HEAD names the length of a body but carries none. Twelve bytes sent
            // here would stay in the connection and be read as the start of the next answer.
            Peer::Write(socket, "HTTP/1.1 200 OK\r\nContent-Length: 12\r\n\r\n" +
                                    std::string(text.starts_with("HEAD") ? "" : "twelve bytes"));
        }
    });
    EXPECT_EQ(*Wait(Web::Head(peer.url("http") + "/pictures/größe 1.png#x")).Header("content-length"), "12");
    Wait(Web::PostForm(peer.url("http") + "/login?x=1", {{"name", "a b&c"}, {"token", "ä=\r\n"}}));
    ASSERT_EQ(seen.size(), 2u);
    // Letters outside ASCII go out as their UTF-8 bytes, ö as C3 B6 and ß as C3 9F. The space
    // becomes %20 and the part from # on stays at home.
    EXPECT_TRUE(seen[0].starts_with("HEAD /pictures/gr%C3%B6%C3%9Fe%201.png HTTP/1.1\r\n")) << seen[0];
    EXPECT_TRUE(seen[1].starts_with("POST /login?x=1 HTTP/1.1\r\n")) << seen[1];
    // A form has its own coding: the space turns into +, while &, = and the line break inside
    // values are escaped so that they can't end a pair. The query x=1 stays in the address.
    EXPECT_TRUE(seen[1].ends_with("\r\n\r\nname=a+b%26c&token=%C3%A4%3D%0D%0A")) << seen[1];
    EXPECT_EQ(peer.connections, 1);  // the second request used it again
}

TEST_F(WebTest, GoesWhereItIsSent) {
    std::string seen;
    Peer peer([&](Peer::Socket& socket) {
        // Method and target together form the key, as in "GET /a/old?x", so a POST that is
        // repeated and one that turns into a GET can be told apart.
        const std::string text = Peer::Read(socket), path = text.substr(0, text.find(" HTTP"));
        seen += path + "; ";
        // "new" is taken relative to /a/old?x and gives /a/new, without the old query. A 303 turns
        // the POST into a GET, while a 308 keeps the method. The link that starts with // takes
        // its scheme from the request; substr(3) cuts the "://" that an empty scheme leaves in
        // front of the host.
        const std::map<std::string, std::string> links = {
            {"GET /a/old?x", "302 Found\r\nLocation: new"},
            {"POST /form", "303 See Other\r\nLocation: /a/new"},
            {"POST /moved", "308 Moved\r\nLocation: //" + peer.url("").substr(3) + "/a/new?"},
            {"GET /round", "301 Moved\r\nLocation: " + peer.url("http") + "/round"},
            {"GET /file", "302 Found\r\nLocation: file:///etc/passwd"}};
        auto link = links.find(path);
        // The handler reads once per connection, so each answer announces the close and the next
        // hop connects anew. The bodies differ so that "gone" from a redirect can't pass for the
        // final "here".
        Peer::Write(socket, "HTTP/1.1 " + (link == links.end() ? "200 OK" : link->second) +
                                "\r\nContent-Length: 4\r\nConnection: close\r\n\r\n" +
                                (link == links.end() ? "here" : "gone"));
    });
    const std::string path = folder + "/file", home = peer.url("http");
    EXPECT_TRUE(Wait(Web::Download(home + "/a/old?x", path)).ok());
    EXPECT_EQ(Slurp(path), "here");
    EXPECT_EQ(Wait(Web::PostForm(home + "/form", {{"a", "b"}})).body, "here");
    EXPECT_EQ(Wait(Web::PostForm(home + "/moved", {{"a", "b"}})).body, "here");
    EXPECT_EQ(seen, "GET /a/old?x; GET /a/new; POST /form; GET /a/new; POST /moved; POST /a/new?; ");
    // /round leads to itself and has to be given up at some point; /file leads from the web to a
    // local file, which must not be followed. Both end as a failure of the status.
    for (const char* endless : {"/round", "/file"})
        EXPECT_EQ(Wait(Web::Get(home + endless)).failure, WebFailure::Status) << endless;
}

TEST_F(WebTest, AProxyIsAsked) {
    std::vector<std::string> seen;
    Peer proxy([&](Peer::Socket& socket) {
        while (true) {
            const std::string text = Peer::Read(socket);
            if (text.empty()) return;
            seen.push_back(text.substr(0, text.find('\r')));
            // The tunnel to port 443 is refused, which makes the https request fail. The one to
            // port 80 is granted, but the GET of the web socket inside it then gets an ordinary
            // 200 instead of an upgrade, so the socket closes and its listener hears of it.
            Peer::Write(socket, text.starts_with("CONNECT farm.example:443") ? "HTTP/1.1 403 Forbidden\r\n\r\n"
                                : text.starts_with("CONNECT")                ? "HTTP/1.1 200 OK\r\n\r\n"
                                                              : "HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nhay");
        }
    });
    // One proxy is given as bare host and port and the other as a full address; both forms have to
    // work.
    setenv("http_proxy", ("127.0.0.1:" + std::to_string(proxy.port())).c_str(), 1);
    setenv("https_proxy", proxy.url("http").c_str(), 1);
    setenv("no_proxy", "barn.example, .mill.example", 1);
    EXPECT_EQ(Wait(Web::Get("http://farm.example/a?b")).body, "hay");
    EXPECT_EQ(Wait(Web::Get("https://farm.example/a")).failure, WebFailure::Connection);
    auto socket = New<WebSocket>("ws://farm.example/ws");
    auto listener = New<Listener>(socket);
    socket->Open();
    EXPECT_TRUE(Until([&] { return !listener->log.empty(); }));  // until then the proxy may still write there
    EXPECT_EQ(seen,
              (std::vector<std::string>{"GET http://farm.example/a?b HTTP/1.1", "CONNECT farm.example:443 HTTP/1.1",
                                        "CONNECT farm.example:80 HTTP/1.1", "GET /ws HTTP/1.1"}));
    // Loopback hosts go direct without being listed. A name in no_proxy covers itself and the
    // hosts below it, with or without the leading dot.
    for (const char* direct : {"http://127.0.0.1:80", "https://localhost", "http://barn.example",
                               "http://a.barn.example", "https://old.mill.example"})
        EXPECT_FALSE(ProxyFor(WebAddress(direct))) << direct;
    // The name merely ends in barn.example, without a dot before it, so it is another host.
    EXPECT_TRUE(ProxyFor(WebAddress("http://newbarn.example")));
    // The environment belongs to the whole process and would send the requests of later tests to a
    // proxy that is gone.
    for (const char* name : {"http_proxy", "https_proxy", "no_proxy"}) unsetenv(name);
}

TEST_F(WebTest, Files) {
    std::string path = folder + "/a.txt";
    std::ofstream(path) << "from disk";
    EXPECT_EQ(Wait(Web::Get("file://" + path)).body, "from disk");
    EXPECT_EQ(*Wait(Web::Head("file://" + path)).Header("content-length"), "9");
    EXPECT_EQ(Wait(Web::Get("file://" + path + ".not")).failure, WebFailure::Status);
    EXPECT_EQ(Wait(Web::Get("file://" + folder)).failure, WebFailure::Status);
    WebRequest small;
    small.url = "file://" + path;
    // The file has 9 bytes, one more than allowed.
    small.largest = 8;
    EXPECT_EQ(Wait(Web::Send(small)).failure, WebFailure::Data);
    // A write beyond the limit raises this signal, which would end the process. With the signal
    // ignored the write fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{}, none{};  // as a full disk does it
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit drops to 0. A process without privileges could not raise the hard one
    // again.
    none.rlim_max = before.rlim_max;
    setrlimit(RLIMIT_FSIZE, &none);
    WebResult full = Wait(Web::Download("file://" + path, folder + "/copy"));
    // The limit holds for the whole process, so it is lifted before the checks, which may have to
    // write a report.
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(full.failure, WebFailure::Data);
    // Only a.txt may be left, neither the copy nor a part of it.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
}

TEST_F(WebTest, ALinkThatHangs) {
    // Declared before the peer, so it outlives the handlers that read it.
    std::atomic<bool> go = false;
    Peer peer([&](Peer::Socket& socket) {
        Peer::Read(socket);
        while (!go) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    });
    WebRequest request;
    request.url = peer.url("http");
    request.patience = 0.05f;
    EXPECT_EQ(Wait(Web::Send(request)).failure, WebFailure::Timeout);
    auto waiting = Web::Get(request.url);
    auto socket = New<WebSocket>(peer.url("ws"));
    socket->Open();
    // The timed-out request, the waiting one and the socket make three. Once all have arrived,
    // Shutdown meets two of them in the middle of their wait.
    EXPECT_TRUE(Until([&] { return peer.connections == 3; }));
    Web::Shutdown();
    EXPECT_THROW(waiting.await_resume(), Cancelled);
    // Releases the handlers, which would otherwise loop on without end.
    go = true;
}

// A certificate of its own making for one host.
struct Certificate {
    explicit Certificate(const std::string& host, const std::string& folder) : file(folder + "/" + host + ".pem") {
        EVP_PKEY* key = EVP_EC_gen("P-256");
        X509* x = X509_new();
        // Versions count from zero, so 2 means version 3, the first that can carry extensions.
        X509_set_version(x, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(x), 1);
        X509_gmtime_adj(X509_getm_notBefore(x), -3600);
        X509_gmtime_adj(X509_getm_notAfter(x), 3600);
        X509_set_pubkey(x, key);
        X509_NAME* name = X509_get_subject_name(x);
        // The common name holds no host, so only the alternative name below can match one.
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("larkfield test"), -1, -1,
                                   0);
        // Issuer and subject are the same, which lets the certificate vouch for itself once it is
        // in the trusted list.
        X509_set_issuer_name(x, name);
        X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, host.c_str());
        // The certificate takes a copy, so the extension is still freed here.
        X509_add_ext(x, names, -1);
        X509_EXTENSION_free(names);
        // The signature covers the fields set above and has to come after them.
        X509_sign(x, key, EVP_sha256());
        FILE* out = std::fopen(file.c_str(), "w");
        PEM_write_X509(out, x);
        PEM_write_PrivateKey(out, key, nullptr, nullptr, 0, nullptr, nullptr);
        // Closing writes out what is still buffered; the context reads this file just below.
        std::fclose(out);
        X509_free(x);
        EVP_PKEY_free(key);
        context.use_certificate_file(file, boost::asio::ssl::context::pem);
        context.use_private_key_file(file, boost::asio::ssl::context::pem);
    }
    std::string file;
    boost::asio::ssl::context context{boost::asio::ssl::context::tls_server};
};

TEST_F(WebTest, OnlyTheHostWithItsCertificateIsTrusted) {
    Certificate right("IP:127.0.0.1", folder), wrong("DNS:farm.example", folder);
    for (Certificate* certificate : {&right, &wrong})
        for (bool known : {false, true}) {
            // A new peer in each round, with the certificate of that round.
            Peer peer([&](Peer::Socket& plain) {
                boost::asio::ssl::stream<Peer::Socket&> socket(plain, certificate->context);
                socket.handshake(boost::asio::ssl::stream_base::server);
                std::string text;
                boost::asio::read_until(socket, boost::asio::dynamic_buffer(text), "\r\n\r\n");
                boost::asio::write(
                    socket, boost::asio::buffer(std::string("HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\nsecret")));
            });
            Web::Shutdown();  // the list of the trusted is read again
            // OpenSSL takes its default trusted certificates from the file named here. The
            // variable has to stay set until the request is done, and is removed so that the next
            // round starts without it.
            if (known) setenv("SSL_CERT_FILE", certificate->file.c_str(), 1);
            WebResult result = Wait(Web::Get(peer.url("https")));
            unsetenv("SSL_CERT_FILE");
            // In its second round the wrong certificate is trusted too, but it names farm.example
            // while the request goes to 127.0.0.1.
            EXPECT_EQ(result.ok(), known && certificate == &right) << result.error;
            EXPECT_EQ(result.body, result.ok() ? "secret" : "");
        }
}

TEST_F(WebTest, SocketsCarryTextsInOrder) {
    namespace websocket = boost::beast::websocket;
    Peer peer([&](Peer::Socket& plain) {
        websocket::stream<Peer::Socket&> socket(plain);
        socket.accept();
        boost::beast::flat_buffer buffer;
        while (true) {
            // A read appends to the buffer, so without this the second text would come back as
            // "ab".
            buffer.clear();
            socket.read(buffer);
            std::string text = boost::beast::buffers_to_string(buffer.data());
            if (text == "bye") return socket.close({static_cast<websocket::close_code>(4001), "bye"});
            // 2000 characters exceed the 1000 the client accepts below, and the client ends the
            // connection itself.
            if (text == "flood") text.assign(2000, 'x');
            socket.write(boost::asio::buffer(text));
        }
    });
    // After "bye" the server's own code 4001 arrives. After "flood" no close was agreed on, which
    // is what 1006 stands for.
    for (auto [last, end] : {std::pair{"bye", "closed4001"}, {"flood", "closed1006"}}) {
        auto socket = New<WebSocket>(peer.url("ws") + "/ws");
        auto listener = New<Listener>(socket);
        socket->largestMessage = 1000;
        socket->Open();
        ASSERT_TRUE(Until([&] { return socket->isOpen(); }));
        // The texts are sent without waiting for their echoes, so their order rests on the socket
        // alone.
        for (const char* text : {"a", "b", "c", last}) socket->Send(text);
        EXPECT_TRUE(Until([&] { return !socket->isOpen(); }));
        EXPECT_EQ(listener->log, std::string("open a b c ") + end);
    }
    auto refused = New<WebSocket>("ws://127.0.0.1:1");
    auto listener = New<Listener>(refused);
    refused->Open();
    EXPECT_TRUE(Until([&] { return !listener->log.empty(); }));
    EXPECT_EQ(listener->log, "closed1006");
    auto quiet = New<WebSocket>(peer.url("ws"));
    auto none = New<Listener>(quiet);
    quiet->Open();
    EXPECT_TRUE(Until([&] { return quiet->isOpen(); }));
    quiet->Close();
    // Closing by one's own hand takes effect at once and raises no close signal.
    EXPECT_FALSE(quiet->isOpen());
    // A signal that should not come can't be waited for, so a late one gets twenty frames to show
    // up.
    for (int i = 0; i < 20; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        MainThreadExecutor::RunFrame();
    }
    EXPECT_EQ(none->log, "open ");
}
}  // namespace
