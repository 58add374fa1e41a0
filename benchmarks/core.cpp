/*
 * Measures small parts of the game's core without opening content or a window: sending events,
 * looking up a template's key, reading a vector and deciphering. The three event benchmarks share
 * Dispatch(), to which they give the event's type, a handler of Listener and a function that makes
 * the event. Results go to DoNotOptimize(), so that the compiler can't drop the work that led to
 * them.
 */
#include "Counts.h"
#include "core/cipher/Rijndael256.h"
#include "core/constants/Constants.h"
#include "core/events/EventCreator.h"
#include "core/extensions/VectorExtensions.h"

using namespace pimlo;

namespace {

struct Listener : engine::Object {
    void HearUI(EUIEvent& e) { sum += e.num; }
    void HearGame(EGameEvent& e) { sum += e.roadPathNum; }
    void HearScore(EScoreEvent& e) { sum += e.added; }
    int sum = 0;
};

/// Sends an event to three listeners; its payload comes from a pool and goes back to it.
template <class E>
void Dispatch(benchmark::State& state, PimloEventType type, void (Listener::*hear)(E&), E& (*make)()) {
    // The pools and the listeners are set up before Counts starts, so they don't add to the
    // allocations per iteration.
    EventCreator::Init();
    EventDispatcher events;
    Listener listeners[3];
    for (Listener& listener : listeners) events.AddEventListener(type, &listener, hear);
    Counts counts(state);
    for (auto _ : state) events.DispatchEvent(make());
    benchmark::DoNotOptimize(listeners[0].sum);
}

void DispatchScore(benchmark::State& state) {
    // The event class has to be named here: it can't be deduced from a lambda, which still has to
    // be converted to a function pointer.
    Dispatch<EScoreEvent>(state, PimloEventType::INCR_SCORE, &Listener::HearScore,
                          []() -> EScoreEvent& { return EventCreator::ScoreEvent({}, 10, 1); });
}
void DispatchGame(benchmark::State& state) {
    Dispatch<EGameEvent>(state, PimloEventType::ARRIVE_TO_ROAD_PATH, &Listener::HearGame,
                         []() -> EGameEvent& { return EventCreator::ArriveToRoadPath(3); });
}
void DispatchUI(benchmark::State& state) {
    Dispatch<EUIEvent>(state, PimloEventType::ADD_COIN, &Listener::HearUI, []() -> EUIEvent& { return EventCreator::AddCoin(3); });
}
BENCHMARK(DispatchScore);
BENCHMARK(DispatchGame);
BENCHMARK(DispatchUI);

/// Looks up a template by the short key that map texts use for it.
void ShortCodes(benchmark::State& state) {
    std::size_t letters = 0;
    // There is no check for a missing key, so "GF" has to stay in the table.
    for (auto _ : state) letters += Constants::PREFAB_KEY_TO_NAME.find("GF")->second.size();
    benchmark::DoNotOptimize(letters);
}
BENCHMARK(ShortCodes);

void ReadVectorCode(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(ToVector3("12.5,0,-3"));
}
BENCHMARK(ReadVectorCode);

/// Deciphers a reply as large as the lobby's.
void DecipherReply(benchmark::State& state) {
    // Made once outside the loop, so that preparing the key isn't timed.
    Rijndael256 cipher("0123456789abcdef");
    std::string reply(64 * 1024, 'x');
    for (auto _ : state) benchmark::DoNotOptimize(cipher.Decipher(reply));
    // Lets the result show a speed as well: 1,000 iterations of 65,536 bytes are 65,536,000 bytes.
    state.SetBytesProcessed(state.iterations() * std::int64_t(reply.size()));
}
BENCHMARK(DecipherReply);

}  // namespace
