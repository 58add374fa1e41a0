/*
 * Shows the keys of one mode, chosen by lobby scene events or by SetBatteryType. Once the battery
 * data is ready, each Update displays either the key count or a timer, which belongs to a pass or
 * to the next key. When that timer runs out, ProcCheckBattery stops the display updates and asks
 * the server, and OnChecked resumes them. The modes normal, crazy and race have the values 1 to 3,
 * and the icon arrays and the popup table depend on that order.
 */
#include "ui/money/LobbyBattery.h"
#include <algorithm>
#include <string>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "core/time/TimeUtil.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/tween/Tweens.h"
#include "net/GSApi.h"
#include "net/records/goods/DBattery.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelKeyDoor.h"

namespace pimlo {

using enum TYPE_BATTERY;

DESCRIBE(LobbyBattery) {}

void LobbyBattery::Awake() {
    root = Owner().Child("Root");
    textBatteryNum = root->Child("Lbl")->Get<engine::Label>();
    textRemainTime = root->Child("LblRemainTime")->Get<engine::Label>();
    btnPurchase = root->Child("Btn")->Get<engine::Button>();
    btnPurchase->onClick.Set({this, &LobbyBattery::OnClick_Battery});
    batteryTween = Owner().Get<engine::TweenPosition>();
    engine::SceneObject& head = *root->Child("BtnHead");
    for (std::size_t i = 0; i < 3; ++i) {
        // The child names are built from the enum's value names, with value 1 in slot 0. Renaming
        // a value or a child breaks the lookup.
        const std::string mode(engine::EnumName(TYPE_BATTERY(i + 1)));
        batteryBtnIcons[i] = head.Child("Battery_" + mode);
        infinityIconList[i] = head.Child("BatteryInfinity_" + mode);
    }
    infinityAllIcon = head.Child("BatteryInfinity_All");
}

void LobbyBattery::Init() { G::ED->AddEventListener(PimloEventType::CHANGE_LOBBY_SCENE, this, &LobbyBattery::OnChangeLobbyScene); }

void LobbyBattery::OnChangeLobbyScene(EUIEvent& e) {
    switch (e.lobbySceneType) {
        case LobbySceneType::Home:
            return SetBatteryType(none);
        case LobbySceneType::Stage:
            return SetBatteryType(normal);
        case LobbySceneType::Crazy:
            return SetBatteryType(crazy);
        case LobbySceneType::Race:
            return SetBatteryType(race);
        // Other scenes leave the current mode on display.
        default:
            return;
    }
}

void LobbyBattery::SetBatteryType(TYPE_BATTERY to) {
    // `all` stands for a pass that covers every mode and has no display of its own here, so the
    // current mode stays.
    if (to == all) return;
    type = to;
    // -1 equals no count or time that is ever shown, so the next Update writes its label even if
    // the new mode has the same number.
    shownCount = shownSeconds = -1;
    to == none ? Hide() : Show(to);
}

// Draws the mode held in `type`, which SetBatteryType sets before it calls this.
void LobbyBattery::Show(TYPE_BATTERY) {
    root->SetActive(true);
    SetBatteryIcon();
    if (!batteryTween) return;
    batteryTween->ResetToBeginning();
    batteryTween->PlayForward();
}

void LobbyBattery::Hide() { root->SetActive(false); }
engine::Vec3 LobbyBattery::GetIconWorldPos() const { return batteryBtnIcons[0]->Position(); }

void LobbyBattery::OnClick_Battery() {
    static constexpr TYPE_POPUP panels[] = {TYPE_POPUP::batteryNormal, TYPE_POPUP::batteryCrazy, TYPE_POPUP::batteryRace};
    // The popup follows G::batteryType, not this component's `type`. Values outside normal to race
    // would index beyond the table.
    if (G::batteryType < normal || G::batteryType > race) return;
    if (auto* panel = PopupControl::OpenPopup<PanelKeyDoor>(panels[int(G::batteryType) - 1])) panel->Init();
}

// ---- display

void LobbyBattery::SetBatteryIcon() {
    // A pass for all modes wins over one for this mode, so at most one of the seven icons is
    // active. For crazy, value 2, slot 1 is used: the infinity icon with a pass, otherwise the
    // plain one.
    const bool isFree = G::BATTERY && G::BATTERY->HasFT(all);
    const bool hasPass = !isFree && G::BATTERY && G::BATTERY->HasFT(type);
    infinityAllIcon->SetActive(isFree);
    for (int i = 0; i < 3; ++i) {
        const bool isMine = !isFree && i == int(type) - 1;
        infinityIconList[std::size_t(i)]->SetActive(isMine && hasPass);
        batteryBtnIcons[std::size_t(i)]->SetActive(isMine && !hasPass);
    }
}

void LobbyBattery::Update() {
    // Stays true once set, until ProcCheckBattery clears it for a request.
    if (!isReady) isReady = !isKeyRequesting && G::BATTERY && G::BATTERY->ready;
    if (isReady && type != none) UpdateBattery();
}

void LobbyBattery::UpdateBattery() {
    SetBatteryIcon();
    const bool hasPass = G::BATTERY->HasFT(type) || G::BATTERY->HasFT(all);
    // A pass counts as 0 keys, which leads to the branch that shows the time.
    const int count = hasPass ? 0 : G::BATTERY->GetCount(type);
    btnPurchase->Owner().SetActive(!hasPass);
    textBatteryNum->Owner().SetActive(count > 0);
    textRemainTime->Owner().SetActive(count <= 0);
    if (count <= 0) {
        // Forgets the count, so that the next one is written afresh together with the current
        // maximum.
        shownCount = -1;
        UpdateRemainTime();
    } else if (count != shownCount) {
        shownCount = count;
        textBatteryNum->SetText(std::to_string(count) + "/" + std::to_string(G::BATTERY->GetMax(type)));
    }
}

void LobbyBattery::UpdateRemainTime() {
    const DBattery& keys = *G::BATTERY;
    const int seconds = keys.HasFT(all)    ? keys.GetRemainFreeTime(all)
                        : keys.HasFT(type) ? keys.GetRemainFreeTime(type)
                                           : keys.GetRemainTime(type);
    ShowTime(std::max(seconds, 0));
    if (seconds <= 0 && keys.ready) ProcCheckBattery();
}

void LobbyBattery::ShowTime(int seconds) {
    if (seconds == shownSeconds) return;
    shownSeconds = seconds;
    textRemainTime->SetText(TimeUtil::ConvertTime(seconds));
}

// ---- asks the server for the new state when a timer has run out

void LobbyBattery::ProcCheckBattery() {
    constexpr double PAUSE = 5;  // seconds between requests, as the server's timer may run out a little later
    // A request at time 100 sets nextRequest to 105. If the answer comes at 101 and the timer
    // still reads 0, calls before 105 end here.
    if (isKeyRequesting || engine::world.realTime < nextRequest) return;
    nextRequest = engine::world.realTime + PAUSE;
    isReady = G::BATTERY->ready = false;
    isKeyRequesting = true;
    // The answer may come after this component is gone, so the callback holds a Ref and tests it
    // instead of using a bare `this`.
    const auto end = [self = engine::Ref(this)] {
        if (self) self->OnChecked();
    };
    // An error ends the request just as an answer does; otherwise isKeyRequesting would stay true
    // and block later requests.
    GSApi::impl->GetKeyStatus([end](const engine::JsonValue&) { end(); }, [end](TYPE_ERROR_MSG) { end(); });
}

void LobbyBattery::OnChecked() {
    isReady = true;
    isKeyRequesting = false;
}

}  // namespace pimlo
