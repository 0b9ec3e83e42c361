#pragma once
#include <optional>
#include "features/social/UserItems.h"

// A player's picture that can tell in a hint who that is.
class InteractiveProfileImageLoader : public ProfileImageLoader, public HintOwner {
public:
    void OnCreate() override;
    void SetHintText(const std::optional<std::string>& title, const std::optional<std::string>& description);
    SceneObject* gameObject() const override { return node; }
    void ShowHint() override;

    bool isShowHint = true;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    std::string hintTitle, hintDescription;
    VIEW(InteractiveProfileImageLoader)
};
