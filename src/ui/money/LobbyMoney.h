#pragma once
#include "core/constants/TYPE_POPUP.h"
#include "core/events/PimloEventType.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class Widget;
}  // namespace engine

namespace pimlo {

class NumberPlusActor;
struct DMoney;
struct EUIEvent;

/// Currency counter in the lobby's top bar. Shows the player's balance, except while rewards fly to it: then each arriving one adds to it.
class LobbyMoney : public engine::Component {
protected:
    struct Description;

public:
    void Init();  // starts listening to reward events
    engine::Vec3 GetIconPos() const;

protected:
    /// What differs between currencies: the field of DMoney, the events that count it up and end the counting, and the shop.
    struct Kind {
        int DMoney::*amount;
        PimloEventType add, endOfShow;
        TYPE_POPUP shop;
    };
    virtual Kind Mine() const = 0;
    void Awake() override;
    void Update() override;

    engine::Ref<engine::Label> text;
    engine::Ref<engine::Button> btnShop;  // optional
    engine::Ref<NumberPlusActor> plusActor;
    engine::Ref<engine::Widget> icon;

private:
    int Now() const;
    void OnAdd(EUIEvent& e);
    void OnStartSkillRewardAct(EUIEvent&);
    void OnEndSkillRewardAct(EUIEvent&);
    void OnClick_Shop();

    int amount = 0;      // balance shown last
    bool update = true;  // false while arriving rewards count it up
};

class LobbyCoin : public LobbyMoney {
    struct Description;
    Kind Mine() const override;
};

class LobbyCube : public LobbyMoney {
    struct Description;
    Kind Mine() const override;
};

}  // namespace pimlo
