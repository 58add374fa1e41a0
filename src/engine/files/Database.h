#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

/// The rows found by a query, read one after the other. They keep the file open until they are destroyed, even after Database::Close().
class Rows {
public:
    ~Rows();
    Rows(const Rows&) = delete;

    bool HasRows() const { return hasRows; }
    /// The file could not be read or written, for example because the disk is full or another program has locked it.
    bool HasFailed() const { return hasFailed; }
    /// Moves to the next row, at first to the first one. Returns false after the last.
    bool Read();
    /// Columns are counted from 0, in the order of the query.
    int GetInt32(int column) const;
    std::string GetString(int column) const;

private:
    friend class Database;
    explicit Rows(sqlite3_stmt* statement);
    sqlite3_stmt* statement;
    bool hasRows = false, hasFailed = false, atFirst = false, atEnd = false;
};

/// One connection to an SQLite file.
class Database {
public:
    Database() = default;
    ~Database() { Close(); }
    Database(const Database&) = delete;

    /// The file must exist, unless `create` is set. Returns false and sets Error() if it cannot be opened or is not a database.
    bool Open(const std::string& path, bool create = false);
    void Close();
    bool IsOpen() const { return connection != nullptr; }
    /// Whether the file is damaged or not a database at all. A file that another program has locked is not damaged.
    bool IsDamaged();

    /// `values` replace the "?" in the statement. Always pass texts from outside like this. Returns null for a faulty statement.
    std::unique_ptr<Rows> Query(std::string_view statement, std::span<const std::string> values = {});
    /// Runs statements that return no rows. Several are separated by ";".
    bool Execute(const std::string& statements);
    const std::string& Error() const { return error; }

private:
    sqlite3* connection = nullptr;
    bool isForeign = false;  // Open() has failed because the file is damaged or not a database
    std::string error;
};

}  // namespace engine
