/*
 * Shows a cached picture at once. For other players it shows a default and queues the address,
 * which CheckQueue() picks up on its next round, one second apart.
 */
#include "ui/people/ProfilePictureSetter.h"
#include <utility>
#include "data/resources/PrefabUtil.h"
#include "data/resources/ResourceAssetService.h"
#include "engine/template/Describe.h"
#include "engine/ui/TextureWidget.h"
#include "net/RequestUtil.h"
#include "net/records/people/DUser.h"

namespace pimlo {

using engine::Seconds;

DESCRIBE(ProfilePictureSetter) { FIELDS(picture, defaultPicture); }

void ProfilePictureSetter::Set(const DUser& user) {
    if (RequestUtil::IsCached(user.faceRemoteUrl)) {
        // An address still waiting belongs to an earlier player and would later replace this
        // picture.
        imgUrlQueue.clear();
        return Show(user.faceRemoteUrl);
    }
    RequestUtil::Profile("", *picture);  // cancels the request for the previous player
    ShowDefault(user.carMid);
    imgUrlQueue.push_back(user.faceRemoteUrl);
}

void ProfilePictureSetter::ShowDefault(int carMid) {
    picture->Owner().SetActive(carMid > 0);
    defaultPicture->Owner().SetActive(carMid <= 0);
    picture->Clear();
    if (carMid > 0) ResourceAssetService::SetTexture(*picture, PrefabUtil::GetCarDefaultProfileImg(carMid), "image/car");
}

void ProfilePictureSetter::Show(const std::string& url) {
    // If Profile() returns false, the widgets stay as ShowDefault() left them.
    if (!RequestUtil::Profile(url, *picture)) return;
    defaultPicture->Owner().SetActive(false);
    picture->Owner().SetActive(true);
}

engine::Routine ProfilePictureSetter::CheckQueue() {
    constexpr float REQUEST_DELAY = 1;  // seconds
    while (true) {
        // Takes the newest address and drops the rest: of a, b and c queued within one second,
        // only c is requested.
        if (!imgUrlQueue.empty()) Show(std::exchange(imgUrlQueue, {}).back());
        co_await Seconds{REQUEST_DELAY};
    }
}

}  // namespace pimlo
