#pragma once
#include <optional>
#include <vector>
#include "engine/draw/gl/Blobs.h"
#include "engine/scene/Component.h"

namespace engine {

/// Throws a soft round shadow down on what lies below its object. Where the sun's own shadows are drawn, it rests.
class BlobShadow : public Component {
    struct Description;

public:
    float size = 1;  // across, in blocks
    float far = 20;  // how deep it falls; 0: it lies where its object stands
    float near = 0.1f, fieldOfView = 60;

    static const std::vector<BlobShadow*>& Active();
    /// Where it falls now; none over an abyss.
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
