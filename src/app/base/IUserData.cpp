/*
 * Defines the shared pointer to the hub, null until somebody sets it.
 */
#include "app/base/IUserData.h"

IUserData* IUserData::current = nullptr;
