#pragma once
#include <sndfile.h>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// Decodes a sound file piece by piece, always to two channels.
class SoundStream {
public:
    explicit SoundStream(const std::string& file) : opened(sf_open(file.c_str(), SFM_READ, &info)) {}

    int Rate() const { return info.samplerate; }
    std::size_t Frames() const { return std::size_t(info.frames); }
    /// Fills the list, or shortens it if the file ends. With `loop`, continues at the beginning without a gap.
    void Read(std::vector<std::int16_t>& samples, bool loop);

private:
    struct Close {
        void operator()(SNDFILE* file) const { sf_close(file); }
    };
    SF_INFO info{};
    std::unique_ptr<SNDFILE, Close> opened;
};

}  // namespace engine
