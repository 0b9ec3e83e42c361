#pragma once
#include "features/characters/selection/BaseCharacterItem.h"
#include "ui/lists/SimpleItemLoader.h"

// The cards of a list of characters. They come one a frame; whoever can't wait for them draws the rest at once.
class CharacterLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    virtual void Init(const std::string& groupName, const std::string& itemType);
    void DrawRest();
    virtual void OnDrawComplete() {}
    void AfterRemovedFromStage() override {}  // a hidden list keeps its characters
    void OnFrame() override;

    Signal<> goneSignal;                      // somebody has left
    Signal<BaseCharacterItem*> createSignal;  // before it is drawn
    Signal<CharacterModel*, BaseCharacterItem*> settleSignal, resettleSignal;

protected:
    using SimpleItemLoader::RenderItem;
    BaseRenderableItem* RenderItem(IRenderableItem* renderable) override;
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void OnActionButtonClick(CharacterModel* character, BaseCharacterItem* item);
    void OnResettle(CharacterModel* character, BaseCharacterItem* item);

    Ref<TextField> title;
    VIEW(CharacterLoader)
};

// With a button behind the last of them, which leads to those who can be hired.
class PeasantCharacterLoader : public CharacterLoader {
public:
    void OnCreate() override;
    void SetHireWorkerButtonVisible(bool value);
    void SetHireWorkerButtonEnabled(bool value);

    Signal<> showHiringWorkerWindowSignal;

protected:
    void AfterRenderItemCoroutineComplete() override;

private:
    bool hireWorkerButtonVisible = false;
    Ref<BaseButtonSimple> recruitButton;
    Ref<TextField> recruitTB;
    VIEW(PeasantCharacterLoader)
};
