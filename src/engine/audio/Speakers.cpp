/*
 * Plays clips on an OpenAL device, or hands them to a recorder if there is one. The static
 * functions forward to Device, which lends one of its 48 sources to each sound: a short clip plays
 * from a buffer that was decoded whole, a long one through a Feed. A feeder thread refills the
 * feeds, and pauses or frees sounds once their fade is over; it holds the mutex except while it
 * waits. A voice number is the slot's index plus 1, which leaves 0 for no sound.
 */
#include "engine/audio/Speakers.h"
#include <AL/al.h>
#include <AL/alc.h>
#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <unordered_map>
#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundRecorder.h"
#include "engine/audio/SoundStream.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

/// Streams a long sound through a few buffers. A separate thread refills them, so that slow frames do not interrupt the music.
class Feed {
public:
    Feed(const std::string& file, bool loop) : loop(loop), stream(file) { alGenBuffers(int(buffers.size()), buffers.data()); }
    ~Feed() { alDeleteBuffers(int(buffers.size()), buffers.data()); }

    void Begin(ALuint source) {
        for (ALuint buffer : buffers) Queue(source, buffer);
        alSourcePlay(source);
    }
    void Refill(ALuint source) {
        int played = 0, state = 0, waiting = 0;
        // The state is read first: otherwise, a sound that ends between the two calls would play its last buffer again.
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        // Processed buffers have been played to their end. Only these may be unqueued, and each
        // goes straight back with the next piece of the sound.
        alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
        for (ALuint buffer; played-- > 0;) {
            alSourceUnqueueBuffers(source, 1, &buffer);
            Queue(source, buffer);
        }
        alGetSourcei(source, AL_BUFFERS_QUEUED, &waiting);
        if (state == AL_STOPPED && waiting > 0) alSourcePlay(source);  // the buffers had run empty, because the thread was late
    }

    bool loop;

private:
    void Queue(ALuint source, ALuint buffer) {
        // A quarter of a second in two channels: at 48000 frames per second, 12000 frames or 24000
        // values. Dividing before doubling keeps the number even, so that no frame is split.
        samples.resize(std::size_t(stream.Rate()) / 4 * 2);
        stream.Read(samples, loop);
        // At the end of a sound that does not loop, the buffer stays out of the queue. The queue
        // then runs empty, and Refill, which finds nothing waiting, does not start the source
        // again.
        if (samples.empty()) return;
        alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), int(samples.size() * sizeof samples[0]), stream.Rate());
        alSourceQueueBuffers(source, 1, &buffer);
    }
    SoundStream stream;
    std::vector<std::int16_t> samples;
    std::array<ALuint, 4> buffers{};  // one second in all
};

/// One of the device's sources. `feed` is set for long sounds.
struct Slot {
    using Clock = std::chrono::steady_clock;
    enum class Wish { play, pause, stop };

    /// A wave that is cut off in the middle clicks. So a sound first fades out, which the device does when the volume changes.
    void FadeOut(Wish to) {
        alSourcef(source, AL_GAIN, 0);
        wish = to;
        silentAt = Clock::now() + std::chrono::milliseconds(100);
    }
    // Resuming sets the wish back to play, which cancels a pause or stop that is still waiting for
    // its fade.
    bool HasFaded() const { return wish != Wish::play && Clock::now() >= silentAt; }
    int State() const {
        int state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state;
    }

    ALuint source = 0;
    // Set by Take without the lock and cleared by Free, which also runs on the feeder thread;
    // hence atomic.
    std::atomic<bool> taken = false;
    float volume = 1;
    Wish wish = Wish::play;
    Clock::time_point silentAt;
    std::unique_ptr<Feed> feed;
};

