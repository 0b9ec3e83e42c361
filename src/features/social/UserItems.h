#pragma once
#include "ui/images/ImageLoader.h"
#include "ui/lists/BaseRenderableItem.h"

class CheckboxSimple;
class ISelectableUser;
class IUser;
class NeighbourModel;
class UserLevelView;

// A player's picture; one that doesn't arrive gives way to the game's own.
class ProfileImageLoader : public ImageLoader {
public:
    void OnCreate() override;

private:
    void LoadFallback();
    VIEW(ProfileImageLoader)
};

// Shows a player: picture, name and level.
class UserItemBase : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    virtual void Init(IUser* value);
    void DrawItem() override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;

    Ref<UserLevelView> levelView;
    Ref<IUser> user;

protected:
    virtual void DrawLevelView();
    SceneObject* MakePortrait(SceneObject* parent);  // the picture, with the level on its lower right corner

private:
    void OnChangePlayerAvatar() { SetIconUrl(GetIconUrl()); }
    VIEW(UserItemBase)
};

// A player as a row of a list: picture, name over a remark, and whatever its kinds add behind them.
class UserListItem : public UserItemBase {
public:
    void OnCreate() override;
    void SetDescriptionText(const std::string& text) override;
    VIEW(UserListItem)
};

// One about a neighbour, whose buttons wait while a command is on its way. In a narrow list they stand below the name.
class NeighbourRow : public UserListItem {
public:
    using UserListItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void OnRectChanged() override;

protected:
    static constexpr float buttonHeight = 88;
    static void SetWidth(Component* part, float width);
    void AddControl(Component* part, float width);
    BaseButtonSimple* AddLabelledButton(const char* name, const char* alias, Plate plate, float width = 224);
    BaseButtonSimple* AddSymbolButton(const char* name, const char* symbol, Plate plate);

    Ref<NeighbourModel> neighbour;

private:
    void AddButton(BaseButtonSimple* button, Plate plate, float width);
    std::vector<std::pair<std::string, Ref<BaseButtonSimple>>> buttons;
    std::vector<Ref<SceneObject>> controls;
    Ref<SceneObject> secondLine;
    VIEW(NeighbourRow)
};

// A tap ticks it.
class SelectableUserListItem : public UserListItem {
public:
    using UserListItem::Init;
    void OnCreate() override;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;

protected:
    void OnMouseClickHandler() override;

private:
    Ref<CheckboxSimple> selectButton;
    Ref<ISelectableUser> model;
    VIEW(SelectableUserListItem)
};
