#pragma once
#include <gmock/gmock.h>
#include <initializer_list>
#include <string>
#include <thread>
#include "app/autoplay/Visitor.h"
#include "localserver/web/GameServer.h"

namespace pimlo {

/// The game as it is played: its own scenes, the local server behind them, and somebody who touches the screen. `beginner` is who signs
/// in: "middle", or "" for somebody new.
struct PlayedGame : testing::Test {
    explicit PlayedGame(const std::string& beginner);
    ~PlayedGame() override;

    /// What a visitor does, one thing after the other, on whatever screens that leads to.
    void Follow(std::initializer_list<const char*> steps);

    const std::string folder;
    server::GameServer server;
    std::thread thread;
    Visitor visitor;
};

}  // namespace pimlo
