#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct Picture;
}

namespace pimlo {

struct Options;

/// Shows pieces of content to whoever makes them: a scene as it is, a panel on an empty screen, a model on a plinth.
class Show {
public:
    /// The templates that a name means: a whole path, its last part, or the beginning of either, which a family shares.
    static std::vector<std::string> Find(std::string_view name);
    static void PrintAll();

    /// A family and several angles become one sheet; in the window, Left and Right go on to each of its things.
    /// False when there is no such thing.
    static bool Run(const Options& options);

private:
    static void RunInWindow(const Options& options, const std::vector<std::string>& paths);
    static void TakePictures(const Options& options, const std::vector<std::string>& paths);
    static std::vector<engine::Picture> MakeSheets(const Options& options, const std::vector<std::string>& paths);
    static engine::Picture MakeWindowSheet(const Options& options, const std::vector<std::string>& paths);
};

}  // namespace pimlo
