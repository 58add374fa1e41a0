/*
 * Runs HTTP transfers on one shared libcurl multi handle. Get() and Post() set up a request and
 * start it at once; Poll() then moves all transfers on, during which libcurl hands received data
 * to TakeBody() and TakeHeader(). When a transfer has ended, Poll() finds its Transfer through the
 * private pointer and calls Finish(), which sets the result that the getters read.
 */
#include "engine/web/WebRequest.h"
#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <algorithm>
#include "engine/text/Hash.h"

namespace engine {

/// What the library needs while a request is running. Its address must not change.
struct WebRequest::Transfer {
    // Released together with `parts` by ~WebRequest(), as Transfer has no destructor of its own.
    CURL* handle = curl_easy_init();
    curl_mime* parts = nullptr;
    std::string fields, body, error, statusLine;
    std::size_t most = 0;  // greatest number of bytes in the body
    bool isDone = false;

    static std::size_t TakeBody(const char* bytes, std::size_t, std::size_t count, void* transfer);
    void Finish(CURLcode result);
    float Progress() const;
};

namespace {

/// Runs all transfers, so that they can share connections.
struct Exchange {
    CURLM* multi = nullptr;
    // Transfers still unfinished at the last curl_multi_perform(); PollToEnd() waits for 0.
    int running = 0;

    Exchange() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
    }
    ~Exchange() { curl_multi_cleanup(multi); }
};

Exchange& TheExchange() {
    static Exchange exchange;
    return exchange;
}

/// Keeps the status line, such as "HTTP/1.1 503 Service Unavailable". After redirects, that is the one of the last answer.
std::size_t TakeHeader(const char* bytes, std::size_t, std::size_t count, void* statusLine) {
    // The bytes are not null-terminated, so the length must come from `count`.
    const std::string_view line(bytes, count);
    if (line.starts_with("HTTP/")) *static_cast<std::string*>(statusLine) = line;
    return count;
}

bool isOffline = false;

}  // namespace

/// Receives unpacked bytes. Returning less than `count` ends the transfer.
std::size_t WebRequest::Transfer::TakeBody(const char* bytes, std::size_t, std::size_t count, void* of) {
    auto& transfer = *static_cast<Transfer*>(of);
    // The body never grows beyond `most`, so the subtraction cannot wrap. With most = 10 and 8
    // bytes stored, 3 more are refused (3 > 2) and the transfer fails.
    if (count > transfer.most - transfer.body.size()) return 0;
    transfer.body.append(bytes, count);
    return count;
}

void WebRequest::Transfer::Finish(CURLcode result) {
    isDone = true;
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    if (result != CURLE_OK) {
        error = curl_easy_strerror(result);
    } else if (status >= 400) {
        error = std::to_string(status);
        const auto reason = statusLine.find(error);
        // "HTTP/1.1 503 Service Unavailable\r\n" becomes "503 Service Unavailable". A line without
        // a reason leaves just the number, as does one in which the number is not found.
        if (reason != std::string::npos) error = statusLine.substr(reason, statusLine.find_last_not_of("\r\n ") + 1 - reason);
    }
}

float WebRequest::Transfer::Progress() const {
    if (isDone) return 1;
    curl_off_t expected = 0;
    curl_easy_getinfo(handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    // The expected length counts packed bytes but the body holds unpacked ones, so the ratio can
    // pass 1: 3000 of 1000 is cut to 1. Without a known length, the progress stays 0 until the
    // end.
    return expected > 0 ? std::min(1.0f, float(body.size()) / float(expected)) : 0;
}

void WebForm::Add(std::string_view name, std::string_view value) { fields.push_back({std::string(name), std::string(value), {}, {}}); }

void WebForm::AddFile(std::string_view name, std::string_view bytes, std::string_view fileName, std::string_view type) {
    fields.push_back({std::string(name), std::string(bytes), std::string(fileName), std::string(type)});
    // A single file makes Post() send the whole form as multipart, plain fields included.
    hasFile = true;
}

WebRequest::WebRequest(const std::string& address, WebLimit limit) : transfer(std::make_unique<Transfer>()) {
    transfer->most = limit.bytes;
    CURL* handle = transfer->handle;
    // libcurl copies this string, so `address` need not outlive the constructor.
    curl_easy_setopt(handle, CURLOPT_URL, address.c_str());
    if (address.starts_with("http://127.0.0.1")) curl_easy_setopt(handle, CURLOPT_PROXY, "");  // no proxy can reach this machine
    // Addresses come from servers, which must not be able to read files of this machine.
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    // An eleventh redirect fails the transfer, which also ends redirect loops.
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // `stallSeconds` is read here, so a later change affects new requests only.
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, long(stallSeconds));
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    // Together with the line above: less than 1 byte per second for this long counts as stalled.
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, long(stallSeconds));
    // Covers the whole transfer, connecting included. To libcurl, 0 would mean no limit.
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, long(limit.seconds));
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Transfer::TakeBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, transfer.get());
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, TakeHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, &transfer->statusLine);
    // Lets Poll() get from a finished handle back to its Transfer.
    curl_easy_setopt(handle, CURLOPT_PRIVATE, transfer.get());
}

