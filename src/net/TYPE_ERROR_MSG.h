#pragma once

namespace pimlo {

/// Why a request failed. Determines the text and the buttons of the error popup.
enum class TYPE_ERROR_MSG {
    none = 0,
    offline = 1,
    maintenance = 2,
    server = 3,
    unauthorized = 5,
    badRequest = 6,
    restart = 7,  // the game must start again at the title
    store = 8,    // the game must be updated from the store
    reqTimeout = 10,
};

}  // namespace pimlo
