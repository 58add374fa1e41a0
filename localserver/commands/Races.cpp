// Races: the league's five, duels with friends, records and ranks.
#include <algorithm>
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/Neighbours.h"
#include "localserver/News.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr const char* race = "race";
constexpr std::size_t mostRecords = 20, longestRecording = 1 << 20;

enum Kind { league = 1, challenge, revenge };

// ---- recorded runs. Until other people play here, the automatic player's and our own former ones drive under our friends' names

std::string MapOf(const Call& call, int track) { return call.levels.Track(track)["hash"].Text(); }

/// "0|car|pet|...@1|...@": with one element of our own in front, and the given driver in the first record.
std::string Recording(const std::string& text, int car, int pet) {
    const std::size_t end = text.find('@');
    const auto fields = engine::Split(std::string_view(text).substr(0, end), "|");
    if (end == std::string::npos || fields.size() < 3) return "";
    std::string first = std::string(fields[0]) + "|" + std::to_string(car) + "|" + std::to_string(pet);
    for (std::size_t i = 3; i < fields.size(); i++) first.append("|").append(fields[i]);
    return "run@" + first + text.substr(end);
}

/// The last field of the last record is the time of the arrival.
int MillisecondsOf(const std::string& run) {
    const std::size_t end = run.rfind('@'), from = end == run.npos ? end : run.rfind('|', end);
    return from == run.npos ? 0 : int(engine::ParseDouble(std::string_view(run).substr(from + 1, end - from - 1)).value_or(0) * 1000);
}

/// What there is to race against on a track, the fastest first.
std::vector<Store::Race> Opposition(const Call& call, int track) {
    std::vector<Store::Race> races;
    for (;;) {
        const std::string name = std::to_string(track) + "-" + std::to_string(races.size());
        const std::optional<std::string> text = call.levels.Ghost(name);
        if (!text) return races.empty() ? call.store.RacesOn(MapOf(call, track)) : races;
        races.push_back({name, *text, MillisecondsOf(*text)});
    }
}

/// In a league the opponents are spread, and higher ones begin with faster runs; a friend drives as well as they can.
const Store::Race* Choose(const std::vector<Store::Race>& races, int league, std::size_t place, const Neighbour& neighbour) {
    if (races.empty()) return nullptr;
    const std::size_t last = races.size() - 1;
    const std::size_t wanted =
        league ? std::size_t(3 - league) + 2 * place : std::size_t(100 - std::clamp(neighbour.skill, 0, 100)) * last / 100;
    return &races[std::min(wanted, last)];
}

JsonValue Ghost(const Call& call, const Neighbour& neighbour, int track, const Store::Race* recorded) {
    JsonValue ghost = Describe(neighbour, call.now, call.host);
    const std::string text = recorded ? Recording(recorded->text, neighbour.car, neighbour.pet) : "";
    if (!text.empty()) ghost.Set("ghost", text);
    ghost.Set("file", recorded ? recorded->name : "n" + UidOf(neighbour));
    ghost.Set("time", recorded ? recorded->milliseconds : neighbour.LapMilliseconds(track));
    return ghost;
}

// ---- the start

struct Course {
    Kind kind;
    int track, league = 0, turn = 0;
    std::string rtid;
};

JsonValue Stage(const Call& call, const Course& course, const JsonValue& ghosts) {
    std::string files;
    for (const JsonValue& ghost : ghosts.Items()) files += (files.empty() ? "" : ",") + ghost["file"].Text();
    JsonValue stage = JsonValue::Object{
        {"id", course.track},  {"heart", 6},          {"type", int(course.kind)},
        {"rtid", course.rtid}, {"turn", course.turn}, {"ghostMax", int(ghosts.Size())},
        {"gfiles", files},     {"ghosts", ghosts},    {"map", call.levels.Track(course.track)},
    };
    if (course.kind == league) stage.Set("league", Levels::LeagueOf(course.track));
    return stage;
}

