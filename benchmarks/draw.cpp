/*
 * Measures how the models in a camera's view are found and sorted into a draw list, without a
 * window. The world is filled with a grid of one-triangle models, and some of them are moved with
 * the clock stopped. The timed part then goes through a fixed order: `visuals` takes in the moves,
 * finds what lies in the camera's frustum and marks it, and the list is built from those finds.
 */
#include <benchmark/benchmark.h>
#include <filesystem>
#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/frame/DrawList.h"
#include "engine/draw/frame/Visuals.h"
#include "engine/scene/World.h"

using namespace engine;

static std::shared_ptr<const Mesh> Dot() {
    MeshData data;
    for (Vec3 at : {Vec3(-0.5f, 0, 0), Vec3(0, 0.5f, 0), Vec3(0.5f, 0, 0)}) data.corners.push_back({at});
    data.triangles = {0, 1, 2};
    return std::make_shared<const Mesh>(data);
}

/// Finds and sorts what the camera sees of 10,000 models with 60 meshes. A fifth of them is in sight, and 500 move.
static void CullingAndDrawList(benchmark::State& state) {
    std::vector<std::shared_ptr<const Mesh>> meshes;
    for (int i = 0; i < 60; ++i) meshes.push_back(Dot());
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 10000; ++i) {
        SceneObject& object = world.Create("model");
        // A grid of 100 by 100, with x from -50 to 49 and z from -10 to 89. Model 250 stands at x
        // 0 and z -8.
        object.SetPosition({float(i % 100) - 50, 0, float(i / 100) - 10});
        // Gives neighbours different meshes, so the list has something to sort. 7 and 60 share no
        // factor, so all 60 meshes are used.
        object.Add<MeshRenderer>().SetMesh(meshes[std::size_t(i * 7 % 60)]);
        objects.push_back(&object);
    }
    Camera& camera = world.Create("camera").Add<Camera>();
    camera.fieldOfView = 70;
    camera.Owner().Place({-20, 14, 0}, FromEuler({30, 30, 0}));
    DrawList list;
    std::vector<std::uint32_t> found;
    float way = 0;
    for (auto _ : state) {
        state.PauseTiming();
        way = 0.01f - way;
        for (int i = 0; i < 10000; i += 20)
            objects[std::size_t(i)]->SetLocalPosition(objects[std::size_t(i)]->LocalPosition() + Vec3(way, 0, 0));
        state.ResumeTiming();
        visuals.Update();
        // Find() gets an empty list each time, and the vector keeps its memory between iterations.
        found.clear();
        visuals.Find(Frustum(camera.Projection() * camera.View()), false, found);
        visuals.MarkSeen(found);
        list.Build(found, camera.Owner().Position(), camera.Owner().Forward());
        visuals.TellChanges();
        benchmark::DoNotOptimize(list.instances.data());
    }
    state.counters["seen"] = double(found.size());
    state.counters["runs"] = double(list.solid.size());
    world.Clear();
}
BENCHMARK(CullingAndDrawList)->Unit(benchmark::kMicrosecond);
