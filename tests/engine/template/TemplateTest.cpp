/*
 * Checks the way from template text to live objects: fields set by description, references between
 * parts, operations bound by name, and messages for mistakes. The types at the top have fields of
 * many kinds, and their DESCRIBE blocks name what the text may set. SetUp adds the text,
 * Resources::Load finds a template by folder and name, and Instantiate builds a copy that the
 * tests compare with the text. TearDown clears the world, so that no object reaches the next test.
 */
#include <gmock/gmock.h>
#include "engine/base/NamedEnum.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// ---- types with all kinds of fields, for the template below
struct Behaviour {
    struct Description;
    // Gadget owns derived objects through pointers to this type, so the destructor must be
    // virtual. That also makes the dynamic_cast in the tests possible.
    virtual ~Behaviour() = default;
    int power = 1;
};
DESCRIBE_RECORD(Behaviour) { FIELDS(power); }

struct Roll : Behaviour {
    struct Description;
    // The text gives the name of a part, which is resolved anew for each copy.
    Ref<SceneObject> around;
};
DESCRIBE_RECORD(Roll) { FIELDS(around); }

struct Stop {
    struct Description;
    Vec3 position{0};
    float seconds = 1;
};
DESCRIBE_RECORD(Stop) { FIELDS(position, seconds); }

// Values count on from a given one: linear is 0, backOut 7 and sineIn 8.
NAMED_ENUM(TYPE_EASE, linear, backOut = 7, sineIn)

struct Setting : Asset {
    struct Description;
    int speed = 0;
    std::vector<Colour> colours;
};
DESCRIBE_RECORD(Setting) { FIELDS(speed, colours); }

class Gadget : public Component {
public:
    struct Description;
    void Count() { ++calls; }
    void Take(int value) { taken = value; }

    std::vector<Stop> route;
    std::vector<std::unique_ptr<Behaviour>> behaviours;
    std::vector<Vec3> points;
    Callback<> onClick;
    Event<int> onValue;
    Ref<Gadget> friendly;
    Ref<Template> spawned;
    Ref<Setting> setting;
    TYPE_EASE ease{};
    Quat turn = noRotation;
    int calls = 0, taken = 0;

protected:
    // Keeps the position seen while waking, which shows that a copy is placed before Awake runs.
    void Awake() override { awakeAt = Owner().Position(); }

public:
    Vec3 awakeAt{0};
};
DESCRIBE(Gadget) {
    FIELDS(route, behaviours, points, onClick, onValue);
    // friend is a C++ keyword, so the member cannot have the name that the field has in the text.
    Field("friend", &Gadget::friendly);
    FIELDS(spawned, setting, ease, turn);
    // Lets the text bind these methods to onClick and onValue. Count takes nothing and Take an
    // int, so each fits only the one with the same arguments.
    OPERATIONS(Count, Take);
}

struct Marked : Component {
    struct Description;
    std::string mark;
};
// A line field is written on the line of the object itself, as in Deep mark=top, and brings its
// component along without a + line.
DESCRIBE(Marked) { LineField("mark", &Marked::mark); }

struct BigGadget : Gadget {
    struct Description;
};
// Empty, yet the text sets friend on a BigGadget and binds its Take: both come from the
// description of Gadget.
DESCRIBE(BigGadget) {}

// References name parts by path or by name alone: Inner/Deep and Deep both lead to the same part,
// Gadget$ to the root, and Gadget.Take without a part means a component of the same object. A line
// under behaviours that starts with a class makes an object of that class, one without makes a
// plain Behaviour.
constexpr const char* text = R"(
folder Test
Gadget$ tag=thing layer=UI scale=2
    + Gadget friend=Inner/Deep onClick=Inner:Gadget.Count onValue=Gadget.Take,Deep:BigGadget.Take ease=sineIn
        turn=0,90,0 points=0,0,1;0,0,2 spawned=Test/Small setting=Test/Fast
        route
            - position=0,2,0
            - position=0,-2,0 seconds=3
        behaviours
            - Roll power=9 around=Inner
            - power=4
    Inner at=1,2,3 active=0
        + Gadget enabled=0
        Deep mark=top layer=Default
            + BigGadget friend=Gadget$
Small
Fast = Setting speed=5 colours=FF0000,00FF0080
)";

class TemplateTest : public testing::Test {
protected:
    void SetUp() override { Add(text); }
    void TearDown() override { world.Clear(); }
    // Mistakes of form fail the test here. Unknown fields and names pass and come out only in
    // CheckAll.
    void Add(std::string_view text) {
        Problems problems;
        Template::AddText(text, problems);
        EXPECT_THAT(problems.lines, ElementsAre());
    }
};

}  // namespace

