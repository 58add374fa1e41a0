/*
 * Builds abilities from JSON records and ties each to its recharge strategy `ars`. Create() reads
 * the record and picks the subclass, then Init() must set the owner before anything else is
 * called, because Act() reaches the car through it. After that, Update() reports whether the
 * ability is charged and Execute() uses it. Without a strategy, the ability never counts as
 * available, but Execute() still works.
 */
#include "hazards/abilities/AbilityBase.h"
#include "engine/text/Format.h"
#include "engine/text/Json.h"
#include "hazards/abilities/Abilities.h"
#include "hazards/abilities/AbilityManager.h"
#include "world/maps/RecordReader.h"

namespace pimlo {

using engine::JsonValue;

/// Creates the ability that a record describes. Errors in its values are left in `in`, and make the result useless.
static std::unique_ptr<AbilityBase> CreateEffect(TYPE_ABILITY_ACTION action, const JsonValue& record, RecordReader& in) {
    // The meaning depends on the action: p1 is a distance for convertObsToItem but a probability
    // for obsIgnore and actionPerfect, where p2 is the duration.
    const float p1 = in.Float(record["p1"].Text()), p2 = record["p2"].Float();
    const std::string what = record["t2"].Text();
    switch (action) {
        case TYPE_ABILITY_ACTION::changeParam:
            return std::make_unique<ABChangeParam>(in.Member<TYPE_ABILITY_PARAM>(what), p1, p2);
        case TYPE_ABILITY_ACTION::instantItem:
            return std::make_unique<ABInstantItem>(in.Member<TYPE_ITEM>(what), p1, p2);
        case TYPE_ABILITY_ACTION::convertObsToItem:
            return std::make_unique<ABConvertObsToItem>(in.Member<TYPE_ITEM>(what), p1);
        case TYPE_ABILITY_ACTION::obsIgnore:
            return std::make_unique<ABObstacleIgnore>(p1, p2);
        case TYPE_ABILITY_ACTION::actionPerfect:
            return std::make_unique<ABPerfectAction>(p1, p2);
        default:
            return nullptr;
    }
}

std::unique_ptr<AbilityBase> AbilityBase::Create(const JsonValue& record, ParamControl& ctlParam) {
    RecordReader in("");  // reads numbers and names in the server's notation
    const auto use = in.Member<TYPE_ABILITY_USE>(record["ut"].Text());
    const auto action = in.Member<TYPE_ABILITY_ACTION>(record["t1"].Text());
    std::unique_ptr<AbilityBase> ability = CreateEffect(action, record, in);
    if (!ability) return nullptr;
    if (use != TYPE_ABILITY_USE::start) {
        const auto recharge = in.Member<TYPE_ABILITY_RECHARGE>(record["rt"].Text());
        ability->ars = AbilityRechargeStrategy::Create(recharge, record["rp"].Float(), ctlParam);
    }
    ability->actionType = action;
    ability->useType = use;
    // Checked last, because reading the recharge type can also leave a fault.
    return in.Fault().empty() ? std::move(ability) : nullptr;
}

CarControl& AbilityBase::Car() const { return owner->ctlCar; }

void AbilityBase::Init(AbilityManager& of) {
    owner = &of;
    // The strategy gets a callback to this object, so the ability must stay at its address from
    // here on.
    if (ars) ars->Init({this, &AbilityBase::OnEndCooltime});
    OnInit();
}

bool AbilityBase::Update() {
    if (ars) ars->Update();
    return Available();
}

void AbilityBase::Execute() {
    // Act() goes first, so that a cooltime or wait it sets is already known to the strategy when
    // Use() is called. Whether the ability is charged is up to the caller.
    Act();
    if (ars) ars->Use();
}

void AbilityBase::Cancel() {
    if (ars && !Available()) ars->Cancel();
}

void AbilityBase::SetFullCharge() {
    if (ars) ars->SetFullCharge();
}
void AbilityBase::SetRechargeScale(float scale) {
    if (ars) ars->SetScale(scale);
}

std::string AbilityBase::ToString() const {
    // Indexed by TYPE_ABILITY_ACTION, so the order must match. ABFever comes first because it
    // keeps the default action `none`, which is 0.
    constexpr std::array names{"ABFever", "ABChangeParam", "ABInstantItem", "ABConvertObsToItem", "ABObstacleIgnore", "ABPerfectAction"};
    return engine::Format("[{0}] UT: {1}, RT: {2}, COUNT: {3}, ARS: {4}", names[std::size_t(actionType)], engine::EnumName(useType),
                          engine::EnumName(RechargeType()), Count(), ars ? ars->ToString() : "");
}

}  // namespace pimlo
