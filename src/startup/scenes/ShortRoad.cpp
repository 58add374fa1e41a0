#include "startup/scenes/ShortRoad.h"
#include <algorithm>
#include <utility>
#include "core/G.h"
#include "core/config/CDSettings.h"
#include "core/scenes/SceneChanger.h"
#include "core/services/Upstairs.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Hash.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/RequestUtil.h"
#include "net/records/LiveRecords.h"
#include "net/records/people/DUserMe.h"
#include "startup/scenes/StageStart.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(ShortRoad) {}

void ShortRoad::Awake() {
    G::Init();
    sceneType = TYPE_SCENE::Title;
    CheckDB();
}

void ShortRoad::InitScene() {
    BaseScene::InitScene();
    MakeLiveRecords();
    Upstairs::impl->ToggleMiniLoading(true);  // until a stage begins, or the player is told why none does
    OnInitEnd();
    // Signs in every time: what led back here may have been the end of a session.
    G::API_HOST.empty() ? CheckService() : CheckAccount();
}

/// The player has been told what went wrong.
static void StartAgain(TYPE_ERROR_MSG) { SceneChanger::ChangeToTitle(); }

void ShortRoad::CheckService() {
    const std::string address = engine::Format(CDSettings::server().zqvServiceCheck, "", "", "", "", "", "");
    RequestUtil::TextJson(
        address,
        [self = engine::Ref(this)](const JsonValue& reply) {
            const std::string host = reply["Url"].Text(), ext = reply["ext"].Text();
            // A hotel's network answers for everybody, too.
            if (!host.starts_with("http://") && !host.starts_with("https://"))
                return RequestUtil::OnFailure(Request::HttpError::InternalServerError, StartAgain);
            G::API_HOST_ROOT = host;
            G::API_HOST = host + (host.ends_with('/') ? "api/" : "/api/");
            G::CDN_HOST = ext.substr(0, ext.find('|'));
            if (self) self->CheckAccount();
        },
        StartAgain, true);
}

/// A guest is known by a number that this machine keeps.
static std::string Guest() {
    std::string id = EncryptedPlayerPrefs::GetString("guest");
    if (id.empty()) {
        for (const char byte : engine::RandomBytes(12)) id += char('a' + (byte & 15));
        EncryptedPlayerPrefs::SetString("guest", id);
    }
    return id;
}

void ShortRoad::CheckAccount() {
    using Default = DRequestDefaultParam;
    Default::PF_TYPE = Default::PF_DEVICE_TYPE = std::to_string(CDSettings::config().guestTypeId);
    Default::PF_ID = Default::PF_DEVICE_ID = Guest();
    DRequestParam::defaultParam.isDirty = true;
    DRequestParam rp;
    rp.Add("ps", Default::PLATFORMS());
    auto found = [self = engine::Ref(this)](const JsonValue& reply) {
        if (self) self->SignIn(reply["accounts"].Size() ? reply["accounts"][0]["uid"].Text() : "-1");
    };
    GSApi::impl->CheckAccounts(rp, found, &StartAgain);
}

void ShortRoad::SignIn(const std::string& account) {
    DRequestParam rp;
    rp.Add("ps", DRequestDefaultParam::PLATFORMS());
    rp.Add("aid", account);
    rp.AddEscaped("name", "Pimlo");
    auto isIn = [self = engine::Ref(this)](const JsonValue&) {
        if (self) self->StartStage();
    };
    GSApi::impl->InitAccount(rp, isIn, &StartAgain);
}

void ShortRoad::StartStage() {
    isSignedIn = true;
    if (wantedStage == NONE) return Upstairs::impl->ToggleMiniLoading(false);
    const int next = std::exchange(G::isAdvRetry, false) ? G::stageId : G::ME->lastUnlockStageID();
    const int stage = wantedStage ? wantedStage : std::clamp(next, 1, LAST_STAGE);
    DRequestParam rp;
    rp.Add("stage", stage);
    rp.Add("boost", "000");
    rp.Add("retry", "1");  // costs no key: there is nowhere to get one yet
    GSApi::impl->StartAdventureMode(
        false, rp, [stage](const JsonValue& reply) { EnterStage(stage, reply); }, &StartAgain);
}

}  // namespace pimlo
