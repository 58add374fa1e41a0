/*
 * Measures the panels for sending and asking for keys with 10 and with 1,000 friends, without a
 * network. FriendsDesk prepares the screen, the UI root and the event dispatcher, and puts
 * QuickServer in the place of the game's server interface. The benchmarks then open popups and run
 * frames, and the server's replies arrive inside the call that asked for them. The desk's
 * destructor takes this down and puts a GSApiOvix in place.
 */
#include <benchmark/benchmark.h>
#include "Content.h"
#include "Counts.h"
#include "core/G.h"
#include "core/events/EventDispatcher.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"
#include "engine/text/Split.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/UiRoot.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"
#include "net/records/people/DFriend.h"
#include "social/friends/FriendPickList.h"
#include "ui/BasePanel.h"
#include "ui/PopupControl.h"

using namespace pimlo;
using engine::JsonValue;
using engine::world;

namespace {

/// Stand-in for the server that answers at once and lets friends receive any number of keys.
struct QuickServer : GSApiImpl {
    static JsonValue Friend(const std::string& uid) {
        return JsonValue::Object{{"uid", uid}, {"pt", "4"}, {"pid", "F-" + uid}, {"nick", "Mimi"}, {"push", 1}, {"send", 0}};
    }
    // Calls `ok` before it returns and doesn't use the failure callback, so no waiting is
    // measured.
    void Send(const std::string& key, const DRequestParam* rp, const Success& ok, const Failure&) override {
        if (key == "FRIEND") return ok(JsonValue::Object{});
        // Takes what follows the last '=': "a=1&b=5000,5001" gives "5000,5001". Without a '=' the
        // whole text is taken, since npos + 1 is 0.
        const std::string text = rp->Text(), ids = text.substr(text.rfind('=') + 1);
        JsonValue result;
        for (std::string_view uid : engine::Split(ids, ",")) result.Add(Friend(std::string(uid)));
        ok(JsonValue::Object{{"result", result}});
    }
};

struct FriendsDesk {
    explicit FriendsDesk(benchmark::State& state) {
        OpenContent();
        // Set before the UI root exists, so that its layout has a size to start from.
        engine::Screen::width = 1280, engine::Screen::height = 720;
        world.Create("UI Root").Add<engine::UiRoot>();
        G::ED = std::make_unique<EventDispatcher>();
        GSApi::impl = std::make_unique<QuickServer>();
        // An argument of 10 makes the ids 5000 to 5009. The records are kept, so Meet() can read
        // the same reply again and again.
        for (int i = 0; i < state.range(0); i++) friends.push_back(QuickServer::Friend(std::to_string(5000 + i)));
        Meet();
    }
    // Starts with an empty friend list each time, so that reading the reply costs the same in each
    // iteration.
    void Meet() {
        G::FRIENDS = std::make_shared<DFriend>();
        G::FRIENDS->AddByServer(friends);
    }
    ~FriendsDesk() {
        // Popups go before the world that holds them, and the dispatcher outlives both.
        PopupControl::Clear();
        world.Clear();
        G::ED.reset();
        GSApi::impl = std::make_unique<GSApiOvix>();
    }
    std::vector<JsonValue> friends;
    static void Frames(int count) {
        for (int i = 0; i < count; i++) world.Frame(1 / 60.f);
    }
};

/// Selects all friends, sends them keys and shows the list again: 60 frames. Should cost about the same for 10 and for 1,000 friends.
void SendKeys(benchmark::State& state) {
    FriendsDesk desk(state);
    engine::SceneObject& panel = PopupControl::OpenPopup(TYPE_POPUP::friends)->Owner();
    desk.Frames(90);
    auto& list = *panel.GetBelow<FriendPickList>();
    engine::CheckBox* all = nullptr;
    // Takes the first check box that isn't inside a friend's cell, which is the one that selects
    // all friends.
    for (engine::CheckBox* box : panel.GetAllBelow<engine::CheckBox>())
        if (!all && !box->Owner().GetAbove<FriendPickCell>()) all = box;
    for (auto _ : state) {
        all->Switch();
        list.OnClick_Send();
        desk.Frames(30);
        // If the confirmation isn't on top, no keys were sent. The benchmark then reports an error
        // instead of a time that looks good.
        if (PopupControl::GetTopPopup()->popupType != TYPE_POPUP::keySendConfirm) return state.SkipWithError("nothing was sent");
        PopupControl::GetTopPopup()->Close();
        desk.Frames(30);
    }
}

/// Reads all friends from a reply and opens the panel that lists them.
void OpenFriends(benchmark::State& state) {
    FriendsDesk desk(state);
    for (auto _ : state) {
        desk.Meet();
        BasePanel* panel = PopupControl::OpenPopup(TYPE_POPUP::keyAsk);
        desk.Frames(30);
        panel->Close();
        desk.Frames(30);
    }
}

}  // namespace

BENCHMARK(SendKeys)->Unit(benchmark::kMillisecond)->Arg(10)->Arg(1000);
BENCHMARK(OpenFriends)->Unit(benchmark::kMillisecond)->Arg(10)->Arg(1000);
