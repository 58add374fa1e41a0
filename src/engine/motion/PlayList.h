#pragma once
#include <algorithm>
#include <utility>
#include <vector>
#include "engine/base/Fetch.h"
#include "engine/base/WithRoom.h"

namespace engine {

/// All items of one kind that are playing. P is a Ref or a shared_ptr to a type with `IsUnderWay()`, `Step()` and a flag `isListed`. Items
/// that end during a step are removed after it; items that are added during one are first stepped in the next frame.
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
