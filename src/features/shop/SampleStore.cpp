/*
 * Answers the calls of PurchasingService from the product library. Start and Fetch fill the price
 * table and report a moment later; Purchase opens a page with a filling bar. A full bar sends a
 * command to the server, whose answer becomes purchased or purchaseFailed, while a cancelled page
 * leads to purchaseFailed without any command.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "features/shop/ProductModel.h"
#include "features/shop/ProductStore.h"
#include "foundation/Ticker.h"
#include "net/Command.h"
#include "ui/About.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"

// Whoever plays on a server of their own buys in a sample store: it asks for no money, and that server delivers.

namespace {
// The store's own page over the game. The purchase goes through unless it is cancelled in time.
class SampleStoreSheet : public UIComponent {
public:
    // How long the bar takes to fill, and so the time the player has to cancel.
    static constexpr float length = 2;

    void ShowProduct(const std::string& name, const std::string& price) {
        about.Inherit();
        caption->SetText(Translate("ui_sample_store"));
        productText->SetText(name + " · " + price);
        cancelButton->SetLabelText(Translate("ui_button_cancel"));
        cancelButton->OnButtonClickSignal.Add(this, &SampleStoreSheet::Cancel);
        // The share becomes the bar's right anchor, so at 0.5 it is half full. Reaching the end
        // counts as paying.
        Tween::Run(length, {}, [this](float share) { filling->SetAnchors({0, 0}, {share, 1}); })
            ->SetTarget(this)
            ->OnComplete([this] { ended.Invoke(true); });
    }

    void OnFrame() override {
        // When what the page was opened for has ended, this counts as the player's own cancelling.
        if (about.isOver()) Cancel();  // an offer, say
    }

    Signal<bool> ended;  // whether it is paid

private:
    void Cancel() { ended.Invoke(false); }

    Ref<TextField> caption, productText;
    Ref<SceneObject> filling;
    Ref<ButtonSimpleWithLabel> cancelButton;
    About about;
    VIEW(SampleStoreSheet)
};
PARTS(SampleStoreSheet, UIComponent, caption, productText, filling, cancelButton)
TEMPLATE(SampleStoreSheet, "Prefabs/View/SampleStoreSheet")

class SamplePurchaseCommand : public BaseCommand {
public:
    SamplePurchaseCommand(PurchasingService* store, std::string productId)
        : BaseCommand("sample-store/purchase", {{"store_id", productId}}),
          store(store),
          productId(std::move(productId)) {}

protected:
    void HandleError(const SocketCommandError& error) override {
        // The store is held weakly, so an answer that comes after it is gone is dropped. The
        // server's error type is passed on as the reason.
        if (store) store->purchaseFailed.Invoke({productId, error.type});
    }
    void OnHandleComplete() override {
        if (store) store->purchased.Invoke({productId, token});
    }

private:
    Weak<PurchasingService> store;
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
    // The product must have gone through Start or Fetch before, as its price is read from the
    // table they fill.
    void Purchase(const std::string& productId) override {
        SceneObject* screen = SceneObject::Make("store");
        screen->Add<Canvas>()->overlay = true;
        screen->Add<CanvasFit>()->Apply();
        auto* sheet = Templates::Create<SampleStoreSheet>("Prefabs/View/SampleStoreSheet", screen);
        const std::string name = Translate(Library::Instance().GetProductByStoreId(productId)->alias);
        sheet->ShowProduct(name, Find(productId)->price);
        sheet->ended.Add(
            this,
            [this, screen, productId](bool paid) {
                // The page goes first in both cases, so it no longer covers the game while the
                // server is answering.
                screen->Destroy();
                if (paid) userData->SendCommand(New<SamplePurchaseCommand>(this, productId));
                else purchaseFailed.Invoke({productId, UserCancelled});
            },
            0, true);
    }
    const Product* Find(const std::string& productId) const override { return products.Find(productId); }

private:
    // Ids that the library doesn't know are left out, so Find has no entry for them. An id that
    // comes again just has its entry replaced.
    void Add(const std::vector<std::string>& productIds) {
        for (auto& id : productIds)
            if (auto* product = Library::Instance().GetProductByStoreId(id))
                products[id] = {id, ProductModel::FormatUsd(product->price)};
    }
    // Puts the signal off until the current call has returned, so the caller isn't answered in the
    // middle of Start or Fetch. The signal is captured by reference and has to live as long as the
    // store, as its own members do.
    void Later(Signal<>& signal) {
        Ticker::SetTimeout(this, [&signal] { signal.Invoke(); }, 0);
    }

    IUserData* const userData;
    Dictionary<std::string, Product> products;
};
}  // namespace

// The choice is made once, when the service is created; a later change of serverIsHere doesn't
// affect a service already handed out.
Ref<PurchasingService> PurchasingService::Create(IUserData* userData) {
    if (Device::serverIsHere) return New<SampleStore>(userData);
    return New<PurchasingService>();
}
