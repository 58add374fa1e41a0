#include "../ui/ServedDesk.h"
#include "net/records/runs/DAdventureLobby.h"
#include "results/SampleRun.h"
#include "results/adventure/PanelGameClearAdv.h"

namespace pimlo {

struct WaysOn : ServedDesk {};

/// A cleared stage leads on, and back, and once more: but not each of them every time.
TEST_F(WaysOn, AreOfferedWhereThereAreAny) {
    struct {
        const char* when;
        int stage;
        bool opensStage, opensChapter, endsGame;
        const char* ways;
    } const cases[]{
        {"the very first stage", 1, true, false, false, "Next "},
        {"a stage", 5, true, false, false, "Home Again Next Share Friendless "},
        {"the end of a chapter", 10, true, true, false, "Home Next Share Friendless "},
        {"the end of the game", 30, false, false, true, "Next "},
        {"the end of the game, once more", 30, false, false, false, "Home Again Share Friendless "},
    };
    for (const auto& [when, stage, opensStage, opensChapter, endsGame, ways] : cases) {
        const engine::JsonValue reply = SampleRun::Adventure();
        G::LOBBY_ADV->InitStage(stage);
        G::LOBBY_ADV->chapterLimit = 3;
        G::isNewAdvStageOpen = opensStage;
        G::isNewAdvChapterOpen = opensChapter;
        G::isFinalStageCleardFirst = endsGame;
        auto* panel = PopupControl::OpenPopup<PanelGameClearAdv>(TYPE_POPUP::gameClearStage);
        panel->Init(reply);
        Frames(60);
        std::string offered;
        for (const char* way : {"Home", "Again", "Next", "Share", "Friendless"})
            if (Part(panel->Owner(), way)->IsSelfActive()) offered += std::string(way) + " ";
        EXPECT_EQ(offered, ways) << when;
        EXPECT_FALSE(G::isFinalStageCleardFirst);
        engine::world.Destroy(panel->Owner());
        PopupControl::Clear();
        Frames(2);
    }
    G::isNewAdvStageOpen = G::isNewAdvChapterOpen = false;
}

}  // namespace pimlo
