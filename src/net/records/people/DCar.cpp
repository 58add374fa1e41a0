/*
 * Makes a car record from a pid, given directly or read from a reply.
 */
#include "net/records/people/DCar.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

DCar::DCar(int pid, bool inject) {
    this->pid = pid;
    // The pid must be set by now; it alone identifies the car.
    if (inject) TableCar::instance().InjectInfo(*this);
}

DCar::DCar(const engine::JsonValue& car, bool inject) {
    ReplyReader(car).Read("pid", pid);
    if (inject) TableCar::instance().InjectInfo(*this);
}

}  // namespace pimlo
