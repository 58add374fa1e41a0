/*
 * Loads a lobby map, splits it into records and creates their objects in a routine that pauses
 * between batches. Moving holders are created before everything else, and all creators share one
 * UidMap through which records can refer to earlier objects. The callback gets the finished track
 * at the end of a frame, unless the track was destroyed in the meantime.
 */
#include "world/track/builders/BuilderChapterMap.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/records/runs/DMap.h"
#include "world/maps/MapDataLoader.h"
#include "world/maps/MapFaults.h"
#include "world/track/builders/BuilderUtil.h"
#include "world/track/builders/UidMap.h"

using engine::FrameEnd, engine::Frames;

namespace pimlo {

DESCRIBE(BuilderChapterMap) {}

void BuilderChapterMap::Init(const DMap& map, OnBuilt onComplete) {
    onCompleteBuild = std::move(onComplete);
    MapDataLoader::LoadLobbyMap(map, [self = engine::Ref(this)](std::optional<std::string> text) {
        // Loading may finish after this component is gone, and then the result is dropped.
        if (!self) return;
        if (text && !text->empty()) return void(self->StartRoutine(self->Build(BuilderUtil::ParseMapData(*text))));
        Upstairs::impl->ToggleMiniLoading(false);
        SceneChanger::ChangeToTitle();
    });
}

/// Returns false if the record is of a kind that lobby maps don't use.
static bool CreateObject(std::string_view record, engine::SceneObject& track, UidMap& uids) {
    using Create = void (*)(std::string_view, engine::SceneObject&, UidMap*);
    // The first matching test wins. CreateDeco is wrapped in a lambda that drops its result, so
    // that it fits the common function type.
    const Create create = BuilderUtil::IsRoad(record)     ? BuilderUtil::CreateRoad
                          : BuilderUtil::IsSlope(record)  ? BuilderUtil::CreateSlope
                          : BuilderUtil::IsMap(record)    ? BuilderUtil::CreateMap
                          : BuilderUtil::IsMoving(record) ? BuilderUtil::CreateMoving
                          : BuilderUtil::IsDeco(record)   ? [](auto... of) { BuilderUtil::CreateDeco(of...); }
                          : BuilderUtil::IsMapLoc(record) ? BuilderUtil::CreateMapLoc
                                                          : Create(nullptr);
    if (create) create(record, track, &uids);
    return create;
}

// Takes the records by value, because the routine goes on after the caller's strings are gone.
engine::Routine BuilderChapterMap::Build(std::vector<std::string> records) {
    MapFaults::Begin();
    UidMap uids;
    engine::SceneObject& root = engine::world.Create("_Track");  // always a new one: two maps may be built at the same time
    const engine::Ref<engine::SceneObject> track = &root;
    int count = 0;
    // True after 29, 59, 89 and so on objects, which is when the routine waits for the next frame.
    auto isFrameFull = [&] { return count % createCountPerUpdate == createCountPerUpdate - 1; };
    // All holders are created without a pause, so that none is missing when the other records are
    // built.
    for (std::size_t i = 1; i < records.size(); i++) {
        if (!BuilderUtil::IsMovingHolder(records[i])) continue;
        BuilderUtil::CreateMovingHolder(records[i], root, &uids, false);
        count++;
    }
    if (isFrameFull()) co_await Frames{1};
    // The track is tested again in each round, since it may have been destroyed during a pause.
    for (std::size_t i = 1; i < records.size() && track; i++) {
        if (!CreateObject(records[i], *track, uids)) continue;
        count++;
        if (isFrameFull()) co_await Frames{1};
    }
    MapFaults::End();
    co_await FrameEnd{};
    if (track) onCompleteBuild(*track);
}

}  // namespace pimlo
