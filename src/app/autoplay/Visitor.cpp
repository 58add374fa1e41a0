/*
 * Operates the game as a finger would: it finds what can be pressed, taps it, and runs frames
 * until the screen settles. Step runs those frames, so input that was added takes effect only in
 * the Step after it. Places turns scene objects into named pixels, Press picks one by the end of
 * its name, and Do maps the words of a script to these actions. EnterLobby and PlayRun are loops
 * that look at the current screen in each pass and react to what they find, up to a fixed limit.
 */
#include "app/autoplay/Visitor.h"
#include <algorithm>
#include <cctype>
#include "app/autoplay/AutoPlayer.h"
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/scenes/SceneChanger.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Label.h"
#include "engine/ui/touch/TouchRouter.h"
#include "engine/web/WebRequest.h"
#include "lobby/SceneLobby.h"
#include "modes/GameModeBase.h"
#include "results/PanelResultBase.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"
#include "ui/doors/LobbyMapParts.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/objects/ObjectButton.h"

namespace pimlo {

using engine::Camera;
using engine::SceneObject;
using engine::Vec2;
using engine::world;

void Visitor::Step(int frames) {
    // Frames that only pass the time need no drawing. It is switched on again below, because
    // SavePicture needs frames that are drawn.
    engine::Renderer::isDrawing = false;
    for (int i = 0; i < frames && !engine::Application::IsQuitting(); ++i) {
        world.Frame(1 / 60.f);
        engine::WebRequest::PollToEnd();
    }
    engine::Renderer::isDrawing = true;
}

bool Visitor::IsFree() {
    const BasePanel* top = PopupControl::GetTopPopup();
    const bool isOpening = top && (!top->IsTweenCompleted() || top->IsClosing());
    return !world.IsLoading() && !PopupControl::IsLoading() && !PopupControl::IsBlockOpened() && !isOpening;
}

/// A scene that starts is free for a moment between two of its steps. Only several free frames in a row count.
bool Visitor::WaitUntilFree(float seconds) {
    // One busy frame sets the count back to 0. A limit below a third of a second cannot succeed:
    // 0.3 s gives 18 frames, fewer than the 20 needed.
    constexpr int LONG_ENOUGH = 20;  // frames
    int free = 0;
    for (int frame = 0; frame < int(seconds * 60); ++frame) {
        Step();
        free = IsFree() ? free + 1 : 0;
        if (free == LONG_ENOUGH) return true;
    }
    return false;
}

void Visitor::ReadNews() {
    static constexpr TYPE_POPUP news[] = {TYPE_POPUP::monthlyReward, TYPE_POPUP::events,        TYPE_POPUP::eventsRewardConfirm,
                                          TYPE_POPUP::notice,        TYPE_POPUP::leagueRestart, TYPE_POPUP::leagueReward};
    // Closing one popup may reveal the next, so each pass waits and looks again. It ends when
    // there is no popup, when the top one is not news, or when the screen does not become free in
    // time.
    while (WaitUntilFree()) {
        BasePanel* top = PopupControl::GetTopPopup();
        if (!top || std::ranges::find(news, top->popupType) == std::end(news)) return;
        top->Close();
    }
}

// ---- screens and places

std::string Visitor::Screen() {
    // The order matters: an error lies over a popup, and a popup over the lobby or scene. Tour
    // uses this name to recognise known screens and as a file name, so it must be stable and free
    // of slashes.
    if (PopupControl::GetTopErrorPopup()) return "Panel00_CommonError";
    if (const BasePanel* top = PopupControl::GetTopPopup()) {
        const std::string_view path = Constants::GetPanelResourcePath(top->popupType);
        // Keeps what follows the last slash, "a/b/PanelX" giving "PanelX". Without a slash, npos +
        // 1 wraps to 0 and the whole path stays.
        return path.empty() ? top->Owner().name : std::string(path.substr(path.rfind('/') + 1));
    }
    const auto* lobby = world.FindComponent<SceneLobby>();
    return lobby ? "Lobby_" + std::string(engine::EnumName(lobby->curSceneType)) : world.ActiveScene();
}

static std::string PathOf(const SceneObject& object) {
    std::string path;
    for (const SceneObject* at = &object; at; at = at->Parent()) path = path.empty() ? at->name : at->name + "/" + path;
    return path;
}

static bool IsOnScreen(Vec2 pixel) {
    return pixel.x > 0 && pixel.y > 0 && pixel.x < float(engine::Screen::width) && pixel.y < float(engine::Screen::height);
}

/// Returns null if the object is not on the screen.
static Visitor::Place* Add(std::vector<Visitor::Place>& places, const SceneObject* object, const Camera* camera) {
    // The result points into `places`, so it is valid only until the vector next grows or drops
    // that element. Callers use it at once to rename or remove the new entry.
    if (!object || !camera) return nullptr;
    const Vec2 pixel(camera->WorldToScreen(object->Position()));
    return IsOnScreen(pixel) ? &places.emplace_back(PathOf(*object), pixel) : nullptr;
}

/// Adds the lobby's 3D objects that can be tapped and have no sign in the UI.
static void AddThings(std::vector<Visitor::Place>& places, LobbySceneType part) {
    const Camera* camera = Camera::Main();
    for (auto* thing : world.FindComponents<ObjectButton>())
        if (thing->IsBare()) Add(places, &thing->Owner(), camera);
    auto* crazy = part == LobbySceneType::Crazy ? world.FindComponent<LobbyCrazyPart>() : nullptr;
    if (Visitor::Place* place = crazy ? Add(places, crazy->GetCharacterModel(), camera) : nullptr)
        place->name = "Crazy/Character";  // its own name depends on the character
    auto* map = part == LobbySceneType::Stage ? world.FindComponent<LobbyStagePart>() : nullptr;
    // Ends at the first null holder. The number comes from the holder's index and not from the
    // count of places added, so a stage keeps its number when others are off the screen: index 4
    // becomes 5.
    for (int i = 0; SceneObject* stage = map ? map->GetHolder(i) : nullptr; ++i) {
        if (Visitor::Place* place = Add(places, stage, camera)) place->name += std::to_string(i + 1);
    }
}

std::vector<Visitor::Place> Visitor::Places() {
    std::vector<Place> places;
    // Adds the object first to get its pixel, then takes it off again if a touch there would reach
    // something else.
    const auto addFree = [&](SceneObject& object) {
        const Place* place = Add(places, &object, Camera::ForUi());
        if (place && engine::TouchRouter::ObjectAt(place->pixel) != &object) places.pop_back();  // covered
    };
    for (engine::Button* button : world.FindComponents<engine::Button>()) addFree(button->Owner());
    for (engine::CheckBox* box : world.FindComponents<engine::CheckBox>()) {
        // An object that is both a button and a check box was handled by the loop above and would
        // be listed twice.
        if (!box->Owner().Get<engine::Button>()) addFree(box->Owner());
    }
    // Things in the 3D lobby come last and only without a popup, as they are not tested for being
    // covered.
    if (const auto* lobby = world.FindComponent<SceneLobby>(); lobby && PopupControl::Empty()) AddThings(places, lobby->curSceneType);
    return places;
}

std::vector<std::string> Visitor::Flaws() {
    std::vector<std::string> flaws;
    const BasePanel* top = PopupControl::GetTopPopup();
    // With a popup open, only objects inside it count; what lies behind is covered on purpose and
    // would give false flaws.
    const auto isShown = [top](const SceneObject& object) {
        const Camera* camera = Camera::ForUi();
        return camera && IsOnScreen(Vec2(camera->WorldToScreen(object.Position()))) && (!top || object.IsBelow(top->Owner()));
    };
    const auto look = [&](const SceneObject& button) {
        const SceneObject* cover = isShown(button) ? engine::TouchRouter::CoverOf(button) : nullptr;
        if (cover) flaws.push_back(PathOf(button) + " lies below " + PathOf(*cover));
    };
    for (const engine::Button* button : world.FindComponents<engine::Button>()) look(button->Owner());
    for (const engine::CheckBox* box : world.FindComponents<engine::CheckBox>()) look(box->Owner());
    for (engine::Label* label : world.FindComponents<engine::Label>()) {
        if (isShown(label->Owner()) && label->IsCut()) flaws.push_back(PathOf(label->Owner()) + " is cut: " + label->Text());
    }
    return flaws;
}

bool Visitor::IsDriving() {
    auto* game = world.FindComponent<GameModeBase>();
    return game && !game->HasEnded();
}

// ---- actions

void Visitor::Tap(Vec2 pixel) {
    // The frames between press and release let the game see a finger that is held down, and those
    // after it let the release be handled. Both events need the same finger and pixel to make a
    // tap.
    engine::Input::Add({0, engine::Touch::Pressed, pixel.x, pixel.y});
    Step(4);
    engine::Input::Add({0, engine::Touch::Released, pixel.x, pixel.y});
    Step(2);
}

bool Visitor::Press(const std::string& name) {
    const std::vector<Place> places = Places();
    // The end of the path is enough, and the first match wins, with buttons before check boxes.
    // True means that a place was tapped, not that the tap had an effect.
    const auto found = std::ranges::find_if(places, [&](const Place& place) { return place.name.ends_with(name); });
    if (found == places.end()) return false;
    Tap(found->pixel);
    return true;
}

void Visitor::Back() {
    engine::Input::Add(engine::Key::Back);
    Step(2);
}

bool Visitor::EnterLobby() {
    constexpr int LONGEST_WAY = 40;  // steps; new players are led through a dozen tutorials
    for (int step = 0; step < LONGEST_WAY; ++step) {
        WaitUntilFree();
        if (PopupControl::GetTopErrorPopup()) {
            PopupControl::PassErrorPopups();
        } else if (world.FindComponent<SceneLobby>()) {
            const BasePanel* top = PopupControl::GetTopPopup();
            if (!top) return true;
            const std::vector<Place> places = Places();
            // Tutorials and the cards of found things ignore the back key: press what they offer.
            const bool ignoresBack = top->popupType == TYPE_POPUP::lobbyTutorial || top->popupType == TYPE_POPUP::skillRewardItem;
            ignoresBack && !places.empty() ? Tap(places.front().pixel) : Back();
        } else if (world.ActiveScene() == "Title") {
            // New players in Korea have to agree to the terms first.
            for (const char* place : {"Terms/Agree/Check", "Privacy/Agree/Check", "PanelAgreement/Window/Paper/Go", "Start"}) Press(place);
            for (int frame = 0; frame < 120; ++frame) {
                G::lobbyBeginType = LobbySceneType::Home;  // signing in may reset it in any frame
                Step();
            }
        } else if (!G::ME || world.ActiveScene() == "IntroCutscene") {
            // Signing in goes on by itself. Without a player the lobby would clear the saved user and return to the title.
            Step(60);
        } else {
            SceneChanger::ChangeIntoLobby(LobbySceneType::Home);
            Step(2);
        }
    }
    return false;
}

bool Visitor::PlayRun() {
    constexpr int LONGEST = 300 * 60, LONGEST_SHOW = 5 * 60;  // frames
    int shown = 0;
    AutoPlayer player;
    for (int frame = 0; frame < LONGEST; ++frame) {
        auto* game = world.FindComponent<GameModeBase>();
        if (!game) return false;
        const BasePanel* top = PopupControl::GetTopPopup();
        // Needs IsFree, since a popup that is still opening should not be tapped yet.
        if (top && top->popupType == TYPE_POPUP::gameRollbackConfirm && IsFree()) Press("/No");  // does not pay to go on after a fall
        const bool isShown = Screen().find("Ui") == std::string::npos && Screen().find("Show") == std::string::npos;
        if (game->HasEnded() && isShown && IsFree() && !Places().empty()) {
            auto* result = dynamic_cast<PanelResultBase*>(PopupControl::GetTopPopup());
            // Ends at once if no result panel is on top, or when its animation is over. Otherwise
            // `shown` counts the passes, and the 300th ends the wait, so that a panel which wants
            // an answer cannot hold the loop until LONGEST.
            if (!result || result->IsActEnd() || ++shown == LONGEST_SHOW) return true;  // it may be waiting for an answer
            Back();                                                                     // skips animations and closes notices
        }
        player.Play();
        Step();
    }
    return false;
}

bool Visitor::Do(const std::string& step) {
    if (step == "drive") return PlayRun();
    if (step == "back") return Back(), true;
    if (step == "news") return ReadNews(), true;
    if (step == "wait") return Step(120), true;
    if (step == "skip") {
        while (WaitUntilFree() && (Press("/Skip") || Press("Notice/Paper/Foot/Yes"))) continue;
        return true;
    }
    if (step != "fall") return Press(step);
    Press("/Tap/Screen");              // starts a race
    constexpr int LONGEST = 120 * 60;  // frames
    // Both loops share this counter, so refusing the offer and waiting for the end together get
    // 7200 passes. If the run ends without the offer, the first loop stops too. Reaching the limit
    // in either loop makes the step fail.
    int frame = 0;
    while (++frame < LONGEST && IsDriving() && !Press("/No")) Step();
    while (++frame < LONGEST && IsDriving()) Step();
    return frame < LONGEST;
}

void Visitor::SavePicture(const std::string& file) {
    // Calls the world directly because Step would turn drawing off, and ReadScreen needs a drawn
    // frame.
    for (int frame = 0; frame < 3; ++frame) world.Frame(1 / 60.f);  // the first frames still update the sky's light
    engine::Renderer::ReadScreen().Save(file);
}

}  // namespace pimlo
