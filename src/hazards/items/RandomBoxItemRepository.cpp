/*
 * Keeps a pool for each item type that random boxes can give, and a list of the items now in use.
 * Init() has to run before GetItem(), which otherwise finds no type. Items come back through
 * ItemBase::DestroyAll().
 */
#include "hazards/items/RandomBoxItemRepository.h"
#include "data/pools/ObjectPool.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "hazards/items/ItemBase.h"

namespace pimlo {

DESCRIBE(RandomBoxItemRepository) {}

void RandomBoxItemRepository::Init() {
    using enum TYPE_ITEM;
    for (TYPE_ITEM type : {battery, fever, giant, score2x, magnet, shield}) {
        const auto* original = ResourceAssetService::Load<engine::Template>(PrefabUtil::GetFieldItem(type));
        if (!original) continue;
        itemPrefabs[type] = original;
        ObjectPool::CreatePool(original, 1);
    }
}

ItemBase* RandomBoxItemRepository::GetItem(TYPE_ITEM type, engine::Vec3 pos) {
    const auto found = itemPrefabs.find(type);
    if (found == itemPrefabs.end()) return nullptr;
    engine::SceneObject& object = ObjectPool::Spawn(*found->second, pos);
    // A pooled object may still have the scale of its last use.
    object.SetLocalScale(engine::Vec3(1));
    auto* item = object.Get<ItemBase>();
    item->PlayParticles();
    spawnedItemList.push_back(item);
    return item;
}

bool RandomBoxItemRepository::RestoreItem(ItemBase& item) {
    // The number of erased entries is the test: zero means that the item is not in use from here,
    // and the caller has to recycle it.
    if (std::erase(spawnedItemList, engine::Ref(&item)) == 0) return false;
    item.PauseParticles();
    ObjectPool::Recycle(item);
    return true;
}

}  // namespace pimlo
