#pragma once
#include <array>
#include <memory>
#include <optional>
#include <vector>
#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class RenderTarget;
}  // namespace engine

namespace pimlo {

struct EActionEvent;
struct EGameEvent;
struct EHitObstacleEvent;

/// Where the camera of a run may stand, and how it looks from there.
class SnapShotCamInfo : public engine::Component {
    struct Description;

public:
    float fov = 60, near = 0.3f, far = 30;
};

/// Takes a small picture at the great moments of a run, each from another side, for players who have asked for pictures or films.
class SnapShotCamera : public engine::Component {
    struct Description;

public:
    enum SnapShotType { CheckPoint, MaxCombo, Hit, GameStart, Count };

    static void Init(engine::SceneObject* parent);  // there is one at a time
    static SnapShotCamera* Get() { return instance.Get(); }

    /// What has been taken, in the order of the types. A picture that was asked for once stays as it is.
    std::vector<const engine::Picture*> GetPictureList();
    void ExportAllPicture();

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void Take(SnapShotType type);
    void ChoosePose();
    void OnCheckPoint(EActionEvent&) { Take(CheckPoint); }
    void OnHitObstacle(EHitObstacleEvent&) { Take(Hit); }
    void OnCombo(EActionEvent& e);
    void OnGameStart(EGameEvent&) { Take(GameStart); }
    void OnClear(EGameEvent&);

    struct Shot {
        std::unique_ptr<engine::RenderTarget> target;
        bool isTaken = false;
        std::optional<engine::Picture> picture;
    };
    static inline engine::Ref<SnapShotCamera> instance;

    float pictureRate = 50;  // its side, in percent of the screen's height
    engine::Ref<engine::Camera> cam;
    std::array<Shot, Count> shots;
    std::vector<SnapShotCamInfo*> camInfoList;
    std::vector<SnapShotCamInfo*> unusedCamInfos;
    int maxCombo = 0;
    int gameNum = 0;  // so many runs had one before
    bool canTake = false;
};

}  // namespace pimlo
