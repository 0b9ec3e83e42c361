#include "app/Translator.h"
#include "data/RandomSets.h"
#include "data/Resources.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/BaseRenderableItem.h"
#include "ui/Hints.h"

namespace {
// What may come, too: a resource, which a tap explains.
class UseRandomRewardItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        auto* choice = As<RandomSetChoice>(renderedModel);
        randomResource = choice ? choice->resource : As<AbstractResourceData>(renderedModel);
        if (!randomResource) throw std::invalid_argument("BaseAbstractResourceItem. Data must be not null");
        BaseRenderableItem::Init(renderedModel);
        SetHitAreaEnabled(true);
    }
    void OnCreate() override {
        BecomeChip();
        BaseRenderableItem::OnCreate();
    }
    std::string GetTitle() const override { return randomResource->name; }
    std::string GetIconUrl() const override { return randomResource->iconUrl; }

protected:
    void InitHint() override { hintBase->Init(randomResource->name, Translate(randomResource->descriptionAlias)); }
    void OnMouseClickHandler() override {
        BaseRenderableItem::OnMouseClickHandler();
        ShowHint();
    }

private:
    Ref<AbstractResourceData> randomResource;
    VIEW(UseRandomRewardItem)
};
PARTS(UseRandomRewardItem, BaseRenderableItem)
TEMPLATE(UseRandomRewardItem, "Prefabs/Items/UseRandomRewardItem")
TEMPLATE(UseRandomRewardItem, "Prefabs/Items/WareSocialHintRewardItem")
}
