/*
 * Gives panel tests two small popups and a log of what happens to them. Panels and PopupEar both
 * write to TalkingPanel::told through Tell, so their callbacks and the popup events stand in one
 * order.
 */
#include "GameDesk.h"
#include "core/events/EventDispatcher.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"

namespace pimlo {

DESCRIBE(TalkingPanel) {}

void TalkingPanel::Tell(const std::string& what) {
    if (!told.empty()) told += ' ';
    told += std::to_string(engine::world.frame - since) + ":" + what;
}

/// Logs the events of popups.
struct PopupEar : engine::Object {
    void OnEvent(EUIEvent& e) {
        // Indexed by the event's number, so the names must keep the order of the event types 0 to
        // 6 that the fixture listens to.
        static constexpr const char* names[] = {"OPEN", "CLOSE", "WHOLE", "UNWHOLE", "TWEEN", "TWEENED", "UNTWEEN"};
        TalkingPanel::Tell(names[int(e.type)]);
    }
};
// Static, since the dispatcher is given its address and must not outlive it.
static PopupEar ear;

GameDesk::GameDesk() {
    engine::Problems problems;
    engine::Template::AddText(R"(
folder Test
Plain
    + TalkingPanel
    + UiPanel
    Part
        + Widget alpha=0.5
Moving
    + TalkingPanel
    + UiPanel
    Part
        + Widget alpha=0.5
        + TweenScale from=0,0 duration=0.04
        + TweenPosition duration=0.04 delay=0.05
)",
                              problems);
    EXPECT_TRUE(problems.lines.empty());
    G::ED = std::make_unique<EventDispatcher>();
    for (int type = 0; type <= 6; ++type) G::ED->AddEventListener(PimloEventType(type), &ear, &PopupEar::OnEvent);
    TalkingPanel::opensAlone = true;
    // Throws away what an earlier test has left in the log.
    Told();
}

GameDesk::~GameDesk() {
    // The dispatcher goes last, so events sent while popups and objects are cleared still find it.
    PopupControl::Clear();
    engine::world.Clear();
    G::ED.reset();
}

// Looks at `within` itself first, then goes down each child in turn, so the first match in that
// order wins.
engine::SceneObject* GameDesk::Part(engine::SceneObject& within, std::string_view name) {
    if (within.name == name) return &within;
    for (engine::SceneObject& child : within.Children())
        if (engine::SceneObject* found = Part(child, name)) return found;
    return nullptr;
}

TalkingPanel& GameDesk::Open(TYPE_POPUP kind, bool withTweens) {
    // Set before the panel is created, so what it tells meanwhile counts as frame 0.
    TalkingPanel::since = engine::world.frame;
    return dynamic_cast<TalkingPanel&>(*PopupControl::CreatePopup(kind, withTweens ? "Test/Moving" : "Test/Plain", false));
}

}  // namespace pimlo
