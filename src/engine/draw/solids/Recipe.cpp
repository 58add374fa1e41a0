/*
 * Turns a recipe, a tree of nodes, into the solids that the bakery merges. For each item, Reader
 * wraps the node in a Line, computes all its placements with Places(), and then either goes down
 * into a group or lets the matching row of `kinds` build a hull. Line gives typed access to the
 * fields and remembers which were asked for, so unknown fields can only be reported once
 * everything has been read. Mistakes are collected in Problems while reading goes on with
 * substitute values. A low `detail` makes shapes coarse: fewer edges, and bevels and small faces
 * left out.
 */
#include "engine/draw/solids/Recipe.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include "engine/draw/solids/Outline.h"
#include "engine/draw/solids/Palettes.h"
#include "engine/template/Node.h"

namespace engine::solids {

// Cuts the first part off `text` and returns it. Without a separator, that is all of it. A
// separator at the very end adds no empty part.
static std::string_view NextPart(std::string_view& text, char separator) {
    std::size_t cut = text.find(separator);
    std::string_view part = text.substr(0, cut);
    text.remove_prefix(cut == text.npos ? text.size() : cut + 1);
    return part;
}

/// Reads numbers separated by commas. Returns how many there are, or nullopt if there are none or too many, or if one is not a number.
static std::optional<int> ReadNumbers(std::string_view text, float* to, int most) {
    // `to` needs room for `most` numbers. Those read before a mistake stay written. Spaces are not
    // skipped, so "1, 2" is refused.
    int count = 0;
    while (!text.empty() && count < most) {
        std::string_view part = NextPart(text, ',');
        auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), to[count++]);
        if (error != std::errc() || end != part.data() + part.size()) return {};
    }
    return text.empty() && count ? std::optional(count) : std::nullopt;
}

/// One line of a recipe. Fields that have been asked for count as known; ReportUnknown() reports all others.
class Line {
public:
    Line(const Node& node, float detail, int openSides, Problems& problems)
        : openSides(openSides), node(node), detail(detail), problems(problems) {}
    const int openSides;

    bool Has(const char* name) { return Find(name); }
    // A field counts as set unless its value says otherwise, so its mere presence is enough.
    bool Flag(const char* name) {
        const Node* field = Find(name);
        return field && field->value != "0" && field->value != "false";
    }
    float Number(const char* name, float otherwise) {
        float value = otherwise;
        // "1,2" is reported as well, since text is left over after the first number.
        if (const Node* field = Find(name); field && ReadNumbers(field->value, &value, 1) != 1) Complain(*field, "is no number");
        return value;
    }
    /// A single number stands for all three.
    Vec3 Vector(const char* name, Vec3 otherwise) {
        const Node* field = Find(name);
        if (!field) return otherwise;
        Vec3 value = otherwise;
        // Fills x, y and z in one go, as they lie next to each other in memory.
        auto count = ReadNumbers(field->value, &value.x, 3);
        if (count == 1) return Vec3(value.x);
        if (count != 3) Complain(*field, "needs one number or three");
        return value;
    }
    std::vector<Vec3> Points(const char* name, int fewest) {
        std::vector<Vec3> points;
        const Node* field = Find(name);
        std::string_view rest = field ? field->value : "";
        while (!rest.empty()) {
            std::string_view word = NextPart(rest, ';');
            Vec3 point(0);
            // The third number may be missing and is then 0. For outlines it is the rounding of
            // the corner.
            if (ReadNumbers(word, &point.x, 3).value_or(0) < 2) Complain(*field, "needs points such as 0,0;0.1,0.2");
            points.push_back(point);
        }
        if (int(points.size()) < fewest) problems.Add(node, std::string(name) + " needs at least " + std::to_string(fewest) + " points");
        // The substitute has three points, the most that any caller here asks for, so that a shape
        // can still be built.
        return int(points.size()) < fewest ? std::vector<Vec3>{{0, 0, 0}, {0.1f, 0, 0}, {0.1f, 0.1f, 0}} : points;
    }
    Outline Corners(const char* name, int fewest) {
        Outline outline;
        for (Vec3 p : Points(name, fewest)) outline.push_back({p.x, p.y, p.z});
        return outline;
    }
    Paint Colour() {
        const Node* field = Find("colour");
        auto found = field ? Palettes::FindPaint(field->value) : Paint();
        // `found` is empty only if there is a field, so `field` is not null here.
        if (!found) Complain(*field, "is no colour");
        Paint paint = found.value_or(Paint());
        paint.gloss = Number("gloss", paint.gloss);
        paint.glow = Number("glow", paint.glow);
        paint.edge = Number("edge", paint.edge);
        if (IsCoarse()) paint.edge = 0;  // without bevels, the light would spread over whole faces
        float light = Number("light", 1);
        paint.foot *= light, paint.top *= light;
        return paint;
    }

