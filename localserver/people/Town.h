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

/// Everybody whom a player can meet: the neighbours, and whoever else plays on this server. Those who share a server are friends.

/// Who else plays here. Those who are shut out, or have not been here for two months, are not to be met.
std::vector<std::pair<std::string, Player>> OtherPlayers(Store& store, const std::string& uid, std::int64_t now);

/// Where somebody's photo lies on the content host; "" without one: most show themselves as they drive.
std::string PhotoOf(const std::string& uid, const std::string& host);
/// How replies tell of somebody; none when nobody has the id.
std::optional<engine::JsonValue> Describe(const Call& call, const std::string& uid);
/// Somebody else who plays here.
const Player* FindPlayer(const Call& call, const std::string& uid);
/// All but the player.
std::vector<std::string> Everybody(const Call& call);

/// The player's friends among the neighbours: some find the player by themselves, some accept an invitation.
std::vector<std::string> NeighboursWhoPlayWith(const Player& player, std::int64_t now);
std::vector<std::string> FriendsOf(const Call& call);
/// The social network that friends come from, as clients call it. There everybody is known by their id here.
constexpr const char* socialNetwork = "4";
std::string NetworkId(const std::string& uid);
std::string UidOnNetwork(const std::string& id);  // "" for a stranger

/// Place in the league of the week in which the moment lies; 0 without points.
int RaceRank(const Call& call, int score, std::int64_t moment);

}  // namespace pimlo::server
