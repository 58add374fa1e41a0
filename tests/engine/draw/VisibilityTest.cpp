/*
 * Plays frames without a window and checks which models the cameras see, what listeners are told
 * about it, and how still models, the UI and materials are treated. Tests place, move or destroy
 * models in the global world; Seen then runs one frame and returns how many models it counted. The
 * destructor of the fixture empties the world, so nothing is left for the next test. Other tests
 * check the conversion between screen and world, and that a settled frame allocates nothing.
 */
#include <gtest/gtest.h>
#include <algorithm>
#include <random>
#include "Allocations.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/frame/DrawList.h"
#include "engine/draw/frame/Lighting.h"
#include "engine/draw/frame/UiPass.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

using namespace engine;

namespace {

// Writes down each notice in order, so that missing, doubled and swapped ones all show in one
// string. If destroysOther is set, it also destroys that object in the middle of the notices.
struct Listener : Component {
    struct Description;
    void Hear(bool visible) {
        heard += visible ? "in " : "out ";
        if (destroysOther) world.DestroyNow(*destroysOther);
    }
    std::string heard;
    Ref<SceneObject> destroysOther;
};
DESCRIBE(Listener) {}

std::shared_ptr<const Mesh> Dot() {
    MeshData data;
    // No corner is further than 0.15 from the origin, so a model is in sight almost exactly when
    // its position is.
    for (Vec3 at : {Vec3(-0.1f, -0.1f, 0), Vec3(0, 0.1f, 0), Vec3(0.1f, -0.1f, 0)}) data.corners.push_back({at});
    data.triangles = {0, 1, 2};
    return std::make_shared<const Mesh>(data);
}

/// A world of cameras and tiny models, without a window.
class VisibilityTest : public testing::Test {
protected:
    ~VisibilityTest() override { world.Clear(); }
    // Stands at the origin and looks along +z: a model at z = 5 is seen, one at z = -5 is not.
    Camera& AddCamera(SceneObject* parent = nullptr) { return world.Create("Camera", parent).Add<Camera>(); }
    MeshRenderer& AddModel(Vec3 at, SceneObject* parent = nullptr) {
        SceneObject& object = world.Create("Model", parent);
        object.SetPosition(at);
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(Dot());
        return renderer;
    }
    int Seen() {
        world.Frame(0.016f);
        return Renderer::LastFrame().models;
    }
};

}  // namespace

TEST_F(VisibilityTest, OneNoticeEachWay) {
    AddCamera();
    MeshRenderer& model = AddModel({0, 0, -5});
    auto& listener = model.Owner().Add<Listener>();
    model.visibilityChanged.Add(&listener, &Listener::Hear);
    // Several frames without a change must add no notice. A model starts out as not visible, so
    // never having been seen is not told either.
    for (int i = 0; i < 3; ++i) Seen();
    EXPECT_FALSE(model.IsVisible());
    EXPECT_EQ(listener.heard, "");
    model.Owner().SetPosition({0, 0, 5});
    for (int i = 0; i < 3; ++i) Seen();
    EXPECT_TRUE(model.IsVisible());
    model.Owner().SetPosition({50, 0, 5});
    for (int i = 0; i < 3; ++i) Seen();
    model.Owner().SetPosition({0, 0, 5});
    Seen();
    // Switching an object off counts as going out of sight, just like moving away.
    model.Owner().SetActive(false);
    for (int i = 0; i < 3; ++i) Seen();
    EXPECT_EQ(listener.heard, "in out in out ");
}

