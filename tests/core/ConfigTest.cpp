/*
 * Checks the settings built into the game and the ways in which a build may replace them. The
 * first test reads the shared configuration; the second uses a configuration of its own for
 * panels, then changes the shared one for servers and has to restore it.
 */
#include <gtest/gtest.h>
#include "core/config/CDSettings.h"
#include "core/config/ServiceSettings.h"

using namespace pimlo;

namespace {

struct Config : testing::Test {};

}  // namespace

TEST_F(Config, TheBuildHasAllThatTheGameAsksFor) {
    BuildTargetSpecificConfig& config = CDSettings::config();
    EXPECT_EQ(config.scenes.ToList().size(), 12);
    // A configured scene is reduced to its name, and a bare name passes through unchanged.
    EXPECT_EQ(SceneInfo::GetSceneName(config.scenes.gameLoading), "GameLoading");
    EXPECT_EQ(SceneInfo::GetSceneName("Lobby"), "Lobby");
    using enum TYPE_GAME_MODE;
    for (TYPE_GAME_MODE mode : {tutorial, adventure, adventureBoss, crazy, race, raceReplay}) {
        const GameRuleItemInfo* rule = CDSettings::GetGameRule(mode);
        ASSERT_TRUE(rule);
        EXPECT_EQ(rule->mode, mode);
        EXPECT_EQ(rule->hasActor, mode != raceReplay);
        EXPECT_GT(rule->coinPoolSize, 0);
    }
    EXPECT_FALSE(CDSettings::GetGameRule(mArenaPractice));
    EXPECT_EQ(ServiceSettings::instance().requestKey.size(), 16);
    EXPECT_EQ(ServiceSettings::instance().textKey.size(), 32);
}

TEST_F(Config, ABuildMayHavePanelsAndServersOfItsOwn) {
    BuildTargetSpecificConfig config;
    config.panels = {{TYPE_POPUP::notice, "Kiva7/Resources/Scene/Popup/PanelNotice.prefab"}};
    // Init() prepares the lookup, in which the path loses all up to "Resources/" and the ".prefab"
    // at its end.
    config.Init();
    EXPECT_EQ(config.GetSpecificPanel(TYPE_POPUP::notice), "Scene/Popup/PanelNotice");
    EXPECT_FALSE(config.HasSpecificPanel(TYPE_POPUP::setting));

    EXPECT_EQ(CDSettings::server().name, "live");
    // The live server is found by its name, although it's second in the list; before, with no list
    // set here, "live" was the answer too.
    CDSettings::config().servers = {{.name = "test"}, {.name = "live", .zqvFaq = "own"}};
    EXPECT_EQ(CDSettings::server().zqvFaq, "own");
    EXPECT_TRUE(CDSettings::isLiveServer());
    // The configuration is shared, so these servers would otherwise remain for later tests.
    CDSettings::config().servers.clear();
}
