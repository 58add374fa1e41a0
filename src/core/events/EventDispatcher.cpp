/*
 * Empties and queries the listener lists through virtual methods of List, so no payload class is
 * needed here.
 */
#include "core/events/EventDispatcher.h"

namespace pimlo {

void EventDispatcher::RemoveAllListeners(PimloEventType type) {
    if (List* list = Find(type)) list->Clear();
}

bool EventDispatcher::HasEventListener(PimloEventType type) const {
    List* list = Find(type);
    // Clearing keeps the list object, so a non-null list may hold no listeners.
    return list && !list->IsEmpty();
}

void EventDispatcher::Dispose() {
    for (auto& list : lists) {
        if (list) list->Clear();
    }
}

}  // namespace pimlo
