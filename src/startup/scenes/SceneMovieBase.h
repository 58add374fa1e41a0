#pragma once
#include <string>
#include "core/config/CDSettings.h"
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// Plays a movie and then changes to the next scene. Downloads movies that are not part of the build.
class SceneMovieBase : public BaseScene {
    struct Description;

public:
    virtual void LoadMovieInfo() {}
    virtual void OnEndMovie() {}

protected:
    void Awake() override;
    /// own: movie of this build, played instead of `usual` if there is one. isDisabled: the build plays none.
    void PlayMovie(const MovieInfo& own, const MovieInfo& usual, bool isDisabled);

private:
    engine::Routine PlayMovie();
    engine::Routine DownloadMovie(std::string address);

    std::string filename;
    bool embeded = true;
};

/// Intro before the first title.
class SceneIntroMovie : public SceneMovieBase {
    struct Description;

public:
    void LoadMovieInfo() override;
    void OnEndMovie() override;
};

/// Cutscene after the first login of a new account, before the tutorial.
class SceneIntroCutscene : public SceneMovieBase {
    struct Description;

public:
    void LoadMovieInfo() override;
    void OnEndMovie() override;
};

}  // namespace pimlo
