#include "engine/draw/frame/Lighting.h"
#include <algorithm>
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/solids/Palettes.h"
#include "engine/scene/SceneObject.h"

namespace engine {

static Vec3 Rgb(Colour c) { return {c.r, c.g, c.b}; }

/// Panels show models and portraits of them. These always have the same daylight, whatever the scene's light is.
static bool IsForPanels(const Camera& camera) { return camera.IsForUi() || camera.isForPortraits; }

/// Direction to the sun. Without a suitable light, it is high up on the left behind the camera, so that what faces the camera is lit.
static Vec3 ToSun(const Camera& camera) {
    const Light* sun = IsForPanels(camera) ? nullptr : Light::Sun();
    Vec3 back = sun ? -sun->Owner().Forward() : zero3;
    if (back.y > 0.3f) return back;
    return Normalised(AroundAxis(ToEuler(camera.Owner().Rotation()).y, up3) * Vec3(-0.52f, 0.95f, -0.5f));
}

Vec3 FocusOf(const Camera& camera) {
    Vec3 eye = camera.Owner().Position(), along = camera.Owner().Forward();
    float way = along.y < -0.1f ? (RenderSettings::ground - eye.y) / along.y : 20;
    return eye + along * std::clamp(way, 0.0f, 60.0f);
}

/// Adds the four lamps that are nearest to what the camera looks at.
static void AddLamps(const Camera& camera, gl::ViewBlock& view) {
    constexpr std::size_t most = 4;
    Vec3 focus = FocusOf(camera);
    static std::vector<const Light*> lamps;  // keeps its memory
    lamps.clear();
    for (const Light* light : Light::Active())
        if (light->type != Light::Type::Directional) lamps.push_back(light);
    auto distance = [&](const Light* light) { return glm::length(light->Owner().Position() - focus); };
    std::sort(lamps.begin(), lamps.end(), [&](const Light* a, const Light* b) { return distance(a) < distance(b); });
    lamps.resize(std::min(lamps.size(), most));
    for (std::size_t i = 0; i < lamps.size(); ++i) {
        view.lamps[i] = Vec4(lamps[i]->Owner().Position(), 1 / std::max(lamps[i]->range, 0.01f));
        view.lampLight[i] = Vec4(Rgb(lamps[i]->colour) * lamps[i]->intensity, 0);
    }
    view.picture.w = float(lamps.size());
}

gl::ViewBlock Lighting(const Camera& camera) {
    const bool isPanel = IsForPanels(camera);
    const std::string_view where = isPanel ? std::string_view() : RenderSettings::world;
    const Palettes::World& world = Palettes::Worlds()[std::size_t(std::max(0, Palettes::FindWorld(where)))];
    const Light* light = isPanel ? nullptr : Light::Sun();
    Vec3 ownSun = world.Sky(3), sun = light ? Rgb(light->colour) * light->intensity : Vec3(1);
    Vec3 ambient = isPanel ? Vec3(1) : Rgb(RenderSettings::ambient) * 2.0f;
    // With less light, models and sky get bluer, so that it looks like night and not like dirt.
    float day = Clamp01(glm::dot(ambient + sun, Vec3(1 / 6.0f)));
    Vec3 dusk = glm::mix(Vec3(0.75f, 1, 2), Vec3(1), day), skyDusk = glm::mix(Vec3(0.02f, 0.03f, 0.12f), Vec3(1), day * day);

    gl::ViewBlock view{};
    view.intoPicture = camera.Projection() * camera.View();
    view.eye = Vec4(camera.Owner().Position(), day);
    view.toSun = Vec4(ToSun(camera), 0);
    // Sun and sky add up to 1.1, so that a face that looks up shows its own colour. The sky's part is slightly violet.
    view.sun = Vec4(ownSun * sun * dusk, 0);
    view.sky = Vec4((Vec3(1.11f, 1.05f, 1.04f) - ownSun) * ambient * dusk, 0);
    view.bounce = view.sky * Vec4(1.05f, 0.84f, 0.6f, 0);
    Vec3 skyTint = skyDusk * (RenderSettings::sky ? Rgb(RenderSettings::sky->colour) : Vec3(1));
    view.airBelow = Vec4(world.Sky(0) * skyTint, 1);
    view.airMiddle = Vec4(world.Sky(1) * skyTint, 1);
    view.airAbove = Vec4(world.Sky(2) * skyTint, 1);
    if (!isPanel) {
        float toRoad = glm::length(FocusOf(camera) - Vec3(view.eye));
        view.air = {RenderSettings::ground - 0.8f, 0.055f, toRoad + 4, 0.022f};
    }
    view.picture = {camera.PictureSize(), 0, 0};
    if (!isPanel) AddLamps(camera, view);
    return view;
}

}  // namespace engine