    /// Larger things need more edges to look round, but never more than can be seen.
    Fineness Round(float radius, int most = 24, float longest = 1e9f) const {
        const int fewest = !IsCoarse() ? 6 : radius < 0.1f ? 4 : 5;
        // At detail 1, a radius of 0.5 gives 6 + 11 = 17 edges. A radius of 1 would give 28 and is
        // held at `most`, 24 by default; that limit grows with details above 1.
        int around = std::max(fewest, int(std::lround((6 + 22 * radius) * detail)));
        // Coarse shapes get at most 10 edges, and long runs are not divided.
        if (IsCoarse()) return {1, std::min(around, 10)};
        return {2, std::min(around, int(float(most) * std::max(1.0f, detail))), longest};
    }
    // Finer detail makes the same bevel count as larger: 0.03 gets one step at detail 1, but two
    // at detail 2. Coarse shapes keep only bevels above 0.1, with one step.
    int BevelSteps(float bevel) const { return IsCoarse() ? bevel > 0.1f : bevel * detail < 0.045f ? 1 : bevel * detail < 0.1f ? 2 : 3; }
    bool IsCoarse() const { return detail < 0.8f; }

    // To be called last, when all fields that the shape knows have been asked for.
    void ReportUnknown() const {
        for (const Node& field : node)
            if (field.kind == Node::Kind::Field && std::find(asked.begin(), asked.end(), field.name) == asked.end())
                problems.Add(field, std::string(node.value) + " has no " + std::string(field.name));
    }

private:
    const Node* Find(const char* name) {
        // Noted even if the field is missing. The list holds views only, so the names must outlive
        // the line, as literals do.
        asked.push_back(name);
        return node.Find(name);
    }
    void Complain(const Node& field, const char* what) {
        problems.Add(field, std::string(field.name) + "=" + std::string(field.value) + " " + what);
    }

    const Node& node;
    float detail;
    Problems& problems;
    std::vector<std::string_view> asked;
};

// Moves a finished hull. The distance function is wrapped so that each point is first moved back
// to where the hull used to be; a scale would make the distances it returns wrong.
static void Turn(Hull& hull, const Mat4& place) {  // `place` must not contain a scale
    for (auto& corner : hull.corners) corner = {TransformPoint(place, corner.at), TransformDirection(place, corner.normal)};
    hull.distance = [inner = hull.distance, back = glm::inverse(place)](Vec3 p) { return inner(TransformPoint(back, p)); };
}

// Goes by the normal of the first corner of each triangle, which speaks for the whole of a flat
// face. Corners and distance function stay, so the solid shades others as before.
static void DropSides(Hull& box, const std::function<bool(Vec3 normal)>& isDropped) {
    std::vector<std::uint32_t> kept;
    for (std::size_t i = 0; i < box.triangles.size(); i += 3)
        if (!isDropped(box.corners[box.triangles[i]].normal)) kept.insert(kept.end(), &box.triangles[i], &box.triangles[i] + 3);
    box.triangles = std::move(kept);
}

