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

/// The signed-in player: what they own, what they drive, what they won.
struct DUserMe : DUser {
    using DUser::DUser;
    DUserMe& user() { return *this; }
    void UpdateByJson(const engine::JsonValue& account) override;

    void SetCar(std::shared_ptr<DCar> car);
    void SetPet(std::shared_ptr<DPet> pet);
    void CountCollections();  // of the selected ones: they have grown, or others were selected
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

    // As they stood before the last game, for the result screens to compare with.
    int totalStarBeforAdv = 0;
    int chapterIdBeforAdv = 0;
    std::vector<bool> missionClearBeforeAdv;
    int rankPointBeforeRace = 0;

    std::shared_ptr<DCar> car;  // the ones selected
    std::shared_ptr<DPet> pet;
    int pimloCollectionLevel = 0;  // owned members of the selected one's collection
    int petCollectionLevel = 0;
    std::optional<RowCollectionSkill> pimloCollectionSkill;
    std::optional<RowCollectionSkill> petCollectionSkill;

    std::map<TYPE_REWARD, int> items;
    std::map<TYPE_REWARD, int> tickets;  // those that come back with time
};

}  // namespace pimlo
