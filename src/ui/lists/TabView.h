#pragma once
#include <functional>
#include <memory>
#include <vector>
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace pimlo {

/// A row of tabs, of which the selected one shows its page.
class TabView : public engine::Component {
    struct Description;

public:
    struct TabInfo {
        struct Description;
        engine::Ref<engine::Button> tabButton;
        engine::Ref<engine::SceneObject> pressedTabObject;  // replaces the button while its page is shown
        engine::Ref<engine::SceneObject> tabView;           // the page
    };

    void Click_Tab(int index);
    std::function<void(int)> onClickTab;

protected:
    void Awake() override;

private:
    /// Click handler of one tab's button.
    struct Click : engine::Object {
        Click(TabView& view, int index) : view(view), index(index) {}
        void OnClick() { view.Click_Tab(index); }
        TabView& view;
        int index;
    };
    std::vector<TabInfo> tabInfoList;
    std::vector<std::unique_ptr<Click>> clicks;
};

}  // namespace pimlo
