/*
 * Groups amounts of three currencies as whole numbers that start at zero.
 */
#pragma once

namespace pimlo {

struct DMoney {
    int coin = 0;
    int bube = 0;
    int cube = 0;
};

}  // namespace pimlo
