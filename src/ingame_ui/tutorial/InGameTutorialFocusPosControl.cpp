/*
 * Ties marks on tutorial panels to fixed positions in the current stage. Init creates an object
 * for each position, and an enable event gives a new mark the next unused one. LateUpdate then
 * places the enabled marks through the game camera. Init has to come before the first enable
 * event, because a mark registered while the list is empty keeps a null destination.
 */
#include "ingame_ui/tutorial/InGameTutorialFocusPosControl.h"
#include <algorithm>
#include <map>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"

namespace pimlo {

using engine::Vec3;

DESCRIBE(InGameTutorialFocusPosControl) {}

/// Positions by stage id, in the order in which the stage's tutorials point there. The first one of stage 1 is its first coin.
static const std::map<int, std::vector<Vec3>> places{
    {1, {{0, 0, 5}, {-7.62f, 0, -4.68f}}},
    {2, {{-17.2f, -15.2f, 11.19f}, {-18.3f, -15, 10.407f}}},
    {3, {{0, -0.03f, -4.96f}, {0, 0, -4.25f}}},
    {4, {{7, 0, 4.667f}}},
    {5, {{-5.74f, 2.02f, 0}, {-4.34f, 0, 0}, {-5.31f, 0.808f, 0}}},
    {6, {{0, 0.511f, -3.889f}}},
    {7, {{5.81f, 0.52f, 0}, {4.55f, 0, 0}}},
    {8, {{-5.06f, 0.4f, -0.28f}, {-4.44f, 0, 0}, {-5.466f, 0.166f, 0}}},
    {10, {{7, 0.02100001f, 0}}},
    {11, {{-2, 0, 13}}},
    {13, {{5, 0.09999943f, 4}}},
};

// True for stages 1 to 8, 10, 11 and 13.
bool InGameTutorialFocusPosControl::IsTutorialStage() { return places.contains(G::stageId); }

void InGameTutorialFocusPosControl::Awake() {
    G::ED->AddEventListener(PimloEventType::ENABLE_TUTORIAL_FOCUS, this, &InGameTutorialFocusPosControl::OnEnableTutorialFocus);
    G::ED->AddEventListener(PimloEventType::DISABLE_TUTORIAL_FOCUS, this, &InGameTutorialFocusPosControl::OnDisableTutorialFocus);
}

void InGameTutorialFocusPosControl::Init() {
    // A stage without an entry gets no destinations, so its marks are left alone.
    if (const auto found = places.find(G::stageId); found != places.end()) AddDest(found->second);
}

void InGameTutorialFocusPosControl::AddDest(const std::vector<Vec3>& positions) {
    for (std::size_t i = 0; i < positions.size(); ++i) {
        // The index counts from 0: stage 5 gets Dest_5_0, Dest_5_1 and Dest_5_2.
        engine::SceneObject& dest = engine::world.Create(engine::Format("Dest_{0}_{1}", G::stageId, i));
        dest.SetPosition(positions[i]);
        destPosList.push_back(&dest);
    }
}

/// If there is no position left, the mark stays where its panel has placed it.
void InGameTutorialFocusPosControl::OnEnableTutorialFocus(EUIEvent& e) {
    // The number of known marks is the index of the next position. In stage 4, with one position,
    // the first new mark gets index 0 and a second one gets null.
    const auto known = std::ranges::find(focusMarks, e.trans, &FocusMark::mark);
    if (known != focusMarks.end())
        known->isEnabled = true;
    else
        focusMarks.push_back({e.trans, focusMarks.size() < destPosList.size() ? destPosList[focusMarks.size()] : nullptr, true});
}

void InGameTutorialFocusPosControl::OnDisableTutorialFocus(EUIEvent& e) {
    const auto known = std::ranges::find(focusMarks, e.trans, &FocusMark::mark);
    // The entry is only switched off. Removing it would shrink the count and hand out a position
    // twice.
    if (known != focusMarks.end()) known->isEnabled = false;
}

void InGameTutorialFocusPosControl::LateUpdate() {
    // Repeated in each frame, since the place on the screen changes when the camera moves.
    for (const FocusMark& focus : focusMarks)
        if (focus.isEnabled && focus.mark && focus.dest) SetPos(*focus.mark, *gameCam, focus.dest->Position());
}

}  // namespace pimlo
