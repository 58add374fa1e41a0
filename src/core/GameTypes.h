#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

// Enumerations used everywhere. Templates store their names; saved files, map texts and the server store their numbers: change neither.

NAMED_ENUM(TYPE_SCENE, None = -1, Splash, Intro, Tutorial, Title, Lobby, GameAdventure, GameRace, GameCrazy);

/// The parts of the lobby.
NAMED_ENUM(LobbySceneType, None = -1, Home, Stage, Crazy, Race, Common, Count);

NAMED_ENUM(TYPE_GAME_MODE, tutorial, adventure = 11, adventureBoss, crazy = 21, race = 31, raceReplay, mArenaPractice = 111,
           mArenaTournament = 131);

/// Kinds of keys, the price of a run. Outside of runs "battery" means a key, as here; in a run, as in TYPE_ITEM, a heart of the car.
NAMED_ENUM(TYPE_BATTERY, none = -1, normal = 1, crazy, race, all);

/// What a car can pick up.
NAMED_ENUM(TYPE_ITEM, none, fever, shield, score2x, magnet, giant, feverGhost, randomBooster = 101, randomEnergy, score = 201, battery,
           coin, scoreBig = 251, batteryBig, coinBig, startBoost = 301);

/// Weather and light of a track. Map texts refer to it by name or by number.
NAMED_ENUM(TYPE_WEATHER, none, night, sunset, rain, snow, sand, fog)

/// Why the car died or the run ended.
NAMED_ENUM(TYPE_GAMEOVER, none, exit, wrongRoad, falling, emptyEnergy, hitWall, instanceDeath);

/// What a revive is paid with: energy, a free revive item, money, or watching an ad.
NAMED_ENUM(TYPE_REVIVE, none, battery, item, money, watch);

/// Effect to show when the car hits an obstacle.
NAMED_ENUM(TYPE_OBSTACLE_GFX, none, commonHit, commonDeath);

/// The grade of a tap on a road sign.
NAMED_ENUM(ACTION_RESULT, bad = 1, good, great);

/// What advances animations and particles: the engine, or the game itself for a replay with variable speed.
NAMED_ENUM(CTSType, Original, Simulation);

}  // namespace pimlo
