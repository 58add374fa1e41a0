#pragma once
#include <map>
#include <memory>
#include <optional>
#include <vector>
#include "data/tables/Collections.h"
#include "net/records/goods/DReward.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"
#include "net/records/people/DUser.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

/// The signed-in player, with everything they own and have selected.
struct DUserMe : DUser {
    using DUser::DUser;
    DUserMe& user() { return *this; }
    void UpdateByJson(const engine::JsonValue& account) override;

    void SetCar(std::shared_ptr<DCar> car);
    void SetPet(std::shared_ptr<DPet> pet);
    void CountCollections();  // call after the selection or the owned characters and pets have changed
    int GetPimloCollectionLevel(int gid) const;
    int GetPetCollectionLevel(int gid) const;
    int lastUnlockStageID() const { return finalClearedStageId + 1; }
    int GetItemCount(TYPE_REWARD type) const;
    int GetPotCount(TYPE_REWARD type) const;
    void AddPurchasedCar(std::shared_ptr<DCar> car);
    void AddPurchasedPet(std::shared_ptr<DPet> pet);

    std::vector<std::shared_ptr<DCar>> purchasedCarList;
    std::vector<std::shared_ptr<DPet>> purchasedPetList;
    std::map<TYPE_REWARD, int> pots;

    // Values before the last game, for comparison on the result screens.
    int totalStarBeforAdv = 0;
    int chapterIdBeforAdv = 0;
    std::vector<bool> missionClearBeforeAdv;
    int rankPointBeforeRace = 0;

    std::shared_ptr<DCar> car;  // the selected character and pet
    std::shared_ptr<DPet> pet;
    int pimloCollectionLevel = 0;  // owned members of the selected character's collection
    int petCollectionLevel = 0;
    std::optional<RowCollectionSkill> pimloCollectionSkill;
    std::optional<RowCollectionSkill> petCollectionSkill;

    std::map<TYPE_REWARD, int> items;
    std::map<TYPE_REWARD, int> tickets;  // tickets that are refilled over time
};

}  // namespace pimlo
