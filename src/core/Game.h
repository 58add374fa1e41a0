#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "engine/base/Object.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class SignBase;
struct DFieldItem;
struct DGameResult;
struct DMap;
struct DScore;
struct GameRuleItemInfo;
enum class TYPE_SCORE;

/// Behaves like a plain variable, but calls `tell` after every assignment.
template <class T, void (*tell)(T)>
class Announced {
public:
    Announced(T value) : value(value) {}
    operator T() const { return value; }
    T operator=(T to) {
        value = to;
        tell(to);
        return to;
    }

private:
    T value;
};

/// State of the current run. It is static and never reset as a whole: each run overwrites what the server's start reply contains.
class Game {
    static void TellTimeScale(float timeScale);
    static void TellPause(bool isPaused);

public:
    static inline int tutorialStageId = 1;
    static inline TYPE_GAME_MODE gameMode = TYPE_GAME_MODE::adventure;
    static inline const GameRuleItemInfo* gameRule = nullptr;

    // ---- what the server sent when the game was started
    static std::shared_ptr<DMap> map;
    static inline int heart = 0;  // maximum energy of the car
    static inline bool isFirstPlay = false;
    static std::shared_ptr<const engine::JsonValue> carInfo, petInfo;
    static std::string usedBoost;  // returned to the server with the result, as is txData
    static inline bool useBooster1 = false, useBooster2 = false, useBooster3 = false;
    static std::map<TYPE_SCORE, std::shared_ptr<DScore>> scores;
    static std::vector<std::shared_ptr<DFieldItem>> fieldItems;
    static std::vector<int> fieldItemRatios;  // weights of all fieldItems but the last, which is drawn when no other is
    static inline int fieldItemRatioMax = 0;
    static std::string txData;
    static std::shared_ptr<DGameResult> result;

    // ---- the clock of the game, beside the engine's own
    static inline Announced<float, &Game::TellTimeScale> timeScale = 1.f;
    static inline Announced<bool, &Game::TellPause> isPaused = false;
    static inline bool becamePaused = false;  // the program was in the background; the pause panel still has to open
    static inline bool isReady = false;       // false stops the game clock
    /// Scaled seconds of this frame. Not 0 during a pause: check isPaused, or use CTSDeltaTimer.
    static float DeltaTime();

    static inline engine::Ref<SignBase> triggeredSign;      // the sign whose trigger the car is in
    static inline engine::Ref<SignBase> lastTriggeredSign;  // the sign that the jump button last acted on

    // ---- state of the player's car
    static inline bool carPaused = false;
    static inline int carEnergy = 0;
    static inline float carEnergyPercent = 0;  // 0..1
    static inline float carMovedDistance = 0;  // blocks, in the last update

    /// Stores the reply that starts a run; what it does not contain keeps the value of the last run.
    /// Defined in modes/start/GameInitData.cpp.
    static void InitData(std::shared_ptr<DMap> map, int heart, const engine::JsonValue& reply);
    static TYPE_ITEM GetRandomFieldItem();
};

}  // namespace pimlo
