/*
 * Fills three lists of friends from one table of ten names, each in the form that its view takes:
 * the global G::FRIENDS, a JSON list of users, and a vector of choices. The first tab is opened
 * once all are filled.
 */
#include "app/samples/FriendSample.h"
#include <array>
#include <string>
#include "core/G.h"
#include "engine/template/Describe.h"
#include "engine/text/Json.h"
#include "social/friends/FriendPages.h"
#include "social/races/RaceFriends.h"
#include "ui/lists/TabView.h"

namespace pimlo {

using engine::JsonValue;

DESCRIBE(FriendSample) { FIELDS(tabs, invitations, keys, rivals); }

void FriendSample::InitPanel() {
    BasePanel::InitPanel();
    static constexpr std::array names{"Mimi", "Rusty", "Lili", "Bruno", "Nox", "Pip", "Coco", "Momo", "Tilda", "Ollo"};
    // Replaces the friends of the whole program, and does so before invitations->Init(), which is
    // handed no list.
    G::FRIENDS = std::make_shared<DFriend>();
    std::vector<FriendPickList::Choice> players;
    JsonValue users{JsonValue::List{}};
    for (int i = 0; i < int(names.size()); i++) {  // ids of players that the local server knows
        const std::string id = std::to_string(501 + i), name = names[std::size_t(i)];
        // One friend in four counts as invited: i = 1, 5 and 9, so Rusty, Pip and Ollo.
        G::FRIENDS->AddByPlatform("F-" + id, name, "", 1, 1, 1, false)->invited = i % 4 == 1;
        users.Add(JsonValue::Object{{"uid", id}, {"nick", name}, {"car", i + 1}, {"pet", i % 8 + 1}});
        players.push_back({std::make_shared<DUserFriend>()});
        players.back().friendInfo->name = name;
        players.back().friendInfo->pushStatus = i % 3;
    }
    invitations->Init();
    keys->Show<ItemSendKeyView>(players);
    rivals->Init(JsonValue::Object{{"users", users}});
    tabs->Click_Tab(0);
}

}  // namespace pimlo
