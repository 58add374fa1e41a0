/*
 * Checks which of three sources a read returns: the shipped file, the copy made of it in the
 * written folder, or a download that replaced that copy. The first read makes the copy, and
 * Restart stands for a new start of the game, when copies are compared with the shipped files
 * again. The last test covers failed writes and the removal of files.
 */
#include <gtest/gtest.h>
#include "data/GameFiles.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"

using namespace pimlo;

namespace {

// With `clean` set, the download is passed over and the shipped text comes back.
std::optional<std::string> Read(bool clean = false) { return StreamingAssetService::impl->ReadText("table", clean); }
void Download(const char* text) { PersistentAssetService::impl->WriteText("table", text); }

}  // namespace

TEST(ShippedFiles, AreCopiedOnceAndADownloadTakesTheirPlace) {
    GameFiles files;
    files.Ship("table", "shipped");
    // The question is about the written folder, which stays empty until the first read.
    EXPECT_FALSE(StreamingAssetService::impl->IsExists("table"));
    EXPECT_EQ(Read(), "shipped");
    EXPECT_TRUE(StreamingAssetService::impl->IsExists("table"));
    Download("downloaded");
    EXPECT_EQ(Read(), "downloaded");
    EXPECT_EQ(Read(true), "shipped");
}

TEST(ShippedFiles, ANewBuildRenewsItsOwnCopyButNoDownload) {
    GameFiles files;
    files.Ship("table", "one");
    // Read for its effect alone: it makes the copy that the next build has to renew.
    Read();
    files.Ship("table", "two");
    EXPECT_EQ(Read(), "one");  // a copy is compared with the shipped file only once per start of the game
    files.Restart();
    EXPECT_EQ(Read(), "two");

    Download("downloaded");
    files.Ship("table", "three");
    files.Restart();
    EXPECT_EQ(Read(), "downloaded");
}

TEST(ShippedFiles, ANewBuildBringsWhatTheOldOneLacked) {
    GameFiles files;
    EXPECT_EQ(Read(), std::nullopt);
    files.Ship("table", "new");
    files.Restart();
    EXPECT_EQ(Read(), "new");
}

TEST(ShippedFiles, AMissingOneLeavesAnEmptyCopyThatNobodyTakesForAFile) {
    GameFiles files;
    EXPECT_EQ(Read(), std::nullopt);
    // The first failed read left an empty copy, which this one finds. ReadRequiredAsset takes an
    // empty text for a missing file, and later finds the shipped one without a restart.
    EXPECT_EQ(Read(), "");
    EXPECT_EQ(ReadRequiredAsset("table"), std::nullopt);
    files.Ship("table", "there at last");
    EXPECT_EQ(ReadRequiredAsset("table"), "there at last");
}

TEST(WrittenFiles, AWriteThatFailsLeavesTheOldFileAndSaysSo) {
    GameFiles files;
    auto& service = *PersistentAssetService::impl;
    // WriteText returns the path even when it wrote nothing. A caller who must know uses
    // TryWriteBytes.
    EXPECT_EQ(service.WriteText("no folder/file", "text"), files.written / "no folder/file");
    EXPECT_FALSE(service.IsExists("no folder/file"));
    EXPECT_FALSE(service.TryWriteBytes("no folder/file", "text"));

    service.CreateDirectory("a/b");
    EXPECT_TRUE(service.TryWriteBytes("a/one", "1"));
    service.WriteText("a/b/two", "2");
    // Removes the files directly in the folder but leaves its subfolders alone.
    service.RemoveFiles("a");
    EXPECT_FALSE(service.IsExists("a/one"));
    EXPECT_EQ(service.ReadText("a/b/two"), "2");
}
