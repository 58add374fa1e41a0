#include "localserver/web/GameServer.h"
#include <httplib.h>
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include "engine/text/Split.h"
#include "localserver/people/Neighbours.h"
#include "localserver/rules/Economy.h"
#include "localserver/web/Request.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// Returns the command that the client sends to this file.
std::string CommandOf(const std::string& file) {
    for (const auto& [key, endpoint] : Constants::API) {
        if (endpoint == file) return std::string(key);
    }
    return "";
}

void SendJson(httplib::Response& response, const JsonValue& value) { response.set_content(value.Write(), "application/json"); }

std::string Poster(int number) { return "/cdn/posters/" + std::to_string(number) + ".png"; }

}  // namespace

GameServer::GameServer(const Options& options) : desk({options.file, options.content, options.beginner}), port(options.port) {
    if (!options.service.empty() && !service.Set(options.service))
        engine::Log::Error("Unknown service state \"{}\". Use maintenance, outdated, news or review", options.service);
}
GameServer::~GameServer() { Stop(); }

int GameServer::Start() {
    if (!desk.Open()) return 0;
    http = std::make_unique<httplib::Server>();
    AddStatus();
    AddPages();
    AddPlatforms();
    AddContent();
    AddCommands();
    AddFaults();
    HoldToLimits();
    http->set_tcp_nodelay(true);
    http->set_keep_alive_max_count(1);  // an idle connection would delay Stop()
    port = FindPort();
    if (!port) engine::Log::Error("The local server cannot listen on its port");
    desk.options.host = Address("/cdn/");
    return port;
}

/// Uses the requested port, else that of the first start if it is free. The client knows pictures and notices by their address, which
/// should stay the same.
int GameServer::FindPort() {
    http->set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);  // the library's own options would share a port that is in use
    });
    if (port) return http->bind_to_port("127.0.0.1", port) ? port : 0;
    const int first = desk.Port();
    if (first && http->bind_to_port("127.0.0.1", first)) return first;
    const int free = std::max(0, http->bind_to_any_port("127.0.0.1"));
    if (!first) desk.KeepPort(free);
    return free;
}

/// Accepts any content, but not too much of it. Refuses bodies of unknown length, and compressed ones, which could unpack to a thousand
/// times their size. There are enough threads to cope with connections that stall.
void GameServer::HoldToLimits() {
    constexpr std::size_t most = 8 << 20, lines = 64;  // bytes, where the longest recorded run takes a million; threads
    using Next = httplib::Server::HandlerResponse;
    http->set_payload_max_length(most);
    http->set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        const bool isPacked = request.has_header("Transfer-Encoding") || request.has_header("Content-Encoding");
        // Web pages that are open in a browser must not be able to control the server. Their scripts and forms send the first header, their
        // links and pictures the second one.
        const bool isFromPage = request.has_header("Origin") || request.get_header_value("Sec-Fetch-Site") == "cross-site";
        if (!isPacked && !isFromPage) return Next::Unhandled;
        response.status = isPacked ? 411 : 403;
        return Next::Handled;
    });
    http->new_task_queue = [this] {
        if (isStopping) http->stop();  // the library ignores a stop() that comes before it listens
        return new httplib::ThreadPool(lines);
    };
}

void GameServer::Run() { http->listen_after_bind(); }
void GameServer::Stop() {
    isStopping = true;
    if (http) http->stop();
}

std::string GameServer::Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

// ---- status check, notices and promotions

