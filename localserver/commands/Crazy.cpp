// The crazy mode: four steps in each chapter. After a loss the chapter starts again, unless the player pays to continue.
#include <algorithm>
#include "localserver/Commands.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

// Names both the player's records of chapters and the kind of run that EndRun() is asked for.
constexpr const char* crazy = "crazy";

// The record of a chapter: "step" is the one to play next, "lost" is 1 from a loss until the
// player continues or starts again, "fell" is the step of the latest loss, and "done" is 1 once
// the chapter was cleared.
const JsonValue& Reached(const Call& call, int chapter) { return call.player[crazy][std::to_string(chapter)]; }

// Changes a copy of the whole record and stores it, so the other values survive.
void Reach(Call& call, int chapter, const char* what, int value) {
    JsonValue reached = Reached(call, chapter);
    reached.Set(what, value);
    call.player.Set(crazy, std::to_string(chapter), std::move(reached));
}

/// 0 = locked, 1 = open, 2 = cleared. The first chapter is unlocked with the mode, the others by stars.
int State(const Call& call, int chapter) {
    const auto stars = call.tables.crazyStars.find(chapter);
    if (stars == call.tables.crazyStars.end() || call.player.Int("stage") < economy::crazyFrom) return 0;
    // Asked before the stars, so a cleared chapter stays open even if the stars it needs are
    // raised later.
    if (Reached(call, chapter)["done"].Int()) return 2;
    return chapter == 1 || call.player.Stars() >= stars->second ? 1 : 0;
}

/// On servers for testing (--beginner) every chapter can be played, even if the lobby shows it as locked.
bool CanPlay(const Call& call, int chapter) {
    return State(call, chapter) || (!call.beginner.empty() && call.tables.crazyStars.contains(chapter));
}

int NextStep(const Call& call, int chapter) {
    const JsonValue& reached = Reached(call, chapter);
    // A loss leaves "step" as it is and only hides it. Lost in step 2, the chapter starts at 0,
    // but when Continue() has removed "lost", it goes on at 2.
    return reached["lost"].Int() ? 0 : reached["step"].Int();
}

// The step is passed in, because the lobby shows the next one and a report the one just played.
JsonValue Chapter(const Call& call, int chapter, int step) {
    const int track = Levels::CrazyTrack(chapter, step);
    // The prizes repeat when there are more chapters than prizes: with five of them, chapter 6
    // would have the first again. A cleared chapter has the smaller choice of a single, fixed
    // prize.
    const Gift prize = Reached(call, chapter)["done"].Int() ? economy::crazyPrizeAgain
                                                            : economy::crazyPrizes[std::size_t(chapter - 1) % economy::crazyPrizes.size()];
    return JsonValue::Object{
        {"id", chapter},
        {"total", Levels::crazySteps},
        {"step", step},
        {"pstep", Reached(call, chapter)["fell"].Int()},
        {"reward", prize.Json()},
        {"map", call.levels.CrazyMap(chapter)},
        {"stage", JsonValue::Object{{"id", track}, {"heart", 6}, {"map", call.levels.Track(track)}}},
    };
}

JsonValue States(const Call& call) {
    JsonValue list{JsonValue::List{}};
    // "3:1" says that chapter 3 is open.
    for (const auto& [id, stars] : call.tables.crazyStars) list.Add(std::to_string(id) + ":" + std::to_string(State(call, id)));
    return list;
}

JsonValue Lobby(const Call& call, int chapter) {
    return JsonValue::Object{{"curr", Chapter(call, chapter, NextStep(call, chapter))}, {"list", States(call)}};
}

void CrazyReady(Call& call) {
    const int chapter = call.request.Int("crazy");
    if (!State(call, chapter)) return call.Refuse("chapter");
    call.Answer("stage", CrazyLobby(call, chapter));
    AnswerReady(call);
}

void CrazyInit(Call& call) {
    const int chapter = call.request.Int("crazy");
    if (!CanPlay(call, chapter)) return call.Refuse("chapter");
    // The key is taken after the chapter was checked, so a refusal for the chapter costs none.
    if (!call.player.UseKey(2, call.now)) return call.Refuse("key");
    // Must be read before "lost" is reset. With "step" 2 and "lost" 1 the result is 0; the other
    // way round the player would go on at 2 without paying.
    const int step = NextStep(call, chapter);
    Reach(call, chapter, "step", step);
    Reach(call, chapter, "lost", 0);
    // The run carries chapter and step, and the reports at its end read them from there, not from
    // the request.
    AnswerRun(call, JsonValue::Object{{"kind", crazy}, {"stage", Levels::CrazyTrack(chapter, step)}, {"crazy", chapter}, {"step", step}},
              TakeBoosters(call));
    call.Answer("stage", Lobby(call, chapter));
    call.AnswerAccount();
}

