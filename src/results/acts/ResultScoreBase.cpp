/*
 * Builds the score's acts from the list the subclass returns, dropping earlier ones so that a
 * repeated Init() doesn't add them twice.
 */
#include "results/acts/ResultScoreBase.h"
#include "engine/template/Describe.h"
#include "ui/widgets/NumberPlusActor.h"

namespace pimlo {

DESCRIBE(ResultScoreBase) { FIELDS(totalScore); }

void ResultScoreBase::InitActScheduler() {
    scheduleControl = {};
    scheduleControl.AddSchedule(GetScheduleList());
}

}  // namespace pimlo
