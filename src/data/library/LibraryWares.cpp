/*
 * Builds the economy side of the library, namely wares, research, products and VIP levels, from
 * the raw document, and looks records up by id, tag, store id or class. Wares and products go
 * through factories that choose the concrete class from the record, while the rest are constructed
 * directly. Products live in a dictionary keyed by id and the others in vectors in load order. The
 * Update methods fill in translated names and so must follow the Init methods.
 */
#include "app/base/Translator.h"
#include "data/economy/Researches.h"
#include "data/economy/Wares.h"
#include "data/library/AddNew.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/offers/Products.h"
#include "data/offers/VipLevels.h"
#include "data/raw/VipLevels.h"
#include "data/raw/Wares.h"
#include "engine/core/Failure.h"
#include "foundation/Logger.h"

void Library::InitWares(RawLibrary& raw) {
    wares.clear();
    // Wares are mandatory, so a missing section stops the build here instead of leaving an empty
    // list. The old wares have been cleared by then.
    if (!raw.wares) throw DataError("Can't init wares with null data.");
    MakeEach(*raw.wares, " [library] create ware {0} error {1}", [this](auto& record) {
        // Disabled wares are dropped at load, so the tag search and the name update do not meet
        // them.
        if (record.enabled == 0) return;
        auto ware = WareFactory::GetAbstractWare(record);
        ware->iconUrl = GetFileUrl(record.file_id);
        // A ware without an icon is reported but still added, so code that shows wares has to cope
        // with an empty iconUrl.
        if (ware->iconUrl.empty())
            Logger::LogError("[library] ware " + std::to_string(ware->id) + " images is not configured");
        wares.push_back(ware);
    });
}

void Library::InitResearch(RawLibrary& raw) {
    researchsData.clear();
    MakeEach(Need(raw.research, "research"), "[library] create research {0} error. {1}",
             [this](auto& record) { researchsData.push_back(New<ResearchData>(record)); });
}

void Library::InitResearchGroups(RawLibrary& raw) {
    researchGroups.clear();
    if (!raw.research_group) return;
    MakeEach(*raw.research_group, "[library] create research group {0} error. {1}",
             [this](auto& record) { researchGroups.push_back(New<ResearchGroupData>(record)); });
}

void Library::InitProducts(RawLibrary& raw) {
    products.clear();
    if (!raw.products) return;
    // Sorts the raw section itself, so that products are created in item_index order; whoever
    // reads raw.products afterwards sees the new order. Equal indexes keep their document order.
    std::ranges::stable_sort(*raw.products, {}, &RawProduct::item_index);
    MakeEach(*raw.products, "[library] create product:{0} error. {1}", [this](auto& record) {
        // Inactive products are left out, so looking up their id gives null. If two active records
        // share an id, the one with the higher item_index replaces the other.
        if (record.active != 0) products[record.id] = ProductFactory::CreateProductFromData(record);
    });
}

void Library::InitVipLevels(RawLibrary& raw) {
    vipLevels.clear();
    if (!raw.vip_levels) return;
    MakeEach(*raw.vip_levels, "[library] create vip level {0} error. {1}",
             [this](auto& record) { vipLevels.push_back(New<VipLevelData>(record)); });
}

std::vector<AbstractWareData*> Library::GetWaresByTags(const Tags& tags) const {
    std::vector<AbstractWareData*> found;
    for (auto& ware : wares)
        if (ware->ContainsTag(tags)) found.push_back(ware);
    return found;
}

AbstractProductData* Library::GetProduct(int id) const {
    // Find gives a pointer to the stored Ref, or null for an unknown id, so it must be tested
    // before the Ref is opened.
    auto* product = products.Find(id);
    return product ? product->get() : nullptr;
}

AbstractProductData* Library::GetProductByStoreId(const std::string& storeId) const {
    for (auto& [id, product] : products)
        if (product->googleStoreId == storeId) return product;
    // A miss is logged as an error, which makes this a lookup for ids that are expected to exist,
    // not a way to probe for one.
    Logger::LogError("[library] product with store id:" + storeId + " not found");
    return nullptr;
}

// The first product of a class that fits.
template<class T, class F>
static T* FindProduct(const Dictionary<int, Ref<AbstractProductData>>& products, F fits) {
    // The class test comes first, so `fits` can read fields of T without checking. Products of
    // other classes are skipped, and null means that none matched.
    for (auto& [id, product] : products)
        if (auto* found = As<T>(product); found && fits(*found)) return found;
    return nullptr;
}

SeasonPremiumPassProductData* Library::GetSeasonPremiumPassProductData(int seasonId) const {
    return FindProduct<SeasonPremiumPassProductData>(products,
                                                     [&](auto& product) { return product.seasonId == seasonId; });
}
QuestWaveSetProductData* Library::GetQuestWaveSetPremiumPassProductData(int resourceId) const {
    // Only the first cost counts: a product that costs resources 5 and 9, in that order, is found
    // by 5 and not by 9. The empty check must stay in front, because costs[0] does not exist for a
    // product without costs.
    return FindProduct<QuestWaveSetProductData>(
        products, [&](auto& product) { return !product.costs.empty() && product.costs[0].resourceId == resourceId; });
}
QuestChainOfferProductData* Library::GetQuestChainOfferProductData(int resourceId) const {
    // Same rule as for quest wave sets: the first cost identifies the offer, and offers without
    // costs are passed over.
    return FindProduct<QuestChainOfferProductData>(
        products, [&](auto& product) { return !product.costs.empty() && product.costs[0].resourceId == resourceId; });
}

ResearchData* Library::GetResearchData(int id) const {
    auto research = std::ranges::find_if(researchsData, [&](auto& research) { return research->id == id; });
    return research == researchsData.end() ? nullptr : research->get();
}

void Library::UpdateWareNames() {
    for (auto& ware : wares) ware->name = Translate(ware->alias);
}

void Library::UpdateProductNames() {
    for (auto& [id, product] : products) product->name = Translate(product->alias);
}

void Library::UpdateResearchNames() {
    // Research and its groups keep the translated text in `title`, not in `name` as wares and
    // products do.
    for (auto& research : researchsData) research->title = Translate(research->alias);
    for (auto& group : researchGroups) group->title = Translate(group->alias);
}
