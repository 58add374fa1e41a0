/*
 * Turns recipes into render jobs and renders those whose output is missing or stale. Each job
 * pairs a render closure with the text its sound depends on; that text is digested and compared
 * with a record in the output folder, stale jobs run on several threads, and the record is then
 * rewritten. The closures refer into the recipes, so these must outlive the jobs. An exception in
 * a worker leaves the old record in place.
 */
#include "sound/Catalogue.h"
#include <fmt/format.h>
#include <atomic>
#include <fstream>
#include <future>
#include <set>
#include <sstream>
#include <thread>
#include "sound/SoundFile.h"

namespace band {
namespace {

/// Appends the recipes of the named instruments to a text.
std::string WithInstruments(const Recipes& recipes, std::string text, const std::set<std::string>& names) {
    for (const std::string& name : names) text += recipes.instruments.at(name).text;
    return text;
}

std::string RecipeOf(const Recipes& recipes, const Effect& effect) {
    std::set<std::string> names;
    // The set keeps each instrument once and in sorted order, so swapping two events does not
    // change this part of the text.
    for (const Effect::Event& event : effect.events) names.insert(event.instrument);
    return WithInstruments(recipes, effect.text, names);
}

std::string RecipeOf(const Recipes& recipes, const Song& song) {
    std::set<std::string> names;
    for (const auto& [name, section] : song.sections)
        for (const Part& part : section.parts) names.insert(part.instrument);
    return WithInstruments(recipes, song.text, names);
}

void AddEffect(const Recipes& recipes, const Effect& effect, std::vector<Job>& jobs) {
    const char* ending = effect.ambient ? ".ogg" : ".flac";
    std::string recipe = RecipeOf(recipes, effect);
    auto add = [&](const std::string& number, double step, int take) {
        // Step and take are copied because they end with this call, while the recipes and the
        // effect are held by reference.
        auto render = [&recipes, &effect, step, take] { return RenderEffect(recipes, effect, step, take); };
        jobs.push_back({effect.name + number + ending, effect.loop > 0, render, recipe + number});
    };
    // Steps win over takes: two steps give _01 and _02, both with take 0. A step that is not a
    // pitch makes value() throw.
    for (size_t i = 0; i < effect.steps.size(); ++i) add(fmt::format("_{:02}", i + 1), ParsePitch(effect.steps[i]).value(), 0);
    if (!effect.steps.empty()) return;
    // Three takes end in _a, _b and _c; a single one gets no suffix. The pitch is then 60, middle
    // C.
    for (int take = 0; take < effect.takes; ++take) add(effect.takes > 1 ? fmt::format("_{}", char('a' + take)) : "", 60, take);
}

std::string ReadAll(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

/// Changes with the recipe and with this program, so that both cause a new rendering.
std::string Digest(const std::string& recipe) {
    static const size_t synthesiser = std::hash<std::string>()(ReadAll("/proc/self/exe"));
    // Two hashes of 16 hex digits without a space between them, since Record splits its lines at
    // white space.
    return fmt::format("{:016x}{:016x}", std::hash<std::string>()(recipe), synthesiser);
}

/// The file "rendered.txt" in the output folder: which sounds are there, and the digest of what each was made from.
class Record {
public:
    explicit Record(const std::filesystem::path& folder) : folder(folder) {
        std::ifstream stream(folder / name);
        // Without a record the map stays empty, so every job counts as changed.
        for (std::string file, digest; stream >> file >> digest;) digests[file] = digest;
    }
    bool Holds(const std::string& file, const std::string& digest) const {
        auto found = digests.find(file);
        // The file must exist too, so that a deleted sound is rendered again.
        return found != digests.end() && found->second == digest && std::filesystem::exists(folder / file);
    }
    void Replace(const std::map<std::string, std::string>& now) {
        // Only files named in the old record are deleted; others in the folder stay.
        for (const auto& [file, digest] : digests)
            if (!now.count(file)) std::filesystem::remove(folder / file);
        std::ofstream stream(folder / name);
        for (const auto& [file, digest] : now) stream << file << " " << digest << "\n";
    }

private:
    static constexpr const char* name = "rendered.txt";
    std::filesystem::path folder;
    std::map<std::string, std::string> digests;
};

size_t Workers() {
    const char* wanted = std::getenv("JOBS");
    int jobs = wanted ? std::atoi(wanted) : 0;
    // Unset, zero or unreadable JOBS falls back to the number of cores, which the library may
    // report as 0.
    return jobs > 0 ? size_t(jobs) : std::max(1u, std::thread::hardware_concurrency());
}

}  // namespace

std::vector<Job> Catalogue(const Recipes& recipes) {
    std::vector<Job> jobs;
    // Songs come first because they take longest.
    for (const Song& song : recipes.songs)
        for (const Play& play : song.plays) {
            auto render = [&recipes, &song, &play] { return RenderSong(recipes, song, play); };
            jobs.push_back({play.file + ".ogg", play.loop, render, RecipeOf(recipes, song) + play.file});
        }
    for (const Effect& effect : recipes.effects) AddEffect(recipes, effect, jobs);
    return jobs;
}

int RenderChanged(const std::vector<Job>& jobs, const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    Record record(folder);
    std::map<std::string, std::string> digests;
    std::vector<const Job*> changed;
    for (const Job& job : jobs) {
        // Unchanged jobs are entered as well, because Replace deletes recorded files that this map
        // lacks.
        std::string& digest = digests[job.file] = Digest(job.recipe);
        if (!record.Holds(job.file, digest)) changed.push_back(&job);
    }
    std::atomic<size_t> next = 0;
    auto work = [&] {
        // The atomic counter gives each index to one thread, and a thread that finishes early
        // takes the next job.
        for (size_t i; (i = next++) < changed.size();) SaveSound(folder / changed[i]->file, changed[i]->render().sound);
    };
    std::vector<std::future<void>> workers;
    for (size_t i = 0; i < std::min(Workers(), changed.size()); ++i) workers.push_back(std::async(std::launch::async, work));
    // Rethrows a worker's exception, so that the record is not replaced after a failure.
    for (auto& worker : workers) worker.get();
    record.Replace(digests);
    return int(changed.size());
}

}  // namespace band
