#pragma once
#include <stdexcept>
#include <string>
#include "foundation/Logger.h"

enum class StepCause { Told, Untold };

// One step of an initialisation: its failure names it.
template<class F>
void InitStep(const std::string& failure, StepCause cause, F step) {
    try {
        step();
    } catch (const std::exception& error) {
        Logger::LogError(error);
        throw std::runtime_error(cause == StepCause::Told ? failure + error.what() : failure);
    }
}

template<class F>
void InitStep(const std::string& failure, F step) {
    InitStep(failure, StepCause::Told, step);
}
