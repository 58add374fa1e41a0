/*
 * Checks how AssetBundleManager downloads bundles, shares one download among several callers and
 * tells groups whether all their bundles came. The fixture installs a Post in place of the real
 * requests; it notes each address asked for and keeps the callback that ends the download. A test
 * then decides with Deliver() when and how the download ends, with null for a failure. The frame
 * that follows lets the manager move on.
 */
#include <gtest/gtest.h>
#include "core/G.h"
#include "data/bundles/AssetBundleManager.h"
#include "engine/text/Json.h"

using namespace pimlo;
using engine::world;

namespace {

struct Parcel : AssetBundle {
    explicit Parcel(std::string name) : name(std::move(name)) {}
    const std::string& Name() const override { return name; }
    engine::Asset* Load(std::string_view, const std::type_info&) override { return nullptr; }
    void Unload(bool) override {}
    std::string name;
};

/// Stands in for the downloads. Each one ends when a test calls Deliver().
struct Post : AssetBundleRequestsImpl {
    Kill Start(const std::string& url, int, OnEnd onEnd) override {
        asked.push_back(url);
        // There is room for a single callback, so this relies on the manager running one download
        // at a time.
        waiting = std::move(onEnd);
        // Stopping a download forgets its callback, so it can't be completed later.
        return [this] { waiting = nullptr; };
    }
    void Deliver(std::shared_ptr<AssetBundle> bundle) {
        // Empties the slot before the call, because the callback may start the next download,
        // which fills the slot again. Calling this with no download under way throws.
        std::exchange(waiting, nullptr)(std::move(bundle));
        world.Frame(0.1f);
    }
    std::vector<std::string> asked;
    OnEnd waiting;
};

/// The bundle manager, with downloads that end when a test wants.
struct Bundles : testing::Test {
    Bundles() {
        world.Clear();
        auto requests = std::make_unique<Post>();
        // Ownership moves to AssetBundleRequests::impl on the next line, so a plain pointer is
        // kept for the tests.
        post = requests.get();
        AssetBundleRequests::impl = std::move(requests);
        G::CDN_HOST = "http://cdn/";
    }
    ~Bundles() override {
        AssetBundleRequests::impl = std::make_unique<AssetBundleRequestsImpl>();
        world.Clear();
    }
    AssetBundleManager& Offer() {
        AssetBundleManager& manager = AssetBundleManager::instance();
        // The version may be a number or a string.
        manager.SetBundleInfos(*engine::JsonValue::Parse(R"([{"file": "a", "ver": 3}, {"file": "b", "ver": "1"}])"));
        return manager;
    }
    /// Callback that appends the name of the bundle, or "-" if there is none.
    AssetBundleDownloader::Callback Note(std::string& to) {
        // Holds a reference, so the string must outlive the download.
        return [&to](const std::shared_ptr<AssetBundle>& bundle) { to += bundle ? bundle->Name() : "-"; };
    }
    Post* post;
};

}  // namespace

TEST_F(Bundles, AreFetchedOnceForAllWhoWait) {
    std::string got;
    // Without a list the answer is an immediate "-" and no download starts.
    AssetBundleManager::instance().LoadBundle("a", Note(got));
    EXPECT_EQ(got, "-");  // the list of bundles is not known yet

    AssetBundleManager& manager = Offer();
    manager.LoadBundle("unknown", Note(got));
    manager.LoadBundle("a", Note(got));
    // Joins the download already under way: one address is asked for, but both callers get the
    // bundle.
    manager.LoadBundle("a", Note(got));
    EXPECT_EQ(post->asked, std::vector<std::string>{"http://cdn/bundle/android/a_v3"});
    EXPECT_EQ(got, "--");
    post->Deliver(std::make_shared<Parcel>("a"));
    EXPECT_EQ(got, "--aa");
    // A loaded bundle is handed over within the call, without a download or a frame.
    manager.LoadBundle("a", Note(got));
    EXPECT_EQ(got, "--aaa");
    EXPECT_TRUE(manager.IsLoaded("a"));
    manager.UnloadBundles(true);
    EXPECT_FALSE(manager.IsLoaded("a"));
}

TEST_F(Bundles, AGroupTellsWhetherAllOfItCame) {
    std::vector<bool> ends;
    const auto note = [&](bool all) { ends.push_back(all); };
    AssetBundleManager& manager = Offer();
    manager.LoadBundles({"a", "b"}, note);
    post->Deliver(std::make_shared<Parcel>("a"));
    // Bundle "b" fails, so the group hears false although "a" came. "a" stays loaded, and the next
    // group gets its answer at once.
    post->Deliver(nullptr);
    EXPECT_EQ(ends, std::vector<bool>{false});
    manager.LoadBundles({"a"}, note);
    EXPECT_EQ(ends, (std::vector<bool>{false, true}));
}

TEST_F(Bundles, WhoeverHearsThatAGroupFailedMayAskForItAgain) {
    std::string told;
    AssetBundleManager& manager = Offer();
    manager.LoadBundles({"a"}, [&](bool) {
        // Asks again from within the callback that reports the failure. This must start a new
        // download rather than join the one that just failed.
        manager.LoadBundles({"a"}, [&](bool all) { told += all ? "all" : "none"; });
        told += "again, ";
    });
    post->Deliver(nullptr);
    post->Deliver(std::make_shared<Parcel>("a"));
    EXPECT_EQ(told, "again, all");
}

/// Each group may start another one, or single downloads, before or after it has ended.
TEST_F(Bundles, EveryGroupHearsOnceOfItsEnd) {
    std::string told;
    AssetBundleManager& manager = Offer();
    manager.LoadBundles({"a"}, [&](bool) {
        told += "first ";
        manager.LoadBundle("b", Note(told));
    });
    manager.LoadBundles({"a", "b"}, [&](bool all) { told += all ? "both " : "not both "; });
    post->Deliver(std::make_shared<Parcel>("a"));
    EXPECT_EQ(told, "first ");
    // The second group was already waiting for "b" when the first group's callback asked for it,
    // so "both" comes before "b".
    post->Deliver(std::make_shared<Parcel>("b"));
    EXPECT_EQ(told, "first both b");
}

TEST_F(Bundles, ACancelledOneMakesRoomForTheNext) {
    std::string got;
    AssetBundleManager& manager = Offer();
    manager.LoadBundle("a", Note(got));
    manager.LoadBundle("b", Note(got));
    manager.CancelDownload("a");
    // Gives the manager a frame to start "b" after the cancelled download.
    world.Frame(0.1f);
    post->Deliver(std::make_shared<Parcel>("b"));
    // The cancelled request isn't answered at all, not even with "-".
    EXPECT_EQ(got, "b");
}
