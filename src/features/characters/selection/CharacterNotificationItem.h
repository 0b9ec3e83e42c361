#pragma once
#include "ui/controls/NotificationCircle.h"
#include "ui/scrollers/Scroller.h"

// A cell of a character window that can be tapped and may carry a badge.
class CharacterNotificationCell : public DrawableCell, public IPointerClick {
public:
    void SetNotificationNumber(int value);
    void OnPointerClick(PointerEvent& event) override;
    void AfterRemovedFromStage() override { Clear(); }

    Signal<CharacterNotificationCell*> onClick;
    Ref<NotificationCircle> notificationView;

protected:
    virtual void OnItemButtonClick() { onClick.Invoke(this); }
    void SetCardState(PlateState state);

private:
    VIEW(CharacterNotificationCell)
};

// Its kinds listen to their model from Init to Clear.
template<class T>
class CharacterNotificationItem : public CharacterNotificationCell, public IDrawableCellView<T>, public ISpeaker {
public:
    using CharacterNotificationCell::Init;
    void Bind(Object* value) override {
        Clear();
        Init(dynamic_cast<T*>(value));
    }
    void Init(T* value) override {
        model = value;
        SetNotificationNumber(0);
    }
    void AddSubjects(About& about) const override {
        if (model) about.Add(As<ISubject>(ObjectOf(model.get())));
    }

    Ref<T> model;
};

// A grid of such cells, of which one is chosen.
class CharacterItemGrid : public GridItemLoader {
public:
    Object* selected() const { return _selected; }
    void Select(Object* model);              // and tells so
    void SelectConcreteItem(Object* model);  // the first if it isn't there; its row comes into view
    std::vector<DrawableCell*> GetItems() const;
    void Clear();

    Signal<> changeSignal;

protected:
    void AfterDrawRow(const std::vector<Ref<DrawableCell>>& items) override;
    virtual void OnItemClick(CharacterNotificationCell* item) { Select(ModelOf(item)); }
    Object* ModelOf(const DrawableCell* item) const { return model<Object>(item->dataIndex); }

private:
    Ref<Object> _selected;
    VIEW(CharacterItemGrid)
};
