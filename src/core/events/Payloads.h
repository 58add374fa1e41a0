/*
 * Defines the data that travels with dispatched events, as plain structs grouped by subject. Each
 * derives from Payload with itself as template argument, so one shared Clear() can copy a
 * default-constructed instance over it. The member initialisers therefore serve as both the first
 * state and the reset state of a pooled object. A field that the sender leaves alone keeps its
 * default only if Clear() ran after the previous use.
 */
#pragma once
#include <memory>
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "core/events/PimloEventType.h"
#include "engine/base/Callback.h"
#include "engine/math/Math.h"

namespace engine {
// Declarations are enough for these classes, since the payloads hold them only through pointers or
// Ref.
class JsonValue;
class SceneObject;
}  // namespace engine

namespace pimlo {

class BulletControlBase;
class CarActor;
class CarControl;
class CharacterOnStageMap;
class Obstacle;
class RoadPathChecker;
class SignTutorial2;
struct DUser;
// A scoped enum has int as its underlying type unless told otherwise, so these are complete and
// can be stored by value. Their enumerators are unknown here, hence defaults such as {} for 0 and
// {-1}.
enum class ANI_SOUND_TYPE;
enum class SoundType;
enum class TutorialFocusType;
enum class TYPE_GAME_TUTORIAL_ACTION;
enum class TYPE_POPUP;
enum class TYPE_REWARD;

/// Base class of event data. Payloads belong to EventCreator's pools and are reused after the dispatch: do not keep pointers to them.
struct EventBase {
    virtual ~EventBase() = default;
    virtual void Clear() = 0;

    PimloEventType type = PimloEventType::None;
    bool isUsing = false;  // true while it is being dispatched
};

/// Implements Clear() for the payload class E: every field gets its default value. Strings keep their capacity.
template <class E>
struct Payload : EventBase {
    void Clear() override {
        // Built on the first Clear() of each payload class, then only copied from.
        static const E blank;
        // The cast is valid only if E itself derives from Payload<E>. The assignment includes the
        // EventBase part: type returns to None and isUsing to false, so both must be set after
        // Clear(), not before.
        static_cast<E&>(*this) = blank;
    }
};

struct EUIEvent : Payload<EUIEvent> {
    int cpeType = -1;  // 1: character, 2: pet
    int stageID = -1;
    int pathOrder = -1;
    bool usable = false;
    bool immediately = false;
    int chapterID = -1;
    engine::Ref<CharacterOnStageMap> characterOnStageMap;
    engine::Ref<engine::SceneObject> objTF;
    std::string objName;
    bool reward = false;
    float characterMoveTime = -1;
    std::string languageName;
    // Not owned: the value must outlive the dispatch, and Clear() only nulls the pointer.
    const engine::JsonValue* gatchatResultJson = nullptr;
    TYPE_POPUP popupType{};
    engine::Ref<engine::SceneObject> trans;
    LobbySceneType lobbySceneType = LobbySceneType::None;
    // Shares ownership, so the user data stays alive at least until Clear() resets this pointer.
    std::shared_ptr<DUser> userInfo;
    bool selected = false;
    std::string msgID;
    int achievementID = -1;
    engine::Callback<int> onMoveEnd;  // receives the stage id
    SoundType soundType{-1};
    int num = -1;
    int id = -1;
    int grade = -1;
    TYPE_REWARD rewardType{};
    // The default is the origin, so an unset position cannot be told from a real one at (0, 0, 0).
    engine::Vec3 pos{0};
    // The f suffix matters: 2 / 3 in integers would be 0 instead of about 0.667.
    float quality = 2 / 3.f;
    TutorialFocusType tutorialFocusType{-1};
};

struct EGameEvent : Payload<EGameEvent> {
    bool isFirst = false;
    bool isFinal = false;
    bool byEndSign = false;
    TYPE_GAMEOVER gameoverType = TYPE_GAMEOVER::none;
    engine::Vec3 pos{0};
    engine::Ref<engine::SceneObject> trans;
    engine::Ref<CarActor> carActor;
    engine::Ref<CarControl> carControl;
    int roadPathNum = -1;
    engine::Ref<RoadPathChecker> roadPathChecker;
    ANI_SOUND_TYPE aniSoundType{-1};
    SoundType soundType{-1};
    // Not owned, like gatchatResultJson: the list has to stay alive while listeners read it.
    const std::vector<SoundType>* soundTypeList = nullptr;
    engine::Ref<SignTutorial2> signTutorial2;
    engine::Ref<Obstacle> obstacle;
    engine::Ref<BulletControlBase> bulletControl;
    float timeScale = 1;
    bool pause = false;
};

struct EActionEvent : Payload<EActionEvent> {
    // Held as int, so that -1 can mean no result yet.
    int result = -1;    // an ACTION_RESULT
    int result10 = -1;  // extra points for the accuracy of the turn
    int combo = -1;
    engine::Vec3 pos{0};
    float speed = -1;
    bool holdPressed = false;
    bool isPerfectAction = false;
};

struct EJumpEvent : Payload<EJumpEvent> {
    bool isMulti = false;
    engine::Vec3 pos{0};
};

struct EFeverEvent : Payload<EFeverEvent> {
    float duration = -1;
    engine::Vec3 pos{0};
};

struct EBatteryEvent : Payload<EBatteryEvent> {
    int amount = -1;
};

struct EScoreEvent : Payload<EScoreEvent> {
    int total = -1;
    int added = -1;
    bool first = false;
    // `final` is special only in certain positions of a declaration, so it is a legal field name.
    bool final = false;
    engine::Vec3 pos{0};
};

struct EMissionEvent : Payload<EMissionEvent> {
    int count = -1;
};

struct EParamEvent : Payload<EParamEvent> {
    std::string paramName;
};

struct EHitItemEvent : Payload<EHitItemEvent> {
    int tid = -1;
    bool isBig = false;
    TYPE_ITEM itemType = TYPE_ITEM::none;
    float effDuration = -1;
    engine::Vec3 pos{0};
};

struct EHitObstacleEvent : Payload<EHitObstacleEvent> {
    int gid = -1;
    int tid = -1;
    engine::Vec3 pos{0};
    bool hasDamage = false;
    TYPE_OBSTACLE_GFX gfx = TYPE_OBSTACLE_GFX::none;
    SoundType soundType{-1};
    bool fever = false;
};

struct ESceneEvent : Payload<ESceneEvent> {
    TYPE_SCENE sceneType = TYPE_SCENE::None;
};

struct ETutorialEvent : Payload<ETutorialEvent> {
    TYPE_GAME_TUTORIAL_ACTION actionType{};
};

}  // namespace pimlo
