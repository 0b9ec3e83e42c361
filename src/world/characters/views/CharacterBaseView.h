#pragma once
#include "world/renderers/LocationEntityView.h"

class CharacterModelBase;

// The view of a character; it turns with its model.
class CharacterBaseView : public LocationEntityView {
public:
    CharacterModelBase* characterModelBase() const;
    void RenderState(bool forceRender) override;

protected:
    void AddSpecifiedModelListeners() override;
    void RemoveSpecifiedModelListeners() override;
    virtual void AfterRender() {}

private:
    void OnStateChange() { RenderState(false); }
    void ApplyScaleX();
    VIEW(CharacterBaseView)
};
