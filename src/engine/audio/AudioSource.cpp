#include "engine/audio/AudioSource.h"
#include <algorithm>
#include <cmath>
#include "engine/audio/AudioListener.h"
#include "engine/base/WithRoom.h"
#include "engine/scene/World.h"
#include "engine/template/Describe.h"

namespace engine {

DESCRIBE(AudioSource) {
    FIELDS(clip, volume, loop, playOnAwake, reach);
    OPERATIONS(Play, Stop);
}

DESCRIBE(AudioListener) {}

/// Real seconds of all frames so far. Stands still in the background and while no frames run.
static double audioClock = 0;

static std::vector<Ref<AudioSource>> sounding = WithRoom(64);

void AudioSource::StepAll() {
    audioClock += world.realDeltaTime;
    Speakers::Advance(world.realDeltaTime);
    for (std::size_t i = sounding.size(); i-- > 0;) {
        AudioSource& source = *sounding[i];
        source.clip->Use();
        if (source.reach > 0) source.Hear();
        // Speakers have a small delay, so the last tones may still be on their way.
        if (!source.loop && audioClock - source.startedAt > source.clip->Length() + .2) source.Stop();
    }
}

void AudioSource::Play() {
    Stop();
    if (!clip || !IsActive()) return;
    clip->Use();
    startedAt = audioClock;
    sounding.push_back(this);
    ShareWithCopies();
    voice = Speakers::Play(*clip, loop, HeardVolume());
}

/// The waves of copies that start in the same frame coincide, so they would be twice as loud as different sounds. This makes up for it.
void AudioSource::ShareWithCopies() {
    share = 1;
    const auto isCopy = [this](const Ref<AudioSource>& other) {
        return other->clip == clip && other->startedAt == startedAt && other->HeardVolume() > 0;
    };
    const float each = 1 / std::sqrt(float(std::ranges::count_if(sounding, isCopy)));
    for (const auto& source : sounding)
        if (isCopy(source)) {
            source->share = each;
            source->Hear();
        }
}

void AudioSource::Stop() {
    if (startedAt < 0) return;
    startedAt = -1;
    Speakers::Stop(std::exchange(voice, 0));
    std::erase(sounding, Ref<AudioSource>(this));
}

bool AudioSource::IsPlaying() const { return startedAt >= 0 && clip && (loop || audioClock - startedAt < clip->Length()); }

double AudioSource::Time() const { return IsPlaying() ? std::fmod(audioClock - startedAt, clip->Length()) : 0; }

void AudioSource::SetVolume(float to) {
    volume = std::clamp(to, 0.f, 1.f);
    Hear();
}

void AudioSource::SetLooping(bool on) {
    if (on == loop) return;
    if (IsPlaying()) startedAt = audioClock - Time();  // keeps its place in the clip, because this may now be the last round
    loop = on;
    Speakers::SetLoop(voice, on);
}

void AudioSource::OnEnable() {
    if (playOnAwake) Play();
}

void AudioSource::OnApplicationPause(bool paused) { Speakers::SetPaused(voice, paused); }

float AudioSource::HeardVolume() const {
    float heard = volume * share * (ignoreListenerVolume ? 1 : AudioListener::Volume());
    const AudioListener* listener = reach > 0 ? AudioListener::Current() : nullptr;
    if (!listener) return heard;
    float distance = glm::distance(listener->Owner().Position(), Owner().Position());
    return heard * std::max(0.f, 1 - distance / reach);
}

void AudioSource::Hear() { Speakers::SetVolume(voice, HeardVolume()); }

static FrameStep step{Phase::Input, &AudioSource::StepAll};

static float listenerVolume = 1;
static Ref<AudioListener> currentListener;

float AudioListener::Volume() { return listenerVolume; }

void AudioListener::SetVolume(float volume) {
    listenerVolume = std::clamp(volume, 0.f, 1.f);
    for (const auto& source : sounding) source->Hear();
}

const AudioListener* AudioListener::Current() { return currentListener.Get(); }

void AudioListener::OnEnable() { currentListener = this; }

}  // namespace engine
