/*
 * The window's model holds a strong reference, so its rating outlives removal from the handler.
 */
#pragma once
#include "ui/windows/WindowBaseModel.h"

class LocalRatingModel;

class LocalRatingWindowModel : public WindowBaseModel {
public:
    explicit LocalRatingWindowModel(LocalRatingModel* localRatingModel);

    void CloseWindow() override;
    void GetReward();

    const Ref<LocalRatingModel> localRatingModel;
};
