/*
 * Declares the views of a HUD column at the right: a panel with offer buttons, two lists of
 * temporary shortcuts and a drop-down strip. The strip's open state lives in its model, so the
 * toggle asks the model and then calls the virtual Open or Close. The panel owns its lists and
 * strip through references and takes its content from RightPanelModel, whose ratings are handed on
 * as a whole list. Both Init overloads that take a model must run before input reaches the
 * handlers that read it.
 */
#pragma once
#include "features/hud/QuestChainOfferButton.h"
#include "features/hud/panels/RightPanelModel.h"
#include "features/hud/panels/TemporaryPanelItem.h"
#include "ui/buttons/SignButtons.h"
#include "ui/controls/BasePanel.h"
#include "ui/hints/ArrowPointer.h"

class NotificationController;

// A strip of buttons that slides open and shut behind its toggle.
class BaseDropdownPanel : public UIComponent {
public:
    using UIComponent::Init;
    // Toggle dereferences this model without a check, so Init must come before the first tap.
    virtual void Init(BaseDropdownPanelModel* value) { model = value; }
    virtual void Open();
    virtual void Close();
    void OnCreate() override;

    Ref<SceneObject> listTransform;
    Ref<HudRoundButton> toggleButton;

protected:
    void DrawToggle();
    Ref<BaseDropdownPanelModel> model;

private:
    // Open and Close are virtual, so a tap on a FastAccessDropDown runs its overrides.
    void Toggle() { model->isOpen ? Close() : Open(); }
    void Slide(bool open);
    Vec2 closeSize, openSize;
    VIEW(BaseDropdownPanel)
};

// What has something to say stays in view while the strip is shut.
class FastAccessDropDown : public BaseDropdownPanel {
public:
    void Init(BaseDropdownPanelModel* value) override;
    void Open() override;
    void Close() override;
    void OnCreate() override;
    void OnEnable() override;
    float shownWidth() const;  // from the screen's edge to where the next button may stand

    Ref<HudRoundButton> _newsButton, _settingsButton;
    Ref<ToggleInvisibleModeButton> invisibleModeButton;

private:
    void OnNotifications();
    void OnInvisibleModeClick();
    void Redraw();
    void ShowHiddenButtonHelper();
    void ShowButtons(bool news, bool settings, bool invisibleMode);
    // A plain pointer of the derived type, which keeps nothing alive by itself.
    FastAccessDropDownModel* dropDown = nullptr;
    Ref<ArrowTipPointer> _buttonPointer = New<ArrowTipPointer>();
    VIEW(FastAccessDropDown)
};

// The column on the right: offers, what runs for a while, and the drop-down.
class RightPanelView : public BasePanel {
public:
    void OnCreate() override;
    void OnLateFrame() override;
    using BasePanel::Init;
    void Init(NotificationController* notifications, RightPanelModel* value);
    void Show(bool instant) override;
    void Hide(bool instant) override;
    void HideFastAccessDropDown() { fastAccessDropDown->Close(); }

    Ref<HudRoundButton> specialOffersButton;
    Ref<QuestChainOfferButton> _questChainOfferButton;
    Ref<TemporaryPanelItemsLoader> _buttonsLoader, secondColumn;
    Ref<FastAccessDropDown> fastAccessDropDown;

protected:
    // Sliding changes x alone; y is read back from the node, so the panel keeps whatever height it
    // has.
    Vec2 GetShowPosition(float value) const override { return {value, node->anchoredPosition().y}; }

private:
    void AddShortcut(TemporaryPanelItemModel* item);
    void RemoveShortcut(TemporaryPanelItemModel* item);
    void OnShortcutClick(TemporaryPanelItemModel* item) { item->OnShortcutClick(); }
    void OnSeasonChange(TemporaryPanelItemModel* season);
    void PointOutSeason();
    void AddShortcuts(const RightPanelModel::Shortcuts& items);
    // The signal carries no list, so the current one is fetched from the model here.
    void OnLocalRatingsChange() { AddShortcuts(model->localRatings()); }
    void PlaceOffers(float column);
    void PlaceShortcuts(TemporaryPanelItemsLoader* list, float column, float above);  // columns count from the edge
    void FillEdge(size_t places);

    Ref<RightPanelModel> model;
    Ref<NotificationController> notificationController;
    Ref<ArrowTipPointer> seasonPointer = New<ArrowTipPointer>();
    VIEW(RightPanelView)
};