void Start(Call& call, const Course& course, const std::vector<const Neighbour*>& opponents) {
    const std::vector<Store::Race> races = Opposition(call, course.track);
    const std::vector<Store::Race> own = call.store.RacesOn(MapOf(call, course.track));
    const bool isDuel = course.kind != league;  // friends drive as we did
    JsonValue ghosts{JsonValue::List{}}, remembered;
    for (std::size_t i = 0; i < opponents.size(); i++) {
        const Store::Race* chosen = isDuel && i < own.size() ? &own[i] : Choose(races, course.league, i, *opponents[i]);
        ghosts.Add(Ghost(call, *opponents[i], course.track, chosen));
        const JsonValue& ghost = ghosts[i];
        remembered.Add(JsonValue::Object{{"uid", ghost["uid"]}, {"file", ghost["file"]}, {"time", ghost["time"]}});
    }
    AnswerRun(call,
              JsonValue::Object{{"kind", race},
                                {"type", int(course.kind)},
                                {"stage", course.track},
                                {"league", course.league},
                                {"turn", course.turn},
                                {"rtid", course.rtid},
                                {"week", WeekOf(call.now)},
                                {"ghosts", std::move(remembered)}},
              TakeBoosters(call));
    JsonValue lobby = RaceLobby(call);
    lobby.Set("stage", Stage(call, course, ghosts));
    call.Answer("rac", std::move(lobby));
    call.AnswerAccount();
}

void LeagueReady(Call& call) { OfferLuckBeforeRun(call); }

/// Against four whose skill fits the league.
void LeagueInit(Call& call) {
    const int number = call.request.Int("league");
    if (number < 1 || number > 3 || call.player.Int("stage") < economy::raceFrom[number - 1]) return call.Refuse("league");
    if (!call.player.UseKey(3, call.now)) return call.Refuse("key");
    std::vector<const Neighbour*> fitting, opponents;
    for (const Neighbour& one : Neighbours()) {
        if (one.skill / 34 + 1 == number) fitting.push_back(&one);
    }
    while (opponents.size() < 4) {
        const std::size_t drawn = std::size_t(call.player.Draw(int(fitting.size())));
        opponents.push_back(fitting[drawn]);
        fitting.erase(fitting.begin() + std::ptrdiff_t(drawn));
    }
    std::ranges::sort(opponents, std::greater(), &Neighbour::skill);
    const int drawn = Levels::RaceTrack(number, call.player.Draw(2)), first = Levels::RaceTrack(1, 0);
    Start(call, {league, call.levels.HasTrack(drawn) ? drawn : first, number}, opponents);
}

// ---- duels

const JsonValue* FindDuel(const Call& call, const std::string& id) {
    const auto& duels = call.player["duels"].Items();
    const auto found =
        std::ranges::find_if(duels, [&](const JsonValue& duel) { return duel["id"].Text() == id && IsThere(duel, call.now); });
    return found == duels.end() ? nullptr : &*found;
}

void DuelReady(Call& call) {
    JsonValue messages{JsonValue::List{}}, waiting{JsonValue::List{}}, recorded{JsonValue::List{}};
    for (const JsonValue& duel : call.player["duels"].Items()) {
        if (duel["at"].Long() > call.now) waiting.Add(duel["uid"]);
        if (!IsThere(duel, call.now)) continue;
        JsonValue message = Describe(*FindNeighbour(duel["uid"].Text()), call.now, call.host);
        for (const char* same : {"id", "turn", "map"}) message.Set(same, duel[same]);
        message.Set("created", duel["at"]);
        messages.Add(std::move(message));
    }
    // Whoever stands first among the friends has a run, once there is one.
    const JsonValue friends = Friends(call);
    const std::size_t runs = Opposition(call, Levels::RaceTrack(1, 0)).size();
    for (std::size_t i = 0; i < std::min(friends.Size(), runs); i++) recorded.Add(friends[i]["uid"]);
    call.Answer("remain", StartOfWeek(WeekOf(call.now) + 1) - call.now);
    call.Answer("messages", std::move(messages));
    call.Answer("ghosts", std::move(recorded));
    call.Answer("wait", std::move(waiting));
    OfferLuckBeforeRun(call);
}

const JsonValue* FindRecord(const Call& call, const std::string& id) {
    const auto& records = call.player["records"].Items();
    const auto found = std::ranges::find_if(records, [&](const JsonValue& record) { return record["recorded"].Text() == id; });
    return found == records.end() ? nullptr : &*found;
}

/// A friend, somebody who has challenged us, or those of an earlier race once more.
void DuelInit(Call& call) {
    if (call.player.Int("stage") < economy::raceFrom[0]) return call.Refuse("league");
    Course course{Kind(std::clamp(call.request.Int("raceType"), int(league), int(revenge))), Levels::RaceTrack(1, 0)};
    course.rtid = call.request.Text("rtid");
    std::vector<const Neighbour*> opponents;
    if (course.kind == revenge) {
        const JsonValue* duel = FindDuel(call, course.rtid);
        if (!duel) return call.Refuse("challenge");
        course.track = (*duel)["map"].Int();
        course.turn = (*duel)["turn"].Int();
        opponents.push_back(FindNeighbour((*duel)["uid"].Text()));
    } else if (course.kind == challenge) {
        opponents.push_back(FindNeighbour(course.rtid.starts_with("-") ? course.rtid.substr(1) : course.rtid));
    } else if (const JsonValue* record = FindRecord(call, course.rtid)) {
        course.track = (*record)["map"].Int();
        for (const JsonValue& ghost : (*record)["ghosts"].Items()) opponents.push_back(FindNeighbour(ghost["uid"].Text()));
    }
    if (opponents.empty() || std::ranges::count(opponents, nullptr)) return call.Refuse("opponent");
    Start(call, course, opponents);
}

