#pragma once
#include <optional>
#include <vector>
#include "engine/draw/gl/Blobs.h"
#include "engine/scene/Component.h"

namespace engine {

/// Casts a soft round shadow on the ground below its object. Drawn only at qualities without sun shadows.
class BlobShadow : public Component {
    struct Description;

public:
    float size = 1;                       // diameter in blocks
    float far = 20;                       // how far down the ground is searched, in blocks; 0 = drawn at the object's own position
    float near = 0.1f, fieldOfView = 60;  // without effect

    static const std::vector<BlobShadow*>& Active();
    /// The shadow to draw now, or nullopt if the ground is too far below.
    std::optional<gl::Blobs::Disc> Fall() const;

protected:
    void OnEnable() override;
    void OnDisable() override;
};

/// A surface that blob shadows may fall on.
class ShadowReceiver : public Component {
    struct Description;

protected:
    void Start() override { OnInit(); }
    virtual void OnInit() {}
};

}  // namespace engine
