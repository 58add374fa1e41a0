#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/base/Callback.h"
#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Button;
class Label;
class ScrollView;
}  // namespace engine

namespace pimlo {

/// Helpers for common tasks with UI widgets.
class UiKitUtil {
    using SceneObject = engine::SceneObject;
    template <class T>
    using Refs = std::vector<engine::Ref<T>>;

public:
    static void SetText(const Refs<engine::Label>& labels, const std::string& text);
    /// Replaces the click callbacks of the button at a child path. Returns null if there is none.
    static engine::Button* SetButtonCallback(SceneObject& parent, std::string_view btnPath, engine::Callback<> callback);

    /// Shows all items up to `idx` inclusive, as in a row of stars, or with `onlyOne` just that item.
    static void ToggleItems(const Refs<SceneObject>& items, int idx, bool onlyOne = false);
    /// For a pair of items: shows the first if off, the second if on.
    static void ToggleButton(const Refs<SceneObject>& items, bool on) { ToggleItems(items, on, true); }
    /// The same for lists of sprites, widgets or buttons.
    template <class T>
    static void ToggleItems(const std::vector<engine::Ref<T>>& items, int idx, bool onlyOne = false) {
        ToggleItems(ObjectsOf(items), idx, onlyOne);
    }
    template <class T>
    static void ToggleButton(const std::vector<engine::Ref<T>>& items, bool on) {
        ToggleItems(ObjectsOf(items), on, true);
    }

    /// Scrolls at once, as far as the content allows.
    static void CenterOn(engine::ScrollView& scrollView, const SceneObject& target) { CenterOn(scrollView, target.Position()); }
    static void CenterOn(engine::ScrollView& scrollView, engine::Vec3 point);

private:
    template <class T>
    static Refs<SceneObject> ObjectsOf(const Refs<T>& parts) {
        Refs<SceneObject> objects;
        for (const engine::Ref<T>& part : parts) objects.push_back(&part->Owner());
        return objects;
    }
};

}  // namespace pimlo
