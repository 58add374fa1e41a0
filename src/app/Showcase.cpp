/*
 * Empties the world and builds a new one around a single template or picture. Open() loads scenes
 * directly and tries other templates in turn as a popup listed in Constants::PANELS, as another
 * BasePanel, as loose UI and finally as a model. Both kinds of game panels are created by
 * PopupControl on top of OpenGameScreen(), while loose UI and pictures need only OpenScreen(). A
 * model gets a plinth and a camera of its own, and a Turntable if no angle is fixed.
 */
#include "app/Showcase.h"
#include <algorithm>
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/constants/TYPE_POPUP.h"
#include "core/scenes/BaseScene.h"
#include "core/services/Upstairs.h"
#include "core/time/CTSDeltaTimer.h"
#include "engine/audio/AudioSource.h"
#include "engine/draw/Camera.h"
#include "engine/draw/pictures/Photo.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/text/Random.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UiPanel.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/Widget.h"
#include "engine/ui/touch/TouchRouter.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"
#include "ui/notices/CommonErrorPanel.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

using engine::Camera;
using engine::Photo;
using engine::Resources;
using engine::SceneObject;
using engine::Template;
using engine::Vec3;
using engine::world;

DESCRIBE(Turntable) { FIELDS(speed); }

void Turntable::Update() {
    // Pauses while held, so that its own rotation does not add to the dragging. At 30 degrees a
    // second a full turn takes 12 seconds.
    if (!isHeld) Owner().Turn({0, speed * world.deltaTime, 0});
}

// Dragging across the whole screen is one full turn: 320 of 1280 pixels turn the object by 90
// degrees, whatever the window's size.
void Turntable::OnDrag(engine::Vec2 pixels) { Owner().Turn({0, -pixels.x * 360 / float(engine::Screen::width), 0}); }

bool Showcase::Open(const std::string& path, const float* angle) {
    world.Clear();
    if (path.starts_with("Scenes/")) {
        if (G::ME) Upstairs::impl->ConnectDatabase([] {});  // as for panels, below
        if (!world.LoadScene(path.substr(7))) return false;
        world.Frame(0);  // scenes are loaded between frames
        return true;
    }
    // The world has already been cleared, so it stays empty if the path is wrong.
    const auto* wanted = Resources::Load<Template>(path);
    if (!wanted) return false;

    CTSDeltaTimer::Init();
    Game::isReady = true;  // effects and animations stand still while no game is running

    if (OpenPopup(path)) return true;
    // Inactive until it has its final parent: components look for it when they awake.
    SceneObject& wings = world.Create("Wings");
    wings.SetActive(false);
    // This copy shows which components the template has. Loose UI and models go on using it; a
    // BasePanel is thrown away again, because PopupControl creates its own from the path.
    SceneObject& shown = wanted->Instantiate(&wings);
    if (shown.Get<BasePanel>()) {
        // Removed at once, before the game screen is built, so that the trial copy does not exist
        // beside the real panel.
        world.DestroyNow(wings);
        Upstairs::impl->ConnectDatabase([] {});
        OpenGameScreen();
        BasePanel& panel = *PopupControl::CreatePopup(TYPE_POPUP::none, path, true);
        for (auto* view : panel.Owner().GetAllBelow<Base3DView>(true)) view->CreateModel(1);
        panel.ShowSample();
        return true;
    }
    // A single widget or UI panel anywhere below is enough to treat the whole template as UI.
    const bool isPanel = shown.GetBelow<engine::Widget>(true) || shown.GetBelow<engine::UiPanel>(true);
    isPanel ? OpenPanel(shown) : OpenModel(shown, angle);
    // By now the shown object has moved to its final parent. Destroyed any earlier, its old parent
    // would take it along.
    world.Destroy(wings);
    if (auto* sound = shown.Get<engine::AudioSource>()) sound->Play();
    return true;
}

