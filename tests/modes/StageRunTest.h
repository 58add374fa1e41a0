#pragma once
#include <gtest/gtest.h>
#include <unistd.h>
#include <filesystem>
#include <functional>
#include "../Allocations.h"
#include "../EnumNames.h"
#include "../Places.h"
#include "../Services.h"
#include "app/House.h"
#include "app/autoplay/AutoPlayer.h"
#include "core/G.h"
#include "core/Game.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"
#include "ingame_ui/tutorial/InGameTutorialControl.h"
#include "modes/GameModeBase.h"
#include "modes/counting/LapManager.h"
#include "net/records/people/DUserMe.h"
#include "results/PanelResultBase.h"

namespace pimlo {

using engine::world;

/// Plays whole runs of the shipped stages, with a scripted player who only looks ahead and taps.
struct StageRunTest : testing::Test {
    StageRunTest() {
        engine::Files::Open(folder, BuildFolder() + "/content");
        StartOnAGoodDay();
        House::Open();
        Game::result = nullptr;
        Game::scores.clear();
        Game::carInfo = Game::petInfo = nullptr;  // the defaults, not those of the previous test
        Game::useBooster1 = Game::useBooster2 = Game::useBooster3 = false;
        G::mapDataList.clear();
        G::ME = std::make_shared<DUserMe>();
        G::ME->finalClearedStageId = 99;  // has cleared everything, so there are no tutorials
    }
    ~StageRunTest() override {
        world.Clear();
        G::ME = nullptr;
        G::mapDataList.clear();
        Game::isReady = Game::isPaused = false;
        ResetServices();
        std::filesystem::remove_all(folder);
    }
    bool Run(int stage, bool taps) {
        G::stageId = stage;
        return Run("GameAdventure", taps);
    }
    /// Runs a track in the scene that the game uses for it.
    bool RunTrack(int track) {
        G::stageId = track;
        const bool hasBoss = track < 1000 && track % 10 == 0;
        return Run(track > 50000 ? "GameRace" : track > 49000 ? "GameCrazy" : hasBoss ? "GameAdventureBoss" : "GameAdventure", true);
    }
    /// Plays until the result is shown, with the scripted player if `taps`. False if `stops` has ended it before, or after four minutes of
    /// game time.
    bool Run(const char* scene, bool taps, const std::function<bool()>& stops = {}) {
        if (scene) world.LoadScene(scene);
        for (int frame = 0; frame < 240 * 60; frame++) {
            if (taps) player.Play();
            const std::size_t before = Allocations();
            world.Frame(1 / 60.f);
            const std::size_t asked = Allocations() - before;
            const auto* mode = Mode();
            const bool isUnderWay = mode && mode->isStarted && !mode->HasEnded() && !InGameTutorialControl::IsOpen();
            if (isUnderWay && mode->mgrLap->time > 2) allocations += asked;
            engine::WebRequest::PollToEnd();
            if (watch) watch();
            if (world.FindComponent<PanelResultBase>()) return true;
            if (stops && stops()) return false;
        }
        return false;
    }
    const std::string folder = testing::TempDir() + "stage-run-" + std::to_string(getpid());
    static GameModeBase* Mode() { return world.FindComponent<GameModeBase>(); }

    AutoPlayer player;
    std::size_t allocations = 0;  // during runs, from two seconds after the start
    std::function<void()> watch;  // called after every frame
};

}  // namespace pimlo
