#include "localserver/Commands.h"

namespace pimlo::server {

const Command* FindCommand(std::string_view key) {
    for (auto table : {StartCommands(), StageCommands()}) {
        for (const Command& command : table) {
            if (command.key == key) return &command;
        }
    }
    return nullptr;
}

}  // namespace pimlo::server