// ---- the end

void KeepRecord(Call& call, const JsonValue& run, int rank) {
    const int milliseconds = int(std::clamp(engine::ParseDouble(call.request.Text("time")).value_or(0), 0., 3600.) * 1000);
    const std::string text = call.request.Field("ghost");
    const bool isKept = !text.empty() && text.size() <= longestRecording;
    const std::string file = isKept ? call.store.KeepRace(call.uid, MapOf(call, run["stage"].Int()), {"", text, milliseconds}) : "";
    std::int64_t recorded = call.now;  // also its name: no two at the same moment
    while (FindRecord(call, std::to_string(recorded))) recorded++;
    JsonValue records = JsonValue::List{JsonValue::Object{{"recorded", recorded},
                                                          {"map", run["stage"]},
                                                          {"rank", rank},
                                                          {"laptime", milliseconds},
                                                          {"file", file},
                                                          {"ghosts", run["ghosts"]}}};
    for (const JsonValue& older : call.player["records"].Items()) {
        if (records.Size() < mostRecords) records.Add(older);
    }
    call.player.Set("records", std::move(records));
}

/// The friend comes back in some hours, whoever has won.
void AnswerDuel(Call& call, const JsonValue& run) {
    JsonValue kept;
    for (const JsonValue& duel : call.player["duels"].Items()) {
        if (run["type"].Int() != revenge || duel["id"] != run["rtid"]) kept.Add(duel);
    }
    call.player.Set("duels", std::move(kept));
    if (run["type"].Int() != league && run["turn"].Int() < 5) {
        Challenge(call, run["ghosts"][0]["uid"].Text(), run["turn"].Int() + 1, run["stage"].Int(),
                  call.now + hour * (1 + call.player.Draw(6)));
    }
}

void Result(Call& call) {
    const JsonValue run = EndRun(call, race);
    if (run.IsNull()) return call.Refuse("run");
    const int places = int(run["ghosts"].Size()) + 1, rank = std::clamp(call.request.Int("rank", places), 1, places);
    const int number = run["league"].Int(), before = call.player.Int("rac_score"), oldRank = RaceRank(before, call.now);
    const bool isWon = rank == 1;
    // After a race of the league's kind the client shows a podium of three, after a duel a winner. There it has room for gifts.
    const bool isDuel = run["type"].Int() != league, isGifted = rank <= (isDuel ? 1 : int(economy::raceGifts.size()));
    const int coins = number ? economy::raceCoins[rank - 1] * number : isWon ? economy::duelCoins : 0;
    call.player.Set("rac_score", before + (number ? economy::racePoints[rank - 1] * number : isWon ? economy::duelPoints : 0));
    call.player.Set("rac_rank", RaceRank(call.player.Int("rac_score"), call.now));
    call.player.Earn(TYPE_MONEY::coin, coins);
    if (isWon) call.player.Count(Deed::winRace);
    if (number) call.player.Count(Deed::leagueRace);
    if (number && isWon) call.player.Count(TYPE_EVENT::win_rac5);
    if (!number) call.player.Count(TYPE_EVENT::play_rac2);
    KeepRecord(call, run, rank);
    if (!number) AnswerDuel(call, run);

    call.Answer("coin", coins + std::clamp(call.request.Int("coin"), 0, economy::mostCoinsInARun));
    call.Answer("resetPeriod", run["week"].Int() == WeekOf(call.now) ? "0" : "1");
    call.Answer("rankO", oldRank ? oldRank : int(Neighbours().size()) + 1);  // without points: the last place
    call.Answer("rankN", call.player.Int("rac_rank"));
    if (isGifted || isDuel) call.Give("rewardGame", {isGifted ? economy::raceGifts[std::size_t(rank - 1)] : economy::consolation.front()});
    if (!isGifted && !isDuel) OfferLuck(call, afterRaceLost, economy::consolation);
    call.AnswerAccount();
}

// ---- looking back

