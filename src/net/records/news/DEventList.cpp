/*
 * Reads the current event with its steps, and the days of the attendance rewards, from replies.
 * Steps and days are first filled as rewards and then given their own fields.
 */
#include "net/records/news/DEventList.h"
#include <algorithm>
#include "net/records/ReplyReader.h"

namespace pimlo {

using engine::JsonValue;

DEvent::DEvent(const JsonValue& step, bool earned, bool isNew) : earned(earned), isNew(isNew) { Init(step); }
void DEvent::Init(const JsonValue& step) {
    DReward::Init(step);
    ReplyReader(step).Read("cond", cond);
}

void DAttend::Init(const JsonValue& day) {
    DReward::Init(day);
    ReplyReader in(day);
    in.Need("order", order);
    in.Need("get", earned);
}

void DEventList::UpdateByJson(const JsonValue& event) {
    // An empty reply keeps the event that was read before.
    if (event.Size() == 0) return;
    ReplyReader in(event);
    updated = ClockNow();
    // Without "remain" in the reply, the 1 set here and the decrement below give 0 seconds left.
    remain = 1;
    in.Read("remain", remain);
    remain--;
    infos.clear();
    in.Read("et", eventType);
    in.Read("st", scoreType);
    in.Read("step", step);
    in.Read("score", score);
    // infos was cleared above, so hasCache is false after a reply without items.
    if (!in.Has("items")) return;
    std::vector<int> news;  // numbers of the new steps, starting at 1
    in.Need("new", news);
    int number = 0;
    for (const JsonValue& item : in.Items("items")) {
        number++;
        // With step 2 and news [2], items 1 and 2 are earned, item 3 is not, and only item 2 is
        // new.
        infos.emplace_back(item, step >= number, std::ranges::find(news, number) != news.end());
    }
}
int DEventList::remainTime() const { return RemainingTime(remain, updated); }

}  // namespace pimlo
