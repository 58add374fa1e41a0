/*
 * Keeps one pool of reusable payloads for each event class and hands out the first free one.
 * Init() fills the pools in advance, the getters at the end search them and let them grow when
 * needed, and Clear() resets what is idle. The isUsing flag of a payload decides in both places
 * whether it may be touched. The pools have no lock, so two threads must not create events at the
 * same time.
 */
#include "core/events/EventCreator.h"

namespace pimlo {

using Pool = EventCreator::Pool;

namespace {

// Each pool holds a single payload class, which the casts in GetEvent() rely on.
Pool uiEventList, gameEventList, actionEventList, jumpEventList, feverEventList, batteryEventList, scoreEventList;
Pool missionEventList, paramEventList, hitItemEventList, hitObstacleEventList, sceneEventList, tutorialEventList;

template <class E>
void Fill(Pool& pool) {
    // Makes a second Init() harmless: payloads that already exist may be in use.
    if (!pool.empty()) return;
    for (int i = 0; i < 5; ++i) pool.push_back(std::make_unique<E>());
}

template <class E>
E& GetEvent(Pool& pool, PimloEventType type) {
    for (auto& payload : pool) {
        // Skips payloads whose dispatch is running. A listener that raises another event of the
        // same class thus gets a different payload and does not overwrite the one being read.
        if (payload->isUsing) continue;
        payload->type = type;
        return static_cast<E&>(*payload);
    }
    // Reached when all payloads are in use, for example by a sixth nested event, or when Init()
    // has not run. The vector may move its pointers as it grows, but the payloads stay in place,
    // so references handed out earlier remain valid.
    pool.push_back(std::make_unique<E>());
    pool.back()->type = type;
    return static_cast<E&>(*pool.back());
}

}  // namespace

void EventCreator::Init() {
    Fill<EUIEvent>(uiEventList);
    Fill<EGameEvent>(gameEventList);
    Fill<EActionEvent>(actionEventList);
    Fill<EJumpEvent>(jumpEventList);
    Fill<EFeverEvent>(feverEventList);
    Fill<EBatteryEvent>(batteryEventList);
    Fill<EScoreEvent>(scoreEventList);
    Fill<EMissionEvent>(missionEventList);
    Fill<EParamEvent>(paramEventList);
    Fill<EHitItemEvent>(hitItemEventList);
    Fill<EHitObstacleEvent>(hitObstacleEventList);
    Fill<ESceneEvent>(sceneEventList);
    Fill<ETutorialEvent>(tutorialEventList);
}

void EventCreator::Clear() {
    for (Pool* pool : GetAllEventList()) {
        for (auto& payload : *pool) {
            // A payload in use is still being read by listeners, so its values must survive.
            if (!payload->isUsing) payload->Clear();
        }
    }
}

std::array<Pool*, 13> EventCreator::GetAllEventList() {
    // A pool missing from this list would be skipped by Clear().
    return {&uiEventList,          &gameEventList,  &actionEventList,  &jumpEventList,  &feverEventList,
            &batteryEventList,     &scoreEventList, &missionEventList, &paramEventList, &hitItemEventList,
            &hitObstacleEventList, &sceneEventList, &tutorialEventList};
}

EUIEvent& EventCreator::GetUIEvent(PimloEventType type) { return GetEvent<EUIEvent>(uiEventList, type); }
EGameEvent& EventCreator::GetGameEvent(PimloEventType type) { return GetEvent<EGameEvent>(gameEventList, type); }
EActionEvent& EventCreator::GetActionEvent(PimloEventType type) { return GetEvent<EActionEvent>(actionEventList, type); }
EJumpEvent& EventCreator::GetJumpEvent(PimloEventType type) { return GetEvent<EJumpEvent>(jumpEventList, type); }
EFeverEvent& EventCreator::GetFeverEvent(PimloEventType type) { return GetEvent<EFeverEvent>(feverEventList, type); }
EBatteryEvent& EventCreator::GetBatteryEvent(PimloEventType type) { return GetEvent<EBatteryEvent>(batteryEventList, type); }
EScoreEvent& EventCreator::GetScoreEvent(PimloEventType type) { return GetEvent<EScoreEvent>(scoreEventList, type); }
EMissionEvent& EventCreator::GetMissionEvent(PimloEventType type) { return GetEvent<EMissionEvent>(missionEventList, type); }
EParamEvent& EventCreator::GetParamEvent(PimloEventType type) { return GetEvent<EParamEvent>(paramEventList, type); }
EHitItemEvent& EventCreator::GetHitItemEvent(PimloEventType type) { return GetEvent<EHitItemEvent>(hitItemEventList, type); }
EHitObstacleEvent& EventCreator::GetHitObstacleEvent(PimloEventType type) {
    return GetEvent<EHitObstacleEvent>(hitObstacleEventList, type);
}
ESceneEvent& EventCreator::GetSceneEvent(PimloEventType type) { return GetEvent<ESceneEvent>(sceneEventList, type); }
ETutorialEvent& EventCreator::GetTutorialEvent(PimloEventType type) { return GetEvent<ETutorialEvent>(tutorialEventList, type); }

}  // namespace pimlo
