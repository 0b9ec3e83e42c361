#pragma once
#include "ui/buttons/LabelButtons.h"
#include "ui/images/ImageLoader.h"

class CharacterModel;

// The picture of a map object, a character or a pet before where it belongs, and a few words about it.
class ObjectPreview : public ContextImagePreview {
public:
    void SetObjectImage(const std::string& url);  // it shows once it has arrived
    virtual void SetDescriptionText(const std::string& text) { description->SetText(text); }
    void Clear() override;
    void OnCreate() override;

    Ref<ImageLoader> objectIcon;
    Ref<TextField> description;

private:
    void OnObjectImage() { objectIcon->SetVisible(true); }
    VIEW(ObjectPreview)
};

// Where a character lives, and where it works. Without an answer they still react, to say so.
class ShowHomeButton : public UseButtonExtraSmall {
public:
    void SetModel(CharacterModel* value);
    Ref<CharacterModel> character;

protected:
    void DisabledBaseParams() override {}

private:
    VIEW(ShowHomeButton)
};
class ShowWorkObjectButton : public ShowHomeButton {
protected:
    void EnabledParams() override { SetAlpha(1); }
    void DisabledParams() override { SetAlpha(0.3f); }

private:
    VIEW(ShowWorkObjectButton)
};
