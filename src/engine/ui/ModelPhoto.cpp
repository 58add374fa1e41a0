#include "engine/ui/ModelPhoto.h"

#include <map>

#include "engine/draw/Camera.h"
#include "engine/draw/Photo.h"
#include "engine/draw/RenderTarget.h"
#include "engine/draw/Texture.h"
#include "engine/draw/gl/Context.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace engine {

DESCRIBE(ModelPhoto) { FIELDS(model, focus, yaw, pitch, zoom); }

/// The camera leaves colours mixed with the clear ground; photos are wanted without it.
static void TakeGroundOut(Picture& picture) {
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        int cover = picture.pixels[i + 3];
        if (cover == 0 || cover == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) picture.pixels[c] = std::uint8_t(std::min(255, picture.pixels[c] * 255 / cover));
    }
}

static Picture Take(const Template& model, const std::string& focus, Photo photo, float zoom) {
    RenderTarget film(float(photo.width), float(photo.height));
    SceneObject& studio = world.Create("Studio");
    studio.SetPosition({3000, 0, 0});  // out of sight of everything else
    SceneObject& posing = model.Instantiate(&studio);
    posing.SetLocalPosition(zero3);
    SceneObject* part = posing.Child(focus);
    Camera& camera = world.Create("Camera", &studio).Add<Camera>();
    camera.SetEnabled(false);
    camera.target = &film;
    camera.clear = Camera::Clear::Plain;
    camera.background = {0, 0, 0, 0};
    photo.Aim(camera, BoundsBelow(part ? *part : posing));
    camera.fieldOfView /= zoom;
    camera.Render();
    Picture picture = film.Read();
    world.DestroyNow(studio);
    TakeGroundOut(picture);
    return picture;
}

void ModelPhoto::SetModel(std::string to, std::string part) {
    model = std::move(to);
    focus = std::move(part);
    isShown = false;
}

std::string ModelPhoto::Name() const {
    return "Photos/" + model + "/" + focus + "/" + std::to_string(int(yaw)) + "/" + std::to_string(int(pitch));
}

void ModelPhoto::Update() {
    constexpr int SIZE = 144;  // pixels
    static std::map<std::string, Texture*> album;
    static std::uint32_t lastFrame = 0;
    if (isShown || model.empty() || !gl::Context::Current()) return;
    auto found = album.find(Name());
    if (found == album.end()) {
        if (lastFrame == world.frame) return;
        lastFrame = world.frame;
        const Template* wanted = Resources::Load<Template>(model);
        Texture* photo =
            wanted ? &Resources::Add(Name(), std::make_unique<Texture>(Take(*wanted, focus, {yaw, pitch, SIZE, SIZE}, zoom))) : nullptr;
        found = album.emplace(Name(), photo).first;
    }
    isShown = true;
    SetTexture(found->second);
}

}  // namespace engine
