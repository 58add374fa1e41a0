#include "net/records/people/DPet.h"

namespace pimlo {

DPet::DPet(int pid, bool inject) {
    this->pid = pid;
    if (inject) TablePet::instance().InjectInfo(*this);
}

}  // namespace pimlo
