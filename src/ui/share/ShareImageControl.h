#pragma once
#include <memory>
#include <optional>
#include "engine/draw/pictures/Picture.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class RenderTarget;
}  // namespace engine

namespace pimlo {

struct EUIEvent;

/// Renders one picture. The camera's object is only active during the call.
void TakePicture(engine::Camera& camera, engine::RenderTarget& to);

/// Takes the picture that a result screen shares, with its own camera. The screen's animation says when (TAKE_SHARE_IMAGE).
class ShareImageControl : public engine::Component {
    struct Description;

public:
    void Take();
    /// Returns the last picture taken, or takes one now if there is none.
    const engine::Picture& GetPicture();

protected:
    void Awake() override;

private:
    void OnTake(EUIEvent&) { Take(); }

    engine::Ref<engine::Camera> cam;
    std::unique_ptr<engine::RenderTarget> renderTexture;  // half as wide and high as the screen
    std::optional<engine::Picture> resultTexture;
};

/// Takes pictures with its own camera on demand.
class SnapShotMaker : public engine::Component {
    struct Description;

public:
    engine::Picture Make();
    engine::Vec2 GetTextureSize() const;  // in pixels

private:
    engine::Ref<engine::Camera> snapShotCam;
    float widthRate = 70, heightRate = 100;  // percent of the screen's size
};

}  // namespace pimlo
