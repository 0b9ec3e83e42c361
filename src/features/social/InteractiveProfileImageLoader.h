#pragma once
#include <optional>
#include "features/social/UserItems.h"

class HintBaseView;

// A player's picture that can tell in a hint who that is.
class InteractiveProfileImageLoader : public ProfileImageLoader, public IHintTarget {
public:
    void OnCreate() override;
    void SetHintText(const std::optional<std::string>& title, const std::optional<std::string>& description);
    SceneObject* gameObject() const override { return node; }
    IHintView* GetHintInstance() override;
    void ShowHint() override;
    void HideHint(IHintView* hintView) override;

    bool isShowHint = true;

private:
    Ref<HintBaseView> hint;  // made when first shown, and kept
    std::string hintTitle, hintDescription;
    VIEW(InteractiveProfileImageLoader)
};
