/*
 * Sends requests to an HTTP server that runs inside the test, or pretends that there is no
 * network, and checks which callback ends each request. The fixture registers its routes and then
 * starts the host. A test sets up a reply, starts a request and runs frames through Await until a
 * callback has changed a local variable. The callbacks refer to such locals, so a test has to see
 * the end of a request before they go out of scope. Whether the network seems to be lost is a
 * static setting of WebRequest, which outlasts a single request.
 */
#include <unistd.h>
#include <filesystem>
#include "Client.h"
#include "data/bundles/AssetBundle.h"
#include "data/files/PersistentAssetService.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/files/Files.h"
#include "engine/ui/TextureWidget.h"
#include "net/RequestManager.h"
#include "net/RequestUtil.h"

namespace pimlo {

using engine::JsonValue;
using engine::WebRequest;

/// A server that answers /text with `text`, and paths like /500 with that status.
struct RequestTest : Client {
    RequestTest() {
        // The text is read when the request arrives, so a test can change it between two requests.
        host.http.Get("/text", [this](const httplib::Request&, httplib::Response& response) { response.set_content(text, "text/plain"); });
        // Only the leading digits count: /500/font/ gives status 500 as well. No body is set, so
        // /200 is a success without content.
        host.http.Get(R"(/(\d+).*)", [](const httplib::Request& request, httplib::Response& response) {
            response.status = std::stoi(request.matches[1]);
        });
        address = host.Start();
    }
    // Declared before the host and therefore destroyed after it, as the handler for /text refers
    // to this string.
    std::string text = "hello", address;
    Host host;
};

/// How often a request asks whether to try again, and the error that it ends with.
TEST_F(RequestTest, GivesUpAsItsLimitSays) {
    using enum Request::HttpError;
    struct {
        const char* path;  // null: offline
        int limit;
        bool asks;
        // Three tries have two pauses between them, so a limit of 3 leads to 2 questions.
        int asked;
        Request::HttpError end;
        // Failures while offline do not use up the limit. With 2 here, the first two questions are
        // asked offline, then come three tries against the server with two more questions, which
        // makes 4.
        int lost = 0;  // offline until it asks for this time
    } const cases[]{
        {"/500", 3, true, 2, InternalServerError},
        {"/500", 3, false, 0, InternalServerError},
        {"/502", 0, false, 0, InternalServerError},
        {"/503", 0, false, 0, ServiceUnavailable},
        {"/200", 0, false, 0, Unknown},  // with an empty body
        {"/401", 3, true, 0, Unauthorized},
        {"/500/font/", 3, true, 0, InternalServerError},
        {nullptr, 1, false, 0, Offline},
        {nullptr, 3, false, 0, Offline},
        {nullptr, 1, true, 5, Offline},  // tries without a limit, until the player gives up
        {"/500", 3, true, 4, InternalServerError, 2},
    };
    for (const auto& item : cases) {
        SCOPED_TRACE((item.path ? item.path : "offline") + std::to_string(item.limit));
        // Set anew for each case, because the case before may have left the network off. The last
        // case switches it on again at its second question.
        WebRequest::PretendOffline(!item.path || item.lost);
        int asked = 0;
        std::optional<Request::HttpError> end;
        Request& request = RequestManager::GetText(
            address + (item.path ? item.path : ""), [](const std::string&) { ADD_FAILURE(); },
            [&](Request::HttpError error) { end = error; });
        request.SetRetryLimit(item.limit);
        if (item.asks) {
            request.SetRetryConfirmCallback([&](Request& waiting) {
                // The network has to be back before Retry is called, so that the next try reaches
                // the server. A value of 0 never matches, as the count is at least 1 here. The
                // fifth question is answered with no, which ends the case that stays offline.
                if (++asked == item.lost) WebRequest::PretendOffline(false);
                waiting.Retry(asked < 5);
            });
        }
        EXPECT_TRUE(Await([&] { return end.has_value(); }));
        EXPECT_EQ(asked, item.asked);
        EXPECT_EQ(int(end.value_or(Request::HttpError())), int(item.end));
    }
}

// Both callbacks write to the same string: a success leaves the JSON as it was understood, an
// error leaves its number. Text after the first object is dropped, and an array counts as a
// success with a null value. An "error" entry fails the request unless it is empty.
TEST_F(RequestTest, JudgesWhatComesAsJson) {
    const std::pair<const char*, const char*> cases[]{
        {" {\"a\": 1}\n", R"({"a":1})"},
        {R"({"a": 1} and more)", R"({"a":1})"},
        {R"({"error": ""})", R"({"error":""})"},
        {"[1, 2]", "null"},
        {"<html>", "500"},
        {R"({"a": )", "500"},
        {R"({"error": 1})", "401"},
        {R"({"error": "no"})", "500"},
    };
    for (const auto& [body, wanted] : cases) {
        text = body;
        std::string end;
        Request& request = RequestManager::GetJson(
            address + "/text", [&](const JsonValue& reply) { end = reply.Write(); },
            [&](Request::HttpError error) { end = std::to_string(int(error)); });
        request.SetRetryLimit(3).SetRetryConfirmCallback([](Request&) { ADD_FAILURE() << "trying again would bring the same"; });
        EXPECT_TRUE(Await([&] { return !end.empty(); }));
        EXPECT_EQ(end, wanted) << body;
    }
}

/// A request can be killed at any moment, even from its own callbacks.
TEST_F(RequestTest, ARequestCanBeKilled) {
    // Hands out the request so that the caller can kill it. The error callback fails the test,
    // because a killed request must not report an error.
    auto get = [](const std::string& host, Request::OnBody onSuccess) -> Request& {
        return RequestManager::GetText(host + "/text", std::move(onSuccess), [](Request::HttpError) { ADD_FAILURE(); });
    };
    auto isOver = [] { return engine::world.FindComponents<Request>().empty(); };
    httplib::Server silent;  // accepts connections, but never answers
    const std::string silentHost = "http://127.0.0.1:" + std::to_string(silent.bind_to_any_port("127.0.0.1"));
    // Kills the request after 0, 1, 2 and 3 frames, to meet it in different stages. No frame runs
    // between the kill and the check, so the component has to be gone at once.
    for (int frames = 0; frames < 4; frames++) {
        Request& request = get(silentHost, [](const std::string&) { ADD_FAILURE(); });
        Frames(frames);
        request.Kill();
        EXPECT_TRUE(isOver());
    }
    // The callback uses `self`, which is set only when `get` has returned. This relies on the
    // answer coming in a later frame.
    engine::Ref<Request> self;
    self = &get(address, [&](const std::string&) { self->Kill(); });
    EXPECT_TRUE(Await(isOver));
    // Being offline makes the request ask whether to try again, and it is killed from within that
    // question.
    WebRequest::PretendOffline(true);
    get(address, nullptr).SetRetryConfirmCallback([](Request& waiting) { waiting.Kill(); });
    EXPECT_TRUE(Await(isOver));
}

TEST_F(RequestTest, ABundleThatDoesNotComeIsToldSo) {
    // A missing bundle adds 1 and a real one 100, so a sum of 1 proves a single answer without a
    // bundle.
    int answers = 0;
    auto count = [&](const std::shared_ptr<AssetBundle>& bundle) { answers += bundle ? 100 : 1; };
    // The download succeeds, but is no bundle.
    AssetBundleRequests::impl->Start(address + "/text", 1, count);
    ASSERT_TRUE(Await([] { return Popup(); }));
    Popup()->OnClick_OK();
    EXPECT_EQ(answers, 1);
    // Start returns a function that cancels the download. Calling it twice must do no more than
    // calling it once, and the count stays at 1 because a cancelled download gives no answer.
    auto kill = AssetBundleRequests::impl->Start(address + "/text", 1, count);
    Frames(2);
    kill();
    kill();
    Frames(20);
    EXPECT_EQ(answers, 1);
}

TEST_F(RequestTest, PicturesAreFetchedOnceAndSharedByAllWhoShowThem) {
    // The width of 3 is how the picture is recognised after its way through PNG and the server.
    engine::Picture red(3, 2);
    for (int i = 0; i < 6; i++) red.Set(i % 3, i / 3, {1, 0, 0, 1});
    engine::Files::CreateFolder("res");
    int fetched = 0;
    host.http.Get("/face", [&](const httplib::Request&, httplib::Response& response) {
        fetched++;
        response.set_content(red.ToPng(), "image/png");
    });
    const std::string face = address + "/face";

    auto &first = Add<engine::TextureWidget>("First", {10, 10}), &second = Add<engine::TextureWidget>("Second", {10, 10});
    EXPECT_FALSE(RequestUtil::IsCached(face));
    EXPECT_TRUE(RequestUtil::Profile(face, first));
    EXPECT_TRUE(Await([&] { return first.GetTexture(); }));
    EXPECT_TRUE(RequestUtil::IsCached(face));
    // No frame runs before the next checks, so a cached picture has to be shown at once. Both
    // widgets must then hold the same texture object, not two equal ones.
    RequestUtil::Profile(face, second);
    ASSERT_TRUE(first.GetTexture());
    EXPECT_EQ(first.GetTexture(), second.GetTexture());
    EXPECT_EQ(first.GetTexture()->Width(), 3);

    // A local path must be relative and stay inside the writable folder. The callback is called in any case.
    PersistentAssetService::impl->WriteBytes("res/mine", red.ToPng());
    // The process id keeps test runs at the same time from sharing this file.
    const std::string outside = testing::TempDir() + "outside-" + std::to_string(getpid());
    engine::WriteFile(outside, red.ToPng());
    const std::string real = engine::Files::RealPath("res/mine");
    // Three of the refused paths lead to the very file that "res/mine" names. It is the form of
    // the path that rules them out.
    for (const std::string& path : {std::string("res/mine"), real, std::string("res/../res/mine"), outside, "file://" + real}) {
        auto& widget = Add<engine::TextureWidget>("Widget", {10, 10});
        bool isOver = false;
        RequestUtil::Texture(path, widget, [&] { isOver = true; });
        EXPECT_TRUE(Await([&] { return isOver; })) << path;
        EXPECT_EQ(widget.GetTexture() != nullptr, path == "res/mine") << path;
    }
    // Before its first picture has arrived, the row of a list may show another player, or one without a picture.
    for (const std::string next : {"res/mine", ""}) {
        bool hasCome = false;
        // The query makes this a new address for the cache, while the server still answers it from
        // /face. The widget is given its next content before this picture can arrive.
        RequestUtil::Texture(face + "?before=" + next, first, [&] { hasCome = true; });
        next.empty() ? void(RequestUtil::Profile(next, first)) : RequestUtil::Texture(next, first);
        // The overtaken request still calls back, but its picture must not replace what the widget
        // shows by now.
        const engine::Texture* shown = first.GetTexture();
        EXPECT_TRUE(Await([&] { return hasCome; }));
        EXPECT_EQ(first.GetTexture(), shown) << next;
    }

    auto& gone = Add<engine::TextureWidget>("Gone", {10, 10});
    bool isHeard = false;
    RequestUtil::Texture(face + "?late", gone, [&] { isHeard = true; });
    // The widget goes while its picture is loading. The picture still reaches the cache, but the
    // callback is dropped.
    engine::world.DestroyNow(gone.Owner());
    EXPECT_TRUE(Await([&] { return RequestUtil::IsCached(face + "?late"); }));
    EXPECT_FALSE(isHeard);

    for (const char* address : {"", "res/mine"}) EXPECT_FALSE(RequestUtil::Profile(address, first)) << address;
    // The handler refers to `red` and `fetched`, which are locals of this test, whereas the host
    // belongs to the fixture and lives longer.
    host.Stop();
    std::filesystem::remove(outside);
    // One fetch for each different address: the plain one, two with "?before=" and one with
    // "?late".
    EXPECT_EQ(fetched, 4);
}

}  // namespace pimlo
