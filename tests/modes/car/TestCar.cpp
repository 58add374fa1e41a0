/*
 * Sets up a small world around one real car and steps it at a fixed rate. The constructor puts the
 * game's global state back to known values, registers a counter for events, and creates the game
 * object and an empty track. Tests then add roads, slopes and walls below that track and call
 * Start, which hands the track to its manager, creates the car and starts the race. From there
 * Frame and Drive advance the world, and Heard tells how often an event came. The destructor takes
 * the global state down again.
 */
#include "modes/car/TestCar.h"
#include "core/G.h"
#include "core/Game.h"
#include "core/constants/Constants.h"
#include "core/events/EventDispatcher.h"
#include "core/time/CTSDeltaTimer.h"
#include "core/time/CTSTween.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"
#include "hazards/signs/gates/SignGates.h"
#include "modes/GameModeBase.h"
#include "modes/car/CarActor.h"
#include "modes/car/IdentityQuery.h"
#include "modes/counting/ScoreManager.h"
#include "modes/motion/ParamControl.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DGameResult.h"
#include "world/effects/GameFX.h"
#include "world/stage/StageSetting.h"
#include "world/track/TrackManager.h"

using namespace pimlo;
using engine::SceneObject;
using engine::Vec3;
using engine::world;

/// Counts the game's events by type.
struct TestCar::Ears : engine::Object {
    template <class E>
    void Hear(E& e) {
        ++counts[e.type];
    }
    template <class E>
    void Listen(std::initializer_list<PimloEventType> types) {
        // The event class must be the one that its types are sent with, which is why the
        // constructor calls this once per class.
        for (PimloEventType type : types) G::ED->AddEventListener<E>(type, engine::Callback<E&>(this, &Ears::Hear<E>));
    }
    // A type that is missing from the constructor's lists is never counted, so Heard returns 0 for
    // it whatever happens. Add a new type there before testing for it.
    std::map<PimloEventType, int> counts;
};

TestCar::TestCar() {
    using enum PimloEventType;
    world.Clear();
    // Has to exist before the ears listen, since they register with it.
    G::ED = std::make_unique<EventDispatcher>();
    ears = std::make_unique<Ears>();
    ears->Listen<EGameEvent>(
        {GAME_OVER, GAME_OVER_FX, BATTERY_REVIVE, BATTERY_REVIVE_SHOW, REVIVE, LAP_END, CAR_INIT, ENERGY_EMPTY, PLAY_ANI_SOUND_OBSTACLE});
    ears->Listen<EActionEvent>({TURN, TURN_NOT_FIRST, COMBO, COMBO_FAIL, PAUSE_END, TELEPORT_START, TELEPORT_END, CHECK_POINT});
    ears->Listen<EJumpEvent>({JUMP});
    ears->Listen<EFeverEvent>({FEVER_START, FEVER_END});
    ears->Listen<EHitObstacleEvent>({IGNORE_OBSTACLE, HIT_OBSTACLE, EXPLOSION_OBSTACLE, CRASH_OBSTACLE, PRESS_OBSTACLE});
    ears->Listen<EBatteryEvent>({BATTERY_CHARGE, BATTERY_DAMAGE, ENERGY_ONE_REMAIN});
    ears->Listen<EHitItemEvent>({COIN, BIG_COIN, SCORE, BIG_SCORE, BATTERY, FIELD_ITEM, PICKABLE});
    ears->Listen<EParamEvent>({PARAM_START, PARAM_END, END_SCORE2x, END_MAGNET, END_GIANT});

    rule.hasActor = true;
    // Points into this fixture, so the destructor must clear it before the rule is gone.
    Game::gameRule = &rule;
    // Globals outlive a test, so each of them is set again here. A test that wants other values
    // sets them between this constructor and Start.
    Game::heart = 6;
    Game::carInfo = Game::petInfo = nullptr;
    Game::useBooster1 = Game::useBooster2 = Game::useBooster3 = false;
    Game::fieldItems.clear();
    Game::scores.clear();
    Game::result = std::make_shared<DGameResult>();
    Game::timeScale = 1;
    Game::isPaused = false;
    Game::isReady = false;
    Game::triggeredSign = Game::lastTriggeredSign = nullptr;

    CTSDeltaTimer::Init();
    CTSTween::instance().Init();
    IdentityQuery::instance().Init();
    game = &world.Create("_GamePlayCore").Add<GameModeBase>();
    game->mgrScore = std::make_unique<ScoreManager>(*game);
    game->ctlFx = engine::Resources::Load<engine::Template>("Game/_GamePlayFX")->Instantiate().Get<GameFX>();
    track = &world.Create("_Track");
    track->Add<StageSetting>();
    // Road and Slope look this child up by its name.
    world.Create("_Road", track);
}

