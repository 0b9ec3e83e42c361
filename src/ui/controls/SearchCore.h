#pragma once
#include <functional>
#include "foundation/Letters.h"
#include "ui/controls/TextInput.h"

// Filters a list of models while the player types. A search of its own names its class and decides what matches:
//     class NeighbourSearch : public SearchCore<NeighbourModel> {
//         bool IsContainSearchData(...) ...
//         VIEW(NeighbourSearch)
//     };
//     PARTS(NeighbourSearch, SearchTextInput)
template<class T>
class SearchCore : public SearchTextInput {
public:
    using List = std::vector<Ref<T>>;

    void SetData(List value) { data = std::move(value); }  // again after each change of the list
    // the text that is searched
    void SearchAttribute(std::function<std::string(const T&)> value) { attribute = std::move(value); }

    void Init() override {
        SearchTextInput::Init();
        changeSignal.Add(this, &SearchCore::OnQueryChange);
    }
    void SearchByCurrentQuery() { Search(Letters::Lower(text())); }
    void SetSearchText(const std::string& value) {
        SetText(value);
        SearchByCurrentQuery();
        UpdateCancelButton();
    }
    void Clear() {
        data.reset();
        ClearInput();
    }
    void AfterRemovedFromStage() override {
        SearchTextInput::AfterRemovedFromStage();
        Clear();
    }

    Signal<const List&> findSignal;

protected:
    // The query is in small letters.
    virtual bool IsContainSearchData(T* item, const std::string& query) {
        return attribute && Letters::Lower(attribute(*item)).find(query) != std::string::npos;
    }
    void AddItem(T* item) { data->emplace_back(item); }
    void RemoveItem(int index) {
        if (data && index >= 0 && index < static_cast<int>(data->size())) data->erase(data->begin() + index);
    }

    std::optional<List> data;
    std::function<std::string(const T&)> attribute;

private:
    void OnQueryChange(const std::string&) { SearchByCurrentQuery(); }
    void Search(const std::string& query) {
        if (!data) return;
        List found = *data;
        if (!query.empty()) std::erase_if(found, [&](auto& item) { return !IsContainSearchData(item.get(), query); });
        findSignal.Invoke(found);
    }
};
