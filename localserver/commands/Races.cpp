// Races: league races of five, duels with friends, records and rankings.
#include <algorithm>
#include <set>
#include "engine/text/Numbers.h"
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/Mail.h"
#include "localserver/people/Neighbours.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr const char* race = "race";
constexpr std::size_t mostRecords = 20, longestRecording = 1 << 20;

enum Kind { league = 1, challenge, revenge };

// ---- recorded runs: those of players, and those of the automatic player, which stand for the neighbours' runs

std::string MapOf(const Call& call, int track) { return call.levels.Track(track)["hash"].Text(); }

/// Returns "0|car|pet|...@1|...@" with this car and pet in the first record, and with the element in front that the client expects. Returns
/// "" if the text is no recording.
std::string Recording(const std::string& text, int car, int pet) {
    const std::size_t end = text.find('@');
    const auto fields = engine::Split(std::string_view(text).substr(0, end), "|");
    if (end == std::string::npos || fields.size() < 3) return "";
    std::string first = std::string(fields[0]) + "|" + std::to_string(car) + "|" + std::to_string(pet);
    for (std::size_t i = 3; i < fields.size(); i++) first.append("|").append(fields[i]);
    return "run@" + first + text.substr(end);
}

/// The last field of the last record is the finishing time, in seconds.
int MillisecondsOf(const std::string& run) {
    const std::size_t end = run.rfind('@'), from = end == run.npos ? end : run.rfind('|', end);
    return from == run.npos ? 0 : int(engine::ParseDouble(std::string_view(run).substr(from + 1, end - from - 1)).value_or(0) * 1000);
}

using Race = Store::Race;
constexpr const char* noRun = "none";

std::optional<Race> FindRun(const Call& call, const std::string& name, int track) {
    const bool isThere = name.starts_with(std::to_string(track) + "-");
    const std::optional<std::string> text = isThere ? call.levels.Ghost(name) : std::nullopt;
    return text ? Race{name, *text, MillisecondsOf(*text)} : call.store.FindRace(name, MapOf(call, track));
}

/// Returns the automatic player's runs with one habit, the fastest first.
std::vector<Race> RunsOf(const Call& call, Habit habit, int track) {
    std::vector<Race> runs;
    while (auto run = FindRun(call, std::to_string(track) + "-" + std::to_string(10 * int(habit) + int(runs.size())), track))
        runs.push_back(std::move(*run));
    return runs;
}

/// Returns a player's last run on a track. For neighbours, a run of the automatic player that fits their habit and skill.
std::optional<Race> RunOf(const Call& call, const std::string& uid, int track) {
    const Neighbour* neighbour = FindNeighbour(uid);
    if (!neighbour) return call.store.LastRace(uid, MapOf(call, track));
    std::vector<Race> runs = RunsOf(call, neighbour->Drives(), track);
    if (runs.empty()) runs = RunsOf(call, Habit::careful, track);  // some habits finish no run on some tracks
    return runs.empty() ? std::nullopt : std::optional(runs[std::size_t(100 - neighbour->skill) * runs.size() / 101]);
}

/// Returns the track, or the first one if it has not been built yet.
int Built(const Call& call, int track) { return call.levels.HasTrack(track) ? track : Levels::RaceTrack(1, 0); }

/// Returns the track on which a friend has last driven, if there is one.
std::optional<int> TrackOf(const Call& call, const std::string& uid) {
    if (const Neighbour* neighbour = FindNeighbour(uid))
        return neighbour->HasDriven() ? std::optional(Built(call, Levels::RaceTrack(1, neighbour->skill % 2))) : std::nullopt;
    const Player* player = FindPlayer(call, uid);
    for (const JsonValue& record : player ? (*player)["records"].Items() : JsonValue::List{}) {
        if (call.store.FindRace(record["file"].Text(), MapOf(call, record["map"].Int()))) return record["map"].Int();
    }
    return std::nullopt;
}

/// Adds a run to the description of a racer, for replies. Without a run the racer is only listed.
JsonValue Racer(JsonValue user, const std::optional<Race>& run) {
    const std::string text = run ? Recording(run->text, user["car"].Int(), user["pet"].Int()) : "";
    if (!text.empty()) user.Set("ghost", text);
    user.Set("file", run ? run->name : noRun);
    user.Set("time", run ? run->milliseconds : 0);
    return user;
}

// ---- start

/// A race that is about to start.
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

struct Opponent {
    std::string uid;
    std::optional<Race> run;
};

