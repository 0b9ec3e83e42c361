#pragma once
#include "engine/Object.h"

// A handler of the hub that answers what another feature asks, whatever its class; none while no such handler is there.
template<class T, class H> T* RoleOf(H* handler) { return handler ? dynamic_cast<T*>(ObjectOf(handler)) : nullptr; }
