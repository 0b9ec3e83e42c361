/*
 * Declares the model and the views of modifier hints: the model holds a type and an extra text and
 * renders them through a view it keeps, and the energy view extends the plain one with a second
 * block.
 */
#pragma once
#include "ui/hints/Hints.h"

// What a hint tells of a modifier.
class ModifierHintModel : public Object {
public:
    explicit ModifierHintModel(std::string modifierType, std::string additionalDescription = "")
        : modifierType(std::move(modifierType)), additionalDescription(std::move(additionalDescription)) {}
    IHintView* RenderHint();

    std::string modifierType, additionalDescription;

private:
    // Null until the first RenderHint, then reused.
    Ref<class ModifierViewHint> view;
};

class ModifierViewHint : public HintBaseView {
public:
    using HintBaseView::Init;
    // Leaves the season line as it is, unlike SetModifierInfo.
    void Init(ModifierHintModel* hintModel);
    void SetModifierInfo(const std::string& type, const std::string& additionalDescription, bool lastsSeason);
    void SetPerksDurationInfo(bool lastsSeason);
    void UpdateDescription(const std::string& text) { SetDescription(text); }
    static std::string GetTitle(const std::string& type);
    static std::string GetDescription(const std::string& type, const std::string& additionalDescription);
    void OnCreate() override;

    Ref<HintDelimiter> lineDelimiter1;
    Ref<TextField> seasonDuration;

private:
    VIEW(ModifierViewHint)
};

// Says two things about the energy.
class EnergyModifierViewHint : public ModifierViewHint {
public:
    void Clear();
    // Call it after SetModifierInfo, whose lastsSeason would otherwise override this one.
    void SetModifierInfo2(const std::string& type, const std::string& additionalDescription, bool lastsSeason);
    void OnCreate() override;

    Ref<TextField> title2, description2;
    Ref<HintDelimiter> lineDelimiter2;

private:
    VIEW(EnergyModifierViewHint)
};
