/*
 * Prints a number briefly; the comparison turns minus zero into 0.
 */
#include "foundation/NumberText.h"
#include <cstdio>

std::string NumberText(double value) {
    char text[40];
    std::snprintf(text, sizeof text, "%.15g", value == 0 ? 0 : value);
    return text;
}