/// Removes faces that cannot be seen from afar: the narrow sides of a pane or shield, and the ends of a flat bar such as a kerb.
static void DropSmallSides(Hull& box, Vec3 size) {
    constexpr float narrow = 0.045f, small = 0.12f;
    for (int axis = 0; axis < 3; ++axis) {
        const float one = size[(axis + 1) % 3], other = size[(axis + 2) % 3];
        // A pane of 1 x 1 x 0.04 keeps only the two faces across z, because the normals of the
        // other four have no part along z.
        if (size[axis] <= narrow && std::min(one, other) >= small) DropSides(box, [=](Vec3 normal) { return normal[axis] == 0; });
        // Upright bars (axis 1) are left out of this, so a post keeps its top.
        if (axis != 1 && size[axis] > 0.4f && std::max(one, other) < small) DropSides(box, [=](Vec3 normal) { return normal[axis] != 0; });
    }
}

static Hull MakeBox(Line& line) {
    float bevel = line.Number("bevel", 0.03f);
    // Asked for even if the box is coarse and ignores them, or ReportUnknown() would complain
    // about `cuts`.
    Vec3 cuts = line.Vector("cuts", Vec3(0)), size = line.Vector("size", Vec3(1));
    Hull box = Box(size, bevel, line.BevelSteps(bevel), line.IsCoarse() ? Vec3(0) : cuts);
    // Compares normals with exactly 0, so it runs while the sides of the box are still straight.
    if (line.IsCoarse()) DropSmallSides(box, size);
    if (line.Has("taper")) Taper(box, line.Number("taper", 1));
    return box;
}
/// Cuts a layer off at y = 0 and y = -1, so that the walls of stacked blocks meet without a seam.
static void KeepWithinBlock(Hull& hull) {
    std::vector<std::uint32_t> kept;
    for (std::size_t i = 0; i < hull.triangles.size(); i += 3) {
        float a = hull.corners[hull.triangles[i]].at.y, b = hull.corners[hull.triangles[i + 1]].at.y,
              c = hull.corners[hull.triangles[i + 2]].at.y;
        // Triangles that lie wholly outside go. Those that cross a limit are kept and flattened
        // onto it below. With `top` at 0.05, the top face disappears and the walls end at 0,
        // without their bevel.
        if (std::min({a, b, c}) > 0 || std::max({a, b, c}) < -1) continue;
        for (std::size_t k = i; k < i + 3; ++k) kept.push_back(hull.triangles[k]);
    }
    hull.triangles = std::move(kept);
    for (auto& corner : hull.corners) corner.at.y = std::clamp(corner.at.y, -1.0f, 0.0f);
}

