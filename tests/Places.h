#pragma once
#include <string>

/// The checkout that the tests were built from, and the folder of their build.
std::string SourceFolder();
std::string BuildFolder();
/// As a shell takes it, whatever stands in the path.
std::string Quoted(const std::string& path);
