/*
 * Draws into a texture instead of the screen, with several samples per pixel where the graphics
 * card allows it. The OpenGL objects are made at the first Bind(), in the context that is current
 * then. Drawing goes into `frame`; Flatten() merges that into `flatFrame`, from which Texture()
 * and Read() take the result, so Flatten() has to run after drawing and before either is used.
 */
#include "engine/draw/pictures/RenderTarget.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include "engine/draw/gl/Context.h"

namespace engine {

// Keeps at least one pixel each way: 640.7 becomes 640, and 0.4 becomes 1 instead of 0.
RenderTarget::RenderTarget(float width, float height, int samples)
    : width(std::max(1, int(width))), height(std::max(1, int(height))), samples(samples) {}

RenderTarget::~RenderTarget() {
    // Handles are only valid in the context that made them. In another, the same numbers may
    // belong to other objects.
    if (!frame || context != gl::Context::Current()) return;
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &depth);
    glDeleteTextures(1, &flat);
    // With one sample per pixel there is no second framebuffer and no `colour`.
    if (frame == flatFrame) return;
    glDeleteFramebuffers(1, &flatFrame);
    glDeleteRenderbuffers(1, &colour);
}

// Attaches to whichever framebuffer is bound, so the caller has to bind the right one first.
static void Attach(unsigned& buffer, GLenum place, GLenum format, int width, int height, int samples) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
}

void RenderTarget::Make() {
    context = gl::Context::Current();
    glGenTextures(1, &flat);
    glBindTexture(GL_TEXTURE_2D, flat);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glGenFramebuffers(1, &flatFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, flatFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, flat, 0);
    frame = flatFrame;
    GLint most = 1;  // what the graphics card can do. In a virtual machine that is often a single sample.
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    const int possible = std::min(samples, most);
    if (possible > 1) {
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        Attach(colour, GL_COLOR_ATTACHMENT0, GL_RGBA8, width, height, possible);
    }
    // `frame` is bound here in both cases. Its colour and depth need equal sample counts, or it
    // would be incomplete.
    Attach(depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24, width, height, possible);
}

void RenderTarget::Bind() {
    if (!frame) Make();
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, width, height);
}

void RenderTarget::Flatten() {
    if (frame == flatFrame) return;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, flatFrame);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

Picture RenderTarget::Read() {
    Picture picture(width, height);
    if (!frame) return picture;
    glBindFramebuffer(GL_FRAMEBUFFER, flatFrame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}

}  // namespace engine
