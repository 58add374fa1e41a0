/*
 * Builds a list of accounts, one row each, and reports the one the player picks.
 * PanelSelectAccount::Init() sorts the accounts and creates a row for each through AddRow();
 * ItemAccount::Init() fills it in. A click travels back from the row's onSelect to
 * PanelSelectAccount::OnSelect(), which destroys the panel and then calls its own onSelect. Init()
 * must be called for the panel to appear, because it starts the opening tween.
 */
#include "startup/login/PanelSelectAccount.h"
#include <algorithm>
#include <utility>
#include "data/resources/ResourceAssetService.h"
#include "data/texts/Localization2.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/UiRoot.h"
#include "net/RequestUtil.h"

namespace pimlo {

using engine::SceneObject;

DESCRIBE(ItemAccount) {
    FIELDS(lblName, lblCoin, lblCube, texFace, widPlatformGuest, widPlatformGameCenter, widPlatformGooglePlay, widPlatformFacebook,
           sprCurrent);
    OPERATIONS(OnClick_Select);
}
DESCRIBE(PanelSelectAccount) { FIELDS(widGrid); }

// ---- rows

void ItemAccount::Init(const DAccount& account, bool isCurrent, OnSelect onChoice) {
    // The row keeps its own copy, because the list it was made from is gone once the panel's
    // Init() returns. OnClick_Select() hands out this copy.
    info = account;
    onSelect = std::move(onChoice);
    const bool isNew = info.isNew();
    // A new account has no name, balance or face yet, so it gets a fixed text and dashes, and no
    // picture is requested.
    lblName->SetText(isNew ? Localization2::Get("@AD_0299") : info.nick);
    lblCoin->SetText(isNew ? "-" : std::to_string(info.coin));
    lblCube->SetText(isNew ? "-" : std::to_string(info.cube));
    if (!isNew) RequestUtil::Profile(info.face, *texFace);
    ShowPlatform();
    sprCurrent->SetActive(isCurrent);
}

/// The platform to show for an account. With several platforms: the first active one in the order friend, game, guest, else the first.
static std::pair<SocialServiceType, std::string> PlatformOf(const DAccount& account) {
    using enum SocialServiceType;
    if (account.platforms.size() > 1) {
        // The first pass accepts active platforms only, the second any. With Friend inactive and
        // Game active, the first pass returns Game; with both inactive, the second returns Friend.
        for (const bool isAny : {false, true}) {
            for (const SocialServiceType type : {Friend, Game, Guest}) {
                const auto one = account.platforms.find(type);
                if (one != account.platforms.end() && (isAny || one->second.isActive)) return {type, one->second.pt};
            }
        }
    }
    // Reached with one platform or none, where the account's own fields say enough.
    return {account.socialType(), account.pt};
}

void ItemAccount::ShowPlatform() {
    const auto [type, code] = PlatformOf(info);
    widPlatformGuest->SetActive(type == SocialServiceType::Guest);
    widPlatformFacebook->SetActive(type == SocialServiceType::Friend);
    // Both game services share the type Game, so the code tells them apart. With any other code,
    // neither icon is shown.
    widPlatformGameCenter->SetActive(type == SocialServiceType::Game && code == "6");
    widPlatformGooglePlay->SetActive(type == SocialServiceType::Game && code == "7");
}

// ---- list: the current account, the others in reverse order, and a new one last

void PanelSelectAccount::Init(std::shared_ptr<DAccount> current, std::vector<DAccount> accounts, ItemAccount::OnSelect onChoice) {
    onSelect = std::move(onChoice);
    if (current) {
        AddRow(*current, true);
        // The current account may be in the list as well, and would otherwise get a second row.
        std::erase(accounts, *current);
    }
    // The order of these two steps matters. From A, new, B, C the reversal makes C, B, new, A; the
    // stable partition then moves the new one to the end and keeps the rest in order: C, B, A,
    // new.
    std::ranges::reverse(accounts);
    std::ranges::stable_partition(accounts, [](const DAccount& one) { return !one.isNew(); });
    for (const DAccount& one : accounts) AddRow(one, false);
    StartTweenDelay();
}

void PanelSelectAccount::AddRow(const DAccount& account, bool isCurrent) {
    const auto* row = ResourceAssetService::Load<engine::Template>("Scene/PanelItems/ItemAccount");
    engine::UiRoot::AddChild(*widGrid, *row)
        .Get<ItemAccount>()
        ->Init(account, isCurrent, [self = engine::Ref(this)](const DAccount& chosen) {
            if (self) self->OnSelect(chosen);
        });
}

void PanelSelectAccount::OnSelect(const DAccount& account) {
    const DAccount chosen = account;  // copied, because its row is destroyed with the panel
    DestroyWithoutTween();
    // The callback is taken out, so a second click cannot report another choice.
    if (const auto next = std::exchange(onSelect, {})) next(chosen);
}

void PanelSelectAccount::ShowSample() {
    DAccount one, other, fresh;
    one.uid = 1001, one.nick = "Mimi", one.coin = 12480, one.cube = 365, one.pt = "4";
    other.uid = 1002, other.nick = "하늘", other.coin = 1200, other.cube = 5, other.pt = "5";
    fresh.uid = -1, fresh.pt = "7";
    // Mimi is passed both as the current account and in the list, so the sample shows three rows:
    // Mimi, 하늘 and the new account.
    Init(std::make_shared<DAccount>(one), {one, fresh, other}, [](const DAccount&) {});
}

}  // namespace pimlo
