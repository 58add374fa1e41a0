#pragma once
#include <vector>
#include "ingame_ui/tutorial/TutorialFocus.h"

namespace pimlo {

struct EUIEvent;

/// Keeps the tutorial marks of the first stages above positions on the track. Marks get these in the order of their first appearance.
class InGameTutorialFocusPosControl : public TutorialFocusPosControlBase<InGameTutorialFocusPosControl> {
    struct Description;

public:
    static bool IsTutorialStage();
    void Init();

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void AddDest(const std::vector<engine::Vec3>& positions);
    void OnEnableTutorialFocus(EUIEvent& e);
    void OnDisableTutorialFocus(EUIEvent& e);

    struct FocusMark {
        engine::Ref<engine::SceneObject> mark, dest;
        bool isEnabled;
    };
    std::vector<engine::Ref<engine::SceneObject>> destPosList;
    std::vector<FocusMark> focusMarks;  // a mark that appears again keeps its position
};

}  // namespace pimlo
