/*
 * Builds widgets on a screen of 1280 by 720 units with its origin in the middle, and checks the
 * layout, the measures of texts, the look of sprites and the behaviour of controls. Layout rules
 * such as pins and stacks are checked after a frame has applied them, while text measures and
 * anchors are read right after the call that changes them. Controls are worked by simulated
 * fingers and keys, and an Ear notes which handlers ran and in which order.
 */
#include "Desk.h"
#include "engine/phone/Phone.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

namespace engine {

struct WidgetTest : Desk {
    static Vec2 At(const Widget& widget) { return Vec2(widget.Owner().LocalPosition()); }
    // Writes the pin first and then reports the change, so that the layout works with the new
    // rule.
    static void Pin_(Widget& widget, Vec2 to) {
        widget.pin = {to, true};
        widget.RulesChanged();
    }
};

// ---- layout

TEST_F(WidgetTest, TheScreenIsTwoUnitsHighAndPinsFollowItsEdges) {
    Widget& corner = Add("corner", {50, 50});
    corner.Owner().SetLocalPosition({-25, -25, 0});
    Pin_(corner, {1, 1});
    Frames(1);
    // The corner lies at 640, 360, and the offset of -25, -25 from the template leads to 615, 335.
    // The upper edge of the widget is then at 335 + 25 = 360 units, which is 1 in world space.
    EXPECT_EQ(At(corner), Vec2(615, 335));
    EXPECT_NEAR(corner.Corners()[2].y, 1, 1e-5);
    corner.Owner().SetLocalPosition({605, 335, 0});  // moved by code, 10 units to the left
    Screen::width = 1440;
    Frames(1);
    // The wider screen ends at 720. Less the 25 of the template and the 10 that code has moved it,
    // that makes 685; a layout that forgot the move would give 695.
    EXPECT_EQ(At(corner), Vec2(685, 335)) << "10 units from where the template has it";
    EXPECT_NEAR(corner.Corners()[2].y, 1, 1e-5);
}

TEST_F(WidgetTest, AStackSharesItsRoomAmongTheShown) {
    Widget& row = Add("row", {300, 100});
    row.stack = Stack::right, row.gap = 20;
    Widget &first = Add("first", {80, 100}, &row.Owner()), &hidden = Add("hidden", {50, 100}, &row.Owner());
    Widget& rest = Add("rest", {0, 0}, &row.Owner());
    hidden.Owner().SetActive(false);
    Frames(1);
    EXPECT_EQ(At(first), Vec2(-110, 0));
    // A size of 0 means that the widget takes what is left. The hidden one costs neither its width
    // nor a gap: 300 - 80 - 20 = 200. When it is shown, 300 - 80 - 50 - 2 * 20 = 130 remain. The
    // first starts at the left edge, -150 + 40 = -110.
    EXPECT_EQ(rest.Size(), Vec2(200, 100));
    hidden.Owner().SetActive(true);
    Frames(1);
    EXPECT_EQ(rest.Size(), Vec2(130, 100));
}

TEST_F(WidgetTest, ALongNameInARowLeavesRoomForWhatFollows) {
    Widget& row = Add("row", {300, 100});
    row.stack = Stack::right;
    Label& name = Add<Label>("name", {0, 100}, &row.Owner());
    name.widest = 200;
    name.SetText(std::string(60, 'W'));
    Frames(1);
    // Sixty letters need far more than 200 units, so the limit decides the width and the text is
    // cut.
    EXPECT_EQ(name.Size(), Vec2(200, 100));
    EXPECT_TRUE(name.IsCut());
}

TEST_F(WidgetTest, NothingGetsWiderThanItsLimit) {
    Widget &room = Add("room", {500, 400}), &column = Add("column", {500, 400});
    column.stack = Stack::down;
    Widget &filling = Add("filling", {0, 0}, &room.Owner()), &atEdge = Add("at edge", {0, 50}, &room.Owner());
    Widget& stacked = Add("stacked", {0, 50}, &column.Owner());
    for (Widget* widget : {&filling, &atEdge, &stacked}) widget->widest = 300;
    // Stretched over its parent, the widget would be 500 wide, but the limit leaves 300. Pinned
    // inside the upper left corner, its middle is at -250 + 150 = -100 and 200 - 25 = 175. The
    // filling widget has no pin and stays in the middle with its narrower width.
    atEdge.across = atEdge.inside = true;
    Pin_(atEdge, {-1, 1});
    Frames(1);
    EXPECT_EQ(filling.Size(), Vec2(300, 400));
    EXPECT_EQ(At(filling), Vec2(0, 0));
    EXPECT_EQ(atEdge.Size(), Vec2(300, 50));
    EXPECT_EQ(At(atEdge), Vec2(-100, 175)) << "at the corner of its parent";
    EXPECT_EQ(stacked.Size(), Vec2(300, 50));
}

TEST_F(WidgetTest, AnAnchorKeepsToTheSidesOfAnotherObject) {
    Widget &box = Add("box", {200, 100}), &backdrop = Add("backdrop", {0, 0}, &AddPanel("Popup", 3));
    backdrop.SetAnchor(&box.Owner(), -10, -10, 10, 10);
    // The four offsets push the sides outwards by 10 each, so 200 by 100 becomes 220 by 120. The
    // two widgets are in different panels, so the anchor cannot rely on a common parent.
    EXPECT_EQ(backdrop.Size(), Vec2(220, 120));
    backdrop.SetAnchor(backdrop.Owner().Parent(), -10, -10, 10, 10);
    EXPECT_NEAR(backdrop.Size().x, 1300, 0.01f) << "a panel without a window is as large as the screen";
    backdrop.SetAnchor(&box.Owner(), 0, 0, 0, 0);
    box.Owner().SetLocalPosition({50, 20, 0});
    Frames(1);
    EXPECT_NEAR(glm::distance(At(backdrop), Vec2(50, 20)), 0, 0.01f) << "it follows";
}

// ---- texts

TEST_F(WidgetTest, ALongTextShrinksThenTakesTwoLinesThenEndsInDots) {
    Label& label = Add<Label>("label", {1000, 110});
    label.SetFontSize(40);
    label.SetText("Try again a little later");
    // Measured while the label is wide enough for one line at full size; the cases below are
    // fractions of this width.
    float whole = label.PrintedSize().x;
    struct {
        float room, shrinking;
        int lines;
    } cases[] = {{1.1f, 1, 1}, {0.9f, 0.9f, 1}, {0.6f, 1, 2}, {0.25f, 0.8f, 2}};
    for (auto& [room, shrinking, lines] : cases) {
        label.SetSize({whole * room, 110});
        EXPECT_NEAR(label.Shrinking(), shrinking, 0.01f) << room;
        EXPECT_NEAR(label.PrintedSize().y / (40 * shrinking), lines * 1.22f, 0.05f) << room;
        EXPECT_LE(label.PrintedSize().x, whole * room + 1) << room;
    }
    for (const char* number : {"1,234,567/5", "01:59:56"}) {
        label.SetText(number);
        label.SetSize({90, 110});
        // One line at full size would be 48.8 high, so a height below 40 shows that the number has
        // shrunk and was not broken into a second line.
        EXPECT_LT(label.PrintedSize().y, 40) << number << " stays in one line";
    }
}

TEST_F(WidgetTest, NoWordIsSplitToMakeLinesOfOneLength) {
    Label& label = Add<Label>("label", {1000, 110});
    label.SetFontSize(40);
    label.SetText("Clockwork");
    const float word = label.PrintedSize().x;
    label.SetText("Clockwork Cube");
    label.SetSize({word * 1.1f, 110});
    // The text breaks at the space, so the longer word sets the width. Two lines of equal length
    // would be narrower than this word and would have to split it.
    EXPECT_NEAR(label.PrintedSize().x, word, 0.1f);
}

TEST_F(WidgetTest, ColourMarksArePartOfTheTextOnlyWhenTheyAreNone) {
    Label& label = Add<Label>("label", {1000, 110});
    auto width = [&](const char* text) {
        label.SetText(text);
        return label.PrintedSize().x;
    };
    float plain = width("5 coins");
    // Marks with six or eight hex digits and the closing [-] take no room. Five digits or a plain
    // [5] are no marks and are printed, which makes the text wider.
    EXPECT_EQ(width("[FF8800]5[-] coins"), plain);
    EXPECT_EQ(width("[FF8800CC]5[00FF00] co[-]ins[-]"), plain);
    EXPECT_GT(width("[FF880]5 coins"), plain);
    EXPECT_GT(width("[5] coins"), plain);
}

TEST_F(WidgetTest, AnExchangedFontShowsOnEveryLabel) {
    Label& label = Add<Label>("label", {1000, 110});
    label.SetText("Later");
    float before = label.PrintedSize().x;
    Font* other = Resources::Load<Font>("Font/Embeded/Quicksand");
    ASSERT_TRUE(other);
    // The label is not touched: its measure has to follow the font by itself. The normal font is
    // shared by all labels, so the exchange is taken back below.
    Font::Normal()->SetDynamicFont(other);
    EXPECT_NE(label.PrintedSize().x, before);
    Font::Normal()->SetDynamicFont(nullptr);
    EXPECT_EQ(label.PrintedSize().x, before);
}

TEST_F(WidgetTest, AParagraphIsAsHighAsItsLines) {
    SceneObject& rules = Resources::Load<Template>("Examples/Terms")->Instantiate(root);
    Frames(2);
    // Counted so that the test cannot pass without having found a paragraph.
    int paragraphs = 0;
    for (Label* label : rules.GetAllBelow<Label>()) {
        if (!label->Owner().name.starts_with("Rule")) continue;
        ++paragraphs;
        EXPECT_NEAR(label->Size().y - 20, label->PrintedSize().y, 2) << label->Text();
    }
    EXPECT_GT(paragraphs, 0);
}

TEST_F(WidgetTest, LineFeedsAreKept) {
    Label& label = Add<Label>("label", {1000, 500});
    for (auto& [text, lines] : {std::pair("one", 1), {"one\ntwo", 2}, {"one\n\nthree", 3}, {"\ntwo", 2}}) {
        label.SetText(text);
        // The label keeps its default font size of 34, so a line is 1.22 * 34 = 41.48 high. Empty
        // lines count too: "one\n\nthree" is three lines, about 124.4.
        EXPECT_NEAR(label.PrintedSize().y, float(lines) * 1.22f * 34, 0.1f) << text;
    }
}

// ---- pictures

TEST_F(WidgetTest, ASpriteTakesItsLookByNameAndKeepsItOtherwise) {
    Sprite& sprite = Add<Sprite>("sprite", {90, 90});
    // The rows run on one sprite and build on each other: Icon_Nobody is unknown and therefore
    // keeps the picture of the row before it. A picture given directly as the name has no round
    // shape behind it.
    for (auto& [name, picture, isRound] :
         {std::tuple("Icon_KeyRace", "🔑", true), {"", "🔑", true}, {"🎁", "🎁", false}, {"Icon_Nobody", "🎁", false}}) {
        sprite.SetSprite(name);
        EXPECT_EQ(sprite.Look().picture, picture) << name;
        EXPECT_EQ(sprite.Look().radius > 0, isRound) << name;
    }
}

// ---- controls

TEST_F(WidgetTest, ADisabledButtonKeepsTheTouchAndDoesNothing) {
    Ear& ear = world.Create("Ear").Add<Ear>();
    Ear& below = Add("below", {200, 100}).Owner().Add<Ear>();
    Button& button = Add("button", {200, 100}).Owner().Add<Button>();
    button.onClick.Add(&ear, &Ear::OnLocalize);
    button.onClick.Set({&ear, &Ear::Note});  // replaces all others
    Tap(0, 0);
    EXPECT_EQ(ear.heard, "note ");
    button.SetEnabled(false);
    Tap(0, 0);
    // Both texts are joined to check two things at once: the button's handler has not run again,
    // and the touch has not fallen through to the widget below.
    EXPECT_EQ(ear.heard + below.heard, "note ");
    EXPECT_TRUE(button.Owner().Get<Widget>()->IsGreyed());
    button.SetEnabled(true);
    EXPECT_FALSE(button.Owner().Get<Widget>()->IsGreyed());
    button.Owner().SetActive(false);
    button.SetEnabled(false);
    button.Owner().SetActive(true);
    EXPECT_TRUE(button.Owner().Get<Widget>()->IsGreyed()) << "it comes into sight as it was left";
}

TEST_F(WidgetTest, ACheckBoxHasSwitchedBeforeTheButtonsHandlersRun) {
    struct Reader : Ear {
        CheckBox* box = nullptr;
        void Look() { heard += box->IsOn() ? "on " : "off "; }
    };
    Reader reader;
    SceneObject& object = Add("box", {100, 100}).Owner();
    // The handler is added before the check box exists, so the order of registration alone would
    // let it read the old state. The casts are valid because the object behind the pointer really
    // is a Reader.
    object.Add<Button>().onClick.Add({static_cast<Ear*>(&reader), static_cast<void (Ear::*)()>(&Reader::Look)});
    reader.box = &object.Add<CheckBox>();
    Tap(0, 0);
    Tap(0, 0);
    EXPECT_EQ(reader.heard, "on off ");
}

TEST_F(WidgetTest, ASliderTellsChangesOnlyOnceItHasStarted) {
    Ear& ear = world.Create("Ear").Add<Ear>();
    Slider& slider = Add("slider", {400, 40}).Owner().Add<Slider>();
    slider.onChange.Add(&ear, &Ear::Note);
    slider.SetValue(0.3f);
    EXPECT_EQ(ear.heard, "") << "before its start";
    Frames(1);
    slider.SetValue(0.3f);
    EXPECT_EQ(ear.heard, "") << "the same value";
    slider.SetValue(0.5f);
    EXPECT_EQ(ear.heard, "note ");
    // The slider spans -200 to 200, so the press at 0 means 0.5, which it has already, and tells
    // nothing. At 100 the value is 300 / 400 = 0.75, and 900 is held at 1; these make the second
    // and third note.
    Finger(Touch::Pressed, 0, 0);
    Finger(Touch::Moved, 100, 0);
    EXPECT_NEAR(slider.Value(), 0.75f, 0.001f);
    Finger(Touch::Released, 900, 0);
    EXPECT_EQ(slider.Value(), 1);
    EXPECT_EQ(ear.heard, "note note note ");
    slider.Owner().SetActive(false);
    slider.SetValue(0);
    EXPECT_EQ(ear.heard, "note note note ") << "while hidden";
}

TEST_F(WidgetTest, ASliderIsHeldByItsThumbAlsoBeyondItsEnd) {
    auto& slider = *Resources::Load<Template>("Examples/Settings")->Instantiate(root).GetBelow<Slider>();
    Frames(40);
    slider.SetValue(1);
    // World positions times 360 give the units that Finger takes, as half the height of the screen
    // is 1 in world space.
    const Vec3 middle = slider.Owner().Position() * 360.f, thumb = slider.Owner().Child("Thumb")->Position() * 360.f;
    Finger(Touch::Pressed, thumb.x + 30, thumb.y);
    Finger(Touch::Moved, middle.x, thumb.y);
    // The value follows the finger itself: the 30 units by which it missed the middle of the thumb
    // are not carried along.
    EXPECT_NEAR(slider.Value(), 0.5f, 0.01f);
}

TEST_F(WidgetTest, ATextFieldTakesWhatIsTypedAndSubmitsWithDone) {
    Ear& ear = world.Create("Ear").Add<Ear>();
    TextInput& input = Add("input", {400, 100}).Owner().Add<TextInput>();
    input.onChange.Add(&ear, &Ear::Note);
    input.onSubmit.Add(&ear, &Ear::OnLocalize);
    // Typed before the tap has given the field the input, so it must not appear in the text.
    Input::Type("not yet");
    Frames(1);
    Tap(0, 0);
    Input::Type("Zoë");
    Frames(1);
    // The caret steps in front of the last letter and Backspace then removes the "o". In UTF-8 "ë"
    // has two bytes, so the step has to cover a whole character.
    Input::Add(Key::Left);
    Input::Add(Key::Backspace);
    Frames(1);
    EXPECT_EQ(input.Text(), "Zë");
    Phone::SetClipboard("!");
    Input::Add(Key::Paste);
    Frames(1);
    EXPECT_EQ(ear.heard, "note note note ");
    Input::Add(Key::Backspace);
    Input::Add(Key::Enter);
    Frames(1);
    // Typing, deleting, pasting and deleting again are four changes, each one note however many
    // letters it has. Moving the caret is none. Enter then submits, which the Ear writes as
    // "language".
    EXPECT_EQ(ear.heard, "note note note note language ");
    EXPECT_FALSE(input.IsWriting());
}

}  // namespace engine
