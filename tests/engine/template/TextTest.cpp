/*
 * Checks the compiler that turns template text into trees of parts. Compile runs one text and Show
 * writes each resulting tree as a line, in which pieces, tables, conditions, palettes and changes
 * must be fully worked out. Definitions under a named folder come out as templates, while those
 * outside serve as pieces for others. Tests with several files use the Compiler directly: they add
 * the files, call Run, and then read the problems.
 */
#include <gmock/gmock.h>
#include "engine/template/text/Compiler.h"

using namespace engine;
using namespace engine::language;
using testing::ElementsAre;

namespace {

/// A part as one line: "Name a=b (+ Class c=d) (Child)".
std::string Show(const Part& part) {
    // A + marks a component and a - an item of a list. The class or text of an item is in its
    // value, not in its name, so it shows as -=Turn.
    std::string text = part.kind == Node::Kind::Component ? "+" : part.kind == Node::Kind::Item ? "-" : "";
    text += part.name;
    // A field shows its = even when it is empty, as in routes= for a list.
    if (!part.value.empty() || part.kind == Node::Kind::Field) text += "=" + part.value;
    for (const Part& below : part.below) {
        // Only a field with nothing below it can stand bare; the rest needs brackets to show where
        // it ends.
        bool isSimple = below.kind == Node::Kind::Field && below.below.empty();
        text += isSimple ? " " + Show(below) : " (" + Show(below) + ")";
    }
    return text;
}

// Gives one line per template, its path and then its tree. A caller that passes problems gets the
// messages to check for itself; without it, a single message fails the test.
std::vector<std::string> Compile(std::string_view text, std::vector<std::string>* problems = nullptr) {
    Compiler compiler;
    compiler.AddFile("t", text);
    std::vector<std::string> shown;
    for (const CompiledTemplate& one : compiler.Run()) shown.push_back(one.path + ": " + Show(one.root));
    if (problems) {
        *problems = compiler.problems.lines;
    } else {
        EXPECT_THAT(compiler.problems.lines, ElementsAre());
    }
    return shown;
}

}  // namespace

TEST(TemplateText, ObjectsComponentsAndLists) {
    // A bare word such as heavy gets the value 1, and the quotes allow an object to be called for,
    // which is otherwise a keyword. ease is written after routes but shown before it, as the plain
    // fields of a component precede its lists.
    EXPECT_THAT(
        Compile(R"(
folder Things
Gadget$ tag=thing   # a comment
    + Gadget speed=2.5 title="two words, \"quoted\"\nand lines" heavy
        routes
            - pos=0,2,0
            - Turn angle=90
        ease=sineIn
    "for" at=1,2,3
        Deep
)"),
        ElementsAre("Things/Gadget$: Gadget$ tag=thing (+Gadget speed=2.5 title=two words, \"quoted\"\nand lines heavy=1 ease=sineIn "
                    "(routes= (- pos=0,2,0) (-=Turn angle=90))) (for at=1,2,3 (Deep))"));
}

TEST(TemplateText, PiecesTakeParametersAndChildren) {
    // The three dots mark where the user's lines go, so Button lands between Card and Last. Round
    // hands its own lines to Block and has dots of its own for Inside. Values of the user replace
    // the defaults, as icon=50 does 44, and choose takes its row by the final kind: leaf gives
    // 5BCF74 and FFFFFF.
    EXPECT_THAT(Compile(R"(
Block kind=go size=300,112
    choose kind  face  ink
        go       FFD84A  4A2410
        leaf     5BCF74  FFFFFF
    + Card face={face}
    ...
    + Last

Round : Block kind=leaf size=84,84 icon=44
    + Icon size={icon} of={kind}
    ...

folder Panels
Quit
    Yes : Block
        + Button
    No : Round icon=50 at=1,2
        Inside
)"),
                ElementsAre("Panels/Quit: Quit "
                            "(Yes kind=go size=300,112 face=FFD84A ink=4A2410 (+Card face=FFD84A) (+Button) (+Last)) "
                            "(No kind=leaf size=84,84 icon=50 at=1,2 face=5BCF74 ink=FFFFFF (+Card face=5BCF74) (+Icon size=50 of=leaf) "
                            "(Inside) (+Last))"));
}

