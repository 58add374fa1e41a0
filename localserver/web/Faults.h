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

/// How a server, or the line to it, can fail the client.
// clang-format off
NAMED_ENUM(Fault,
    none,          // answers as it should
    silent,        // takes the request and never answers
    dropped,       // closes the line without a word
    unheard,       // the same, but only after the command has taken effect
    twice,         // a line that lost an answer has sent the request once more
    cut,           // half a reply
    empty,         // a reply without a body
    page,          // a web page, as a network of a hotel sends it
    foreign,       // JSON that says nothing of what was asked
    flooding,      // JSON with more keys than anybody needs
    endless,       // a body that does not stop
    garbled,       // a body that was never enciphered
    broken,        // enciphered, but no complete JSON
    wrongValue,    // one value that cannot be read
    newerCar,      // the player drives a car that the client does not know yet
    newerMap,      // a stage has another map than the client ships
    unauthorized,  // 401
    forbidden,     // 403
    missing,       // 404
    failing,       // 500
    refused,       // an error of the game itself
    kicked,        // somebody else has signed in
    maintenance)
// clang-format on

/// Faults that have been ordered, each for the next answers to some address.
class Faults {
public:
    void Order(Fault fault, std::string partOfAddress, int times);
    void Clear();
    /// What shall go wrong with this request; counts it.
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

/// In the place of an answer. False when there is to be one after all: none is ordered, or it is the answer that shall be spoilt.
bool Play(Fault fault, httplib::Response& response, const std::atomic<bool>& isStopping);

}  // namespace pimlo::server
