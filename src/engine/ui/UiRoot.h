#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Template;

/// The top of the user interface. It scales itself so that the screen is 2 world units high; everything below counts in layout
/// units, 1280 × 720 of them at 16:9. A longer screen is wider, 1600 on a long phone, and a shorter one higher, 960 at 4:3: nothing that
/// was made for 16:9 is ever cut.
class UiRoot : public Component {
    struct Description;

public:
    static constexpr float WIDTH = 1280, HEIGHT = 720;
    static constexpr float NARROWEST = WIDTH;  // a screen less long than 16:9 gets higher instead

    static UiRoot* Above(SceneObject& object);
    static const std::vector<Ref<UiRoot>>& Active();  // two of them while one scene follows another

    /// A copy of a template below an object of the interface: in its layer, at its position, neither turned nor scaled.
    static SceneObject& AddChild(SceneObject& parent, const Template& source);

    /// The whole screen, in layout units.
    Vec2 Size() const { return size; }
    /// Left, bottom, right and top of what neither the phone's camera nor its rounded edge hides, measured from the screen's sides.
    Vec4 SafeInsets() const { return insets; }

    /// Places all widgets now, instead of before the next picture.
    void UpdateLayout();
    void FitScreen();  // after a change of the window

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void Animate() override;

private:
    Vec2 size{WIDTH, HEIGHT}, screen{0};
    Vec4 insets{0};
};

}  // namespace engine
