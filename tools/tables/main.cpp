// Writes the game's table database. SQLite checks the rows against the schema; every text key in a row has to exist in the texts.
#include <strings.h>
#include <algorithm>
#include <filesystem>
#include <set>
#include "engine/files/Database.h"
#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "shared/Problems.h"
#include "tables/RowFile.h"
#include "texts/TextFile.h"

namespace {

std::string Literal(const std::string& value) {
    std::string literal = "'";
    for (char c : value) literal += c == '\'' ? "''" : std::string(1, c);
    return literal + "'";
}

/// Returns the row's number in its table, or 0 if it breaks a rule of the schema.
int Insert(engine::Database& database, const Row& row, Problems& problems) {
    std::string columns, values;
    for (std::size_t i = 0; i < row.columns.size(); i++) {
        columns += (i ? ", " : "") + row.columns[i];
        values += (i ? ", " : "") + Literal(row.values[i]);
    }
    if (!database.Execute("INSERT INTO " + row.table + " (" + columns + ") VALUES (" + values + ")")) {
        problems.Add(row.file, row.line, "{}: {}", row.table, database.Error());
        return 0;
    }
    const auto number = database.Query("SELECT last_insert_rowid()");
    return number->Read() ? number->GetInt32(0) : 0;
}

/// Reports rows that name a row of another table which does not exist. `rows` are all rows with their numbers.
void CheckReferences(engine::Database& database, const std::vector<std::pair<int, Row>>& rows, Problems& problems) {
    const auto wrong = database.Query(
        "SELECT c.\"table\", c.rowid, c.parent, l.\"from\" FROM pragma_foreign_key_check c, pragma_foreign_key_list(c.\"table\") l "
        "WHERE l.id = c.fkid");
    while (wrong->Read()) {
        for (const auto& [number, row] : rows) {
            if (number != wrong->GetInt32(1) || strcasecmp(row.table.c_str(), wrong->GetString(0).c_str()) != 0) continue;
            problems.Add(row.file, row.line, "{}: {} has no row for this {}", row.table, wrong->GetString(2), wrong->GetString(3));
        }
    }
}

/// Reports text keys that do not exist. A value such as "@RACE_RANK|4" contains the key "@RACE_RANK".
void CheckKeys(const Row& row, const std::set<std::string>& keys, Problems& problems) {
    for (const std::string& value : row.values) {
        for (const std::string_view part : engine::Split(value, "|")) {
            const std::string key(part);
            if (key.starts_with('@') && !keys.contains(key)) problems.Add(row.file, row.line, "{}: there is no text {}", row.table, key);
        }
    }
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const auto texts = std::find(words.begin(), words.end(), "--texts");
    if (texts - words.begin() < 3) {
        fmt::print(stderr, "build-tables OUTPUT SCHEMA ROWS... --texts TEXTS...    writes the table database\n");
        return 2;
    }
    Problems problems;
    std::set<std::string> keys;
    for (auto file = texts + 1; file < words.end(); ++file) {
        for (const Text& text : ReadTexts(*file, problems)) keys.insert(text.key);
    }

    const std::string made = words[0] + ".new";
    std::filesystem::remove(made);
    engine::Database database;
    const auto schema = engine::ReadFile(words[1]);
    if (!schema || !database.Open(made, true) || !database.Execute(*schema) || !database.Execute("BEGIN")) {
        problems.Add(words[1], 0, "{}", schema ? database.Error() : "cannot be read");
        return problems.ExitCode();
    }
    std::vector<std::pair<int, Row>> rows;
    for (auto file = words.begin() + 2; file < texts; ++file) {
        for (const Row& row : ReadRows(*file, problems)) {
            if (const int number = Insert(database, row, problems)) rows.emplace_back(number, row);
            CheckKeys(row, keys, problems);
        }
    }
    CheckReferences(database, rows, problems);
    database.Execute("COMMIT");
    database.Close();
    if (!problems.ExitCode()) std::filesystem::rename(made, words[0]);
    return problems.ExitCode();
}
