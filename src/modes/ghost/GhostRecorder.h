#pragma once
#include <string>
#include "engine/math/Math.h"

namespace pimlo {

class LapManager;
enum class TYPE_GHOST_ACTION;

/// Notes what the player's car does in a race, so that it can race against others.
class GhostRecorder {
public:
    explicit GhostRecorder(LapManager* mgrLap);
    void Start();
    void Pause();
    void Stop();

    // ---- heard only while it records
    void AddAction(TYPE_GHOST_ACTION action, std::string data);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos, std::string extra);
    float GetElapsedTime(TYPE_GHOST_ACTION action) const;  // since it was last noted; never: 0

    std::string GetGhostData() const;
    void ClearData();

    bool isAvailable = false;
};

}  // namespace pimlo
