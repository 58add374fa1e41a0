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

/// Thrown when a query fails, for example because a table or column does not exist.
struct SqliteException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The connection to the table database. Returned rows are valid until the next query.
/// Table names, columns, conditions and orders are put into the SQL text unchanged: never pass anything that comes from outside.
class SQLiteManager : public SingletonMB<SQLiteManager> {
    struct Description;

public:
    std::function<void()> onLoadDB;  // called at the end of each successful Connect()

    /// Opens the copy of the file in the writable folder. If it does not exist or is damaged, it is copied from the shipped file first.
    /// Returns false and writes to the log if the shipped file cannot be opened either.
    bool Connect(const std::string& file);
    bool connected() const { return database.IsOpen(); }
    /// Closes the database so that its file can be replaced.
    void Dispose();
    void Clear();  // releases the rows of the last query
    void Close() { Clear(); }
    /// Creates the copy in the writable folder if necessary. Returns the path of the file to open.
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
    /// Rows that meet all conditions. The last three lists have one entry per condition. Values may come from outside.
    engine::Rows& Read(const std::string& table, const std::vector<std::string>& columns, const std::vector<std::string>& whereColumns,
                       const std::vector<std::string>& operators, const std::vector<std::string>& values);
    /// `order` is a whole clause: " ORDER BY id ASC".
    engine::Rows& ReadOrderBy(const std::string& table, const std::string& columns, const std::string& order);
    engine::Rows& ReadOrderBy(const std::string& table, const std::string& columns, const std::string& where, const std::string& order);

private:
    bool Open(const std::string& path);
    bool HasOurTables(const std::string& file);

    engine::Database database;
    std::unique_ptr<engine::Rows> reader;
};

}  // namespace pimlo
