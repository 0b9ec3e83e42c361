#pragma once
#include "ui/UIComponent.h"

class CostModel;
class IRenderableIcon;
class PortraitIconLoader;
class RandomSetChoice;
class SmallCostLoader;

// What the lines of a hint show.

// A picture, an amount and a name.
class ResourceHintItem : public UIComponent {
public:
    void SetAmountText(const std::string& text);
    void SetResourceName(const std::string& text);
    void SetResultProperties(const std::string& value, const std::string& label, const std::string& description,
                             const std::string& iconUrl);
    void SetProgressProperties(int numerator, int denominator, const std::string& label, const std::string& description,
                               const std::string& iconUrl);
    void SetTimerProperties(const std::string& label, const std::string& description, const std::string& iconUrl);
    void SetAmountTextActive(bool value);
    void UploadIcon(const std::string& url);
    void OnCreate() override;

    Ref<ImageLoader> icon;
    Ref<TextField> amountTB, resourceNameTB;

private:
    void PlaceAmount(bool onPicture);
    VIEW(ResourceHintItem)
};

// Rewards in a grid, each as its own small item.
class RewardHintItem : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& itemType);
    void SetColumnCount(int value);
    void SetRowsCount(int value);
    void SetData(const std::vector<Ref<CostModel>>& costs);
    void OnCreate() override;

    Ref<SmallCostLoader> rewards;

private:
    VIEW(RewardHintItem)
};

// What may come, too.
class UseRandomHintItem : public UIComponent {
public:
    void SetLabelText(const std::string& text);
    void SetRandomChoices(const std::vector<Ref<RandomSetChoice>>& choices);
    void SetUseRandoms(const std::vector<Ref<IRenderableIcon>>& icons);
    void OnCreate() override;

    Ref<TextField> labelTB;
    Ref<PortraitIconLoader> iconsLoader;

private:
    VIEW(UseRandomHintItem)
};

// What a queue holds, under its caption.
class QueueFactoryResultLoader : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::string& labelAlias);
    void DrawResults(const std::string& value, const std::string& iconUrl);  // in place of what it shows
    void Clear();
    void OnCreate() override;

    Ref<TextField> labelTB;
    Ref<SceneObject> itemContainer;

private:
    VIEW(QueueFactoryResultLoader)
};

// A perk: its name, and what it does.
class ModifierHintItem : public UIComponent {
public:
    void DrawItem(const std::string& title, const std::string& description);
    void OnCreate() override;

    Ref<TextField> titleTF, descriptionTF;

private:
    VIEW(ModifierHintItem)
};
