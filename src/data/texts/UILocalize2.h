#pragma once
#include <string>
#include "engine/scene/Component.h"

namespace pimlo {

/// Shows a text on a label, or chooses the picture of a sprite, in the current language.
class UILocalize2 : public engine::Component {
    struct Description;

public:
    void OnLocalize();
    const std::string& value() const { return curValue; }
    void SetValue(const std::string& value);

protected:
    void Awake() override;  // sets the text before the first frame
    void Start() override;

private:
    std::string key;  // with or without "@"; empty: the label's own text is the key
    std::string curValue;
    bool isKeyFromLabel = false;
};

}  // namespace pimlo
