/*
 * Fills a player's card from a DUser record once the delayed opening runs, and refreshes the name
 * after the nickname panel closes. Collection counts are shown as shares of the card tables'
 * totals.
 */
#include "social/friends/PanelFriendInfo.h"
#include <string>
#include "core/G.h"
#include "data/tables/TableCard.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "net/records/people/DUserMe.h"
#include "net/records/runs/DAdventureLobby.h"
#include "ui/PopupControl.h"
#include "ui/people/ProfilePictureSetter.h"
#include "ui/views/Base3DView.h"

namespace pimlo {

DESCRIBE(PanelFriendInfo) {
    FIELDS(lbName, lbClearStage, lbRaceRank, lbRacePoint, lbCharacterNum, lbPetNum, lbStarNum, pbCharacterNum, pbPetNum, pbStarNum,
           pictureSetter, pimloView, petView, btnNickname);
    OPERATIONS(OnClick_Nickname);
}

void PanelFriendInfo::ShowSample() { Init(G::ME); }

void PanelFriendInfo::Init(std::shared_ptr<DUser> user) {
    // The lambda shares ownership, so the record lives until Fill() reads it. The user must not be
    // null.
    StartTweenDelay([this, user] { Fill(*user); });
}

void PanelFriendInfo::Share::Set(int have, int all) const {
    label->SetText(engine::Format("{0} / {1}", have, all));
    // 12 of 40 gives 0.3. A total of 0 gives an empty bar instead of a division by zero, as for
    // stars while there is no adventure lobby.
    bar->SetValue(all > 0 ? float(have) / float(all) : 0);
}

void PanelFriendInfo::Fill(const DUser& user) {
    lbName->SetText(user.name);
    lbClearStage->SetText(std::to_string(user.finalClearedStageId));
    lbRaceRank->SetText(std::to_string(user.racRank));
    lbRacePoint->SetText(std::to_string(user.racScore));
    Share{lbCharacterNum, pbCharacterNum}.Set(user.carCount, TableCardCar::instance().count());
    Share{lbPetNum, pbPetNum}.Set(user.petCount, TableCardPet::instance().count());
    Share{lbStarNum, pbStarNum}.Set(user.totalStar, G::LOBBY_ADV ? G::LOBBY_ADV->starLimit : 0);
    pictureSetter->Set(user);
    // Compares addresses, so the button needs the very record in G::ME, not a copy of it.
    btnNickname->SetActive(&user == G::ME.get());
    pimloView->CreateModel(user.carMid);
    petView->CreateModel(user.petMid);
}

void PanelFriendInfo::OnClick_Nickname() {
    BasePanel* panel = PopupControl::OpenPopup(TYPE_POPUP::nickname);
    if (!panel) return;
    panel->OnClosePanel = [self = engine::Ref(this)] {
        if (self && G::ME) self->lbName->SetText(G::ME->name);
    };
}

}  // namespace pimlo
