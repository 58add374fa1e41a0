#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/math/Math.h"

namespace pimlo {

class LapManager;
enum class TYPE_GHOST_ACTION;

/// Records the actions of the player's car in a race, so that others can race against it.
class GhostRecorder {
public:
    /// Times are taken from `mgrLap`.
    explicit GhostRecorder(LapManager* mgrLap);
    void Start();
    void Pause();
    void Stop();

    // ---- actions. Ignored unless it is recording
    void AddAction(TYPE_GHOST_ACTION action, std::string data);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos);
    void AddAction(TYPE_GHOST_ACTION action, engine::Vec3 pos, std::string extra);
    float GetElapsedTime(TYPE_GHOST_ACTION action) const;  // seconds since it was last recorded; 0 if never

    /// Returns the run as text. Each action ends with "@", and its fields are separated by "|".
    std::string GetGhostData() const;
    void ClearData() { recordInfos.clear(); }

    const bool isAvailable;  // the game mode asks for a recording

private:
    struct RecordInfo {
        enum class Type { Data, Pos, Extra } type;  // only data, only a position, or both
        TYPE_GHOST_ACTION actionType;
        float time;
        engine::Vec3 pos;
        std::string data;  // data or extra of AddAction()

        std::string Get() const;
    };
    void Add(RecordInfo::Type type, TYPE_GHOST_ACTION action, engine::Vec3 pos, std::string data);

    enum class STATE_RECORD { stop, pause, record } recState = STATE_RECORD::stop;
    LapManager* mgrLap;
    std::vector<RecordInfo> recordInfos;
    std::map<TYPE_GHOST_ACTION, double> timeCache;  // engine time, which continues in a pause, of each action's last record
};

}  // namespace pimlo
