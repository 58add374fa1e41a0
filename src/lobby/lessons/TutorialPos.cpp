#include "lobby/lessons/TutorialPos.h"
#include <algorithm>
#include <map>
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Split.h"
#include "engine/ui/Widget.h"
#include "ui/PopupControl.h"
#include "ui/doors/LobbyMapParts.h"

namespace pimlo {

using engine::Camera;
using engine::SceneObject;
using engine::Screen;
using engine::Vec2;
using engine::Vec3;
using engine::world;

DESCRIBE(TutorialPosStage) { FIELDS(lesson, targetRootList, targetList); }
DESCRIBE(LessonAim) { FIELDS(over); }

namespace {

struct Place {
    enum Kind { Tagged, StagePlace, CrazyPlace, CrazyCharacter } kind = Tagged;
    const char* tag = "";
    int index = 0;
};

// By tutorial number, in the order of the pointers.
const std::map<int, std::vector<Place>> places{
    {1, {{Place::StagePlace, "", 1}}},
    {2, {{Place::Tagged, "nav_home"}, {Place::Tagged, "GachaBtn"}, {Place::Tagged, "GachaBtn"}}},
    {3, {{Place::Tagged, "nav_race"}, {Place::Tagged, "RaceBtn"}, {Place::Tagged, "RaceBtn"}}},
    {4,
     {{Place::Tagged, "nav_crazy"},
      {Place::CrazyPlace, "", 0},
      {Place::CrazyPlace, "", 1},
      {Place::CrazyPlace, "", 2},
      {Place::CrazyPlace, "", 3},
      {Place::Tagged, "CrazyRewardBox"},
      {Place::CrazyCharacter}}},
    {5, {{Place::Tagged, "nav_home"}, {Place::Tagged, "GachaBtn"}}},
    {6, {{Place::Tagged, "StageWorldBtn"}, {Place::Tagged, "StageWorldBtn"}, {Place::Tagged, "StageWorldBtn"}}},
    {7, {{Place::StagePlace, "", 2}}},
    {8, {{Place::StagePlace, "", 3}}},
};

/// Moves a UI object over the place where another object, of the UI or of the world, is seen. It stays on the screen even if the other
/// object does not, because only a tap on it ends the tutorial.
void PlaceOver(SceneObject& target, const SceneObject& seen) {
    constexpr float EDGE = 0.025f;  // part of the screen's shorter side; buttons at the edge are farther away from it
    const Camera* flat = Camera::ForUi();
    const Camera* seenBy = seen.Layer() == target.Layer() ? flat : Camera::Main();
    if (!flat || !seenBy) return;
    const Vec2 size(Screen::width, Screen::height), edge(EDGE * std::min(size.x, size.y));
    const Vec2 onScreen = glm::clamp(Vec2(seenBy->WorldToScreen(seen.Position())), edge, size - edge);
    target.SetPosition(Vec3(Vec2(flat->ScreenToWorld(Vec3(onScreen, 0))), target.Position().z));
    target.SetLocalPosition(Vec3(Vec2(target.LocalPosition()), 0));
}

SceneObject* FindShown(SceneObject& within, std::string_view name) {
    if (!within.IsActive()) return nullptr;
    if (within.name == name) return &within;
    for (SceneObject& child : within.Children())
        if (SceneObject* found = FindShown(child, name)) return found;
    return nullptr;
}

}  // namespace

SceneObject* TutorialPosStage::FindTarget(int lesson, std::size_t index) {
    const auto found = places.find(lesson);
    if (found == places.end() || index >= found->second.size()) return nullptr;
    const Place& place = found->second[index];
    if (place.kind == Place::Tagged) return world.FindTag(place.tag);
    if (place.kind == Place::StagePlace) {
        auto* stages = world.FindComponent<LobbyStagePart>();
        return stages ? stages->GetHolder(place.index) : nullptr;
    }
    auto* crazy = world.FindComponent<LobbyCrazyPart>();
    if (!crazy) return nullptr;
    return place.kind == Place::CrazyPlace ? crazy->GetHolder(place.index) : crazy->GetCharacterModel();
}

/// Runs after everything that can move the camera or turn to the next screen, so that nothing is drawn in the wrong place.
void TutorialPosStage::LateUpdate() {
    destList.resize(targetList.size());
    for (std::size_t i = 0; i < targetList.size(); ++i) SetPos(i);
}

/// A target that does not exist yet, such as a button of a part that is still turning into view, is searched again the next time.
void TutorialPosStage::SetPos(std::size_t index) {
    if (!targetRootList[index]->IsSelfActive()) return;
    if (!destList[index]) destList[index] = FindTarget(lesson, index);
    if (destList[index]) PlaceOver(*targetList[index], *destList[index]);
}

// ---- buttons of panels

SceneObject* LessonAim::Find() const {
    SceneObject* found = PopupControl::FindRootUI();
    for (const std::string_view name : engine::Split(over, "/")) found = found ? FindShown(*found, name) : nullptr;
    return found;
}

/// Places it before it is first drawn.
void LessonAim::OnEnable() {
    Owner().Get<engine::Widget>()->SetAlpha(0);
    waited = 0;
    LateUpdate();
}

/// Without its button, the light appears where the template has it: a tap on it is the only way out of the tutorial.
void LessonAim::LateUpdate() {
    constexpr float PATIENCE = 2;  // seconds
    if (!button || !button->IsActive()) button = Find();
    if (button) PlaceOver(Owner(), *button);
    waited += world.deltaTime;
    if (button || waited > PATIENCE) Owner().Get<engine::Widget>()->SetAlpha(1);
}

}  // namespace pimlo
