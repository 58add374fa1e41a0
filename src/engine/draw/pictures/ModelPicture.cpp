#include "engine/draw/pictures/ModelPicture.h"
#include <fmt/core.h>
#include <algorithm>
#include <deque>
#include <utility>
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/gl/Context.h"
#include "engine/draw/pictures/Photo.h"
#include "engine/draw/pictures/RenderTarget.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace engine {

DESCRIBE_RECORD(Texture) {}
DESCRIBE_RECORD(ModelPicture) { FIELDS(model, focus, yaw, pitch, zoom, size); }

static std::deque<Ref<ModelPicture>> waiting;

ModelPicture::ModelPicture() { waiting.push_back(this); }

ModelPicture& ModelPicture::Of(const std::string& model, const std::string& focus, float yaw, float pitch, float zoom, int size) {
    const std::string name = fmt::format("Photos/{}/{}/{}/{}/{}/{}", model, focus, yaw, pitch, zoom, size);
    if (auto* found = Resources::Find<Texture>(name)) return static_cast<ModelPicture&>(*found);
    auto made = std::make_unique<ModelPicture>();
    ModelPicture& picture = *made;
    picture.model = model;
    picture.focus = focus;
    picture.yaw = yaw;
    picture.pitch = pitch;
    picture.zoom = zoom;
    picture.size = size;
    Resources::Add<Texture>(name, std::move(made));
    return picture;
}

/// With a software renderer, the first picture of each kind of render target takes long, so it is taken with the world's first picture.
static void TryFilm() {
    static bool isTried = false;
    if (isTried || !Renderer::isDrawing || !gl::Context::Current()) return;
    const auto inWorld = [](const Camera* camera) { return !camera->IsForUi() && !camera->target; };
    const auto found = std::ranges::find_if(Camera::Active(), inWorld);
    if (found == Camera::Active().end()) return;
    isTried = true;
    RenderTarget film{1, 1}, odd{3, 3};  // targets whose size is a power of two count as another kind
    Camera& camera = **found;
    const float width = std::exchange(camera.fieldOfView, 1.0f);  // few models in view, which is enough to prepare the shaders
    camera.target = &film;
    camera.Render();
    camera.target = nullptr;
    camera.fieldOfView = width;
    odd.Bind();
    odd.Flatten();
}

static FrameStep tryStep{Phase::End, &TryFilm};

void ModelPicture::TakeSome() {
    if (waiting.empty() || !gl::Context::Current()) return;
    // Enough for the cards of a list. With a software renderer, even one picture takes longer than a frame.
    const std::size_t most = Renderer::IsSoftware() ? 1 : 3;
    for (std::size_t i = 0; i < most && !waiting.empty(); ++i) {
        const Ref<ModelPicture> next = waiting.front();
        waiting.pop_front();
        if (next) next->Take();
    }
}
static FrameStep takeStep{Phase::Draw, &ModelPicture::TakeSome, -2};  // before the widgets that show them

/// The camera mixes colours with the transparent background at the edges of models. This restores the pure colours.
static void TakeGroundOut(Picture& picture) {
    for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
        int cover = picture.pixels[i + 3];
        if (cover == 0 || cover == 255) continue;
        for (std::size_t c = i; c < i + 3; ++c) picture.pixels[c] = std::uint8_t(std::min(255, picture.pixels[c] * 255 / cover));
    }
}

void ModelPicture::Take() {
    const Template* wanted = Resources::Load<Template>(model);
    if (!wanted) return;
    RenderTarget film{float(size), float(size)};
    SceneObject& studio = world.Create("Studio");
    studio.SetPosition({3000, 0, 0});  // out of sight of everything else
    SceneObject& posing = wanted->Instantiate(&studio);
    posing.SetLocalPosition(zero3);
    SceneObject* part = posing.Child(focus);
    Camera& camera = world.Create("Camera", &studio).Add<Camera>();
    camera.SetEnabled(false);
    camera.target = &film;
    camera.isForPortraits = true;
    camera.clear = Camera::Clear::Plain;
    camera.background = {0, 0, 0, 0};
    Photo{yaw, pitch, size, size}.Aim(camera, BoundsBelow(part ? *part : posing));
    camera.fieldOfView /= zoom;
    camera.Render();
    Picture picture = film.Read();
    world.DestroyNow(studio);
    TakeGroundOut(picture);
    Change(std::move(picture));
}

}  // namespace engine
