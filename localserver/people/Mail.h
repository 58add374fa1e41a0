#pragma once
#include <string>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

struct Call;

// Letters and challenges. Both lie in a box of the player's from some moment on, for a week.

struct Letter {
    char type;  // R: asks for a key, S: brings one, C: the league's prize, 8: an event's
    std::string text, from;
    Gift gift;
};
void Post(Call& call, const Letter& letter, std::int64_t arrival);

/// Somebody wants to race, now or in a while.
struct Duel {
    std::string uid;
    int turn, track;         // how often the two have answered each other
    std::string file, mine;  // the recorded runs: theirs, and the player's that it answers
};
void Challenge(Call& call, const Duel& duel, std::int64_t arrival);

bool IsThere(const engine::JsonValue& mail, std::int64_t now);
/// What nobody has read or taken up in its week.
void ThrowOldAway(Call& call);

// ---- between those who play here
void SendTo(Call& call, const std::string& uid, char type, const Gift& gift);
void SendTo(Call& call, const std::string& uid, Duel duel);
/// What others have sent since the player's last command.
void Collect(Call& call);

}  // namespace pimlo::server
