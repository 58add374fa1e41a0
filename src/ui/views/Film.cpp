#include "ui/views/Film.h"
#include "data/files/PersistentAssetService.h"
#include "engine/motion/Animation.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace pimlo {

using engine::Animation;
using engine::Template;
using engine::Until;

static Template* FindFilm(const std::string& file) {
    std::string name = PersistentAssetService::impl->ReadText(file).value_or("");
    name.erase(name.find_last_not_of(" \n") + 1);
    return name.empty() ? nullptr : engine::Resources::Load<Template>("Films/" + name);
}

engine::Routine PlayFilm(std::string file) {
    Template* found = FindFilm(file);
    if (!found) co_return;
    engine::Ref<engine::SceneObject> film = &found->Instantiate();
    engine::Ref<Animation> clip = film->GetBelow<Animation>();
    co_await Until([&] { return !clip || !clip->IsPlaying() || engine::Input::IsTouched(); });
    if (film) engine::world.Destroy(*film);
}

}  // namespace pimlo
