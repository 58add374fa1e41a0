/*
 * Builds each shipped track in turn and makes a test failure of whatever the engine logs meanwhile
 * that is not mere information. The loop also collects the song of each track, to compare them
 * with the song templates that exist. The log hook and the folders are global, so the test puts
 * both back at its end.
 */
#include <gtest/gtest.h>
#include <filesystem>
#include <set>
#include "Places.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "world/stage/StageSetting.h"
#include "world/track/builders/BuilderNormalTrack.h"
#include "world/track/builders/BuilderUtil.h"

using engine::Files;
using engine::world;

/// The shipped tracks refer to templates and their parts by name, which the build doesn't check. Each song for runs must be used by a
/// track.
TEST(Stages, EverythingThatTheyNameExists) {
    const std::string written = Files::WritableFolder(), shipped = Files::ShippedFolder();
    Files::Open(testing::TempDir(), BuildFolder() + "/content");
    engine::Log::SetHook([](std::string_view text, std::string_view, engine::Log::Kind kind) {
        if (kind != engine::Log::Kind::Info) ADD_FAILURE() << text;
    });
    int count = 0;
    std::set<std::string> songs;
    for (const auto& file : std::filesystem::directory_iterator(BuildFolder() + "/content/stage")) {
        const std::string map = Files::ReadShipped("stage/" + file.path().filename().string()).value();
        if (!map.starts_with("0|")) continue;  // goals.json is no track
        SCOPED_TRACE(file.path().filename());
        bool isBuilt = false;
        world.Create("builder").Add<pimlo::BuilderNormalTrack>().Build(pimlo::BuilderUtil::ParseMapData(map), map,
                                                                       [&](const std::string&) { isBuilt = true; });
        // The build takes more than one frame, so isBuilt is only checked after three.
        for (int i = 0; i < 3; i++) world.Frame(0.02f);
        EXPECT_TRUE(isBuilt);
        // Taken before Clear(), which removes the setting together with its track.
        songs.insert("Sound/BGM/" + world.FindComponent<pimlo::StageSetting>()->bgmName);
        count++;
        world.Clear();
    }
    EXPECT_GE(count, 10);
    for (const std::string& path : engine::Template::Paths()) {
        // Only songs whose path starts with BGM_Game must belong to a track.
        EXPECT_TRUE(!path.starts_with("Sound/BGM/BGM_Game") || songs.contains(path)) << path;
    }
    engine::Log::SetHook(nullptr);
    Files::Open(written, shipped);
}
