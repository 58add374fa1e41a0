#include "net/records/people/DCar.h"

namespace pimlo {

DCar::DCar(int pid, bool inject) {
    this->pid = pid;
    if (inject) TableCar::instance().InjectInfo(*this);
}

}  // namespace pimlo
