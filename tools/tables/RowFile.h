#pragma once
#include <string>
#include <vector>

class Problems;

/// A row for the table database, with the place where a person wrote it.
struct Row {
    std::string file;
    int line = 0;
    std::string table;
    std::vector<std::string> columns;
    std::vector<std::string> values;
};

/// Reads a file of rows. A table begins with its name in brackets; then come columns that are made from others, the names of the
/// columns that are written out, and a line for each row:
///
///     [Pets]
///     name = @PET_NAME_{pid}
///     pid  mid  grade
///     1    1    2       # Bori, the round one
///
/// Quotation marks hold a value with blanks, or an empty one.
std::vector<Row> ReadRows(const std::string& file, Problems& problems);
