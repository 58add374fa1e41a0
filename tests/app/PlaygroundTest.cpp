#include <gtest/gtest.h>
#include <cstdio>
#include "Places.h"
#include "app/Digest.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"

namespace pimlo {

using engine::Touch;
using engine::world;

constexpr int WIDTH = 90, HEIGHT = 160;

/// Runs the world at 60 fps with a short tap each second, at the middle of the screen's lower edge.
static void Play(int seconds) {
    for (int frame = 1; frame <= seconds * 60; frame++) {
        if (frame % 60 == 0 && frame < seconds * 60) engine::Input::Add({0, Touch::Pressed, WIDTH / 2 + 0.5f, 0.5f});
        if (frame >= 60 && frame % 60 == 6) engine::Input::Add({0, Touch::Released, WIDTH / 2 + 0.5f, 0.5f});
        world.Frame(1.0f / 60);
    }
}

/// The playground scene on a small portrait screen.
class PlaygroundTest : public testing::Test {
protected:
    PlaygroundTest() {
        engine::Screen::width = WIDTH;
        engine::Screen::height = HEIGHT;
    }
    ~PlaygroundTest() override { world.Clear(); }

    static void Open() {
        ASSERT_TRUE(world.LoadScene("Playground"));
        world.Frame(0);
    }
};

TEST_F(PlaygroundTest, ACarCollectsAllCoinsAndAPanelOpens) {
    Open();
    Play(10);
    EXPECT_EQ(world.Find("Done"), nullptr);
    Play(50);
    EXPECT_NE(world.Find("Done"), nullptr);
}

/// Given the same touches, the program must end with a bit-identical world. TMPDIR doesn't exist, which must not matter.
TEST_F(PlaygroundTest, TheProgramPlaysTheSameGame) {
    Open();
    Play(7);
    const std::string build = Quoted(BuildFolder());
    std::string command =
        "TMPDIR=/gone " + build + "/pimlo --content " + build + "/content --offscreen --size 90x160 --digest --show Playground --end 7";
    for (int second = 1; second < 7; second++) command += " --tap " + std::to_string(second) + ":45,159";
    char line[64] = {};
    FILE* program = popen(command.c_str(), "r");
    EXPECT_NE(std::fgets(line, sizeof line, program), nullptr);
    EXPECT_EQ(pclose(program), 0);
    EXPECT_EQ(line, WorldDigest() + "\n");
}

/// ./play starts the server that panels need, but the program can also be started by itself.
TEST(Show, SaysThatAPanelNeedsTheServer) {
    const std::string build = Quoted(BuildFolder());
    const std::string command = "env -u PIMLO_SERVER " + build + "/pimlo --content " + build +
                                "/content --offscreen --quality 0 --show PanelFriendInfo --end 1 2>&1";
    std::string said;
    FILE* program = popen(command.c_str(), "r");
    for (char part[256]; std::fgets(part, sizeof part, program);) said += part;
    EXPECT_EQ(WEXITSTATUS(pclose(program)), 1);
    EXPECT_NE(said.find("./play --show PanelFriendInfo"), std::string::npos) << said;
}

}  // namespace pimlo
