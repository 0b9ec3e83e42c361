/*
 * Window models that tie an object to the id of the window it is shown in.
 */
#pragma once
#include "features/orders/OrderboardModel.h"
#include "features/orders/PhaseOrderboardModel.h"
#include "world/windows/ObjectWindowModels.h"

class OrderWindowModel : public UpgradableObjectWindowModel {
public:
    using UpgradableObjectWindowModel::UpgradableObjectWindowModel;
};

class PhaseOrderboardWindowModel : public UpgradableObjectWindowModel {
public:
    // The board is also kept under its own type, so the text getters can use it without a cast.
    explicit PhaseOrderboardWindowModel(PhaseOrderboardModel* board)
        : UpgradableObjectWindowModel(board, "phase_orderboard"), phaseOrderboardModel(board) {}
    std::string GetTextboardTitle() const;  // both change when the last milestone is reached
    std::string GetTextboardText() const;

    const Ref<PhaseOrderboardModel> phaseOrderboardModel;
};

class OrderSetWindowModel : public ObjectWindowModel {
public:
    // OrderSetWindow is registered with WINDOW under the same id, so the two strings must change
    // together.
    explicit OrderSetWindowModel(ObjectModel* set) : ObjectWindowModel(set, "order_set") {}
};
