#pragma once
#include <memory>
#include <vector>

namespace engine {
class JsonValue;
}

namespace pimlo {

class AbilityBase;
class CarControl;

/// Holds the abilities of a car's character and pet, and triggers them.
class AbilityManager {
public:
    explicit AbilityManager(CarControl& ctlCar);
    ~AbilityManager();

    void Init(int rechargeType, float rechargeParam);  // sets up the fever, which every car has
    void Create(const engine::JsonValue& record);      // adds an ability
    void SetFullCharge();
    void ExecuteChangeParam();                                     // call once, when the car's values are loaded
    void Update();                                                 // call every frame of the race
    void ExecuteActive();                                          // called by the skill button
    void CancelActive();                                           // called when the car dies
    AbilityBase* ActiveAbility() const { return abActive.get(); }  // ability of the skill button: the fever

    // Calls can overlap, as several abilities may make turns perfect at the same time.
    void BeginPerfectActions();
    void EndPerfectActions();

    CarControl& ctlCar;

private:
    using List = std::vector<std::unique_ptr<AbilityBase>>;

    List abChangeParamList, abAutoList;
    List abClickList;  // triggered together with the fever, whether charged or not
    std::unique_ptr<AbilityBase> abActive;
    int perfectCount = 0;  // abilities that currently make turns perfect
    float probOrig = 0;    // probability of a perfect turn without them
};

}  // namespace pimlo