TEST_F(VisibilityTest, AListenerMayDestroyOthers) {
    AddCamera();
    MeshRenderer &first = AddModel({0, 0, 5}), &second = AddModel({0, 0, 6});
    auto &listener = first.Owner().Add<Listener>(), &other = second.Owner().Add<Listener>();
    first.visibilityChanged.Add(&listener, &Listener::Hear);
    second.visibilityChanged.Add(&other, &Listener::Hear);
    listener.destroysOther = &second.Owner();
    // Both are counted in this frame, although the first destroys the second on hearing that it
    // came in sight. The notices must therefore cope with a model that vanishes while they are
    // given.
    EXPECT_EQ(Seen(), 2);
    EXPECT_EQ(Seen(), 1);
    EXPECT_EQ(listener.heard, "in ");
}

TEST_F(VisibilityTest, OfManyEachIsSeenForItself) {
    const Camera& camera = AddCamera();
    std::mt19937 source(3);
    std::uniform_real_distribution<float> way(-40, 40);
    // Heights are a quarter of the width, at most 10 up or down, so that more models fall into
    // sight.
    const auto somewhere = [&] { return Vec3(way(source), way(source) / 4, way(source)); };
    std::vector<SceneObject*> models;
    for (int i = 0; i < 300; ++i) models.push_back(&AddModel(somewhere()).Owner());
    for (int frame = 0; frame < 200; ++frame) {
        // A reference to the entry in the list, so that a replacement made below takes the place
        // of the destroyed model.
        SceneObject*& one = models[source() % models.size()];
        if (frame % 3 == 0) one->SetPosition(somewhere());
        if (frame % 10 == 9) {
            world.DestroyNow(*one);
            one = &AddModel(somewhere()).Owner();
        }
        // Tests every model on its own against the camera's frustum, as a simple measure for
        // whatever the frame uses to find them. It must agree after each move, removal and
        // addition.
        const Frustum sight(camera.Projection() * camera.View());
        const auto isInSight = [&, radius = Dot()->Radius()](SceneObject* model) { return sight.Sees(model->Position(), radius); };
        // ASSERT stops at the first frame that differs, as later ones would only repeat the error.
        ASSERT_EQ(Seen(), std::ranges::count_if(models, isInSight)) << frame;
    }
}

TEST_F(VisibilityTest, WhatStandsStillShadesTheGroundUntilItMoves) {
    AddCamera();
    const MeshRenderer& model = AddModel({0, 0, 5});  // like blocks, it gets its mesh after its place
    const auto isStill = [&] { return visuals.At(Visuals::NumberOf(model)).isStill; };
    Seen();
    EXPECT_TRUE(isStill());
    // A refresh without any movement must not make the model count as moving.
    visuals.RefreshAll();
    Seen();
    EXPECT_TRUE(isStill());
    model.Owner().Move({1, 0, 0});
    Seen();
    EXPECT_FALSE(isStill());
}

TEST_F(VisibilityTest, TheUiAndTheWorldDoNotSeeEachOther) {
    SceneObject& root = world.Create("UI Root");
    UiRoots::Add(root);
    Camera& ui = AddCamera(&root);
    AddCamera();
    MeshRenderer& inLobby = AddModel({0, 0, 5});
    // The camera of the UI also looks at this place but must not count the model, which is not
    // below the root.
    EXPECT_EQ(Seen(), 1);
    AddModel({0, 0, 5}, &root);
    EXPECT_EQ(Seen(), 2);
    ui.Owner().SetActive(false);
    // With the camera of the UI off, the model below the root has nobody to see it.
    EXPECT_EQ(Seen(), 1);
    inLobby.Owner().SetParent(&root);
    // Moving the model below the root takes it from the world's camera at once.
    EXPECT_EQ(Seen(), 0);
    UiRoots::Remove(root);
    // Without the root being registered, both models belong to the world again, and its camera
    // sees them. The other camera is still off.
    EXPECT_EQ(Seen(), 2);
}

