#pragma once
#include <memory>
#include <string_view>
#include "engine/draw/pictures/Picture.h"
#include "engine/template/Resources.h"

namespace engine {

/// A picture on the graphics card. Uploaded when it is first drawn and after each change.
class Texture : public Asset {
protected:
    struct Description;

public:
    Texture() : Texture(Picture(1, 1)) {}  // one transparent pixel
    explicit Texture(Picture picture) : picture(std::move(picture)) {}
    ~Texture() override;
    static std::unique_ptr<Texture> Read(std::string_view pngOrJpeg);  // null if the bytes are neither

    int Width() const { return picture.width; }
    int Height() const { return picture.height; }
    const Picture& Pixels() const { return picture; }
    void Change(Picture to);

    unsigned Handle();  // of OpenGL; to be called only while drawing

private:
    Picture picture;
    unsigned handle = 0;
    int context = 0;  // the OpenGL context that holds `handle`
    bool changed = true;
};

}  // namespace engine
