/*
 * Prepares one shared action panel and an arrow for each type that a sign asks for while the track
 * is built, then shows them when a sign starts its tutorial. Each action tutorial ends in
 * CloseActionPopup, reached from the panel's last tap or at once if there is nothing to show.
 * Message popups take no part in that path, but share the counter `shown`. Init has to run first,
 * because preparing the panel dereferences gameModeBase.
 */
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include <utility>
#include "core/G.h"
#include "core/Game.h"
#include "core/events/EventCreator.h"
#include "core/services/AnalyticService.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Format.h"
#include "hazards/signs/SignTutorial.h"
#include "ingame_ui/tutorial/PanelTutorialInGameAction.h"
#include "ingame_ui/tutorial/PanelTutorialInGameMessage.h"
#include "ingame_ui/tutorial/TutorialArrow.h"
#include "modes/GameModeBase.h"
#include "ui/PopupControl.h"

namespace pimlo {

DESCRIBE(InGameTutorialControl) {}

void InGameTutorialControl::Init(GameModeBase& gameMode) {
    gameModeBase = &gameMode;
    G::ED->AddEventListener(PimloEventType::CREATE_ACTION_TUTORIAL, this, &InGameTutorialControl::OnCreateActionTutorial);
    G::ED->AddEventListener(PimloEventType::CLOSE_TUTORIAL_POPUP, this, &InGameTutorialControl::OnCloseTutorialPopup);
}

// ---- preparation

void InGameTutorialControl::OnCreateActionTutorial(EGameEvent& e) {
    const TYPE_TUTORIAL_ARROW arrow = e.signTutorial2->arrowType;
    if (!actionPopup) {
        actionPopup = PopupControl::OpenPopup<PanelTutorialInGameAction>(TYPE_POPUP::inGameTutorialAction);
        // Without a panel no arrow is made either, since CreateArrow dereferences actionPopup.
        if (!actionPopup) return;
        actionPopup->Init(*gameModeBase);
        actionPopup->Owner().SetActive(false);
    }
    // A null arrow is stored as well, so a type without a template is not looked up again for the
    // next sign.
    if (!arrows.contains(arrow)) arrows[arrow] = CreateArrow(arrow);
}

TutorialArrow* InGameTutorialControl::CreateArrow(TYPE_TUTORIAL_ARROW type) {
    const std::string path = PrefabUtil::GetTutorialArrow(type);
    const auto* found = path.empty() ? nullptr : ResourceAssetService::Load<engine::Template>(path);
    auto* arrow = found ? found->Instantiate().Get<TutorialArrow>() : nullptr;
    if (arrow) arrow->Init(*actionPopup);
    return arrow;
}

// ---- opening and closing

/// Without a panel or steps, closes at once; the sign's end action then acts for the player.
void InGameTutorialControl::OpenActionPopup(SignTutorial2& sign, engine::Callback<> onClose) {
    isOpened = true;
    onClosePanel = onClose;
    openSign = &sign;
    ++shown;
    AnalyticService::impl->TrackInGameTutorialStart(G::stageId, shown);
    // The state above is set before this exit, because CloseActionPopup reads openSign and
    // onClosePanel.
    if (!actionPopup || sign.infos.empty()) return CloseActionPopup();
    actionPopup->Show();
    // A type that was never prepared gives a null arrow here, which the panel accepts.
    actionPopup->Set(sign, arrows[sign.arrowType].Get());
}

void InGameTutorialControl::CloseActionPopup() {
    if (actionPopup) actionPopup->Hide();
    Game::isPaused = false;
    isOpened = false;
    AnalyticService::impl->TrackInGameTutorialEnd(G::stageId, shown);
    // Read before the callback runs, because the callback may open another tutorial and so replace
    // openSign.
    const auto endAction = openSign ? openSign->endAction : TYPE_GAME_TUTORIAL_ACTION::none;
    // The member is emptied before the call, so a callback set by a newly opened tutorial is not
    // overwritten.
    std::exchange(onClosePanel, {})();
    if (endAction == TYPE_GAME_TUTORIAL_ACTION::none || endAction == TYPE_GAME_TUTORIAL_ACTION::resetJump)
        G::DispatchEvent(EventCreator::ClickTutorial());
}

void InGameTutorialControl::OpenMessagePopup(SignTutorialMessage& sign) {
    if (auto* panel = PopupControl::OpenPopup<PanelTutorialInGameMessage>(TYPE_POPUP::inGameTutorialMessage)) panel->Init(sign);
    ++shown;
    AnalyticService::impl->TrackInGameTutorial(G::stageId, shown);
}

void InGameTutorialControl::OpenTutorial(int type) {
    // The number is padded to four digits: type 7 opens PanelTutoIngameMsg_0007.
    PopupControl::CreatePopup(TYPE_POPUP::gameTutorial, engine::Format("Scene/Panels/Tutorial/PanelTutoIngameMsg_{0:0000}", type), false);
}

}  // namespace pimlo
