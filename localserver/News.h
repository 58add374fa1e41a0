#pragma once
#include <string>
#include "localserver/Economy.h"

namespace pimlo::server {

struct Call;
class Player;

/// What time has brought since the player's last command: a new league week, finds at home, the next event.
void Wake(Call& call);
/// The first visit of a day: friends write, ask for keys and want to race.
void BeginDay(Call& call);
/// After a command: what has been reached by it, and the counts on the lobby's red dots.
void TellNews(Call& call);

/// The running event, as replies tell of it. `reached`: steps that are news, counted from 1.
engine::JsonValue DescribeEvent(const Call& call, engine::JsonValue reached);

/// How far the player is with a kind of quest.
int QuestScore(const Player& player, int type);

// ---- mail. It lies in the box from some moment on, for a week

struct Letter {
    char type;  // R: asks for a key, S: brings one, C: the league's prize, 8: an event's
    std::string text, from;
    Gift gift;
};
void Post(Call& call, const Letter& letter, std::int64_t arrival);
bool IsThere(const engine::JsonValue& mail, std::int64_t now);

/// Somebody wants to race, now or in a while.
struct Duel {
    std::string uid;
    int turn, track;         // how often the two have answered each other
    std::string file, mine;  // the recorded runs: theirs, and the player's that it answers
};
void Challenge(Call& call, const Duel& duel, std::int64_t arrival);

/// From the player to somebody else who plays here.
void SendTo(Call& call, const std::string& uid, char type, const Gift& gift);
void SendTo(Call& call, const std::string& uid, Duel duel);

}  // namespace pimlo::server