/// A layer of a block. It leans out over open sides. On the others it reaches into the neighbours, where ReadPart() has it cut off.
static Hull MakeLayer(Line& line) {
    float top = line.Number("top", 0), foot = line.Number("foot", -1), bevel = line.Number("bevel", 0.045f), lean = line.Number("lean", 0);
    // An open side ends at the edge of the block, 0.5, plus the lean. A closed one goes on to 0.9,
    // so that its bevel lies beyond the cut at 0.5.
    auto end = [&](int side) { return line.openSides & side ? 0.5f + lean : 0.9f; };
    Vec3 low(-end(openLeft), foot, -end(openFront)), high(end(openRight), top, end(openBack));
    Hull hull = Box(high - low, bevel, line.IsCoarse() ? 0 : 1, line.IsCoarse() ? Vec3(0) : line.Vector("cuts", Vec3(0)));
    // Has to come before KeepWithinBlock(), which expects heights as they are in the block.
    Turn(hull, MakeMatrix((low + high) * 0.5f, noRotation, one3));
    KeepWithinBlock(hull);
    if (line.Has("taper")) Taper(hull, line.Number("taper", 1));
    return hull;
}
static Hull MakeBall(Line& line) {
    // The largest radius decides the number of edges, so a long ellipsoid stays round.
    Vec3 radii = line.Vector("radius", Vec3(0.5f));
    return Ball(radii, line.Number("roundness", 1), line.Round(std::max({radii.x, radii.y, radii.z})).around);
}
static Hull MakeCylinder(Line& line) {
    float r = line.Number("radius", 0.5f), h = line.Number("height", 1) / 2, bevel = line.Number("bevel", 0.02f);
    // The profile runs from the axis at the bottom to the axis at the top, with x as the distance
    // from the axis. Half the height is passed as the longest run.
    return Lathe({{0, -h}, {r, -h, bevel}, {r, h, bevel}, {0, h}}, line.Round(r, 24, h));
}
static Hull MakeCone(Line& line) {
    float foot = line.Number("radius", 0.5f), top = line.Number("top", 0), h = line.Number("height", 1),
          bevel = line.Number("bevel", 0.02f);
    Outline profile{{0, 0}, {foot, 0, bevel}, {top, h, bevel}};
    // A pointed cone already ends on the axis. Another point there would make an edge without
    // length.
    if (top > 0) profile.push_back({0, h});
    return Lathe(profile, line.Round(std::max(foot, top), 24, h / 3));
}
static Hull MakeCapsule(Line& line) {
    float r = line.Number("radius", 0.25f), h = line.Number("height", 1) / 2;
    // Rounding by the whole radius turns the flat ends into half balls. They are part of the
    // height.
    return Lathe({{0, -h}, {r, -h, r}, {r, h, r}, {0, h}}, line.Round(r));
}
static Hull MakeWedge(Line& line) {
    Vec3 half = line.Vector("size", Vec3(1)) * 0.5f;
    float bevel = line.Number("bevel", 0.02f);
    // The triangle is drawn with z as its horizontal axis and extruded by the width. The quarter
    // turn below then lays the width along x.
    Hull hull = Extrusion({{-half.z, -half.y, bevel}, {half.z, -half.y, bevel}, {half.z, half.y, bevel}}, half.x * 2, bevel, line.Round(0));
    Turn(hull, MakeMatrix(zero3, FromEuler({0, 90, 0}), one3));
    return hull;
}
static Hull MakeTorus(Line& line) {
    float r = line.Number("radius", 0.5f), thick = line.Number("thickness", 0.1f) / 2;
    std::vector<Vec3> ring;
    int corners = line.Round(r, 28).around;
    // The first point is not repeated at the end, because the tube is told to close the ring.
    for (int i = 0; i < corners; ++i) {
        float angle = 2 * pi * float(i) / float(corners);
        ring.push_back({r * std::cos(angle), 0, r * std::sin(angle)});
    }
    return Tube(ring, [thick](float) { return thick; }, true, {1, line.IsCoarse() ? 4 : thick < 0.03f ? 6 : 8});
}
static Hull MakeLathe(Line& line) {
    Outline profile = line.Corners("profile", 2);
    float widest = 0;
    for (OutlinePoint& p : profile) {
        widest = std::max(widest, p.x);
        // Small roundings cost many triangles and hardly show on coarse shapes.
        if (line.IsCoarse() && p.rounding < 0.13f) p.rounding = 0;
    }
    const int most = int(line.Number("around", 24));
    Fineness fine = line.Round(widest, most, line.Number("cut", 1e9f));
    // Keeps at least a third of what was asked for, so that it stays round.
    if (line.Has("around")) fine.around = std::max(fine.around, most / 3);
    fine.steps = line.IsCoarse() ? 1 : int(line.Number("steps", 3));
    return Lathe(profile, fine);
}
static Hull Extrude(Line& line, const Outline& outline) {
    float thickness = line.Number("thickness", 0.1f), bevel = line.Number("bevel", 0.015f);
    // Read before the coarse case is split off, so that it counts as known there, too.
    int steps = int(line.Number("steps", 2));
    if (!line.IsCoarse()) return Extrusion(outline, thickness, bevel, {steps});
    Outline plain = outline;
    for (OutlinePoint& p : plain) p.rounding = p.rounding < 0.06f ? 0 : p.rounding;
    return Extrusion(plain, thickness, 0, {1});
}
static Hull MakeOutline(Line& line) {
    Outline points = line.Corners("points", 3);
    if (IsClockwise(points)) std::ranges::reverse(points);  // otherwise the faces would look inwards
    return Extrude(line, points);
}
static Hull MakeStar(Line& line) {
    float outer = line.Number("radius", 0.5f), inner = line.Number("inner", outer / 2), rounding = line.Number("rounding", outer * 0.16f);
    int points = int(line.Number("points", 5));
    Outline star;
    // Tips and notches alternate, starting with a tip at the top. The angle grows, so the outline
    // is counter-clockwise as Extrude() needs it.
    for (int i = 0; i < 2 * points; ++i) {
        float angle = pi / 2 + pi * float(i) / float(points), r = i % 2 ? inner : outer;
        star.push_back({r * std::cos(angle), r * std::sin(angle), i % 2 ? rounding * 0.6f : rounding});
    }
    return Extrude(line, star);
}
static Hull MakeHeart(Line& line) {
    // Counter-clockwise from the lower tip, for a radius of 1. The roundings are scaled along with
    // the points.
    Outline heart{{0, -0.98f, 0.16f}, {1.06f, 0.06f, 0.62f},  {0.98f, 0.92f, 0.5f},  {0.14f, 0.92f, 0.42f},
                  {0, 0.46f, 0.02f},  {-0.14f, 0.92f, 0.42f}, {-0.98f, 0.92f, 0.5f}, {-1.06f, 0.06f, 0.62f}};
    float size = line.Number("radius", 0.5f);
    for (OutlinePoint& p : heart) p = {p.x * size, p.y * size, p.rounding * size};
    return Extrude(line, heart);
}
static Hull MakeTube(Line& line) {
    std::vector<Vec3> path = line.Points("path", 2);
    float start = line.Number("radius", 0.05f), end = line.Number("end", start), middle = line.Number("middle", (start + end) / 2),
          longest = 0;
    for (std::size_t i = 0; i + 1 < path.size(); ++i) longest = std::max(longest, glm::length(path[i + 1] - path[i]));
    // A straight tube needs no steps between its ends. Otherwise the longest piece decides: 0.9 /
    // 0.16 gives 5. Thicker tubes get more edges around.
    int steps = path.size() == 2 ? 1 : std::clamp(int(longest / 0.16f), 3, 6), around = middle < 0.02f ? 5 : middle < 0.045f ? 7 : 11;
    if (line.IsCoarse()) steps = path.size() == 2 ? 1 : 2, around = 4;
    // Chosen so that the curve below passes through `middle` at t = 0.5, where t * (1 - t) is a
    // quarter. With 0.05 at both ends and 0.1 in the middle, bulge is 0.2, and 0.05 + 0.2 / 4 =
    // 0.1.
    float bulge = 4 * middle - 2 * (start + end);
    return Tube(path, [=](float t) { return start + (end - start) * t + bulge * t * (1 - t); }, false, {steps, around});
}

