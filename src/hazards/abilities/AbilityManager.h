#pragma once
#include <memory>
#include <vector>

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
    ~AbilityManager();

    void Init(int rechargeType, float rechargeParam);  // of the fever, which every car has
    void Create(const engine::JsonValue& record);      // one more ability
    void SetFullCharge();
    void ExecuteChangeParam();                                     // once, when the car's values are ready
    void Update();                                                 // every frame of the race
    void ExecuteActive();                                          // the skill button
    void CancelActive();                                           // the car has died
    AbilityBase* ActiveAbility() const { return abActive.get(); }  // that of the skill button

    // Several abilities may make turns perfect at the same time.
    void BeginPerfectActions();
    void EndPerfectActions();

    CarControl& ctlCar;

private:
    using List = std::vector<std::unique_ptr<AbilityBase>>;

    List abChangeParamList, abAutoList;
    List abClickList;  // they go with the skill button, charged or not
    std::unique_ptr<AbilityBase> abActive;
    int perfectCount = 0;  // abilities that make turns perfect now
    float probOrig = 0;    // the chance before them
};

}  // namespace pimlo
