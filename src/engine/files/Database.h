#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

/// The rows that a query found, read forward. They end with the database's connection.
class Rows {
public:
    ~Rows();
    Rows(const Rows&) = delete;

    bool HasRows() const { return hasRows; }
    /// The file could not be read or written: it is full, say, or somebody else holds it.
    bool HasFailed() const { return hasFailed; }
    /// To the next row; false after the last. Starts before the first.
    bool Read();
    /// Columns by their place in the query, from 0.
    int GetInt32(int column) const;
    std::string GetString(int column) const;
    int ColumnCount() const;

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

    /// The file must exist, unless it may be created. False, and a reason in Error, when it is no database.
    bool Open(const std::string& path, bool create = false);
    void Close();
    bool IsOpen() const { return connection != nullptr; }
    /// It is no database, or not a whole one. One that somebody else holds is not damaged.
    bool IsDamaged();

    /// Texts from outside go into the places marked "?", never into the statement. None for a faulty statement.
    std::unique_ptr<Rows> Query(std::string_view statement, std::span<const std::string> values = {});
    /// Statements without rows, several separated by ";".
    bool Execute(const std::string& statements);
    const std::string& Error() const { return error; }

private:
    sqlite3* connection = nullptr;
    bool isForeign = false;  // no database at all
    std::string error;
};

}  // namespace engine
