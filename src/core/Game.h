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

/// Reads and writes like a plain value, and tells the scene of every write.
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

/// The game that is being played. There is one for the whole run of the program: each new game overwrites what it brings.
class Game {
    static void TellTimeScale(float timeScale);
    static void TellPause(bool isPaused);

public:
    static inline int tutorialStageId = 1;
    static inline TYPE_GAME_MODE gameMode = TYPE_GAME_MODE::adventure;
    static inline const GameRuleItemInfo* gameRule = nullptr;

    // ---- what the server sent when the game was started
    static inline std::shared_ptr<DMap> map;
    static inline int heart = 0;  // energy at most
    static inline bool isFirstPlay = false;
    static inline std::shared_ptr<const engine::JsonValue> carInfo, petInfo;
    static inline std::string usedBoost = "000";  // sent back with the result, like txData
    static inline bool useBooster1 = false, useBooster2 = false, useBooster3 = false;
    static inline std::map<TYPE_SCORE, std::shared_ptr<DScore>> scores;
    static inline std::vector<std::shared_ptr<DFieldItem>> fieldItems;
    static inline std::vector<int> fieldItemRatios;  // of all but the last
    static inline int fieldItemRatioMax = 0;
    static inline std::string txData;
    static inline std::shared_ptr<DGameResult> result;

    // ---- the clock of the game, beside the engine's own
    static inline Announced<float, &Game::TellTimeScale> timeScale = 1.f;
    static inline Announced<bool, &Game::TellPause> isPaused = false;
    static inline bool becamePaused = false;  // the program went to the background: the pause panel is still owed
    static inline bool isReady = false;       // the game may advance
    /// Seconds of this frame. A pause does not stop it: ask isPaused.
    static float DeltaTime();

    static inline engine::Ref<SignBase> triggeredSign;      // the car is inside its trigger
    static inline engine::Ref<SignBase> lastTriggeredSign;  // the jump button last acted on it

    // ---- the car, for all who show it
    static inline bool carPaused = false;
    static inline int carEnergy = 0;
    static inline float carEnergyPercent = 0;  // 0..1
    static inline float carMovedDistance = 0;  // in the last step

    /// Takes in the reply that starts a game; what it lacks stays as the last game left it. Defined in modes/start/GameInitData.cpp.
    static void InitData(std::shared_ptr<DMap> map, int heart, const engine::JsonValue& reply);
    static TYPE_ITEM GetRandomFieldItem();
};

}  // namespace pimlo
