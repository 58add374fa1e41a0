#include "engine/ui/Font.h"
#include "engine/ui/UiChanges.h"
#include "engine/ui/atlas/Atlas.h"
#include "engine/ui/atlas/Face.h"

namespace engine {

/// "Font/Font_Ref_Header" and "Font/Font_Ref_Normal" begin with our standard font. Any other name must be a font installed on this machine.
static AssetLoader<Font> loader{[](const std::string& path) -> std::unique_ptr<Asset> {
    if (!path.starts_with("Font/")) return nullptr;
    std::string name = path.substr(path.rfind('/') + 1);
    if (name.starts_with("Font_Ref_")) name = "NanumSquareRound";
    return Face::Exists(name) ? std::make_unique<Font>(name) : nullptr;
}};

Font* Font::Header() {
    static Font* header = Resources::Load<Font>("Font/Font_Ref_Header");
    return header;
}
Font* Font::Normal() {
    static Font* normal = Resources::Load<Font>("Font/Font_Ref_Normal");
    return normal;
}

void Font::SetDynamicFont(Font* to) {
    behind = to == this ? nullptr : to;
    Atlas::Renew();
    UiChanges::layout = UiChanges::looks = true;
}

Face& Font::GetFace() { return Face::Named(DynamicFont()->name); }

}  // namespace engine
