#pragma once
#include <vector>
#include "engine/draw/gl/Program.h"
#include "engine/math/Math.h"

namespace engine::gl {

/// Draws soft dark discs on the ground, all in one call.
class Blobs {
public:
    struct Disc {
        Vec3 at;
        float radius;
        Vec3 normal;
        float darkness;
    };
    Blobs();
    ~Blobs();
    void Draw(const std::vector<Disc>& discs);

private:
    Program program;
    unsigned array = 0, buffer = 0;
};

}  // namespace engine::gl
