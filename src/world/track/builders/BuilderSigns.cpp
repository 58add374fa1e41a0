// BuilderUtil: the signs of a track, for cars and for obstacles.
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "engine/scene/World.h"
#include "engine/text/Split.h"
#include "hazards/signs/NpcSigns.h"
#include "hazards/signs/SignAttack.h"
#include "hazards/signs/SignBlockAction.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTriggers.h"
#include "hazards/signs/SignTutorial.h"
#include "net/records/people/DUserMe.h"
#include "world/maps/InfoReader.h"
#include "world/maps/MapObjects.h"
#include "world/track/builders/BuilderUtil.h"
#include "world/track/builders/UidMap.h"

namespace pimlo {

using engine::SceneObject;

namespace {

// Kind of a sign: the first element of its list in the map text. The meaning of the other elements depends on it.
constexpr std::string_view JUMP = "JS", ATTACK = "AS", START = "SS", TOGGLE = "ST";            // refer to other objects
constexpr std::string_view LESSON = "GT", ACTION = "AT", MESSAGE = "MT", BLOCK_ACTION = "BA";  // tutorials
constexpr std::string_view TURN_CROSS = "TC", PAUSE = "P", JUMP_RANDOM = "JR";                 // for obstacles only

bool IsOneOf(std::string_view tag, std::initializer_list<std::string_view> tags) { return std::ranges::find(tags, tag) != tags.end(); }

/// Tutorial signs are left out for players who have cleared this stage, if the game rule says so.
bool NeedsLesson() {
    // Without a game rule there are no lessons at all.
    const GameRuleItemInfo* rule = Game::gameRule;
    if (!rule || !rule->useTutorialSign) return false;
    // With the rule set and 12 as the last cleared stage, stages up to 12 lose their lessons and
    // stage 13 keeps them. While no user is loaded, the lessons are shown.
    return !(rule->passTutorialSignOnCleared && G::ME && G::ME->finalClearedStageId >= G::stageId);
}

}  // namespace

// Reads the kind from the text before its first comma in the fifth field, so the record need not
// be decoded. "JS,7" gives "JS". Without a comma the whole field is the kind, and a record with
// fewer than five fields is not delayed.
bool BuilderUtil::IsDelayedNpcSign(Text record) {
    std::vector<Text> fields = engine::Split(record, "|");
    return fields.size() > 4 && IsOneOf(fields[4].substr(0, fields[4].find(',')), {JUMP, JUMP_RANDOM});
}

// Delayed signs yield null and are not placed, so the caller must hand them to
// CreateDelayedNpcSign() later. Otherwise null means that placing failed or that the template has
// no NpcSignBase.
NpcSignBase* BuilderUtil::CreateNpcSign(Text record, SceneObject& track, UidMap* uids) {
    if (IsDelayedNpcSign(record)) return nullptr;
    auto object = MapObjBlockSignNpc::Decode(record);
    SceneObject* sign = object ? Place(record, *object, "_NpcSign", track, uids) : nullptr;
    if (!sign) return nullptr;
    InfoReader info(record, object->info);
    // The values are applied only if the component of the template and the kind in the record
    // agree. On a mismatch the sign keeps the settings of its template.
    if (auto* cross = sign->Get<NpcSignTurnCross>(); cross && info.Text(0) == TURN_CROSS) {
        cross->xPlus = info.Flag(1), cross->xMinus = info.Flag(2);
        cross->zPlus = info.Flag(3), cross->zMinus = info.Flag(4);
    }
    if (auto* pause = sign->Get<NpcSignPause>(); pause && info.Text(0) == PAUSE) {
        pause->waitTime = info.Float(1);
        pause->useRandomPosition = info.Flag(2);
        pause->radius = info.Float(3);
        pause->useRandom = info.Flag(4);
        pause->randomP = info.Float(5);
    }
    return sign->Get<NpcSignBase>();
}

// Must run after the landing signs have been created and registered, because they are looked up by
// uid right here.
void BuilderUtil::CreateDelayedNpcSign(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockSignNpc::Decode(record);
    SceneObject* sign = object ? Place(record, *object, "_NpcSign", track, uids) : nullptr;
    if (!sign) return;
    std::vector<engine::Ref<NpcSignJumpTransEnd>> landings;
    // Element 0 is the kind, so the uids start at 1. Targets that exist but are not landings are
    // passed over silently.
    for (const engine::Ref<SceneObject>& target : FindAll(record, object->info, 1, uids)) {
        if (auto* end = target->Get<NpcSignJumpTransEnd>()) landings.push_back(end);
    }
    // A plain jump takes the first landing found and keeps its old target if there is none. This
    // line has to stay before the next one, which may move the list away.
    if (auto* jump = sign->Get<NpcSignJumpTrans>(); jump && object->info[0] == JUMP && !landings.empty()) jump->jumpTo = landings[0];
    if (auto* jump = sign->Get<NpcSignJumpTransRand>(); jump && object->info[0] == JUMP_RANDOM) jump->jumpTo = std::move(landings);
}

// False means that nothing was created and the record must go to CreateDelayedSign() once all
// targets exist. True means that the record is done with, which includes records that cannot be
// decoded and lessons that are left out.
bool BuilderUtil::CreateSign(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockSignActor::Decode(record);
    if (!object) return true;
    const Text tag = object->info[0];
    // Tested before Place(), so a delayed sign is not created twice.
    if (IsOneOf(tag, {JUMP, ATTACK, START, TOGGLE})) return false;
    const bool isLesson = IsOneOf(tag, {LESSON, ACTION, MESSAGE, BLOCK_ACTION});
    if (isLesson && !NeedsLesson()) return true;
    SceneObject* sign = Place(record, *object, isLesson ? "_Tutorial" : "_Sign", track, uids);
    if (!sign || !isLesson) return true;
    InfoReader info(record, object->info);
    if (auto* lesson = sign->Get<SignTutorial>(); lesson && tag == LESSON) lesson->tutorialIdx = info.Int(1);
    if (auto* lesson = sign->Get<SignTutorial2>(); lesson && tag == ACTION) lesson->Init(info);
    if (auto* lesson = sign->Get<SignTutorialMessage>(); lesson && tag == MESSAGE) lesson->Init(info);
    if (auto* block = sign->Get<SignBlockAction>(); block && tag == BLOCK_ACTION) block->Init(info);
    // A lesson with unreadable values is removed again instead of being shown half configured. The
    // result is still true, since a second try would not help.
    if (info.IsDamaged()) engine::world.Destroy(*sign);
    return true;
}

void BuilderUtil::CreateDelayedSign(Text record, SceneObject& track, UidMap* uids) {
    auto object = MapObjBlockSignActor::Decode(record);
    SceneObject* sign = object ? Place(record, *object, "_Sign", track, uids) : nullptr;
    if (!sign) return;
    InfoReader info(record, object->info);
    const Text tag = info.Text(0);
    // Gives null if the uid is unknown, which FindAll() logs, or empty, which it does not.
    auto exit = [&]() -> engine::Ref<SceneObject> {
        auto found = FindAll(record, {info.Text(1)}, 0, uids);
        return found.empty() ? nullptr : found[0];
    };
    if (auto* teleport = sign->Get<SignTeleport>(); teleport && tag == JUMP) teleport->exit = exit();
    // An attack sign may do without an exit, and an empty uid leaves the field alone. The teleport
    // above takes whatever the lookup gives, even null.
    if (auto* attack = sign->Get<SignAttack2>(); attack && tag == ATTACK && !info.Text(1).empty()) attack->exit = exit();
    if (auto* start = sign->Get<SignTriggerStart>(); start && tag == START) {
        start->triggerType = info.Member<TYPE_TRIGGER>(1);
        start->duration = info.Float(2);
        start->targetList = FindAll(record, object->info, 3, uids);
        // Called last, when the target list is filled.
        start->InitTriggerTargets();
    }
    if (auto* toggle = sign->Get<SignTriggerToggle>(); toggle && tag == TOGGLE) {
        toggle->isOn = info.Flag(1);
        // The targets start at element 3, as for the start sign. Element 2 is not read for this
        // kind.
        toggle->targetList = FindAll(record, object->info, 3, uids);
        toggle->InitTriggerTargets();
    }
    // By now the sign may have been given its targets, but one with unreadable values is not kept.
    if (info.IsDamaged()) engine::world.Destroy(*sign);
}

}  // namespace pimlo