WebRequest::~WebRequest() {
    // The handle must leave the multi handle before it is cleaned up, and the parts must outlast
    // the handle that uses them. The buffers in `transfer` are destroyed after this body, so they
    // still exist while libcurl lets go.
    curl_multi_remove_handle(TheExchange().multi, transfer->handle);
    curl_easy_cleanup(transfer->handle);
    curl_mime_free(transfer->parts);
}

std::unique_ptr<WebRequest> WebRequest::Get(const std::string& address, WebLimit limit) {
    // The constructor is private, so std::make_unique cannot be used.
    std::unique_ptr<WebRequest> request(new WebRequest(address, limit));
    request->Send();
    return request;
}

std::unique_ptr<WebRequest> WebRequest::Post(const std::string& address, const WebForm& form, WebLimit limit) {
    std::unique_ptr<WebRequest> request(new WebRequest(address, limit));
    Transfer& transfer = *request->transfer;
    if (form.hasFile) transfer.parts = curl_mime_init(transfer.handle);
    for (const WebForm::Field& field : form.fields) {
        if (!form.hasFile) {
            // Fields a = 1 and b = 2 give "a=1&b=2"; the separator is left out while the string is
            // still empty.
            transfer.fields += (transfer.fields.empty() ? "" : "&") + UrlEscape(field.name) + "=" + UrlEscape(field.value);
            continue;
        }
        curl_mimepart* part = curl_mime_addpart(transfer.parts);
        curl_mime_name(part, field.name.c_str());
        // Copies the bytes by length, so files may contain zeros and the form can be reused
        // afterwards.
        curl_mime_data(part, field.value.data(), field.value.size());
        if (!field.fileName.empty()) curl_mime_filename(part, field.fileName.c_str());
        if (!field.type.empty()) curl_mime_type(part, field.type.c_str());
    }
    if (form.hasFile) {
        curl_easy_setopt(transfer.handle, CURLOPT_MIMEPOST, transfer.parts);
    } else {
        curl_easy_setopt(transfer.handle, CURLOPT_POSTFIELDSIZE, long(transfer.fields.size()));
        // libcurl keeps this pointer without copying the text. That is why the string lives in
        // Transfer, is complete by now and must not change until the transfer ends.
        curl_easy_setopt(transfer.handle, CURLOPT_POSTFIELDS, transfer.fields.c_str());
    }
    request->Send();
    return request;
}

/// Starts the transfer at once, instead of in the next frame.
void WebRequest::Send() {
    Exchange& exchange = TheExchange();
    curl_multi_add_handle(exchange.multi, transfer->handle);
    // Even if the transfer ends in this call, isDone stays false, because only Poll() reads the
    // messages.
    curl_multi_perform(exchange.multi, &exchange.running);
}

bool WebRequest::IsDone() const { return transfer->isDone; }
const std::string& WebRequest::Error() const { return transfer->error; }
float WebRequest::Progress() const { return transfer->Progress(); }
const std::string& WebRequest::Body() const { return transfer->body; }

void WebRequest::Poll() {
    Exchange& exchange = TheExchange();
    // A request has several steps: connect, send, receive. Those that need not wait for the network are done in a single frame.
    constexpr int most = 8;
    // `ready` starts at 1 so that at least one round runs. The poll has a timeout of 0 and only
    // counts sockets with activity; the loop stops when there are none, when nothing is running,
    // or after 8 rounds.
    for (int step = 0, ready = 1; ready > 0 && step < most; ++step) {
        curl_multi_perform(exchange.multi, &exchange.running);
        ready = 0;
        if (exchange.running > 0) curl_multi_poll(exchange.multi, nullptr, 0, 0, &ready);
    }
    int left = 0;
    // Each finished transfer leaves one message, so Finish() runs once for it. Its handle stays in
    // the multi handle until the request is destroyed.
    while (const CURLMsg* message = curl_multi_info_read(exchange.multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        const CURLcode result = message->data.result;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->Finish(result);
    }
}

void WebRequest::PollToEnd() {
    // Sleeps until there is activity, for at most 1000 ms at a time. The Poll() that finds nothing
    // running has also read the last messages, so every request is done on return.
    for (Poll(); TheExchange().running > 0; Poll()) curl_multi_poll(TheExchange().multi, nullptr, 0, 1000, nullptr);
}

bool WebRequest::IsNetworkReachable() {
    if (isOffline) return false;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool isRunning = false;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        // Entries may have no address. One interface that is both up and running is enough.
        isRunning = isRunning || (one->ifa_addr && (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING));
    }
    freeifaddrs(all);
    return isRunning;
}

void WebRequest::PretendOffline(bool offline) { isOffline = offline; }

}  // namespace engine
