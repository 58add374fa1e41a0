#pragma once
#include <string>
#include "core/config/CDSettings.h"
#include "core/scenes/BaseScene.h"

namespace pimlo {

/// A film, then the next scene. Films that were not shipped come from the content host.
class SceneMovieBase : public BaseScene {
    struct Description;

public:
    virtual void LoadMovieInfo() {}
    virtual void OnEndMovie() {}

protected:
    void Awake() override;
    /// A build has a film of its own, or the usual one; or none at all.
    void PlayMovie(const MovieInfo& own, const MovieInfo& usual, bool isDisabled);

private:
    engine::Routine PlayMovie();
    engine::Routine DownloadMovie(std::string address);

    std::string filename;
    bool embeded = true;
};

/// Before the very first title.
class SceneIntroMovie : public SceneMovieBase {
    struct Description;

public:
    void LoadMovieInfo() override;
    void OnEndMovie() override;
};

/// After the first login of a new account.
class SceneIntroCutscene : public SceneMovieBase {
    struct Description;

public:
    void LoadMovieInfo() override;
    void OnEndMovie() override;
};

}  // namespace pimlo
