// Commands by which players change their account.
#include <algorithm>
#include "engine/text/Split.h"
#include "localserver/Commands.h"
#include "localserver/people/Town.h"

namespace pimlo::server {

using engine::JsonValue;

namespace {

constexpr std::int64_t graceOfDeletion = week;  // until then the account can be restored

void Unregister(Call& call) {
    call.player.Set("state", "U");
    call.player.Set("stateEnds", call.now + graceOfDeletion);
}

/// Sent from a popup at the start, before the login. The account has to belong to the platform user who asks.
void Restore(Call& call) {
    const std::string uid = call.request.Text("aid");
    const PlatformUser user{call.request.About(Request::Platform), call.request.About(Request::PlatformId)};
    const std::string checked = user.id.empty() ? "" : call.store.Note(user.id, "accounts");
    const bool isOwn = call.store.LinkedPlayer(user) == uid || std::ranges::count(engine::Split(checked, ","), uid) > 0;
    if (uid.empty() || !isOwn) return call.Refuse(signInAgain);
    Player player(call.store.Player(uid).value_or(JsonValue{}));
    const char state = player.State(call.now).code;
    if (state != 'U' && state != 'S') return call.Refuse(signInAgain);
    player.Set("state", "N");
    call.store.SavePlayer(uid, player.Data());
}

void ChangeAlarm(Call& call) {
    call.player.Set("push", std::clamp(call.request.Int("push"), 0, 3));
    call.AnswerAccount();
}

/// Selects a character, a pet, or both.
void ChangeUnit(Call& call) {
    struct {
        const char *wanted, *selected;
        TYPE_REWARD kind;
    } const units[]{{"nc", "car", TYPE_REWARD::car}, {"np", "pet", TYPE_REWARD::pet}};
    for (const auto& unit : units) {
        if (!call.request.Has(unit.wanted)) continue;
        const int pid = call.request.Int(unit.wanted);
        if (!call.player.Owns(unit.kind, pid)) return call.Refuse(unit.selected);
        call.player.Set(unit.selected, pid);
    }
    call.AnswerAccount();
}

/// Refuses names that are taken on this server, and names that contain "Pimlo".
void ChangeName(Call& call) {
    const std::string name = call.request.Short("nick", economy::longestName);
    const bool isFree =
        !name.empty() && name == WithoutMarks(name) && name.find("Pimlo") == std::string::npos &&
        std::ranges::none_of(Everybody(call), [&](const auto& uid) { return (*Describe(call, uid))["nick"].Text() == name; });
    if (isFree) call.player.Set("nick", name);
    call.Answer("nc", isFree ? "1" : "0");
    call.AnswerAccount();
}

void TakeCoupon(Call& call) {
    enum { taken = 0, unknown = 302, used = 303 };
    std::string code = call.request.Text("coupon");
    std::ranges::transform(code, code.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    auto coupon = economy::coupons.find(code);
    if (coupon == economy::coupons.end()) return call.Answer("result", int(unknown));
    if (call.player["coupons"].Has(code)) return call.Answer("result", int(used));
    call.player.Set("coupons", code, 1);
    call.player.Give(coupon->second, call.now);
    call.Answer("result", int(taken));
    call.AnswerAccount();
}

void Promotion(Call&) {}  // the player opens the store page of an app; this server does not count it

/// For servers that were started for testing, with --beginner: clears every stage, with one star where there was none.
void OpenAllStages(Call& call) {
    if (call.beginner.empty()) return call.Refuse("developer");
    for (int stage = 1; stage <= call.tables.LastStage(); stage++) {
        const std::string id = std::to_string(stage);
        if (call.player["stages"][id].IsNull()) call.player.Set("stages", id, JsonValue::Object{{"star", 1}});
    }
    call.player.Set("stage", call.tables.LastStage());
    call.AnswerAccount();
}

}  // namespace

std::span<const Command> AccountCommands() {
    static constexpr Command commands[]{
        {"USER_UNREG", Command::Once, Unregister},
        {"USER_UNREG_CANCEL", Command::Open, Restore},
        {"USER_SLEEP_CANCEL", Command::Open, Restore},
        {"USER_ALARM", Command::Once, ChangeAlarm},
        {"USER_CPE", Command::Once, ChangeUnit},
        {"USER_NICK", Command::Once, ChangeName},
        {"COUPON", Command::Once, TakeCoupon},
        {"X_PROMOTION", Command::Once, Promotion},
        {"DEBUG_STAGE_OPEN", Command::Once, OpenAllStages},
    };
    return commands;
}

}  // namespace pimlo::server
