#pragma once
#include "world/entities/ObjectModel.h"

// Stands for a character while the player places it, for the map edits objects. Both go together.
class CharacterViewModel : public ObjectModel {
public:
    // It starts in the middle of the screen.
    static Ref<CharacterViewModel> Create(CharacterModel* character, IUserData* userData);
    CharacterViewModel(CharacterModel* character, const RawUserObjectData& record, AbstractObjectData* definition,
                       IUserData* userData);
    ~CharacterViewModel() override;
    bool isConstructed() const override { return true; }

protected:
    void AfterNew() override;
    GraphicStateData* GetConstructedState() override { return nullptr; }

private:
    void OnMove();
    const Ref<CharacterModel> model_;
};
