/*
 * Prepares the game's network client for tests and takes it down again. The constructor installs
 * the working implementations, swaps title and splash for empty scenes and waits until the tables
 * are connected. The destructor puts back plain implementations and the usual scenes.
 */
#include "Client.h"
#include "app/House.h"
#include "data/tables/SQLiteManager.h"
#include "engine/template/Template.h"
#include "net/BundleRequests.h"

namespace pimlo {

// The usual scenes are copied before the body overwrites them, so that the destructor can restore
// them.
Client::Client() : usual(CDSettings::config().scenes) {
    Upstairs::impl = std::make_unique<House>();
    AssetBundleRequests::impl = std::make_unique<BundleRequests>();
    engine::Problems problems;
    engine::Template::AddText("folder Scenes\nEmptyTitle\n    Here\nEmptySplash\n    Here\n", problems);
    CDSettings::config().scenes.title = "Scenes/EmptyTitle";
    CDSettings::config().scenes.splash = "Scenes/EmptySplash";
    engine::world.Keep(*root);  // so that popups can open in every scene
    Upstairs::impl->ConnectDatabase([] {});
    Await([] { return SQLiteManager::instance().connected(); });
}

Client::~Client() {
    engine::WebRequest::PretendOffline(false);
    PopupControl::CloseErrorPopups();
    Upstairs::impl = std::make_unique<UpstairsImpl>();
    AssetBundleRequests::impl = std::make_unique<AssetBundleRequestsImpl>();
    CDSettings::config().scenes = usual;
    G::API_HOST.clear();
}

}  // namespace pimlo