// Links the name of a shape to the function that builds it. AddShape() searches it, so a new shape
// needs only its function and a row here.
static const struct {
    std::string_view kind;
    Hull (*make)(Line&);
} kinds[] = {
    {"box", MakeBox},            // size, bevel, cuts (extra corners along each axis, for baked shade), taper
    {"layer", MakeLayer},        // top, foot, bevel, lean, cuts, taper
    {"ball", MakeBall},          // radius (one or three), roundness
    {"cylinder", MakeCylinder},  // radius, height, bevel; upright around its centre
    {"cone", MakeCone},          // radius, top, height, bevel; stands on its foot
    {"capsule", MakeCapsule},    // radius, height
    {"wedge", MakeWedge},        // size, bevel; rises towards -z
    {"torus", MakeTorus},        // radius, thickness; lies flat
    {"lathe", MakeLathe},        // profile: "x,y,rounding;..." from the foot up; around, steps, cut
    {"outline", MakeOutline},    // points: "x,y,rounding;..." all the way round; thickness, bevel, steps
    {"star", MakeStar},          // radius, inner, points, rounding, thickness, bevel
    {"heart", MakeHeart},        // radius, thickness, bevel
    {"tube", MakeTube},          // path: "x,y,z;..."; radius, and its values in the `middle` and at the `end`
};

