#pragma once
#include "features/characters/selection/BaseCharacterItem.h"

// Somebody who could live in a house. Who has a home already moves only with a second tap.
class SettlerCharacterItem : public BaseCharacterItem {
public:
    std::string GetTitle() const override;
    bool CanSelect() const override;
    void OnActionButtonClick() override;
    void Redraw() override;
    void ConfirmResettle();  // a move from another location is paid for, so it is asked about first

    int dwellingId = 0;  // the house for which settlers are chosen

protected:
    State GetState() const override;

private:
    std::string GetHomeAlias() const;

    Ref<TextField> homeText;  // what the badge means
    VIEW(SettlerCharacterItem)
};
