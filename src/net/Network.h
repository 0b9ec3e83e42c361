#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include "engine/core/Task.h"

struct WebResult;

struct NotEnoughSpaceException : std::runtime_error {
    NotEnoughSpaceException() : runtime_error("No enough free space") {}
};
struct NetworkUnreachableException : std::runtime_error {
    NetworkUnreachableException() : runtime_error("No network access") {}
};

class Network {
public:
    static bool CheckInternetReachability();
    static Task<int64_t> GetContentLength(std::string url);  // 0 when it can't be told
    static bool IsRequestFailed(const WebResult& result);    // no answer, or one with an error status
    static int64_t ContentLength(const WebResult& head);
};
