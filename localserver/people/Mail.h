#pragma once
#include <string>
#include "localserver/rules/Economy.h"

namespace pimlo::server {

struct Call;

// Letters and challenges. Each lies in one of the player's boxes from its arrival on, which may be in the future, and stays for a week.

struct Letter {
    char type;  // R = asks for a key, S = brings a key, C = reward of the league, 8 = reward of an event
    std::string text, from;
    Gift gift;
};
void Post(Call& call, const Letter& letter, std::int64_t arrival);

/// A challenge to a race.
struct Duel {
    std::string uid;
    int turn, track;         // turn: number of answers so far
    std::string file, mine;  // recorded runs: the challenger's, and the player's own that it answers
};
void Challenge(Call& call, const Duel& duel, std::int64_t arrival);

bool IsThere(const engine::JsonValue& mail, std::int64_t now);  // it has arrived, less than a week ago
/// Deletes what is older than a week.
void ThrowOldAway(Call& call);

// ---- between the players on this server
void SendTo(Call& call, const std::string& uid, char type, const Gift& gift);
void SendTo(Call& call, const std::string& uid, Duel duel);
/// Takes what others have sent since the player's last command.
void Collect(Call& call);

}  // namespace pimlo::server
