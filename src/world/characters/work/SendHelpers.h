#pragma once
#include <vector>

class AbstractCommand;

void SendHelpers(AbstractCommand* command, const std::vector<int>& ids);  // until its answer nobody else can have them
