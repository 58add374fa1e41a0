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

/// One pose of SnapShotCamera: the position and rotation of its object, and the camera settings.
class SnapShotCamInfo : public engine::Component {
    struct Description;

public:
    float fov = 60, near = 0.3f, far = 30;
};

/// Takes small pictures at the highlights of a run, from different angles. Only active if the player has turned on photos or videos.
class SnapShotCamera : public engine::Component {
    struct Description;

public:
    enum SnapShotType { CheckPoint, MaxCombo, Hit, GameStart, Count };

    static void Init(engine::SceneObject* parent);  // does nothing if there is one already
    static SnapShotCamera* Get() { return instance.Get(); }

    /// Returns the pictures taken so far, ordered by type. Once returned, a picture is not replaced by later ones.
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

    float pictureRate = 50;  // side length of the square pictures, in percent of the screen's height
    engine::Ref<engine::Camera> cam;
    std::array<Shot, Count> shots;
    std::vector<SnapShotCamInfo*> camInfoList;
    std::vector<SnapShotCamInfo*> unusedCamInfos;
    int maxCombo = 0;
    int gameNum = 0;  // number of earlier runs with such a camera
    bool canTake = false;
};

}  // namespace pimlo
