/*
 * Signs the player in to the games folder of the local server and sends scores and achievement
 * progress there as queries. GetMyInfo() makes no request but builds the profile from the stored
 * id and name, so LogIn() has to come first. The leaderboard and the achievements open as web
 * pages whose address carries the token.
 */
#include "social/services/SocialGameServiceGooglePlay.h"
#include <utility>
#include "data/storage/UserStorage.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "net/DRequestParam.h"
#include "ui/PopupControl.h"
#include "ui/doors/PanelWebViewDoor.h"

namespace pimlo {

using Default = DRequestDefaultParam;

SocialGameServiceGooglePlay::SocialGameServiceGooglePlay()
    : SocialGameServiceImpl(SocialServiceType::Game, std::to_string(SocialService::GooglePlay), true) {}

bool SocialGameServiceGooglePlay::isLoggedIn() const { return UserStorage::Social::gameConnected && accounts.IsLoggedIn(); }

void SocialGameServiceGooglePlay::LogIn(Callback onComplete) {
    const auto end = [onComplete = std::move(onComplete)](bool success) {
        UserStorage::Social::gameConnected = success;
        onComplete(success);
    };
    // An existing sign-in completes at once without a request.
    isLoggedIn() ? end(true) : accounts.LogIn(end);
}

void SocialGameServiceGooglePlay::LogOut(Callback onComplete) {
    UserStorage::Social::gameConnected = false;
    accounts.LogOut();
    onComplete(true);
}

void SocialGameServiceGooglePlay::GetMyInfo(Callback onComplete) {
    me = MakeProfile(accounts.Id(), accounts.Name(), "");
    Default::PF_GAME_TYPE = platformCode;
    Default::PF_GAME_ID = accounts.Id();
    DRequestParam::defaultParam.isDirty = true;
    onComplete(true);
}

static auto Heard(SocialServiceImpl::Callback onComplete) {
    // Any text that is not empty counts as success; its content is not read.
    return [onComplete = std::move(onComplete)](const std::string& text) { onComplete(!text.empty()); };
}

void SocialGameServiceGooglePlay::SetScore(LeaderboardType type, int score, Callback onComplete) {
    // Only the total of stars has a board here; other types fail without a request.
    if (type != LeaderboardType::StarTotalNum) return onComplete(false);
    accounts.Query(engine::Format("score?board={0}&score={1}", LEADER_BOARD_STAR_TOTAL_NUM, score), Heard(std::move(onComplete)));
}

void SocialGameServiceGooglePlay::UpdateAchievement(const std::string& id, float, float current, float, Callback onComplete) {
    // The progress loses its fraction: 2.9 is sent as 2. The previous value and the total are not
    // sent.
    accounts.Query(engine::Format("achieve?id={0}&part={1}", engine::UrlEscape(id), int(current)), Heard(std::move(onComplete)));
}

void SocialGameServiceGooglePlay::Show(const char* page, const Callback& onComplete) const {
    if (auto* panel = PopupControl::OpenPopup<PanelWebViewDoor>(TYPE_POPUP::webview)) panel->Init(accounts.Address(page), false);
    // Completes as soon as the page is requested, not when the player closes it.
    onComplete(true);
}

}  // namespace pimlo
