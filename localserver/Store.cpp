/*
 * Keeps players and what belongs to them as rows of an SQLite file, with players and parcels as
 * JSON text. After Open(), a caller creates a Changes object, calls the methods that write, and
 * ends with Commit(). Those methods write through Run(), which notes a failure in isWhole instead
 * of returning it, so Commit() is where the caller learns of it. Reading does not touch that flag:
 * a failed query looks like one that found nothing.
 */
#include "localserver/Store.h"
#include <cstdio>
#include "engine/base/Log.h"

namespace pimlo::server {

// Executed at each start, so every statement must leave an existing file as it is. The last one
// has to follow the tables, because SQLite creates sqlite_sequence with the first AUTOINCREMENT
// table.
constexpr const char* schema =
    "PRAGMA journal_mode = WAL;"
    "CREATE TABLE IF NOT EXISTS players (uid INTEGER PRIMARY KEY AUTOINCREMENT, data TEXT NOT NULL);"
    "CREATE TABLE IF NOT EXISTS links (platform TEXT, id TEXT, uid INTEGER NOT NULL REFERENCES players,"
    "  PRIMARY KEY (platform, id));"
    "CREATE TABLE IF NOT EXISTS sessions (token TEXT PRIMARY KEY, uid INTEGER NOT NULL);"
    "CREATE TABLE IF NOT EXISTS answers (uid INTEGER, request TEXT, reply TEXT NOT NULL,"
    "  PRIMARY KEY (uid, request));"
    "CREATE TABLE IF NOT EXISTS runs (id INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER, map TEXT,"
    "  milliseconds INTEGER, text TEXT NOT NULL);"
    "CREATE TABLE IF NOT EXISTS parcels (id INTEGER PRIMARY KEY AUTOINCREMENT, uid INTEGER, text TEXT NOT NULL);"
    "CREATE TABLE IF NOT EXISTS notes (user TEXT, key TEXT, value TEXT NOT NULL, PRIMARY KEY (user, key));"
    // Ids begin with 1001, so that they are easy to tell from counts.
    "INSERT INTO sqlite_sequence SELECT 'players', 1000 WHERE NOT EXISTS"
    "  (SELECT 1 FROM sqlite_sequence WHERE name = 'players');";

/// Also looks into the players' data, which can be unreadable in a file that is otherwise intact.
bool Store::IsDamaged() {
    if (database.IsDamaged()) return true;
    // A new file has no tables yet, so the second query is only made once the table of players
    // exists.
    return database.IsOpen() && First("SELECT 1 FROM sqlite_master WHERE name = 'players'", {}) &&
           First("SELECT 1 FROM players WHERE NOT json_valid(data)", {});
}

bool Store::Open(const std::string& path) {
    const std::string aside = path + ".damaged";
    database.Open(path, true);
    // Remembered, because the file at this path is a new one by the time TakeOver() is due.
    const bool isDamaged = IsDamaged();
    if (isDamaged) {
        // SQLite must let go of the files before they are renamed.
        database.Close();
        // The log can hold committed changes that are not in the main file yet, so it moves along.
        // "x-wal" becomes "x.damaged-wal", which is where SQLite looks for it when "x.damaged" is
        // attached.
        for (const std::string part : {"", "-wal", "-shm"}) std::rename((path + part).c_str(), (aside + part).c_str());
        engine::Log::Error("The players in {} are damaged. Everything that can still be read is kept.", path);
        database.Open(path, true);
    }
    if (!database.IsOpen()) return false;
    if (!database.Execute(schema)) {
        engine::Log::Error("{} cannot be written: {}", path, database.Error());
        return false;
    }
    // Comes after the schema, since the rows are copied into tables that must exist.
    if (isDamaged) TakeOver(aside);
    return true;
}

/// Copies everything but sessions and answers, which are not needed after a restart. Reading ends at the first damaged page, so each row is
/// read by itself, and the list of rows from both ends.
void Store::TakeOver(const std::string& damaged) {
    database.Query("ATTACH ? AS damaged", std::vector{damaged});
    for (const std::string table : {"players", "links", "runs", "parcels", "notes"}) {
        const std::string from = " FROM damaged." + table;
        // Rows that the first pass has copied meet their own primary key in the second and are
        // ignored. "SELECT *" needs the same columns in the same order in both files.
        const std::string copy = "INSERT OR IGNORE INTO " + table + " SELECT *" + from + " WHERE rowid = ?";
        // If the rows from 40 to 60 of 100 cannot be read, the first pass brings 1 to 39 and the
        // second 100 down to 61.
        for (const char* order : {" ORDER BY rowid", " ORDER BY rowid DESC"}) {
            const auto rows = database.Query("SELECT rowid" + from + order);
            while (rows && rows->Read()) Run(copy.c_str(), {rows->GetString(0)});
        }
    }
    // Players whose data is no JSON are copied like the others and must go here, or IsDamaged()
    // would report the new file at the next start.
    database.Execute("DETACH damaged; DELETE FROM players WHERE NOT json_valid(data)");
    // New players may get the ids of lost ones, but must not inherit anything.
    for (const std::string table : {"links", "runs", "parcels"})
        database.Execute("DELETE FROM " + table + " WHERE uid NOT IN (SELECT uid FROM players)");
}

// IMMEDIATE takes the write lock at once, so that another writer is noticed here and not halfway
// through the changes. Setting isWhole forgets failures from before this transaction. If it could
// not begin, the flag stays false and Commit() fails.
Store::Changes::Changes(Store& store) : store(store), isOpen(store.database.Execute("BEGIN IMMEDIATE")) { store.isWhole = isOpen; }
Store::Changes::~Changes() {
    // Reached without Commit(), or after one that failed, this undoes everything since BEGIN.
    if (isOpen) store.database.Execute("ROLLBACK");
}
bool Store::Changes::Commit() {
    // After a failed statement COMMIT is not even tried. The transaction then stays open, and the
    // destructor rolls it back.
    isOpen = !store.isWhole || !store.database.Execute("COMMIT");
    return !isOpen;
}

void Store::Run(const char* statement, const std::vector<std::string>& values) {
    const auto done = database.Query(statement, values);
    // Once false, the flag stays false until the next Changes, whatever succeeds later.
    isWhole = isWhole && done && !done->HasFailed();
}

std::optional<std::string> Store::First(const char* query, const std::vector<std::string>& values) {
    auto rows = database.Query(query, values);
    // No row and a failed query give the same result.
    if (!rows || !rows->Read()) return std::nullopt;
    return rows->GetString(0);
}

std::string Store::AddPlayer(const engine::JsonValue& player) {
    Run("INSERT INTO players (data) VALUES (?)", {player.Write()});
    // SQLite remembers the last id for each connection, so no other insertion may come between.
    // The id alone does not prove that the row was written; Commit() does.
    return First("SELECT last_insert_rowid()", {}).value_or("");
}

std::optional<engine::JsonValue> Store::Player(const std::string& uid) {
    std::optional<std::string> data = First("SELECT data FROM players WHERE uid = ?", {uid});
    // Also nothing if the data cannot be parsed.
    return data ? engine::JsonValue::Parse(*data) : std::nullopt;
}

void Store::SavePlayer(const std::string& uid, const engine::JsonValue& player) {
    // An unknown uid changes no row, and that does not count as a failure.
    Run("UPDATE players SET data = ? WHERE uid = ?", {player.Write(), uid});
}

void Store::DeletePlayer(const std::string& uid) {
    // Notes are not among these: they belong to a platform user and not to a uid.
    for (const char* table : {"links", "sessions", "answers", "runs", "parcels", "players"}) {
        Run(("DELETE FROM " + std::string(table) + " WHERE uid = ?").c_str(), {uid});
    }
}

std::vector<std::pair<std::string, engine::JsonValue>> Store::Others(const std::string& uid) {
    std::vector<std::pair<std::string, engine::JsonValue>> others;
    const std::string values[]{uid};
    auto rows = database.Query("SELECT uid, data FROM players WHERE uid != ? ORDER BY uid DESC LIMIT 20", values);
    while (rows && rows->Read()) {
        // Unreadable players are skipped after the limit was applied, so fewer than 20 may come
        // back although there are more.
        if (auto data = engine::JsonValue::Parse(rows->GetString(1))) others.emplace_back(rows->GetString(0), std::move(*data));
    }
    return others;
}

void Store::Leave(const std::string& uid, const engine::JsonValue& parcel) {
    Run("INSERT INTO parcels (uid, text) VALUES (?, ?)", {uid, parcel.Write()});
}

// Reading and deleting belong in one transaction, or a parcel that arrives in between would be
// deleted unread. An unreadable parcel is returned as a null value.
std::vector<engine::JsonValue> Store::Collect(const std::string& uid) {
    std::vector<engine::JsonValue> parcels;
    const std::string values[]{uid};
    auto rows = database.Query("SELECT text FROM parcels WHERE uid = ? ORDER BY id", values);
    while (rows && rows->Read()) parcels.push_back(engine::JsonValue::Parse(rows->GetString(0)).value_or(engine::JsonValue{}));
    if (!parcels.empty()) Run("DELETE FROM parcels WHERE uid = ?", {uid});
    return parcels;
}

void Store::Link(const PlatformUser& user, const std::string& uid) {
    // A platform user has one player at most, so linking again moves the user to the new uid. A
    // player can have many links.
    Run("INSERT OR REPLACE INTO links VALUES (?, ?, ?)", {user.platform, user.id, uid});
}

std::string Store::LinkedPlayer(const PlatformUser& user) {
    return First("SELECT uid FROM links WHERE platform = ? AND id = ?", {user.platform, user.id}).value_or("");
}

std::vector<PlatformUser> Store::LinksOf(const std::string& uid) {
    std::vector<PlatformUser> links;
    const std::string values[]{uid};
    auto rows = database.Query("SELECT platform, id FROM links WHERE uid = ? ORDER BY platform", values);
    while (rows && rows->Read()) links.push_back({rows->GetString(0), rows->GetString(1)});
    return links;
}

// A token that exists already makes the insertion fail, and with it the whole transaction.
void Store::OpenSession(const std::string& token, const std::string& uid) { Run("INSERT INTO sessions VALUES (?, ?)", {token, uid}); }

bool Store::IsSession(const std::string& token, const std::string& uid) {
    return First("SELECT 1 FROM sessions WHERE token = ? AND uid = ?", {token, uid}).has_value();
}

std::string Store::KeepRace(const std::string& uid, const std::string& map, const Race& race) {
    // The name in `race` is not used. It is made from the new row's id: row 12 becomes "r12".
    Run("INSERT INTO runs (uid, map, milliseconds, text) VALUES (?, ?, ?, ?)", {uid, map, std::to_string(race.milliseconds), race.text});
    const std::string id = First("SELECT last_insert_rowid()", {}).value_or("");
    // Only the last 50 are kept: a long one takes a megabyte.
    Run("DELETE FROM runs WHERE uid = ?1 AND id NOT IN (SELECT id FROM runs WHERE uid = ?1 ORDER BY id DESC LIMIT 50)", {uid});
    return "r" + id;
}

// Expects the columns id, text and milliseconds, in this order.
static std::optional<Store::Race> ReadRace(std::unique_ptr<engine::Rows> rows) {
    if (!rows || !rows->Read()) return std::nullopt;
    return Store::Race{"r" + rows->GetString(0), rows->GetString(1), rows->GetInt32(2)};
}

std::optional<Store::Race> Store::LastRace(const std::string& uid, const std::string& map) {
    const std::string values[]{uid, map};
    return ReadRace(database.Query("SELECT id, text, milliseconds FROM runs WHERE uid = ? AND map = ? ORDER BY id DESC LIMIT 1", values));
}

std::optional<Store::Race> Store::FindRace(const std::string& name, const std::string& map) {
    const std::string values[]{name, map};
    // Builds the name from the id again, so "r12" finds row 12, and "12" finds nothing. Races of
    // all players are searched.
    return ReadRace(database.Query("SELECT id, text, milliseconds FROM runs WHERE 'r' || id = ? AND map = ?", values));
}

std::optional<std::string> Store::Answered(const std::string& uid, const std::string& request) {
    return First("SELECT reply FROM answers WHERE uid = ? AND request = ?", {uid, request});
}

void Store::KeepAnswer(const std::string& uid, const std::string& request, const std::string& reply) {
    // The same request cannot be kept twice: the insertion would fail and spoil the transaction.
    // So Answered() has to be asked first.
    Run("INSERT INTO answers VALUES (?, ?, ?)", {uid, request, reply});
    // Deletes all but the last 100, and those that are more than 500 request numbers old: the numbers will soon be used again.
    Run("DELETE FROM answers WHERE uid = ?1 AND (rowid <= (SELECT max(rowid) FROM answers) - 100"
        " OR (CAST(?2 AS INTEGER) - CAST(request AS INTEGER) + 1001) % 1001 > 500)",
        {uid, request});
}

// ---- platforms

void Store::KeepNote(const std::string& user, const std::string& key, const std::string& value) {
    // Replacing gives the row a new rowid, so a changed note moves to the end of Notes().
    Run("INSERT OR REPLACE INTO notes VALUES (?, ?, ?)", {user, key, value});
}

std::string Store::Note(const std::string& user, const std::string& key) {
    return First("SELECT value FROM notes WHERE user = ? AND key = ?", {user, key}).value_or("");
}

std::vector<std::string> Store::Notes(const std::string& user) {
    std::vector<std::string> keys;
    const auto rows = database.Query("SELECT key FROM notes WHERE user = ? ORDER BY rowid", std::vector{user});
    while (rows && rows->Read()) keys.push_back(rows->GetString(0));
    return keys;
}

}  // namespace pimlo::server
