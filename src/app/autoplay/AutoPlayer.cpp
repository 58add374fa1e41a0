#include "app/autoplay/AutoPlayer.h"
#include <algorithm>
#include <cmath>
#include <utility>
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "hazards/environment/EffectEnvironment.h"
#include "hazards/obstacles/Obstacle.h"
#include "hazards/signs/SignGifts.h"
#include "hazards/signs/SignPause.h"
#include "hazards/signs/SignTeleport.h"
#include "hazards/signs/SignTriggers.h"
#include "hazards/signs/SignTurn.h"
#include "ingame_ui/loading/PanelGameLoadingRace.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/moves/JumpParam.h"
#include "modes/motion/moves/MoveParam.h"

namespace pimlo {

using engine::Touch;
using engine::Vec3;
using engine::world;

constexpr float FOOT = 0.25f;                             // half the length of the car's base, in blocks
constexpr float CLEARANCE = 0.6f;                         // the car fits below obstacles that are higher above the road
constexpr float SIGHT = 2.6f;                             // blocks ahead
constexpr float LANDING = 2.6f;                           // from its eyes down to the lowest road on which a jump may end
constexpr float JUMP = 0.6f, TWO_JUMPS = 1, TOP = 0.47f;  // seconds in the air, and until it comes down on something's head

/// Taps the loading panel of a race, which waits for that when all racers are there.
static void PassLoading() {
    if (Game::isReady) return;
    auto* panel = world.FindComponent<PanelGameLoadingRace>();
    if (panel && panel->IsTweenCompleted() && !panel->IsClosing()) panel->OnClick_Screen();
}

void AutoPlayer::Play() {
    PassLoading();
    constexpr int finger = 9;
    const float x = float(engine::Screen::width) / 2, y = float(engine::Screen::height) / 4;
    if (std::exchange(isDown, false)) engine::Input::Add({finger, Touch::Released, x, y});
    if (InGameTutorialControl::IsOpen()) {
        isDown = true;
        return engine::Input::Add({finger, Touch::Pressed, x, y});
    }
    const CarActor* car = IdentityQuery::IsExistInstance() ? IdentityQuery::instance().GetCarActor() : nullptr;
    if (!car || Game::isPaused || !Game::isReady || !car->isReady || car->isDead) return;
    Watch();
    if (!WantsTap(*car)) return;
    if (dynamic_cast<SignTurn*>(Game::triggeredSign.Get())) turns++;
    lastTap = world.time;
    isDown = true;
    engine::Input::Add({finger, Touch::Pressed, x, y});
}

void AutoPlayer::Watch() {
    std::erase_if(seen, [](const auto& entry) { return !entry.second.thing; });
    if (world.time > lastLook + 0.25) {  // about what a person needs to notice something new
        lastLook = world.time;
        const auto found = world.FindComponents<Obstacle>();
        const auto switches = world.FindComponents<SignTriggerToggle>();
        obstacles.assign(found.begin(), found.end());
        levers.assign(switches.begin(), switches.end());
    }
    std::erase_if(obstacles, [](const auto& obstacle) { return !obstacle || !obstacle->Owner().IsActive(); });
    for (const auto& obstacle : obstacles) {
        const Vec3 position = obstacle->GetCollider() ? obstacle->GetCollider()->WorldBounds().Centre() : obstacle->Position();
        auto [entry, isNew] = seen.try_emplace(obstacle->id, Seen{obstacle, position});
        Seen& known = entry->second;
        if (world.deltaTime <= 0) continue;
        const Vec3 way = (position - known.position) / world.deltaTime;
        if (glm::dot(way, known.speed) < 0) known.turns = {known.turns[1], position};
        known.speed = way;
        known.position = position;
    }
}

bool AutoPlayer::WantsTap(const CarActor& car) {
    const MoveParam& move = *car.ctlParam->move;
    if (at != Vec3(0) && glm::distance(at, car.Position()) > 2) takesShortCuts = false;  // the car has fallen: no more short cuts
    at = car.Position();
    if (!car.ctlParam->jump->Active()) road = at.y;
    way = move.dir;
    speed = std::max(move.speed, 0.1f);
    const float longer = float(CarSetting::USUAL_GRAVITY) / car.ctlParam->setting->Gravity();  // some cars stay in the air longer
    forward = speed * (speed > 1.7f ? 0.87f : 1) * longer;
    if (Game::carPaused) return world.time > lastTap + 0.3 && IsClear();
    SignBase* sign = Game::triggeredSign.Get();
    if (sign && Game::lastTriggeredSign != sign) return WantsSign(car, *sign);
    return WantsJump(car);
}

bool AutoPlayer::WantsSign(const CarActor& car, SignBase& sign) const {
    const bool isStop = dynamic_cast<SignPause*>(&sign);
    const Skill asked = isStop                               ? Skill::stop
                        : dynamic_cast<SignTeleport*>(&sign) ? Skill::fly
                        : dynamic_cast<SignFever*>(&sign)    ? Skill::rocket
                                                             : Skill::turn;
    const auto* turn = dynamic_cast<SignTurn*>(&sign);
    if (turn && turn->turn == 2 && LeadsOn()) return false;  // the sign leads back to where the car came from
    const bool isChoice = turn && turn->turn && LeadsOn();   // without a turn of its own, the sign leads on from a dead end
    if (asked == missing || (isChoice && (!takesShortCuts || LeadsNowhere(sign)))) return false;
    const float nearest = speed * world.deltaTime;  // in one of the frames the car is at least this close to the middle
    if (sign.GetTouchScore(car.Owner(), car.ctlParam->move->useX) > std::max(Patience(asked), nearest)) return false;
    return !isStop || !IsClear();
}

/// Returns the largest distance from a sign's middle at which this player taps.
float AutoPlayer::Patience(Skill asked) const {
    constexpr float great = 0.15f, good = 0.6f, bad = 0.85f;
    if (asked != Skill::turn || habit == Habit::careful) return great;
    if (habit == Habit::middling) return turns % 2 ? good : great;
    return turns % 2 ? bad : good;
}

/// Whether the road goes straight on behind the sign.
bool AutoPlayer::LeadsOn() const {
    const auto isRoad = [this](float ahead) {
        const auto floor = engine::Physics::Ray(at + way * ahead + Vec3(0, 0.6f, 0), -engine::up3, 1.3f, Constants::LAYER_FLOOR);
        return floor && floor.object->tag != "map";
    };
    return isRoad(1) && isRoad(2);  // a single block may belong to a road that crosses here
}

/// Whether there is no road in the direction of the sign.
bool AutoPlayer::LeadsNowhere(const SignBase& sign) const {
    const Vec3 there = sign.Position() + Constants::DIRECTIONS[std::size_t(sign.dirIdx)] * 2.f;
    return !engine::Physics::Ray(there + Vec3(0, 0.6f, 0), -engine::up3, LANDING, Constants::LAYER_FLOOR);
}

bool AutoPlayer::WantsJump(const CarActor& car) {
    if (missing == Skill::jump) return false;
    if (car.ctlParam->jump->Active()) return WantsSecondJump(car);
    jumpsTwice = false;
    std::optional<Ahead> next = FindObstacle();
    if (missing == Skill::stomp && next && next->kind == Ahead::beast) next.reset();
    if (const auto hole = FindHole(); hole && (!next || hole->near < next->near)) next = hole;
    if (const auto lever = FindLever(); lever && (!next || lever->near < next->near)) next = lever;
    const bool likesBows = habit == Habit::careful || (habit == Habit::middling && turns % 2 == 0);
    if (!next && likesBows) next = FindBow();
    if (!next) return false;
    const float middle = (next->near + next->far) / 2, length = next->far - next->near;
    const bool isFar = next->kind == Ahead::high || (next->kind != Ahead::beast && length > forward * JUMP - 0.12f);
    const float start = next->kind == Ahead::beast ? middle - forward * TOP
                        : isFar                    ? std::max(middle - forward * TWO_JUMPS / 2, next->near - 0.35f)
                                                   : middle - forward * JUMP / 2;
    if (start > speed * world.deltaTime) return false;  // the next frame is still early enough
    jumpsTwice = isFar;
    return true;
}

/// Taps near the top of the first jump if two were planned. Also taps when the first one turns out to be too short.
bool AutoPlayer::WantsSecondJump(const CarActor& car) {
    const JumpParam& jump = *car.ctlParam->jump;
    if (missing == Skill::secondJump || jump.count > 1 || car.IsGrounded()) return false;
    const bool isDue = jumpsTwice ? jump.downSpeed < 0.6f : jump.downSpeed < -1.5f && !ComesDownOnRoad(car, jump.downSpeed);
    // A later second jump leads farther. This one must not end in the next hole.
    constexpr float lowest = 0.3f;
    if (!isDue || (at.y - road > lowest && !ComesDownOnRoad(car, jump.downSpeedMax))) return false;
    jumpsTwice = false;
    return true;
}

/// Whether a jump that now rises at this speed, in blocks a second, ends on a road.
bool AutoPlayer::ComesDownOnRoad(const CarActor& car, float rise) const {
    const float pull = car.ctlParam->world->gravity * car.ctlParam->setting->Gravity(), height = std::max(at.y - road, 0.f);
    const float landing = car.ctlParam->jump->forwardSpeed * (rise + std::sqrt(rise * rise + 2 * pull * height)) / pull;
    return IsRoad(landing - FOOT, LANDING) && IsRoad(landing, LANDING);
}

// ---- looking ahead

bool AutoPlayer::IsRoad(float ahead, float depth) const {
    const float eye = std::min(at.y, road) + 0.6f;  // also during a jump
    return bool(engine::Physics::Ray(Vec3(at.x, eye, at.z) + way * ahead, -engine::up3, depth, Constants::LAYER_FLOOR));
}

std::optional<AutoPlayer::Ahead> AutoPlayer::FindHole() const {
    constexpr float sight = 3, step = 0.05f;
    std::optional<float> edge;
    for (float d = 0; d < sight; d += step) {
        const bool isRoad = IsRoad(d, edge ? LANDING : 1.3f);
        if (!isRoad && !edge) edge = d;
        if (isRoad && edge) return Ahead{Ahead::hole, *edge, d};
    }
    return std::nullopt;  // no hole, or one that is too long to jump: a sign has to lead across it
}

/// Obstacles that are close together are jumped over at once.
std::optional<AutoPlayer::Ahead> AutoPlayer::FindObstacle() const {
    constexpr float gap = 0.5f;
    std::optional<Ahead> nearest;
    float end = 0;
    for (const auto& obstacle : obstacles) {
        const auto next = Look(*obstacle);
        if (!next) continue;
        if (nearest && next->near > nearest->near) {
            if (next->near < nearest->far + gap) end = std::max(end, next->far);
            continue;
        }
        end = nearest && nearest->near < next->far + gap ? std::max(end, nearest->far) : 0;
        nearest = next;
    }
    if (nearest) nearest->far = std::max(nearest->far, end);
    return nearest;
}

std::optional<AutoPlayer::Ahead> AutoPlayer::Look(const Obstacle& obstacle) const {
    if (obstacle.isHelper) return std::nullopt;
    const bool stands = obstacle.IsColliderEnabled() && obstacle.movingType != TYPE_OBSTACLE_MOVING::path;
    if (!stands && !obstacle.warns) return std::nullopt;
    const engine::Bounds box = obstacle.GetCollider()->WorldBounds();
    if (!obstacle.isMoveable && box.low.y > at.y + CLEARANCE) return std::nullopt;
    const Vec3 to = box.Centre() + seen.at(obstacle.id).speed * 0.4f - at, half = (box.high - box.low) * 0.5f;
    const float ahead = glm::dot(to, way), reach = std::abs(glm::dot(half, way)) + FOOT;
    const Vec3 aside = to - way * ahead;
    if (ahead < 0 || ahead > SIGHT || glm::length(Vec3(aside.x, 0, aside.z)) > 0.5f || std::abs(aside.y) > 1.2f) return std::nullopt;
    const bool isBeast = obstacle.isMoveable && obstacle.movingType == TYPE_OBSTACLE_MOVING::sign;
    return Ahead{isBeast ? Ahead::beast : half.y > 0.18f ? Ahead::high : Ahead::low, ahead - reach, ahead + reach};
}

/// Finds the next lever that is on, to jump over it: touching it would switch it off.
std::optional<AutoPlayer::Ahead> AutoPlayer::FindLever() const {
    for (const auto& lever : levers) {
        if (!lever || !lever->IsActive()) continue;
        const Vec3 to = lever->Position() - at;
        const float ahead = glm::dot(to, way);
        const Vec3 aside = to - way * ahead;
        if (lever->isOn && ahead > 0.65f && ahead < SIGHT && glm::length(aside) < 0.8f)
            return Ahead{Ahead::low, ahead - 0.42f, ahead + 0.42f};
    }
    return std::nullopt;
}

std::optional<AutoPlayer::Ahead> AutoPlayer::FindBow() const {
    std::optional<Ahead> top;
    float height = 0.95f;
    for (const engine::SceneObject* coin : world.FindAllTagged("coin")) {
        const Vec3 to = coin->Position() - at;
        const float ahead = glm::dot(to, way);
        const Vec3 aside = to - way * ahead;
        if (ahead < 0.2f || ahead > SIGHT || glm::length(Vec3(aside.x, 0, aside.z)) > 0.3f || to.y < height || to.y > 2.2f) continue;
        height = to.y;
        top = Ahead{height > 1.3f ? Ahead::high : Ahead::low, ahead, ahead};
    }
    return top;
}

/// Something that has reversed twice is expected to go on moving to and fro between these places.
Vec3 AutoPlayer::Seen::In(float seconds) const {
    const Vec3 from = turns[0].value_or(position), range = turns[1].value_or(position) - from;
    const float length = glm::length(range);
    if (!turns[0] || length < 0.5f) return position + speed * seconds;
    const float along = std::abs(glm::dot(position + speed * seconds - from, range) / length);
    const float lap = std::fmod(along, 2 * length);
    return from + range * ((lap > length ? 2 * length - lap : lap) / length);
}

bool AutoPlayer::IsClear() const {
    for (const auto& [id, thing] : seen) {
        if (thing.speed == Vec3(0) || !thing.thing->Owner().IsActive()) continue;
        for (float t = 0; t < 2.5f; t += 0.05f) {
            const Vec3 car = at + way * speed * t, there = thing.In(t);
            if (std::abs(car.x - there.x) < 0.8f && std::abs(car.z - there.z) < 0.8f && std::abs(car.y - there.y) < 1.5f) return false;
        }
    }
    return true;
}

}  // namespace pimlo