TestCar::~TestCar() {
    // The world goes first, while the dispatcher and the rule can still be reached by what is
    // being destroyed.
    world.Clear();
    G::ED = nullptr;
    Game::gameRule = nullptr;
    Game::timeScale = 1;
    Game::isReady = Game::isPaused = false;
}

// The heading is an index into ROTATIONS, not an angle, and must be one of its valid positions.
// The collider is left to the caller.
static SceneObject& Block(SceneObject& parent, const char* name, Vec3 at, int heading) {
    SceneObject& block = world.Create(name, &parent);
    block.SetLayer(engine::Layers::Find("RoadAndCollider"));
    block.Place(at, Constants::ROTATIONS[std::size_t(heading)]);
    return block;
}

SceneObject& TestCar::Road(Vec3 first, int heading, int blocks) {
    SceneObject& road = Block(*track->Child("_Road"), "P_Road_01", first, heading);
    road.tag = "road";
    auto& box = road.Add<engine::BoxCollider>();
    // One box serves for all blocks. With 12 of them its centre is at z = -5.5, so it reaches from
    // 0.5 to -11.5 and the first block lies around the given point. Half a unit thick and centred
    // at -0.25, it has its surface at height 0.
    box.SetCentre({0, -0.25f, 0.5f - float(blocks) / 2});
    box.SetSize({1, 0.5f, float(blocks)});
    return road;
}

SceneObject& TestCar::Slope(Vec3 lowerEnd, int heading, int grade) {
    const float rise = float(grade) / 4;
    // The name has room for one digit, so a grade must stay below 10.
    SceneObject& slope = Block(*track->Child("_Road"), ("P_Road_SlopeA_0" + std::to_string(grade)).c_str(), lowerEnd, heading);
    auto& ramp = slope.Add<engine::RampCollider>();
    // For grade 2 the rise is 0.5: the box is 1 high and centred at 0, reaching from -0.5 to 0.5.
    // Its underside is thus level with that of a road, and the drop brings the lower edge down to
    // height 0, where the road meets it.
    ramp.SetCentre({0, rise / 2 - 0.25f, 0});
    ramp.SetSize({1, rise + 0.5f, 1});
    ramp.SetDrop(rise);
    return slope;
}

SceneObject& TestCar::Wall(Vec3 at) {
    SceneObject& wall = Block(*track, "wall", at, 0);
    wall.Add<engine::BoxCollider>().SetSize({1, 3, 1});
    return wall;
}

void TestCar::Start(int heading) {
    SceneObject& start = world.Create("start", track);
    start.Place(gate, Constants::ROTATIONS[std::size_t(heading)]);
    start.Add<SignStart>();
    game->mgrTrack = std::make_unique<TrackManager>(*game);
    // Needs the road and the start sign below the track, so both are in place by now.
    game->mgrTrack->Init(*track);

    car = ResourceAssetService::CreateGameObject("carkit/car1/PU_GA_Car001")->Get<CarActor>();
    game->ctlCar = car;
    car->Init(*game, start, std::make_shared<DUserMe>());
    // Borrowed from the car. Another Start makes it point to the new car's values.
    param = car->ctlParam.get();
    game->isStageLoaded = true;
    Game::isReady = true;
    car->StartRace("", TYPE_GAME_MODE::adventure);
}

void TestCar::Frame(int count) {
    while (count-- > 0) world.Frame(1 / 60.f);
}

// The half rounds to the nearest frame. Without it a product just below a whole number would lose
// a frame.
void TestCar::Drive(float seconds) { Frame(int(seconds * 60 + 0.5f)); }
int TestCar::Heard(PimloEventType type) const { return ears->counts.contains(type) ? ears->counts.at(type) : 0; }
