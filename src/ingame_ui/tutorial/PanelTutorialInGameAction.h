#pragma once
#include <vector>
#include "ingame_ui/tutorial/LessonSlots.h"
#include "ui/BasePanel.h"

namespace engine {
class AudioSource;
class Button;
}  // namespace engine

namespace pimlo {

class GameModeBase;
class SignTutorial2;
class TutorialArrow;

/// Tutorial in front of the paused game. Each of its steps lasts for a minimum time, and then until the next tap.
class PanelTutorialInGameAction : public BasePanel {
    struct Description;

public:
    PanelTutorialInGameAction() { autoStartTween = isStacked = false; }
    void InitPanel() override;
    void Hide() override;
    void ShowSample() override;

    void Init(GameModeBase& game);
    void Set(const SignTutorial2& sign, TutorialArrow* arrow);
    void OnClick_Close();  // called by a tap anywhere

    // ---- called by TutorialArrow in time with its animation
    void HideFocusEffect();
    void ShowFocusEffect();
    void ShowFocusEffect2();
    void ShowPointerEffect();

protected:
    void LateUpdate() override;

private:
    void SetInfo(const GameTutorialInfo& step);
    void ShowFocus(const GameTutorialInfo& step);
    void ShowText(const GameTutorialInfo& step);
    void ShowPointer(const GameTutorialInfo& step);
    void ShowHand(engine::Ref<engine::SceneObject> GameTutorialFocusInfo::*hand);
    engine::Routine WaitForPlayer(float seconds);

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::AudioSource> sfxTap;
    engine::Ref<engine::SceneObject> widFocus, widText, widPointer;
    std::vector<GameTutorialFocusInfo> focuses;
    std::vector<GameTutorialTextInfo> labels;
    std::vector<GameTutorialPointerInfo> pointers;

    engine::Ref<GameModeBase> ctlGame;
    engine::Ref<TutorialArrow> arrow;
    std::vector<GameTutorialInfo> infos;
    std::size_t msgIdx = 0;
    const GameTutorialFocusInfo* currentFocus = nullptr;
    engine::Ref<engine::SceneObject> currentSkip, currentPointer;
    bool skipable = false;  // a tap continues
};

}  // namespace pimlo
