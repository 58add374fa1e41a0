/*
 * Fills the driving parameters of one car and makes the random decisions that depend on them. The
 * constructor sets defaults and item durations, ReadServer() replaces what the server sends, and
 * CalcSkillEffect() applies abilities and boosters to the result. The server's values must be read
 * before that, or they would overwrite the improved ones. ToString() writes the subset that a
 * recorded run carries.
 */
#include "modes/motion/CarSetting.h"
#include <algorithm>
#include "core/Game.h"
#include "core/cipher/ConvertUtil.h"
#include "core/extensions/ListExtensions.h"
#include "core/extensions/MathUtil.h"
#include "modes/motion/ParamControl.h"
#include "modes/motion/states/EnergyParam.h"
#include "net/records/runs/DFieldItem.h"

namespace pimlo {

CarSetting::CarSetting(bool isActor)
    : isActor(isActor),
      itemTime{{int(TYPE_ITEM::fever), 2.5f}, {int(TYPE_ITEM::score2x), 12}, {int(TYPE_ITEM::magnet), 12}, {int(TYPE_ITEM::giant), 4}},
      weatherEffectAcc{{TYPE_WEATHER::night, 0}, {TYPE_WEATHER::sunset, 0}, {TYPE_WEATHER::rain, 0.1f},
                       {TYPE_WEATHER::snow, 0},  {TYPE_WEATHER::sand, 0},   {TYPE_WEATHER::fog, 0}},
      weatherEffectSpeed{{TYPE_WEATHER::night, 0},    {TYPE_WEATHER::sunset, 0}, {TYPE_WEATHER::rain, 0},
                         {TYPE_WEATHER::snow, 0.05f}, {TYPE_WEATHER::sand, 0},   {TYPE_WEATHER::fog, 0}} {
    // The seconds above are fallbacks: the first field item of the same type replaces them, and a
    // type without one keeps its value.
    for (auto& [type, seconds] : itemTime) {
        for (const auto& item : Game::fieldItems) {
            if (int(item->type) != type) continue;
            seconds = float(item->duration);
            break;
        }
    }
}

/// Ignores lists that are shorter than the default, because the motion model relies on its length.
static void ReadList(std::vector<float>& to, const engine::JsonValue& list) {
    if (list.Size() < to.size()) return;
    // Surplus entries are ignored: with five gears, a list of six gives its first five, and a list
    // of four changes nothing.
    for (std::size_t i = 0; i < to.size(); ++i) to[i] = list[i].Float(to[i]);
}

void CarSetting::ReadServer(const engine::JsonValue& car) {
    auto readSpeed = [&](const char* key, float& to) {
        const float speed = car[key].Float();
        // A value of 0 or less counts as not sent, so the default stays.
        if (speed > 0) to = ConvertUtil::ConvertSpeedH2M(speed);
    };
    readSpeed("spd", speedMax);
    readSpeed("acc", acc);
    ReadList(gearAccList, car["gear"]);
    ReadList(actionPenaltySpeed, car["penalty"]);
    feverSpeedMax = car["feverSpd"].Float(feverSpeedMax);
    feverAcc = car["feverAcc"].Float(feverAcc);
    feverDuration = car["feverDur"].Float(feverDuration);
}

void CarSetting::CalcSkillEffect(ParamControl& ctlParam) {
    // Values change in place, so a second call would compound them: 2.3 with an increase of 0.1
    // gives 2.53, then 2.783.
    speedMax += speedMax * speedMaxIncr;
    for (float& share : actionPenaltySpeed) share += share * actionPenaltySpeedScale;
    for (float& factor : slopeAccList) factor += factor * slopeAccScale;
    for (float& factor : slopeDecList) factor += factor * slopeDecScale;

    auto addEnergy = [&](int amount) {
        energyMax += amount;
        ctlParam.energy->Incr(amount);
    };
    addEnergy(incrStartEnergyAmount);
    if (MathUtil::Chance01(incrStartEnergyAmountProb)) addEnergy(2);
    if (MathUtil::Chance01(reviveProb)) ++reviveCountMax;
    // An ability can only add to the booster: an increment of 1 gives 3 energy, and a negative one
    // still gives 2.
    if (Game::useBooster1) addEnergy(2 + std::max(boosterEnergyIncr, 0));
    if (Game::useBooster3) comboCancelIgnoreCount += 1 + std::max(boosterComboIncr, 0);
}

bool CarSetting::IsDoubleEnergy() const { return MathUtil::Chance01(incrEnergyProb); }
bool CarSetting::IsPossibleIgnoreComboCancel() const { return MathUtil::Chance01(comboCancelIgnoreProb); }
// The ids play no part: the probability is the same for each obstacle.
bool CarSetting::IsPossibleIgnoreObstacle(int, int) const { return MathUtil::Chance01(obstacleIgnoreProb); }

/// Looks up the group id, then the type id. Returns 0 if neither has an entry.
static float Find(const std::map<int, float>& map, int gid, int tid) {
    // An entry for the group wins even if its value is 0; the type is then not looked up.
    auto found = map.find(gid);
    if (found == map.end()) found = map.find(tid);
    return found == map.end() ? 0 : found->second;
}

bool CarSetting::IsCrashableObstacle(int gid, int tid) const { return MathUtil::Chance01(Find(obstacleCrashProb, gid, tid)); }
// An entry is the difference from 1: -0.2 gives 0.8, and no entry gives 1.
float CarSetting::GetObstacleEffectScale(int gid, int tid) const { return 1 + Find(obstacleEffectScale, gid, tid); }

std::string CarSetting::ToString() const {
    // The scale is therefore multiplied in here: a speed of 3 at a scale of 1.2 is written as 3.6.
    const float inFever = FeverSpeedScale() * feverSpeedMax;  // ghosts know nothing of the scale
    const std::string fields[]{engine::ToText(energyMax),     engine::ToText(speedMax),  engine::ToText(acc),
                               Join(gearAccList, ","),        engine::ToText(inFever),   engine::ToText(feverAcc),
                               Join(actionPenaltySpeed, ","), engine::ToText(Gravity()), engine::ToText(jumpCountMax),
                               Join(slopeDecList, ",")};
    // The last "|" leaves an empty field when RecordInfo::Get() appends "|" and the time, which
    // does no harm because Fields::Time() reads from the end.
    return Join(fields, "|") + "|";
}

}  // namespace pimlo
