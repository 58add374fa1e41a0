/*
 * Writes sounds to files and reads them back through libsndfile, which wants the two channels
 * interleaved. An Ogg file is changed once more after it is closed: each page gets a fixed stream
 * number, and its checksum is computed again to match. A file that cannot be opened ends in an
 * exception.
 */
#include "sound/SoundFile.h"
#include <sndfile.h>
#include <fstream>
#include <iterator>
#include <stdexcept>

namespace band {
namespace {

/// Checksum of an Ogg page.
uint32_t PageSum(const std::string& bytes, size_t from, size_t length) {
    uint32_t sum = 0;
    for (size_t i = from; i < from + length; ++i) {
        // Each byte enters at the top, and the polynomial is applied whenever a set bit is shifted
        // out.
        sum ^= uint32_t(uint8_t(bytes[i])) << 24;
        for (int bit = 0; bit < 8; ++bit) sum = sum << 1 ^ (sum >> 31 ? 0x04c11db7u : 0);
    }
    return sum;
}

/// The encoder gives each Ogg stream a random number. A fixed one makes the same sound give the same bytes.
void FixStreamNumber(const std::filesystem::path& file) {
    constexpr size_t header = 27, numberAt = 14, sumAt = 22, segmentsAt = 26;
    std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
    std::string bytes((std::istreambuf_iterator<char>(stream)), {});
    for (size_t page = 0; page + header <= bytes.size() && bytes.compare(page, 4, "OggS") == 0;) {
        // The header ends with a count of segments, and a table of their sizes follows. Sizes of
        // 255 and 10 give a page of 27 + 2 + 265 = 294 bytes.
        size_t segments = uint8_t(bytes[page + segmentsAt]), length = header + segments;
        for (size_t i = 0; i < segments; ++i) length += uint8_t(bytes[page + header + i]);
        bytes.replace(page + numberAt, 4, std::string("\1\0\0\0", 4));
        // The checksum covers its own field, which has to be zero while it is computed.
        bytes.replace(page + sumAt, 4, std::string(4, '\0'));
        uint32_t sum = PageSum(bytes, page, length);
        // Stored with the lowest byte first.
        for (int i = 0; i < 4; ++i) bytes[page + sumAt + i] = char(sum >> 8 * i);
        page += length;
    }
    stream.clear();
    // The pages kept their length, so writing from the start covers the old bytes exactly.
    stream.seekp(0);
    stream.write(bytes.data(), std::streamsize(bytes.size()));
}

SNDFILE* Open(const std::filesystem::path& file, int mode, SF_INFO& info) {
    SNDFILE* opened = sf_open(file.c_str(), mode, &info);
    if (!opened) throw std::runtime_error("cannot open " + file.string() + ": " + sf_strerror(nullptr));
    return opened;
}

}  // namespace

void SaveSound(const std::filesystem::path& file, const Stereo& sound) {
    bool vorbis = file.extension() == ".ogg";
    SF_INFO info{};
    info.samplerate = int(sampleRate);
    info.channels = 2;
    info.format = vorbis ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_FLAC | SF_FORMAT_PCM_16;
    std::filesystem::create_directories(file.parent_path());
    SNDFILE* out = Open(file, SFM_WRITE, info);
    double quality = .5;
    // The quality has to be set before the first samples are written.
    if (vorbis) sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> block;  // written in pieces, because the encoder keeps each write on the stack
    for (size_t n = 0; n < sound.Size(); n += 2048) {
        block.clear();
        for (size_t i = n; i < std::min(n + 2048, sound.Size()); ++i) block.insert(block.end(), {sound.left[i], sound.right[i]});
        sf_writef_float(out, block.data(), sf_count_t(block.size() / 2));
    }
    sf_close(out);
    // Only after closing are the last pages in the file.
    if (vorbis) FixStreamNumber(file);
}

Stereo LoadSound(const std::filesystem::path& file) {
    SF_INFO info{};
    SNDFILE* in = Open(file, SFM_READ, info);
    std::vector<float> samples(size_t(info.frames) * info.channels);
    // If fewer frames can be read than the file announces, the sound becomes that much shorter.
    size_t frames = size_t(sf_readf_float(in, samples.data(), info.frames));
    sf_close(in);
    Stereo sound(frames);
    for (size_t n = 0; n < frames; ++n) {
        sound.left[n] = samples[n * info.channels];
        // The last channel goes to the right: the second one in stereo, and in mono the same one
        // as on the left.
        sound.right[n] = samples[n * info.channels + info.channels - 1];
    }
    return sound;
}

}  // namespace band
