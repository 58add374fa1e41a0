#pragma once
#include "../net/DeskServer.h"
#include "GameDesk.h"
#include "data/tables/SQLiteManager.h"

namespace pimlo {

/// The game's panels, signed in at the local server as somebody in the middle of everything.
struct ServedDesk : GameDesk {
    ServedDesk() {
        SQLiteManager::instance().Connect("kiva7");
        GSApi::impl = std::make_unique<DeskServer>("middle");
    }
    ~ServedDesk() override {
        GSApi::impl = std::make_unique<GSApiOvix>();
        SQLiteManager::instance().Dispose();
    }
    static DeskServer& Server() { return static_cast<DeskServer&>(*GSApi::impl); }
};

}  // namespace pimlo
