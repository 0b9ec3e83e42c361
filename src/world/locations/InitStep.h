#pragma once
#include <stdexcept>
#include <string>
#include "foundation/Logger.h"

enum class StepCause { Told, Untold };

// One step of an initialisation: its failure names it. A cause that isn't told on is logged here.
template<class F>
void InitStep(const std::string& failure, StepCause cause, F step) {
    try {
        step();
    } catch (const std::exception& error) {
        if (cause == StepCause::Told) throw std::runtime_error(failure + error.what());
        Logger::LogError(error);
        throw std::runtime_error(failure);
    }
}

template<class F>
void InitStep(const std::string& failure, F step) {
    InitStep(failure, StepCause::Told, step);
}
