/*
 * Creates a car from its id and, if asked, lets TableCar fill in the rest.
 */
#include "net/records/DCar.h"

namespace pimlo {

DCar::DCar(int pid, bool inject) {
    this->pid = pid;
    if (inject) TableCar::instance().InjectInfo(*this);
}

}  // namespace pimlo
