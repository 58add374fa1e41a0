#pragma once
#include "engine/text/Json.h"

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

}  // namespace pimlo::server
