// What a game is started with: points for what the driver does, and the items that lie on the track.
#include "net/records/DScore.h"
#include "net/records/DFieldItem.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

DScore DScore::Read(const engine::JsonValue& row) {
    ReplyReader in(row);
    DScore score;
    in.Need("id", score.type);
    in.Need("sa", score.score);
    return score;
}

DFieldItem DFieldItem::Read(const engine::JsonValue& row) {
    ReplyReader in(row);
    DFieldItem item;
    in.Need("id", item.type);
    in.Need("r", item.ratio);
    in.Need("d", item.duration);
    return item;
}

}  // namespace pimlo