// Turns around the vertical axis, in degrees.
static Mat4 Heading(float yaw) { return MakeMatrix(zero3, FromEuler({0, yaw, 0}), one3); }

/// Applies each of `turns` to each of `places`.
static std::vector<Mat4> Repeat(const std::vector<Mat4>& places, const std::vector<Mat4>& turns) {
    std::vector<Mat4> all;
    for (const Mat4& turn : turns)
        for (const Mat4& place : places) all.push_back(turn * place);
    return all;
}

/// Spreads copies evenly over an ellipsoid, as wool grows on a sheep.
static std::vector<Mat4> Cover(Line& line, const std::vector<Mat4>& places) {
    constexpr float goldenTurn = 2.4f;  // radians
    std::vector<Mat4> spots;
    Vec3 radii = line.Vector("over", one3);
    float count = line.Number("cover", 1);
    // Equal steps in height cover equal areas of a ball. Starting at a half avoids the poles: a
    // count of 4 gives the heights 0.75, 0.25, -0.25 and -0.75.
    for (float i = 0.5f; i < count; ++i) {
        float height = 1 - 2 * i / count, width = std::sqrt(1 - height * height);
        spots.push_back(
            MakeMatrix(Vec3(width * std::cos(i * goldenTurn), height, width * std::sin(i * goldenTurn)) * radii, noRotation, one3));
    }
    // The spots come first, so they lie in the space of each placement and follow its turn and
    // scale.
    return Repeat(spots, places);
}

/// All placements that a line asks for with `at`, `mirror`, `copies`, `cover` and `side`.
static std::vector<Mat4> Places(Line& line, const Mat4& within) {
    std::vector<Mat4> places{MakeMatrix(line.Vector("at", zero3), FromEuler(line.Vector("turn", zero3)), line.Vector("scale", one3))};
    // The scale of -1 turns the triangles inside out. Baking puts that right.
    if (line.Flag("mirror")) places = Repeat(places, {Mat4(1), MakeMatrix(zero3, noRotation, {-1, 1, 1})});
    std::vector<Mat4> turns;
    float copies = line.Number("copies", 1);
    for (float i = 0; i < copies; ++i) turns.push_back(Heading(360 * i / copies));
    places = Repeat(places, turns);
    if (line.Has("cover")) places = Cover(line, places);
    if (line.Flag("side")) {
        turns.clear();
        // The shape is described for the side of bit 0 and turned by a quarter for each further
        // bit. If no side is open, there is no placement at all.
        for (int i = 0; i < 4; ++i)
            if (line.openSides >> i & 1) turns.push_back(Heading(-90.0f * float(i)));
        places = Repeat(places, turns);
    }
    // The surrounding group comes last, so everything above happens within its space.
    return Repeat(places, {within});
}

/// Collects the solids of a list of shapes.
struct Reader {
    float detail;
    int openSides;
    Problems& problems;
    Part part;

    void Add(const Node& list, const Mat4& within);
    void AddShape(Line& line, const Node& node, const std::vector<Mat4>& places);
    void AddEyes(Line& line, const Mat4& place);
};

