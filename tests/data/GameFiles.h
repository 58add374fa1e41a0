#pragma once
#include <filesystem>
#include <string>
#include <string_view>

/// A game's folders for one test: what is shipped, and what it writes. Both begin empty and go with the test.
class GameFiles {
public:
    GameFiles();
    ~GameFiles();

    void Ship(const std::string& path, std::string_view bytes);
    /// The tables and texts that the build made.
    void ShipContent();
    /// As another start of the game finds them.
    void Restart();

    std::filesystem::path folder, shipped, written;

private:
    const std::string before[2];  // where other tests read and write
};
