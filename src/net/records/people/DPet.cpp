/*
 * Makes a pet record from a pid, given directly or read from a reply.
 */
#include "net/records/people/DPet.h"
#include "net/records/ReplyReader.h"

namespace pimlo {

DPet::DPet(int pid, bool inject) {
    this->pid = pid;
    // The pid must be set by now; it alone identifies the pet.
    if (inject) TablePet::instance().InjectInfo(*this);
}

DPet::DPet(const engine::JsonValue& pet, bool inject) {
    ReplyReader(pet).Read("pid", pid);
    if (inject) TablePet::instance().InjectInfo(*this);
}

}  // namespace pimlo
