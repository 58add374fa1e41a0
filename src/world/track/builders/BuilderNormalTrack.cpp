/*
 * Builds a track from map records in two steps. Build() creates the colliders, the moving holders
 * and the static objects at once; BuildRest() waits one frame, adds the objects on holders and
 * ends in FinishBuild(), which creates what refers to other objects and calls the callback with
 * the road path. The lists between these steps hold string views into `records`, so that vector
 * must not change until FinishBuild() is done. The UidMap connects the steps by finding objects
 * through their ids.
 */
#include "world/track/builders/BuilderNormalTrack.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "engine/template/Describe.h"
#include "hazards/items/ItemBase.h"
#include "hazards/signs/NpcSigns.h"
#include "modes/GameModeBase.h"
#include "net/records/runs/DMap.h"
#include "world/maps/MapDataLoader.h"
#include "world/maps/MapFaults.h"
#include "world/stage/DecoControl.h"
#include "world/track/builders/BuilderUtil.h"
#include "world/track/builders/UidMap.h"

using engine::Frames;

namespace pimlo {

DESCRIBE(BuilderNormalTrack) {}

// Defined here and not in the header, because the unique_ptr needs the complete UidMap type to
// delete it.
BuilderNormalTrack::BuilderNormalTrack() = default;
BuilderNormalTrack::~BuilderNormalTrack() = default;

void BuilderNormalTrack::LoadMapData(std::shared_ptr<DMap> map, OnLoaded onComplete) {
    MapDataLoader::LoadStageMap(*map, [onComplete, self = engine::Ref(this)](std::optional<std::string> text) {
        if (!self) return;  // the scene has been left
        if (text && !text->empty()) return onComplete(BuilderUtil::ParseMapData(*text), *text);
        Upstairs::impl->ToggleMiniLoading(false);
        SceneChanger::ChangeToTitle();
    });
}

void BuilderNormalTrack::Build(std::vector<std::string> all, std::string map, OnBuilt onComplete) {
    MapFaults::Begin();
    onCompleteBuild = std::move(onComplete);
    records = std::move(all);
    text = std::move(map);
    // Must happen before any views are taken, as resizing can move the strings. Missing headers
    // become empty records, so records[0] and records[1] can be read below.
    records.resize(std::max<std::size_t>(records.size(), 2));  // the two header records may be missing in a damaged map
    constexpr std::size_t mostRecords = 30000;                 // about six times the largest track
    if (records.size() > mostRecords) {
        // Reported before the cut, while the record still exists. With 30005 records, number 30000
        // is named and the last five are dropped; exactly 30000 records all stay.
        MapFaults::Tell(records[mostRecords], "the map is too large: this record and all behind it");
        records.resize(mostRecords);
    }
    transformRevKeys = std::make_unique<UidMap>();
    // Views from an earlier build would point into strings that have just been replaced.
    delayedDataList.clear(), bossDataList.clear(), onHolders.clear(), shadowDataList.clear();

    engine::SceneObject& track = BuilderUtil::CreateTrack(records[0]);
    BuilderUtil::CreateBg(records[1], track);
    for (std::size_t i = 2; i < records.size(); i++) {
        if (BuilderUtil::IsCollider(records[i])) BuilderUtil::CreateCollider(records[i], track);
    }
    // Has to run before the records are split below, because the split looks in the UidMap to tell
    // which records belong to a moving holder.
    for (std::size_t i = 1; i < records.size(); i++) {
        if (BuilderUtil::IsMovingHolder(records[i])) BuilderUtil::CreateMovingHolder(records[i], track, transformRevKeys.get(), true);
    }
    Records others, still;
    BuilderUtil::SplitShadowData(records, others, shadowDataList);
    // `still` can be local because it is used up at once, while onHolders is a member because it
    // has to last until the next frame.
    BuilderUtil::SplitDataBetweenNoMovingAndMoving(others, *transformRevKeys, still, onHolders);
    CreateMapObjects(still, track);
    StartRoutine(BuildRest(&track));
}

// Holds the track by reference object, since it may be destroyed during the wait. The build then
// ends without calling onComplete.
engine::Routine BuilderNormalTrack::BuildRest(engine::Ref<engine::SceneObject> track) {
    co_await Frames{1};
    if (!track) co_return;
    CreateMapObjects(onHolders, *track);
    FinishBuild(*track);
}

// The order matters: signs, bosses and shadows come after all ordinary objects so that they can
// find them by id, and the items set up their shadows only when the shadow records have been
// built.
void BuilderNormalTrack::FinishBuild(engine::SceneObject& track) {
    for (std::string_view record : delayedDataList) {
        (BuilderUtil::IsNpcSign(record) ? BuilderUtil::CreateDelayedNpcSign : BuilderUtil::CreateDelayedSign)(record, track,
                                                                                                              transformRevKeys.get());
    }
    for (std::string_view record : bossDataList) BuilderUtil::CreateBoss(record, track, transformRevKeys.get());
    for (std::string_view record : shadowDataList) BuilderUtil::CreateShadow(record, track, transformRevKeys.get());
    for (const engine::Ref<ItemBase>& item : items) {
        // An item may be null, because the results of the creators are stored without a test and
        // an item can also disappear during the wait.
        if (item) item->InitShadows();
    }
    items.clear();
    MapFaults::End();
    std::string roadPath = BuilderUtil::GetRoadPath(text);
    // A map without a road path still completes: only this step is left out, and the callback gets
    // an empty string.
    if (!roadPath.empty()) BuilderUtil::CreateRoadPath(roadPath, track, GameModeBase::OfScene());
    onCompleteBuild(std::move(roadPath));
}

// Runs twice per build, first for static records and then for those on holders, so delayed signs
// and bosses from both passes gather in the same lists. The first matching test decides, and a
// record that matches none is skipped.
void BuilderNormalTrack::CreateMapObjects(const Records& of, engine::SceneObject& track) {
    using Builder = BuilderUtil;
    UidMap* const uids = transformRevKeys.get();
    for (std::string_view record : of) {
        if (Builder::IsRoad(record)) {
            Builder::CreateRoad(record, track, uids);
        } else if (Builder::IsSlope(record)) {
            Builder::CreateSlope(record, track, uids);
        } else if (Builder::IsMap(record)) {
            Builder::CreateMap(record, track, uids);
        } else if (Builder::IsMoving(record)) {
            Builder::CreateMoving(record, track, uids);
        } else if (Builder::IsDeco(record)) {
            if (engine::SceneObject* deco = Builder::CreateDeco(record, track, uids)) DecoControl::instance().Add(*deco);
        } else if (Builder::IsCoin(record)) {
            items.push_back(Builder::CreateCoin(record, track, uids));
        } else if (Builder::IsScore(record)) {
            items.push_back(Builder::CreateScore(record, track, uids));
        } else if (Builder::IsBattery(record)) {
            items.push_back(Builder::CreateBattery(record, track, uids));
        } else if (Builder::IsFieldItem(record)) {
            items.push_back(Builder::CreateFieldItem(record, track, uids));
        } else if (Builder::IsGimmick(record)) {
            Builder::CreateGimmick(record, track, uids);
        } else if (Builder::IsObstacle(record)) {
            Builder::CreateObstacle(record, track, uids);
        } else if (Builder::IsBoss(record)) {
            bossDataList.push_back(record);
        } else if (Builder::IsNpcSign(record)) {
            // An NPC sign is known to need the delay before it is created.
            if (Builder::IsDelayedNpcSign(record))
                delayedDataList.push_back(record);
            else
                Builder::CreateNpcSign(record, track, uids);
        } else if (Builder::IsSign(record)) {
            // Here the creator itself decides: a false result means that the sign has to wait for
            // other objects, and FinishBuild() creates it.
            if (!Builder::CreateSign(record, track, uids)) delayedDataList.push_back(record);
        }
    }
}

}  // namespace pimlo
