/*
 * Runs SQL on one SQLite connection and hands out results row by row. Open() runs a first
 * statement to prove that the file is a database; Query() and Execute() then use that connection.
 * Query() gives its prepared statement to a Rows, which steps through it and finalizes it when
 * destroyed.
 */
#include "engine/files/Database.h"
#include <sqlite3.h>
#include "engine/base/Log.h"

namespace engine {

Rows::Rows(sqlite3_stmt* statement) : statement(statement) {
    // The first step runs here, so HasRows() and HasFailed() can answer before Read(), and an
    // INSERT takes effect without any Read().
    const int result = sqlite3_step(statement);
    hasRows = atFirst = result == SQLITE_ROW;
    hasFailed = result != SQLITE_ROW && result != SQLITE_DONE;
}

Rows::~Rows() { sqlite3_finalize(statement); }

bool Rows::Read() {
    if (!hasRows || atEnd) return false;
    // The constructor already stands on the first row; another step would skip it.
    if (atFirst) {
        atFirst = false;
        return true;
    }
    atEnd = sqlite3_step(statement) != SQLITE_ROW;
    return !atEnd;
}

int Rows::GetInt32(int column) const { return atEnd ? 0 : sqlite3_column_int(statement, column); }

std::string Rows::GetString(int column) const {
    if (atEnd) return {};
    // Must come before the call for the length, because it may convert the value to UTF-8 and
    // change its size. SQL NULL gives a null pointer.
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string(text, std::size_t(sqlite3_column_bytes(statement, column))) : std::string();
}

static bool TellsOfDamage(sqlite3* connection) {
    const int result = sqlite3_errcode(connection);
    return result == SQLITE_NOTADB || result == SQLITE_CORRUPT;
}

bool Database::Open(const std::string& path, bool create) {
    Close();
    const int flags = SQLITE_OPEN_READWRITE | (create ? SQLITE_OPEN_CREATE : 0);
    // Opening reads nothing yet; only the first statement shows whether this is a database. Other programs may be writing to it.
    const bool isThere = sqlite3_open_v2(path.c_str(), &connection, flags, nullptr) == SQLITE_OK;
    if (isThere && sqlite3_busy_timeout(connection, 2000) == SQLITE_OK && Execute("PRAGMA schema_version")) return true;
    // The message and the error code belong to the connection, so both are taken before Close().
    error = path + ": " + (connection ? sqlite3_errmsg(connection) : "no memory");
    isForeign = TellsOfDamage(connection);
    Log::Error("The database cannot be opened: {}", error);
    Close();
    return false;
}

void Database::Close() {
    // Rows that still exist keep the file open until they are destroyed.
    sqlite3_close_v2(connection);
    connection = nullptr;
}

bool Database::IsDamaged() {
    if (!connection) return isForeign;
    // Stops at the first problem. If no row comes, for example because of a lock, the error code
    // decides.
    const auto check = Query("PRAGMA quick_check(1)");
    return check && check->Read() ? check->GetString(0) != "ok" : TellsOfDamage(connection);
}

std::unique_ptr<Rows> Database::Query(std::string_view text, std::span<const std::string> values) {
    sqlite3_stmt* statement = nullptr;
    if (!connection || sqlite3_prepare_v2(connection, text.data(), int(text.size()), &statement, nullptr) != SQLITE_OK || !statement) {
        error = connection ? sqlite3_errmsg(connection) : "no database is open";
        Log::Error("The query \"{}\" failed: {}", text, error);
        return nullptr;
    }
    for (std::size_t i = 0; i < values.size(); i++) {
        // Parameters count from 1. SQLITE_TRANSIENT makes SQLite copy each text, so `values` may
        // be gone while rows are read.
        sqlite3_bind_text(statement, int(i) + 1, values[i].data(), int(values[i].size()), SQLITE_TRANSIENT);
    }
    return std::unique_ptr<Rows>(new Rows(statement));
}

bool Database::Execute(const std::string& statements) {
    char* message = nullptr;
    if (connection && sqlite3_exec(connection, statements.c_str(), nullptr, nullptr, &message) == SQLITE_OK) return true;
    error = message ? message : "no database is open";
    sqlite3_free(message);
    return false;
}

}  // namespace engine
