/*
 * Declares the window models that several features share, and the interfaces through which a
 * feature supplies their content. A feature implements IConfirmData or IInfoWindowData, wraps it
 * in a model and opens that; the window asks the model, which passes the question on to the
 * feature's object. The type string given at construction, or taken from the info data, selects
 * the view. Hooks that depend on a subclass run after construction or when the window closes.
 */
#pragma once
#include <vector>
#include "engine/core/Dictionary.h"
#include "ui/windows/WindowBaseModel.h"

class ConditionQuestChooseOptionModel;
class CostModel;
class DialogWindowLayout;
class IDialogModel;
class IRenderableItem;
class IUserData;
class PlayerPreferences;
class Texture;
struct DialogData;
struct RawInteractionConfigData;

// The window models that several features share.

class AbstractRewardWindowModel : public WindowBaseModel {
public:
    using WindowBaseModel::WindowBaseModel;
    virtual std::string GetActionButtonLabel() const { return ""; }
    // None by default, for a window without rewards.
    virtual std::vector<Ref<IRenderableItem>> GetResources() const { return {}; }
    virtual void AfterRemovedFromStage() {}

    std::string locationImage, actionButtonLabel, message;

protected:
    // Asked for here and not in the constructor, where the call would not reach a subclass and the
    // label would always be empty. It is read once; a later change in GetActionButtonLabel does
    // not show in the field. An override of AfterNew has to keep this step.
    void AfterNew() override { actionButtonLabel = GetActionButtonLabel(); }
};

// A question and what follows from its answers.
class IConfirmData {
public:
    virtual std::string descriptionText() const = 0;
    // The default labels are the translated general words for confirm and cancel; override them
    // for a more telling button.
    virtual std::string confirmButtonDescription() const;
    virtual std::string cancelButtonDescription() const;
    virtual void ConfirmAction() = 0;
    // Does nothing by default, so data with nothing to undo can leave it out. It can also be
    // called after a yes, when the subject was over by then.
    virtual void CancelAction() {}
};

// It answers with what it would take now: the question asks again as long as it stands open.
class IConfirmPurchase : public IConfirmData {
public:
    // Independent of the player's own setting, which confirmWindowRequired of the window model
    // reports.
    virtual bool confirmationRequired() const { return false; }  // also about a small price
    virtual std::vector<std::string> iconUrls() const = 0;
    virtual int confirmAmount() const = 0;
    virtual std::vector<Ref<CostModel>> confirmCosts() const;  // none: just so much premium currency
};

// Puts an IConfirmData before the player. The texts are fetched from it at each call and not
// stored, so they follow its current state.
class ConfirmWindowBaseModel : public WindowBaseModel {
public:
    explicit ConfirmWindowBaseModel(IConfirmData* data, std::string type = "confirm");
    virtual std::string descriptionText() const { return model->descriptionText(); }
    std::string confirmButtonDescription() const { return model->confirmButtonDescription(); }
    std::string cancelButtonDescription() const { return model->cancelButtonDescription(); }
    // Cancels instead if the subject of the window is over by the time the player answers.
    void ConfirmAction();
    void CancelAction() { model->CancelAction(); }

    Ref<IConfirmData> model;
};

// Counts from 1, so SPEND_PREMIUM is 2 and SELL is 3; no member has the value 0.
enum class ConfirmPurchaseType { SPEND = 1, SPEND_PREMIUM, SELL };

// A confirmation about items or a price. Icons and amount are asked of the target at each call,
// while confirmItems and the purchase type are those given at construction.
class ConfirmItemOperationWindowBaseModel : public ConfirmWindowBaseModel {
public:
    ConfirmItemOperationWindowBaseModel(PlayerPreferences* userPreference, IConfirmPurchase* target,
                                        std::vector<Ref<CostModel>> items, ConfirmPurchaseType purchaseType,
                                        std::string type);
    // The target's own demand for a question, not the player's setting.
    bool modelConfirmWindowRequired() const { return confirmTarget->confirmationRequired(); }
    std::vector<std::string> iconUrls() const { return confirmTarget->iconUrls(); }
    int confirmAmount() const { return confirmTarget->confirmAmount(); }
    bool confirmWindowRequired() const;  // the player's choice, to be asked again
    void SetConfirmWindowRequired(bool value);

    std::vector<Ref<CostModel>> confirmItems;
    ConfirmPurchaseType confirmPurchaseType;
    // May be null: the question is then always required and the setting cannot be changed.
    Ref<PlayerPreferences> userPreference;
    // The same object as model in the base class, kept under its wider interface so that price and
    // icons can be reached without a cast.
    Ref<IConfirmPurchase> confirmTarget;
};

// Fixes only the window type; the purchase type is still the caller's choice.
class ConfirmSellWindowModel : public ConfirmItemOperationWindowBaseModel {
public:
    ConfirmSellWindowModel(PlayerPreferences* userPreference, IConfirmPurchase* target,
                           std::vector<Ref<CostModel>> items, ConfirmPurchaseType purchaseType)
        : ConfirmItemOperationWindowBaseModel(userPreference, target, std::move(items), purchaseType, "confirm_sell") {}
};

// What an info window tells.
class IInfoWindowData {
public:
    virtual std::string headerAlias() const = 0;
    virtual std::string messageAlias() const = 0;
    virtual int imageFileId() const { return 0; }  // below 1: its type's own background
    // InfoWindowModel::SetData takes this as the model's type, so it decides which view opens.
    virtual std::string windowType() const { return "info"; }
    // Placeholder names in the message, each with the text to put in its place; empty when there
    // are none.
    virtual Dictionary<std::string, std::string> messageReplaceParams() const { return {}; }
};

