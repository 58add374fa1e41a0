/*
 * Loads the saved game settings into the tab's controls and writes changes back. Sound and quality
 * are left to their bars, while the check boxes are handled here. Notification changes are stored
 * at once and then sent to the server, and its answer may open a confirmation panel. Quality takes
 * another path: the bar's event only updates a field, which OnDestroy() saves.
 */
#include "ui/settings/GameSetting.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/extensions/MathUtil.h"
#include "data/storage/UserStorage.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "ui/Ask.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelAgreementPushDoor.h"
#include "ui/settings/SettingBar.h"

namespace pimlo {

using Setting = UserStorage::Setting;

DESCRIBE(GameSetting) { FIELDS(bgmBar, sfxBar, gameQualityBar, togglePush, btnPush, togglePushNight, btnPushNight, toggleFps, btnFps); }

void GameSetting::Init() {
    // Starts from the saved value, so OnDestroy() finds no difference if the slider is never
    // moved.
    gameQuality = Setting::gameQuality;
    G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY_BAR, this, &GameSetting::OnChangeQualityBar);
    InitBgm();
    InitSfx();
    InitGameQuality();
    InitPush();
}

void GameSetting::InitBgm() { bgmBar->Init(); }
void GameSetting::InitSfx() { sfxBar->Init(); }
void GameSetting::InitGameQuality() { gameQualityBar->Init(); }

/// Notifications at night need a consent of their own in Korea only.
void GameSetting::InitPush() {
    // A bound check box implies a bound button, since btnPush is used without a check. The same
    // holds for the two pairs below.
    if (togglePush) {
        btnPush->onClick.Set({this, &GameSetting::OnClick_Push});
        togglePush->SetOn(Setting::push);
    }
    if (togglePushNight) {
        // Switches the parent, so the whole row disappears and not just the box.
        togglePushNight->Owner().Parent()->SetActive(G::IsKorea());
        btnPushNight->onClick.Set({this, &GameSetting::OnClick_PushNight});
        togglePushNight->SetOn(Setting::pushNight);
    }
    if (toggleFps) {
        toggleFps->Owner().Parent()->SetActive(false);
        btnFps->onClick.Set({this, &GameSetting::OnClick_Fps});
        toggleFps->SetOn(Setting::fps);
    }
}

// ---- graphics quality, saved only when the panel closes, because applying it blacks out the screen

void GameSetting::OnChangeQualityBar(EUIEvent& e) { gameQuality = e.quality; }

void GameSetting::OnDestroy() {
    // A negative value means that Init() never ran, and must not be saved. With 1 saved, moving
    // the slider to 0.5 stores 0.5, but moving it back to 1 before closing stores nothing.
    if (gameQuality < 0 || MathUtil::IsSame(Setting::gameQuality, gameQuality)) return;
    Setting::gameQuality = gameQuality;
    G::gameQuality = gameQuality;
}

// ---- notifications

void GameSetting::OnClick_Push() {
    const bool on = !Setting::push;
    Setting::push = on;
    togglePush->SetOn(on);
    // In Korea, refusing notifications also withdraws the consent for the night. Turning them on
    // again does not restore it.
    if (!on && G::IsKorea()) {
        Setting::pushNight = false;
        if (togglePushNight) togglePushNight->SetOn(false);
    }
    SendPush(on ? PushType::Push : PushType::PushDeny);
}

void GameSetting::OnClick_PushNight() {
    const bool on = !Setting::pushNight;
    Setting::pushNight = on;
    togglePushNight->SetOn(on);
    SendPush(on ? PushType::PushNight : PushType::PushNightDeny);
}

void GameSetting::SendPush(PushType what) {
    // Kept in a field because OnSent() receives only the server's answer and needs to tell the
    // panel what changed. The handlers store the new flags before this call, since the push status
    // is read for the request here.
    change = what;
    Ask(this, &GSApiImpl::ChangeAlarmStatus, DRequestParam("push", Setting::GetPushStatus()), &GameSetting::OnSent);
}

/// Korean law requires a confirmation of each change with its date.
void GameSetting::OnSent(const engine::JsonValue&) {
    if (!G::IsKorea()) return;
    if (auto* panel = PopupControl::OpenPopup<PanelAgreementPushDoor>(TYPE_POPUP::agreementPush)) panel->Init(change);
}

void GameSetting::OnClick_Fps() {
    // Stored locally only; unlike the notification switches, this sends no request.
    Setting::fps = !Setting::fps;
    toggleFps->SetOn(Setting::fps);
}

}  // namespace pimlo
