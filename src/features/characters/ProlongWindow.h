#pragma once
#include "ui/windows/WindowBaseModel.h"

class IProlongTarget;

// Offers more time for something whose time is limited.
class ProlongWindowModel : public WindowBaseModel {
public:
    ProlongWindowModel(IProlongTarget* target, bool canClose, bool discardOnClose);

    const Ref<IProlongTarget> target;
    const bool discardOnClose;  // the close button gives the target up
};
