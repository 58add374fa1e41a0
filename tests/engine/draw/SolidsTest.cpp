/*
 * Builds solids from template text and checks the geometry of their meshes: closed surfaces,
 * hidden parts left out, seams between blocks, and the choice of triangles by direction of view.
 * Most tests go through MeshOf, which adds a template under a new name, makes one object of it,
 * takes its mesh and destroys the object again. The others read the mistakes reported for a
 * template, or feed SolidMeshes with files cut short. Templates stay registered after a test, so
 * names must not clash by accident.
 */
#include <gmock/gmock.h>
#include <map>
#include <random>
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/frame/Facing.h"
#include "engine/draw/solids/Recipe.h"
#include "engine/draw/solids/Solid.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

using namespace engine;
using namespace testing;

namespace {

/// Expects a closed surface: each edge belongs to two triangles, which run along it in opposite directions.
void ExpectClosed(const MeshData& mesh) {
    using Place = std::tuple<int, int, int>;
    // Names a corner by its place, rounded to 1/2000 of a unit, and not by its number. Corners
    // that share a place but are stored separately thus count as one; x = 0.25 becomes 500.
    auto place = [&](std::uint32_t corner) {
        Vec3 at = mesh.corners[corner].at * 2000.0f;
        return Place(std::lround(at.x), std::lround(at.y), std::lround(at.z));
    };
    std::map<std::pair<Place, Place>, int> edges;
    for (std::size_t i = 0; i < mesh.triangles.size(); ++i) {
        // The corner after the last one of a triangle is its first: i = 5 leads back to 3.
        Place from = place(mesh.triangles[i]), to = place(mesh.triangles[i % 3 == 2 ? i - 2 : i + 1]);
        if (from == to) continue;
        // A triangle running from A to B adds 1 to AB and takes 1 from BA; its neighbour running
        // from B to A undoes both. Whatever is not 0 at the end is an edge without a counterpart,
        // or one whose triangles run the same way.
        ++edges[{from, to}];
        --edges[{to, from}];
    }
    int open = 0;
    for (auto& [edge, balance] : edges) open += balance != 0;
    EXPECT_EQ(open, 0);
}

/// Builds the mesh of a Solid from template lines that list its shapes.
std::shared_ptr<const Mesh> MeshOf(const std::string& shapes, const std::string& fields = "ground=0") {
    // A new name for each call keeps the templates apart, so two calls that give the same mesh do
    // so because of their shapes.
    static int count = 0;
    std::string name = "Shape" + std::to_string(++count);
    Problems problems;
    // The lines in shapes need twelve spaces in front and a line break at their end, as they are
    // put in unchanged.
    Template::AddText("folder Test\n" + name + "\n    + Solid " + fields + "\n        shapes\n" + shapes, problems);
    EXPECT_THAT(problems.lines, IsEmpty());
    SceneObject& object = Resources::Load<Template>("Test/" + name)->Instantiate();
    auto mesh = object.Get<MeshRenderer>()->GetMesh();
    // The mesh is shared, so the caller's pointer keeps it alive without the object.
    world.DestroyNow(object);
    return mesh;
}

}  // namespace

class EveryShape : public TestWithParam<const char*> {};
TEST_P(EveryShape, IsClosedAndLooksOutwards) {
    auto mesh = MeshOf(std::string("            - ") + GetParam() + "\n");
    // At least 12 triangles, as many as a plain box needs for its six sides.
    ASSERT_GT(mesh->Fine().triangles.size(), 11u);
    ExpectClosed(mesh->Fine());
    ExpectClosed(mesh->Coarse());
    float volume = 0;
    const MeshData& fine = mesh->Fine();
    for (std::size_t i = 0; i < fine.triangles.size(); i += 3) {
        Vec3 a = fine.corners[fine.triangles[i]].at, b = fine.corners[fine.triangles[i + 1]].at, c = fine.corners[fine.triangles[i + 2]].at;
        // Adds the signed volume of the tetrahedron between the origin and the triangle. For a
        // closed surface the sum is the enclosed volume, positive if the triangles run
        // anticlockwise seen from outside and negative if the surface is inside out.
        volume += glm::dot(a, glm::cross(b, c)) / 6;
    }
    EXPECT_GT(volume, 0);
    EXPECT_LE(mesh->Coarse().triangles.size(), fine.triangles.size());
}
// The two outlines list the same points in opposite order, as both directions must give a surface
// that looks outwards. Their point 0.5,0.4 makes the shape concave.
INSTANTIATE_TEST_SUITE_P(Shapes, EveryShape,
                         Values("box size=1,0.5,2 bevel=0.1 cuts=1,0,2", "box size=1 bevel=0 taper=0.5",
                                "ball radius=0.5,0.3,0.4 roundness=0.8", "cylinder radius=0.4 height=1 bevel=0.05",
                                "cone radius=0.4 height=1", "capsule radius=0.2 height=1", "wedge size=1,0.5,2",
                                "torus radius=0.5 thickness=0.2", "lathe profile=0,0;0.4,0,0.05;0.2,0.6,0.1;0,0.7",
                                "outline points=0,0,0.02;1,0,0.02;1,1,0.02;0.5,0.4,0.05;0,1,0.02 thickness=0.2",
                                "outline points=0,1,0.02;0.5,0.4,0.05;1,1,0.02;1,0,0.02;0,0,0.02 thickness=0.2", "star radius=0.5",
                                "star radius=0.085 rounding=0.012 bevel=0.014", "heart radius=0.5",
                                "tube path=0,0,0;0.5,0.5,0;1,0,0.3 radius=0.1 end=0.05"));