/// An open sound device with its sources and all short sounds that have been decoded.
class Device {
public:
    Device(ALCdevice* device, ALCcontext* context) : device(device), context(context) {
        for (Slot& slot : slots) {
            alGenSources(1, &slot.source);
            alSourcei(slot.source, AL_SOURCE_RELATIVE, AL_TRUE);
        }
        // Comes last, because the thread visits all slots at once and needs their sources to
        // exist.
        feeder = std::thread([this] { FeedAll(); });
    }
    ~Device() {
        {
            // Under the lock, the change cannot fall between the feeder's test of `closing` and
            // its wait, where the notification would be lost.
            std::lock_guard guard(lock);
            closing = true;
        }
        wake.notify_one();
        // From here on no other thread touches the slots, so Free needs no lock below.
        feeder.join();
        for (Slot& slot : slots) {
            Free(slot);
            alDeleteSources(1, &slot.source);
        }
        // OpenAL refuses to delete a buffer that a source still uses, so this has to follow the
        // freeing of the slots.
        for (const auto& [clip, buffer] : loaded) alDeleteBuffers(1, &buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    void Load(const SoundClip& clip) {
        if (loaded.count(clip.id)) return;
        SoundStream stream(clip.File());
        std::vector<std::int16_t> samples(stream.Frames() * 2);
        stream.Read(samples, false);
        ALuint buffer = 0;
        alGenBuffers(1, &buffer);
        alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), int(samples.size() * sizeof samples[0]), stream.Rate());
        loaded[clip.id] = buffer;
    }
    void Unload(const SoundClip& clip) {
        auto found = loaded.find(clip.id);
        if (found == loaded.end()) return;
        // Clears any earlier error, so that the test below tells only about this deletion.
        alGetError();
        alDeleteBuffers(1, &found->second);
        if (alGetError() == AL_NO_ERROR) loaded.erase(found);  // otherwise it is still being played
    }

    Speakers::Voice Play(const SoundClip& clip, bool loop, float volume) {
        Slot* slot = Take(volume);
        if (!slot) return 0;
        if (clip.IsLong())
            Stream(*slot, clip, loop);
        else
            PlayLoaded(*slot, clip, loop);
        return Speakers::Voice(slot - slots.data() + 1);
    }
    Slot& At(Speakers::Voice voice) { return slots[voice - 1]; }

    static void SetVolume(Slot& slot, float volume) {
        slot.volume = volume;
        // During a fade or pause the gain must stay 0. The new volume is only remembered, and
        // Resume applies it.
        if (slot.wish == Slot::Wish::play) alSourcef(slot.source, AL_GAIN, volume);
    }

    void SetLoop(Slot& slot, bool loop) {
        std::lock_guard guard(lock);
        // A long sound loops inside its stream, since the source only knows the few buffers in its
        // queue. The lock is needed because the feeder reads this flag while refilling.
        if (slot.feed)
            slot.feed->loop = loop;
        else
            alSourcei(slot.source, AL_LOOPING, loop);
    }
    void Pause(Slot& slot) {
        std::lock_guard guard(lock);
        slot.FadeOut(Slot::Wish::pause);
    }
    void Resume(Slot& slot) {
        std::lock_guard guard(lock);
        // Must precede SetVolume, which passes the volume on to the source only while the wish is
        // play.
        slot.wish = Slot::Wish::play;
        SetVolume(slot, slot.volume);
        if (slot.State() == AL_PAUSED) alSourcePlay(slot.source);  // a sound that has ended would start again
    }
    void Stop(Slot& slot) {
        std::lock_guard guard(lock);
        // Only a sound that can be heard needs a fade, which the feeder completes. One that is
        // paused or has ended gives its slot back at once.
        if (slot.State() == AL_PLAYING)
            slot.FadeOut(Slot::Wish::stop);
        else
            Free(slot);
    }

private:
    Slot* Take(float volume) {
        auto free = std::ranges::find_if(slots, [](const Slot& slot) { return !slot.taken; });
        if (free == slots.end()) return nullptr;
        free->taken = true;
        // Reaches the source, because Free has set the wish of a used slot back to play.
        SetVolume(*free, volume);
        return &*free;
    }
    void Free(Slot& slot) {
        // The order matters: a source must stop before its buffers can be detached, and they must
        // be detached before the feed can delete them. `taken` is cleared last, because Take may
        // claim the slot from that moment on.
        alSourceStop(slot.source);
        alSourcei(slot.source, AL_BUFFER, 0);
        slot.feed.reset();
        slot.wish = Slot::Wish::play;
        slot.taken = false;
    }
    void Attend(Slot& slot) {
        if (slot.HasFaded()) {
            if (slot.wish == Slot::Wish::stop) return Free(slot);
            // Repeated on every pass while the sound is paused, which has no effect on a source
            // that already is.
            alSourcePause(slot.source);
        }
        if (slot.feed) slot.feed->Refill(slot.source);
    }
    void PlayLoaded(Slot& slot, const SoundClip& clip, bool loop) {
        // Returns at once if the clip was preloaded; otherwise the clip is decoded here, before it
        // can start.
        Load(clip);
        alSourcei(slot.source, AL_LOOPING, loop);
        alSourcei(slot.source, AL_BUFFER, int(loaded[clip.id]));
        alSourcePlay(slot.source);
    }
    void Stream(Slot& slot, const SoundClip& clip, bool loop) {
        // The slot may have played a looping short sound before, and the source keeps that
        // setting.
        alSourcei(slot.source, AL_LOOPING, AL_FALSE);
        auto feed = std::make_unique<Feed>(clip.File(), loop);
        // Decodes the first buffers before taking the lock, so that the feeder is not held up. It
        // cannot see the feed until the feed is in the slot.
        feed->Begin(slot.source);
        std::lock_guard guard(lock);
        slot.feed = std::move(feed);
    }
    void FeedAll() {
        std::unique_lock guard(lock);
        while (!closing) {
            for (Slot& slot : slots) Attend(slot);
            // Gives up the lock while waiting, which is when the other thread can get it. Ten
            // passes a second leave ample time to refill buffers that hold one second.
            wake.wait_for(guard, std::chrono::milliseconds(100));
        }
    }

