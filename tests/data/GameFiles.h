#pragma once
#include <filesystem>
#include <string>
#include <string_view>

/// Folders for one test: shipped files and written files. Both start empty and are deleted afterwards.
class GameFiles {
public:
    GameFiles();
    ~GameFiles();

    void Ship(const std::string& path, std::string_view bytes);
    /// Adds the tables and texts made by the build.
    void ShipContent();
    /// Reopens all files, as a new start of the game does.
    void Restart();

    std::filesystem::path folder, shipped, written;

private:
    const std::string before[2];  // folders to restore afterwards
};
