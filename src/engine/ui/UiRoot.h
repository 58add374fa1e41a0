#pragma once
#include <vector>
#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {

class Template;

/// The top of the user interface. It scales itself so that the screen is 2 world units high; everything below counts in layout
/// units, of which a phone is 720 wide. Wider windows keep 1280 units of height and gain width.
class UiRoot : public Component {
    struct Description;

public:
    static constexpr float WIDTH = 720, HEIGHT = 1280;

    static UiRoot* Above(SceneObject& object);
    static const std::vector<Ref<UiRoot>>& Active();  // two of them while one scene follows another

    /// A copy of a template below an object of the interface: in its layer, at its position, neither turned nor scaled.
    static SceneObject& AddChild(SceneObject& parent, const Template& source);

    /// The whole screen, in layout units.
    Vec2 Size() const { return size; }
    /// Left, bottom, right and top of what neither the phone's camera nor its rounded edge hides, measured from the screen's sides.
    Vec4 SafeInsets() const { return insets; }
    static void SetSafePixels(Vec4 insets);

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
