#include "startup/services/AdFilm.h"
#include <algorithm>
#include <utility>
#include "data/resources/ResourceAssetService.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/UiRoot.h"
#include "ui/PopupControl.h"
#include "ui/PopupDepthControl.h"

namespace pimlo {

DESCRIBE(AdFilm) {
    FIELDS(seconds, bar);
    OPERATIONS(OnClick_Close);
}

void AdFilm::Play(OnWatched onEnd) {
    constexpr float FRONT_Z = -22'000;
    constexpr int DEPTH = 12'500;  // in front of the loading popup for ads
    engine::SceneObject* root = PopupControl::FindRootUI();
    const auto* film = root ? ResourceAssetService::Load<engine::Template>("Films/Advert") : nullptr;
    if (!film) return onEnd(false);
    engine::SceneObject& shown = engine::UiRoot::AddChild(*root, *film);
    shown.SetLocalPosition({0, 0, FRONT_Z});
    PopupDepthControl::SetDepths(shown, DEPTH);
    shown.Get<AdFilm>()->onWatched = std::move(onEnd);
}

void AdFilm::Update() {
    if (!onWatched) return engine::world.Destroy(Owner());  // in the same frame as the loading popup behind it
    passed += engine::world.realDeltaTime;                  // real time, because the game may be paused behind it
    bar->SetValue(std::min(1.f, passed / seconds));
    if (isClosed || passed >= seconds) std::exchange(onWatched, {})(!isClosed);
}

}  // namespace pimlo
