/*
 * Checks where the text of a map is taken from: a copy saved earlier, the one shipped with the
 * game, or the content host. The digest in DMap says which text is current, and a note in
 * EncryptedPlayerPrefs keeps the digest of the saved copy. The fixture replaces
 * MapDataLoader::request by a stub that answers at once; the last test puts the real one back and
 * talks to a local server.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <thread>
#include "Places.h"
#include "core/G.h"
#include "core/cipher/ConvertUtil.h"
#include "data/GameFiles.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/EncryptedPlayerPrefs.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"
#include "engine/text/Json.h"
#include "engine/web/WebRequest.h"
#include "localserver/web/GameServer.h"
#include "net/records/runs/DMap.h"
#include "world/maps/MapDataLoader.h"

using namespace pimlo;
using engine::JsonValue;

namespace {

/// A content host that serves one text, and a game that ships one map.
struct MapLoader : testing::Test {
    MapLoader() {
        G::CDN_HOST = "content/";
        // Both are static and keep their values from one test to the next, so they are reset here.
        served = "remote", asked.clear();
        MapDataLoader::request = [](const std::string& url, auto onSuccess, auto onFailure) {
            asked = url;
            served ? onSuccess(JsonValue::Object{{"blocks", *served}}) : onFailure();
        };
        PersistentAssetService::impl->CreateDirectory("stage");
        files.Ship("stage/1", "shipped");
    }
    ~MapLoader() override { MapDataLoader::request = usual; }

    // Passes the digest of the wanted text, or an empty digest if none is wanted. The stub answers
    // before LoadStageMap returns, so the result can be returned directly.
    std::string Load(const std::string& id, std::string_view wanted) {
        std::string got = "none";
        const DMap map{id, "file" + id, wanted.empty() ? "" : ConvertUtil::MD5(wanted)};
        MapDataLoader::LoadStageMap(map, [&](std::optional<std::string> text) { got = text.value_or("none"); });
        return got;
    }
    // The file and its note are given apart, so that a test can let them disagree.
    void Save(const std::string& id, std::string_view text, std::string_view digestOf) {
        PersistentAssetService::impl->WriteText("stage/" + id, text);
        EncryptedPlayerPrefs::SetString("kiva7.map." + id, ConvertUtil::MD5(digestOf));
    }

    GameFiles files;
    static inline std::optional<std::string> served;
    static inline std::string asked;
    // Members are initialised before the constructor's body runs, so this keeps the real request
    // before the stub takes its place.
    const MapDataLoader::Request usual = MapDataLoader::request;
};

}  // namespace

TEST_F(MapLoader, TakesTheNearestCopyThatIsCurrent) {
    EXPECT_EQ(Load("1", ""), "shipped");
    EXPECT_EQ(Load("11", ""), "none") << "without a digest, nothing is fetched";
    EXPECT_EQ(Load("1", "shipped"), "shipped");
    EXPECT_EQ(asked, "");
    EXPECT_EQ(Load("1", "remote"), "remote");
    EXPECT_EQ(asked, "content/maps/file1.json");
    asked.clear();
    EXPECT_EQ(Load("1", "remote"), "remote") << "it is kept";
    // The saved copy now holds the remote text, but the shipped one still fits this digest and
    // spares a request.
    EXPECT_EQ(Load("1", "shipped"), "shipped");
    EXPECT_EQ(asked, "");
    EXPECT_EQ(Load("11", "remote"), "remote") << "this one is not shipped";
    EXPECT_EQ(Load("10", "remote"), "remote") << "and this one should be, but is missing";
}

TEST_F(MapLoader, BelievesItsNotesAndElseTheFile) {
    Save("12", "old", "wanted");
    EXPECT_EQ(Load("12", "wanted"), "old") << "a known digest costs no reading";
    // Now the note is outdated and the file is right: the text itself is checked, taken, and its
    // digest noted.
    Save("12", "wanted", "old");
    EXPECT_EQ(Load("12", "wanted"), "wanted");
    EXPECT_EQ(EncryptedPlayerPrefs::GetString("kiva7.map.12"), ConvertUtil::MD5("wanted"));
    EXPECT_EQ(asked, "");
    // An outdated copy does not stand in for a request that fails or brings an empty text, and
    // neither outcome overwrites it.
    Save("12", "old", "old");
    served = {};
    EXPECT_EQ(Load("12", "new"), "none");
    served = "";
    EXPECT_EQ(Load("12", "new"), "none") << "an answer without a map";
    EXPECT_EQ(PersistentAssetService::impl->ReadText("stage/12"), "old");
}

TEST_F(MapLoader, AnEmptyCopyIsNone) {
    for (const char* id : {"1", "12"}) {
        const std::string current = id == std::string("1") ? "shipped" : "remote";
        // The note fits, but the file is empty, so map 1 comes from the shipped copy and map 12
        // from the host.
        Save(id, "", current);
        EXPECT_EQ(Load(id, current), current);
    }
}

TEST_F(MapLoader, NotesNoDigestOfATextThatItCouldNotKeep) {
    // Without the folder the copy cannot be written. A digest noted all the same would make a
    // later load believe in a file that is not there.
    std::filesystem::remove_all(files.written / "stage");
    EXPECT_EQ(Load("12", "remote"), "remote");
    EXPECT_EQ(EncryptedPlayerPrefs::GetString("kiva7.map.12"), "");
}

TEST_F(MapLoader, OnlyNumbersNameAMap) {
    // An id becomes part of a file name, so paths, signs, spaces, hexadecimal and numbers beyond
    // 64 bits are refused before a request is made.
    for (const char* id : {"", "1/../../x", "-1", "1 ", "99999999999999999999", "0x1"}) EXPECT_EQ(Load(id, "remote"), "none") << id;
    EXPECT_EQ(asked, "");
}

TEST_F(MapLoader, AsksTheContentHost) {
    MapDataLoader::request = usual;
    server::GameServer host({files.folder / "players", BuildFolder() + "/content"});
    G::CDN_HOST = fmt::format("http://127.0.0.1:{}/cdn/", host.Start());
    std::thread thread([&] { host.Run(); });
    for (const auto& [file, wanted] :
         {std::pair{"3", *engine::ReadFile(BuildFolder() + "/content/stage/3")}, {"777", std::string("none")}}) {
        // It starts empty and not as none, so a callback that does not come differs from one that
        // brings no map.
        std::string got;
        MapDataLoader::LoadStageMap({"12", file, "none of ours"}, [&](std::optional<std::string> text) { got = text.value_or("none"); });
        // The answer comes over a real connection: the transfer has to end and a frame to pass
        // before the text is compared.
        engine::WebRequest::PollToEnd();
        engine::world.Frame(0.1f);
        EXPECT_EQ(got, wanted);
    }
    // Run has to return before its thread can be joined.
    host.Stop();
    thread.join();
    engine::world.Clear();
}
