/*
 * Turns a movie file into a scene object: the text in the file names a template, which is
 * instantiated, watched until its clip is over and then destroyed.
 */
#include "ui/views/Film.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "engine/motion/Animation.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace pimlo {

using engine::Animation;
using engine::Template;
using engine::Until;

static Template* FindFilm(const MovieInfo& film) {
    if (film.embeded) StreamingAssetService::impl->ReadBytes(film.filename, false);  // copies it to the persistent storage
    std::string name = PersistentAssetService::impl->ReadText(film.filename).value_or("");
    // Strips blanks and line ends from the end. In a text of nothing else, the search yields npos,
    // and npos + 1 is 0, so the whole text is erased and no film is found.
    name.erase(name.find_last_not_of(" \n") + 1);
    return name.empty() ? nullptr : engine::Resources::Load<Template>("Films/" + name);
}

// The info is taken by value, since the routine runs on over many frames.
engine::Routine PlayFilm(MovieInfo info, bool endsAtTouch) {
    Template* found = FindFilm(info);
    if (!found) co_return;
    engine::Ref<engine::SceneObject> film = &found->Instantiate();
    film->SetPosition({3000, 0, 0});  // far away, so that its camera does not see the current scene
    engine::Ref<Animation> clip = film->GetBelow<Animation>();
    // A film without a clip, or one destroyed from outside, ends the wait too.
    co_await Until([&] { return !clip || !clip->IsPlaying() || (endsAtTouch && engine::Input::IsTouched()); });
    if (film) engine::world.Destroy(*film);
}

}  // namespace pimlo
