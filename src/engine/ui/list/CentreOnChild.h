#pragma once
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;
class ScrollView;

/// Brings one of its children into the middle of the list's window: a given one, or after a drag the one that it would stop at.
class CentreOnChild : public Component {
    struct Description;

public:
    void CentreOn(SceneObject& child);
    void Recentre();  // the nearest, or the one that a fling leads to
    SceneObject* Centred() const { return centred.Get(); }

    /// Told as soon as the list is on its way, so that quick taps on "next" count from the new one.
    Callback<SceneObject&> onCentre;

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Vec2 WayToCentre(SceneObject& child) const;

    Ref<ScrollView> list;
    Ref<SceneObject> centred;
    float strength = 8;
};

}  // namespace engine
