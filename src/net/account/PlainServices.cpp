/*
 * Implements the guest login and the fake and missing services. Login states live in UserStorage,
 * so a new service object picks up where the last one stopped. Once an id is known, it goes into
 * the profile `me` and into the default request parameters, which are then marked dirty. The guest
 * does this in Init(), the fake services in GetMyInfo().
 */
#include "net/account/PlainServices.h"
#include "core/cipher/ConvertUtil.h"
#include "core/services/DeviceService.h"
#include "data/storage/UserStorage.h"
#include "net/DRequestParam.h"

namespace pimlo {

using Default = DRequestDefaultParam;

SocialServiceImpl::Profile SocialServiceImpl::MakeProfile(const std::string& platformId, const std::string& name,
                                                          const std::string& faceUrl) {
    // Statuses are stored as text, since a profile maps strings to strings. With neither a name
    // nor an id, the name stays empty.
    return {
        {"platformId", platformId},
        {"name", name.empty() && !platformId.empty() ? ConvertUtil::CreateNick(platformId) : name},
        {"faceUrl", faceUrl},
        {"smsStatus", std::to_string(UserStorage::Setting::smsStatus)},
        {"pushStatus", std::to_string(UserStorage::Setting::GetPushStatus())},
        {"publicStatus", std::to_string(UserStorage::Setting::publicStatus)},
    };
}

// ---- guest of the device

SocialServiceGuest::SocialServiceGuest(std::string code) : SocialServiceImpl(SocialServiceType::Guest, std::move(code), true) {
    me = MakeProfile("", "", "");
}

bool SocialServiceGuest::isLoggedIn() const { return UserStorage::Social::guestConnected; }

void SocialServiceGuest::Init(Callback onComplete) {
    // The lambda keeps its own onComplete because the identifier may arrive after Init() has
    // returned. It also holds `this`, so the service must still exist by then.
    auto take = [this, onComplete = std::move(onComplete)](const std::string& id) {
        Default::AD_ID = Default::PF_DEVICE_ID = id;
        Default::PF_DEVICE_TYPE = platformCode;
        DRequestParam::defaultParam.isDirty = true;
        me = MakeProfile(id, "", "");
        onComplete(true);
    };
    DeviceService::RequestAdvertisingIdentifier(take, true);
}

void SocialServiceGuest::LogIn(Callback onComplete) {
    UserStorage::Social::guestConnected = true;
    onComplete(true);
}

void SocialServiceGuest::LogOut(Callback onComplete) {
    UserStorage::Social::guestConnected = false;
    onComplete(true);
}

// ---- fake service

template <class Service>
static constexpr bool isFriend = Service::TYPE == SocialServiceType::Friend;
// Returns a reference to the saved flag itself, so that Set() can write through it.
template <class Service>
static Saved<bool>& Connected() {
    return isFriend<Service> ? UserStorage::Social::friendConnected : UserStorage::Social::gameConnected;
}

template <template <bool> class Stub>
SocialServiceFake<Stub>::SocialServiceFake()
    : Stub<true>(Stub<true>::TYPE,
                 std::to_string(isFriend<Stub<true>> ? SocialService::FakeFriendPlatform : SocialService::FakeGamePlatform), false) {
    // Takes up the saved login: true becomes 1, which is what isLoggedIn() compares with.
    status = Connected<Stub<true>>();
    this->me = this->MakeProfile("", "", "");
}

template <template <bool> class Stub>
void SocialServiceFake<Stub>::Set(int to, const Callback& onComplete) {
    status = to;
    // isLoggedIn() reads status, so status has to be set first or the old state would be saved.
    Connected<Stub<true>>() = isLoggedIn();
    onComplete(true);
}

template <template <bool> class Stub>
void SocialServiceFake<Stub>::GetMyInfo(Callback onComplete) {
    // The guest's Init() fills AD_ID. If it has not run yet, the id is built from the device's
    // unique identifier instead, so the order of the two calls can change the player's id. With
    // AD_ID "abc" the friend service gets "F-abc" and the game service "G-abc".
    const std::string device = Default::AD_ID.empty() ? DeviceService::GetUniqueIdentifier() : Default::AD_ID;
    const std::string id = (isFriend<Stub<true>> ? "F-" : "G-") + device;
    this->me = this->MakeProfile(id, "", "");
    (isFriend<Stub<true>> ? Default::PF_FRIEND_TYPE : Default::PF_GAME_TYPE) = this->platformCode;
    (isFriend<Stub<true>> ? Default::PF_FRIEND_ID : Default::PF_GAME_ID) = id;
    DRequestParam::defaultParam.isDirty = true;
    onComplete(true);
}

// ---- missing service

template <template <bool> class Stub>
SocialServiceEmpty<Stub>::SocialServiceEmpty() : Stub<false>(Stub<false>::TYPE, "0", false) {
    this->me = this->MakeProfile("_UNKNOWN_", "", "");
}

// The member functions are defined in this source file, so the combinations that other files use
// must be instantiated here. Without these lines they would not link.
template class SocialServiceFake<SocialGameServiceStub>;
template class SocialServiceFake<SocialFriendServiceStub>;
template class SocialServiceEmpty<SocialGameServiceStub>;
template class SocialServiceEmpty<SocialFriendServiceStub>;

}  // namespace pimlo
