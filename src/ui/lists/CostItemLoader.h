#pragma once
#include "ui/lists/PagedItemLoader.h"

class Row;

// The costs of something. A window names the list in its PARTS and fills it:
//     Ref<CostItemLoader> costs;
//     costs->Init();
//     costs->SetData(models);
//     costs->DrawLoader();

// What something costs.
class SimpleCostItemLoader : public BaseItemLoader {
public:
    using BaseItemLoader::Init;
    void Init(const std::string& itemType) override { BaseItemLoader::Init(itemType.empty() ? "cost-item" : itemType); }
    void InactivateItems() {
        for (auto& item : items()) DrawInactiveView(item);
    }
    virtual void DrawInactiveView(BaseRenderableItem* item);
    void BlockRefreshItems() {
        for (auto& item : items()) item->Clear();
    }  // they stay, and follow nothing any more

protected:
    void MakeParts() override;

private:
    VIEW(SimpleCostItemLoader)
};

// The same under a title: "Required:".
class CostItemLoader : public SimpleCostItemLoader {
public:
    void SetChips(float size) override { chipSize = size; }
    void Init() override;
    void Init(const std::string& itemType) override;
    void SetTitleText(const std::string& value);
    void SetTitleVisibility(bool value);
    void SetBackgroundVisibility(bool value) { background->SetActive(value); }
    void SetCostsVisibility(bool value) { SetVisible(value); }
    void DrawLoader() override;
    float ItemOffsetX() const;
    void SetItemOffsetX(float value);

    Ref<TextField> titleTF;
    Ref<Row> horizontalLayoutGroup;
    Ref<SceneObject> background;

protected:
    void MakeParts() override;

private:
    VIEW(CostItemLoader)
};

class SmallCostLoader : public SimpleItemLoader {
    VIEW(SmallCostLoader)
};

class FarmCostsLoader : public SimpleItemLoader {
public:
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override {
        SimpleItemLoader::Init(itemType);
        itemOffsetX = 18;
    }
    VIEW(FarmCostsLoader)
};
