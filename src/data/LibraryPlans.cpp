#include "data/Library.h"
#include "data/RawLibrary.h"

void Library::InitPlans(RawLibrary&) {}
void Library::CreatePlanDataHelper(RawLibrary&) {}
