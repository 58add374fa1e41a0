#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct Picture;
}

namespace pimlo {

struct Options;

/// Shows single templates to the authors of content: scenes as they are, panels on an empty screen, models on a plinth.
class Show {
public:
    /// Returns the templates that match a name: by their path, by its last part, or by the beginning of either.
    static std::vector<std::string> Find(std::string_view name);
    static void PrintAll();

    /// Several templates or angles are combined into one sheet. In the window, the Left and Right keys step through the templates. Returns
    /// false if there is no such template.
    static bool Run(const Options& options);

private:
    static void RunInWindow(const Options& options, const std::vector<std::string>& paths);
    static void TakePictures(const Options& options, const std::vector<std::string>& paths);
    static std::vector<engine::Picture> MakeSheets(const Options& options, const std::vector<std::string>& paths);
    static engine::Picture MakeWindowSheet(const Options& options, const std::vector<std::string>& paths);
};

}  // namespace pimlo
