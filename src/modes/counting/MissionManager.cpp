/*
 * Tracks mission progress during a run. Listeners turn fever, combo and coin events into a type, a
 * method and a value and offer them to each tracker, which ignores types other than its own.
 * Success is computed from the score on demand, so the answer can change while the run goes on.
 */
#include "modes/counting/MissionManager.h"
#include <algorithm>
#include <array>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/text/Format.h"

namespace pimlo {

using Method = METHOD_MISSION_SCORE;
using Kind = TYPE_ADVENTURE_MISSION;

void MissionTracker::SetScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value) {
    if (type != info.type) return;
    if (method == Method::incr) score += value;
    if (method == Method::reset) score = value;
    // Keeps the peak: combos of 3, 7 and 2 leave the score at 7.
    if (method == Method::resetGT) score = std::max(score, value);
    if (method == Method::clear) score = 0;
}

// Reaching the limit exactly is a success in both directions. A mission with an upper limit of 0
// or more therefore starts as successful and can fail later.
bool MissionTracker::IsSuccess() const { return info.isGT ? score >= info.limit : score <= info.limit; }

std::string MissionTracker::ToString() const {
    constexpr std::array names{"none", "timeTotal", "coinItem", "heartRemain", "feverUse", "comboMax"};
    const auto kind = std::size_t(info.type);  // comes from the server and may be unknown
    // The limit is printed before the score, so the sign is mirrored: an isGT mission with limit 5
    // and score 7 reads "5 <= 7 = O".
    return engine::Format("[Mission] {0} = {1} {2} {3} = {4}", kind < names.size() ? names[kind] : "unknown", info.limit,
                          info.isGT ? "<=" : ">=", score, IsSuccess() ? "O" : "X");
}

MissionManager::MissionManager(GameModeBase&) {
    using enum PimloEventType;
    G::ED->AddEventListener(FEVER_START, this, &MissionManager::OnFeverStart);
    G::ED->AddEventListener(COMBO, this, &MissionManager::OnCombo);
    G::ED->AddEventListener(COIN, this, &MissionManager::OnCoin);
    // Both coin events share a handler, which tells them apart by isBig.
    G::ED->AddEventListener(BIG_COIN, this, &MissionManager::OnCoin);
}

void MissionManager::Init(const DAdventureMission* mission) {
    // Drops the trackers of the previous run first, so a null mission leaves the list empty.
    Init();
    if (mission) missionTrackers.emplace_back(*mission);
}

void MissionManager::TrackMissionScore(TYPE_ADVENTURE_MISSION type, METHOD_MISSION_SCORE method, int value) {
    for (MissionTracker& tracker : missionTrackers) tracker.SetScore(type, method, value);
}

void MissionManager::OnFeverStart(EFeverEvent&) { TrackMissionScore(Kind::feverUse, Method::incr, 1); }
void MissionManager::OnCombo(EActionEvent& e) { TrackMissionScore(Kind::comboMax, Method::resetGT, e.combo); }
void MissionManager::OnCoin(EHitItemEvent& e) { TrackMissionScore(Kind::coinItem, Method::incr, e.isBig ? 10 : 1); }

// True for an empty list as well: a run without missions counts as successful. IsEnabled tells the
// two cases apart.
bool MissionManager::IsMissionSuccess() const { return std::ranges::all_of(missionTrackers, &MissionTracker::IsSuccess); }

MissionTracker* MissionManager::GetMissionTracker(int id) {
    // The pointer refers into the vector, so it must not be kept across Init.
    return id >= 1 && id <= int(missionTrackers.size()) ? &missionTrackers[std::size_t(id - 1)] : nullptr;
}

std::string MissionManager::Result() const {
    std::string result;
    for (const MissionTracker& tracker : missionTrackers) result += tracker.IsSuccess() ? '1' : '0';
    return result;
}

}  // namespace pimlo
