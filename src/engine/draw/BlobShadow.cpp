#include "engine/draw/BlobShadow.h"
#include <algorithm>
#include "engine/draw/MeshRenderer.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(BlobShadow) {
    Field("size", &BlobShadow::size);
    Field("near", &BlobShadow::near);
    Field("far", &BlobShadow::far);
    Field("fieldOfView", &BlobShadow::fieldOfView);
    Field("orthographic", &BlobShadow::orthographic);
    Field("orthographicSize", &BlobShadow::orthographicSize);
    Field("model", &BlobShadow::model);
}
DESCRIBE(ShadowReceiver) {}

static std::vector<BlobShadow*> active;

void BlobShadow::OnEnable() { active.push_back(this); }
void BlobShadow::OnDisable() { std::erase(active, this); }
const std::vector<BlobShadow*>& BlobShadow::Active() { return active; }

bool BlobShadow::IsModelVisible() const { return model && model->IsVisible(); }

}  // namespace engine
