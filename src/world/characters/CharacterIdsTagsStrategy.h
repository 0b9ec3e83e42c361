#pragma once
#include "ui/lists/CategoryModel.h"
#include "world/characters/CharacterModel.h"

// The characters that a search asks for: of these kinds, with one of these tags; an empty list asks for nothing.
class CharacterIdsTagsStrategy : public Object, public ICategoryStrategy<CharacterModel> {
public:
    CharacterIdsTagsStrategy(std::vector<int> ids, std::vector<int> tags)
        : _tags(std::move(tags)), _ids(std::move(ids)) {}
    List GetItems(const List& data) const override;
    List GetConcreteItems(const List& data, const std::vector<int>&) const override { return GetItems(data); }

private:
    const std::vector<int> _tags, _ids;
};
