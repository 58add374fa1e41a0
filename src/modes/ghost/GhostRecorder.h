#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

class LapManager;
enum class TYPE_GHOST_ACTION;

/// Notes what the player's car does in a race, so that others can race against it.
class GhostRecorder {
public:
    /// Its times are those of the lap manager.
    explicit GhostRecorder(LapManager* mgrLap);
    void Start();
    void Pause();
    void Stop();

    // ---- heard only while it records
    void AddAction(TYPE_GHOST_ACTION action, std::string data);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos, std::string extra);
    float GetElapsedTime(TYPE_GHOST_ACTION action) const;  // since it was last noted; never: 0

    /// The whole run as text: each action ends with "@", its fields stand between "|".
    std::string GetGhostData() const;
    void ClearData() { recordInfos.clear(); }

    const bool isAvailable;  // the game's rule wants a record

private:
    struct RecordInfo {
        enum class Type { Data, Pos, Extra } type;  // those with a position, and those with more
        TYPE_GHOST_ACTION actionType;
        float time;
        engine::Vec3 pos;
        std::string data;  // or extra

        std::string Get() const;
    };
    void Add(RecordInfo::Type type, TYPE_GHOST_ACTION action, engine::Vec3 pos, std::string data);

    enum class STATE_RECORD { stop, pause, record } recState = STATE_RECORD::stop;
    LapManager* mgrLap;
    std::vector<RecordInfo> recordInfos;
    std::map<TYPE_GHOST_ACTION, double> timeCache;  // when each was last noted: engine time, which goes on in a pause
};

}  // namespace pimlo
