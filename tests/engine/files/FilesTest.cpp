/*
 * Runs the file layer, the preferences, the database wrapper and the zip reader against real files
 * in a temporary folder. The fixture points the global writable and shipped folders there, so each
 * test works on its own tree, and puts the former ones back afterwards. Preferences live in static
 * memory and outlast a test, so tests that use them start with Open, which replaces what is in
 * memory by what is on disk. Many tests bring a good file into being, disturb it by a blocked
 * name, changed bytes, missing handles or a kill, then open again and compare.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>
#include <filesystem>
#include "engine/files/Database.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Zip.h"
#include "engine/scene/World.h"
#include "engine/text/Random.h"

namespace engine {

namespace fs = std::filesystem;

/// Folders of its own for written and shipped files.
class FilesTest : public testing::Test {
protected:
    // The process id keeps test programs that run at the same time apart. Tests within one process
    // share the name, so each must find the folder gone.
    std::string folder = fs::temp_directory_path() / ("pimlo-files-" + std::to_string(getpid()));
    // Initialised before the constructor body runs, so these hold the folders from before Open
    // changes them.
    std::string oldWritable = Files::WritableFolder(), oldShipped = Files::ShippedFolder();

    FilesTest() { Files::Open(folder + "/save", folder + "/shipped"); }
    ~FilesTest() override {
        Files::Open(oldWritable, oldShipped);
        fs::remove_all(folder);
    }
};

TEST_F(FilesTest, WritesReadsAndLists) {
    EXPECT_EQ(Files::Read("a.txt"), std::nullopt);
    // Write does not make missing parent folders, while CreateFolder below makes both levels at
    // once.
    EXPECT_FALSE(Files::Write("deep/er/a.txt", "text"));
    EXPECT_TRUE(Files::CreateFolder("deep/er"));
    // The length is given because a literal that begins with a zero byte would otherwise make an
    // empty string.
    EXPECT_TRUE(Files::Write("deep/er/b", std::string("\0\1", 2)));
    EXPECT_TRUE(Files::Write("deep/er/a.txt", "old"));
    // A full path is accepted as long as it lies inside the writable folder, and it names the same
    // file as the short form.
    EXPECT_TRUE(Files::Write(Files::RealPath("deep/er/a.txt"), "new"));
    EXPECT_EQ(Files::Read("deep/er/a.txt"), "new");
    EXPECT_EQ(Files::Read("deep/er/b"), std::string("\0\1", 2));
    // b was written first, so this order comes from sorting the names.
    EXPECT_EQ(Files::List("deep/er"), (std::vector<std::string>{"a.txt", "b"}));
    EXPECT_TRUE(Files::List("nowhere").empty());
    EXPECT_TRUE(Files::Delete("deep/er/b"));
    // The folder deep is still there, but Exists answers for files alone.
    EXPECT_FALSE(Files::Exists("deep/er/b") || Files::Exists("deep"));
}

TEST_F(FilesTest, NoPathLeadsOut) {
    ASSERT_TRUE(WriteFile(folder + "/secret", "x"));
    // This name begins with the characters of the writable folder's own path, so comparing plain
    // text prefixes would wrongly let it in.
    fs::create_directories(folder + "/save-of-others");
    // Covers climbing at once, climbing through a folder that does not exist, full paths outside,
    // and a full path that starts inside and climbs out again.
    for (const std::string& path : {std::string("../secret"), std::string("a/../../secret"), folder + "/secret", folder + "/save/../secret",
                                    folder + "/save-of-others/a", std::string("/etc/passwd")}) {
        EXPECT_EQ(Files::Read(path), std::nullopt) << path;
        EXPECT_FALSE(Files::Write(path, "bad")) << path;
        EXPECT_FALSE(Files::Delete(path)) << path;
        EXPECT_EQ(Files::ReadShipped(path), std::nullopt) << path;
    }
    EXPECT_EQ(ReadFile(folder + "/secret"), "x");
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldFile) {
    ASSERT_TRUE(Files::Write("a", "old"));
    fs::create_directory(Files::RealPath("a.new"));  // blocks the temporary file that is written first
    EXPECT_FALSE(Files::Write("a", "new"));
    EXPECT_EQ(Files::Read("a"), "old");
}

TEST_F(FilesTest, AMappedFileStaysAsItWasWhenANewOneTakesItsPlace) {
    fs::create_directories(Files::ShippedFolder());
    // The mapping reads from the file itself, so changing that file in place would show in the old
    // view. WriteFile must put a new file under the name for the comparison below to hold.
    const std::string path = Files::ShippedPath("large"), old(300'000, 'o');
    ASSERT_TRUE(WriteFile(path, old));
    const std::string_view mapped = Files::MapShipped("large");
    ASSERT_TRUE(WriteFile(path, "new"));
    EXPECT_TRUE(mapped == old);
    // 300,000 less 299,990 leaves the last ten bytes. Copy takes views into a mapping as well as
    // views of ordinary memory.
    EXPECT_EQ(Files::Copy(mapped.substr(299'990)), "oooooooooo");
    EXPECT_EQ(Files::Copy("other memory"), "other memory");
    EXPECT_EQ(Files::MapShipped("large"), "new");
    EXPECT_TRUE(Files::MapShipped("none").empty());
}

TEST_F(FilesTest, PreferencesKeepTheLastKind) {
    Preferences::Open();
    Preferences::SetInt("volume", 3);
    // One key holds one value of one kind, so this replaces the 3 and GetInt falls back to the
    // default it is given.
    Preferences::SetFloat("volume", 0.5f);
    EXPECT_EQ(Preferences::GetInt("volume", 7), 7);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.5f);
    // Seven bytes with a zero and a line break inside, which the file format must carry unchanged.
    Preferences::SetString("name", std::string("Pi\0mlo\n", 7));
    Preferences::SetInt("gone", -1);
    Preferences::Delete("gone");
    ASSERT_TRUE(Preferences::Save());

    Preferences::SetInt("unsaved", 1);
    // Opening again throws away changes that were not saved, so what follows comes from the disk.
    Preferences::Open();
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.5f);
    EXPECT_EQ(Preferences::GetString("name"), std::string("Pi\0mlo\n", 7));
    EXPECT_FALSE(Preferences::Has("gone") || Preferences::Has("unsaved"));
    Preferences::DeleteAll();
    EXPECT_FALSE(Preferences::Has("name"));
}

TEST_F(FilesTest, PreferencesAreOnDiskWhenTheFrameEnds) {
    Preferences::Open();
    for (int step = 0; step <= 10; step++) Preferences::SetFloat("volume", float(step) / 10);
    EXPECT_FALSE(Files::Exists("preferences"));
    // The changes are only noted until here. The frame writes them once, whereas saving in
    // SetFloat would touch the disk for each of the eleven steps.
    world.Frame(0.02f);
    Preferences::Open();
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
}

TEST_F(FilesTest, DamagedPreferencesGiveTheLastGoodState) {
    Preferences::Open();
    Preferences::SetInt("level", 1);
    Preferences::Save();
    // The second save keeps the state of the first as the backup. Damage to the main file
    // therefore gives level 1, not 2 and not an empty store.
    Preferences::SetInt("level", 2);
    Preferences::Save();
    const std::string good = *Files::Read("preferences");
    Random::Seed(3);
    for (int round = 0; round < 300; round++) {
        std::string bad = good;
        // Odd rounds cut the file to between 0 and size - 1 bytes. Even rounds combine one byte
        // with a value from 1 to 255, never 0, so the byte surely changes.
        if (round % 2)
            bad.resize(std::size_t(Random::Range(0, int(good.size()))));
        else
            bad[std::size_t(Random::Range(0, int(good.size())))] ^= char(Random::Range(1, 256));
        WriteFile(Files::RealPath("preferences"), bad);
        // Opening a damaged file must leave the backup as it is, or later rounds would no longer
        // find level 1.
        Preferences::Open();
        EXPECT_EQ(Preferences::GetInt("level"), 1);
    }
    EXPECT_TRUE(Files::Exists("preferences.damaged"));

    // The restored state is kept until the next save succeeds.
    fs::create_directory(Files::RealPath("preferences.new"));
    EXPECT_FALSE(Preferences::Save());
    Preferences::Open();
    EXPECT_EQ(Preferences::GetInt("level"), 1);
}

TEST_F(FilesTest, PreferencesThatCannotBeReadNowAreThereLater) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "without free file handles, the sanitizer's own checks fail";
#endif
    Preferences::Open();
    // Saves twice so that the backup holds 1 and the main file 2. Taking a failed read for damage
    // would then show as level 1.
    for (int level : {1, 2}) Preferences::SetInt("level", level), Preferences::Save();
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // With a soft limit of 0 no file can be opened. The hard limit stays, because an ordinary
    // process could not raise it again.
    const rlimit none{0, files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_FALSE(Preferences::Open());
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_TRUE(Preferences::Open());
    EXPECT_EQ(Preferences::GetInt("level"), 2);
}

/// After a downgrade, settings written by a later version are read as far as they are understood.
TEST_F(FilesTest, PreferencesOfALaterVersionAreNotLost) {
    Preferences::Open();
    Preferences::SetString("guest", "me");
    Preferences::Save();
    std::string file = *Files::Read("preferences");
    // Neither the key nor the value contains a 1, so the first one found belongs to the format
    // itself.
    file[file.find('1')] = '2';
    Files::Write("preferences", file);
    Preferences::Open();
    EXPECT_EQ(Preferences::GetString("guest"), "me");
    EXPECT_FALSE(Files::Exists("preferences.damaged"));
}

/// Two programs that save at the same time could destroy both the settings and their backup.
TEST_F(FilesTest, OneProgramWritesIntoAFolder) {
    // A lock taken with flock belongs to the opened handle, so a second handle in the same process
    // conflicts just as another program's would.
    const int other = open((folder + "/save").c_str(), O_RDONLY | O_DIRECTORY);
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    // Claim has to give up at once. Waiting would never end, since this same thread holds the
    // lock.
    EXPECT_FALSE(Files::Claim());
    close(other);  // as when the other program ends
    EXPECT_TRUE(Files::Claim());
}

/// Kills a process that saves in a loop, at different moments after its first save. The file must be complete each time.
TEST_F(FilesTest, PreferencesSurviveAKill) {
    // Storing i and -i makes a mixture of two saves visible, and the text of 0 to 4999 bytes makes
    // the file's length vary.
    const auto save = [](int i) {
        Preferences::SetInt("a", i);
        Preferences::SetInt("b", -i);
        Preferences::SetString("c", std::string(std::size_t(i % 5000), 'x'));
        Preferences::Save();
    };
    for (int round = 0; round < 30; round++) {
        int saved[2];
        ASSERT_EQ(pipe(saved), 0);
        const pid_t child = fork();
        if (child == 0) {
            // Loads what the killed process of the round before left, so the numbers go on rising
            // across rounds.
            Preferences::Open();
            int i = Preferences::GetInt("a") + 1;
            save(i);
            close(saved[1]);
            while (true) save(++i);
        }
        // The parent has to close its own copy of the writing end, or the read below would wait
        // forever.
        close(saved[1]);
        char none;
        EXPECT_EQ(read(saved[0], &none, 1), 0);  // returns when the child closes its end, after the first save
        close(saved[0]);
        // Waits from 0 to 29 * 137 = 3973 microseconds, which spreads the kills over different
        // stages of a save.
        usleep(useconds_t(round * 137));
        kill(child, SIGKILL);
        // After this the process is gone, so nothing writes the file while it is read.
        waitpid(child, nullptr, 0);
        // The parent's memory still holds the round before, as the child changed only its own
        // copy. The child's first save is at least one higher, hence the strict comparison below.
        const int before = Preferences::GetInt("a");
        Preferences::Open();
        EXPECT_GT(Preferences::GetInt("a"), before);
        EXPECT_EQ(Preferences::GetInt("a"), -Preferences::GetInt("b"));
        EXPECT_FALSE(Files::Exists("preferences.damaged"));
    }
}

TEST_F(FilesTest, DatabaseReadsRowsForward) {
    Database database;
    // A missing database is only created when the second argument asks for it.
    EXPECT_FALSE(database.Open(Files::RealPath("cars")));
    ASSERT_TRUE(database.Open(Files::RealPath("cars"), true));
    ASSERT_TRUE(database.Execute("CREATE TABLE Cars(id INT, name TEXT); INSERT INTO Cars VALUES (1,'Bun''s'),(2,NULL),(3,'c')"));
    const auto rows = database.Query("SELECT id, name FROM Cars ORDER BY id");
    // Asking for rows must not use up the first one, which the loop below still expects.
    ASSERT_TRUE(rows && rows->HasRows());
    std::string all;
    while (rows->Read()) all += std::to_string(rows->GetInt32(0)) + rows->GetString(1) + ";";
    // The doubled quote in the statement stands for one apostrophe, and a NULL text reads as an
    // empty string.
    EXPECT_EQ(all, "1Bun's;2;3c;");
    EXPECT_FALSE(rows->Read());

    // Bound to the question mark, this stays a plain value that equals no name. Pasted into the
    // statement, its OR 1=1 would match each row.
    const std::string names[] = {"x' OR 1=1 --"};
    EXPECT_FALSE(database.Query("SELECT id FROM Cars WHERE name=?", names)->HasRows());
    EXPECT_EQ(database.Query("SELECT nothing FROM Cars"), nullptr);
    EXPECT_NE(database.Error(), "");

    Files::Write("noise", std::string(5000, 'n'));
    // A failed Open also lets go of the database that was open before.
    EXPECT_FALSE(database.Open(Files::RealPath("noise")));
    EXPECT_FALSE(database.IsOpen());
}

TEST_F(FilesTest, ZipGivesItsEntriesInOrder) {
    const std::string archive = WriteZip({{"z.txt", "last"}, {"sub/a.txt", std::string(100000, 'a')}, {"empty", ""}});
    const auto entries = ReadZip(archive);
    ASSERT_TRUE(entries);
    ASSERT_EQ(entries->size(), 3u);
    EXPECT_EQ((*entries)[0].name + (*entries)[0].bytes, "z.txtlast");
    EXPECT_EQ((*entries)[1].bytes, std::string(100000, 'a'));
    // The second entry alone unpacks to 100,000 bytes, and passing the limit fails the whole read
    // instead of giving a part.
    EXPECT_FALSE(ReadZip(archive, 50000));
    EXPECT_FALSE(ReadZip(""));

    Random::Seed(5);
    for (int round = 0; round < 3000; round++) {
        std::string bad = archive;
        // Three bytes are overwritten and the end may be cut off. The result is ignored, because
        // some changes leave a readable archive; the reader only has to come back without
        // crashing.
        for (int i = 0; i < 3; i++) bad[std::size_t(Random::Range(0, int(bad.size())))] = char(Random::Range(0, 256));
        ReadZip(bad.substr(0, std::size_t(Random::Range(1, int(bad.size()) + 1))));
    }
}

}  // namespace engine
