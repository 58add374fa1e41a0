/*
 * Fills in the two folders from build macros and quotes paths for a shell.
 */
#include "Places.h"

std::string SourceFolder() { return SOURCE_DIR; }
std::string BuildFolder() { return BUILD_DIR; }

std::string Quoted(const std::string& path) {
    std::string quoted = "'";
    // A single quote can't be escaped inside single quotes, so it ends the quoted part, adds \'
    // and starts a new one: a'b becomes 'a'\''b'.
    for (const char c : path) quoted += c == '\'' ? "'\\''" : std::string(1, c);
    return quoted + "'";
}
