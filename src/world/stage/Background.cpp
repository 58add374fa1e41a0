/*
 * Creates the background from the template that PrefabUtil chooses for its name, and replaces it
 * when a change of picture quality leads to another template.
 */
#include "world/stage/Background.h"
#include <utility>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "data/resources/PrefabUtil.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

DESCRIBE(Background) {}

void Background::Init(std::string bgName, engine::Vec3 pos) {
    name = std::move(bgName), position = pos;
    if (G::ED) G::ED->AddEventListener(PimloEventType::CHANGE_GAME_QUALITY, this, &Background::OnChangeGameQuality);
    Show();
}

void Background::Show() {
    path = PrefabUtil::GetGameBg(name);
    shown = BuilderUtil::CreateBlock("", Owner(), path, position, engine::zero3);
}

void Background::OnChangeGameQuality(EUIEvent&) {
    // Compares paths, not qualities, so a change between two qualities that share a template keeps
    // the existing object.
    if (PrefabUtil::GetGameBg(name) == path) return;
    if (shown) engine::world.Destroy(*shown);
    Show();
}

}  // namespace pimlo
