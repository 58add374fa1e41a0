#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// Flags for the scenes that need a bundle.
struct BundleScene {
    enum : int { Splash = 1, Intro = 2, Title = 4, Lobby = 8, Tutorial = 16, GameAdventure = 32, GameRace = 64, GameCrazy = 128 };
};

struct BundleSceneUtil {
    static bool Has(int a, int b) { return (a & b) == b; }
    static int Set(int a, int b) { return a | b; }
    static int Unset(int a, int b) { return a & ~b; }
    static int Toogle(int a, int b) { return a ^ b; }
};

struct BundleSetting {
    struct Description;
    std::string bundleName;
    bool download = false;  // one of the common bundles, see AssetBundleManager::DownloadCommonBundles()
    int scenes = 0;         // BundleScene flags
};

/// Finds the kit that an asset belongs to. A kit's name is the folder of its assets, and that of the bundle that may contain them.
class AssetBundleSettings : public SingletonSO<AssetBundleSettings> {
    struct Description;

public:
    /// Kit of a map object: "P_Road_01_C07" is in "worldkit/world7". Empty for objects that belong to no numbered kit.
    static std::string GetBundleName(const std::string& name);
    /// Kit of a character or pet model: "PU_GA_Car012" is in "carkit/car12".
    static std::string GetUnitBundleName(const std::string& name);
    static std::string GetCarBundleName(int mid) { return "carkit/car" + std::to_string(mid); }
    static std::string GetPetBundleName(int mid) { return "petkit/pet" + std::to_string(mid); }

    bool IsDownloadNeeded(const std::string& name) const;
    std::vector<std::string> GetBundles(TYPE_SCENE scene) const;

    /// Returns the bundles of the player's character and pet. Set by app/House.cpp.
    static inline std::vector<std::string> (*GetPlayerBundles)() = [] { return std::vector<std::string>(); };

private:
    std::vector<BundleSetting> bundleSettings;
};

}  // namespace pimlo
