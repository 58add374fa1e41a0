#include "core/events/EventCreator.h"

namespace pimlo {

namespace {

template <class E>
void Fill(EventCreator::Pool& pool) {
    if (!pool.empty()) return;
    for (int i = 0; i < 5; ++i) pool.push_back(std::make_unique<E>());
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
            if (!payload->isUsing) payload->Clear();
        }
    }
}

std::array<EventCreator::Pool*, 13> EventCreator::GetAllEventList() {
    return {&uiEventList,          &gameEventList,  &actionEventList,  &jumpEventList,  &feverEventList,
            &batteryEventList,     &scoreEventList, &missionEventList, &paramEventList, &hitItemEventList,
            &hitObstacleEventList, &sceneEventList, &tutorialEventList};
}

}  // namespace pimlo
