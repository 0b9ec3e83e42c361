#pragma once
#include "engine/core/Signal.h"
#include "ui/scrollers/Scroller.h"

class IUserData;
class PetData;
class PetHouseModel;
class PetHouseWindowModel;
class PetModel;
class WindowBaseModel;

struct PetSorting {
    static constexpr auto ALPHABET = "alphabet", LEVEL = "level", LOCATION = "location";
};

// A kind of pet, and the player's own of that kind.
class PetCollectionEntity : public Object, public IRenderableEnhancedModel {
public:
    explicit PetCollectionEntity(PetData* petData);
    ~PetCollectionEntity() override;
    int libraryId() const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    const Ref<PetData> petData;
    Ref<PetModel> petModel;  // none: the player hasn't got it
};

class IPetsHandler {
public:
    virtual void Update(PetModel* petModel) = 0;  // it has come
    virtual void Remove(PetModel* petModel) = 0;
    virtual Ref<WindowBaseModel> GetPetWindowModel(PetHouseModel* house) = 0;
};

// A neighbour's pets are only there to be seen.
class VisitPetsHandler : public Object, public IPetsHandler {
public:
    void Update(PetModel*) override {}
    void Remove(PetModel*) override {}
    Ref<WindowBaseModel> GetPetWindowModel(PetHouseModel*) override { return {}; }
};

// All kinds of pets that have a house, with those that the player has.
// Where it wants a house, none or an empty one means that of the first pet.
class PetsHandler : public Object, public IPetsHandler {
public:
    using Entities = std::vector<Ref<PetCollectionEntity>>;
    explicit PetsHandler(IUserData* userData);
    void Init();

    bool hasPetModels() const;
    const Entities& GetPetModels(const std::string& sortParams = PetSorting::ALPHABET);  // the player's own first
    void Update(PetModel* petModel) override;
    void Remove(PetModel* petModel) override;
    void UpdatePetPanelView();

    Ref<WindowBaseModel> GetPetWindowModel(PetHouseModel* house) override;  // none while there is no pet
    void ShowPetsWindow(PetHouseModel* house);
    void ShowPetsWindowWithActionButtonHelper(PetHouseModel* house, bool isModal, bool showActionButtonHelper);
    void ShowPetsWindowWithPetLevelHelper(PetHouseModel* house, PetModel* petModel, bool isModal);

    Signal<> removePetSingal;

private:
    PetCollectionEntity* FindEntity(int libraryId) const;
    Ref<PetHouseWindowModel> CreateWindowModel(PetHouseModel* house);
    void TellPanel();

    IUserData* const userData;
    Entities petModels;
};
