#pragma once
#include "features/quests/QuestModel.h"
#include "foundation/PrefabUtil.h"
#include "ui/scrollers/Scroller.h"

// A quest in a recycling list; the quest names its cell's template.
class QuestCellModel : public Object, public IRenderableEnhancedModel {
public:
    explicit QuestCellModel(QuestModel* quest) : quest(quest) {}

    template<class Q>
    static std::vector<Ref<QuestCellModel>> Of(const std::vector<Ref<Q>>& quests) {
        std::vector<Ref<QuestCellModel>> models;
        for (auto& quest : quests) models.push_back(New<QuestCellModel>(quest.get()));
        return models;
    }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override {
        return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(quest->GetItemPrefab(itemType));
    }

    const Ref<QuestModel> quest;
};

// Follows its quest from the moment it gets it until it scrolls away or its window closes.
template<class Q>
class QuestCell : public DrawableCellView<Q> {
public:
    using DrawableCellView<Q>::Init;
    void Bind(Object* value) override { Init(As<Q>(As<QuestCellModel>(value)->quest)); }
    void Init(Q* quest) override {
        this->Clear();
        this->model = quest;
        this->Hear(quest->changeStateSignal, &QuestCell::OnQuestChange);
    }
    void AfterRemovedFromStage() override { this->Clear(); }

protected:
    virtual void QuestChangeHandler() = 0;
    void ShowDone(bool done) {
        this->node->template Need<PlateView>()->SetState(done ? PlateState::Done : PlateState::Rest);
    }

private:
    void OnQuestChange() { QuestChangeHandler(); }
};
