/*
 * Checks when the lobby opens its notice by itself: a reader who has switched the notice's box is
 * left alone until the blocked ids are cleared, and nobody sees a notice while the status reports
 * a review version.
 */
#include "../ui/GameDesk.h"
#include "engine/ui/CheckBox.h"
#include "lobby/news/LobbyOpeners.h"
#include "net/GSStatus.h"
#include "net/records/news/DNoticeList.h"

namespace pimlo {

struct NoticesTest : GameDesk {
    /// Lets the lobby show its news, and returns whether a notice has opened.
    bool IsTold() {
        G::openNoticeAndEvent = true;
        root->GetOrAdd<LobbyNoticeOpener>().Open([] {});
        Frames(60);
        return !PopupControl::Empty();
    }
};

TEST_F(NoticesTest, WhoHasReadEnoughIsLeftAloneForTheDay) {
    G::NOTICE->infos = {DNotice(TYPE_NOTICE::events, "https://example.com/party", "")};
    for (const bool isEnough : {false, true}) {
        ASSERT_TRUE(IsTold());
        BasePanel& notice = *PopupControl::GetTopPopup();
        // The first pass closes the notice with the box untouched, so the notice has to open again
        // in the second pass; only the switched box may block it.
        if (isEnough) Part(notice.Owner(), "Box")->GetBelow<engine::CheckBox>()->Switch();
        notice.Close();
        Frames(60);
    }
    EXPECT_FALSE(IsTold());
    DNoticeList::ClearBlockIds();  // the next day
    EXPECT_TRUE(IsTold());
    G::NOTICE->infos.clear();
}

TEST_F(NoticesTest, TheStoresReviewersSeeNone) {
    struct Reviewed : GSStatusImpl {
        bool IsReviewVersion() override { return true; }
    };
    GSStatus::impl = std::make_unique<Reviewed>();
    DNoticeList::SetLobbyNoticeCount(1);
    EXPECT_FALSE(IsTold());
}

}  // namespace pimlo
