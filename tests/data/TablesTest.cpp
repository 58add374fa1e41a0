/*
 * Checks the game's database and the tables read from it. SQLiteManager connects to a downloaded
 * file if it is usable and to the shipped one otherwise, and its Read and Count return rows. The
 * first tests build small databases to try this choice, while those with the Tables fixture open
 * the build's real content and compare the tables with one another. The manager is a singleton, so
 * a test closes it and takes its callback away before it ends.
 */
#include <gtest/gtest.h>
#include "data/GameFiles.h"
#include "data/files/PersistentAssetService.h"
#include "data/storage/UserStorage.h"
#include "data/tables/SQLiteManager.h"
#include "data/tables/TableCar.h"
#include "data/tables/TableCard.h"
#include "data/tables/TableCrazy.h"
#include "data/tables/TableEventType.h"
#include "data/tables/TablePet.h"
#include "data/tables/TableQuest.h"
#include "data/tables/TableRaceLeague.h"
#include "data/tables/TableRaceReward.h"
#include "data/tables/TableRewardType.h"
#include "data/tables/TableStage.h"
#include "engine/files/Database.h"
#include "engine/files/Files.h"
#include "engine/ui/TextTable.h"
#include "net/records/goods/DProd.h"
#include "net/records/runs/DQuest.h"

using namespace pimlo;

namespace {

/// Opens the game's real tables.
struct Tables : testing::Test {
    Tables() {
        // The content has to be in the shipped folder before Connect looks for it.
        files.ShipContent();
        engine::TextTable::SetLanguage("en");
        EXPECT_TRUE(manager.Connect("kiva7"));
    }
    // Runs before `files` is destroyed, so the database is closed by the time its folder is
    // deleted.
    ~Tables() override { manager.Dispose(); }

    GameFiles files;
    SQLiteManager& manager = SQLiteManager::instance();
};

/// Writes a database with a small table of words, runs the SQL in `then`, and returns the file's bytes.
std::string MakeDatabase(const std::filesystem::path& path, const std::string& word, const std::string& then = "") {
    // A file left from an earlier call would already have the table, and creating it again would
    // fail.
    std::filesystem::remove(path);
    engine::Database database;
    database.Open(path, true);
    // The word goes into the SQL as it is, so it must not contain a quote. The second row has one,
    // which SQL writes doubled: it is stored as "it's".
    database.Execute("CREATE TABLE Words (word TEXT, number INTEGER); INSERT INTO Words VALUES ('" + word + "', 1), ('it''s', 2);" + then);
    // Closed before the file is read, so that the bytes returned are the complete database.
    database.Close();
    return *engine::ReadFile(path);
}

std::string Word(SQLiteManager& manager) {
    engine::Rows& rows = manager.Read("Words", "word", "number=1");
    // Without a matching row the answer is an empty text, which differs from the words that the
    // tests expect.
    return rows.Read() ? rows.GetString(0) : "";
}

}  // namespace

TEST(TableDatabase, OpensTheShippedFileThenTheDownloadedOneAndComesBackFromADamagedOne) {
    GameFiles files;
    MakeDatabase(files.shipped / "kiva7", "shipped");
    SQLiteManager& manager = SQLiteManager::instance();
    int calls = 0;
    manager.onLoadDB = [&] { calls++; };
    ASSERT_TRUE(manager.Connect("kiva7"));
    EXPECT_EQ(Word(manager), "shipped");

    manager.Dispose();
    const std::string downloaded = MakeDatabase(files.folder / "new", "downloaded");
    PersistentAssetService::impl->WriteBytes("kiva7", downloaded);
    UserStorage::Setting::dataVersion = 12;
    ASSERT_TRUE(manager.Connect("kiva7"));
    EXPECT_EQ(Word(manager), "downloaded");

    // Four databases that open without an error and still can't serve: the table has another name,
    // a column has another name, there are no rows, or the table's name belongs to a view.
    const std::string foreign = MakeDatabase(files.folder / "foreign", "none", "ALTER TABLE Words RENAME TO Others");
    const std::string older = MakeDatabase(files.folder / "older", "none", "ALTER TABLE Words RENAME COLUMN word TO text");
    const std::string hollow = MakeDatabase(files.folder / "hollow", "none", "DELETE FROM Words");
    const std::string view =
        MakeDatabase(files.folder / "view", "none", "ALTER TABLE Words RENAME TO Own; CREATE VIEW Words AS SELECT * FROM Own");
    // Before these four come a text that is no database, one cut in half and an empty file. In all
    // seven rounds Connect must succeed with the shipped content.
    for (const std::string& damaged :
         {std::string("no database at all"), downloaded.substr(0, downloaded.size() / 2), std::string(), foreign, older, hollow, view}) {
        manager.Dispose();
        UserStorage::Setting::dataVersion = 12;
        PersistentAssetService::impl->WriteBytes("kiva7", damaged);
        ASSERT_TRUE(manager.Connect("kiva7")) << damaged.size();
        EXPECT_EQ(Word(manager), "shipped");
    }
    // One call for the shipped file, one for the download and seven for the damaged ones. Falling
    // back must not call it twice.
    EXPECT_EQ(calls, 9);
    manager.onLoadDB = nullptr;
    manager.Dispose();
    EXPECT_FALSE(manager.connected());
}

