/*
 * Collects the actions of a run in memory and writes them as text. The three AddAction() variants
 * lead to Add(), which drops everything unless the state is `record`, so Start() has to come
 * first. RecordInfo::Get() then renders each entry in the layout that GhostHistory::Read() parses.
 */
#include "modes/ghost/GhostRecorder.h"
#include "core/Game.h"
#include "core/config/GameRuleInfo.h"
#include "core/constants/Constants.h"
#include "core/extensions/VectorExtensions.h"
#include "engine/scene/World.h"
#include "engine/text/Format.h"
#include "modes/counting/LapManager.h"

namespace pimlo {

using engine::Vec3;
using engine::world;

GhostRecorder::GhostRecorder(LapManager* laps) : isAvailable(Game::gameRule && Game::gameRule->useGhostRecorder), mgrLap(laps) {}

void GhostRecorder::Start() {
    // Also resumes after Pause(). Earlier records stay until ClearData() removes them.
    if (isAvailable) recState = STATE_RECORD::record;
}

void GhostRecorder::Pause() {
    if (recState == STATE_RECORD::record) recState = STATE_RECORD::pause;
}

void GhostRecorder::Stop() {
    if (recState == STATE_RECORD::record) recState = STATE_RECORD::stop;
}

void GhostRecorder::Add(RecordInfo::Type type, TYPE_GHOST_ACTION action, Vec3 pos, std::string data) {
    if (recState != STATE_RECORD::record) return;
    // Two clocks are in use: GetElapsedTime() measures in engine time, while the record below
    // needs race time for the replay.
    timeCache[action] = world.time;
    recordInfos.push_back({type, action, mgrLap->time, pos, std::move(data)});
}

// The position is a filler that Get() leaves out for Type::Data.
void GhostRecorder::AddAction(TYPE_GHOST_ACTION action, std::string data) { Add(RecordInfo::Type::Data, action, Vec3(0), std::move(data)); }
void GhostRecorder::AddAction(TYPE_GHOST_ACTION action, Vec3 pos) { Add(RecordInfo::Type::Pos, action, pos, {}); }
void GhostRecorder::AddAction(TYPE_GHOST_ACTION action, Vec3 pos, std::string extra) {
    Add(RecordInfo::Type::Extra, action, pos, std::move(extra));
}

float GhostRecorder::GetElapsedTime(TYPE_GHOST_ACTION action) const {
    auto last = timeCache.find(action);
    return last != timeCache.end() ? float(world.time - last->second) : 0;
}

std::string GhostRecorder::RecordInfo::Get() const {
    // An action with a position and extra data becomes key|position|extra|12.5@. at() throws for
    // an action that has no key.
    std::string text(Constants::GHOST_ACTION_TO_KEY.at(actionType));
    if (type != Type::Data) text += "|" + ToStringCode(pos, 5);
    if (type != Type::Pos) text += "|" + data;
    return text + engine::Format("|{0}@", time);
}

std::string GhostRecorder::GetGhostData() const {
    std::string text;
    for (const RecordInfo& record : recordInfos) text += record.Get();
    return text;
}

}  // namespace pimlo
