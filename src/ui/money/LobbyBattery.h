#pragma once
#include <array>
#include "core/GameTypes.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
class TweenPosition;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// Shows the keys (play energy) of one game mode: their number, the time until the next one, or the time left of an unlimited pass. Finds
/// its parts by fixed child names, see the template piece `LobbyBattery`.
class LobbyBattery : public engine::Component {
    struct Description;

public:
    void Init();  // follows the selected part of the lobby from now on
    void SetBatteryType(TYPE_BATTERY type);
    void Show(TYPE_BATTERY type);
    void Hide();
    engine::Vec3 GetIconWorldPos() const;
    void OnClick_Battery();

protected:
    void Awake() override;
    void Update() override;

private:
    using Icons = std::array<engine::Ref<engine::SceneObject>, 3>;  // one per mode: normal, crazy, race

    void OnChangeLobbyScene(EUIEvent& e);
    void SetBatteryIcon();
    void UpdateBattery();
    void UpdateRemainTime();
    void ShowTime(int seconds);
    void ProcCheckBattery();
    void OnChecked();

    engine::Ref<engine::SceneObject> root, infinityAllIcon;
    engine::Ref<engine::Label> textBatteryNum, textRemainTime;
    engine::Ref<engine::Button> btnPurchase;
    engine::Ref<engine::TweenPosition> batteryTween;  // optional
    Icons batteryBtnIcons, infinityIconList;

    TYPE_BATTERY type = TYPE_BATTERY::none;
    int shownCount = -1, shownSeconds = -1;
    bool isReady = false;
    bool isKeyRequesting = false;
    double nextRequest = 0;  // earliest `world.realTime` for another key request
};

}  // namespace pimlo
