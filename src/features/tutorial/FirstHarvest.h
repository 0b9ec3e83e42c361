#pragma once
#include <vector>
#include "engine/Object.h"

class IUserData;
class ObjectModel;

// The hand leads a new player to the first ripe field. Once something has been harvested it never comes again.
class FirstHarvest : public Object {
public:
    static constexpr auto TutorialKey = "first_harvest";
    explicit FirstHarvest(IUserData* userData) : userData(userData) {}
    ~FirstHarvest() override;
    void OnLocationInitialized();

private:
    void Point();
    void OnFieldChange();

    IUserData* const userData;
    std::vector<Weak<ObjectModel>> ripeFields;
};
