/*
 * Enters two names that are refused and one that is accepted, all in the same panel.
 */
#include "../ui/ServedDesk.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "net/records/people/DUserMe.h"

namespace pimlo {

struct NicknameTest : ServedDesk {};

/// A refused name is explained, and the panel stays open for another one.
TEST_F(NicknameTest, ARefusedNameCanBeReplaced) {
    struct {
        // The object that explains the refusal, or nullptr if the name is to be accepted.
        const char *name, *told;
    } const tries[]{{"Momo", "Short"}, {"PimloFan", "Bad"}, {"Sunflower", nullptr}};
    const engine::Ref panel = PopupControl::OpenPopup(TYPE_POPUP::nickname);
    Frames(60);
    for (const auto& [name, told] : tries) {
        ASSERT_TRUE(panel) << "before " << name;
        Part(panel->Owner(), "Input")->GetBelow<engine::TextInput>()->SetText(name);
        Part(panel->Owner(), "Submit")->GetBelow<engine::Button>()->onClick();
        Frames(60);
        // After the accepted name the panel is gone, so it is searched only for refusals.
        if (told) { EXPECT_TRUE(panel && Part(panel->Owner(), told)->IsActive()) << name; }
    }
    EXPECT_FALSE(panel);
    EXPECT_EQ(G::ME->name, "Sunflower");
}

}  // namespace pimlo
