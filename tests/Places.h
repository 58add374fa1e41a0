#pragma once
#include <string>

/// The checkout that the tests were built from, and the folder of their build.
std::string SourceFolder();
std::string BuildFolder();
