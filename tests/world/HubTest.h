/*
 * A fixture that pairs a hub of a chosen type with a local sample server. The server is built
 * first because the hub needs its port.
 */
#pragma once
#include <gtest/gtest.h>
#include "tests/world/PlayerHub.h"
#include "tests/world/Settlement.h"

// A player's hub, or one that knows more, in the sample world.
template<class Hub = PlayerHub>
struct HubTest : testing::Test {
    Ref<Settlement> stage = New<Settlement>(nullptr);
    Ref<Hub> hub = New<Hub>(stage->server->port());

    void TearDown() override {
        // The hub goes before the server it talks to, and the sweep runs once both references are
        // dropped.
        hub = nullptr;
        stage = nullptr;
        Object::Sweep();
    }
    int amount(int id) const { return hub->resources->GetResource(id)->amount(); }
    template<class M>
    M& object(int id) const {
        return dynamic_cast<M&>(*hub->locations->GetObjectInstance(id));
    }
    void Wait(double seconds) {
        stage->server->Behave([=](LocalServer::Conduct& conduct) { conduct.clockAhead += seconds; });
    }
};
