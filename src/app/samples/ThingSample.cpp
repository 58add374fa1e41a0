/*
 * Fills a sample scene that pairs each ObjectButton in the world with the UI button of the same
 * name and, when its callback runs, plays a colour change and adds 250 coins.
 */
#include "app/samples/ThingSample.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/ui/Button.h"
#include "ui/colours/ModelColourChangers.h"
#include "ui/objects/ObjectButton.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

using engine::world;

DESCRIBE(ThingSample) { FIELDS(coins); }

void ThingSample::InitScene() {
    sceneType = TYPE_SCENE::Lobby;
    BaseScene::InitScene();
    coins->Init(0);
    for (ObjectButton* thing : world.FindComponents<ObjectButton>()) {
        // The names must match: a thing called "Box" gets the button at "UI Root/Signs/Box".
        auto* sign = world.Find("UI Root/Signs/" + thing->Owner().name)->Get<engine::Button>();
        thing->Init(sign, *engine::Camera::Main(), [this, thing] {
            thing->Owner().Get<WhiteColorChanger>()->Play(0.4f);
            coins->Plus(250);
        });
        thing->SetActive(true);
    }
}

}  // namespace pimlo
