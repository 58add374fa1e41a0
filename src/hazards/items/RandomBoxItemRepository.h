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

/// Provides the models that fly out of random boxes to the car.
class RandomBoxItemRepository : public SingletonMB2<RandomBoxItemRepository> {
    struct Description;

public:
    void Init();  // call when the scene is loaded

    ItemBase* GetItem(TYPE_ITEM type, engine::Vec3 pos);  // null if there is no model for the type
    bool RestoreItem(ItemBase& item);                     // returns false if the item is not one of these

private:
    std::map<TYPE_ITEM, const engine::Template*> itemPrefabs;
    std::vector<engine::Ref<ItemBase>> spawnedItemList;  // in flight
};

}  // namespace pimlo
