#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Template;

/// The root of the user interface. Its scale makes the screen 2 world units high. Everything below uses layout units, 1280 × 720 of them at
/// 16:9. Longer screens are wider (1600 on a long phone), others are higher (960 at 4:3), so that a layout made for 16:9 always fits.
class UiRoot : public Component {
    struct Description;

public:
    static constexpr float WIDTH = 1280, HEIGHT = 720;
    static constexpr float NARROWEST = WIDTH;  // shorter screens than 16:9 keep this width and get higher

    static UiRoot* Above(SceneObject& object);
    static const std::vector<Ref<UiRoot>>& Active();  // usually one; two while one scene replaces another

    /// Creates a copy of a template below an object of the user interface: on the same layer, at its position, without rotation or scale.
    static SceneObject& AddChild(SceneObject& parent, const Template& source);

    /// The whole screen, in layout units.
    Vec2 Size() const { return size; }
    /// Left, bottom, right and top margins of the screen that the phone's camera or its rounded edge may hide.
    Vec4 SafeInsets() const { return insets; }

    /// Places all widgets now, instead of before the next picture.
    void UpdateLayout();
    void FitScreen();  // adapts `Size()` to the window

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
