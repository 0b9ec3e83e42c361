#include "app/IUserData.h"
#include "data/Library.h"
#include "data/Products.h"
#include "engine/Device.h"
#include "features/shop/ProductModel.h"
#include "features/shop/ProductStore.h"
#include "foundation/Ticker.h"
#include "net/Command.h"

// Whoever plays on a server of their own buys in a sample store: it asks for no money, and that server delivers.

namespace {
class SampleStore;

class SamplePurchaseCommand : public BaseCommand {
public:
    SamplePurchaseCommand(SampleStore* store, std::string productId) : BaseCommand("sample-store/purchase"), store(store), productId(std::move(productId)) {}

protected:
    void GetParams() override { payload["store_id"] = productId; }
    void HandleError(const SocketCommandError& error) override;
    void OnHandleComplete() override;

private:
    Weak<SampleStore> store;
    const std::string productId;
};

class SampleStore : public PurchasingService {
public:
    explicit SampleStore(IUserData* userData) : userData(userData) {}
    void Start(const std::vector<std::string>& productIds) override {
        Add(productIds);
        Later(initialized);
    }
    void Fetch(const std::vector<std::string>& productIds) override {
        Add(productIds);
        Later(fetched);
    }
    void Purchase(const std::string& productId) override { userData->SendCommand(New<SamplePurchaseCommand>(this, productId)); }
    const Product* Find(const std::string& productId) const override { return products.Find(productId); }

private:
    void Add(const std::vector<std::string>& productIds) {
        for (auto& id : productIds)
            if (auto* product = Library::Instance().GetProductByStoreId(id)) products[id] = {id, "$" + ProductModel::FormatPrice(product->price)};
    }
    void Later(Signal<>& signal) { Ticker::SetTimeout([self = Weak<SampleStore>(this), &signal] { if (self) signal.Invoke(); }, 0); }

    IUserData* const userData;
    Dictionary<std::string, Product> products;
};

void SamplePurchaseCommand::OnHandleComplete() { if (store) store->purchased.Invoke({productId, token}); }
void SamplePurchaseCommand::HandleError(const SocketCommandError& error) { if (store) store->purchaseFailed.Invoke({productId, error.type}); }
}

Ref<PurchasingService> PurchasingService::Create(IUserData* userData) { return Device::serverIsHere ? Ref<PurchasingService>(New<SampleStore>(userData)) : New<PurchasingService>(); }
