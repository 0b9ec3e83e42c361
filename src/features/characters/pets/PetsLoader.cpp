/*
 * Fills the grid of the pet collection. A card shows a kind of pet: in full with level, location
 * and timer if the player has one, otherwise locked and half transparent. Init subscribes the card
 * to its pet and Clear undoes that, so the two must stay paired when a card gets another entry.
 * Selection works on entries, and the loader translates between an entry and its pet for its
 * callers.
 */
#include "features/characters/pets/PetsLoader.h"
#include "app/base/IUserData.h"
#include "data/characters/Pets.h"
#include "data/locations/Locations.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetsHandler.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserLocationModel.h"

namespace {
class PetItemTimerView : public LifetimeTimerView {
public:
    void UpdateTimerText() override {
        // Without a timer the former text stays, which matters little while the card hides the
        // view for pets that don't follow.
        if (timer) timerTF->SetText(timer->GetTimeActiveFormat());  // also "00:00:00", until the server has answered
    }
    VIEW(PetItemTimerView)
};
PARTS(PetItemTimerView, LifetimeTimerView)

class PetItem : public CharacterNotificationItem<PetCollectionEntity> {
public:
    using CharacterNotificationItem::Init;
    void Init(PetCollectionEntity* entity) override {
        CharacterNotificationItem::Init(entity);
        petModel = entity->petModel;
        node->name = "pet " + std::to_string(entity->libraryId());
        // A kind without a pet has nothing to listen to; petSignals() would read through a null
        // pointer.
        if (!petModel) return;
        for (auto* signal : petSignals()) signal->Add(this, &PetItem::DrawItem);
    }

    void Clear() override {
        if (!petModel) return;
        // Has to happen while petModel is still set, because the signals are members of that pet.
        for (auto* signal : petSignals()) signal->Remove(this, &PetItem::DrawItem);
        petModel = nullptr;
    }

    void DrawItem() override {
        CharacterNotificationItem::DrawItem();
        expIcon->SetActive(petModel);
        locationIcon->SetVisible(petModel);
        supportIcon->SetActive(!petModel);
        petTimer->SetVisible(petModel && petModel->isFollower());
        icon->SetVisible(petModel);
        node->Get<PlateView>()->SetAlpha(petModel ? 1 : 0.5f);
        Redraw();
        // The view parts above are switched for both cases; the rest needs a pet.
        if (petModel) DrawPet();
    }

protected:
    std::string GetTitle() const override { return petModel ? petModel->name : ""; }
    std::string GetIconUrl() const override { return petModel ? petModel->iconUrl() : ""; }
    void LoadIcon(const std::string& url) override { icon->LoadImage(url).Forget(); }
    void Redraw() override {
        // A missing pet wins over everything: its card is Locked even if it is the active one.
        // Only an owned pet can be Chosen or at Rest.
        SetCardState(!petModel ? PlateState::Locked : active() ? PlateState::Chosen : PlateState::Rest);
    }

private:
    // Init and Clear both go through this list, so a signal added here is also removed again.
    // Needs petModel to be set.
    std::array<Signal<>*, 3> petSignals() const {
        return {&petModel->changeAppearanceSignal, &petModel->nameChangedSignal, &petModel->changeSignal};
    }

    std::string GetLocationIconUrl() const {
        auto* location = IUserData::current->locationHandler()->GetUserLocation(petModel->locationId(), true);
        if (!location) return "";
        // A picture made for pets at that location takes precedence; the location's own icon is
        // the fallback.
        return location->staticModel->petLocationImageUrl.empty() ? location->iconUrl()
                                                                  : location->staticModel->petLocationImageUrl;
    }

    void DrawPet() {
        levelTB->SetText(std::to_string(petModel->level()));
        petTimer->SetTimer(petModel->GetFollowingTimer());
        // The new picture loads without being waited for, so the old one is cleared first;
        // otherwise the card could show the previous location for a while.
        locationIcon->ClearImage();
        locationIcon->LoadImage(GetLocationIconUrl()).Forget();
        SetNotificationNumber(petModel->HasSkinsWithNotification());
    }

    Ref<TextField> levelTB;
    Ref<PetItemTimerView> petTimer;
    Ref<SceneObject> expIcon, supportIcon;
    Ref<ImageLoader> locationIcon;
    Ref<PetModel> petModel;
    VIEW(PetItem)
};
PARTS(PetItem, CharacterNotificationCell, levelTB, petTimer, expIcon, supportIcon, locationIcon)
TEMPLATE(PetItem, "Prefabs/Controls/Window/Pet/PetItem")

// A kind of pet, whoever has it.
class EmptyPetItem : public CharacterNotificationItem<PetData> {
protected:
    std::string GetIconUrl() const override { return model->iconUrl(); }
    VIEW(EmptyPetItem)
};
PARTS(EmptyPetItem, CharacterNotificationCell, icon)
TEMPLATE(EmptyPetItem, "Prefabs/Controls/Window/Pet/EmptyPetItem")
}  // namespace

// Plain pet data gets the EmptyPetItem card, while an entry of the collection gets PetItem, so the
// type of the model decides which card a list shows.
EnhancedScrollerCellView* PetData::GetItemPrefab(const std::string&) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>("Prefabs/Controls/Window/Pet/EmptyPetItem");
}

PARTS(PetsLoader, CharacterItemGrid)

void PetsLoader::Init() {
    CharacterItemGrid::Init();
    itemType = "pet-collection-item";
}

PetModel* PetsLoader::selectedPetModel() const {
    auto* entity = As<PetCollectionEntity>(selected());
    // Null means either that nothing is selected or that the selected entry has no pet.
    return entity ? entity->petModel.get() : nullptr;
}

void PetsLoader::SelectPetByModel(const PetModel* pet) {
    const auto found =
        std::ranges::find(data(), pet, [](auto& entity) { return As<PetCollectionEntity>(entity)->petModel.get(); });
    // The test of pet is needed although find has run: a null pet would match the first entry
    // without a pet and select it. With null, or a pet that isn't in the list, the selection is
    // cleared.
    SelectConcreteItem(pet && found != data().end() ? ObjectOf(found->get()) : nullptr);
}

void PetsLoader::OnItemClick(CharacterNotificationCell* item) {
    // A click on the active card or on a kind the player lacks does nothing.
    if (!item->active() && As<PetCollectionEntity>(ModelOf(item))->petModel) Select(ModelOf(item));
}