TEST(TableDatabase, WithoutRoomForACopyTheShippedFileServes) {
    GameFiles files;
    MakeDatabase(files.shipped / "kiva7", "shipped");
    // A folder that is not empty stands where the copy should go, so no file can take its place.
    std::filesystem::create_directories(files.written / "kiva7" / "in the way");  // every write fails, as on a full disk
    SQLiteManager& manager = SQLiteManager::instance();
    ASSERT_TRUE(manager.Connect("kiva7"));
    EXPECT_EQ(Word(manager), "shipped");
    manager.Dispose();
}

TEST(TableDatabase, WithoutAnyFileItStaysClosed) {
    GameFiles files;
    SQLiteManager& manager = SQLiteManager::instance();
    // The callback tells of a loaded database, so it must stay silent when there is none.
    manager.onLoadDB = [] { FAIL(); };
    EXPECT_FALSE(manager.Connect("kiva7"));
    EXPECT_FALSE(manager.connected());
    manager.onLoadDB = nullptr;
}

TEST(TableDatabase, ConditionsTakeAnyValue) {
    GameFiles files;
    MakeDatabase(files.shipped / "kiva7", "a");
    SQLiteManager& manager = SQLiteManager::instance();
    ASSERT_TRUE(manager.Connect("kiva7"));
    // The lists are the columns wanted, then the columns, operators and values of the conditions.
    // Both conditions must hold, and the row "it's" with 2 meets them. Column 0 is the number,
    // because it was asked for first.
    engine::Rows& rows = manager.Read("Words", {"number", "word"}, {"word", "number"}, {"=", ">="}, {"it's", "2"});
    ASSERT_TRUE(rows.Read());
    EXPECT_EQ(rows.GetInt32(0), 2);
    // The whole value is compared with the word, quote included, so no row matches.
    EXPECT_FALSE(manager.Read("Words", {"word"}, {"word"}, {"="}, {"' OR 1=1 --"}).HasRows());
    // Two columns with one operator and one value do not fit together, which is an error and not a
    // shorter condition.
    EXPECT_THROW(manager.Read("Words", {"word"}, {"word", "number"}, {"="}, {"a"}), SqliteException);
    EXPECT_THROW(manager.Read("NoTable"), SqliteException);
    engine::Rows& count = manager.Count("Words");
    // The count comes as a row of its own, so it has to be read like any other result.
    ASSERT_TRUE(count.Read());
    EXPECT_EQ(count.GetInt32(0), 2);
    manager.Dispose();
}

TEST_F(Tables, CharactersAndPetsFillTheServersRecords) {
    auto card = std::make_shared<DCar>(1);
    DProdCar product;
    product.card = card;
    // The record knows little more than its id. The table fills in the rest through the shared
    // card, so the change shows in `card` too.
    TableCar::instance().InjectInfo(product);
    EXPECT_EQ(card->name, "Pimlo");
    EXPECT_EQ(card->scoreItemId, card->mid);

    std::vector<std::shared_ptr<DCar>> cars{std::make_shared<DCar>(4), std::make_shared<DCar>(99999)};
    TableCar::instance().InjectInfo(cars);
    EXPECT_TRUE(cars[0]->isReward);
    // An unknown id is kept, but the rest stays empty apart from a score item of 1. One such
    // record must not stop the list from being filled.
    EXPECT_EQ(cars[1]->pid, 99999);
    EXPECT_EQ(cars[1]->mid, 0);
    EXPECT_EQ(cars[1]->scoreItemId, 1);
    EXPECT_EQ(cars[1]->name, "");
    // This record gets its name while it is constructed, without a call to InjectInfo.
    EXPECT_EQ(DPet(1, true).name, "Bori");
}

