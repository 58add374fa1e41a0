/*
 * Prepares two maps that are drawn from above or from the sun and then read as textures. For the
 * sun map, Aim() fits a box around the ground in sight, and the models are drawn between Begin()
 * and End(). For the sky map, Needs() decides whether to redraw and moves the map, Begin() opens
 * it for drawing, and End() blurs the result. Both create their OpenGL objects on the first
 * Begin() and again after Clear().
 */
#include "engine/draw/gl/Maps.h"
#include <GLES3/gl3.h>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>
#include "engine/draw/gl/Shaders.h"

namespace engine::gl {

// Leaves the texture bound, so that the caller can set more parameters. Its storage cannot be
// resized later.
static unsigned MakeTexture(GLenum format, int size) {
    unsigned texture;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, format, size, size);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return texture;
}

/// The bounds, as seen from the sun, of what the camera sees between two heights near the ground.
static Bounds SeenGround(const Mat4& view, const Mat4& projection, const Mat4& fromSun, float ground) {
    constexpr float lost = 45;  // blocks: haze hides shadows that are farther away
    // Takes the corners of the picture back into the world, where each gives a ray from the near
    // to the far plane.
    Mat4 back = glm::inverse(projection * view);
    Bounds seen{Vec3(1e9f), Vec3(-1e9f)};
    for (int corner = 0; corner < 4; ++corner) {
        float x = corner & 1 ? 1.0f : -1.0f, y = corner & 2 ? 1.0f : -1.0f;
        Vec4 near = back * Vec4(x, y, -1, 1), far = back * Vec4(x, y, 1, 1);
        Vec3 from = Vec3(near) / near.w, to = Vec3(far) / far.w, along = Normalised(to - from);
        float farthest = std::min(lost, glm::length(to - from));
        for (float height : {ground + 2.2f, ground - 1.5f}) {
            float below = std::min(height, from.y - 1);  // must be below the eye
            // Where the ray meets this height. From a height of 10 with along.y = -0.5, the height
            // 2.2 is met after 15.6 and -1.5 after 23. Rays that are level or rise go to the
            // farthest point instead.
            float way = along.y < -0.01f ? (below - from.y) / along.y : farthest;
            Vec3 at = TransformPoint(fromSun, from + along * glm::clamp(way, 0.0f, farthest));
            seen.Add({at, at});
        }
    }
    return seen;
}

static Bounds BoundsOf(const std::vector<Vec4>& balls, const Mat4& fromSun) {
    Bounds box{Vec3(1e9f), Vec3(-1e9f)};
    for (const Vec4& ball : balls) {
        Vec3 centre = TransformPoint(fromSun, Vec3(ball));
        box.Add({centre - ball.w, centre + ball.w});
    }
    return box;
}

void SunMap::Aim(const Mat4& view, const Mat4& projection, Vec3 toSun, float ground, const std::vector<Vec4>& balls) {
    // The third row of the view matrix is the camera's forward axis; it serves as the up direction
    // of the map.
    Vec3 along(view[0][2], view[1][2], view[2][2]);  // turned like the camera, so that little of the map is wasted
    Mat4 fromSun = glm::lookAtLH(toSun, zero3, along);
    Bounds seen = SeenGround(view, projection, fromSun, ground), things = BoundsOf(balls, fromSun);
    // The overlap of both boxes. If they do not meet, its size is negative, which the next step
    // raises to 0.
    seen = {glm::max(seen.low, things.low), glm::min(seen.high, things.high)};
    // Size and place change in whole steps, so that the edges of shadows do not flicker while the camera moves.
    constexpr float steps = 1024;
    // Half the size, rounded up to a whole number: 13 gives 6.6 and so 7. The added 0.1 keeps it
    // at 1 or more, so that `step` is never 0.
    Vec3 half = glm::ceil(glm::max(seen.Size(), Vec3(0)) / 2.0f + 0.1f);
    Vec3 step = half * 2.0f / steps, centre = glm::round(seen.Centre() / step) * step;
    // Depth grows away from the sun, so the 30 extends the box towards the sun, for things that
    // cast shadows into it from outside.
    intoMap = glm::orthoLH_NO(centre.x - half.x, centre.x + half.x, centre.y - half.y, centre.y + half.y, centre.z - half.z - 30,
                              centre.z + half.z + 10) *
              fromSun;
}

