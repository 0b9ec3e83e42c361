#pragma once
#include "ui/hints/Hints.h"

// A hint with one more line: a small picture and a remark.
class HintExtraInfo : public HintBaseView {
public:
    void ChangeExtraInfoContainerVisibility(bool value) { extraInfoContainer->SetActive(value); }
    void SetIcon(Sprite* sprite) { icon->SetSprite(sprite); }
    void SetIconLabel(const std::string& text) { SetWrapped(customDecorText, text); }
    void OnCreate() override;

    Ref<SceneObject> extraInfoContainer;
    Ref<Picture> icon;
    Ref<TextField> customDecorText;

private:
    VIEW(HintExtraInfo)
};
