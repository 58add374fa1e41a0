#pragma once
#include <gtest/gtest.h>
#include <string>
#include "app/Visitor.h"

namespace pimlo {

/// The whole game without a picture, signed in at some server, and a finger before it.
struct SignedIn : testing::Test {
    SignedIn();
    ~SignedIn() override;

    void SignIn(const std::string& address);
    /// Nothing of it asks the server any more.
    static void Leave();

    const std::string folder;  // the game's; servers may keep their players in "servers"
    Visitor visitor;
};

}  // namespace pimlo
