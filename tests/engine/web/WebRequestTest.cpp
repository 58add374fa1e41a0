/*
 * Sends requests to a small server on this machine and checks bodies, errors and the bytes that
 * were sent. The server runs in a thread of its own and takes one connection after the other, so
 * the order of the requests decides which prepared answer each one gets. On the test's side
 * requests go on while they are polled, and PollToEnd returns when they are done. Settings such as
 * the stall limit and the pause of the world are shared between tests, so they are put back after
 * use.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>
#include <thread>
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/web/WebRequest.h"

namespace engine {

/// Local server that answers each connection with the next text, unchanged. "" closes the connection at once, "wait" never answers.
class Server {
public:
    explicit Server(std::vector<std::string> texts) : answers(std::move(texts)) {
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        bind(listener, reinterpret_cast<sockaddr*>(&place), sizeof place);
        listen(listener, 8);
        // The port was left at 0, which lets the system choose a free one; it has to be read back
        // before the address can be written.
        socklen_t length = sizeof place;
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &length);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
        // Started last, when the socket listens and the address is complete. Connections that come
        // before the thread first accepts are kept in the queue of the socket.
        thread = std::thread([this] { Serve(); });
    }
    ~Server() {
        // Wakes the thread if it still waits in accept because fewer requests came than there are
        // answers. The sockets are closed after the join, when the thread no longer uses them.
        shutdown(listener, SHUT_RDWR);
        thread.join();
        for (const int line : waiting) close(line);
        close(listener);
    }

    std::string address;
    std::vector<std::string> requests;  // filled by the server's thread; read it only after the answers have arrived

private:
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<std::string> answers;
    // Connections that get no answer. They stay open until the end, since closing one would tell
    // the client that the answer is over.
    std::vector<int> waiting;
    std::thread thread;

    void Serve() {
        for (const std::string& answer : answers) {
            const int line = accept(listener, nullptr, nullptr);
            if (line < 0) return;
            // Read completely before answering: closing a socket with unread data can reset the
            // connection and lose the answer on its way.
            requests.push_back(ReadRequest(line));
            if (answer == "wait") {
                waiting.push_back(line);
                continue;
            }
            // Without MSG_NOSIGNAL a client that has already gone would end the whole test process
            // by a signal.
            EXPECT_GE(send(line, answer.data(), answer.size(), MSG_NOSIGNAL), 0);
            close(line);
        }
    }

    static std::string ReadRequest(int line) {
        std::string text;
        char part[4096];
        for (;;) {
            // TCP may deliver a request in pieces, so both marks are sought again after each one.
            // With the blank line at 100 and a length of 11, the request is complete at 100 + 4 +
            // 11 = 115 bytes. The 16 skips "Content-Length: " itself.
            const auto head = text.find("\r\n\r\n");
            const auto length = text.find("Content-Length: ");
            if (head != std::string::npos &&
                (length == std::string::npos || text.size() >= head + 4 + std::stoul(text.substr(length + 16))))
                return text;
            const ssize_t count = recv(line, part, sizeof part, 0);
            if (count <= 0) return text;
            text.append(part, std::size_t(count));
        }
    }
};

static std::string Answer(const std::string& body, const std::string& status = "200 OK") {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" + body;
}

TEST(WebRequest, TellsFailuresApart) {
    Server server({Answer("busy", "503 Service Unavailable"), "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\npart", Answer(""),
                   Answer("text"), "wait"});
    std::vector<std::string> errors, bodies;
    for (int i = 0; i < 5; i++) {
        // Only the last request meets a silent server; the short limit keeps the test from waiting
        // 150 seconds for it.
        WebRequest::stallSeconds = i == 4 ? 1 : 150;
        const auto request = WebRequest::Get(server.address);
        EXPECT_FALSE(request->IsDone());
        WebRequest::PollToEnd();
        EXPECT_TRUE(request->IsDone());
        errors.push_back(request->Error());
        bodies.push_back(request->Body());
    }
    WebRequest::stallSeconds = 150;
    EXPECT_EQ(errors[0], "503 Service Unavailable");
    // The second answer promises 100 bytes and ends after 4. The check also fails for an empty
    // error, since its first character is then the terminating zero.
    EXPECT_TRUE(std::isalpha(errors[1][0])) << errors[1];
    EXPECT_EQ(errors[2] + bodies[2], "");
    EXPECT_EQ(errors[3] + bodies[3], "text");
    EXPECT_TRUE(std::isalpha(errors[4][0])) << errors[4];
}

TEST(WebRequest, GoesToThisMachinePastEveryProxy) {
    // Leads to a port other than the server's, so the text can arrive only if the request ignores
    // the variable. It is removed before the check because it holds for the whole process.
    setenv("http_proxy", "http://127.0.0.1:9", 1);
    Server server({Answer("text")});
    const auto request = WebRequest::Get(server.address);
    WebRequest::PollToEnd();
    unsetenv("http_proxy");
    EXPECT_EQ(request->Body(), "text") << request->Error();
}

/// A response is aborted when it exceeds the limit of size or time.
TEST(WebRequest, TakesSoMuchAndNoMore) {
    // Exactly 5000 bytes are still fine, one more is too much, and the third request runs into the
    // limit of one second.
    Server server({Answer(std::string(5000, 'x')), Answer(std::string(5001, 'x')), "wait"});
    for (const bool isFine : {true, false, false}) {
        const auto request = WebRequest::Get(server.address, {.bytes = 5000, .seconds = 1});
        WebRequest::PollToEnd();
        EXPECT_EQ(request->Error().empty(), isFine) << request->Error();
        EXPECT_LE(request->Body().size(), 5000u);
    }
}

TEST(WebRequest, RefusesWhatIsNoWebAddress) {
    // The last address is well formed and fails only when connecting, but is expected to look the
    // same to the caller: done, with an error in words and no body.
    for (const char* address : {"file:///etc/passwd", "", "nonsense", "http://127.0.0.1:1/"}) {
        const auto request = WebRequest::Get(address);
        WebRequest::PollToEnd();
        EXPECT_TRUE(request->IsDone() && std::isalpha(request->Error()[0])) << address;
        EXPECT_EQ(request->Body(), "");
    }
}

TEST(WebRequest, PostsOneFormAgainAndAgain) {
    Server server({Answer("a"), Answer("b"), Answer("c")});
    // The form outlives its requests: each one sends all fields added so far, so posting must not
    // use them up.
    WebForm form;
    const auto send = [&] {
        const auto request = WebRequest::Post(server.address, form);
        WebRequest::PollToEnd();
        return request->Body();
    };
    form.Add("_p", "a b&c");
    EXPECT_EQ(send(), "a");
    form.Add("FZE", "1");
    EXPECT_EQ(send(), "b");
    // The length is given because the data begins with a zero byte, at which a plain C string
    // would end.
    form.AddFile("picture", std::string("\0PNG", 4), "a.png", "image/png");
    EXPECT_EQ(send(), "c");

    // The space and the & of the value are escaped; a bare & would begin a new field. The server
    // stores a request before it answers, so the list can be read now.
    EXPECT_TRUE(server.requests[0].ends_with("\r\n\r\n_p=a%20b%26c"));
    EXPECT_TRUE(server.requests[1].ends_with("\r\n\r\n_p=a%20b%26c&FZE=1"));
    EXPECT_NE(server.requests[2].find("filename=\"a.png\""), std::string::npos);
    EXPECT_NE(server.requests[2].find(std::string("\0PNG", 4)), std::string::npos);
}

TEST(WebRequest, NothingArrivesAfterItsRelease) {
    Server server({"wait", Answer("later")});
    auto released = WebRequest::Get(server.address);
    // Gives the first request time to reach the server and take "wait". Otherwise the next request
    // could get that answer and never end.
    for (int i = 0; i < 20; i++) {
        WebRequest::Poll();
        usleep(1000);
    }
    EXPECT_FALSE(released->IsDone());
    released.reset();
    const auto next = WebRequest::Get(server.address);
    WebRequest::PollToEnd();
    EXPECT_EQ(next->Body(), "later");
}

/// Sends a request when the application is paused.
class Heartbeat : public Component {
    struct Description;

public:
    std::string address;
    // Kept as a member because a request that is released delivers nothing any more.
    std::unique_ptr<WebRequest> goodbye;

protected:
    void OnApplicationPause(bool paused) override {
        if (paused) goodbye = WebRequest::Get(address);
    }
};
DESCRIBE(Heartbeat) {}

TEST(Pause, StopsEngineTimeButNotWhatWasSent) {
    Server server({Answer("bye")});
    auto& heartbeat = world.Create("Heartbeat").Add<Heartbeat>();
    heartbeat.address = server.address;
    world.Frame(0.1f);
    const double time = world.time, realTime = world.realTime;
    world.SetPaused(true);
    // A single long frame during the pause: the real time moves by 301 seconds, the engine's time
    // not at all. The request that the pause has started still gets its answer.
    world.Frame(301);
    WebRequest::PollToEnd();
    EXPECT_EQ(world.time, time);
    EXPECT_NEAR(world.realTime, realTime + 301, 0.001);
    EXPECT_EQ(heartbeat.goodbye->Body(), "bye");
    world.SetPaused(false);
    world.Clear();
}

}  // namespace engine
