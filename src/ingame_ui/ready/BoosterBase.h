#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "data/storage/UserStorage.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace pimlo {

class ItemShopBoost;

/// The row of boosters of a ready panel. What one pays for leaves the purse at once, and comes back if one thinks better of it; the server
/// hears of the choice when the game starts. Each mode remembers what was chosen until then.
class BoosterBase : public engine::Component {
protected:
    struct Description;

public:
    using Choice = std::vector<int>;  // of each booster: 1 if it is taken along
    virtual Saved<Choice>& GetSaveData() const = 0;

    void Init();
    void Check();  // takes what was chosen last, as far as there is money for it
    void Clear();  // lets all of it go
    void Refresh();
    void OnClick_Boost(ItemShopBoost& item);
    /// The game starts: what was taken is paid, and not chosen again by itself.
    void Spend();

    std::string GetBoosterInfoForServer() const;  // "101"
    void TrackBuy(std::string_view place) const;
    void UpdateAmount(TYPE_REWARD type);
    static void ClearSaveData();

protected:
    void OnDestroy() override { Clear(); }

private:
    static bool Pay(ItemShopBoost& item);
    static void GiveBack(ItemShopBoost& item);
    void Save();

    std::vector<engine::Ref<ItemShopBoost>> boostItems;
};

class StageBooster : public BoosterBase {
    struct Description;

public:
    Saved<Choice>& GetSaveData() const override { return UserStorage::Game::boosterLockAdv; }
};
class CrazyBooster : public BoosterBase {
    struct Description;

public:
    Saved<Choice>& GetSaveData() const override { return UserStorage::Game::boosterLockCrazy; }
};
class RaceBooster : public BoosterBase {
    struct Description;

public:
    Saved<Choice>& GetSaveData() const override { return UserStorage::Game::boosterLockRace; }
};

}  // namespace pimlo
