#pragma once
#include <memory>
#include <string>
#include "ui/BasePanel.h"

namespace engine {
class Button;
class Texture;
class TextureWidget;
}  // namespace engine

namespace pimlo {

class ShareImageControl;

/// Preview of a picture, with a button to share it.
class PanelSnapShotView : public BasePanel {
    struct Description;

public:
    PanelSnapShotView();
    ~PanelSnapShotView() override;
    void InitPanel() override;
    void Init(const std::string& place, ShareImageControl& pictureFrom);
    void Close() override { DestroyWithTween(); }
    void ShowSample() override { StartTweenDelay(); }
    void OnClick_ShareImage();

private:
    void ShowPicture();
    void Share(bool isGranted);

    engine::Ref<engine::Button> btnClose, btnShareImage;
    engine::Ref<engine::TextureWidget> texImage;
    engine::Ref<ShareImageControl> shareImageControl;
    std::unique_ptr<engine::Texture> imageForSnapShot;
    std::string gamePlace;  // name of the place in the game, for the shared text
    float imgHeight = 500;  // units
};

/// Button on result screens that opens the preview.
class ShareButton : public engine::Component {
    struct Description;

public:
    void Init(const std::string& place) { gamePlace = place; }
    void OnClick_Share();

protected:
    void Awake() override;

private:
    engine::Ref<engine::Button> btnShare;
    engine::Ref<ShareImageControl> shareImageControl;
    std::string gamePlace;
};

}  // namespace pimlo