TEST_F(VisibilityTest, ScreenPointsCountFromTheBottomLeft) {
    // No window sets the size here, so the test does: the middle is at 360, 640.
    Screen::width = 720, Screen::height = 1280;
    Camera& camera = AddCamera();
    camera.Owner().Place({3, 2, 1}, FromEuler({42, 30, 0}));
    for (bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        Vec3 ahead = camera.Owner().Position() + camera.Owner().Forward() * 7.0f;
        Vec3 middle = camera.WorldToScreen(ahead);
        EXPECT_NEAR(middle.x, 360, 0.01f);
        EXPECT_NEAR(middle.y, 640, 0.01f);
        // The third number is the distance ahead of the camera in units of the world, 7 here, in
        // both kinds of projection.
        EXPECT_NEAR(middle.z, 7, 0.001f);
        Vec3 rightUp = camera.WorldToScreen(ahead + camera.Owner().Right() + camera.Owner().Up() * 2.0f);
        EXPECT_GT(rightUp.x, 360);
        // One unit to the right and two up must give twice as many pixels up as right, so the
        // scale is the same both ways.
        EXPECT_NEAR(rightUp.y - 640, 2 * (rightUp.x - 360), 0.01f);
        Vec3 back = camera.ScreenToWorld({100, 900, 12});
        Vec3 again = camera.WorldToScreen(back);
        EXPECT_NEAR(again.x, 100, 0.01f);
        EXPECT_NEAR(again.y, 900, 0.01f);
        Camera::Line ray = camera.RayThrough({100, 900});
        // With a direction of length 1, the length of the cross product is the distance from the
        // point to the ray. The point 12 ahead must thus lie on the ray through the same pixel.
        EXPECT_NEAR(glm::length(glm::cross(back - ray.from, ray.direction)), 0, 0.001f);
    }
}

TEST_F(VisibilityTest, MaterialsAreSharedUntilOneAsksForItsOwn) {
    MeshRenderer &one = AddModel({0, 0, 5}), &two = AddModel({0, 0, 5});
    EXPECT_EQ(&one.SharedMaterial(), &two.SharedMaterial());
    Material& origin = one.SharedMaterial();
    auto copy = one.OwnMaterial();
    EXPECT_EQ(&one.SharedMaterial(), copy.get());
    EXPECT_EQ(&two.SharedMaterial(), &origin);
    // The renderer does not keep its own material alive. Whoever asked for it must hold the
    // pointer as long as the look should last.
    copy.reset();
    EXPECT_EQ(&one.SharedMaterial(), &Material::Standard());
    EXPECT_EQ(Shader::Find("KIVA7/Missing"), nullptr);
}

TEST_F(VisibilityTest, AFrameAsksForNoMemory) {
    Camera &camera = AddCamera(), &second = AddCamera();
    second.depth = -1;
    for (int i = 0; i < 3; ++i) world.Create("lamp").Add<Light>().type = Light::Type::Point;
    std::vector<MeshRenderer*> models;
    for (int i = 0; i < 200; ++i) models.push_back(&AddModel({float(i % 20) - 10, 0, float(i / 20) + 3}));
    auto faded = models[7]->OwnMaterial();
    faded->shader = Shader::Find("Toy Alpha");
    DrawList list;
    std::vector<std::uint32_t> found;
    auto play = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            // Moves 23 of the 200 models down by 40 in even rounds and back up in odd ones. After
            // an even number of frames all stand where they began, so each call of play repeats
            // the same movements.
            for (int k = 0; k < 200; k += 9) models[std::size_t(k)]->Owner().Move({0, i % 2 ? 40.0f : -40.0f, 0});  // in and out of sight
            world.Frame(0.016f);
            // Clearing keeps the memory of the vector, so it is filled again without a new
            // request.
            found.clear();
            visuals.Find(Frustum(camera.Projection() * camera.View()), false, found);
            list.Build(found, Lighting(camera).eye, forward3);
        }
    };
    // The first frames may allocate while the buffers grow to the size they need. The twenty after
    // them ask for nothing larger, so the count must stay the same.
    play(10);
    std::size_t before = Allocations();
    play(20);
    EXPECT_EQ(Allocations(), before);
}
