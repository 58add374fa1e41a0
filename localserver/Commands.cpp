/*
 * Finds the command for a key by going through the tables of the command groups, and holds small
 * helpers for replies.
 */
#include "localserver/Commands.h"

namespace pimlo::server {

using engine::JsonValue;

const Command* FindCommand(std::string_view key) {
    for (auto table : {StartCommands(), AccountCommands(), LobbyCommands(), FriendCommands(), ShopCommands(), FilmCommands(),
                       StageCommands(), CrazyCommands(), RaceCommands()}) {
        for (const Command& command : table) {
            // Points into the table itself, so the tables have to outlive the call.
            if (command.key == key) return &command;
        }
    }
    return nullptr;
}

JsonValue List(const Gifts& gifts) {
    JsonValue list{JsonValue::List{}};
    for (const Gift& gift : gifts) list.Add(gift.Json());
    return list;
}

std::string WithoutMarks(std::string name) {
    // "[red]Tom" becomes "red]Tom".
    std::erase(name, '[');
    return name;
}

void Call::Give(std::string_view key, const Gifts& gifts) {
    for (const Gift& gift : gifts) player.Give(gift, now);
    Answer(key, List(gifts));
}

}  // namespace pimlo::server