void GameServer::AddStatus() {
    http->Get("/zqv/check.php", [this](const httplib::Request& request, httplib::Response& response) {
        if (Fail(faults.Next(request.path), response)) return;
        response.set_content(service.Reply(Address("")), "application/json");
    });
    http->Post("/service", [this](const httplib::Request& request, httplib::Response& response) {
        if (!service.Set(request.get_param_value("state"))) response.status = 400;
    });
    // The test player "returning" gets notices and a promotion, so that their screens can be tried.
    const bool hasNews = desk.options.beginner == "returning";
    http->Get("/zqv/lobbyinfo.php", [=](const httplib::Request&, httplib::Response& response) {
        SendJson(response, JsonValue::Object{{"data", JsonValue::Object{{"lobby_count", int(hasNews)}, {"latest_stamp", int(hasNews)}}}});
    });
    http->Get("/zqv/GetNoticeList.php", [=, this](const httplib::Request&, httplib::Response& response) {
        auto list = [&](int number) {
            JsonValue notices{JsonValue::List{}};
            if (hasNews) notices.Add(JsonValue::Object{{"Link", Address("/zqv/list.php")}, {"URL", Address(Poster(number))}});
            return JsonValue::Object{{"List", std::move(notices)}};
        };
        SendJson(response, JsonValue::Object{{"Event", list(1)}, {"Notice", list(2)}});
    });
    http->Get(R"(/promotions/\d+\.json)", [=, this](const httplib::Request&, httplib::Response& response) {
        const auto& [app, stages, gift] = economy::promotion;
        JsonValue apps{JsonValue::List{}};
        if (hasNews)
            apps.Add(JsonValue::Object{{"i", app}, {"r", 2}, {"e", stages}, {"t", Address("/cdn/faces/4.png")}, {"p", Address(Poster(4))}});
        SendJson(response, JsonValue::Object{{"p", std::move(apps)}});
    });
    http->Get("/zqv/GetEndingInfo.php", [=, this](const httplib::Request&, httplib::Response& response) {
        SendJson(response, hasNews ? JsonValue::Object{{"ImageURL", Address(Poster(3))}} : JsonValue::Object{});
    });
}

// ---- pages for the player to read, in English and Korean

/// Returns a text of the game as a web page. Its first line is the title.
static std::string PageOf(const std::string& text) {
    std::string page;
    for (std::string_view line : engine::Split(text, "\n")) {
        const char* tag = page.empty() ? "h1" : "p";
        if (!engine::Trimmed(line).empty()) page += std::string("<") + tag + ">" + std::string(line) + "</" + tag + ">\n";
    }
    return page;
}

void GameServer::AddPages() {
    auto page = [this](const httplib::Request& request, const std::string& name, httplib::Response& response) {
        const bool isKorean = request.get_param_value("lang") == "ko";
        const bool isAgreement = name == "terms" || name == "privacy";
        const std::string file = isAgreement
                                     ? (name == "terms" ? "/kiva7_tos_" : "/kiva7_privacy_") + std::string(isKorean ? "kr" : "en") + ".txt"
                                     : "/files/pages/" + name + (isKorean ? "_ko" : "_en") + ".html";
        const std::optional<std::string> text = engine::ReadFile(desk.options.content + file);
        if (text)
            response.set_content(isAgreement ? PageOf(*text) : *text, "text/html; charset=utf-8");
        else
            response.status = 404;
    };
    http->Get(R"(/pages/([a-z]+)\.html)", [=](const auto& request, auto& response) { page(request, request.matches[1], response); });
    http->Get("/zqv/list.php", [=](const auto& request, auto& response) { page(request, "news", response); });
}

// ---- the social network and the games service

void GameServer::AddPlatforms() {
    http->Get(R"(/(social|games)/([a-z]+))", [this](const httplib::Request& request, httplib::Response& response) {
        if (Fail(faults.Next(request.path), response)) return;
        const auto parameter = [&](const char* name) { return request.get_param_value(name); };
        const auto answer = desk.AnswerPlatform(request.matches[1], request.matches[2], parameter);
        if (answer)
            response.set_content(*answer, answer->starts_with('<') ? "text/html; charset=utf-8" : "application/json");
        else
            response.status = 404;
    });
}

// ---- content: maps, and whatever else the build made

