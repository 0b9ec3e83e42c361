#include "features/hud/ObjectCards.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "ui/ButtonKinds.h"
#include "ui/ImageLoader.h"
#include "ui/UserInterfaceModel.h"
#include "features/actions/LocationActions.h"
#include "world/ObjectModel.h"
#include "world/actions/ObjectActions.h"

PARTS(ObjectCardItem, BaseRenderableItem, title, imageLoader, visitButton, openWindowButton)
TEMPLATE(ObjectCardItem, "Prefabs/Items/ObjectCardItem")

void ObjectCardItem::OnCreate() {
    BaseRenderableItem::OnCreate();
    openWindowButton->Init(Translate("ui_button_show"));
    openWindowButton->onClick().Add(this, &ObjectCardItem::OnOpenWindowClick);
    visitButton->SetLabelText(Translate("ui_hud_go_there"));
    visitButton->OnButtonClickSignal.Add(this, &ObjectCardItem::OnVisitButtonClick);
}

void ObjectCardItem::Init(ObjectModel* value, IUserData* data) {
    objectModel = value;
    userData = data;
    Init();
}
void ObjectCardItem::Init(IRenderableItem* renderedModel) {
    BaseRenderableItem::Init(renderedModel);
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
    auto action = objectModel->GetMainAction();
    if (!As<ShowWindowAction>(action.get())) return OnVisitButtonClick();
    DispatchNeedCloseSignal();
    action->Execute();
}

void ObjectCardItem::OnVisitButtonClick() {
    auto show = [object = objectModel] { object->ShowObjectOnMap(); };
    if (!objectModel->isOnActiveLocation()) return New<ShowUserLocationPopupAction>(std::vector<int>{objectModel->locationId()}, userData, show)->Execute();
    userData->uiModel()->CloseAllWindows();
    show();
}

ObjectCardModel::ObjectCardModel(ObjectModel* object) : object(object) {}
BaseRenderableItem* ObjectCardModel::Render(const std::string& itemType) { return ReRender(itemType, Templates::Create<ObjectCardItem>("Prefabs/Items/ObjectCardItem")); }
BaseRenderableItem* ObjectCardModel::ReRender(const std::string&, BaseRenderableItem* item) {
    item->Init(this);
    return item;
}
