#include "localserver/rules/Boxes.h"
#include "localserver/Commands.h"

namespace pimlo::server {

using engine::JsonValue;
using enum TYPE_REWARD;

static const Gift& Inside(const Player& player, const economy::Box& box) {
    return economy::boxPrizes[std::size_t(player["boxes"][box.id].Int()) % economy::boxPrizes.size()];
}

JsonValue DescribeBox(const Call& call, const economy::Box& box) {
    const bool isFree = box.free != none && call.player.Ready(box.free, call.now);
    const bool isOpen = isFree || (box.byFilm != none && call.player.Ready(box.byFilm, call.now));
    // A way of opening that the box does not have needs a time as well. The free one's must not be 0 then: while no video ads are
    // available, the client counts down to it and requests the shop again.
    const std::int64_t free = box.free != none ? call.player.Wait(box.free, call.now) : StartOfWeek(WeekOf(call.now) + 1) - call.now;
    const int byFilm = call.player.Wait(box.byFilm != none ? box.byFilm : box.free, call.now);
    return JsonValue::Object{
        {"id", box.id},
        {"slot", 1},
        {"mt", int(isFree ? TYPE_MONEY::free : TYPE_MONEY::ad)},
        {"price", 0},
        {"name", "@REWARD_13"},
        {"img", "0"},
        {"packages", JsonValue::List{Inside(call.player, box).Json()}},
        {"remain", std::to_string(free) + "|" + std::to_string(byFilm)},
        {"lock", isOpen ? 0 : 1},
    };
}

bool OpenBox(Call& call, const std::string& id, bool byFilm) {
    for (const economy::Box& box : economy::boxes) {
        const TYPE_REWARD way = byFilm ? box.byFilm : box.free;
        if (id != box.id || way == none || !call.player.Use(way, call.now)) continue;
        call.player.Give(Inside(call.player, box), call.now);
        call.player.Set("boxes", box.id, call.player.Draw(int(economy::boxPrizes.size())));
        return true;
    }
    return false;
}

}  // namespace pimlo::server
