#pragma once
#include <array>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
#include "engine/math/Math.h"

namespace engine {
class Pattern;
}

namespace pimlo {

enum class TYPE_GHOST_ACTION;
enum class TYPE_POPUP;

/// Template and behaviour of one panel type.
struct PanelKind {
    enum Trait {
        screen = 1,     // covers the whole screen; the panels below are hidden meanwhile
        ownShade = 2,   // gets no standard dark background
        silent = 4,     // plays no standard sounds when it opens and closes
        noBackKey = 8,  // the back key does not close it
        hud = 16,       // HUD of a run: the back key leaves the run
    };
    std::string_view path;  // template
    int traits = 0;
};

/// Constants of the whole game. Map texts, recorded runs and the game server depend on these tables.
class Constants {
public:
    using Texts = std::unordered_map<std::string_view, std::string_view>;

    /// Creates the folders below.
    static void Init();

    // ---- folders for downloaded files
    static constexpr const char* RES_PATH = "res";        // downloads, named by the MD5 of their address
    static constexpr const char* NOTICE_PATH = "notice";  // pictures of notices
    static constexpr const char* MAP_PATH = "map";        // lobby maps, by id
    static constexpr const char* STAGE_PATH = "stage";    // game tracks, by id

    // ---- set by the service status check
    static inline int DB_VERSION = 0;
    static inline std::string DB_URL;
    static inline int L10N_VERSION = 0;
    static inline std::string L10N_URL;
    static inline std::string L10N_ZIP_URL;
    static inline std::string APP_URL;  // the store page

    // ---- time limits in seconds
    static constexpr float TIME_LIMIT_SCENE_TO_TITLE = 600;  // in the background, before the game returns to the title
    static constexpr float TIME_LIMIT_GAME_TO_TITLE = 300;   // the same during a run
    static constexpr int TIME_LIMIT_UPDATE_USER_INFO = 600;  // age at which a friend's record is requested again

    // ---- the world
    static const unsigned LAYER_FLOOR;                   // layer mask of what cars drive on
    static const std::array<engine::Quat, 4> ROTATIONS;  // by heading, like DIRECTIONS; see VectorExtensions.h
    static constexpr std::array<engine::Vec3, 4> DIRECTIONS{{{0, 0, -1}, {-1, 0, 0}, {0, 0, 1}, {1, 0, 0}}};
    static constexpr engine::Vec3 VEC_UP_0d05{0, 0.05f, 0}, VEC_UP_0d1{0, 0.1f, 0}, VEC_UP_0d2{0, 0.2f, 0}, VEC_UP_0d5{0, 0.5f, 0},
        VEC_UP_1d0{0, 1, 0};

    static constexpr const char* SHADER_GRAY_ALPHA = "KIVA7/MobileGrayAlpha";
    static constexpr const char* SHADER_GRAY_SCALE_VERT = "KIVA7/MobileGrayscaleVert";
    static constexpr const char* SHADER_WHITE = "KIVA7/MobileWhite";
    static constexpr const char* SHADER_UNLIT_ALPHA = "KIVA7/Unlit Alpha";

    // ---- prepared texts of numbers that the HUD shows often, to avoid allocations during a run
    static const std::unordered_map<int, std::string> INT_STRING;         // "0".."100", then hundreds to "2000"
    static const std::unordered_map<int, std::string> SCORE_PLUS_STRING;  // "+100".."+50000"

    // ---- map texts
    /// First character of a map record, by kind.
    struct STAGE_OBJ {
        static constexpr char STAGE = '0', BG = '1', MAP_LOC = '2', CONTAINER = '3', MAP = 'a', ROAD = 'b', SLOPE = 'c', MOVING = 'd',
                              DECO = 'e', COIN = 'f', SCORE = 'g', BATTERY = 'h', BOSS = 'i', OBSTACLE = 'j', OBSTACLE_SIGN = 'l',
                              SIGN = 'm', DYNAMIC_SHADOW = 'n', COLLIDER = 'o', FIELD_ITEM = 'p', GIMMICK = 'q', MOVING_HOLDER = 'z';
    };
    /// Flags for the faces front, right, back, left and top of a block: key "a" means "01010".
    static const std::unordered_map<std::string_view, std::string> BLOCK_KEY_TO_FACE;
    /// Template names by the short keys that map texts use.
    static const Texts PREFAB_KEY_TO_NAME;

    // ---- names of assets that belong to a numbered kit; the first group is the number
    static const engine::Pattern REGEX_AREA_KIT, REGEX_WORLD_KIT, REGEX_GAME_KIT, REGEX_CAR_KIT, REGEX_PET_KIT;
    static const engine::Pattern REGEX_GROUND_PREFAB;

    // ---- panels
    static const std::unordered_map<TYPE_POPUP, PanelKind> PANELS;
    static bool Is(TYPE_POPUP type, PanelKind::Trait trait);
    /// Template path of a panel: the one of the build target if it has its own, else that in PANELS; empty if there is neither.
    static std::string_view GetPanelResourcePath(TYPE_POPUP type);

    // ---- game server commands and their file names. Those in SYS_API_KEYS are tried once, without asking the player to retry
    static const Texts API;
    static const std::vector<std::string_view> SYS_API_KEYS;

    // ---- recorded runs
    static const std::unordered_map<std::string_view, TYPE_GHOST_ACTION> GHOST_KEY_TO_ACTION;
    static const std::unordered_map<TYPE_GHOST_ACTION, std::string_view> GHOST_ACTION_TO_KEY;
};

/// Ids of the maps that are shipped with the game.
struct EmbededMapIds {
    static constexpr std::array LOBBY_MAP_IDS{1, 40000};
    static constexpr std::array STAGE_MAP_IDS{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 49001, 49002, 49003, 49004};
};

}  // namespace pimlo
