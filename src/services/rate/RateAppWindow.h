/*
 * Declares the rating window's model, which holds the handler that receives the answer.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class RateAppHandler;

class RateAppWindowModel : public WindowBaseModel {
public:
    explicit RateAppWindowModel(RateAppHandler* handler);
    Ref<RateAppHandler> handler;
};
