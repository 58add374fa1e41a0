#pragma once
#include "engine/text/Json.h"

namespace pimlo::server {

struct Call;
class Player;

/// Before each command: brings the player up to date, with a new league week, items found at home and the next event.
void Wake(Call& call);
/// At the first visit of a day: friends send a key, ask for one, and send a challenge.
void BeginDay(Call& call);
/// After each command: adds to the reply which quests and steps of the event have been reached, and the counts for the lobby's badges.
void TellNews(Call& call);

/// The running event, for replies. `reached`: the steps that are new, from 1.
engine::JsonValue DescribeEvent(const Call& call, engine::JsonValue reached);

/// How far the player is with a kind of quest.
int QuestScore(const Player& player, int type);

}  // namespace pimlo::server
