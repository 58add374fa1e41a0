#include "Client.h"
#include "app/House.h"
#include "data/tables/SQLiteManager.h"
#include "engine/template/Template.h"
#include "net/BundleRequests.h"

namespace pimlo {

Client::Client() {
    Upstairs::impl = std::make_unique<House>();
    AssetBundleRequests::impl = std::make_unique<BundleRequests>();
    engine::Problems problems;
    engine::Template::AddText("folder Scenes\nTitle\n    Here\nSplash\n    Here\n", problems);
    engine::world.Keep(*root);  // popups have a place in every scene
    Upstairs::impl->ConnectDatabase([] {});
    Await([] { return SQLiteManager::instance().connected(); });
}

Client::~Client() {
    engine::WebRequest::PretendOffline(false);
    PopupControl::CloseErrorPopups();
    Upstairs::impl = std::make_unique<UpstairsImpl>();
    AssetBundleRequests::impl = std::make_unique<AssetBundleRequestsImpl>();
    G::API_HOST.clear();
}

}  // namespace pimlo
