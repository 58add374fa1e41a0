#pragma once

namespace pimlo {

/// Why a request failed.
enum class TYPE_ERROR_MSG {
    none = 0,
    offline = 1,
    maintenance = 2,
    server = 3,
    unauthorized = 5,
    badRequest = 6,
    restart = 7,
    store = 8,
    reqTimeout = 10,
};

}  // namespace pimlo
