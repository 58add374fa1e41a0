#pragma once
#include <atomic>
#include <mutex>
#include <string>
#include <vector>
#include "engine/base/NamedEnum.h"

namespace httplib {
struct Response;
}

namespace pimlo::server {

/// Ways in which the server, or the connection to it, can fail. For tests of the client.
// clang-format off
NAMED_ENUM(Fault,
    none,          // answers as it should
    silent,        // takes the request and never answers
    dropped,       // closes the connection without a reply
    unheard,       // the same, but only after the command has taken effect
    twice,         // the request arrives twice, as after a lost reply
    cut,           // half a reply
    empty,         // a reply without a body
    page,          // a web page, such as the login of a hotel's network
    foreign,       // JSON without any of the expected keys
    flooding,      // JSON with a huge number of keys
    endless,       // a body that never ends
    garbled,       // a body that is not encrypted
    broken,        // encrypted, but the JSON is incomplete
    wrongValue,    // values of the wrong type
    newerCar,      // the player drives a car that the client does not know yet
    newerMap,      // a stage has another map than the client ships
    unauthorized,  // 401
    forbidden,     // 403
    missing,       // 404
    failing,       // 500
    refused,       // an error of the game itself
    kicked,        // somebody else has signed in with the account
    maintenance)
// clang-format on

/// Faults that have been ordered, each for the next requests to certain addresses.
class Faults {
public:
    void Order(Fault fault, std::string partOfAddress, int times);  // times < 0: until Clear()
    void Clear();
    /// Returns the fault for this request, and counts it.
    Fault Next(const std::string& address);

private:
    struct Ordered {
        Fault fault;
        std::string partOfAddress;
        int times;
    };
    std::mutex guard;
    std::vector<Ordered> orders;
};

/// Plays a fault instead of a reply. Returns false if a reply is needed: there is no fault, or it changes the finished reply.
bool Play(Fault fault, httplib::Response& response, const std::atomic<bool>& isStopping);

}  // namespace pimlo::server
