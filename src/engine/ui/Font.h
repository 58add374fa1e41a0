#pragma once
#include <string>
#include "engine/template/Resources.h"

namespace engine {

class Face;

/// The font of a label. It can stand for another font, see SetDynamicFont(): all its labels then change at once.
class Font : public Asset {
public:
    explicit Font(std::string name) : name(std::move(name)) {}

    static Font* Header();  // for titles, buttons and numbers
    static Font* Normal();

    const std::string& Name() const { return name; }
    Font* DynamicFont() { return behind ? behind.Get() : this; }
    void SetDynamicFont(Font* to);  // null = itself again
    Face& GetFace();

private:
    std::string name;
    Ref<Font> behind;
};

}  // namespace engine
