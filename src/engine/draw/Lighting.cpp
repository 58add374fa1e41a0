#include "engine/draw/Lighting.h"
#include <algorithm>
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/Palettes.h"
#include "engine/draw/RenderSettings.h"
#include "engine/scene/SceneObject.h"

namespace engine {

static Vec3 Rgb(Colour c) { return {c.r, c.g, c.b}; }

/// High up on the left, behind whoever looks: what faces the camera is lit, and shadows fall away to the right.
static Vec3 ToSun(const Camera& camera) {
    const Light* sun = Light::Sun();
    Vec3 back = sun && !camera.IsForUi() ? -sun->Owner().Forward() : zero3;
    if (back.y > 0.3f) return back;
    return Normalised(AroundAxis(ToEuler(camera.Owner().Rotation()).y, up3) * Vec3(-0.52f, 0.95f, -0.5f));
}

Vec3 FocusOf(const Camera& camera) {
    Vec3 eye = camera.Owner().Position(), along = camera.Owner().Forward();
    float way = along.y < -0.1f ? (RenderSettings::ground - eye.y) / along.y : 20;
    return eye + along * std::clamp(way, 0.0f, 60.0f);
}

gl::ViewBlock Lighting(const Camera& camera) {
    const Palettes::World& world = Palettes::Worlds()[std::size_t(std::max(0, Palettes::FindWorld(RenderSettings::world)))];
    const Light* light = Light::Sun();
    Vec3 ownSun = world.Sky(3), tint = RenderSettings::sky ? Rgb(RenderSettings::sky->colour) : Vec3(1);
    Vec3 ambient = Rgb(RenderSettings::ambient) * 2.0f;

    gl::ViewBlock view{};
    view.intoPicture = camera.Projection() * camera.View();
    view.eye = Vec4(camera.Owner().Position(), 1);
    view.toSun = Vec4(ToSun(camera), 0);
    // Together they make 1.1, so that a face that looks up shows its own colour; the sky's share leans to violet.
    view.sun = Vec4(ownSun * (light ? Rgb(light->colour) * light->intensity : Vec3(1)), 0);
    view.sky = Vec4((Vec3(1.11f, 1.05f, 1.04f) - ownSun) * ambient, 0);
    view.bounce = view.sky * Vec4(1.05f, 0.84f, 0.6f, 0);
    view.airBelow = Vec4(world.Sky(0) * tint, 1);
    view.airAbove = Vec4(world.Sky(2) * tint, 1);
    if (!camera.IsForUi()) {
        float toRoad = glm::length(FocusOf(camera) - Vec3(view.eye));
        view.air = {RenderSettings::ground - 0.8f, 0.055f, toRoad + 4, 0.022f};
    }
    view.picture = {camera.PictureSize(), 0, 0};
    return view;
}

}  // namespace engine
