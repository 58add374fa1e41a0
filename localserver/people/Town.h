#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>
#include "engine/text/Json.h"
#include "localserver/Player.h"

namespace pimlo::server {

struct Call;
class Store;

// Everybody whom a player can meet: the neighbours, and the other players on this server, who are all friends.

/// Returns the other players, except those who are locked out or have been away for two months.
std::vector<std::pair<std::string, Player>> OtherPlayers(Store& store, const std::string& uid, std::int64_t now);

/// Returns the address of somebody's photo, or "". Most have none: the client shows their character instead.
std::string PhotoOf(const std::string& uid, const std::string& host);
/// Returns the description of a neighbour or another player for replies, or nothing if the id is unknown.
std::optional<engine::JsonValue> Describe(const Call& call, const std::string& uid);
/// Returns another player on this server, or null.
const Player* FindPlayer(const Call& call, const std::string& uid);
/// Returns the ids of all neighbours and other players.
std::vector<std::string> Everybody(const Call& call);

/// Returns the neighbours who are the player's friends: one more every day, and those who have accepted an invitation.
std::vector<std::string> NeighboursWhoPlayWith(const Player& player, std::int64_t now);
std::vector<std::string> FriendsOf(const Call& call);
/// The client's code for the social network. Ids there are made from the ids on this server.
constexpr const char* socialNetwork = "4";
std::string NetworkId(const std::string& uid);
std::string UidOnNetwork(const std::string& id);  // "" for a stranger

/// Returns the rank of a score in the league of that week, or 0 without points.
int RaceRank(const Call& call, int score, std::int64_t moment);

}  // namespace pimlo::server
