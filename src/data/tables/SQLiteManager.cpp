/*
 * Opens the table database and runs the queries on it. Connect() settles on a usable file, falling
 * back to the shipped one, and then calls onLoadDB. The Count, Read and ReadOrderBy overloads
 * build SQL text and hand it to ExecuteQuery(), which keeps the result in reader. That one reader
 * serves all queries, so the next query, ExecuteNonQuery(), Connect() or Dispose() ends the life
 * of the rows returned before.
 */
#include "data/tables/SQLiteManager.h"
#include "data/files/PersistentAssetService.h"
#include "data/files/StreamingAssetService.h"
#include "data/storage/UserStorage.h"
#include "engine/base/Log.h"
#include "engine/template/Describe.h"
#include "engine/text/Format.h"

namespace pimlo {

DESCRIBE(SQLiteManager) {}

namespace {

const std::string Q_COUNT_FORMAT = "SELECT COUNT(*) FROM {0}";
const std::string Q_SELECT = "SELECT ";
const std::string Q_SELECT_ALL = "SELECT * FROM ";
const std::string Q_FROM = " FROM ";
const std::string Q_WHERE = " WHERE ";
const std::string Q_AND = " AND ";
const std::string Q_LIMIT = " LIMIT ";
const std::string Q_OFFSET = " OFFSET ";
const std::string Q_COMMA = ", ";

}  // namespace

bool SQLiteManager::Connect(const std::string& file) {
    Clear();
    if (!Open(CheckDataFile(file)) || !HasOurTables(file)) {
        engine::Log::Error("[PIMLO::SQLiteManager] Connect:: {} is damaged, the one shipped with the game takes its place", file);
        // Closed before the file is replaced, since a database refused by HasOurTables() is still
        // open here.
        database.Close();
        StreamingAssetService::impl->ReadBytes(file, true);
        UserStorage::Setting::dataVersion = 0;  // so that the next start fetches the current one again
        // The path is worked out again, because it may now be that of the shipped file. The tables
        // are not compared a second time.
        if (!Open(CheckDataFile(file))) return false;
    }
    // A copy, because the callback may replace onLoadDB.
    if (const auto next = onLoadDB) next();
    return true;
}

/// Checks the file too: SQLite opens damaged files, and would only fail when a damaged row is read.
bool SQLiteManager::Open(const std::string& path) {
    if (database.Open(path) && !database.IsDamaged()) return true;
    database.Close();
    return false;
}

/// Checks that the database has all tables and columns of the shipped one, and rows where that has rows. An intact file may belong to
/// another version, or may not be ours at all.
bool SQLiteManager::HasOurTables(const std::string& file) {
    engine::Database shipped;
    // Without the shipped database there is nothing to compare with, so the file is accepted.
    if (!shipped.Open(StreamingAssetService::impl->GetRealPath(file))) return true;
    // Views are refused, because reading one could take forever.
    const auto views = database.Query("SELECT 1 FROM sqlite_master WHERE type = 'view'");
    if (!views || views->HasRows()) return false;
    // Gives one row per table: its name and its columns in brackets, such as Cars and
    // [mid],[name]. The brackets matter: SQLite may take an unknown name in double quotes for a
    // text, which would hide a missing column.
    const auto tables = shipped.Query(
        "SELECT t.name, group_concat('['||c.name||']') FROM sqlite_master t, pragma_table_info(t.name) c WHERE t.type='table' GROUP BY 1");
    while (tables && tables->Read()) {
        const std::string query = "SELECT " + tables->GetString(1) + " FROM " + tables->GetString(0) + " LIMIT 1";
        const auto ours = database.Query(query), theirs = shipped.Query(query);
        // ours is null if a table or column is missing. An empty table is refused only where the
        // shipped one has rows, and additional tables or columns are not noticed.
        if (!ours || (theirs && theirs->HasRows() && !ours->HasRows())) return false;
    }
    return true;
}

void SQLiteManager::Dispose() {
    // The rows are released before the connection they were read from.
    Clear();
    database.Close();
}

void SQLiteManager::Clear() { reader.reset(); }

std::string SQLiteManager::CheckDataFile(const std::string& file) {
    // The copy is made first and then read back below, where a missing and an empty one both count
    // as no copy.
    ReadRequiredAsset(file);
    // If the copy could not be written, for example on a full disk, the shipped file is used.
    const bool hasCopy = !PersistentAssetService::impl->ReadBytes(file).value_or("").empty();
    return hasCopy ? PersistentAssetService::impl->GetRealPath(file) : StreamingAssetService::impl->GetRealPath(file);
}

// The values fill the question marks in the query. On failure the old rows are already gone and
// reader is null.
engine::Rows& SQLiteManager::ExecuteQuery(const std::string& query, const std::vector<std::string>& values) {
    Clear();
    reader = database.Query(query, values);
    if (!reader) throw SqliteException(query + ": " + database.Error());
    return *reader;
}

void SQLiteManager::ExecuteNonQuery(const std::string& query) {
    Clear();
    if (!database.Execute(query)) throw SqliteException(query + ": " + database.Error());
}

engine::Rows& SQLiteManager::Count(const std::string& table) { return ExecuteQuery(engine::Format(Q_COUNT_FORMAT, table)); }
engine::Rows& SQLiteManager::Count(const std::string& table, const std::string& where) {
    return ExecuteQuery(engine::Format(Q_COUNT_FORMAT, table) + Q_WHERE + where);
}

engine::Rows& SQLiteManager::Read(const std::string& table) { return ExecuteQuery(Q_SELECT_ALL + table); }
engine::Rows& SQLiteManager::Read(const std::string& table, int limit) {
    return ExecuteQuery(Q_SELECT_ALL + table + Q_LIMIT + std::to_string(limit));
}
engine::Rows& SQLiteManager::Read(const std::string& table, int limit, int offset) {
    return ExecuteQuery(Q_SELECT_ALL + table + Q_LIMIT + std::to_string(limit) + Q_OFFSET + std::to_string(offset));
}
engine::Rows& SQLiteManager::Read(const std::string& table, const std::string& columns) {
    return ExecuteQuery(Q_SELECT + columns + Q_FROM + table);
}
engine::Rows& SQLiteManager::Read(const std::string& table, const std::string& columns, const std::string& where) {
    return ExecuteQuery(Q_SELECT + columns + Q_FROM + table + Q_WHERE + where);
}

engine::Rows& SQLiteManager::Read(const std::string& table, const std::vector<std::string>& columns,
                                  const std::vector<std::string>& whereColumns, const std::vector<std::string>& operators,
                                  const std::vector<std::string>& values) {
    // The loop below uses one index for three lists, so unequal lengths would read past an end.
    if (whereColumns.size() != operators.size() || operators.size() != values.size()) {
        throw SqliteException("every condition needs a column, an operator and a value");
    }
    std::string query = Q_SELECT + columns.at(0);
    for (std::size_t i = 1; i < columns.size(); i++) query += Q_COMMA + columns[i];
    query += Q_FROM + table;
    // Nothing is put around the operator, so a word such as LIKE needs its own spaces. Column
    // grade with operator >= gives WHERE grade>=?, and the value itself stays out of the SQL text.
    for (std::size_t i = 0; i < values.size(); i++) query += (i ? Q_AND : Q_WHERE) + whereColumns[i] + operators[i] + "?";
    return ExecuteQuery(query, values);
}

// The order clause is appended directly, so it must begin with a space.
engine::Rows& SQLiteManager::ReadOrderBy(const std::string& table, const std::string& columns, const std::string& order) {
    return ExecuteQuery(Q_SELECT + columns + Q_FROM + table + order);
}
engine::Rows& SQLiteManager::ReadOrderBy(const std::string& table, const std::string& columns, const std::string& where,
                                         const std::string& order) {
    return ExecuteQuery(Q_SELECT + columns + Q_FROM + table + Q_WHERE + where + order);
}

}  // namespace pimlo
