// The contact step: finds what touches a trigger now, compares that with the last step, and calls the hooks.
#include <algorithm>
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionSpace.h"
#include "engine/scene/World.h"
#include "engine/template/ClassInfo.h"

namespace engine {

static FrameStep contactStep{Phase::Contacts, [] { collisionSpace.TellContacts(); }};

/// All contacts are found before any hook is called, since hooks may change the world. A pair is identified by the spells of both bodies.
/// So a collider that was disabled in between, even if it is enabled again, gets no exit, but a new enter.
void CollisionSpace::TellContacts() {
    Settle();
    ++step;
    FindPairs();
    CompareWithLastStep();
    for (Change change : {Change::left, Change::entered, Change::stayed}) {
        for (const Contact& contact : contacts) {
            if (contact.change == change) Tell(contact);
        }
    }
}

bool CollisionSpace::MayTouch(const Body& a, const Body& b) const {
    return (a.isTrigger || b.isTrigger) && a.object != b.object && !Ignores(a.object->Layer(), b.object->Layer()) &&
           (a.object->Hears(hookContacts) || b.object->Hears(hookContacts));
}

/// For bodies whose bounds meet.
bool CollisionSpace::DoTouch(const Body& a, const Body& b) {
    if (a.fillsBounds && b.fillsBounds) return true;
    bool touch = false;
    EachShape(a, [&](const Shape& one) { EachShape(b, [&](const Shape& other) { touch = touch || Overlap(one, other); }); });
    return touch;
}

/// The margin keeps a volume that stands exactly on a block from touching it.
static bool Meet(const Bounds& asker, const Bounds& other) {
    constexpr float margin = 0.001f;
    return Bounds{asker.low + margin, asker.high - margin}.Meets(other);
}

/// Pairs in which nothing ever moves are left out. If both bodies are in `seeking`, the later one finds the other.
void CollisionSpace::FindNeighbours() {
    if (seeking.empty()) return;
    std::erase_if(neighbours, [this](const Neighbours& two) { return bodies[two.asker].seeks || bodies[two.other].seeks; });
    for (int i : seeking) {
        bodies[i].seeks = false;
        if (!reaches.Has(i)) continue;
        reaches.Near(reaches.BoundsOf(i), [&](int j) {
            if (j == i || bodies[j].seeks || !(bodies[i].isWatched || bodies[j].isWatched)) return;
            const bool asks = bodies[i].isWatched && (!bodies[j].isWatched || i < j);
            const Neighbours two = asks ? Neighbours{i, j} : Neighbours{j, i};
            if (Meet(reaches.BoundsOf(two.asker), reaches.BoundsOf(two.other))) neighbours.push_back(two);
        });
    }
    seeking.clear();
}

void CollisionSpace::FindPairs() {
    FindNeighbours();
    lastPairs.swap(pairs);
    pairs.clear();
    for (const auto [i, j] : neighbours) {
        if (!Meet(grid.BoundsOf(i), grid.BoundsOf(j))) continue;
        const Body &body = bodies[i], &other = bodies[j];
        if (body.collider->IsDestroyed() || other.collider->IsDestroyed() || !MayTouch(body, other) || !DoTouch(body, other)) continue;
        const auto [older, newer] = body.spell < other.spell ? std::pair{i, j} : std::pair{j, i};
        pairs.push_back({std::uint64_t(bodies[older].spell) << 32 | bodies[newer].spell, older, newer});
    }
    std::sort(pairs.begin(), pairs.end(), [](const Pair& a, const Pair& b) { return a.key < b.key; });
}

void CollisionSpace::CompareWithLastStep() {
    contacts.clear();
    auto last = lastPairs.begin();
    for (const Pair& pair : pairs) {
        for (; last != lastPairs.end() && last->key < pair.key; ++last) contacts.push_back({Change::left, *last});
        const bool stays = last != lastPairs.end() && last->key == pair.key;
        contacts.push_back({stays ? Change::stayed : Change::entered, pair});
        last += stays;
    }
    for (; last != lastPairs.end(); ++last) contacts.push_back({Change::left, *last});
}

/// Both sides are called for the same contact, whatever the first one does, unless it disables the collider of the second one.
void CollisionSpace::Tell(const Contact& contact) {
    constexpr struct {
        Hook hook;
        void (Component::*call)(Collider&);
    } of[] = {{hookExit, &Component::OnTriggerExit}, {hookEnter, &Component::OnTriggerEnter}, {hookStay, &Component::OnTriggerStay}};
    const auto [hook, call] = of[int(contact.change)];
    const Pair& pair = contact.pair;
    const auto olderSpell = std::uint32_t(pair.key >> 32), newerSpell = std::uint32_t(pair.key);
    if (!IsOn(pair.older, olderSpell) || !IsOn(pair.newer, newerSpell)) return;
    Collider* const older = bodies[pair.older].collider;
    Collider* const newer = bodies[pair.newer].collider;
    const auto tell = [&](int listener, std::uint32_t spell, SceneObject& object, Collider& other) {
        if (!object.Hears(hook)) return;
        for (Component& component : object.Components()) {
            if (!(component.Class().hooks & hook)) continue;
            if (!IsOn(listener, spell)) return;
            (component.*call)(other);
        }
    };
    tell(pair.older, olderSpell, older->Owner(), *newer);
    tell(pair.newer, newerSpell, newer->Owner(), *older);
}

}  // namespace engine
