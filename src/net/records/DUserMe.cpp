/*
 * Merges an account reply into the player's state: owned cars and pets, the selected ones with
 * their collection bonus, and three tables of counts. Owned units are only added, whereas a table
 * of counts is replaced whole. The owned lists are updated before the selection, because the
 * collection level of a newly selected unit is counted from them.
 */
#include "net/records/DUserMe.h"
#include <algorithm>
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "engine/base/NamedEnum.h"
#include "net/records/DBadge.h"
#include "net/records/ReplyReader.h"
#include "social/SocialControl.h"

namespace pimlo {

using engine::JsonValue;

namespace {

template <class Unit>
bool Owns(const std::vector<std::shared_ptr<Unit>>& owned, int pid) {
    return std::ranges::any_of(owned, [&](const auto& one) { return one->pid == pid; });
}

template <class Unit>
void AddOwned(std::vector<std::shared_ptr<Unit>>& owned, const JsonValue& pids, auto& table) {
    // New units are made from their pid alone, so the table adds their data in one pass after the
    // loop, and only if the list has grown. CountCompleted() needs the group from that data.
    const std::size_t before = owned.size();
    for (const JsonValue& item : pids.Items()) {
        const int pid = ReplyReader::Number(item.Text());
        // An unreadable pid fails the whole reply, so that one and those after it are skipped:
        // "5", "x", "7" adds at most 5.
        if (!ReplyReader::HasFailed() && !Owns(owned, pid)) owned.push_back(std::make_shared<Unit>(pid));
    }
    if (owned.size() > before) table.InjectInfo(owned);
}

template <class Unit>
int CountMembers(const std::vector<std::shared_ptr<Unit>>& owned, const RowCollection* group) {
    return group ? int(std::ranges::count_if(group->units, [&](int pid) { return Owns(owned, pid); })) : 0;
}

/// Collections that are complete, and whose reward has not been taken.
template <class Unit>
int CountCompleted(const std::vector<std::shared_ptr<Unit>>& owned, const auto& table) {
    std::map<int, int> counts;
    for (const auto& one : owned) {
        int& count = counts[one->group];
        // -1 marks a group as already rewarded and sticks whatever follows. With cond 3, three
        // units without isReward reach 3 and count; if one of them has it, the group ends at -1.
        if (count != -1) count = one->isReward ? -1 : count + 1;
    }
    return int(std::ranges::count_if(counts, [&](const auto& entry) {
        const RowCollection* group = table.GetCollection(entry.first);
        return group && entry.second >= group->cond;
    }));
}

/// Keys name a reward by its number or by its name.
std::map<TYPE_REWARD, int> ReadCounts(const JsonValue& object, const char* within = nullptr) {
    // With `within` = "cnt", {"12": {"cnt": 3, "rem": 60}} gives 3 for type 12, and an entry
    // without "cnt" is left out rather than stored as 0.
    std::map<TYPE_REWARD, int> counts;
    for (const auto& [key, value] : object.Members()) {
        const JsonValue& count = within ? value[within] : value;
        if (within && !value.Has(within)) continue;
        counts[TYPE_REWARD(ReplyReader::Number(key))] = ReplyReader::Number(count.Text());
    }
    return counts;
}

int CountOf(const std::map<TYPE_REWARD, int>& counts, TYPE_REWARD type) {
    auto found = counts.find(type);
    return found == counts.end() ? 0 : found->second;
}

}  // namespace

void DUserMe::UpdateByJson(const JsonValue& account) {
    const int carBefore = carMid, petBefore = petMid;
    DUser::UpdateByJson(account);
    // There the two are ids of what is owned; ours are those of the models.
    carMid = car ? car->mid : carBefore;
    petMid = pet ? pet->mid : petBefore;
    SocialControl::SetScore("StarTotalNum", totalStar);
    UserStorage::User::name = name;
    UserStorage::User::faceUrl = faceRemoteUrl;

    ReplyReader in(account);
    if (in.Has("cars")) {
        AddOwned(purchasedCarList, account["cars"], TableCar::instance());
        if (G::BADGE) G::BADGE->carCollection = CountCompleted(purchasedCarList, TableCar::instance());
    }
    if (in.Has("pets")) {
        AddOwned(purchasedPetList, account["pets"], TablePet::instance());
        if (G::BADGE) G::BADGE->petCollection = CountCompleted(purchasedPetList, TablePet::instance());
    }
    // Starts from the present pid, so a reply without "car" leads to SetCar() with the same pid,
    // which changes nothing. 0 means that no car is known yet.
    int pid = car ? car->pid : 0;
    in.Read("car", pid);
    if (pid) SetCar(std::make_shared<DCar>(pid, true));
    pid = pet ? pet->pid : 0;
    in.Read("pet", pid);
    if (pid) SetPet(std::make_shared<DPet>(pid, true));

    if (in.Has("item")) items = ReadCounts(account["item"]);
    if (in.Has("regen")) tickets = ReadCounts(account["regen"], "cnt");
    if (in.Has("pot")) pots = ReadCounts(account["pot"]);
}

// `to` must not be null. The steps depend on each other: the group gives the level, and group and
// level give the skill, which is copied, or emptied if the group is no collection.
void DUserMe::SetCar(std::shared_ptr<DCar> to) {
    if (car && car->pid == to->pid) return;
    car = std::move(to);
    carMid = car->mid;
    pimloCollectionLevel = GetPimloCollectionLevel(car->group);
    const RowCollectionSkill* skill = TableCar::instance().GetCollection(car->group)
                                          ? TableCar::instance().GetCollectionSkill(car->group, pimloCollectionLevel)
                                          : nullptr;
    pimloCollectionSkill = skill ? std::optional(*skill) : std::nullopt;
}

void DUserMe::SetPet(std::shared_ptr<DPet> to) {
    if (pet && pet->pid == to->pid) return;
    pet = std::move(to);
    petMid = pet->mid;
    petCollectionLevel = GetPetCollectionLevel(pet->group);
    const RowCollectionSkill* skill =
        TablePet::instance().GetCollection(pet->group) ? TablePet::instance().GetCollectionSkill(pet->group, petCollectionLevel) : nullptr;
    petCollectionSkill = skill ? std::optional(*skill) : std::nullopt;
}

int DUserMe::GetPimloCollectionLevel(int gid) const { return CountMembers(purchasedCarList, TableCar::instance().GetCollection(gid)); }
int DUserMe::GetPetCollectionLevel(int gid) const { return CountMembers(purchasedPetList, TablePet::instance().GetCollection(gid)); }

// An entry in items wins even at 0: items {7: 0} and tickets {7: 3} give 0. Tickets are asked only
// if items has no entry.
int DUserMe::GetItemCount(TYPE_REWARD type) const { return items.contains(type) ? items.at(type) : CountOf(tickets, type); }
int DUserMe::GetPotCount(TYPE_REWARD type) const { return CountOf(pots, type); }

// Keeps pids unique, because CountCompleted() counts entries and a car listed twice would count
// double toward its collection.
void DUserMe::AddPurchasedCar(std::shared_ptr<DCar> one) {
    if (!Owns(purchasedCarList, one->pid)) purchasedCarList.push_back(std::move(one));
}
void DUserMe::AddPurchasedPet(std::shared_ptr<DPet> one) {
    if (!Owns(purchasedPetList, one->pid)) purchasedPetList.push_back(std::move(one));
}

}  // namespace pimlo
