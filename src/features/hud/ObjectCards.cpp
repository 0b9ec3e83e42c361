/*
 * Shows an object as a card with a button that opens its window and one that leads to it on the
 * map. The card takes its object directly or from an ObjectCardModel, and both ways end in the
 * same Init. If the object's main action opens no window, the first button acts like the second.
 */
#include "features/hud/ObjectCards.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/UserInterfaceModel.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/buttons/LabelButtons.h"
#include "ui/images/ImageLoader.h"
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectModel.h"

PARTS(ObjectCardItem, BaseRenderableItem, title, imageLoader, visitButton, openWindowButton)
TEMPLATE(ObjectCardItem, "Prefabs/Items/ObjectCardItem")

void ObjectCardItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    openWindowButton->Init(Translate("ui_button_show"));
    openWindowButton->onClick().Add(this, &ObjectCardItem::OnOpenWindowClick);
    visitButton->SetSymbol("📍");
    visitButton->OnButtonClickSignal.Add(this, &ObjectCardItem::OnVisitButtonClick);
}

void ObjectCardItem::Init(ObjectModel* value, IUserData* data) {
    objectModel = value;
    userData = data;
    Init();
}
void ObjectCardItem::Init(IRenderableItem* renderedModel) {
    BaseRenderableItem::Init(renderedModel);
    // The model has to be an ObjectCardModel, as the result of the cast is used unchecked.
    ObjectModel* object = As<ObjectCardModel>(renderedModel)->object;
    Init(object, object->userData);
}

std::string ObjectCardItem::GetTitle() const { return objectModel->GetName(); }
std::string ObjectCardItem::GetIconUrl() const { return objectModel->iconUrl(); }
void ObjectCardItem::DrawItem() {
    BaseRenderableItem::DrawItem();
    UpdateShowWindowButtonState();
}
void ObjectCardItem::UpdateShowWindowButtonState() { openWindowButton->SetEnable(!objectModel->isUnderConstruction()); }

void ObjectCardItem::OnOpenWindowClick() {
    // The Ref holds the action while the close signal runs, so it can still be executed
    // afterwards.
    Ref<IEntityAction> action = objectModel->GetMainAction();
    if (!As<ShowWindowAction>(action)) {
        OnVisitButtonClick();
        return;
    }
    DispatchNeedCloseSignal();
    action->Execute();
}

void ObjectCardItem::OnVisitButtonClick() {
    // An object on another location can't be shown on the current map, so its location popup is
    // offered and the open windows stay.
    if (!objectModel->isOnActiveLocation()) return objectModel->ShowUserLocationPopup();
    userData->uiModel()->CloseAllWindows();
    objectModel->ShowObjectOnMap();
}

ObjectCardModel::ObjectCardModel(ObjectModel* object) : object(object) {}
