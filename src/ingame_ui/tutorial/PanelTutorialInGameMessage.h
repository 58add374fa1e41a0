/*
 * Declares a popup that needs no tap: Init fills it from a sign, and a routine closes it when its
 * time is over.
 */
#pragma once
#include <vector>
#include "ingame_ui/tutorial/LessonSlots.h"
#include "ui/BasePanel.h"

namespace pimlo {

class SignTutorialMessage;

/// Shows a text for some seconds while the game goes on.
class PanelTutorialInGameMessage : public BasePanel {
    struct Description;

public:
    PanelTutorialInGameMessage() { autoStartTween = isStacked = false; }
    void InitPanel() override;
    // Destroys the panel, so each message needs a new one, unlike the action panel, which is
    // hidden and reused.
    void Close() override { DestroyWithTween(); }
    void Init(const SignTutorialMessage& sign);
    void ShowSample() override;

private:
    void ShowText(TYPE_GAME_TUTORIAL_POS pos, const std::string& message);
    engine::Routine CloseLater();

    engine::Ref<engine::SceneObject> widText;
    std::vector<GameTutorialTextInfo> labels;
    float waitTime = 0;  // seconds
};

}  // namespace pimlo
