#pragma once
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class TextureWidget;
}  // namespace engine

namespace pimlo {

/// Asks whether to quit the game. May show a promotion picture.
class PanelExitApp : public BasePanel {
    struct Description;

public:
    void Close() override { DestroyWithTween(); }
    void InitPanel() override;
    void ShowSample() override {}  // InitPanel() has opened it already
    virtual void OnClick_Yes();
    void OnClick_No() { Close(); }
    void OnClick_Link();
    void OnClick_Page();
    void OnGetPopup();  // called when the request for the promotion has ended, successful or not

    // Addresses from the last reply of the status server; empty if unknown.
    static inline std::string urlImg, urlPage, urlLink;

private:
    engine::Ref<engine::Button> btnCancel, btnQuit;
    engine::Ref<engine::Button> btnImage, btnPage;  // optional
    engine::Ref<engine::TextureWidget> texImage;
    engine::Ref<engine::SceneObject> hero;  // hidden once the picture is loaded
};

}  // namespace pimlo