TEST(Solids, WhatLiesInsideAnotherIsLeftOut) {
    // No corner of a box of size 0.3 is further than 0.26 from its middle, so the ball of radius
    // 0.5 hides it whole.
    auto ball = MeshOf("            - ball radius=0.5\n"), both = MeshOf("            - ball radius=0.5\n            - box size=0.3\n");
    EXPECT_EQ(both->Fine().triangles.size(), ball->Fine().triangles.size());
    auto unseen = MeshOf("            - ball radius=0.5\n            - box size=3 at=0,-2,0 unseen=1\n");
    EXPECT_EQ(unseen->Fine().triangles.size(), ball->Fine().triangles.size());
    EXPECT_LT(unseen->Fine().corners[0].open, ball->Fine().corners[0].open);  // the invisible box shades the ball from below
    auto unshaded = MeshOf("            - ball radius=0.5\n            - box size=3 at=0,-2,0 unseen=1\n", "ground=0 reach=0");
    EXPECT_GT(unshaded->Fine().corners[0].open, unseen->Fine().corners[0].open);
}

TEST(Solids, CopiesOfAPartShareItsMesh) {
    std::string ball = "            - ball radius=0.31\n";
    // Compares pointers, not contents. Both meshes live until the comparison is over, so equal
    // addresses mean one shared mesh.
    EXPECT_EQ(MeshOf(ball), MeshOf(ball));
    EXPECT_NE(MeshOf(ball), MeshOf(ball, "ground=0 reach=0.1"));
}

TEST(Solids, BlocksMeetWithoutWallOrGap) {
    std::string layer = "            - layer bevel=0.05 lean=0.04\n";
    // The bits of open stand for the four sides. 15 has them all; 13 lacks the bit 2, for the side
    // at +x, and 7 lacks the bit 8, for the side at -x. An open side leans out by 0.04, from 0.5
    // to 0.54; a closed one ends at 0.5 exactly.
    auto alone = MeshOf(layer, "ground=0 open=15"), left = MeshOf(layer, "ground=0 open=13"), right = MeshOf(layer, "ground=0 open=7");
    EXPECT_NEAR(alone->LocalBounds().high.x, 0.54f, 0.001f);
    EXPECT_NEAR(left->LocalBounds().high.x, 0.5f, 1e-5f);
    // Neighbouring blocks have no wall where they meet, and the same outline.
    auto border = [](const Mesh& mesh, float x) {
        // Starts inside out, so that the first corner added sets both ends.
        Bounds outline{Vec3(1e9f), Vec3(-1e9f)};
        const MeshData& fine = mesh.Fine();
        for (std::size_t i = 0; i < fine.triangles.size(); i += 3) {
            int there = 0;
            for (std::size_t k = i; k < i + 3; ++k) {
                Vec3 at = fine.corners[fine.triangles[k]].at;
                if (std::abs(at.x - x) > 1e-4f) continue;
                outline.Add({at, at});
                ++there;
            }
            // Three corners on the border would mean that the triangle lies in it, which is a
            // wall.
            EXPECT_LT(there, 3);
        }
        return outline;
    };
    Bounds one = border(*left, 0.5f), other = border(*right, -0.5f);
    // Both sides along z are open and lean out: 1 + 2 · 0.04 = 1.08.
    EXPECT_NEAR(one.Size().z, 1.08f, 0.001f);
    EXPECT_EQ(one.Size(), other.Size());
}

