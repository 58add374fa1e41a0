#include "engine/ui/atlas/Atlas.h"
#include <sys/mman.h>
#include <algorithm>
#include <cstdio>
#include <cstring>
#include <map>
#include <memory>
#include <new>
#include <unordered_map>
#include "engine/ui/atlas/Shapes.h"
#include "engine/ui/atlas/Stickers.h"

namespace engine {

namespace {

/// Reserves space in rows, from left to right. Each of the four channels has its own rows in the left part, stickers have the right.
struct Shelves {
    int x0, x1, x = x0, y = 0, high = 0;

    bool Take(int width, int height, int& atX, int& atY) {
        if (x + width > x1) x = x0, y += high, high = 0;
        if (y + height > Atlas::HEIGHT) return false;
        atX = x, atY = y;
        x += width;
        high = std::max(high, height);
        return true;
    }
};

constexpr Shelves LETTERS{4, Atlas::STICKERS - 4};

/// What the atlas contains, apart from its pixels.
struct Contents {
    std::vector<Stamp> pictures;
    std::map<std::string, int, std::less<>> names;
    std::unordered_map<std::uint64_t, int> letters;
    Shelves shelves[5] = {LETTERS, LETTERS, LETTERS, LETTERS, {Atlas::STICKERS + 4, Atlas::WIDTH - 4}};
};

constexpr std::size_t ROW = std::size_t{4} * Atlas::WIDTH, PAGE = 65536;  // bytes; PAGE is the largest size of a memory page on any machine

struct Unmap {
    void operator()(std::uint8_t* all) const { munmap(all, ROW * Atlas::HEIGHT); }
};

Contents now, baked;
std::unique_ptr<std::uint8_t[], Unmap> pixels;
int drawnFrom = 0;  // rows before this one are still as in the baked file
Atlas::Area changed;
int generation = 0;

void Touch(int x0, int y0, int x1, int y1) {
    changed = {std::min(changed.x0, x0), std::min(changed.y0, y0), std::max(changed.x1, x1), std::max(changed.y1, y1)};
}

/// Reserves address space for all pixels. Memory is used only for rows that are touched.
void NeedPixels() {
    if (pixels) return;
    void* const all = mmap(nullptr, ROW * Atlas::HEIGHT, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (all == MAP_FAILED) throw std::bad_alloc();
    pixels.reset(static_cast<std::uint8_t*>(all));
}

/// Drops all pictures that the build has not baked. Their pixels stay until something is drawn over them.
bool DropNewPictures() {
    if (now.pictures.size() == baked.pictures.size()) return false;
    now = baked;
    ++generation;
    return true;
}

std::uint64_t Key(int face, unsigned glyph) { return std::uint64_t(face) << 32 | glyph; }

}  // namespace

int Atlas::Add(int width, int height, int channel, float left, float bottom, float unit) {
    NeedPixels();
    // Stickers are aligned to four pixels, so that their smaller copies (mipmaps) never mix with a neighbour.
    int step = channel == Stamp::STICKER ? 4 : 2, x = 0, y = 0;
    int takenWidth = (width + step) / step * step, takenHeight = (height + step) / step * step;
    Shelves& shelves = now.shelves[channel];
    if (!shelves.Take(takenWidth, takenHeight, x, y) && !(DropNewPictures() && shelves.Take(takenWidth, takenHeight, x, y))) return -1;
    now.pictures.push_back({float(x) / WIDTH, float(y) / HEIGHT, float(x + width) / WIDTH, float(y + height) / HEIGHT, left, bottom,
                            float(width) * unit, float(height) * unit, channel});
    Touch(x, y, x + takenWidth, y + takenHeight);
    drawnFrom = std::min(drawnFrom, y);
    for (int row = y; row < y + takenHeight; ++row)
        for (int column = x; column < x + takenWidth; ++column) {
            std::uint8_t* pixel = &pixels[row * ROW + std::size_t{4} * column];
            if (channel == Stamp::STICKER)
                std::memset(pixel, 0, 4);
            else
                pixel[channel] = 0;
        }
    return int(now.pictures.size()) - 1;
}

std::uint8_t* Atlas::Pixel(const Stamp& picture, int x, int y) {
    int column = int(picture.u0 * WIDTH + 0.5f) + x, row = int(picture.v0 * HEIGHT + 0.5f) + y;
    return &pixels[row * ROW + std::size_t{4} * column];
}

int Atlas::Find(std::string_view name) {
    if (name.empty()) return -1;
    if (auto found = now.names.find(name); found != now.names.end()) return found->second;
    int picture = name == "coin" || name == "heap" ? DrawCoin(name == "heap") : IsShape(name) ? DrawShape(name) : DrawEmoji(name);
    if (now.names.size() < 10000) now.names.emplace(name, picture);  // also remembers that a name is unknown
    return picture;
}

const Stamp& Atlas::Get(int picture) { return now.pictures[picture]; }
int Atlas::Generation() { return generation; }
void Atlas::Renew() { ++generation; }
const std::uint8_t* Atlas::Pixels() { return pixels.get(); }

Atlas::Area Atlas::TakeChanged() {
    Area area = changed;
    changed = {};
    return area;
}

int Atlas::Rows() {
    int rows = changed.y1;  // also counts pictures that were dropped since the last upload
    for (const Shelves& s : now.shelves) rows = std::max(rows, s.y + s.high);
    return rows;
}

void Atlas::ChangeAll() {
    if (int rows = Rows()) Touch(0, 0, WIDTH, rows);
}

void Atlas::Release() {
    if (const std::size_t size = drawnFrom * ROW / PAGE * PAGE) madvise(pixels.get(), size, MADV_DONTNEED);
}

int Atlas::FindLetter(int face, unsigned glyph) {
    auto found = now.letters.find(Key(face, glyph));
    return found == now.letters.end() ? -1 : found->second;
}

void Atlas::KeepLetter(int face, unsigned glyph, int picture) { now.letters[Key(face, glyph)] = picture; }

int Atlas::NextChannel() {
    auto lower = [](const Shelves& a, const Shelves& b) { return a.y < b.y || (a.y == b.y && a.x < b.x); };
    return int(std::min_element(now.shelves, now.shelves + 4, lower) - now.shelves);
}

// ---- the baked file. Numbers are stored as in memory, since the build and the game run on the same kind of machine. The pixels begin at a
// page boundary, so that the game can map them into memory.

namespace {

constexpr std::uint32_t FORMAT = 0x41544c34;

/// The beginning of the baked file.
struct Header {
    std::uint32_t format = FORMAT, pictures = 0, letters = 0, names = 0, rows = 0;
    Shelves shelves[5] = {{0, 0}, {0, 0}, {0, 0}, {0, 0}, {0, 0}};
};

struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Close>;

bool Read(std::FILE* file, void* to, std::size_t size) { return std::fread(to, 1, size, file) == size; }
bool Write(std::FILE* file, const void* from, std::size_t size) { return std::fwrite(from, 1, size, file) == size; }

bool ReadContents(std::FILE* file, Contents& to, Header& header) {
    if (!Read(file, &header, sizeof header) || header.format != FORMAT || header.rows > Atlas::HEIGHT) return false;
    std::copy(header.shelves, header.shelves + 5, to.shelves);
    to.pictures.resize(header.pictures);
    if (!Read(file, to.pictures.data(), header.pictures * sizeof(Stamp))) return false;
    for (std::uint32_t i = 0; i < header.letters; ++i) {
        std::pair<std::uint64_t, std::int64_t> letter;
        if (!Read(file, &letter, sizeof letter)) return false;
        to.letters[letter.first] = int(letter.second);
    }
    for (std::uint32_t i = 0; i < header.names; ++i) {
        std::int32_t picture = 0;
        std::uint8_t length = 0;
        char name[256];
        if (!Read(file, &picture, sizeof picture) || !Read(file, &length, 1) || !Read(file, name, length)) return false;
        to.names.emplace(std::string(name, length), picture);
    }
    return true;
}

long PixelsAfter(std::FILE* file) { return long((std::size_t(std::ftell(file)) + PAGE - 1) / PAGE * PAGE); }

}  // namespace

bool Atlas::Load(const std::string& path) {
    File file(std::fopen(path.c_str(), "rb"));
    Contents read;
    Header header;
    if (!file || !ReadContents(file.get(), read, header)) return false;
    const long start = PixelsAfter(file.get());
    const std::size_t size = header.rows * ROW;
    if (std::fseek(file.get(), 0, SEEK_END) != 0 || std::ftell(file.get()) < start + long(size)) return false;
    NeedPixels();
    // The mapping is private: drawing into these rows later does not change the file.
    if (size && mmap(pixels.get(), size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_FIXED, fileno(file.get()), start) == MAP_FAILED)
        return false;
    drawnFrom = int(header.rows);
    now = baked = std::move(read);
    ++generation;
    Touch(0, 0, WIDTH, int(header.rows));
    return true;
}

bool Atlas::Save(const std::string& path) {
    // Writes a new file and then replaces the old one, which may be in use.
    const std::string fresh = path + ".new";
    File file(std::fopen(fresh.c_str(), "wb"));
    if (!file) return false;
    Header header;
    header.pictures = std::uint32_t(now.pictures.size());
    header.letters = std::uint32_t(now.letters.size());
    header.names = std::uint32_t(now.names.size());
    std::copy(now.shelves, now.shelves + 5, header.shelves);
    header.rows = std::uint32_t(Rows());
    bool good = Write(file.get(), &header, sizeof header) && Write(file.get(), now.pictures.data(), now.pictures.size() * sizeof(Stamp));
    for (auto& [key, picture] : now.letters) {
        std::pair<std::uint64_t, std::int64_t> letter{key, picture};
        good = good && Write(file.get(), &letter, sizeof letter);
    }
    for (auto& [name, picture] : now.names) {
        auto length = std::uint8_t(std::min<std::size_t>(name.size(), 255));
        good = good && Write(file.get(), &picture, 4) && Write(file.get(), &length, 1) && Write(file.get(), name.data(), length);
    }
    good = good && std::fseek(file.get(), PixelsAfter(file.get()), SEEK_SET) == 0 && Write(file.get(), pixels.get(), header.rows * ROW);
    return good && std::fflush(file.get()) == 0 && std::rename(fresh.c_str(), path.c_str()) == 0;
}

}  // namespace engine