void Start(Call& call, const Course& course, const std::vector<Opponent>& opponents) {
    JsonValue ghosts{JsonValue::List{}}, remembered;
    for (const Opponent& one : opponents) {
        const JsonValue ghost = Racer(*Describe(call, one.uid), one.run);
        remembered.Add(JsonValue::Object{{"uid", ghost["uid"]}, {"file", ghost["file"]}, {"time", ghost["time"]}});
        ghosts.Add(ghost);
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

/// Starts a race against four neighbours whose skill fits the league. Their runs differ in speed, and are faster in higher leagues.
void LeagueInit(Call& call) {
    const int number = call.request.Int("league");
    if (number < 1 || number > 3 || call.player.Int("stage") < economy::raceFrom[number - 1]) return call.Refuse("league");
    if (!call.player.UseKey(3, call.now)) return call.Refuse("key");
    std::vector<const Neighbour*> fitting, drawn;
    for (const Neighbour& one : Neighbours()) {
        if (one.skill / 34 + 1 == number) fitting.push_back(&one);
    }
    while (drawn.size() < 4) {
        const std::size_t next = std::size_t(call.player.Draw(int(fitting.size())));
        drawn.push_back(fitting[next]);
        fitting.erase(fitting.begin() + std::ptrdiff_t(next));
    }
    std::ranges::sort(drawn, std::greater(), &Neighbour::skill);
    const int track = Built(call, Levels::RaceTrack(number, call.player.Draw(2)));
    std::vector<Race> runs;
    for (const Habit habit : {Habit::careful, Habit::middling, Habit::reckless})
        std::ranges::move(RunsOf(call, habit, track), std::back_inserter(runs));
    std::ranges::sort(runs, {}, &Race::milliseconds);
    std::vector<Opponent> opponents;
    // The runs of every habit were driven with the same few cars. The last digit of a run's name, such as "50001-13", stands for the car:
    // two runs with the same one would drive inside each other.
    std::set<char> cars;
    for (const Neighbour* one : drawn) {
        std::size_t place = std::size_t(3 - number) + 2 * opponents.size();
        while (place + 1 < runs.size() && cars.contains(runs[place].name.back())) place++;
        opponents.push_back({UidOf(*one), place < runs.size() ? std::optional(runs[place]) : std::nullopt});
        if (place < runs.size()) cars.insert(runs[place].name.back());
    }
    Start(call, {league, track, number}, opponents);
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
    for (const auto& [uid, until] : call.player["owed"].Members()) {
        if (until.Long() > call.now) waiting.Add(uid);
    }
    for (const JsonValue& duel : call.player["duels"].Items()) {
        const auto rival = Describe(call, duel["uid"].Text());
        if (rival && duel["at"].Long() > call.now) waiting.Add(duel["uid"]);
        if (!rival || !IsThere(duel, call.now)) continue;
        JsonValue message = *rival;
        for (const char* same : {"id", "turn", "map"}) message.Set(same, duel[same]);
        message.Set("created", duel["at"]);
        messages.Add(std::move(message));
    }
    for (const std::string& uid : FriendsOf(call)) {
        if (TrackOf(call, uid)) recorded.Add(uid);
    }
    call.Answer("remain", StartOfWeek(WeekOf(call.now) + 1) - call.now);
    call.Answer("messages", std::move(messages));
    call.Answer("ghosts", std::move(recorded));
    call.Answer("wait", std::move(waiting));
    AnswerReady(call);
}

const JsonValue* FindRecord(const Call& call, const std::string& id) {
    const auto& records = call.player["records"].Items();
    const auto found = std::ranges::find_if(records, [&](const JsonValue& record) { return record["recorded"].Text() == id; });
    return found == records.end() ? nullptr : &*found;
}

/// Starts a race against a friend, against the sender of a challenge, or once more against the opponents of an earlier race. An earlier
/// duel is a duel again. Opponents without a run will drive later.
void DuelInit(Call& call) {
    if (call.player.Int("stage") < economy::raceFrom[0]) return call.Refuse("league");
    Course course{Kind(std::clamp(call.request.Int("raceType"), int(league), int(revenge))), Levels::RaceTrack(1, 0)};
    course.rtid = call.request.Text("rtid");
    std::vector<Opponent> opponents;
    auto add = [&](const std::string& uid, const std::string& file, bool hasDriven) {
        std::optional<Race> run = FindRun(call, file, course.track);
        if (!run && hasDriven) run = RunOf(call, uid, course.track);
        opponents.push_back({uid, std::move(run)});
    };
    if (course.kind == revenge) {
        const JsonValue* duel = FindDuel(call, course.rtid);
        if (!duel) return call.Refuse("challenge");
        course.track = Built(call, (*duel)["map"].Int());
        course.turn = (*duel)["turn"].Int();
        add((*duel)["uid"].Text(), (*duel)["file"].Text(), true);
    } else if (course.kind == challenge) {
        const std::string uid = course.rtid.starts_with("-") ? course.rtid.substr(1) : course.rtid;
        const std::optional<int> driven = TrackOf(call, uid);
        course.track = driven.value_or(course.track);
        opponents.push_back({uid, driven ? RunOf(call, uid, *driven) : std::nullopt});
    } else if (const JsonValue* record = FindRecord(call, course.rtid)) {
        course.track = Built(call, (*record)["map"].Int());
        for (const JsonValue& ghost : (*record)["ghosts"].Items()) {
            const std::string uid = ghost["uid"].Text();
            add(uid, ghost["file"].Text(), TrackOf(call, uid).has_value());
        }
        if (opponents.size() == 1) course.kind = challenge;
    }
    std::erase_if(opponents, [&](const Opponent& one) { return !Describe(call, one.uid); });
    if (opponents.empty()) return call.Refuse("opponent");
    Start(call, course, opponents);
}

// ---- end

/// Adds the race to the player's records. Returns the name of the recorded run, or "" without one. A player who has not finished sends no
/// recording, is the last, and has no time.
std::string KeepRecord(Call& call, const JsonValue& run, int rank) {
    const std::string text = call.request.Field("ghost");
    const bool hasArrived = !text.empty() || rank <= int(run["ghosts"].Size());
    const int milliseconds = hasArrived ? int(SecondsOf(call.request) * 1000) : 0;
    const bool isKept = text.size() <= longestRecording && !Recording(text, 1, 1).empty();
    const std::string file = isKept ? call.store.KeepRace(call.uid, MapOf(call, run["stage"].Int()), {"", text, milliseconds}) : "";
    std::int64_t recorded = call.now;  // also identifies the record, so it has to be unique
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
    return file;
}

/// Continues a duel after the player's turn. A neighbour answers after some hours; another player receives the run and may answer at any
/// time.
void AnswerDuel(Call& call, const JsonValue& run, const std::string& file) {
    JsonValue kept;
    for (const JsonValue& duel : call.player["duels"].Items()) {
        if (run["type"].Int() != revenge || duel["id"] != run["rtid"]) kept.Add(duel);
    }
    call.player.Set("duels", std::move(kept));
    if (run["type"].Int() == league || run["turn"].Int() >= 5) return;
    const JsonValue& rival = run["ghosts"][0];
    const std::string uid = rival["uid"].Text();
    const int turn = run["turn"].Int() + 1, track = run["stage"].Int();
    if (!FindNeighbour(uid)) {
        if (!file.empty()) SendTo(call, uid, Duel{"", turn, track, file, rival["file"].Text()});
        return;
    }
    const std::optional<Race> answer = RunOf(call, uid, track);
    Challenge(call, {uid, turn, track, answer ? answer->name : "", file}, call.now + hour * (1 + call.player.Draw(6)));
}

void Result(Call& call) {
    const JsonValue run = EndRun(call, race);
    if (run.IsNull()) return call.Refuse("run");
    const int places = int(run["ghosts"].Size()) + 1, rank = std::clamp(call.request.Int("rank", places), 1, places);
    const int number = run["league"].Int(), before = call.player.Int("rac_score"), oldRank = RaceRank(call, before, call.now);
    const bool isWon = rank == 1 && run["ghosts"][0]["file"].Text() != noRun;  // an opponent without a run has not been beaten yet
    // The client has room for gifts on the podium of a league race, for the first three, and beside the winner of a duel.
    const bool isDuel = run["type"].Int() != league, isGifted = isDuel ? isWon : rank <= int(economy::raceGifts.size());
    const int coins = number ? economy::raceCoins[rank - 1] * number : isWon ? economy::duelCoins : 0;
    call.player.Set("rac_score", before + (number ? economy::racePoints[rank - 1] * number : isWon ? economy::duelPoints : 0));
    call.player.Set("rac_rank", RaceRank(call, call.player.Int("rac_score"), call.now));
    call.player.Earn(TYPE_MONEY::coin, coins);
    if (isWon) call.player.Count(Deed::winRace);
    if (number) call.player.Count(Deed::leagueRace);
    if (number && isWon) call.player.Count(TYPE_EVENT::win_rac5);
    if (!number) call.player.Count(TYPE_EVENT::play_rac2);
    const std::string file = KeepRecord(call, run, rank);
    if (!number) AnswerDuel(call, run, file);

    call.Answer("coin", coins + std::clamp(call.request.Int("coin"), 0, economy::mostCoinsInARun));
    call.Answer("resetPeriod", run["week"].Int() == WeekOf(call.now) ? "0" : "1");
    const int newRank = call.player.Int("rac_rank"), last = int(Everybody(call).size()) + 1;  // without points: the last place
    call.Answer("rankO", oldRank ? oldRank : last);
    call.Answer("rankN", newRank ? newRank : last);
    if (isGifted || isDuel) call.Give("rewardGame", {isGifted ? economy::raceGifts[std::size_t(rank - 1)] : economy::consolation.front()});
    if (!isGifted && !isDuel) OfferLuck(call, TYPE_FILM::raceLost, economy::consolation);
    call.AnswerAccount();
}

// ---- records, ranking and replays

/// Lists the races that can be watched and, unless they were won, raced again. The time is that of the recorded run if it still exists, as
/// in the replay.
void Records(Call& call) {
    JsonValue records{JsonValue::List{}};
    for (JsonValue record : call.player["records"].Items()) {
        const auto find = [&](const JsonValue& racer) { return FindRun(call, racer["file"].Text(), record["map"].Int()); };
        JsonValue::List rivals = record["ghosts"].Items();
        std::erase_if(rivals, [&](const JsonValue& rival) { return !Describe(call, rival["uid"].Text()); });
        const std::optional<Race> run = find(record);
        const bool canWatch = run || std::ranges::any_of(rivals, [&](const JsonValue& rival) { return find(rival).has_value(); });
        if (!canWatch || (record["rank"].Int() > 1 && rivals.empty())) continue;
        record.Set("laptime", run ? run->milliseconds : record["laptime"].Int());
        records.Add(std::move(record));
    }
    call.Answer("rac", RaceLobby(call));
    call.Answer("records", std::move(records));
}

/// Returns everybody with their rank, the best first. The player is among them after the first points.
JsonValue Ranks(const Call& call) {
    std::vector<JsonValue> users;
    for (const std::string& uid : Everybody(call)) users.push_back(*Describe(call, uid));
    if (call.player.Int("rac_score") > 0) users.push_back(call.player.Account(call.uid, call.now));
    std::ranges::stable_sort(users, std::greater(), [](const JsonValue& user) { return user["rac_score"].Int(); });
    JsonValue ranks{JsonValue::List{}};
    int rank = 0, score = 0;
    for (JsonValue& user : users) {
        const int points = user["rac_score"].Int();
        if (points == 0 || points != score) rank = int(ranks.Size()) + 1;  // the same points are the same rank, as in RaceRank()
        score = points;
        user.Set("rac_rank", rank);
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

/// Sends the runs of all who took part, including the player. Those without a recorded run are only listed. Refused if there is no run at
/// all.
void Replay(Call& call) {
    const std::string id = call.request.Text("rtid");
    const JsonValue* duel = call.request.Int("replayType") == 2 ? FindDuel(call, id) : nullptr;
    const JsonValue* record = call.request.Int("replayType") == 2 ? nullptr : FindRecord(call, id);
    if (!duel && !record) return call.Refuse("replay");
    const int track = Built(call, (duel ? *duel : *record)["map"].Int());
    JsonValue ghosts{JsonValue::List{}};
    auto add = [&](const std::optional<JsonValue>& user, const std::string& file, int milliseconds = 0) {
        if (!user) return;
        JsonValue racer = Racer(*user, FindRun(call, file, track));
        if (!racer.Has("ghost")) racer.Set("time", milliseconds);
        ghosts.Add(std::move(racer));
    };
    const JsonValue me = call.player.Account(call.uid, call.now);
    if (duel) {
        const std::string uid = (*duel)["uid"].Text(), file = (*duel)["file"].Text();
        if (!(*duel)["mine"].Text().empty()) add(me, (*duel)["mine"].Text());
        const std::optional<Race> run = file.empty() ? RunOf(call, uid, track) : std::nullopt;
        add(Describe(call, uid), run ? run->name : file);
    } else {
        add(me, (*record)["file"].Text(), (*record)["laptime"].Int());
        for (const JsonValue& ghost : (*record)["ghosts"].Items())
            add(Describe(call, ghost["uid"].Text()), ghost["file"].Text(), ghost["time"].Int());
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
        {"rank", RaceRank(call, call.player.Int("rac_score"), call.now)},
        {"reset", StartOfWeek(WeekOf(call.now) + 1)},
        {"ranks", std::move(podium)},
    };
}

std::span<const Command> RaceCommands() {
    static constexpr Command commands[]{
        {"GAME_RACE5_READY", Command::Once, AnswerReady}, {"GAME_RACE5_INIT", Command::Once, LeagueInit},
        {"GAME_RACE5_RESULT", Command::Once, Result},     {"GAME_RACE2_READY", Command::Once, DuelReady},
        {"GAME_RACE2_INIT", Command::Once, DuelInit},     {"GAME_RACE2_RESULT", Command::Once, Result},
        {"GAME_RACE_RECORD", Command::Repeat, Records},   {"GAME_RACE_RANK", Command::Repeat, Ranking},
        {"GAME_RACE_REPLAY", Command::Repeat, Replay},
    };
    return commands;
}

}  // namespace pimlo::server