class InfoWindowDataBase : public Object, public IInfoWindowData {
public:
    explicit InfoWindowDataBase(const RawInteractionConfigData& raw);
    std::string headerAlias() const override { return _headerAlias; }
    std::string messageAlias() const override { return _messageAlias; }
    int imageFileId() const override { return _imageFileId; }
    std::string windowType() const override { return _windowType; }

private:
    std::string _headerAlias, _messageAlias, _windowType;
    int _imageFileId;
};

// Tells of a character's changed status. The header is fixed, and the name goes into the message
// as a parameter: for "Ann" the result is the single pair "character_name" and "Ann".
class CharacterStatusWindowData : public Object, public IInfoWindowData {
public:
    CharacterStatusWindowData(std::string characterName, int miniatureFileId)
        : _characterName(std::move(characterName)), _miniatureFileId(miniatureFileId) {}
    std::string headerAlias() const override { return "ui_header_change_character_status"; }
    std::string messageAlias() const override { return message; }
    int imageFileId() const override { return _miniatureFileId; }
    std::string windowType() const override { return "character_status_info"; }
    Dictionary<std::string, std::string> messageReplaceParams() const override {
        return {{"character_name", _characterName}};
    }

    // Starts empty and is not a constructor argument, so set it before the window reads
    // messageAlias.
    std::string message;  // an alias

private:
    std::string _characterName;
    int _miniatureFileId;
};

class SurveyNotSignedInWindowData : public Object, public IInfoWindowData {
public:
    SurveyNotSignedInWindowData(std::string messageAlias, IUserData* userData)
        : UserData(userData), _messageAlias(std::move(messageAlias)) {}
    std::string headerAlias() const override { return "ui_window_header_confirm"; }
    std::string messageAlias() const override { return _messageAlias; }
    std::string windowType() const override { return "survey_info"; }

    // A plain pointer that keeps nothing alive: the user data must outlive this object.
    IUserData* UserData;

private:
    std::string _messageAlias;
};

// Shows whatever an IInfoWindowData describes, taking its header and window type from it.
class InfoWindowModel : public WindowBaseModel {
public:
    // The data may follow later through SetData; until then data() is null.
    explicit InfoWindowModel(IInfoWindowData* data = nullptr);
    IInfoWindowData* data() const { return _data; }
    // The value must not be null, as it is read at once. No updateViewSignal is raised, so an open
    // window is not told of the change.
    void SetData(IInfoWindowData* value);

private:
    Ref<IInfoWindowData> _data;
};

class FramelessWindowModel : public WindowBaseModel {
public:
    explicit FramelessWindowModel(std::string type);
    // The constructor does not call this, so whoever builds the model has to, before the
    // configuration of its type is needed.
    void InitConfig();

protected:
    // Override it to register another configuration; InitConfig calls it only when the library has
    // none for the type.
    virtual void AddWindowConfig();
};

class IDialogCloseWatcher {
public:
    // Comes after closeSignal, when the model no longer counts as open.
    virtual void OnDialogWindowClose() = 0;
};

class DialogWindowModel : public WindowBaseModel {
public:
    DialogWindowModel(const DialogData* data, IDialogModel* dialogModel, IDialogCloseWatcher* closeWatcher = nullptr);
    DialogWindowLayout* GetLayout();  // one for as long as it lives
    void LogView();
    void LogReviewed();
    void LogSkip();

    const DialogData* dialogData;  // the library keeps it
    Ref<IDialogModel> dialogModel;
    Ref<IDialogCloseWatcher> closeWatcher;

protected:
    virtual DialogWindowLayout* CreateLayout();
    // OnWindowClose calls this last. A subclass that overrides it must call this version too, or
    // the watcher is never told.
    void AfterWindowClosed() override {
        if (closeWatcher) closeWatcher->OnDialogWindowClose();
    }

private:
    Ref<DialogWindowLayout> layout;
};

// A dialog in which the player answers.
class OptionDialogWindowModel : public DialogWindowModel {
public:
    OptionDialogWindowModel(const DialogData* data, IDialogModel* dialogModel,
                            ConditionQuestChooseOptionModel* condition);

    Ref<ConditionQuestChooseOptionModel> condition;

protected:
    // Lets the answering dialog have a layout of its own while the rest of the dialog model stays
    // the same.
    DialogWindowLayout* CreateLayout() override;
};

// Announces something that is not there yet. WindowLayerHandler also shows it in place of a window
// type without a view, and then passes its closeSignal on to the model it replaces.
class ComingSoonWindowModel : public WindowBaseModel {
public:
    ComingSoonWindowModel();  // as the game's configuration has it
    ComingSoonWindowModel(std::string message, std::string imageUrl);

    std::string message, imageUrl;
};

// Their windows are not there yet: "Coming soon" opens in their place.
class ScreenShotWindowModel : public WindowBaseModel {
public:
    explicit ScreenShotWindowModel(Texture* picture);
};
class SendCommandWindowModel : public WindowBaseModel {
public:
    SendCommandWindowModel();
};

// Cannot be closed by itself or by a window below, since it clears both flags;
// HandleRefreshButtonClick is its only action.
class DisconnectWindowModel : public WindowBaseModel {
public:
    DisconnectWindowModel();
    void HandleRefreshButtonClick();
};
