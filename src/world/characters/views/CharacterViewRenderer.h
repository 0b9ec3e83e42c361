/*
 * Declares the renderers that turn a character model into a view on the map. The character
 * renderer's Render does the shared set-up and leaves the choice of prefab to CreateView, so a
 * recruit overrides only that step, while a pet replaces Render as a whole.
 */
#pragma once
#include "world/renderers/LocationEntityView.h"

class CharacterModelBase;

class CharacterBaseViewRenderer : public ViewRenderer {
public:
    explicit CharacterBaseViewRenderer(CharacterModelBase* model);
    ~CharacterBaseViewRenderer() override;
    LocationEntityView* Render() override;

protected:
    Ref<CharacterModelBase> model;
};

class CharacterViewRenderer : public CharacterBaseViewRenderer {
public:
    using CharacterBaseViewRenderer::CharacterBaseViewRenderer;
    LocationEntityView* Render() override;

protected:
    virtual LocationEntityView* CreateView();
};

class RecruitRenderer : public CharacterViewRenderer {
public:
    using CharacterViewRenderer::CharacterViewRenderer;

protected:
    LocationEntityView* CreateView() override;
};

class PetViewRenderer : public CharacterBaseViewRenderer {
public:
    using CharacterBaseViewRenderer::CharacterBaseViewRenderer;
    LocationEntityView* Render() override;
};
