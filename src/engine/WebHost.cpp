/*
 * Makes the one living WebHost reachable through current(): the constructor asserts that there is
 * no other, and the destructor clears the pointer.
 */
#include "engine/WebHost.h"
#include "engine/Failure.h"

static WebHost* currentHost = nullptr;

WebHost::WebHost() {
    ASSERT(!currentHost);
    currentHost = this;
}

WebHost::~WebHost() { currentHost = nullptr; }
WebHost* WebHost::current() { return currentHost; }
