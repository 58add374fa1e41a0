#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "data/storage/UserStorage.h"
#include "engine/scene/Component.h"
#include "net/records/goods/DReward.h"

namespace pimlo {

class ItemShopBoost;

/// Row of boosters on a ready panel. A booster is paid as soon as it is selected, and refunded when deselected. The server learns of it
/// only when the game starts (see DMoney::Take). Until then, each game mode saves its selection.
class BoosterBase : public engine::Component {
protected:
    struct Description;

public:
    using Choice = std::vector<int>;  // one entry for each booster: 1 if selected
    virtual Saved<Choice>& GetSaveData() const = 0;

    void Init();
    void Check();  // selects what was saved, as far as the money allows
    void Clear();  // deselects and refunds everything
    void Refresh();
    void OnClick_Boost(ItemShopBoost& item);
    /// Call when the game starts: keeps the payment, and clears the saved selection.
    void Spend();

    std::string GetBoosterInfoForServer() const;  // one digit for each booster, like "101"
    void TrackBuy(std::string_view place) const;  // for analytics
    void UpdateAmount(TYPE_REWARD type);          // reads the player's stock of this booster again
    static void ClearSaveData();

protected:
    void OnDestroy() override { Clear(); }

private:
    static bool Pay(ItemShopBoost& item);
    static void GiveBack(ItemShopBoost& item);
    void Save();

    std::vector<engine::Ref<ItemShopBoost>> boostItems;
};

// One row for each game mode. They differ only in where the selection is saved.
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