void Reader::AddShape(Line& line, const Node& node, const std::vector<Mat4>& places) {
    auto kind = std::find_if(std::begin(kinds), std::end(kinds), [&](auto& k) { return k.kind == node.value; });
    if (kind == std::end(kinds)) return problems.Add(node, "no shape is called " + std::string(node.value));
    // The hull is built once, and each placement gets a copy. A `mark` does not shade others, and
    // what is `unseen` does nothing else.
    Piece piece{kind->make(line), Mat4(1), line.Colour(), line.Number("shade", 1), !line.Flag("mark"), !line.Flag("unseen")};
    for (const Mat4& place : places) {
        piece.place = place;
        part.pieces.push_back(piece);
    }
    // Placements, shape and paint have all read their fields by now.
    line.ReportUnknown();
}

/// The black eyes that all living things share. They look along -z and have a glint.
void Reader::AddEyes(Line& line, const Mat4& place) {
    float apart = line.Number("apart", 0.1f), radius = line.Number("radius", 0.05f);
    Paint ink = Palettes::FindPaint("ink").value_or(Paint()), glint;
    glint.glow = 0.9f;
    const bool isLarge = radius > 0.1f;  // keeps its glint at the lowest quality, too
    const int around = std::max(line.Round(radius * 2).around, isLarge ? 7 : 0);
    for (float side : {-apart, apart}) {
        // The glint is moved the same way in both eyes, not mirrored, as if one light shone on
        // both.
        Mat4 eye = place * MakeMatrix({side, 0, 0}, noRotation, one3),
             spot = eye * MakeMatrix(Vec3(-0.18f, 0.38f, -0.36f) * radius, noRotation, one3);
        // Flattest along z. The eyes cast no shade and take only a fifth of it themselves.
        part.pieces.push_back({Ball(Vec3(0.62f, 1, 0.45f) * radius, 1, around), eye, ink, 0.2f, false});
        if (isLarge || !line.IsCoarse())
            part.pieces.push_back({Ball(Vec3(0.26f * radius), 1, line.Round(0).around), spot, glint, 1, false});
    }
    line.ReportUnknown();
}

void Reader::Add(const Node& list, const Mat4& within) {
    for (const Node& node : list) {
        // The fields of the list are among its children, too.
        if (node.kind != Node::Kind::Item) continue;
        Line line(node, detail, openSides, problems);
        std::vector<Mat4> places = Places(line, within);
        // `fine` is asked for first, so that it counts as known at high detail as well. For a
        // group, this skips everything in it.
        if (line.Flag("fine") && line.IsCoarse()) continue;
        if (node.value == "eyes") {
            // Only the first placement is used; AddEyes() makes the pair itself.
            AddEyes(line, places[0]);
            continue;
        }
        if (node.value != "group") {
            AddShape(line, node, places);
            continue;
        }
        line.ReportUnknown();
        // The contents are read anew for each placement of the group, which becomes the space they
        // are placed in.
        for (const Mat4& place : places) Add(node, place);
    }
}

Part ReadPart(const Node& shapes, float detail, int openSides, Problems& problems) {
    Reader reader{detail, openSides, problems, {}};
    reader.Add(shapes, Mat4(1));
    // A block among neighbours is cut off at each side that is not open, half a block from the
    // centre.
    if (openSides != standsAlone) {
        reader.part.isTile = true;
        // In the order of the bits in `openSides`. The first plane keeps z + 0.5 >= 0, which is
        // everything from z = -0.5 on.
        const Vec4 inwards[] = {{0, 0, 1, 0.5f}, {-1, 0, 0, 0.5f}, {0, 0, -1, 0.5f}, {1, 0, 0, 0.5f}};
        for (int i = 0; i < 4; ++i)
            if (!(openSides >> i & 1)) reader.part.cuts.push_back(inwards[i]);
    }
    // A member of a local variable is not moved by itself, and a copy would duplicate all hulls.
    return std::move(reader.part);
}

}  // namespace engine::solids
