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

/// The camera works for this one picture only.
void TakePicture(engine::Camera& camera, engine::RenderTarget& to);

/// Takes the picture that a result screen shares, with a camera of its own, at the moment that the screen's show says.
class ShareImageControl : public engine::Component {
    struct Description;

public:
    void Take();
    /// The last one taken; the first time that somebody asks before that, one is taken now.
    const engine::Picture& GetPicture();

protected:
    void Awake() override;

private:
    void OnTake(EUIEvent&) { Take(); }

    engine::Ref<engine::Camera> cam;
    std::unique_ptr<engine::RenderTarget> renderTexture;  // half as wide and high as the screen
    std::optional<engine::Picture> resultTexture;
};

/// A picture of whatever its camera sees, made on demand.
class SnapShotMaker : public engine::Component {
    struct Description;

public:
    engine::Picture Make();
    engine::Vec2 GetTextureSize() const;  // of the next one

private:
    engine::Ref<engine::Camera> snapShotCam;
    float widthRate = 70, heightRate = 100;  // percent of the screen
};

}  // namespace pimlo
