/*
 * Serves the game over HTTP on the loopback address: status pages, content files and commands.
 * Start opens the store, registers the handlers and binds the port; Run then blocks and listens
 * until Stop is called from elsewhere. A command passes through two methods named Answer: the
 * first unpacks the HTTP fields and enciphers the reply, the second checks the session and runs
 * the command in a store transaction, one at a time under a lock. Faults ordered through a post to
 * /faults are looked up by the status check, the content files and the commands, where Fail
 * replaces the answer.
 */
#include "localserver/GameServer.h"
#include <httplib.h>
#include <chrono>
#include <thread>
#include "core/cipher/ConvertUtil.h"
#include "core/constants/Constants.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include "engine/platform/Clock.h"
#include "localserver/Commands.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

/// The command whose file the client posts to.
std::string CommandOf(const std::string& file) {
    // Searches the table backwards, from file name to key. An unlisted file gives an empty name.
    for (const auto& [key, endpoint] : Constants::API) {
        if (endpoint == file) return std::string(key);
    }
    return "";
}

void SendJson(httplib::Response& response, const JsonValue& value) { response.set_content(value.Write(), "application/json"); }

JsonValue Refusal(const std::string& reason) { return JsonValue::Object{{"error", reason}}; }

}  // namespace

// Levels must read this->options, because the parameter of the same name has been moved from by
// then. It also relies on `options` being declared before `levels` in the class.
GameServer::GameServer(Options options) : options(std::move(options)), levels(this->options.content) {}
GameServer::~GameServer() { Stop(); }

int GameServer::Start() {
    if (!store.Open(options.file)) return 0;
    http = std::make_unique<httplib::Server>();
    AddStatus();
    AddContent();
    AddCommands();
    AddFaults();
    http->set_tcp_nodelay(true);
    http->set_keep_alive_max_count(1);  // an idle line would hold up the end of the program
    // A failed bind gives a negative number, which becomes 0 here. From now on options.port holds
    // the port really in use, which Address puts into its URLs.
    if (options.port == 0)
        options.port = std::max(0, http->bind_to_any_port("127.0.0.1"));
    else if (!http->bind_to_port("127.0.0.1", options.port))
        options.port = 0;
    if (!options.port) engine::Log::Error("The local server found no port to listen on");
    return options.port;
}

// Needs a successful Start, which creates `http` and binds the port.
void GameServer::Run() { http->listen_after_bind(); }
void GameServer::Stop() {
    // Set before the server stops, so that a handler playing the silent fault leaves its loop
    // instead of holding its thread until the time is up.
    isStopping = true;
    if (http) http->stop();
}

std::string GameServer::Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(options.port) + path; }

// ---- the status check, and what stands beside it

void GameServer::AddStatus() {
    http->Get("/zqv/check.php", [this](const httplib::Request& request, httplib::Response& response) {
        if (Fail(faults.Next(request.path), response)) return;
        // Versions 0: what is shipped is the newest.
        SendJson(response, JsonValue::Object{{"Code", 0}, {"Url", Address("")}, {"ext", Address("/cdn/|0|0")}});
    });
    // This page and the three after it do not ask for faults, so an order that fits only their
    // addresses stays unspent.
    http->Get("/zqv/lobbyinfo.php", [](const httplib::Request&, httplib::Response& response) {
        SendJson(response, JsonValue::Object{{"data", JsonValue::Object{{"lobby_count", 0}, {"latest_stamp", 0}}}});
    });
    http->Get("/zqv/GetNoticeList.php", [](const httplib::Request&, httplib::Response& response) {
        const JsonValue none = JsonValue::Object{{"List", JsonValue::List{}}};
        SendJson(response, JsonValue::Object{{"Event", none}, {"Notice", none}});
    });
    http->Get("/zqv/GetEndingInfo.php",
              [](const httplib::Request&, httplib::Response& response) { SendJson(response, JsonValue::Object{}); });
    http->Get("/zqv/list.php", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("<!doctype html><title>News</title><h1>No news today</h1>", "text/html");
    });
}

// ---- content: maps, and whatever else the build made

