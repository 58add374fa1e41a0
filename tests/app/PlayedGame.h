#pragma once
#include <gmock/gmock.h>
#include <initializer_list>
#include <string>
#include <thread>
#include "../EnumNames.h"
#include "app/autoplay/Visitor.h"
#include "localserver/web/GameServer.h"

namespace pimlo {

/// Fixture that runs the real scenes against a local server, with a Visitor that touches the screen. `beginner` names the prepared player
/// who signs in, such as "middle" (see `./play --help`); "" is a new player.
struct PlayedGame : testing::Test {
    explicit PlayedGame(const std::string& beginner);
    ~PlayedGame() override;

    /// Performs steps one after the other (see Visitor::Do), each as soon as the game accepts input.
    void Follow(std::initializer_list<const char*> steps);

    const std::string folder;
    server::GameServer server;
    std::thread thread;
    Visitor visitor;
};

}  // namespace pimlo
