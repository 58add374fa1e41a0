/*
 * Checks the constant tables and name patterns against known rows and expected sizes, so an
 * accidental change shows up as a wrong count or value. The tests only read static data and share
 * no state, so their order doesn't matter. The sizes are literals: whoever adds or removes a row
 * must change the number here as well.
 */
#include <gtest/gtest.h>
#include <set>
#include "core/constants/Constants.h"
#include "core/constants/TYPE_GHOST_ACTION.h"
#include "core/constants/TYPE_POPUP.h"
#include "engine/text/Pattern.h"

using namespace pimlo;

TEST(Constants, EveryMapObjectHasOneKeyAndOneName) {
    const auto& names = Constants::PREFAB_KEY_TO_NAME;
    EXPECT_EQ(names.size(), 1681);
    // The set drops equal names, so reaching the map's own count proves that no two keys share a
    // name.
    std::set<std::string_view> different;
    for (auto& [key, name] : names) different.insert(name);
    EXPECT_EQ(different.size(), 1681);

    struct Case {
        const char *key, *name;
    };
    for (Case object : {Case{"3", "P_a01_barrel"}, Case{"a", "P_a01_hay01"}, Case{"A", "P_a02_house_02"}, Case{"Z", "P_a03_parasol"},
                        Case{"0", "P_a03_staute"}, Case{"11", "P_a03_streetlamp"}, Case{"GF", "P_a12_Boss_C15"}}) {
        EXPECT_EQ(names.at(object.key), object.name);
    }
    // Keys have gaps, even next to valid ones: "0", "3" and "11" exist, but "1", "2" and "10"
    // don't.
    for (const char* none : {"1", "2", "10", "", "abc"}) EXPECT_FALSE(names.contains(none)) << none;
}

TEST(Constants, KitsAreFoundByTheNamesOfTheirObjects) {
    struct Case {
        const char* name;
        const engine::Pattern& kit;
        const char* number;  // null if the name doesn't match
    };
    using C = Constants;
    for (const Case& object : {Case{"p_a01_barrel", C::REGEX_AREA_KIT, "01"}, Case{"P_a00_Magma_Top", C::REGEX_AREA_KIT, nullptr},
                               Case{"P_Road_01", C::REGEX_WORLD_KIT, nullptr}, Case{"P_Road_01_C07", C::REGEX_WORLD_KIT, "07"},
                               Case{"PO_Boss_Big_C01", C::REGEX_GAME_KIT, "01"}, Case{"PU_GA_Car012", C::REGEX_CAR_KIT, "012"},
                               Case{"PU_UL_Pet3", C::REGEX_PET_KIT, "3"}, Case{"P_Road_01_C07", C::REGEX_GROUND_PREFAB, ""},
                               Case{"P_SolidA01", C::REGEX_GROUND_PREFAB, nullptr}}) {
        auto match = object.kit.Find(object.name);
        ASSERT_EQ(match.has_value(), object.number != nullptr) << object.name;
        if (!match) continue;
        // Group 1 is compared as text, so "012" keeps its leading zero. A ground prefab can match
        // with an empty group, which differs from not matching at all.
        EXPECT_EQ((*match)[1], object.number);
    }
}

TEST(Constants, EveryPanelHasItsTemplate) {
    // Walks the members of the enum itself, so a new popup type is checked without a change here.
    for (engine::EnumMembers members(EnumText(TYPE_POPUP{})); members.Next();) {
        const auto kind = TYPE_POPUP(members.value);
        const bool isLesson = kind == TYPE_POPUP::lobbyTutorial || kind == TYPE_POPUP::gameTutorial;  // each has a template of its own
        if (kind == TYPE_POPUP::none || isLesson) continue;
        EXPECT_TRUE(Constants::PANELS.contains(kind)) << members.name << " needs a row in Panels.cpp";
    }
    EXPECT_EQ(Constants::PANELS.at(TYPE_POPUP::setting).path, "Scene/Panels/Lobby/PanelSetting");
}

TEST(Constants, TablesAreWhole) {
    EXPECT_EQ(Constants::API.at("BATTREY_CHECK"), "battery_check.php");

    EXPECT_EQ(Constants::GHOST_KEY_TO_ACTION.size(), 24);
    EXPECT_EQ(Constants::GHOST_ACTION_TO_KEY.size(), 24);
    EXPECT_EQ(Constants::GHOST_KEY_TO_ACTION.at("i"), TYPE_GHOST_ACTION::actJumpP);
    EXPECT_EQ(Constants::GHOST_ACTION_TO_KEY.at(TYPE_GHOST_ACTION(8)), "e");
    EXPECT_EQ(int(TYPE_GHOST_ACTION::hitObsEnvStayExit), 24);

    EXPECT_EQ(Constants::BLOCK_KEY_TO_FACE.size(), 32);
    EXPECT_EQ(Constants::BLOCK_KEY_TO_FACE.at("f"), "01111");
    EXPECT_EQ(Constants::INT_STRING.size(), 120);
    EXPECT_EQ(Constants::SCORE_PLUS_STRING.size(), 116);
    EXPECT_EQ(Constants::SCORE_PLUS_STRING.at(2500), "+2500");
    // Not every score has a ready text, so look with contains() before using at().
    EXPECT_FALSE(Constants::SCORE_PLUS_STRING.contains(2600));
    for (int i = 0; i < 4; ++i) {
        // Rotation i must turn direction 0 into direction i, because both arrays share one heading
        // index. The tolerance absorbs float rounding in the product.
        EXPECT_LT(glm::distance(Constants::ROTATIONS[i] * Constants::DIRECTIONS[0], Constants::DIRECTIONS[i]), 1e-6f);
    }
}