TEST(Solids, MistakesAreToldWithTheirLine) {
    Problems problems;
    Template::AddText(
        "folder Test\nWrong\n    + Solid\n        shapes\n            - sphere radius=1\n            - box size=1,2\n"
        "            - ball color=red\n            - ball colour=red\n            - lathe profile=1,1\n",
        problems);
    // Reading the text does not look into the shapes; their mistakes come up only in Check.
    ASSERT_THAT(problems.lines, IsEmpty());
    problems = {};
    Resources::Load<Template>("Test/Wrong")->Check(problems);
    EXPECT_THAT(problems.lines,
                ElementsAre("text:5: no shape is called sphere", "text:6: size=1,2 needs one number or three", "text:7: ball has no color",
                            "text:8: colour=red is no colour", "text:9: profile needs at least 2 points"));
    // Replaces the faulty template by an empty one of the same name, so that its mistakes do not
    // stay behind for other tests.
    Template::AddText("folder Test\nWrong\n", problems);
}

/// The last number in the file belongs to the mesh, so a changed one shows whether the file was used.
TEST(SolidMeshes, ADamagedFileOfMeshesIsBakedAnew) {
    Problems problems;
    // The number is also the last digit of the radius, 0.30 to 0.35, so each round has a recipe
    // that no earlier round has baked.
    Template::AddText("folder Test\nBaked_{i}\n    for i=0..5\n    + Solid\n        shapes\n            - cone radius=0.3{i}\n", problems);
    ASSERT_THAT(problems.lines, IsEmpty());
    static std::string files[6];  // SolidMeshes keeps referring to them
    for (int i = 0; i < 6; i++) {
        SceneObject& parent = world.Create("parent");
        // While the parent is inactive the solid does not fetch its mesh, which leaves time to
        // open the file first.
        parent.SetActive(false);
        auto* solid = Resources::Load<Template>("Test/Baked_" + std::to_string(i))->Instantiate(&parent).Get<Solid>();
        std::string& file = files[i] = SolidMeshes::Pack({solid->Recipe(), solid->Recipe()});
        ASSERT_NE(file[file.size() - 4], 0);
        // The file ends with a corner number of four bytes, lowest byte first. Clearing that byte
        // turns a number below 256 into 0, and the ASSERT above makes sure that it was not 0
        // before.
        file[file.size() - 4] = 0;
        const std::size_t size =
            std::array{std::size_t(1), std::size_t(9), std::size_t(50), file.size() / 2, file.size() - 1, file.size()}[i];
        SolidMeshes::Open(std::string_view(file).substr(0, size));
        parent.SetActive(true);
        EXPECT_GT(solid->GetMesh()->Fine().triangles.size(), 10u);
        // Five rounds cut the file short, from 1 byte to all but one, and must bake the mesh
        // themselves. Only the whole file may bring the altered 0.
        EXPECT_EQ(solid->GetMesh()->Coarse().triangles.back() == 0, size == file.size()) << size;
    }
    world.Clear();
}

/// Seen from any direction, beyond a minimum distance, only triangles that face away are left out.
TEST(Solids, OnlyTrianglesThatNobodySeesAreLeftOut) {
    const auto mesh =
        MeshOf("            - ball radius=0.4\n            - torus at=0,0.3,0 radius=0.3\n            - box at=0.4,0,0.2 turn=20,30,0\n");
    const MeshData& all = mesh->Fine();
    std::mt19937 chance(1);
    std::normal_distribution<float> any;
    std::size_t kept = 0;
    constexpr int views = 2000;
    for (int i = 0; i < views; i++) {
        // Three normally distributed numbers, normalized, give directions spread evenly over the
        // sphere. The fixed seed repeats the same ones in each run.
        const Vec3 way = glm::normalize(Vec3(any(chance), any(chance), any(chance)));
        // The nearest eye for which the choice has to hold; a smaller Facing::largest would move
        // it further away.
        const Vec3 eye = mesh->LocalBounds().Centre() + way * (mesh->Radius() / Facing::largest);
        const std::vector<std::uint32_t> seen = Facing::TrianglesSeen(all, Facing::Of(way));
        kept += seen.size();
        for (std::size_t k = 0, next = 0; k < all.triangles.size(); k += 3) {
            // The triangles seen keep their order, so one walk through both lists finds those left
            // out: each that is not the next one seen.
            if (next < seen.size() && std::equal(&seen[next], &seen[next] + 3, &all.triangles[k])) {
                next += 3;
                continue;
            }
            const Vec3 a = all.corners[all.triangles[k]].at, b = all.corners[all.triangles[k + 1]].at,
                       c = all.corners[all.triangles[k + 2]].at;
            // The eye must lie behind the plane of a triangle left out, or in it but for rounding.
            ASSERT_LE(glm::dot(glm::cross(b - a, c - a), eye - a), 1e-6f) << "from " << way.x << " " << way.y << " " << way.z;
        }
    }
    // On average less than 72% may be kept; otherwise a choice that leaves nothing out would pass.
    EXPECT_LT(kept, views * all.triangles.size() * 0.72);
}
