#pragma once
#include "../net/DeskServer.h"
#include "GameDesk.h"
#include "data/tables/SQLiteManager.h"

namespace pimlo {

/// Fixture for the game's panels, with a well advanced player signed in at the local server.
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
