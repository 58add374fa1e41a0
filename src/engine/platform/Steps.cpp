#include "engine/files/Preferences.h"
#include "engine/platform/Input.h"
#include "engine/scene/World.h"
#include "engine/web/WebRequest.h"

// Steps that connect the game with the outside: downloads and input arrive at the beginning of a frame, settings are saved at its end.

namespace engine {

static FrameStep transfers{Phase::Input, [] { WebRequest::Poll(); }, -2};
static FrameStep touches{Phase::Input, [] { Input::BeginFrame(); }, -1};
static FrameStep settings{Phase::End,
                          [] {
                              static double next = 0;
                              if (world.realTime < next || !Preferences::HasChanged()) return;
                              // Saving waits for the disk, and a finger on a slider changes a setting in every frame. After a failure we
                              // wait longer, since a full disk stays full.
                              next = world.realTime + (Preferences::Save() ? 0.5 : 5);
                          },
                          100};

}  // namespace engine
