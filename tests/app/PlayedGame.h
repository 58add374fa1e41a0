#pragma once
#include <gmock/gmock.h>
#include <string>
#include <thread>
#include "app/Visitor.h"
#include "localserver/GameServer.h"

namespace pimlo {

/// The game as it is played: its own scenes, the local server behind them, and somebody who touches the screen. `beginner` is who signs
/// in: "middle", or "" for somebody new.
struct PlayedGame : testing::Test {
    explicit PlayedGame(const std::string& beginner);
    ~PlayedGame() override;

    const std::string folder;
    server::GameServer server;
    std::thread thread;
    Visitor visitor;
};

}  // namespace pimlo
