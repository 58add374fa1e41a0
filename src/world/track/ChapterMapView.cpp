/*
 * Builds the map of one chapter by adding a BuilderChapterMap to its own object, and hangs the
 * finished map below that object.
 */
#include "world/track/ChapterMapView.h"
#include "core/constants/Constants.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "net/records/runs/DMap.h"
#include "world/track/builders/BuilderChapterMap.h"

namespace pimlo {

DESCRIBE(ChapterMapView) { FIELDS(chapter); }

void ChapterMapView::Start() {
    engine::Files::CreateFolder(Constants::MAP_PATH);  // normally done at the start of the game
    // The callback holds a Ref instead of a bare pointer and tests it, as the view may be gone
    // when the map is ready.
    Owner().Add<BuilderChapterMap>().Init({std::to_string(chapter), "", ""}, [self = engine::Ref(this)](engine::SceneObject& map) {
        if (self) map.SetParent(&self->Owner(), engine::Placing::KeepLocal);
    });
}

}  // namespace pimlo