void GameServer::AddContent() {
    auto map = [this](const char* kind) {
        return [this, kind](const httplib::Request& request, httplib::Response& response) {
            if (Fail(faults.Next(request.path), response)) return;
            std::optional<std::string> text = desk.levels.MapText(kind, request.matches[1]);
            if (text)
                SendJson(response, JsonValue::Object{{"blocks", *text}});
            else
                response.status = 404;
        };
    };
    http->Get(R"(/cdn/maps/(\d+)\.json)", map("stage"));
    http->Get(R"(/cdn/mapc/(\d+)\.json)", map("map"));

    // The tables and the texts. There is only one version of each, whichever is requested.
    auto shipped = [this](const char* name, std::string (*pack)(std::string bytes)) {
        return [this, name, pack](const httplib::Request& request, httplib::Response& response) {
            if (Fail(faults.Next(request.path), response)) return;
            std::optional<std::string> bytes = engine::ReadFile(desk.options.content + "/" + name);
            if (bytes)
                response.set_content(pack(std::move(*bytes)), "application/octet-stream");
            else
                response.status = 404;
        };
    };
    auto face = [](int width, int height) {
        return [=](const httplib::Request& request, httplib::Response& response) {
            response.set_content(DrawFace(std::stoi(request.matches[1]), width, height), "image/png");
        };
    };
    http->Get(R"(/cdn/faces/(\d{1,4})\.png)", face(96, 96));
    http->Get(R"(/cdn/posters/(\d{1,4})\.png)", face(1024, 444));
    http->Get(R"(/cdn/ldb/\d+\.png)", shipped("kiva7", [](std::string bytes) { return bytes; }));
    http->Get(R"(/cdn/loc/\d+\.zip)", shipped("l10n", [](std::string bytes) { return engine::WriteZip({{"l10n", std::move(bytes)}}); }));
}

// ---- the game's commands

void GameServer::AddCommands() {
    http->Post(R"(/api/(\w+\.php))", [this](const httplib::Request& request, httplib::Response& response) { Answer(request, response); });
}

/// Returns a reply with one value of a record replaced.
static std::string With(const std::string& text, const char* record, const char* key, JsonValue value) {
    JsonValue reply = JsonValue::Parse(text).value_or(JsonValue()), changed = reply[record];
    changed.Set(key, std::move(value));
    reply.Set(record, std::move(changed));
    return reply.Write();
}

void GameServer::Answer(const httplib::Request& request, httplib::Response& response) {
    const Fault fault = faults.Next(request.path);
    if (Fail(fault, response)) return;

    std::unordered_map<std::string, std::string> fields;
    for (const auto& [name, value] : request.params) fields.emplace(name, value);
    for (const auto& [name, file] : request.files) fields.emplace(name, file.content);
    const std::string secret = fields["_p"];
    std::optional<Request> asked = Request::Read(secret, std::move(fields));
    if (!asked) {
        response.status = 400;
        return;
    }

    if (fault == Fault::twice) desk.Answer(CommandOf(request.matches[1]), *asked);
    auto [reply, status] = desk.Answer(CommandOf(request.matches[1]), *asked);
    response.status = status;
    if (fault == Fault::unheard) return void(Fail(Fault::dropped, response));
    if (fault == Fault::broken) reply.resize(reply.size() / 2);
    if (fault == Fault::newerCar) reply = With(reply, "account", "car", 9999);
    if (fault == Fault::newerMap) reply = With(reply, "stage", "map", JsonValue::Object{{"id", "1"}, {"file", "1"}, {"hash", "newer"}});
    response.set_content(ConvertUtil::Encode(reply), "text/plain");
}

// ---- ordering faults

void GameServer::AddFaults() {
    http->Post("/faults", [this](const httplib::Request& request, httplib::Response& response) {
        std::optional<int> fault = engine::EnumValue(EnumText(Fault()), request.get_param_value("fault"));
        if (!fault) {
            response.status = 400;
            return;
        }
        const int times = request.has_param("times") ? std::atoi(request.get_param_value("times").c_str()) : 1;
        faults.Order(Fault(*fault), request.get_param_value("address"), times);
    });
}

}  // namespace pimlo::server
