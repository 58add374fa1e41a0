#pragma once
#include <string>
#include "engine/template/Resources.h"

namespace engine {

class Face;

/// What labels are written in. A reference font shows whatever font stands behind it: exchange that, and all its labels follow at once.
class Font : public Asset {
public:
    explicit Font(std::string name) : name(std::move(name)) {}

    static Font* Header();  // of titles, buttons and numbers
    static Font* Normal();

    const std::string& Name() const { return name; }
    Font* DynamicFont() { return behind ? behind.Get() : this; }
    void SetDynamicFont(Font* to);  // none: its own again
    Face& GetFace();

private:
    std::string name;
    Ref<Font> behind;
};

}  // namespace engine
