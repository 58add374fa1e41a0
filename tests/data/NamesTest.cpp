/*
 * Checks the rules that turn names, numbers and kinds into resource paths and bundle names.
 * PrefabUtil makes the path, and AssetBundleSettings derives from it the bundle to load, or an
 * empty text when there is none. Some names also depend on the saved quality, so that test opens
 * fresh files first.
 */
#include <gmock/gmock.h>
#include "core/G.h"
#include "data/GameFiles.h"
#include "data/bundles/AssetBundleSettings.h"
#include "data/resources/PrefabUtil.h"
#include "data/storage/UserStorage.h"

using namespace pimlo;

TEST(Names, MapObjectsLieWhereTheirPrefixSays) {
    // Name, path and bundle. The ending "_C07" leads to world 7 and the name serves as the path,
    // whereas "C17" without an underscore is part of a plain name. Likewise "a01" means the bundle
    // of area 1, but "a00" lies in the common folder and has no bundle.
    const std::tuple<const char*, const char*, const char*> places[] = {
        {"PI_Coin_Big", "GameKit/Items/PI_Coin_Big", ""},
        {"PO_T1_001_Cone", "GameKit/Obstacle/PO_T1_001_Cone", ""},
        {"P_Road_Moving_01", "WorldKit/RoadMoving/P_Road_Moving_01", ""},
        {"P_Road_01", "WorldKit/Road/P_Road_01", ""},
        {"P_Road_01_C07", "P_Road_01_C07", "worldkit/world7"},
        {"P_a01_barrel", "P_a01_barrel", "areakit/area1"},
        {"P_a00_Magma_Top", "AreaKit/Common/P_a00_Magma_Top", ""},
        {"PO_T6_Wolf_C12", "PO_T6_Wolf_C12", "gamekit/game12"},
        {"P_BlockC17", "WorldKit/BlockC/P_BlockC17", ""},
        {"nonsense", "", ""},
    };
    for (const auto& [name, path, folder] : places) {
        // Asks twice, so that an answer kept from the first call has to be right as well.
        for (int twice = 0; twice < 2; twice++) {
            EXPECT_EQ(PrefabUtil::GetStagePrefabPath(name), path);
            EXPECT_EQ(AssetBundleSettings::GetBundleName(PrefabUtil::GetStagePrefabPath(name)), folder) << name;
        }
    }
    EXPECT_EQ(AssetBundleSettings::GetUnitBundleName("PU_GA_Car012"), "carkit/car12");
    EXPECT_EQ(AssetBundleSettings::GetUnitBundleName("PU_UP_Pet003"), "petkit/pet3");
}

TEST(Names, TheLowestQualityHasThingsOfItsOwn) {
    GameFiles files;
    EXPECT_EQ(PrefabUtil::GetWeatherEffect(TYPE_WEATHER::rain), "GameKit/Weather/PWS_Q1_Rain");
    // Both marks in the name change, not just the first.
    EXPECT_EQ(PrefabUtil::SetQuality("A_Q2_B_Q2_C"), "A_Q1_B_Q1_C");
    UserStorage::Setting::gameQuality = UserStorage::QUALITY_VERY_LOW;
    EXPECT_EQ(PrefabUtil::GetWeatherEffect(TYPE_WEATHER::rain), "GameKit/Weather/PWS_Q2_Rain");
    EXPECT_EQ(PrefabUtil::GetWeatherEffect(TYPE_WEATHER::none), "");
}

TEST(Names, ModelsPicturesAndItemsByNumberAndKind) {
    EXPECT_EQ(PrefabUtil::GetCarModel(12, TYPE_CP_MODEL::actor), "PU_GA_Car012");
    EXPECT_EQ(PrefabUtil::GetPetModel(3, TYPE_CP_MODEL::ghost), "PU_GG_Pet003");
    // Kinds just below and just above the valid range give an empty name.
    EXPECT_EQ(PrefabUtil::GetCarModel(12, TYPE_CP_MODEL{-1}), "");
    EXPECT_EQ(PrefabUtil::GetCarModel(12, TYPE_CP_MODEL{4}), "");
    EXPECT_EQ(PrefabUtil::GetCarImg(7), "car0007");
    EXPECT_EQ(PrefabUtil::GetTutorialArrow(TYPE_TUTORIAL_ARROW::press), "GameKit/Tutorial/P_TArrow_Press");
    EXPECT_EQ(PrefabUtil::GetTutorialArrow(TYPE_TUTORIAL_ARROW::none), "");
    EXPECT_EQ(PrefabUtil::GetFieldItem(TYPE_ITEM::startBoost), "");
    // A number without a shadow of its own gets the same one as 0.
    EXPECT_EQ(PrefabUtil::GetItemShadowBig(5), PrefabUtil::GetItemShadowBig(0));
    // There are two pictures for this item, and either is a right answer.
    EXPECT_THAT(PrefabUtil::GetFieldItem(TYPE_ITEM::scoreBig),
                testing::AnyOf("GameKit/Items/PI_Score_Big01", "GameKit/Items/PI_Score_Big02"));
}
