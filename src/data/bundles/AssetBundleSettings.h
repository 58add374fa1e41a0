#pragma once
#include <string>
#include <vector>
#include "core/GameTypes.h"
#include "core/singletons/SingletonSO.h"

namespace pimlo {

/// Scenes that need a bundle, as flags.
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
    bool download = false;  // with the common ones, at the start
    int scenes = 0;
};

/// Knows the kits that assets come in. A kit's name is the folder of its assets, and the bundle that may bring them.
class AssetBundleSettings : public SingletonSO<AssetBundleSettings> {
    struct Description;

public:
    /// Of a map's object: "P_Road_01_C07" lies in "worldkit/world7". "" for what belongs to no numbered kit.
    static std::string GetBundleName(const std::string& name);
    /// Of a character's or pet's model: "PU_GA_Car012" lies in "carkit/car12".
    static std::string GetUnitBundleName(const std::string& name);
    static std::string GetCarBundleName(int mid) { return "carkit/car" + std::to_string(mid); }
    static std::string GetPetBundleName(int mid) { return "petkit/pet" + std::to_string(mid); }

    bool IsDownloadNeeded(const std::string& name) const;
    std::vector<std::string> GetBundles(TYPE_SCENE scene) const;

    /// Those of the player's character and pet. The room that knows the player fills it in.
    static inline std::vector<std::string> (*GetPlayerBundles)() = [] { return std::vector<std::string>(); };

private:
    std::vector<BundleSetting> bundleSettings;
};

}  // namespace pimlo
