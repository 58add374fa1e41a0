#pragma once
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class SceneObject;
class ScrollView;

/// Brings a child to the middle of the list's window: a given one or, after a drag, the one nearest to where the list would stop.
class CentreOnChild : public Component {
    struct Description;

public:
    void CentreOn(SceneObject& child);
    void Recentre();  // on the child nearest to where the list would stop
    SceneObject* Centred() const { return centred.Get(); }

    /// Called when the list starts to move, so that quick taps on "next" count from the new child.
    Callback<SceneObject&> onCentre;

protected:
    void Start() override;
    void OnDestroy() override;

private:
    Vec2 WayToCentre(SceneObject& child) const;

    Ref<ScrollView> list;
    Ref<SceneObject> centred;
};

}  // namespace engine
