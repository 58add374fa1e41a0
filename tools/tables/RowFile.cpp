/*
 * Turns a text file of tables into rows that each know their file and line. Cells cuts a line into
 * values, and ReadRows decides from the first value and the state of the current table whether the
 * line is a head, a made column, the column names or a row. Fill then computes the made columns of
 * each row. Mistakes in a line are reported and the line is skipped, so that one run finds them
 * all.
 */
#include "tables/RowFile.h"
#include <algorithm>
#include <sstream>
#include "engine/files/Files.h"
#include "shared/Problems.h"

namespace {

/// Splits a line into its values, up to a comment.
std::vector<std::string> Cells(const std::string& line) {
    std::vector<std::string> cells;
    // A "#" starts a comment only where a value would begin; inside a value, as in a#b, it is
    // kept.
    for (std::size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != std::string::npos && line[at] != '#';) {
        const bool quoted = line[at] == '"';
        const std::size_t from = quoted ? at + 1 : at;
        // The search starts behind the opening quote, so "" gives an empty value. Without an end
        // mark the value runs to the end of the line.
        const std::size_t to = std::min(line.find_first_of(quoted ? "\"" : " \t\r", from), line.size());
        cells.push_back(line.substr(from, to - from));
        at = quoted ? std::min(to + 1, line.size()) : to;
    }
    return cells;
}

/// The head of a table, which applies to all of its rows.
struct Table {
    std::string name;
    std::vector<std::string> madeColumns;  // columns made from others, such as "name = @PET_{pid}"
    std::vector<std::string> patterns;     // for each of them
    std::vector<std::string> columns;      // written out in each row
};

/// Replaces each {COLUMN} in a pattern by the row's value.
std::string Fill(std::string pattern, const Row& row) {
    // With pid = 1, the pattern @PET_NAME_{pid} becomes @PET_NAME_1.
    for (std::size_t i = 0; i < row.columns.size(); i++) {
        const std::string place = "{" + row.columns[i] + "}";
        for (auto at = pattern.find(place); at != std::string::npos; at = pattern.find(place, at)) {
            pattern.replace(at, place.size(), row.values[i]);
        }
    }
    return pattern;
}

}  // namespace

std::vector<Row> ReadRows(const std::string& file, Problems& problems) {
    const auto content = engine::ReadFile(file);
    if (!content) {
        problems.Add(file, 0, "cannot be read");
        return {};
    }
    std::vector<Row> rows;
    Table table;
    std::istringstream lines(*content);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        number++;
        const std::vector<std::string> cells = Cells(line);
        if (cells.empty()) continue;
        if (cells[0].front() == '[') {
            // Assigning a new table also drops the columns and patterns of the one before.
            table = {.name = cells[0].substr(1, cells[0].size() - 2)};
        } else if (table.name.empty()) {
            problems.Add(file, number, "this line has no [Table] above it");
        } else if (table.columns.empty() && cells.size() == 3 && cells[1] == "=") {
            // Made columns are recognised only before the column names; later, a line with "=" in
            // the middle is an ordinary row.
            table.madeColumns.push_back(cells[0]);
            table.patterns.push_back(cells[2]);
        } else if (table.columns.empty()) {
            table.columns = cells;
        } else if (cells.size() != table.columns.size()) {
            problems.Add(file, number, "{} has {} columns, this row {} values", table.name, table.columns.size(), cells.size());
        } else {
            Row row{file, number, table.name, table.columns, cells};
            std::vector<std::string> made;
            // The row holds only its written columns until all patterns are filled, so a pattern
            // cannot use another made column.
            for (const std::string& pattern : table.patterns) made.push_back(Fill(pattern, row));
            row.columns.insert(row.columns.end(), table.madeColumns.begin(), table.madeColumns.end());
            // Appended in the same order as the names above, so that columns[i] still belongs to
            // values[i].
            row.values.insert(row.values.end(), made.begin(), made.end());
            rows.push_back(std::move(row));
        }
    }
    return rows;
}
