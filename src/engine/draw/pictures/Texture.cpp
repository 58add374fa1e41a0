/*
 * Keeps a picture in memory and copies it to the graphics card when Handle() is called and the
 * copy there is missing or outdated. Change() only sets a flag, so several changes between two
 * draws cost one upload.
 */
#include "engine/draw/pictures/Texture.h"
#include <GLES3/gl3.h>
#include <utility>
#include "engine/draw/gl/Context.h"
#include "engine/files/Files.h"

namespace engine {

static AssetLoader<Texture> loader([](const std::string& path) -> std::unique_ptr<Asset> {
    // The first file that exists decides; a .jpg is only looked for if there is no .png.
    for (const char* kind : {".png", ".jpg"})
        if (auto bytes = Files::ReadShipped(path + kind)) return Texture::Read(*bytes);
    return nullptr;
});

Texture::~Texture() {
    if (handle && context == gl::Context::Current()) glDeleteTextures(1, &handle);
}

std::unique_ptr<Texture> Texture::Read(std::string_view bytes) {
    auto picture = Picture::Read(bytes);
    return picture ? std::make_unique<Texture>(std::move(*picture)) : nullptr;
}

void Texture::Change(Picture to) {
    picture = std::move(to);
    changed = true;
}

unsigned Texture::Handle() {
    // A new context knows nothing of the old handle, so the picture is uploaded again.
    if (!handle || context != gl::Context::Current()) {
        glGenTextures(1, &handle);
        context = gl::Context::Current();
        changed = true;
    }
    if (!std::exchange(changed, false)) return handle;
    glBindTexture(GL_TEXTURE_2D, handle);
    // The default filter expects mipmaps, but only level 0 is filled.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return handle;
}

}  // namespace engine
