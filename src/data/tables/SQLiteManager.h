#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>
#include "core/singletons/SingletonMB.h"
#include "engine/files/Database.h"

namespace pimlo {

/// What the table database refuses: a file that is none, a table or a column that it does not have.
struct SqliteException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The one connection to the table database. Rows are good until the next query.
/// Column lists, conditions and orders go into the statement as they stand: the game's own words only.
class SQLiteManager : public SingletonMB<SQLiteManager> {
    struct Description;

public:
    std::function<void()> onLoadDB;  // at the end of each successful Connect

    /// Opens the file, from its copy among the writable files; the first time that copy is made from the shipped file.
    /// A damaged copy gives way to the shipped file. False when that cannot be opened either; the log says why.
    bool Connect(const std::string& file);
    bool connected() const { return database.IsOpen(); }
    /// Before the file is replaced.
    void Dispose();
    void Clear();
    void Close() { Clear(); }
    /// Makes sure that there is a file to open, and tells where.
    std::string CheckDataFile(const std::string& file);

    engine::Rows& ExecuteQuery(const std::string& query, const std::vector<std::string>& values = {});
    void ExecuteNonQuery(const std::string& query);

    engine::Rows& Count(const std::string& table);
    engine::Rows& Count(const std::string& table, const std::string& where);
    engine::Rows& Read(const std::string& table);
    engine::Rows& Read(const std::string& table, int limit);
    engine::Rows& Read(const std::string& table, int limit, int offset);
    engine::Rows& Read(const std::string& table, const std::string& columns);
    engine::Rows& Read(const std::string& table, const std::string& columns, const std::string& where);
    /// Rows that meet all conditions: columns, operators and values, of equal number. Values may be anything.
    engine::Rows& Read(const std::string& table, const std::vector<std::string>& columns, const std::vector<std::string>& whereColumns,
                       const std::vector<std::string>& operators, const std::vector<std::string>& values);
    /// The order is a whole clause: " ORDER BY id ASC".
    engine::Rows& ReadOrderBy(const std::string& table, const std::string& columns, const std::string& order);
    engine::Rows& ReadOrderBy(const std::string& table, const std::string& columns, const std::string& where, const std::string& order);

private:
    bool Open(const std::string& path);
    bool HasOurTables(const std::string& file);

    engine::Database database;
    std::unique_ptr<engine::Rows> reader;
};

}  // namespace pimlo
