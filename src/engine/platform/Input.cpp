/*
 * Gathers touches, keys and typed text in `coming` while readers see `current`, until BeginFrame()
 * exchanges the two, so that all readers within a frame see the same input.
 */
#include "engine/platform/Input.h"
#include <algorithm>
#include <utility>

namespace engine {

namespace {

struct Frame {
    std::vector<Touch> touches;
    std::vector<Key> keys;
    std::string typed;
};

Frame current, coming;
bool wantsText = false;

}  // namespace

const std::vector<Touch>& Input::Touches() { return current.touches; }
const std::vector<Key>& Input::Keys() { return current.keys; }
const std::string& Input::Typed() { return current.typed; }
bool Input::WentDown(Key key) { return std::find(current.keys.begin(), current.keys.end(), key) != current.keys.end(); }

bool Input::IsTouched() { return std::ranges::find(current.touches, Touch::Pressed, &Touch::phase) != current.touches.end(); }

void Input::Add(Touch touch) { coming.touches.push_back(touch); }
void Input::Add(Key key) { coming.keys.push_back(key); }
void Input::Type(const std::string& text) { coming.typed += text; }

void Input::BeginFrame() {
    // Swapping lets both frames reuse their memory. References from Touches(), Keys() and Typed()
    // stay bound to `current`, so their contents change here.
    std::swap(current, coming);
    coming.touches.clear();
    coming.keys.clear();
    coming.typed.clear();
}

void Input::WantText(bool wanted) { wantsText = wanted; }
bool Input::WantsText() { return wantsText; }

}  // namespace engine
