/*
 * Answers one request at a time, from the key of a command to the text of its reply. Answer()
 * finds the command, checks the session, loads the player, runs the command on a Call and saves
 * player and reply in one set of changes. A lock covers the store for both kinds of answers, and
 * Open() has to succeed first.
 */
#include "localserver/Desk.h"
#include <algorithm>
#include "engine/platform/Clock.h"
#include "engine/text/Numbers.h"
#include "localserver/Commands.h"
#include "localserver/rules/News.h"

namespace pimlo::server {

using engine::JsonValue;

// The parameter is empty after the move, so the others read the member, which has to be declared
// before them.
Desk::Desk(Options options) : options(std::move(options)), levels(this->options.content), tables(this->options.content) {}

bool Desk::Open() {
    if (tables.chapters == 0 || !store.Open(options.file.empty() ? ":memory:" : options.file)) return false;
    const std::int64_t now = engine::Clock::Utc();
    // The first start is stored once and read again later; without a readable note, it is now.
    founded = engine::ParseLong(store.Note("server", "founded")).value_or(now);
    founded = std::min(founded, now);  // the clock may have been set back
    store.KeepNote("server", "founded", std::to_string(founded));
    return true;
}

std::optional<std::string> Desk::AnswerPlatform(const std::string& place, const std::string& page, const Platforms::Parameter& parameter) {
    std::lock_guard lock(guard);
    return Platforms(store, tables, options.host, engine::Clock::Utc() + ahead, founded).Answer(place, page, parameter);
}

Desk::Reply Desk::Answer(std::string_view key, const Request& request) {
    auto refuse = [](const std::string& reason, int status = 200) {
        return Reply{JsonValue(JsonValue::Object{{"error", reason}}).Write(), status};
    };
    const Command* command = FindCommand(key);
    if (!command) return refuse(unknownCommand);

    std::lock_guard lock(guard);
    const std::int64_t now = engine::Clock::Utc() + ahead;
    Call call{request, store, levels, tables, options.beginner, options.host, now, founded, request.Text("uid")};
    // Begins before anything is read: another server may be running on the same file.
    Store::Changes changes(store);
    if (!changes.HaveBegun()) return refuse("busy", 500);  // the client tries again
    if (command->kind == Command::Open) {
        call.uid.clear();
    } else {
        if (!store.IsSession(request.About(Request::Token), call.uid)) return refuse(signInAgain, 401);
        if (command->kind == Command::Once) {
            // A command sent again gets its stored reply before the player is loaded, so it has no
            // second effect.
            if (const auto answered = store.Answered(call.uid, request.id)) return {*answered};
        }
        call.player = Player(store.Player(call.uid).value_or(JsonValue{}));
    }

    if (!call.uid.empty()) Wake(call);
    command->run(call);
    // Returns before SavePlayer() and Commit().
    if (!call.refusal.empty()) return refuse(call.refusal);
    if (!call.uid.empty()) {
        TellNews(call);
        store.SavePlayer(call.uid, call.player.Data());
    }
    call.Answer("_tm", now);
    Reply reply{call.reply.Write()};
    // Kept before the commit, so that the reply and its effects are saved together or not at all.
    if (command->kind == Command::Once) store.KeepAnswer(call.uid, request.id, reply.text);
    if (!changes.Commit()) reply.status = 500;  // the client tries again
    return reply;
}

}  // namespace pimlo::server
