/*
 * Turns the road path text into points, and the points into trigger objects on the track.
 * CreateRoadPath() parses with the same ReadRoadPath() that RoadPathChecker uses, so a damaged
 * point is missing from both and the index of a trigger matches the index in the checker's list.
 */
#include "world/track/RoadPath.h"
#include <fmt/format.h>
#include "core/constants/Constants.h"
#include "data/resources/PrefabUtil.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Split.h"
#include "world/maps/MapFaults.h"
#include "world/maps/RecordReader.h"
#include "world/track/SignRoadPathTrigger.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

std::vector<RoadPathPoint> ReadRoadPath(std::string_view roadPath) {
    std::vector<RoadPathPoint> points;
    if (roadPath.empty()) return points;
    for (std::string_view text : engine::Split(roadPath, "@")) {
        RecordReader in(engine::Trimmed(text));
        RoadPathPoint point{in.Position(0), in.IntAt(1)};
        // Callers use the heading as an index into Constants::ROTATIONS without a further check,
        // so other values must not get through.
        if (point.heading < 0 || point.heading > 3) in.Fail("there are only four headings");
        if (in.Fault().empty()) {
            points.push_back(point);
        } else {
            MapFaults::Tell(text, in.Fault());
        }
    }
    return points;
}

std::vector<SignRoadPathTrigger*> BuilderUtil::CreateRoadPath(Text roadPath, SceneObject& track, GameModeBase* game) {
    std::vector<SignRoadPathTrigger*> triggers;
    const std::string path = PrefabUtil::GetStagePrefabPath("P_Sign_98_RoadPathTrigger");
    int number = 0;
    for (const RoadPathPoint& point : ReadRoadPath(roadPath)) {
        const engine::Vec3 angles = engine::ToEuler(Constants::ROTATIONS[std::size_t(point.heading)]);
        // Names count from 1 and indices from 0: "_RP_001" is the trigger of point 0.
        SceneObject* object = CreateBlock(fmt::format("_RP_{:03}", ++number), track, path, point.position, angles);
        auto* trigger = object ? object->Get<SignRoadPathTrigger>() : nullptr;
        // Stopping here, rather than skipping the point, keeps triggers[i] the trigger of point i.
        if (!trigger) break;
        trigger->Init(game, number - 1);
        triggers.push_back(trigger);
    }
    return triggers;
}

}  // namespace pimlo
