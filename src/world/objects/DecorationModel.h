#pragma once
#include "world/objects/FakeWorkTargetModel.h"

// Kinds of objects that add little to what all have.

class DecorationModel : public FakeWorkTargetModel {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    bool SupportDecorationAbove() const override;
    Ref<IEntityAction> GetMainAction() override;
    void ShowHintMessage(const std::string& message) const;
};
