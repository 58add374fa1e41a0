/*
 * Turns a reply's JSON, or a type with its param and amount, into a reward that can be shown.
 * Describe finds the texts by type, so the type has to be final before it is called. A promotion
 * reward goes through the same steps and then adds its app id.
 */
#include "net/records/goods/DReward.h"
#include "data/resources/PrefabUtil.h"
#include "data/tables/TableRewardType.h"
#include "net/records/ReplyReader.h"
#include "net/records/goods/DPromotionReward.h"

namespace pimlo {

using engine::JsonValue;

DReward::DReward(TYPE_REWARD type, int param, int amount) : type(type), param(param), amount(amount) { Describe(); }

/// Types that are missing in the table have no texts.
void DReward::Describe() {
    const RowRewardType* row = TableRewardType::instance().Find(int(type));
    if (!row) return;
    name = row->name();
    desc = row->desc();
    icon = row->icon;
}

void DReward::Init(const JsonValue& json) {
    ReplyReader in(json);
    in.Need(in.Has("rt") ? "rt" : "type", type);
    in.Need(in.Has("rp") ? "rp" : "param", param);
    in.Need(in.Has("ra") ? "ra" : "amount", amount);
    // Type none is not marked as a failure here; it just ends the work before any texts are looked
    // up.
    if (type == TYPE_REWARD::none || ReplyReader::HasFailed()) return;

    ext = nullptr;
    bube = 0;
    // The drawn card takes the place of the draw: petGatcha with an ext pid of 7 becomes pet with
    // param 7. This has to come before Describe and the pictures, which go by the new type and
    // param.
    if (in.Has("ext")) {
        if (in["ext"].IsObject()) ext = std::make_shared<JsonValue>(in["ext"]);
        ReplyReader more(in["ext"]);
        more.Read("pid", param);
        more.Read("bube", bube);
        if (type == TYPE_REWARD::petGatcha) type = TYPE_REWARD::pet;
        if (type == TYPE_REWARD::carGatcha) type = TYPE_REWARD::car;
    }
    Describe();
    if (type == TYPE_REWARD::pet) texture = PrefabUtil::GetPetImg(param);
    if (type == TYPE_REWARD::car) texture = PrefabUtil::GetCarImg(param);
}

void DPromotionReward::Init(const JsonValue& json) {
    DReward::Init(json);
    ReplyReader(json).Read("appId", appId);
}

}  // namespace pimlo
