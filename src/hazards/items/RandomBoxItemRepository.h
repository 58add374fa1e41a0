#pragma once
#include <map>
#include <vector>
#include "core/GameTypes.h"
#include "core/singletons/SingletonMB.h"
#include "engine/math/Math.h"

namespace engine {
class Template;
}

namespace pimlo {

class ItemBase;

/// The items that come out of random boxes: models that fly to the car and are gone.
class RandomBoxItemRepository : public SingletonMB2<RandomBoxItemRepository> {
    struct Description;

public:
    void Init();  // with the scene

    ItemBase* GetItem(TYPE_ITEM type, engine::Vec3 pos);  // none: boxes have no model for it
    bool RestoreItem(ItemBase& item);                     // was it one of these?

private:
    std::map<TYPE_ITEM, const engine::Template*> itemPrefabs;
    std::vector<engine::Ref<ItemBase>> spawnedItemList;  // in the air
};

}  // namespace pimlo
