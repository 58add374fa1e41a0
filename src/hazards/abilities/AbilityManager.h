#pragma once

namespace engine {
class JsonValue;
}

namespace pimlo {

class AbilityBase;
class CarControl;

/// What character and pet can do besides driving.
class AbilityManager {
public:
    explicit AbilityManager(CarControl& ctlCar);

    void Init(int rechargeType, float rechargeParam);  // of the fever, which every car has
    void Create(const engine::JsonValue& record);      // one more ability
    void SetFullCharge();
    void ExecuteChangeParam();                              // once, when the car's values are ready
    void Update();                                          // every frame of the race
    void ExecuteActive();                                   // the skill button
    void CancelActive();                                    // the car has died
    AbilityBase* ActiveAbility() const { return nullptr; }  // that of the skill button

private:
    CarControl& ctlCar;
};

}  // namespace pimlo
