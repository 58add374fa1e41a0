/*
 * Writes analytics events as JSON objects to a local log file. The Track methods choose an event
 * name and build its parameters; Log adds the time and the user, moves an overgrown file aside and
 * appends the entry. Runs are tracked in pairs: a Playing method calls Begin, which stores the
 * start time in `begun` under the event name, and the Clear method calls End, which looks it up
 * and adds the duration. Both therefore have to build exactly the same name.
 */
#include "startup/services/AnalyticServiceSdk.h"
#include <filesystem>
#include <fstream>
#include "engine/files/Files.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "engine/text/Pattern.h"
#include "engine/text/Split.h"

namespace pimlo {

using engine::Format;
using engine::JsonValue;
using engine::Pattern;

// ---- log file

void AnalyticServiceSdk::Init(const Parameters&) { Log("START"); }
void AnalyticServiceSdk::SetUserId(Text uid, Text) { userId = uid; }

void AnalyticServiceSdk::Log(Text event, const Parameters& parameters) {
    JsonValue line = JsonValue::Object{{"at", engine::Clock::Utc()}, {"event", event}};
    if (!userId.empty()) line.Set("user", userId);
    for (const auto& [key, value] : parameters) line.Set(key, value);
    const std::filesystem::path path = engine::Files::RealPath(FILE);
    std::error_code none;
    // For a missing file, file_size sets `none` and returns the largest possible number, so only
    // `!none` prevents the renaming; it must be tested after the call. The rename replaces an
    // earlier ".old" file, so one old log is kept. If it fails, the current log just grows on.
    if (std::filesystem::file_size(path, none) > MOST && !none) std::filesystem::rename(path, path.string() + ".old", none);
    // The stream is a temporary, so the file is closed again at the end of this statement and no
    // entry waits in a buffer.
    std::ofstream(path, std::ios::app) << line.Write() << '\n';
}

void AnalyticServiceSdk::Begin(const std::string& event, const Parameters& parameters) {
    // A second Begin with the same name overwrites the start time, so a run that never ended does
    // not lengthen the next one.
    begun[event] = engine::world.realTime;
    Log(event, parameters);
}

void AnalyticServiceSdk::End(const std::string& event, Parameters parameters) {
    // Without a matching Begin, the event is logged without "seconds". The entry is erased, so a
    // second End cannot measure from the same start.
    if (const auto since = begun.find(event); since != begun.end()) {
        parameters["seconds"] = Format("{0:0.0}", engine::world.realTime - since->second);
        begun.erase(since);
    }
    Log(event, parameters);
}

// ---- errors

void AnalyticServiceSdk::LogError(Text event, Text code, Text where, Text desc) {
    Parameters parameters{{"cid", Of(code)}, {"where", Of(where)}};
    if (!desc.empty()) parameters["description"] = desc;
    Log(event, parameters);
}
void AnalyticServiceSdk::TrackClientError(Text code, Text where, Text desc) { LogError("ERROR_CLIENT", code, where, desc); }
void AnalyticServiceSdk::TrackServerError(Text code, Text where, Text desc) { LogError("ERROR_SEREVR", code, where, desc); }
void AnalyticServiceSdk::RecordCustomException(Text name, Text reason, Text stackTrace) {
    // The name and reason go into "where" and the shortened stack trace into "description", which
    // LogError leaves out if no line could be parsed.
    TrackClientError("CUSTOM_EXCEPTION", Of(name) + ": " + Of(reason), ParseStackTraceToString(stackTrace));
}

/// The first line decides which format is expected in all lines: with file names or without.
std::string AnalyticServiceSdk::ParseStackTraceToString(Text stackTrace) {
    // The class takes everything up to the last dot before the method: "A.B.Run ()" gives the
    // class "A.B" and the method "Run".
    static constexpr const char* frame = R"((?<class>[^\s]+)\.(?<method>[^\s\.]+)\s?\(.*\))";
    static const Pattern plain(frame), withFile(Of(frame) + R"( .*[/|\\](?<file>.+):(?<line>\d+))");
    const auto lines = engine::Split(stackTrace, "\n");
    // `withFile` is tried first, because it extends `frame`, so a line with a file name would fit
    // `plain` too. If the first line fits neither, all lines are skipped and the result is empty.
    const Pattern* pattern = withFile.Matches(lines[0]) ? &withFile : plain.Matches(lines[0]) ? &plain : nullptr;
    std::string text;
    for (std::string_view line : lines) {
        const auto found = pattern ? pattern->Find(line) : std::nullopt;
        if (!found) continue;
        // "A.B.Run () [0x0] in /src/B.cs:12" becomes "<B.cs, L12> A.B:: Run". Without a usable
        // file name, the class is written instead and the line is 0: "<A.B, L0> A.B:: Run".
        const bool hasFile = pattern == &withFile && (*found)["file"] != "<filename unknown>";
        text += Format("<{0}, L{1}> {2}:: {3}\n", (*found)[hasFile ? "file" : "class"], hasFile ? (*found)["line"] : "0", (*found)["class"],
                       (*found)["method"]);
    }
    return text;
}

// ---- login, friends, ads and shops

void AnalyticServiceSdk::TrackLogin(Text platformType, Text gameId) {
    Parameters parameters{{"user_id", Of(gameId)}};
    if (!platformType.empty()) parameters["platform"] = platformType;
    Log("LOGIN", parameters);
}

void AnalyticServiceSdk::TrackSocial(Text action, int amount) { Log("SOCIAL", {{"cid", Of(action)}, {"amount", std::to_string(amount)}}); }

void AnalyticServiceSdk::LogWatch(Text event, Text scene, Text code) {
    Parameters parameters{{"cid", Of(scene)}};
    if (!code.empty()) parameters["code"] = code;
    Log(event, parameters);
}

static AnalyticServiceImpl::Parameters Deal(std::string_view name, int amount, std::string_view where, bool isDone) {
    AnalyticServiceImpl::Parameters parameters{{"cid", std::string(name)}, {"amount", std::to_string(amount)}};
    // The key is left out, not set to "0", when the deal is not done yet, as in BUY.
    if (isDone) parameters["success"] = "1";
    if (!where.empty()) parameters["where"] = where;
    return parameters;
}
void AnalyticServiceSdk::TrackBuy(Text name, int amount, Text where) { Log("BUY", Deal(name, amount, where, false)); }
void AnalyticServiceSdk::TrackBuyComplete(Text name, int amount, Text where) { Log("BUY_COMPLETE", Deal(name, amount, where, true)); }
void AnalyticServiceSdk::TrackUse(Text name, int amount, Text where) { Log("USE", Deal(name, amount, where, true)); }

// ---- tutorials

void AnalyticServiceSdk::TrackUIFlowTutorial(int tutorialId) { Log(Format("TUTO_UF_S_{0}", tutorialId), {{"completed", "1"}}); }
void AnalyticServiceSdk::TrackUIStageTutorial(int stageId) { Log(Format("TUTO_US_S_{0}", stageId), {{"completed", "1"}}); }

static AnalyticServiceImpl::Parameters Lesson(const char* completed, int id) {
    return {{"completed", completed}, {"tutorialId", std::to_string(id)}};
}
void AnalyticServiceSdk::TrackInGameTutorial(int stageId, int id) { Log(Format("TUTO_IG_S_{0}", stageId), Lesson("1", id)); }
// Shares its event name with TrackInGameTutorialEnd; only "completed" tells them apart. Neither
// uses Begin or End, so no duration is logged.
void AnalyticServiceSdk::TrackInGameTutorialStart(int stageId, int id) { Log(Format("TUTO_IG_L_{0}", stageId), Lesson("0", id)); }
void AnalyticServiceSdk::TrackInGameTutorialEnd(int stageId, int id) { Log(Format("TUTO_IG_L_{0}", stageId), Lesson("1", id)); }

// ---- runs

static AnalyticServiceImpl::Parameters Result(bool clear, int score, int time) {
    return {{"clear", clear ? "1" : "0"}, {"score", std::to_string(score)}, {"time", std::to_string(time)}};
}
static AnalyticServiceImpl::Parameters With(AnalyticServiceImpl::Parameters all, std::initializer_list<std::pair<const char*, int>> more) {
    // A key that is already in `all` is overwritten.
    for (const auto& [key, value] : more) all[key] = std::to_string(value);
    return all;
}

void AnalyticServiceSdk::TrackAdventurePlaying(int stageId) { Begin(Format("ADV_{0}", stageId)); }
void AnalyticServiceSdk::TrackAdventureClear(int stageId, bool clear, int score, int time, int star, Text mission) {
    Parameters parameters = With(Result(clear, score, time), {{"stars", star}});
    parameters["mission"] = mission;
    End(Format("ADV_{0}", stageId), parameters);
    Log("LEVEL_ACHIEVED", {{"level", std::to_string(stageId)}});  // event meant for the social network's analytics
}

void AnalyticServiceSdk::TrackCrazyPlaying(int crazyId, int step) { Begin(Format("CRA_{0}_{1}", crazyId, step)); }
void AnalyticServiceSdk::TrackCrazyClear(int crazyId, int step, bool clear, int score, int time) {
    End(Format("CRA_{0}_{1}", crazyId, step), Result(clear, score, time));
}

// The league is a parameter and not part of the event name, so start times are kept by stage
// alone: stage 7 is "RAC5_7" in each league.
void AnalyticServiceSdk::TrackRace5Playing(int leagueId, int stageId) {
    Begin(Format("RAC5_{0}", stageId), With({}, {{"league", leagueId}}));
}
void AnalyticServiceSdk::TrackRace5Clear(int leagueId, int stageId, bool clear, int score, int time, int rank) {
    End(Format("RAC5_{0}", stageId), With(Result(clear, score, time), {{"league", leagueId}, {"rank", rank}}));
}

void AnalyticServiceSdk::TrackRace2Playing(int type, int stageId) { Begin(Format("RAC2_{0}", stageId), With({}, {{"vs", type}})); }
void AnalyticServiceSdk::TrackRace2Clear(int type, int stageId, bool clear, int score, int time, int rank, int turn) {
    End(Format("RAC2_{0}", stageId), With(Result(clear, score, time), {{"vs", type}, {"rank", rank}, {"turn", turn}}));
}

}  // namespace pimlo