TEST(TemplateText, ComponentsOfTheUserStandOnThePieceItselfAndTextsReachItsDepths) {
    // Words goes to the dots in Inner, but the component PanelQuit goes to the root of the piece.
    // @@ stands for a plain @, and the pattern @* keeps Localize just where title begins with one.
    // The bare folder ends Panels, so Piece is no template.
    EXPECT_THAT(Compile(R"(
Paper title=""
    Inner
        ...
        Title
            + Label text={title}
            + Localize if={title=@*}
folder Panels
Quit : Paper title=@@QUIT
    + PanelQuit
    Words
Plain : Paper title=Hello
folder
Piece
)"),
                ElementsAre("Panels/Plain: Plain title=Hello (Inner (Title (+Label text=Hello)))",
                            "Panels/Quit: Quit title=@QUIT (Inner (Words) (Title (+Label text=@QUIT) (+Localize))) (+PanelQuit)"));
}

TEST(TemplateText, TablesMakeFamilies) {
    // Two kinds times two lengths make four templates, and the empty suffix adds nothing to the
    // name. The centre for Up is 2/2-0.5 = 0.5, for Flat 0/2-0.5 = -0.5. Post is made for i = 0
    // and 1, at x = 0 and 2, but not for Flat, which its if leaves out.
    EXPECT_THAT(Compile(R"(
table Lengths suffix length
    ""    4
    Long  8
folder Road
Road_{kind}{suffix} tag=block
    for kind rise
        Flat  0
        Up    2
    for Lengths
    + Box size=4,1,{length} centre=0,{rise/2-0.5},0
    Post{i} at={i*2},0,0 if={kind=Up|Down}
        for i=0..1
)"),
                ElementsAre("Road/Road_Flat: Road_Flat tag=block (+Box size=4,1,4 centre=0,-0.5,0)",
                            "Road/Road_FlatLong: Road_FlatLong tag=block (+Box size=4,1,8 centre=0,-0.5,0)",
                            "Road/Road_Up: Road_Up tag=block (+Box size=4,1,4 centre=0,0.5,0) (Post0 at=0,0,0) (Post1 at=2,0,0)",
                            "Road/Road_UpLong: Road_UpLong tag=block (+Box size=4,1,8 centre=0,0.5,0) (Post0 at=0,0,0) (Post1 at=2,0,0)"));
}

TEST(TemplateText, ColoursComeFromThePaletteInForce) {
    // A palette built on another replaces single colours, and derived ones follow: leaf is half of
    // grass, so 80C040 gives 406020 in Farm and FFFFFF gives 808080 in Snow. ink is found in
    // Common under either palette, and /40 adds its alpha. An @ inside a word, as in b@grass, is
    // left alone.
    EXPECT_THAT(Compile(R"(
palette Common
    ink 3B2553
palette Farm
    grass 80C040
    leaf  @grass*0.5
palette Snow : Farm
    grass FFFFFF
Tree
    + Solid colour=@leaf,@ink/40 text=@@home a=b@grass
folder Trees
Tree_{world} : Tree palette={world}
    for world
        Farm
        Snow
)"),
                ElementsAre("Trees/Tree_Farm: Tree_Farm (+Solid colour=406020,3B255340 text=@home a=b@grass)",
                            "Trees/Tree_Snow: Tree_Snow (+Solid colour=808080,3B255340 text=@home a=b@grass)"));
}

