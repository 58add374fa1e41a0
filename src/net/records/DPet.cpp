/*
 * Creates a pet from its id and, if asked, lets TablePet fill in the rest.
 */
#include "net/records/DPet.h"

namespace pimlo {

DPet::DPet(int pid, bool inject) {
    this->pid = pid;
    if (inject) TablePet::instance().InjectInfo(*this);
}

}  // namespace pimlo
