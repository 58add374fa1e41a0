#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// Asks whether to quit, and may show a picture of something new meanwhile.
class PanelExitApp : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void ShowSample() override {}  // it opens by itself
    virtual void OnClick_Yes();
    void OnClick_No() { Close(); }
    void OnClick_Link();
    void OnClick_Page();
    void OnGetPopup();  // the status server has answered, or not

    // Those of the last answer. An empty one: none yet.
    static inline std::string urlImg, urlPage, urlLink;

private:
    engine::Ref<engine::Button> btnCancel, btnQuit;
    engine::Ref<engine::Button> btnImage, btnPage;  // a template may go without them
    engine::Ref<engine::TextureWidget> texImage;
    engine::Ref<engine::SceneObject> hero;  // gives way to the picture
};

}  // namespace pimlo
