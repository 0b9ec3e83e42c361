/*
 * Declares the model of the dwelling window and the action that opens it. Both take characters to
 * point out, and the action hands them on to the model it has created.
 */
#pragma once
#include "features/production/PlanActions.h"

class DwellingModel;

class DwellingWindowModel : public UpgradableObjectWindowModel, public ICharacterSettable {
public:
    DwellingWindowModel(DwellingModel* target, IUserData* userData);
    DwellingModel* dwelling() const;
    std::vector<Ref<ObjectModel>> GetDwellings() const;  // the finished ones of the place
    // The list includes the dwelling on show, hence more than one.
    bool HasOtherDwellings() const { return GetDwellings().size() > 1; }
    bool ChangeDwellingByShiftIndex(int shift);  // false: it is the same one

    // Library ids name kinds of characters, while SetCharacterIds takes the instance ids of single
    // ones. Each call replaces the former list.
    void SetLibCharacterIds(const std::vector<int>& ids) override { charactersLibIds = ids; }
    void SetCharacterIds(const std::vector<int>& ids) override { charactersIds = ids; }
    std::vector<int> charactersLibIds, charactersIds;  // to be pointed out

    IUserData* const userData;
};

class DwellingShowWindowAction : public ShowUpgradableObjectWindowAction, public ICharacterSettable {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;
    // Lists everybody of the place; none without a house.
    static Ref<DwellingShowWindowAction> ForPopulation(IUserData* userData);
    void SetLibCharacterIds(const std::vector<int>& ids) override { windowModel().SetLibCharacterIds(ids); }
    void SetCharacterIds(const std::vector<int>& ids) override { windowModel().SetCharacterIds(ids); }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;

private:
    // The cast is unchecked: windowParameters must already hold what CreateWindowParameters makes.
    DwellingWindowModel& windowModel() const { return static_cast<DwellingWindowModel&>(*windowParameters); }
};
