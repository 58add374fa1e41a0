/*
 * Decodes stereo samples on demand and, for loops, rewinds until the request is filled.
 */
#include "engine/audio/SoundStream.h"

namespace engine {

void SoundStream::Read(std::vector<std::int16_t>& samples, bool loop) {
    const sf_count_t wanted = sf_count_t(samples.size() / 2);
    sf_count_t done = 0;
    while (opened && done < wanted) {
        sf_count_t read = sf_readf_short(opened.get(), samples.data() + done * 2, wanted - done);
        done += read;
        if (done == wanted || !loop) break;
        // No frames while still at position 0 means that rewinding would go on forever.
        if (read == 0 && sf_seek(opened.get(), 0, SEEK_CUR) == 0) break;  // empty, or damaged from the beginning
        sf_seek(opened.get(), 0, SEEK_SET);
    }
    samples.resize(std::size_t(done) * 2);
}

}  // namespace engine
