#pragma once
#include <string>

/// Source checkout and build folder of this test program.
std::string SourceFolder();
std::string BuildFolder();
/// Quotes a path for use in a shell command.
std::string Quoted(const std::string& path);