    ALCdevice* device;
    ALCcontext* context;
    std::array<Slot, 48> slots;
    std::unordered_map<Id, ALuint> loaded;
    std::mutex lock;  // guards the feeds and what the feeder does to a sound that has faded out; the rest belongs to the main thread
    std::condition_variable wake;
    bool closing = false;
    std::thread feeder;
};

std::unique_ptr<Device> device;
std::unique_ptr<SoundRecorder> recorder;

}  // namespace

bool Speakers::Open() {
    ALCdevice* opened = alcOpenDevice(nullptr);
    ALCcontext* context = opened ? alcCreateContext(opened, nullptr) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) {
        if (context) alcDestroyContext(context);
        if (opened) alcCloseDevice(opened);
        Log::Info("no sound device: the game stays silent");
        return false;
    }
    device = std::make_unique<Device>(opened, context);
    return true;
}

void Speakers::Record(const std::string& file) { recorder = std::make_unique<SoundRecorder>(file); }

void Speakers::Close() {
    device.reset();
    recorder.reset();
}

void Speakers::Advance(float seconds) {
    if (recorder) recorder->Advance(seconds);
}

void Speakers::Load(const SoundClip& clip) {
    if (device) device->Load(clip);
}

void Speakers::Unload(const SoundClip& clip) {
    if (device) device->Unload(clip);
}

Speakers::Voice Speakers::Play(const SoundClip& clip, bool loop, float volume) {
    if (recorder) return recorder->Play(clip, loop, volume);
    return device ? device->Play(clip, loop, volume) : 0;
}

void Speakers::SetVolume(Voice voice, float volume) {
    if (recorder && voice) recorder->SetVolume(voice, volume);
    if (device && voice) Device::SetVolume(device->At(voice), volume);
}

void Speakers::SetLoop(Voice voice, bool loop) {
    if (recorder && voice) recorder->SetLoop(voice, loop);
    if (device && voice) device->SetLoop(device->At(voice), loop);
}

void Speakers::SetPaused(Voice voice, bool paused) {
    if (device && voice) paused ? device->Pause(device->At(voice)) : device->Resume(device->At(voice));
}

void Speakers::Stop(Voice voice) {
    if (recorder && voice) recorder->Stop(voice);
    if (device && voice) device->Stop(device->At(voice));
}

}  // namespace engine