TEST_F(Tables, ACollectionsSkillStaysAtItsHighestLevel) {
    const TableCar& table = TableCar::instance();
    const RowCollection* collection = table.GetCollection(table.GetCollectionIds().front());
    ASSERT_TRUE(collection);
    // The highest skill level equals the number of units in the collection. With 4 units, a
    // request for level 7 returns level 4, while level 0 has no skill.
    const int size = int(collection->units.size());
    ASSERT_TRUE(table.GetCollectionSkill(collection->group, 1));
    EXPECT_EQ(table.GetCollectionSkill(collection->group, size + 3)->level, size);
    EXPECT_EQ(table.GetCollectionSkill(collection->group, 0), nullptr);
    EXPECT_EQ(table.GetCollection(999), nullptr);
    EXPECT_EQ(table.GetCollectionSkill(999, 1), nullptr);
}

TEST_F(Tables, UnknownIdsAreEmptyRowsOrErrorsAsTheirReadersSay) {
    // Stages answer an unknown id with an empty row, crazy chapters with a null pointer, and the
    // tables below with an exception. Callers rely on these differences, so a change here needs a
    // look at them.
    EXPECT_EQ(TableStage::instance().GetInfo(12345).chapterName, "");
    EXPECT_EQ(TableStage::instance().GetChapterInfo(12345).bundle, 0);
    EXPECT_EQ(TableCrazy::instance().GetChapterInfo(12345), nullptr);
    EXPECT_THROW(TableRaceLeague::instance().GetInfo(12345), std::out_of_range);
    EXPECT_THROW(TableRewardType::instance().GetInfo(12345), std::out_of_range);
    EXPECT_THROW(TableEventType::instance().GetInfo(0), std::out_of_range);
    EXPECT_THROW(TableCardCar::instance().GetInfo(0), std::out_of_range);
    const TableRaceReward& rewards = TableRaceReward::instance();
    const int last = int(rewards.GetInfos().size());
    // The rewards are numbered from 1 without gaps, so the last id equals their count and the next
    // one is out of range.
    EXPECT_EQ(rewards.GetInfo(last).id, last);
    EXPECT_THROW(rewards.GetInfo(last + 1), std::out_of_range);

    std::vector<std::shared_ptr<DQuest>> quests{std::make_shared<DQuest>(101), std::make_shared<DQuest>(12345)};
    TableQuest::instance().InjectInfo(quests);
    EXPECT_EQ(quests[0]->reward->type, TYPE_REWARD::coin);
    EXPECT_EQ(quests[0]->reward->name, "Coins");
    // A quest without a row still gets a reward object, of the kind none, so the pointer can be
    // followed.
    EXPECT_EQ(quests[1]->reward->type, TYPE_REWARD::none);
}

TEST_F(Tables, StagesKnowTheirChapter) {
    const RowStage stage = TableStage::instance().GetInfo(10);
    EXPECT_EQ(stage.chapterNo, 1);
    EXPECT_EQ(stage.mode, TYPE_GAME_MODE::adventureBoss);
    // The stage's row carries its chapter's name, which has to agree with the chapter table.
    EXPECT_EQ(stage.chapterName, TableStage::instance().GetChapterInfo(1).chapterName);
    EXPECT_EQ(stage.chapterDesc, "1");
}

// Relations between the tables that the schema can't enforce.
TEST_F(Tables, TheContentHoldsTogether) {
    std::size_t members = 0;
    for (const int group : TableCar::instance().GetCollectionIds()) {
        members += TableCar::instance().GetCollection(group)->units.size();
        for (const int pid : TableCar::instance().GetCollection(group)->units) {
            // The relation is stored on both sides: the group lists its units, and a unit names
            // its group. An edit to one side alone fails here.
            EXPECT_EQ(TableCar::instance().GetInfo(pid).group, group) << "character " << pid;
        }
    }
    // There is one card for each member of a collection, so a new character needs a card as well.
    EXPECT_EQ(TableCardCar::instance().count(), int(members));
    for (const int group : TablePet::instance().GetCollectionIds()) {
        for (const int pid : TablePet::instance().GetCollection(group)->units) {
            EXPECT_EQ(TablePet::instance().GetInfo(pid).group, group) << "pet " << pid;
        }
    }
    int place = 0;
    for (const RowRaceReward& reward : TableRaceReward::instance().GetInfos()) {
        // Ids have to be 1, 2, 3 and so on in the order of the list.
        EXPECT_EQ(reward.id, ++place);
        // A brace left in the name means that a placeholder was not filled.
        EXPECT_EQ(reward.name().find('{'), std::string::npos) << reward.name();
    }
}
