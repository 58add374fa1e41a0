/*
 * Renders pictures with cameras that stay inactive between shots. One component keeps its latest
 * picture for a result screen, taken on an event or at the first request; the other returns a new
 * picture from each call. Both go through TakePicture.
 */
#include "ui/share/ShareImageControl.h"
#include <cmath>
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/pictures/RenderTarget.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Describe.h"

namespace pimlo {

using engine::RenderTarget;
using engine::Screen;

DESCRIBE(ShareImageControl) { FIELDS(cam); }
DESCRIBE(SnapShotMaker) { FIELDS(snapShotCam, widthRate, heightRate); }

void TakePicture(engine::Camera& camera, RenderTarget& to) {
    camera.Owner().SetActive(true);
    // The target is set before rendering and cleared afterwards, so the camera keeps no pointer to
    // a target that its owner may destroy, such as the local one in Make.
    camera.target = &to;
    camera.Render();
    camera.Owner().SetActive(false);
    camera.target = nullptr;
}

void ShareImageControl::Awake() {
    cam->Owner().SetActive(false);
    renderTexture = std::make_unique<RenderTarget>(float(Screen::width / 2), float(Screen::height / 2), engine::RenderSettings::Samples());
    if (G::ED) G::ED->AddEventListener(PimloEventType::TAKE_SHARE_IMAGE, this, &ShareImageControl::OnTake);
}

/// A UI camera is moved to the scene's own UI camera first, because its panel may lie elsewhere.
void ShareImageControl::Take() {
    if (const engine::Camera* screen = cam->IsForUi() ? engine::Camera::ForUi() : nullptr)
        cam->Owner().Place(screen->Owner().Position(), screen->Owner().Rotation());
    TakePicture(*cam, *renderTexture);
    resultTexture = renderTexture->Read();
}

const engine::Picture& ShareImageControl::GetPicture() {
    // Later calls return the same picture until Take replaces it, which also changes what earlier
    // returned references show.
    if (!resultTexture) Take();
    return *resultTexture;
}

engine::Vec2 SnapShotMaker::GetTextureSize() const {
    // On a screen of 1920 x 1080, the default rates of 70 and 100 give 1344 x 1080.
    return {std::floor(float(Screen::width) * widthRate / 100), std::floor(float(Screen::height) * heightRate / 100)};
}

engine::Picture SnapShotMaker::Make() {
    const engine::Vec2 size = GetTextureSize();
    RenderTarget picture(size.x, size.y);
    TakePicture(*snapShotCam, picture);
    return picture.Read();
}

}  // namespace pimlo
