#pragma once
#include "engine/base/NamedEnum.h"

namespace pimlo {

// Kinds that many rooms share. Templates know them by name; saved files, map texts and the server by number.

NAMED_ENUM(TYPE_SCENE, None = -1, Splash, Intro, Tutorial, Title, Lobby, GameAdventure, GameRace, GameCrazy);

/// The parts of the lobby.
NAMED_ENUM(LobbySceneType, None = -1, Home, Stage, Crazy, Race, Common, Count);

NAMED_ENUM(TYPE_GAME_MODE, tutorial, adventure = 11, adventureBoss, crazy = 21, race = 31, raceReplay, mArenaPractice = 111,
           mArenaTournament = 131);

/// Keys, which a run costs. Outside runs a "battery" is a key, as here; in a run, as in TYPE_ITEM, it is a heart of the car.
NAMED_ENUM(TYPE_BATTERY, none = -1, normal = 1, crazy, race, all);

/// What a car can pick up.
NAMED_ENUM(TYPE_ITEM, none, fever, shield, score2x, magnet, giant, feverGhost, randomBooster = 101, randomEnergy, score = 201, battery,
           coin, scoreBig = 251, batteryBig, coinBig, startBoost = 301);

/// What falls from the sky of a track, and how dark it is. Map texts name or number it.
NAMED_ENUM(TYPE_WEATHER, none, night, sunset, rain, snow, sand, fog)

/// Causes of death.
NAMED_ENUM(TYPE_GAMEOVER, none, exit, wrongRoad, falling, emptyEnergy, hitWall, instanceDeath);

/// Ways back to life: paid with energy, with a free revive, with money, or by watching a film.
NAMED_ENUM(TYPE_REVIVE, none, battery, item, money, watch);

/// The effect that a hit obstacle shows.
NAMED_ENUM(TYPE_OBSTACLE_GFX, none, commonHit, commonDeath);

/// The grade of a tap on a road sign.
NAMED_ENUM(ACTION_RESULT, bad = 1, good, great);

/// How animations and particles of a game run: by the engine, or stepped by hand for a replay that changes speed.
NAMED_ENUM(CTSType, Original, Simulation);

}  // namespace pimlo
