#pragma once
#include <algorithm>
#include <utility>
#include <vector>
#include "engine/base/Fetch.h"
#include "engine/base/WithRoom.h"

namespace engine {

/// All things of one kind that play. Each has `IsUnderWay()`, `Step()` and a flag `isListed`. What ends inside a step drops out
/// after it; what begins inside one is first stepped in the next frame. P is a reference that may turn to none, or shares ownership.
template <class P>
class PlayList {
public:
    void Add(P item) {
        if (!std::exchange(item->isListed, true)) items.push_back(std::move(item));
    }
    void Step() {
        for (std::size_t i = 0, count = items.size(); i < count; ++i) {
            if (i + 2 < count && items[i + 2]) Fetch(&*items[i + 2], 0, 4);
            const P item = items[i];
            if (item && item->IsUnderWay()) item->Step();
        }
        std::erase_if(items, [](const P& item) {
            if (!item) return true;
            item->isListed = item->IsUnderWay();
            return !item->isListed;
        });
    }

private:
    std::vector<P> items = WithRoom(256);
};

}  // namespace engine