/// Opens a panel of the game through PopupControl, with sample content. Returns false if the path is none of these.
bool Showcase::OpenPopup(const std::string& path) {
    auto kind = std::ranges::find(Constants::PANELS, path, [](const auto& entry) { return entry.second.path; });
    if (kind == Constants::PANELS.end()) return false;
    Upstairs::impl->ConnectDatabase([] {});  // SignIn() has left its scene, which has closed the tables
    OpenGameScreen();
    // Gives the lobby's data a stage if it has none yet; an existing one is kept.
    if (G::LOBBY_ADV && !G::LOBBY_ADV->stage) G::LOBBY_ADV->InitStage(G::stageId);
    using enum TYPE_POPUP;
    // Kinds for which PopupControl has a function of its own come first. The rest share
    // OpenPopup() and fill themselves with sample content.
    switch (kind->first) {
        case commonBlockTransparent:
            PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
            break;
        case commonBlockBlack:
            PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::black);
            break;
        case commonError:
            PopupControl::OpenErrorPopup()->ShowSample();
            break;
        case commonLoading:
            G::curPlayingAdvStage = engine::Random::Between(1, 17);  // selects the tip
            PopupControl::OpenLoadingPopup();
            break;
        case commonLoadingMini:
            PopupControl::ToggleMiniLoadingPopup(true);
            break;
        case commonLoadingAd:
            PopupControl::ToggleAdLoadingPopup(true);
            break;
        case commonNoticeMessage:
            PopupControl::ShowGameNotification("Lili sent you a key!", 2);
            break;
        case commonSocialMessage:
            PopupControl::ShowSocialNotification(8, 2);
            break;
        default:
            PopupControl::OpenPopup(kind->first)->ShowSample();
    }
    return true;
}

void Showcase::OpenGameScreen() {
    OpenScreen();
    auto& scene = world.Create("Scene").Add<BaseScene>();  // for events, sounds and the back key
    // Set before InitScene(), which therefore already runs as the lobby.
    scene.sceneType = TYPE_SCENE::Lobby;
    scene.InitScene();
}

void Showcase::OpenPicture(engine::Picture picture) {
    world.Clear();
    // Resources receives the texture and the widget only a pointer to it, so the picture outlives
    // this function.
    auto& texture = Resources::Add("Stage", std::make_unique<engine::Texture>(std::move(picture)));
    OpenScreen().Add<engine::TextureWidget>().SetTexture(&texture);
}

void Showcase::OpenPanel(SceneObject& shown) { shown.SetParent(&OpenScreen(), engine::Placing::KeepLocal); }

/// Creates a UI root with a camera. Returns an object that fills the screen.
SceneObject& Showcase::OpenScreen() {
    SceneObject& root = world.Create("UI Root");
    root.Add<engine::UiRoot>();
    SceneObject& eye = world.Create("Camera", &root);
    Camera& camera = eye.Add<Camera>();
    camera.orthographic = true;
    camera.orthographicSize = 1;  // the root makes the screen two units high
    camera.clear = Camera::Clear::Plain;
    camera.background = {0.55f, 0.78f, 0.92f};
    camera.far = 200;
    // With a far distance of 200, the view reaches to z = 100, so content somewhat in front of or
    // behind the root at 0 is visible.
    eye.SetPosition({0, 0, -100});
    SceneObject& ground = world.Create("Ground", &root);
    ground.Add<engine::UiPanel>();
    // Comes after the camera and the ground have been created, as it reaches only objects that
    // exist already.
    root.SetLayerOfAll(engine::Layers::Find("UI"));
    return ground;
}

void Showcase::OpenModel(SceneObject& shown, const float* angle) {
    SceneObject& table = world.Create("Turntable");
    shown.SetParent(&table, engine::Placing::KeepLocal);
    // Measured before the plinth is added, which would otherwise count as part of the model.
    const engine::Bounds box = engine::BoundsBelow(shown);
    if (const auto* plinth = Resources::Load<Template>("models/Plinth")) {
        // The model turns around the table's axis, so its farthest side from there counts, not
        // half its width. From -0.5 to 0.2 across gives 0.5 * 1.2 = 0.6. Tiny models get at least
        // 0.36.
        const float radius = std::max({-box.low.x, box.high.x, -box.low.z, box.high.z, 0.3f}) * 1.2f;
        // A model that reaches down to -0.5 puts the plinth at -0.58; one that ends at -0.02
        // leaves it at 0.
        const float top = box.low.y < -0.05f ? box.low.y - 0.08f : 0;  // below things that hover
        plinth->Instantiate({0, top, 0}, engine::noRotation, &table).SetLocalScale({radius, 1, radius});
    }
    if (!angle) {
        table.Add<Turntable>();
        engine::TouchRouter::SetReceiver(&table);
    }
    Photo photo{.width = engine::Screen::width, .height = engine::Screen::height};
    // A fixed angle changes where the camera stands; the model is not turned.
    if (angle) photo.yaw = *angle;
    SceneObject& eye = world.Create("Camera");
    eye.tag = "MainCamera";
    // Measures again, now with the plinth, so that both fit into the picture.
    photo.Aim(eye.Add<Camera>(), engine::BoundsBelow(table));
}

}  // namespace pimlo
