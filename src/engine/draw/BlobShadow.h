#pragma once
#include <vector>
#include "engine/scene/Component.h"

namespace engine {

class MeshRenderer;

/// Throws a soft round shadow down on what lies below its object. Where the sun's own shadows are drawn, it rests.
class BlobShadow : public Component {
    struct Description;

public:
    float size = 1;  // across, in blocks
    float near = 0.1f, far = 100, fieldOfView = 60, orthographicSize = 1;
    bool orthographic = true;
    Ref<MeshRenderer> model;

    bool IsModelVisible() const;
    static const std::vector<BlobShadow*>& Active();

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
