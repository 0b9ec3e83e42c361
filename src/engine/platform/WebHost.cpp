/*
 * Keeps track of the one WebHost that may live at a time; current() is null without one.
 */
#include "engine/platform/WebHost.h"
#include "engine/core/Failure.h"

static WebHost* currentHost = nullptr;

WebHost::WebHost() {
    ASSERT(!currentHost);
    currentHost = this;
}

WebHost::~WebHost() { currentHost = nullptr; }
WebHost* WebHost::current() { return currentHost; }
