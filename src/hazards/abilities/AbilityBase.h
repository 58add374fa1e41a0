#pragma once
#include <memory>
#include <string>
#include "core/GameTypes.h"
#include "hazards/abilities/AbilityRechargeStrategy.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class AbilityManager;
class CarControl;

/// When an ability is used: once before the race, by itself as soon as it is charged, or with the skill button.
enum class TYPE_ABILITY_USE { start, automatic, click };
constexpr const char* EnumText(TYPE_ABILITY_USE) { return "start, auto, click"; }
/// What an ability does; one subclass for each.
NAMED_ENUM(TYPE_ABILITY_ACTION, none, changeParam, instantItem, convertObsToItem, obsIgnore, actionPerfect);

/// Ability of a character or a pet, with the strategy that recharges it.
class AbilityBase : public engine::Object {
public:
    /// Returns null if the record names no known action or has invalid values.
    static std::unique_ptr<AbilityBase> Create(const engine::JsonValue& record, ParamControl& ctlParam);

    void Init(AbilityManager& owner);
    bool Update();  // call every frame; returns whether the ability can be used
    void Execute();
    void Cancel();  // ends the effect with the next Update()
    void SetFullCharge();
    void SetRechargeScale(float scale);

    bool Available() const { return ars && ars->Available(); }
    TYPE_ABILITY_RECHARGE RechargeType() const { return ars ? ars->Type() : TYPE_ABILITY_RECHARGE::none; }
    int Count() const { return ars ? ars->Total() : 0; }
    float Progress() const { return ars ? ars->Progress() : 0; }  // 0..1
    std::string ToString() const;                                 // for the log

    TYPE_ABILITY_ACTION actionType = TYPE_ABILITY_ACTION::none;
    TYPE_ABILITY_USE useType = TYPE_ABILITY_USE::start;
    std::unique_ptr<AbilityRechargeStrategy> ars;  // null for abilities that are used only once, before the race

protected:
    virtual void Act() = 0;
    virtual void OnInit() {}
    virtual void OnEndCooltime() {}
    CarControl& Car() const;

    AbilityManager* owner = nullptr;
};

}  // namespace pimlo
