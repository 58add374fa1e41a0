#pragma once
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace pimlo::server {

/// How a server, or the line to it, can fail the client.
enum class Fault {
    None,          // answers as it should
    Silent,        // takes the request and never answers
    Dropped,       // closes the line without a word
    Cut,           // half a reply
    Empty,         // a reply without a body
    Page,          // a web page, as a hotel's network sends it
    Garbled,       // a body that was never enciphered
    Broken,        // enciphered, but no complete JSON
    WrongValue,    // one value that cannot be read
    Unauthorized,  // 401
    Forbidden,     // 403
    Missing,       // 404
    Failing,       // 500
    Refused,       // an error of the game's own
    Kicked,        // somebody else has signed in
    Maintenance,
};
std::optional<Fault> FaultByName(std::string_view name);  // "wrongValue"

/// Faults that have been ordered, each for the next answers to some address.
class Faults {
public:
    void Order(Fault fault, std::string partOfAddress, int times);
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

}  // namespace pimlo::server
