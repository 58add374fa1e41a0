#pragma once
#include <string>
#include <vector>

class Problems;

/// A row for the table database, and the place in the content files where it was written.
struct Row {
    std::string file;
    int line = 0;
    std::string table;
    std::vector<std::string> columns;
    std::vector<std::string> values;
};

/// Reads a file of rows. A table begins with its name in brackets. Then come the columns that are made from others, the names of the
/// other columns, and a line for each row:
///
///     [Pets]
///     name = @PET_NAME_{pid}
///     pid  mid  grade
///     1    1    2       # Bori, the round one
///
/// A value that is empty or contains blanks is written in quotation marks.
std::vector<Row> ReadRows(const std::string& file, Problems& problems);
