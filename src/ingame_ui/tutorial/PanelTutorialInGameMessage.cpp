/*
 * Shows one localized text in the chosen box, then removes the panel after waitTime. Init supplies
 * the text and the time, while InitPanel arranges the countdown.
 */
#include "ingame_ui/tutorial/PanelTutorialInGameMessage.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/ui/Label.h"
#include "hazards/signs/SignTutorial.h"

namespace pimlo {

using engine::Seconds;
using Pos = TYPE_GAME_TUTORIAL_POS;

DESCRIBE(PanelTutorialInGameMessage) { FIELDS(widText, labels, waitTime); }

void PanelTutorialInGameMessage::InitPanel() {
    BasePanel::InitPanel();
    // CloseLater reads waitTime when it starts, so Init has to have set it before this callback
    // runs.
    StartTweenDelay([this] { StartRoutine(CloseLater()); });
}

void PanelTutorialInGameMessage::Init(const SignTutorialMessage& sign) {
    waitTime = sign.waitTime;
    ShowText(sign.textPos, sign.message);
}

void PanelTutorialInGameMessage::ShowSample() {
    // About eleven and a half days, so the sample stays open.
    waitTime = 1e6f;
    ShowText(Pos::bottomCenter, "@tuto_jump");
}

void PanelTutorialInGameMessage::ShowText(Pos pos, const std::string& message) {
    // With `none` the whole text area is hidden.
    widText->SetActive(pos != Pos::none);
    for (const GameTutorialTextInfo& label : labels) {
        label.widContainer->SetActive(label.pos == pos);
        if (label.pos == pos) label.lblText->SetText(Localization2::Get(message));
    }
}

engine::Routine PanelTutorialInGameMessage::CloseLater() {
    co_await Seconds{waitTime};
    DestroyWithTween();
}

}  // namespace pimlo
