/*
 * Picks a movie, fetches it if necessary, plays it and moves on to the next scene. Awake() calls
 * LoadMovieInfo(), where each derived scene passes its configured movies to PlayMovie(); the
 * routine of the same name does the waiting and ends in OnEndMovie(), which chooses the next
 * scene. The members filename and embeded carry the choice from one to the other.
 */
#include "startup/scenes/SceneMovieBase.h"
#include "core/G.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/AnalyticService.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "engine/platform/Application.h"
#include "engine/template/Describe.h"
#include "engine/web/WebRequest.h"
#include "ui/views/Film.h"

namespace pimlo {

using engine::Seconds;
using engine::Until;
using engine::WebRequest;

DESCRIBE(SceneMovieBase) {}
DESCRIBE(SceneIntroMovie) {}
DESCRIBE(SceneIntroCutscene) {}

void SceneMovieBase::Awake() {
    engine::Application::SetScreenSleep(engine::Application::NEVER_SLEEP);
    sceneType = TYPE_SCENE::Intro;
    InitScene();
    // Comes last, because with a disabled movie it changes the scene before it returns.
    LoadMovieInfo();
}

void SceneMovieBase::PlayMovie(const MovieInfo& own, const MovieInfo& usual, bool isDisabled) {
    const MovieInfo chosen = MovieInfo::Choose(own, usual);
    filename = chosen.filename;
    embeded = chosen.embeded;
    if (isDisabled) return OnEndMovie();
    StartRoutine(PlayMovie());
}

engine::Routine SceneMovieBase::PlayMovie() {
    // An embedded movie is part of the build, so it is neither looked for nor downloaded.
    bool isHere = embeded || StreamingAssetService::impl->IsExists(filename);
    // The host is unknown until the title has been shown, so the first intro cannot be downloaded.
    if (!isHere && !G::CDN_HOST.empty()) co_await DownloadMovie(G::CDN_HOST + "intro/" + filename);
    const MovieInfo film{.filename = filename, .embeded = embeded};
    co_await PlayFilm(film, true);
    co_await Seconds{0.4f};
    OnEndMovie();
}

engine::Routine SceneMovieBase::DownloadMovie(std::string address) {
    // The limits are 256 << 20 = 268,435,456 bytes and 120 seconds, so a slow download cannot hold
    // up the player for long.
    std::unique_ptr<WebRequest> request = WebRequest::Get(address, {.bytes = 256 << 20, .seconds = 120});
    co_await Until([&] { return request->IsDone(); });
    // Stored under the name that PlayFilm() is given next. After an error nothing is written, and
    // PlayMovie() carries on.
    if (request->Error().empty()) PersistentAssetService::impl->WriteBytes(filename, request->Body());
}

void SceneIntroMovie::LoadMovieInfo() {
    const BuildTargetSpecificConfig& config = CDSettings::config();
    PlayMovie(config.introMovie, CDSettings::instance().introMovie, config.disableIntroMovie);
}

void SceneIntroMovie::OnEndMovie() { SceneChanger::ChangeToTitle(); }

void SceneIntroCutscene::LoadMovieInfo() {
    const BuildTargetSpecificConfig& config = CDSettings::config();
    PlayMovie(config.cutSceneMovie, CDSettings::instance().cutSceneMovie, config.disableCutSceneMovie);
}

// A build without the cutscene comes here too, so the tutorial follows in either case.
void SceneIntroCutscene::OnEndMovie() {
    AnalyticService::impl->TrackCustomEvent(AnalyticServiceImpl::EVENT_CUSTOM_FINISH_CUTSCENE);
    SceneChanger::ChangeToTutorial();
}

}  // namespace pimlo