TEST_F(TemplateTest, ACopyStandsWholeAndByItself) {
    SceneObject& parent = world.Create("parent");
    parent.SetPosition({10, 0, 0});
    Template& gadget = *Resources::Load<Template>("Test/Gadget$");
    // The given position is a world position, so the parent at x = 10 does not shift it. The
    // second copy is given none and stands where its parent is.
    SceneObject& copy = gadget.Instantiate({5, 0, 0}, noRotation, &parent);
    SceneObject& other = gadget.Instantiate(&parent);

    auto& first = *copy.Get<Gadget>();
    EXPECT_EQ(first.awakeAt, Vec3(5, 0, 0));
    EXPECT_EQ(other.Position(), Vec3(10, 0, 0));
    EXPECT_EQ(copy.name, "Gadget$");
    EXPECT_EQ(copy.tag, "thing");
    EXPECT_EQ(copy.LocalScale(), Vec3(2));
    SceneObject& deep = *copy.Child("Inner/Deep");
    // Inner's (1,2,3) times the root's scale of 2, plus the root's (5,0,0), is (7,4,6).
    EXPECT_EQ(deep.Position(), Vec3(7, 4, 6));
    EXPECT_FALSE(deep.IsActive());
    EXPECT_FALSE(copy.Child("Inner")->Get<Gadget>()->IsEnabled());
    // A part without a layer takes the one above it: Inner has UI from the root, while Deep names
    // Default, which is 0.
    EXPECT_EQ(deep.Parent()->Layer(), copy.Layer());
    EXPECT_EQ(deep.Layer(), 0);
    EXPECT_EQ(deep.Get<Marked>()->mark, "top");

    EXPECT_EQ(first.friendly, deep.Get<Gadget>());
    EXPECT_EQ(deep.Get<Gadget>()->friendly, &first);
    EXPECT_EQ(first.route.size(), 2u);
    EXPECT_EQ(first.route[1].seconds, 3);
    EXPECT_EQ(first.points, (std::vector<Vec3>{{0, 0, 1}, {0, 0, 2}}));
    EXPECT_EQ(int(first.ease), 8);
    EXPECT_TRUE(AlmostEqual(first.turn, FromEuler({0, 90, 0})));
    EXPECT_EQ(first.spawned, Resources::Load<Template>("Test/Small"));
    EXPECT_EQ(first.setting->speed, 5);
    // The fourth pair of digits is alpha: hex 80 is 128 of 255.
    EXPECT_EQ(first.setting->colours.at(1), Colour(0, 1, 0, 128 / 255.f));

    // Each copy owns its behaviours, and the reference in Roll points to the Inner of the same
    // copy, never into the template or a sister.
    EXPECT_NE(first.behaviours[0], other.Get<Gadget>()->behaviours[0]);
    EXPECT_EQ(dynamic_cast<Roll&>(*first.behaviours[0]).around, copy.Child("Inner"));
    EXPECT_EQ(dynamic_cast<Roll&>(*other.Get<Gadget>()->behaviours[0]).around, other.Child("Inner"));
    EXPECT_EQ(first.behaviours[1]->power, 4);
}

TEST_F(TemplateTest, OperationsAreBoundByName) {
    SceneObject& copy = Resources::Load<Template>("Test/Gadget$")->Instantiate();
    auto &outer = *copy.Get<Gadget>(), &inner = *copy.Child("Inner")->Get<Gadget>(), &deep = *copy.Child("Inner/Deep")->Get<Gadget>();
    // Inner's Gadget is disabled and its object inactive, which does not keep a bound call from
    // reaching it.
    outer.onClick();
    EXPECT_EQ(inner.calls, 1);
    EXPECT_EQ(outer.onClick, Callback<>(&inner, &Gadget::Count));
    outer.onValue(7);
    EXPECT_EQ(outer.taken, 7);
    EXPECT_EQ(deep.taken, 7);
}

TEST_F(TemplateTest, TheGameFindsAllMistakesAtOnce) {
    Add(R"(folder Test
Bad weight=1
    + Gadget stored=1 ease=fast turn=north friend=Nowhere
        onClick=Gadget.Fly onValue=Gadget.Count spawned=Test/None
    + Ghost
    Inner at=1 layer=Attic
Odd = Gadget
)");
    Problems problems;
    Template::CheckAll(problems);
    // Within a line the messages are in alphabetical order, not as written: stored comes first in
    // the text but third here.
    EXPECT_THAT(problems.lines,
                ElementsAre("text:2: weight=1: an object has no such field",                            //
                            "text:3: ease=fast: none of linear, backOut = 7, sineIn",                   //
                            "text:3: friend=Nowhere: no such part",                                     //
                            "text:3: stored=1: no such field in the DESCRIBE of Gadget",                //
                            "text:3: turn=north: not two or three numbers",                             //
                            "text:4: onClick=Gadget.Fly: no such operation in the DESCRIBE of Gadget",  //
                            "text:4: onValue=Gadget.Count: that operation takes other arguments",       //
                            "text:4: spawned=Test/None: no such resource",                              //
                            "text:5: there is no component class Ghost with a DESCRIBE",                //
                            "text:6: at=1: not two or three numbers",                                   //
                            "text:6: layer=Attic: no such layer",                                       //
                            "text:7: Gadget is no class of assets"));
    Resources::Load<Template>("Test/Bad")->Instantiate();  // works, without the wrong fields
}

TEST_F(TemplateTest, AResourceIsSharedAndAMissingOneIsNone) {
    EXPECT_EQ(Resources::Load<Template>("Test/Small"), Resources::Load<Template>("Test/Small"));
    // A resource of another class counts as missing: Fast is a Setting, and Small is a template.
    EXPECT_EQ(Resources::Load<Template>("Test/Fast"), nullptr);
    EXPECT_EQ(Resources::Load<Setting>("Test/Small"), nullptr);
    EXPECT_EQ(Resources::Load<Setting>("Nowhere"), nullptr);
}
