/*
 * Reads and builds a stage, then moves a point along its road at constant speed and keeps the
 * camera aimed at it. Until the builder delivers the road path, `way` is empty and the point rests
 * at the origin.
 */
#include "world/track/TrackView.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "world/track/builders/BuilderNormalTrack.h"
#include "world/track/builders/BuilderUtil.h"

namespace pimlo {

DESCRIBE(TrackView) { FIELDS(stage, eye, distance, speed); }

void TrackView::Start() {
    std::string map = engine::Files::ReadShipped("stage/" + std::to_string(stage)).value_or("");
    Owner().Add<BuilderNormalTrack>().Build(BuilderUtil::ParseMapData(map), map, [self = engine::Ref(this)](const std::string& roadPath) {
        if (self) self->way = ReadRoadPath(roadPath);
    });
}

void TrackView::Update() {
    const float step = speed * engine::world.deltaTime;
    if (next < way.size()) {
        // MoveTowards() stops exactly on the target, which makes the comparison with == reliable.
        // At most one path point is reached per frame.
        place = engine::MoveTowards(place, way[next].position, step);
        if (place == way[next].position) next++;
    }
    eye->SetPosition(place - eye->Forward() * distance);
}

}  // namespace pimlo