TEST(TemplateText, PiecesCanBeChangedWhereTheyAreUsed) {
    // The & leads to something the piece already has, by a path if it lies deeper. New fields go
    // behind the old ones, so at=1,0 and at=2,0 both stay in the tree, and & sounds adds to the
    // list instead of starting another.
    EXPECT_THAT(Compile(R"(
Car
    + Engine power=1
        sounds
            - hum
    Seats
        ...
    Body
        Wheel at=1,0
folder Cars
Fast : Car
    & Engine
        power=5
        gears
            - 1
        & sounds
            - roar
    & Body/Wheel at=2,0
        + Spark
    Driver
)"),
                ElementsAre("Cars/Fast: Fast (+Engine power=1 (sounds= (-=hum) (-=roar)) power=5 (gears= (-=1))) (Seats (Driver)) (Body "
                            "(Wheel at=1,0 at=2,0 (+Spark)))"));
}

TEST(TemplateText, TextsKeepTheirPlaces) {
    // Braces that begin with a number are left as they stand, not taken for parameters.
    EXPECT_THAT(Compile("folder A\nB\n    + Label text=\"{0:00} of {1}\"\n"), ElementsAre("A/B: B (+Label text={0:00} of {1})"));
}

TEST(TemplateText, OfOneNameTheNearestIsMeant) {
    Compiler compiler;
    compiler.AddFile("models/toys", "folder models\nWell depth=3\nTub depth=1");
    compiler.AddFile("panels/blocks", "folder\nWell radius=9");
    compiler.AddFile("panels/shop", "folder Shops\nShop : Well");
    // Shop above gets the Well of its own directory, panels. From world neither Well is nearer, so
    // Yard causes a message, while Farm writes the path. Tub may build on a piece of its own name
    // because the path leads to the other one.
    compiler.AddFile("world/farm", "folder Farm\nFarm : models/Well\nYard : Well\nTub : models/Tub");
    std::vector<std::string> shown;
    for (const CompiledTemplate& one : compiler.Run()) shown.push_back(one.path + ": " + Show(one.root));
    // A superset is enough, since the pieces in the folder of models/toys are templates
    // themselves.
    EXPECT_THAT(shown, testing::IsSupersetOf({"Shops/Shop: Shop radius=9", "Farm/Farm: Farm depth=3", "Farm/Tub: Tub depth=1"}));
    EXPECT_THAT(compiler.problems.lines, ElementsAre("world/farm:3: there are several pieces Well: write the path of the one you mean"));
}

/// A piece cannot know what its users pass to it, so their lines are named.
TEST(TemplateText, WrongValuesAreToldWhereTheyAreGiven) {
    Compiler compiler;
    // The list of known texts, which makes @OKAY a mistake.
    compiler.texts = {"@OK"};
    compiler.AddFile("pieces", R"(
Pill kind=go text=@@OK
    choose kind  face
        go       FFFFFF
        leaf     000000
    + Label text={text} colour={face}
Row text=@@OK
    Go : Pill text={text}
)");
    compiler.AddFile("panel", R"(
folder A
B
    One : Pill kind=gone
    Two : Row text=@@OKAY
    Three : Row text="@@OK|25"
)");
    compiler.Run();
    EXPECT_THAT(compiler.problems.lines,
                ElementsAre("panel:4: there is no kind=gone; choose from: go leaf", "panel:5: there is no text @OKAY"));
}

TEST(TemplateText, AllMistakesAreToldAtOnce) {
    std::vector<std::string> problems;
    Compile(R"(
folder A
B : Nothing
C
    + Label text={title} colour=@red
    D
        for x y
            1
	E
    + Label text="open
F : F
G
    & Wheel at=1
    - 1
    + Label
        + Label
H hue=red
    + Label text={hue}
I{n} : H hue={hue}
    for n hue
        1 blue
)",
            &problems);
    EXPECT_THAT(problems, ElementsAre("t:9: indent with blanks, not with tabs", "t:10: a quotation mark is missing",
                                      "t:3: there is no piece Nothing", "t:5: there is no parameter title", "t:5: no colour red",
                                      "t:8: this row needs a value for each column of the table", "t:11: this piece contains itself",
                                      "t:13: there is no component or part Wheel to change", "t:14: an item (- ...) has to be in a list",
                                      "t:16: this has to be below an object", "t:19: hue is defined by itself"));
}
