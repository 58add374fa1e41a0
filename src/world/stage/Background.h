#pragma once
#include <string>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace pimlo {

struct EUIEvent;

/// A track's light, its sky and what lies in the distance. At the lowest quality all that has a plainer form.
class Background : public engine::Component {
    struct Description;

public:
    void Init(std::string name, engine::Vec3 position);
    engine::Ref<engine::SceneObject> shown;  // none without its template

private:
    void Show();
    void OnChangeGameQuality(EUIEvent&);

    std::string name, path;
    engine::Vec3 position{0};
};

}  // namespace pimlo
