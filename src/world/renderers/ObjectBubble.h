#pragma once
#include "engine/scene/World.h"
#include "ui/Forward.h"
#include "world/renderers/IBubbleInteractive.h"

// A sign over a map object. Its own units are pixels of the screen; its place is the tip at its foot.
class ObjectBubble : public Component, public IBubbleInteractive {
public:
    void SetRelatedEntity(IInteractiveEntity* value) { _relatedEntity = value; }
    IInteractiveEntity* relatedEntity() const override { return _relatedEntity; }
    int SortingOrder() const override { return _sortingOrder; }
    int IconsSortingOrder() const { return _sortingOrder + SortingOrderIncreaseValue; }
    bool HasMaxIcon() const { return _maxIcon->node->activeSelf(); }
    void SetActiveMaxIcon(bool active) { _maxIcon->node->SetActive(active); }
    void ChangeSortingOrder(int sortingOrder);
    virtual void UpdateBubbleSorting();

    void OnCreate() override;
    void OnFrame() override;  // it hops a little

    static constexpr int SortingOrderIncreaseValue = 1;
    static constexpr float Size = 84, Tip = 14;  // the round part, and what lies below it

protected:
    static void Fit(SpriteView* view, Sprite* sprite, Vec2 room);

    Ref<SceneObject> body;  // everything that hops
    Ref<SpriteView> _maxIcon, _bubbleBackground;
    Ref<BoxCollider> _bubbleCollider;
    int _sortingOrder = 0;

private:
    Weak<IInteractiveEntity> _relatedEntity;
    float hop = 0;
    VIEW(ObjectBubble)
};

class ObjectBubbleWithIcon : public ObjectBubble {
public:
    void SetIcon(Sprite* value) { Fit(renderer, value, {Size * 0.78f, Size * 0.78f}); }
    void UpdateBubbleSorting() override;
    void OnCreate() override;

protected:
    Ref<SpriteView> renderer;
    VIEW(ObjectBubbleWithIcon)
};

class ObjectBubbleWithIconAndText : public ObjectBubbleWithIcon {
public:
    void SetText(const std::string& text);
    void OnCreate() override;

private:
    Ref<TextField> _textField;
    VIEW(ObjectBubbleWithIconAndText)
};

// Up to six, in two rows.
class ObjectBubbleWithIcons : public ObjectBubble {
public:
    void SetIcons(const std::vector<Ref<Sprite>>& sprites);
    Task<> SetIconsUrls(std::vector<std::string> iconsUrl);  // one after the other
    Task<> LoadIcon(std::string iconUrl, int index);
    void UpdateBubbleSorting() override;
    void OnCreate() override;
    static float GetImageScale(Vec2 container, Vec2 sprite) {
        return sprite.x > sprite.y ? container.x / sprite.x : container.y / sprite.y;
    }

    static constexpr float IconPixelsPerUnit = 3.5f;

private:
    void UpdateRectTransform();
    std::vector<Ref<SpriteView>> iconsRenderers;
    Ref<SceneObject> bottomIconsGroup;
    int _loadRun = 0;  // a later list of icons ends the loading of an earlier one
    VIEW(ObjectBubbleWithIcons)
};

struct ObjectBubbleFactory {
    static ObjectBubbleWithIcon* CreateBubbleWithIcon();
    static ObjectBubbleWithIconAndText* CreateBubbleWithIconAndText();
    static ObjectBubbleWithIcons* CreateBubbleWithIcons();
};
