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
/// What it does.
NAMED_ENUM(TYPE_ABILITY_ACTION, none, changeParam, instantItem, convertObsToItem, obsIgnore, actionPerfect);

/// Something that a character or a pet can do, and what charges it.
class AbilityBase : public engine::Object {
public:
    /// None for a record that names no action, or lacks something.
    static std::unique_ptr<AbilityBase> Create(const engine::JsonValue& record, ParamControl& ctlParam);

    void Init(AbilityManager& owner);
    bool Update();  // every frame: may it be used?
    void Execute();
    void Cancel();  // its effect ends with the next update
    void SetFullCharge();
    void SetRechargeScale(float scale);

    bool Available() const { return ars && ars->Available(); }
    TYPE_ABILITY_RECHARGE RechargeType() const { return ars ? ars->Type() : TYPE_ABILITY_RECHARGE::none; }
    int Count() const { return ars ? ars->Total() : 0; }
    float Progress() const { return ars ? ars->Progress() : 0; }  // 0..1
    std::string ToString() const;                                 // for the log

    TYPE_ABILITY_ACTION actionType = TYPE_ABILITY_ACTION::none;
    TYPE_ABILITY_USE useType = TYPE_ABILITY_USE::start;
    std::unique_ptr<AbilityRechargeStrategy> ars;  // none for what is used only once

protected:
    virtual void Act() = 0;
    virtual void OnInit() {}
    virtual void OnEndCooltime() {}
    CarControl& Car() const;

    AbilityManager* owner = nullptr;
};

}  // namespace pimlo
