/*
 * Keeps a list of ordered faults and plays them in HTTP replies. Next picks the fault for an
 * address and counts it down, under a mutex because requests are served by several threads. Play
 * then looks that fault up in a table of functions that fill in the response. For a fault outside
 * the table it returns false, and the caller has to produce the reply itself.
 */
#include "localserver/web/Faults.h"
#include <httplib.h>
#include <chrono>
#include <map>
#include <thread>
#include "core/cipher/ConvertUtil.h"

namespace pimlo::server {

void Faults::Order(Fault fault, std::string partOfAddress, int times) {
    std::lock_guard lock(guard);
    orders.push_back({fault, std::move(partOfAddress), times});
}

void Faults::Clear() {
    std::lock_guard lock(guard);
    orders.clear();
}

Fault Faults::Next(const std::string& address) {
    std::lock_guard lock(guard);
    // The earliest matching order wins, and used-up ones are skipped. After ordering `cut` twice
    // and then `empty` once for the same address, its requests get cut, cut, empty, none. A
    // negative count is never lowered, so it hides later orders for that address until Clear().
    for (Ordered& order : orders) {
        if (order.times == 0 || address.find(order.partOfAddress) == std::string::npos) continue;
        if (order.times > 0) order.times--;
        return order.fault;
    }
    return Fault::none;
}

// ---- playing faults

namespace {

/// The reply in which a fault is played.
struct Line {
    httplib::Response& response;
    const std::atomic<bool>& isStopping;

    void Send(const std::string& body, const char* type = "text/plain") const { response.set_content(body, type); }
    // Encodes the text like a real reply, so that the client gets past decoding and has to deal
    // with the content.
    void Answer(const std::string& reply) const { Send(ConvertUtil::Encode(reply)); }
    void End(int status) const { response.status = status; }
    /// Announces a longer body, but closes the connection after `sent`.
    void CutAfter(const std::string& sent) const {
        // The provider runs after Play() has returned, so it holds its own copy of `sent`.
        // Returning false aborts the transfer, which leaves the client short of the announced 1000
        // bytes.
        response.set_content_provider(1000, "text/plain", [sent](std::size_t offset, std::size_t, httplib::DataSink& sink) {
            if (offset == 0 && !sent.empty()) sink.write(sent.data(), sent.size());
            return false;
        });
    }
};

void KeepSilent(const Line& line) {  // longer than any client waits
    // 7500 naps of 20 ms make 150 seconds. The naps are short so that a stopping server gets this
    // thread back quickly.
    for (int i = 0; i < 150 * 50 && !line.isStopping; i++) std::this_thread::sleep_for(std::chrono::milliseconds(20));
}

void Flood(const Line& line) {
    std::string keys = "{";
    for (int i = 0; i < 200'000; i++) keys += '"' + std::to_string(i) + "\":0,";
    line.Send(keys + "\"last\":0}", "application/json");
}

void NeverEnd(const Line& line) {
    // Binds to the server's flag itself, because `line` is gone by the time the provider runs. The
    // sink is never told that the body is done, so megabytes of spaces follow until the server
    // stops or a write fails.
    line.response.set_chunked_content_provider("text/plain", [&stop = line.isStopping](std::size_t, httplib::DataSink& sink) {
        static const std::string more(1 << 20, ' ');
        return !stop && sink.write(more.data(), more.size());
    });
}

/// The other faults change a finished reply, see GameServer::Answer().
const std::map<Fault, void (*)(const Line&)> insteadOfAnswer{
    {Fault::silent, KeepSilent},
    {Fault::dropped, [](const Line& line) { line.CutAfter(""); }},
    {Fault::cut, [](const Line& line) { line.CutAfter(ConvertUtil::Encode(R"({"_tm":1})")); }},
    {Fault::empty, [](const Line& line) { line.Send(""); }},
    {Fault::page, [](const Line& line) { line.Send("<html><body>Please sign in to this network</body></html>", "text/html"); }},
    {Fault::foreign, [](const Line& line) { line.Send(R"({"welcome":"to our hotel"})", "application/json"); }},
    {Fault::flooding, Flood},
    {Fault::endless, NeverEnd},
    {Fault::garbled, [](const Line& line) { line.Send("bm90IGVuY2lwaGVyZWQ,"); }},
    {Fault::wrongValue, [](const Line& line) { line.Answer(R"({"_tm":"soon","account":{"coin":"many"}})"); }},
    {Fault::unauthorized, [](const Line& line) { line.End(401); }},
    {Fault::forbidden, [](const Line& line) { line.End(403); }},
    {Fault::missing, [](const Line& line) { line.End(404); }},
    {Fault::failing, [](const Line& line) { line.End(500); }},
    {Fault::refused, [](const Line& line) { line.Answer(R"({"error":"refused"})"); }},
    {Fault::kicked, [](const Line& line) { line.Answer(R"({"kick":"1"})"); }},
    {Fault::maintenance, [](const Line& line) { line.Answer(R"({"status":{"code":"1"}})"); }},
};

}  // namespace

bool Play(Fault fault, httplib::Response& response, const std::atomic<bool>& isStopping) {
    const auto play = insteadOfAnswer.find(fault);
    if (play == insteadOfAnswer.end()) return false;
    play->second({response, isStopping});
    return true;
}

}  // namespace pimlo::server
