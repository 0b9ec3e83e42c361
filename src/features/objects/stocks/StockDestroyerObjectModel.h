#pragma once
#include "data/objects/Stocks.h"
#include "world/entities/ObjectModel.h"

class StockModel;

// When its countdown ends it blasts the stocks around it, and then asks the server to clear them. Without start costs
// it lights itself.
class StockDestroyerObjectModel : public ObjectModel {
public:
    using Stocks = std::vector<Ref<StockModel>>;

    using ObjectModel::ObjectModel;
    ~StockDestroyerObjectModel() override;

    const StockDestroyerAttributes& destroyerAttributes() const {
        return staticModel->AttributesAs<StockDestroyerAttributes>();
    }
    Stocks GetStocksInReach() const;  // of which other blasts leave something
    bool CanPlaceOverEntities() const override { return true; }
    bool CanPlaceOnQuestActionArea() const override { return true; }
    bool movable() const override { return false; }
    bool removable() const override { return false; }

    Ref<IEntityAction> GetMainAction() override;
    void OnViewInit() override;
    void OnTrigger() override;

protected:
    void InitializeActive() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    GraphicStateData* GetConstructedState() override;
    bool internalRemovable() const override { return false; }

private:
    void LightWhenSeen();
    void Blast(ObjectModel* object);
    void OnBlastEnd();
    void Activate();

    Ref<TimerBehavior> timerBehavior;
    Stocks destroyedStocks;
    int blastsLeft = 0;  // animations that still play
    bool isTriggerOnInitView = false;
};