void GameServer::AddContent() {
    // Makes one handler for each kind of map. The handler outlives this method, so it captures
    // `kind` by value; the pointer stays valid because it is given string literals.
    auto map = [this](const char* kind) {
        return [this, kind](const httplib::Request& request, httplib::Response& response) {
            if (Fail(faults.Next(request.path), response)) return;
            std::optional<std::string> text = levels.MapText(kind, request.matches[1]);
            if (text)
                SendJson(response, JsonValue::Object{{"blocks", *text}});
            else
                response.status = 404;
        };
    };
    http->Get(R"(/cdn/maps/(\d+)\.json)", map("stage"));
    http->Get(R"(/cdn/mapc/(\d+)\.json)", map("map"));

    // The tables and the texts, whatever version is asked for: we have one of each.
    auto shipped = [this](const char* name, std::string (*pack)(std::string bytes)) {
        // The file is read anew for each request, so a rebuilt one is served without a restart.
        // `pack` is a plain function pointer, so the lambdas passed for it cannot capture
        // anything.
        return [this, name, pack](const httplib::Request& request, httplib::Response& response) {
            if (Fail(faults.Next(request.path), response)) return;
            std::optional<std::string> bytes = engine::ReadFile(options.content + "/" + name);
            if (bytes)
                response.set_content(pack(std::move(*bytes)), "application/octet-stream");
            else
                response.status = 404;
        };
    };
    http->Get(R"(/cdn/ldb/\d+\.png)", shipped("kiva7", [](std::string bytes) { return bytes; }));
    http->Get(R"(/cdn/loc/\d+\.zip)", shipped("l10n", [](std::string bytes) { return engine::WriteZip({{"l10n", std::move(bytes)}}); }));
}

// ---- the game's commands

void GameServer::AddCommands() {
    http->Post(R"(/api/(\w+\.php))", [this](const httplib::Request& request, httplib::Response& response) { Answer(request, response); });
}

void GameServer::Answer(const httplib::Request& request, httplib::Response& response) {
    const Fault fault = faults.Next(request.path);
    // Most faults end the request here, before the command has touched the store. `unheard` and
    // `broken` go on, since they need a command that has run.
    if (Fail(fault, response)) return;

    std::unordered_map<std::string, std::string> fields;
    // emplace keeps the first value of a name, so a parameter wins over an uploaded part of the
    // same name.
    for (const auto& [name, value] : request.params) fields.emplace(name, value);
    for (const auto& [name, file] : request.files) fields.emplace(name, file.content);
    // A copy, because `fields` is moved away in the next statement.
    const std::string secret = fields["_p"];
    std::optional<Request> asked = Request::Read(secret, std::move(fields));
    if (!asked) {
        response.status = 400;
        return;
    }

    const Command* command = FindCommand(CommandOf(request.matches[1]));
    std::string reply = command ? Answer(*command, *asked, response.status) : Refusal(unknownCommand).Write();
    // The command has run by now and its changes stay; only the reply is lost. A client that
    // repeats a Once command with the same id then gets the kept answer.
    if (fault == Fault::unheard) return void(Fail(Fault::dropped, response));
    // Halved before it is enciphered, so that the text can still be deciphered but its JSON ends
    // too early.
    if (fault == Fault::broken) reply.resize(reply.size() / 2);
    response.set_content(ConvertUtil::Encode(reply), "text/plain");
}

