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

/// A counter of the top bar. It follows the player's money, but while rewards fly to it, they count it up.
class LobbyMoney : public engine::Component {
protected:
    struct Description;

public:
    void Init();  // it hears of rewards from now on
    engine::Vec3 GetIconPos() const;

protected:
    struct Kind {
        int DMoney::*amount;
        PimloEventType add, endOfShow;
        TYPE_POPUP shop;
    };
    virtual Kind Mine() const = 0;
    void Awake() override;
    void Update() override;

    engine::Ref<engine::Label> text;
    engine::Ref<engine::Button> btnShop;  // may be none
    engine::Ref<NumberPlusActor> plusActor;
    engine::Ref<engine::Widget> icon;

private:
    int Now() const;
    void OnAdd(EUIEvent& e);
    void OnStartSkillRewardAct(EUIEvent&);
    void OnEndSkillRewardAct(EUIEvent&);
    void OnClick_Shop();

    int amount = 0;  // last written
    bool update = true;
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
