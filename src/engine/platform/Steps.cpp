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
                              if (world.realTime < next || !Preferences::HasChanged()) return;
                              // It waits for the disk, and a finger on a slider changes something in every frame. A full disk stays full.
                              next = world.realTime + (Preferences::Save() ? 0.5 : 5);
                          },
                          100};

}  // namespace engine