std::string GameServer::Answer(const Command& command, const Request& request, int& status) {
    std::lock_guard lock(guard);
    // The clock is read once, so everything within a command sees the same moment.
    Call call{request, store, levels, options.beginner, engine::Clock::Utc(), request.Text("uid")};
    // Open commands need no session, and no stored player is loaded for them here.
    if (command.kind != Command::Open) {
        if (!store.IsSession(request.About(Request::Token), call.uid)) {
            status = 401;
            return Refusal(signInAgain).Write();
        }
        call.player = Player(store.Player(call.uid).value_or(JsonValue{}));
        if (command.kind == Command::Once) {
            // A repeated Once command gets its first reply back and does not run again, so a retry
            // cannot pay or earn twice. This returns before Begin, so no transaction is left open.
            if (std::optional<std::string> answered = store.Answered(call.uid, request.id)) return *answered;
        }
    }

    store.Begin();
    command.run(call);
    if (!call.refusal.empty()) {
        // Takes back what the command wrote to the store. The player is not saved and the refusal
        // is not kept, so the same request may succeed later.
        store.Undo();
        return Refusal(call.refusal).Write();
    }
    // Added before the reply is written out, so a kept answer repeats the time of its first run.
    call.Answer("_tm", call.now);
    std::string reply = call.reply.Write();
    if (!call.uid.empty() && !call.player.Data().IsNull()) store.SavePlayer(call.uid, call.player.Data());
    // Kept in the same transaction as the player, so that neither the change nor the memory of it
    // is saved alone.
    if (command.kind == Command::Once) store.KeepAnswer(call.uid, request.id, reply);
    if (!store.Commit()) status = 500;  // the client tries again
    return reply;
}

// ---- faults, on order

void GameServer::AddFaults() {
    http->Post("/faults", [this](const httplib::Request& request, httplib::Response& response) {
        std::optional<int> fault = engine::EnumValue(EnumText(Fault()), request.get_param_value("fault"));
        if (!fault) {
            response.status = 400;
            return;
        }
        // Without "times" the fault happens once. Text that is no number counts as 0, which makes
        // an order that never fires. A missing address fits every request that asks for faults.
        const int times = request.has_param("times") ? std::atoi(request.get_param_value("times").c_str()) : 1;
        faults.Order(Fault(*fault), request.get_param_value("address"), times);
    });
}

/// Plays the fault that has been ordered. False when the request is to be answered after all.
bool GameServer::Fail(Fault fault, httplib::Response& response) {
    auto answer = [&](JsonValue reply) { response.set_content(ConvertUtil::Encode(reply.Write()), "text/plain"); };
    auto cutAfter = [&](std::size_t promised, std::string sent) {
        // Announces more bytes than it sends, then returns false, which makes httplib give up the
        // connection. `sent` is captured by value because the provider runs after this method has
        // returned.
        response.set_content_provider(promised, "text/plain", [sent](std::size_t offset, std::size_t, httplib::DataSink& sink) {
            if (offset == 0 && !sent.empty()) sink.write(sent.data(), sent.size());
            return false;
        });
    };
    switch (fault) {
        case Fault::none:
        case Fault::unheard:
        case Fault::broken:
            return false;    // spoilt when it is ready
        case Fault::silent:  // longer than any client waits
            // 150 * 50 rounds of 20 ms are 150 seconds. The short naps let Stop end the wait
            // early.
            for (int i = 0; i < 150 * 50 && !isStopping; i++) std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return true;
        case Fault::dropped:
            cutAfter(1000, "");
            return true;
        case Fault::cut:
            cutAfter(1000, ConvertUtil::Encode("{\"_tm\":1}"));
            return true;
        case Fault::empty:
            response.set_content("", "text/plain");
            return true;
        case Fault::page:
            response.set_content("<html><body>Please sign in to this network</body></html>", "text/html");
            return true;
        case Fault::garbled:
            response.set_content("bm90IGVuY2lwaGVyZWQ,", "text/plain");
            return true;
        case Fault::wrongValue:
            // Deciphers and parses well; only the types are wrong, with words in place of numbers.
            answer(JsonValue::Object{{"_tm", "soon"}, {"account", JsonValue::Object{{"coin", "many"}}}});
            return true;
        case Fault::unauthorized:
            response.status = 401;
            return true;
        case Fault::forbidden:
            response.status = 403;
            return true;
        case Fault::missing:
            response.status = 404;
            return true;
        case Fault::failing:
            response.status = 500;
            return true;
        case Fault::refused:
            answer(Refusal("refused"));
            return true;
        case Fault::kicked:
            answer(JsonValue::Object{{"kick", "1"}});
            return true;
        case Fault::maintenance:
            answer(JsonValue::Object{{"status", JsonValue::Object{{"code", "1"}}}});
            return true;
    }
    return false;
}

}  // namespace pimlo::server
