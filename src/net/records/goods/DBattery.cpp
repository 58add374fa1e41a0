// Counters that refill over time: keys, tickets and spins.
#include "net/records/goods/DBattery.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DFreeAdTickets.h"
#include "net/records/goods/DSpin.h"

namespace pimlo {

using engine::JsonValue;

/// The key of a counter in the "regen" object of a reply.
static std::string Key(TYPE_REWARD type) { return std::to_string(int(type)); }

void DBatteryInfo::Update(const JsonValue& counter) {
    ReplyReader in(counter);
    in.Need("cnt", count);
    in.Need("rem", remain);
    // `remain` is measured from `updated`, so a failed read leaves here with both of them old
    // instead of starting the old seconds anew.
    if (ReplyReader::HasFailed()) return;
    if (remain >= 1) remain++;  // so that the countdown ends just after the refill on the server
    updated = ClockNow();
}
int DBatteryInfo::RemainTime() const { return RemainingTime(remain, updated); }
int DBatteryInfo::RemainTimeAd() const { return RemainingTime(remainAd, updated); }

// ---- keys

DBattery::DBattery() {
    // Indexing creates the entries. They must exist from the start, because UpdateByJson() visits
    // only existing ones and the getters use at(), which throws for a missing kind.
    for (int kind = 1; kind <= 3; kind++) infoList[TYPE_BATTERY(kind)];
    for (int kind = 1; kind <= 4; kind++) ftInfoList[TYPE_BATTERY(kind)];
}

void DBattery::UpdateByJson(const JsonValue& account) {
    ReplyReader in(account);
    for (auto& [kind, info] : infoList) {
        const std::string key = "key" + std::to_string(int(kind));
        if (in.Has(key)) info.Update(account[key]);
    }
    ReplyReader tickets(account["regen"]);
    for (auto& [kind, info] : ftInfoList) {
        // Kind 1 reads key1FT and kind 4 the type three after it, so the pass types must follow
        // each other in the order of the kinds.
        const std::string key = Key(TYPE_REWARD(int(TYPE_REWARD::key1FT) + int(kind) - 1));
        if (tickets.Has(key)) info.Update(account["regen"][key]);
    }
    ready = true;
}

void DBattery::UpdateMax(const JsonValue& most) {
    std::vector<int> numbers;
    for (const JsonValue& one : most.Items()) numbers.push_back(ReplyReader::Number(one.Text()));
    // Numbers are matched to kinds by position, in the ascending order of the map. A list that is
    // too short fails before a maximum is changed; surplus numbers are ignored.
    if (numbers.size() < infoList.size()) return ReplyReader::Fail("kmx");
    std::size_t i = 0;
    for (auto& [kind, info] : infoList) info.max = numbers[i++];
}

bool DBattery::HasFT(TYPE_BATTERY type) const {
    const DBatteryInfo& pass = ftInfoList.at(type);
    // A pass ends when its countdown does, even if no reply has lowered the count yet.
    return pass.count > 0 && pass.RemainTime() > 0;
}
bool DBattery::CanUse(TYPE_BATTERY type) const { return GetCount(type) > 0 || HasFT(type) || HasFT(TYPE_BATTERY::all); }

// ---- tickets

DFreeAdTickets::DFreeAdTickets() {
    for (int type = int(TYPE_REWARD::spin1D); type <= int(TYPE_REWARD::cube4H); type++) infoList[TYPE_REWARD(type)];
}

void DFreeAdTickets::UpdateByJson(const JsonValue& account) {
    ReplyReader tickets(account["regen"]);
    for (auto& [type, info] : infoList) {
        const std::string key = Key(type);
        if (tickets.Has(key)) info.Update(account["regen"][key]);
    }
    ready = true;
}

// ---- the wheel

void DSpin::UpdateItems(const JsonValue& rewards) {
    items.clear();
    for (const JsonValue& reward : rewards.Items()) items.emplace_back(reward);
}

void DSpin::UpdateByJson(const JsonValue& account) {
    ready = true;
    ReplyReader tickets(account["regen"]);
    if (const std::string key = Key(TYPE_REWARD::spin1D); tickets.Has(key)) {
        ReplyReader free(account["regen"][key]);
        free.Need("cnt", info.count);
        free.Need("rem", info.remain);
        info.updated = ClockNow();
        moneyType = TYPE_MONEY::free;
    }
    if (const std::string key = Key(TYPE_REWARD::spin4H); tickets.Has(key)) {
        ReplyReader byAd(account["regen"][key]);
        // Read before the return below, so that the ad timer is known even while a free spin is
        // left.
        byAd.Need("rem", info.remainAd);
        // A free spin goes first: counts of 1 free and 2 by ad leave 1 and free, counts of 0 and 2
        // give 2 and ad. This needs the spin1D block to have run before.
        if (info.count > 0) return;
        byAd.Need("cnt", info.count);
        moneyType = TYPE_MONEY::ad;
    }
}

}  // namespace pimlo