void Records(Call& call) {
    call.Answer("rac", RaceLobby(call));
    call.Answer("records", call.player["records"].IsNull() ? JsonValue(JsonValue::List{}) : call.player["records"]);
}

/// Everybody who lives here, the best first.
JsonValue Ranks(const Call& call) {
    std::vector<JsonValue> users;
    for (const Neighbour& one : Neighbours()) users.push_back(Describe(one, call.now, call.host));
    if (call.player.Int("rac_score") > 0) users.push_back(call.player.Account(call.uid, call.now));
    std::ranges::stable_sort(users, std::greater(), [](const JsonValue& user) { return user["rac_score"].Int(); });
    JsonValue ranks{JsonValue::List{}};
    for (JsonValue& user : users) {
        user.Set("rac_rank", int(ranks.Size()) + 1);
        ranks.Add(std::move(user));
    }
    return ranks;
}

void Ranking(Call& call) {
    const JsonValue ranks = Ranks(call);
    call.Answer("rac", RaceLobby(call));
    call.Answer("rankTotal", int(ranks.Size()));
    call.Answer("ranks", ranks);
}

/// All who drove, the player too; those without a recorded run are only named. Without any run there is nothing to see.
void Replay(Call& call) {
    const std::string id = call.request.Text("rtid");
    const JsonValue* record = call.request.Int("replayType") == 2 ? FindDuel(call, id) : FindRecord(call, id);
    if (!record) return call.Refuse("replay");
    const int track = (*record)["map"].Int();
    const std::string map = MapOf(call, track);
    JsonValue ghosts{JsonValue::List{}};
    auto add = [&](JsonValue user, const std::string& file, int milliseconds) {
        const std::string run = call.levels.Ghost(file).value_or(call.store.RaceText(file, map));
        const std::string text = Recording(run, user["car"].Int(), user["pet"].Int());
        if (!text.empty()) user.Set("ghost", text);
        user.Set("file", file.empty() ? "none" : file);
        user.Set("time", milliseconds);
        ghosts.Add(std::move(user));
    };
    if (const Neighbour* rival = FindNeighbour((*record)["uid"].Text())) {
        const std::vector<Store::Race> recorded = Opposition(call, track);
        if (recorded.empty()) return call.Refuse("replay");
        add(call.player.Account(call.uid, call.now), recorded.front().name, recorded.front().milliseconds);
        add(Describe(*rival, call.now, call.host), recorded.back().name, recorded.back().milliseconds);
    } else {
        add(call.player.Account(call.uid, call.now), (*record)["file"].Text(), (*record)["laptime"].Int());
    }
    for (const JsonValue& ghost : (*record)["ghosts"].Items()) {
        if (const Neighbour* one = FindNeighbour(ghost["uid"].Text()))
            add(Describe(*one, call.now, call.host), ghost["file"].Text(), ghost["time"].Int());
    }
    if (std::ranges::none_of(ghosts.Items(), [](const JsonValue& ghost) { return ghost.Has("ghost"); })) return call.Refuse("replay");
    JsonValue lobby = RaceLobby(call);
    lobby.Set("stage", Stage(call, {league, track}, ghosts));
    call.Answer("rac", std::move(lobby));
    AnswerRules(call, "000");
}

}  // namespace

JsonValue RaceLobby(const Call& call) {
    const JsonValue all = Ranks(call);
    JsonValue podium;
    for (std::size_t i = 0; i < 3; i++) podium.Add(all[i]);
    return JsonValue::Object{
        {"score", call.player.Int("rac_score")},
        {"week", WeekOf(call.now)},
        {"rank", RaceRank(call.player.Int("rac_score"), call.now)},
        {"reset", StartOfWeek(WeekOf(call.now) + 1)},
        {"ranks", std::move(podium)},
    };
}

std::span<const Command> RaceCommands() {
    static constexpr Command commands[]{
        {"GAME_RACE5_READY", Command::Once, LeagueReady}, {"GAME_RACE5_INIT", Command::Once, LeagueInit},
        {"GAME_RACE5_RESULT", Command::Once, Result},     {"GAME_RACE2_READY", Command::Once, DuelReady},
        {"GAME_RACE2_INIT", Command::Once, DuelInit},     {"GAME_RACE2_RESULT", Command::Once, Result},
        {"GAME_RACE_RECORD", Command::Repeat, Records},   {"GAME_RACE_RANK", Command::Repeat, Ranking},
        {"GAME_RACE_REPLAY", Command::Repeat, Replay},
    };
    return commands;
}

}  // namespace pimlo::server
