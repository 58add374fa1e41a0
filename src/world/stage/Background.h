#pragma once
#include <string>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// Light, sky and distant scenery of a track. Uses a simpler template at the lowest picture quality.
class Background : public engine::Component {
    struct Description;

public:
    void Init(std::string name, engine::Vec3 position);
    engine::Ref<engine::SceneObject> shown;  // null if its template is missing

private:
    void Show();
    void OnChangeGameQuality(EUIEvent&);

    std::string name, path;
    engine::Vec3 position{0};
};

}  // namespace pimlo
