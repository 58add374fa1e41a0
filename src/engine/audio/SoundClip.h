#pragma once
#include "engine/template/Resources.h"

namespace engine {

/// A sound file, such as "Sound/Clip/coin_01". Long ones are decoded while they play.
class SoundClip : public Asset {
public:
    SoundClip(std::string file, double length) : file(std::move(file)), length(length) {}

    double Length() const { return length; }  // seconds
    bool IsLong() const { return length > 10; }
    const std::string& File() const { return file; }

    /// Decodes a short clip now, so that its first play causes no delay.
    void Preload();
    void Unload() override;

private:
    std::string file;
    double length;
};

}  // namespace engine
