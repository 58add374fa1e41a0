#include "engine/files/Preferences.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"

// What the outside world brings waits for the head of the next frame; what the game wants to keep goes to disk at its end.

namespace engine {

static FrameStep transfers{Phase::Input, [] { WebRequest::Poll(); }, -2};
static FrameStep touches{Phase::Input, [] { Input::BeginFrame(); }, -1};
static FrameStep settings{Phase::End,
                          [] {
                              static double next = 0;
                              if (world.realTime < next) return;
                              next = Preferences::Save() ? 0 : world.realTime + 5;  // a full disk is not asked in every frame
                          },
                          100};

}  // namespace engine