void SunMap::Begin(int wanted) {
    // Also true on the first call and after Clear(), which sets the size to 0.
    if (size != wanted) {
        Clear();
        size = wanted;
        texture = MakeTexture(GL_DEPTH_COMPONENT16, size);
        // Lookups now return the result of a depth comparison instead of the depth, which linear
        // filtering can blend between neighbouring pixels.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, size, size);
    glClear(GL_DEPTH_BUFFER_BIT);
    // Places outside the map read its border, which stays empty: a shadow there would reach endlessly far.
    glEnable(GL_SCISSOR_TEST);
    // Must come after glClear(), which the scissor would limit too. With a size of 1024, pixels 1
    // to 1022 can be drawn.
    glScissor(1, 1, size - 2, size - 2);
}

void SunMap::End() { glDisable(GL_SCISSOR_TEST); }

void SunMap::Clear() {
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &texture);
    frame = texture = 0, size = 0;
}

// Returning true records the redraw as done, so the caller must then draw. The map spans 64 blocks
// across and, in height, from 4 below the focus to 8 above it. It is moved when the focus is more
// than 10.7 blocks off sideways or 2 in height. The initial `low` is so far away that the first
// call returns true.
bool SkyMap::Needs(Vec3 focus, std::uint32_t latest, double now, bool atOnce) {
    Vec3 centre = low + Vec3(across / 2, heights / 3, across / 2), off = glm::abs(focus - centre);
    bool left = std::max(off.x, off.z) > across / 6 || off.y > heights / 6;
    constexpr double rest = 0.5;  // seconds; something changes in every frame while a track is being built
    if (!left && (latest == changes || (now - drawn < rest && !atOnce))) return false;
    changes = latest, drawn = now;
    low = glm::round(focus) - Vec3(across / 2, heights / 3, across / 2);
    return true;
}

void SkyMap::Make() {
    blur = Program(screenVertex, blurPixel);
    glGenFramebuffers(2, frames);
    for (int i = 0; i < 2; ++i) {
        textures[i] = MakeTexture(GL_R16F, size);
        glBindFramebuffer(GL_FRAMEBUFFER, frames[i]);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textures[i], 0);
    }
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT16, size, size);
    glBindFramebuffer(GL_FRAMEBUFFER, frames[0]);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

void SkyMap::Begin() {
    if (!frames[0]) Make();
    glBindFramebuffer(GL_FRAMEBUFFER, frames[0]);
    glViewport(0, 0, size, size);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glDisable(GL_CULL_FACE);  // until the end of End(), whose screen-filling triangle would be culled
}

// Blurs in two passes: along x from the first texture into the second, then along y back into the
// first, which Texture() returns.
void SkyMap::End() {
    glDisable(GL_DEPTH_TEST);
    blur.Use();
    glActiveTexture(GL_TEXTURE1);
    // 0.082 blocks as a fraction of the map's width, about 0.8 of a pixel.
    constexpr float step = 0.082f / across;
    for (int i = 0; i < 2; ++i) {
        glBindFramebuffer(GL_FRAMEBUFFER, frames[1 - i]);
        glBindTexture(GL_TEXTURE_2D, textures[i]);
        glUniform2f(blur.Place("along"), i ? 0 : step, i ? step : 0);
        glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    }
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_DEPTH_TEST);
    glEnable(GL_CULL_FACE);
}

// Also resets `low` and `changes`, so that the next Needs() asks for a redraw.
void SkyMap::Clear() {
    glDeleteFramebuffers(2, frames);
    glDeleteTextures(2, textures);
    glDeleteRenderbuffers(1, &depth);
    *this = {};
}

}  // namespace engine::gl
