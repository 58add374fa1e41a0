/*
 * Keeps what the surroundings do to one car. The constructor looks up the weather's shares in the
 * car's setting; ApplyWeatherEffect() lowers the values in that shared setting and
 * RemoveWeatherEffect() writes the old ones back. Pushes are kept per obstacle in two lists, and
 * each change to a list ends in CalcPushOffset(), which refreshes the public sums.
 */
#include "hazards/environment/EffectEnvironment.h"
#include <algorithm>
#include "engine/text/Numbers.h"
#include "modes/motion/CarSetting.h"
#include "modes/motion/ParamControl.h"

namespace pimlo {

using engine::Vec3;

std::string WorldEnvironment::ToString() const { return engine::ToText(gravity) + "|" + engine::ToText(groundFriction); }

EffectEnvironment::EffectEnvironment(ParamControl& ctlParam, TYPE_WEATHER weather) : weather(weather), ctlParam(ctlParam) {
    auto shareOf = [&](const auto& table) {
        auto found = table.find(weather);
        // Weather missing from the table costs nothing: a share of 0 makes lower() skip the value.
        return found == table.end() ? 0 : found->second;
    };
    accDecEffect = shareOf(ctlParam.setting->weatherEffectAcc);
    speedMaxDecEffect = shareOf(ctlParam.setting->weatherEffectSpeed);
    pushClampOffsets.reserve(10);
    pushOffsets.reserve(10);
}

void EffectEnvironment::Reset() {
    pushClampOffsets.clear();
    pushOffsets.clear();
    CalcPushOffset();
}

void EffectEnvironment::ApplyWeatherEffect() {
    CarSetting& setting = *ctlParam.setting;
    auto ignored = setting.weatherIgnore.find(weather);
    const bool isIgnored = ignored != setting.weatherIgnore.end() && ignored->second;
    auto lower = [&](const char* name, float& value, float share) {
        if (share <= 0) return;
        // Kept before the change, even for ignored weather. A second call without a removal
        // between would keep the lowered value as the original.
        setting.weatherEffectedParamOrig[name] = value;
        // With acc 20 and a share of 0.1, 18 remains.
        if (!isIgnored) value -= share * value;
    };
    lower("acc", setting.acc, accDecEffect);
    lower("speedMax", setting.speedMax, speedMaxDecEffect);
}

void EffectEnvironment::RemoveWeatherEffect() {
    CarSetting& setting = *ctlParam.setting;
    auto& kept = setting.weatherEffectedParamOrig;
    if (auto found = kept.find("acc"); found != kept.end()) setting.acc = found->second;
    if (auto found = kept.find("speedMax"); found != kept.end()) setting.speedMax = found->second;
    // With the map empty, another removal changes nothing.
    kept.clear();
}

void EffectEnvironment::AddPushOffset(int obsUid, Vec3 offset, bool isClamp) {
    auto& offsets = isClamp ? pushClampOffsets : pushOffsets;
    auto found = std::ranges::find(offsets, obsUid, &OffsetInfo::obsUid);
    // An obstacle's first push opens an entry at zero; later ones add to it, so two pushes of 1
    // make 2.
    if (found == offsets.end()) found = offsets.insert(offsets.end(), {obsUid, Vec3(0)});
    found->pos += offset;
    CalcPushOffset();
}

void EffectEnvironment::ClearPushOffset(int obsUid) {
    for (auto* offsets : {&pushClampOffsets, &pushOffsets}) {
        std::erase_if(*offsets, [&](const OffsetInfo& info) { return info.obsUid == obsUid; });
    }
    CalcPushOffset();
}

// Sums afresh instead of subtracting, so no rounding error stays behind when the lists are empty.
void EffectEnvironment::CalcPushOffset() {
    auto sum = [](const std::vector<OffsetInfo>& offsets) {
        Vec3 all(0);
        for (const OffsetInfo& info : offsets) all += info.pos;
        return all;
    };
    pushClampOffset = sum(pushClampOffsets);
    pushOffset = sum(pushOffsets);
}

}  // namespace pimlo
