/*
 * Decides when an object's story opens and reports what happens to it. Both public ways in, the
 * unasked showing and the review, end in OpenDialog, which needs dialog data, an object that isn't
 * over and a UI model. The three log methods pass the object's instance id to analytics.
 */
#include "world/objects/IObjectDialog.h"
#include "app/base/IUserData.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowModels.h"
#include "world/entities/ObjectModel.h"

namespace {
class ObjectDialogView : public BaseCommand {
public:
    explicit ObjectDialogView(int userObjectId)
        : BaseCommand(CommonCommandTypes::OBJECT_DIALOG_VIEW, {{"user_object_id", userObjectId}}) {}
};
}  // namespace

void IObjectDialog::LogDialogViewed() {
    Analytics().ObjectDialogViewed(dynamic_cast<ObjectModel&>(*this).instanceId());
}
void IObjectDialog::LogDialogReviewed() {
    Analytics().ObjectDialogReview(dynamic_cast<ObjectModel&>(*this).instanceId());
}
void IObjectDialog::LogDialogSkip() { Analytics().ObjectDialogSkip(dynamic_cast<ObjectModel&>(*this).instanceId()); }

void IObjectDialog::OpenDialog() {
    auto* dialog = dialogData();
    auto* object = As<ObjectModel>(ObjectOf(static_cast<IDialogModel*>(this)));
    if (!dialog || object->isOver() || !object->userData->uiModel()) return;
    object->userData->uiModel()->ShowDialog(New<DialogWindowModel>(dialog, this));
    // The flag isn't set here, so each opening sends the command again until isDialogViewed is
    // changed elsewhere. A review of a viewed story sends nothing.
    if (!isDialogViewed) object->userData->SendCommand(New<ObjectDialogView>(object->instanceId()));
}

void IObjectDialog::ShowViewDialog() {
    if (!isDialogViewed) OpenDialog();
}

void IObjectDialog::ReviewDialogs() {
    if (!dialogData()) return;
    LogDialogReviewed();
    OpenDialog();
}
