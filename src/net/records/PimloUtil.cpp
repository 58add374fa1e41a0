/*
 * Gets a name by building a short-lived car or pet and copying its name.
 */
#include "net/records/PimloUtil.h"
#include "net/records/people/DCar.h"
#include "net/records/people/DPet.h"

namespace pimlo {

std::string PimloUtil::GetPimloName(int pid) { return DCar(pid, true).name; }
std::string PimloUtil::GetPetName(int pid) { return DPet(pid, true).name; }

}  // namespace pimlo
