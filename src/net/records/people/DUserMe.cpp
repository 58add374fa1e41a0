/*
 * Applies account replies to the signed-in player. UpdateByJson merges the owned cars and pets,
 * turns the selected pids into records, and replaces the counts of items, tickets and pots. The
 * collection levels and skills are derived from the purchased lists and the selection, so the
 * lists have to be merged before CountCollections runs. SetCar and SetPet recount by themselves,
 * whereas AddPurchasedCar and AddPurchasedPet change only their list and leave the recount to the
 * caller.
 */
#include "net/records/people/DUserMe.h"
#include <algorithm>
#include "core/G.h"
#include "data/storage/UserStorage.h"
#include "engine/base/NamedEnum.h"
#include "net/SocialControl.h"
#include "net/account/SocialService.h"
#include "net/records/ReplyReader.h"
#include "net/records/news/DBadge.h"

namespace pimlo {

using engine::JsonValue;

namespace {

template <class Unit>
bool Owns(const std::vector<std::shared_ptr<Unit>>& owned, int pid) {
    return std::ranges::any_of(owned, [&](const auto& one) { return one->pid == pid; });
}

// Only adds: a pid that is already owned keeps its object, and one that the reply leaves out stays
// in the list. The table fills in the records only if the list has grown.
template <class Unit>
void AddOwned(std::vector<std::shared_ptr<Unit>>& owned, const JsonValue::List& pids, auto& table) {
    const std::size_t before = owned.size();
    for (const JsonValue& item : pids) {
        const int pid = ReplyReader::Number(item.Text());
        if (!ReplyReader::HasFailed() && !Owns(owned, pid)) owned.push_back(std::make_shared<Unit>(pid));
    }
    if (owned.size() > before) table.InjectInfo(owned);
}

// Counts the units of the group that are owned. With units 1, 2, 3 and owned pids 2, 3, 9 the
// result is 2. A null group gives 0.
template <class Unit>
int CountMembers(const std::vector<std::shared_ptr<Unit>>& owned, const RowCollection* group) {
    return group ? int(std::ranges::count_if(group->units, [&](int pid) { return Owns(owned, pid); })) : 0;
}

/// Number of complete collections whose reward has not been claimed.
template <class Unit>
int CountCompleted(const std::vector<std::shared_ptr<Unit>>& owned, const auto& table) {
    // Maps each group to its number of owned members, or to -1 once a member has isReward. Three
    // members without it give 3, which meets a cond of 3. If the second one has it, the count goes
    // 1, -1 and then stays -1.
    std::map<int, int> counts;
    for (const auto& one : owned) {
        int& count = counts[one->group];
        if (count != -1) count = one->isReward ? -1 : count + 1;
    }
    return int(std::ranges::count_if(counts, [&](const auto& entry) {
        const RowCollection* group = table.GetCollection(entry.first);
        return group && entry.second >= group->cond;
    }));
}

/// Converts the number or the name of a type.
TYPE_REWARD RewardType(const std::string& key) {
    const std::optional<int> member = engine::EnumValue(EnumText(TYPE_REWARD()), key);
    return TYPE_REWARD(member ? *member : ReplyReader::Number(key));
}

/// Replaces all counts. `part`: the key of the count within each entry.
void ReadCounts(const ReplyReader& in, const char* key, std::map<TYPE_REWARD, int>& to, const char* part = nullptr) {
    if (!in.Has(key)) return;
    // Filled separately, so that a number that cannot be read leaves the old counts untouched. A
    // type that the reply omits is gone after the move and counts as 0.
    std::map<TYPE_REWARD, int> counts;
    for (const auto& [type, value] : in.Members(key)) {
        if (part && !value.Has(part)) continue;
        counts[RewardType(type)] = ReplyReader::Number((part ? value[part] : value).Text());
    }
    if (!ReplyReader::HasFailed()) to = std::move(counts);
}

int CountOf(const std::map<TYPE_REWARD, int>& counts, TYPE_REWARD type) {
    auto found = counts.find(type);
    return found == counts.end() ? 0 : found->second;
}

}  // namespace

void DUserMe::UpdateByJson(const JsonValue& account) {
    // Kept because the base class overwrites both fields; they are restored below as long as no
    // car or pet is selected.
    const int carBefore = carMid, petBefore = petMid;
    DUser::UpdateByJson(account);
    // In this reply "car" and "pet" are pids, but these fields are model ids.
    carMid = car ? car->mid : carBefore;
    petMid = pet ? pet->mid : petBefore;
    SocialControl::SetScore(LeaderboardType::StarTotalNum, totalStar);
    UserStorage::User::name = name;
    UserStorage::User::faceUrl = faceRemoteUrl;

    ReplyReader in(account);
    if (in.Has("cars")) {
        AddOwned(purchasedCarList, in.Items("cars"), TableCar::instance());
        if (G::BADGE) G::BADGE->carCollection = CountCompleted(purchasedCarList, TableCar::instance());
    }
    if (in.Has("pets")) {
        AddOwned(purchasedPetList, in.Items("pets"), TablePet::instance());
        if (G::BADGE) G::BADGE->petCollection = CountCompleted(purchasedPetList, TablePet::instance());
    }
    // Needed even if SetCar and SetPet follow, because they return early for an unchanged pid and
    // would miss new members of the selected collection.
    if (in.Has("cars") || in.Has("pets")) CountCollections();
    // 0 means that the reply names no selection, and the current one is kept.
    int carPid = 0, petPid = 0;
    in.Read("car", carPid);
    in.Read("pet", petPid);
    if (carPid && !(car && car->pid == carPid)) SetCar(std::make_shared<DCar>(carPid, true));
    // The server may know cars that our table does not have. Use the first car then, because nobody can play without one.
    if (!car || !car->mid) SetCar(std::make_shared<DCar>(TableCar::instance().FirstPid(), true));
    if (petPid && !(pet && pet->pid == petPid)) SetPet(std::make_shared<DPet>(petPid, true));

    ReadCounts(in, "item", items);
    ReadCounts(in, "regen", tickets, "cnt");
    ReadCounts(in, "pot", pots);
}

// The argument must not be null. Selecting the same pid again keeps the existing object and skips
// the recount.
void DUserMe::SetCar(std::shared_ptr<DCar> to) {
    if (car && car->pid == to->pid) return;
    car = std::move(to);
    carMid = car->mid;
    CountCollections();
}

void DUserMe::SetPet(std::shared_ptr<DPet> to) {
    if (pet && pet->pid == to->pid) return;
    pet = std::move(to);
    petMid = pet->mid;
    CountCollections();
}

// Returns a copy of the row, or nothing if the table has no skill for this level.
static std::optional<RowCollectionSkill> SkillOf(const Collections& table, int group, int level) {
    const RowCollectionSkill* skill = table.GetCollectionSkill(group, level);
    return skill ? std::optional(*skill) : std::nullopt;
}

void DUserMe::CountCollections() {
    if (car) {
        pimloCollectionLevel = GetPimloCollectionLevel(car->group);
        pimloCollectionSkill = SkillOf(TableCar::instance(), car->group, pimloCollectionLevel);
    }
    if (pet) {
        petCollectionLevel = GetPetCollectionLevel(pet->group);
        petCollectionSkill = SkillOf(TablePet::instance(), pet->group, petCollectionLevel);
    }
}

int DUserMe::GetPimloCollectionLevel(int gid) const { return CountMembers(purchasedCarList, TableCar::instance().GetCollection(gid)); }
int DUserMe::GetPetCollectionLevel(int gid) const { return CountMembers(purchasedPetList, TablePet::instance().GetCollection(gid)); }

// An entry in items wins even if it is 0: with 0 in items and 3 in tickets the result is 0.
int DUserMe::GetItemCount(TYPE_REWARD type) const { return items.contains(type) ? items.at(type) : CountOf(tickets, type); }
int DUserMe::GetPotCount(TYPE_REWARD type) const { return CountOf(pots, type); }

void DUserMe::AddPurchasedCar(std::shared_ptr<DCar> one) {
    if (!Owns(purchasedCarList, one->pid)) purchasedCarList.push_back(std::move(one));
}
void DUserMe::AddPurchasedPet(std::shared_ptr<DPet> one) {
    if (!Owns(purchasedPetList, one->pid)) purchasedPetList.push_back(std::move(one));
}

}  // namespace pimlo