/// Both reports are answered with the step that was just played.
void AnswerEnd(Call& call, const JsonValue& played, const Gifts& gifts) {
    call.Answer("stage", JsonValue::Object{{"curr", played}, {"list", States(call)}});
    call.Answer("coin", std::clamp(call.request.Int("coin"), 0, economy::mostCoinsInARun));
    call.Give("rewardGame", gifts);
    call.AnswerAccount();
}

void CrazyClear(Call& call) {
    const JsonValue run = EndRun(call, crazy);
    if (run.IsNull()) return call.Refuse("run");
    const int chapter = run["crazy"].Int(), step = run["step"].Int();
    // Described before "done" is set, because the prize given below is read from it. Afterwards a
    // first clear would get the prize for repeating.
    const JsonValue played = Chapter(call, chapter, step);
    // Steps count from 0, so with four of them step 3 is the last, and the chapter then begins at
    // 0 again.
    const bool isLast = step + 1 == Levels::crazySteps;
    Reach(call, chapter, "step", isLast ? 0 : step + 1);
    call.player.Count(Deed::crazySide);
    if (isLast) {
        call.player.Give(Gift::Read(played["reward"]), call.now);
        call.player.Count(TYPE_EVENT::complete_crazy);
        Reach(call, chapter, "done", 1);
    }
    // The coins grow with the step: step 0 brings the amount once, step 2 three times.
    AnswerEnd(call, played, {{TYPE_REWARD::coin, economy::coinsForCrazyStep * (step + 1)}});
}

void CrazyFail(Call& call) {
    const JsonValue run = EndRun(call, crazy);
    if (run.IsNull()) return call.Refuse("run");
    const int chapter = run["crazy"].Int(), step = run["step"].Int();
    Reach(call, chapter, "lost", 1);
    // Stored before Chapter() is called, so that "pstep" in the answer already shows this loss.
    Reach(call, chapter, "fell", step);
    AnswerEnd(call, Chapter(call, chapter, step), {economy::consolation.front()});
}

// Shared by payment and video ad. It works once for each loss, since it removes the mark that it
// requires.
bool Continue(Call& call, int chapter) {
    if (!Reached(call, chapter)["lost"].Int()) return false;
    Reach(call, chapter, "lost", 0);
    call.player.Count(TYPE_EVENT::retry_crazy);
    return true;
}

void ContinueForMoney(Call& call) {
    // Comes before the payment, so that a chapter that was not lost costs nothing.
    if (!Continue(call, call.request.Int("crazy"))) return call.Refuse("chapter");
    if (!Take(call.player, TYPE_REWARD::retryCrazy, economy::prices.at("retryCrazy"))) return call.Refuse("money");
    call.AnswerAccount();
}

}  // namespace

// For the video ad, whose request has the chapter in "pcode" and not in "crazy".
bool ContinueCrazy(Call& call) { return Continue(call, call.request.Int("pcode")); }

JsonValue CrazyLobby(const Call& call, int chapter) {
    // Instead of a locked chapter, shows the first that is open but not cleared, or chapter 1 if
    // there is none.
    if (!State(call, chapter)) {
        chapter = 1;
        for (const auto& [id, stars] : call.tables.crazyStars) {
            if (State(call, id) == 1) {
                chapter = id;
                break;
            }
        }
    }
    return Lobby(call, chapter);
}

std::span<const Command> CrazyCommands() {
    static constexpr Command commands[]{
        {"GAME_CRAZY_READY", Command::Once, CrazyReady},           {"GAME_CRAZY_INIT", Command::Once, CrazyInit},
        {"GAME_CRAZY_CLEAR", Command::Once, CrazyClear},           {"GAME_CRAZY_FAIL", Command::Once, CrazyFail},
        {"ITEM_BUY_RETRY_CRAZY", Command::Once, ContinueForMoney},
    };
    return commands;
}

}  // namespace pimlo::server
