/*
 * Declares the owner of the player's modifier models, which others reach through
 * IModifiersHandler. The list and the strategies hold counted references, while the getters hand
 * out plain pointers or a reference to the list itself. The two signals tell of a single added
 * model and of the finished first filling. IUserData is a plain pointer and must outlive the
 * handler.
 */
#pragma once
#include "engine/core/Dictionary.h"
#include "features/economy/modifiers/IModifiersHandler.h"

class IUserData;
class PerkWindowModel;

// Keeps what modifiers the server says the player has, and tells everybody whom they concern.
class ModifiersHandler : public Object, public IModifiersHandler {
public:
    explicit ModifiersHandler(IUserData* userData);
    const std::vector<Ref<ModifierModel>>& Modifiers() const override { return _modifiers; }
    Signal<ModifierModel*>& AddModifierSignal() override { return _addModifierSignal; }
    Signal<>& ModifiersInitSignal() override { return _modifiersInitSignal; }
    void Init(const Records<RawUserModifierData>& records) override;
    void Update(const Records<RawUserModifierData>& records) override;
    void OnLocationInitialized() { DispatchUpdatePerkButtonSignal(); }

    // By the id of the player's own modifier, whereas HasModifier(int) takes the id of the library
    // entry. Both are plain ints, so they are easily mixed up.
    ModifierModel* GetModifier(int instanceId) const;
    bool HasModifier(int libraryId) const override;
    bool HasModifier(const std::string& type) const override;
    BaseModifierStrategy* GetStrategy(const std::string& type) override;
    std::vector<Ref<PerkGameResource>> GetModifierResourcesByType(const std::string& type) const override;
    void ShowModifiersWindow(int id);  // brings that one into view; 0: none
    void DispatchUpdatePerkButtonSignal();

private:
    ModifierModel* CreateModifierModel(const RawUserModifierData& record);
    void UpdateModifier(const RawUserModifierData& record);
    void DeleteModifier(int id);

    IUserData* userData;
    Dictionary<std::string, Ref<BaseModifierStrategy>> _strategies;
    std::vector<Ref<ModifierModel>> _modifiers;
    Signal<ModifierModel*> _addModifierSignal;
    Signal<> _modifiersInitSignal;
    // Stays null until the window is first asked for while there are modifiers.
    Ref<PerkWindowModel> _perkWindowModel;
};
