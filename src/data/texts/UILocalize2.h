#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Keeps a label, or the picture of a sprite, in the player's language.
class UILocalize2 : public engine::Component {
    struct Description;

public:
    void OnLocalize();
    const std::string& value() const { return curValue; }
    void SetValue(const std::string& value);

protected:
    void Awake() override;  // before the first picture of it
    void Start() override;

private:
    std::string key;  // with or without "@"; empty: the label's own text is the key
    std::string curValue;
    bool isKeyFromLabel = false;
};

}  // namespace pimlo
