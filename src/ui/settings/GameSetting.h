#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class CheckBox;
class JsonValue;
}  // namespace engine

namespace pimlo {

class BgmBar;
class QualityBar;
class SfxBar;
enum class PushType;
struct EUIEvent;

/// Game tab of the settings: sound, graphics quality and notifications.
class GameSetting : public engine::Component {
    struct Description;

public:
    void Init();
    void InitBgm();
    void InitSfx();
    void InitGameQuality();
    void OnClick_Push();
    void OnClick_PushNight();
    void OnClick_Fps();

protected:
    void OnDestroy() override;

private:
    void InitPush();
    void OnChangeQualityBar(EUIEvent& e);
    void SendPush(PushType change);
    void OnSent(const engine::JsonValue&);

    engine::Ref<BgmBar> bgmBar;
    engine::Ref<SfxBar> sfxBar;
    engine::Ref<QualityBar> gameQualityBar;
    // Check boxes and the buttons that toggle them, one row each. All rows are optional.
    engine::Ref<engine::CheckBox> togglePush, togglePushNight, toggleFps;
    engine::Ref<engine::Button> btnPush, btnPushNight, btnFps;
    float gameQuality = -1;  // value of the slider, saved when the panel is destroyed; -1 before Init()
    PushType change{};
};

}  // namespace pimlo
