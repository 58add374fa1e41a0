/*
 * Builds the opponents of a race from the runs in the lobby's stage and passes race commands on to
 * them. Init() parses each run, creates the car and hands it its actions; users without a valid
 * run or a model are skipped. `ghosts` holds only the replayed cars, `userCars` the player's car
 * as well. Init() has to come first, as it fills both lists and sets the game whose lap time
 * Finished() reads.
 */
#include "modes/ghost/GhostManager.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/counting/LapManager.h"
#include "modes/ghost/CarGhost.h"
#include "net/records/runs/DRaceLobby.h"
#include "world/track/TrackManager.h"

namespace pimlo {

using engine::SceneObject;

DESCRIBE(GhostManager) {}

/// Returns a layer other than the player's: unlike the player's car, ghosts also stand on the layer "CarGhost", whose colliders stay where
/// road has fallen.
static int LayerOf(int ghost) {
    constexpr int layers = 8;
    // Layers are numbered from 1 and shared from the ninth ghost on: indexes 0 and 8 both give
    // "CarGhost1".
    return engine::Layers::Find(engine::Format("CarGhost{0}", ghost % layers + 1));
}

void GhostManager::Init(GameModeBase& game) {
    ctlGame = &game;
    // Without a player's car this is a replay, and `userCars` then holds ghosts only.
    const bool isReplay = !game.ctlCar;
    if (!isReplay) userCars.emplace_back(game.ctlCar.Get());
    const auto& users = G::LOBBY_RAC->stage->ghostUsers;
    for (int i = 0; i < int(users.size()); ++i) {
        const std::shared_ptr<DUserGhost>& user = users[std::size_t(i)];
        std::vector<GhostHistory> run = GhostHistory::ReadRun(user->ghostData);
        if (run.empty() && !user->ghostData.empty()) engine::Log::Warn("Nobody could have driven the run of {}: it stays away", user->uid);
        if (run.empty()) continue;
        const std::string model = PrefabUtil::GetCarModel(user->carMid, TYPE_CP_MODEL::ghost);
        SceneObject* car = ResourceAssetService::CreateGameObject(nullptr, model, AssetBundleSettings::GetCarBundleName(user->carMid));
        if (!car) continue;
        // `i` counts users, not created ghosts, so a skipped user leaves a gap in the places and
        // names.
        const engine::Vec3 place = game.mgrTrack->GetStartPosition(i, isReplay);
        car->name = engine::Format("Ghost{0}", i + 1);
        car->SetLayerOfAll(LayerOf(i));
        CarGhost& ghost = *car->Get<CarGhost>();
        ghost.Init(game, *game.mgrTrack->StartSignTransform(), user);
        car->SetPosition(place);
        // The run isn't empty here, so the data has a first record, and ReadRun() has made sure
        // that it is the start.
        ghost.SetHistory(std::move(run), user->ghostData.front());
        ghosts.emplace_back(&ghost);
        userCars.emplace_back(&ghost);
    }
    dataLoaded = true;
}

void GhostManager::CreateRoadPathManager(const std::string& roadPath) {
    for (const auto& car : userCars) car->CreateRoadPathManager(roadPath);
}
void GhostManager::StartRace(const std::string& roadPath, TYPE_GAME_MODE gameMode) {
    for (const auto& ghost : ghosts) ghost->StartRace(roadPath, gameMode);
}
void GhostManager::ShowAllGhost() {
    for (const auto& ghost : ghosts) ghost->Show();
}

void GhostManager::HideAllGhost() {
    for (const auto& ghost : ghosts) ghost->Hide();
}

void GhostManager::DestroyAllGhost() {
    for (const auto& ghost : ghosts) {
        if (ghost) ghost->Destroy();
    }
}

bool GhostManager::IsLoaded() const {
    // all_of() is true for an empty list, so dataLoaded is needed to tell "not filled yet" from
    // "no opponents".
    return dataLoaded && std::ranges::all_of(ghosts, [](const auto& ghost) { return ghost->isLoaded; });
}

/// Compares the recorded times, so that the result doesn't depend on which ghosts have already been updated in this frame.
int GhostManager::Finished() const {
    // A run that ends at 42.5 counts as soon as the lap time reaches 42.5.
    return int(std::ranges::count_if(ghosts, [this](const auto& ghost) { return ghost->EndTime() <= ctlGame->mgrLap->time; }));
}

}  // namespace pimlo
