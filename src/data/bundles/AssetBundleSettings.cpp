/*
 * Decides which bundles a name, a scene or a download check refers to. Kit names are matched
 * against patterns and become a folder plus number, while scenes are matched as flags against the
 * settings' masks. GetBundles() combines the settings with the player's bundles and, in adventure,
 * with the chapter's kits.
 */
#include "data/bundles/AssetBundleSettings.h"
#include <algorithm>
#include "core/G.h"
#include "core/constants/Constants.h"
#include "core/singletons/LRUCache.h"
#include "data/tables/TableStage.h"
#include "engine/template/Describe.h"
#include "engine/text/Numbers.h"
#include "engine/text/Pattern.h"

namespace pimlo {

DESCRIBE_RECORD(BundleSetting) { FIELDS(bundleName, download, scenes); }

DESCRIBE_RECORD(AssetBundleSettings) { FIELDS(bundleSettings); }

namespace {

struct Kit {
    const engine::Pattern& names;  // the first group is the kit's number
    const char* folder;
};

// The first matching pattern wins, so the order of the kits matters. The result is empty if none
// matches.
std::string FindKit(std::initializer_list<Kit> kits, const std::string& name) {
    for (const Kit& kit : kits) {
        // A first group of "12" with the folder "areakit/area" gives "areakit/area12". A group
        // that cannot be parsed counts as 0.
        if (const auto match = kit.names.Find(name)) return kit.folder + std::to_string(engine::ParseInt((*match)[1]).value_or(0));
    }
    return "";
}

int FlagOf(TYPE_SCENE scene) {
    switch (scene) {
        case TYPE_SCENE::Splash:
            return BundleScene::Splash;
        case TYPE_SCENE::Intro:
            return BundleScene::Intro;
        case TYPE_SCENE::Tutorial:
            return BundleScene::Tutorial;
        case TYPE_SCENE::Title:
            return BundleScene::Title;
        case TYPE_SCENE::GameAdventure:
            return BundleScene::GameAdventure;
        case TYPE_SCENE::GameRace:
            return BundleScene::GameRace;
        case TYPE_SCENE::GameCrazy:
            return BundleScene::GameCrazy;
        // Scenes without a flag of their own are treated as the lobby.
        default:
            return BundleScene::Lobby;
    }
}

}  // namespace

std::string AssetBundleSettings::GetBundleName(const std::string& name) {
    // Shared by all calls, so the patterns run only for names not in the cache. Empty results for
    // names that match nothing are stored as well.
    static LRUCache<std::string, std::string> bundleNameCache(150);
    if (bundleNameCache.Has(name)) return *bundleNameCache.Get(name);
    return bundleNameCache.Add(name, FindKit({{Constants::REGEX_AREA_KIT, "areakit/area"},
                                              {Constants::REGEX_WORLD_KIT, "worldkit/world"},
                                              {Constants::REGEX_GAME_KIT, "gamekit/game"}},
                                             name));
}

std::string AssetBundleSettings::GetUnitBundleName(const std::string& name) {
    return FindKit({{Constants::REGEX_CAR_KIT, "carkit/car"}, {Constants::REGEX_PET_KIT, "petkit/pet"}}, name);
}

bool AssetBundleSettings::IsDownloadNeeded(const std::string& name) const {
    const auto setting = std::ranges::find(bundleSettings, name, &BundleSetting::bundleName);
    // A bundle without a setting is not downloaded in advance.
    return setting != bundleSettings.end() && setting->download;
}

std::vector<std::string> AssetBundleSettings::GetBundles(TYPE_SCENE scene) const {
    const int flag = FlagOf(scene);
    std::vector<std::string> names;
    for (const BundleSetting& setting : bundleSettings) {
        if (BundleSceneUtil::Has(setting.scenes, flag)) names.push_back(setting.bundleName);
    }
    // Splash, Intro and Title are left out: they get no player bundles.
    const int playersScenes =
        BundleScene::Tutorial | BundleScene::Lobby | BundleScene::GameAdventure | BundleScene::GameRace | BundleScene::GameCrazy;
    if (BundleSceneUtil::Has(playersScenes, flag)) std::ranges::copy(GetPlayerBundles(), std::back_inserter(names));

    // The table is only asked for a chapter once one is chosen.
    if (scene == TYPE_SCENE::GameAdventure && G::chapterId > 0) {
        const int bundle = TableStage::instance().GetChapterInfo(G::chapterId).bundle;
        // A bundle of 0 means that the chapter uses its own number. Chapter 7 gets "areakit/area7"
        // with bundle 0, but "areakit/area3" with bundle 3.
        const std::string number = std::to_string(bundle == 0 ? G::chapterId : bundle);
        for (const char* kit : {"areakit/area", "worldkit/world", "gamekit/game"}) names.push_back(kit + number);
    }
    // Nothing removes duplicates, so a name that is both in the settings and added above appears
    // twice.
    return names;
}

}  // namespace pimlo
