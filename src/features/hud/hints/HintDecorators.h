/*
 * Declares the lines of a hint: a base that combines two flags, and kinds for different content,
 * which hold the component that draws it. Owners give the data through a setter and permission
 * through SetVisible, and the line appears once it has both. Timer lines also keep the timer they
 * follow and redraw themselves from it.
 */
#pragma once
#include "features/hud/hints/HintItems.h"

class BaseTimer;
class CharacterModel;
class HintCostLoader;

// The lines of which an object's hint is made. Each takes no room until it has something to tell, and may be seen.
class HintDecoratorBase : public UIComponent {
public:
    // Gives or takes permission only; an unfilled line stays hidden.
    void SetVisible(bool value) override;
    void OnCreate() override;
    // Tells whether there is content. Code that writes to a child component directly has to call
    // this itself.
    void SetFilled(bool value);

protected:
    void Follow(BaseTimer* value);  // none: no longer
    // Follow also calls this at once, even when the timer is null, so an override has to check for
    // that.
    virtual void UpdateText() {}    // each second

    Ref<BaseTimer> timer;

private:
    // What the owner last asked for, kept apart from filled so that a change of one doesn't lose
    // the other.
    bool mayBeSeen = true;
    bool filled = false;
    VIEW(HintDecoratorBase)
};

class TextHintDecorator : public HintDecoratorBase {
public:
    // An empty text hides the line.
    void SetText(const std::string& text);
    void OnCreate() override;

    Ref<TextField> labelTB;

private:
    VIEW(TextHintDecorator)
};

// Counts down by itself.
class TextTimerHintDecorator : public TextHintDecorator {
public:
    enum class Preposition { None, Append };
    // Append puts the translated preposition after the label, before the time.
    void SetLabel(const std::string& value, Preposition preposition = Preposition::None);
    void SetTimer(BaseTimer* value);
    void SetStaticText(const std::string& text);  // how long it would take
    // Like SetUSTimeFormat, this takes effect at the next update and doesn't redraw.
    void SetActiveTimeFormat();
    void SetUSTimeFormat();
    void OnCreate() override;

protected:
    void UpdateText() override;

private:
    void SetTimeText(const std::string& time);

    std::string label;
    // Set in OnCreate and called on the timer at each update.
    std::string (BaseTimer::*format)() const;
    VIEW(TextTimerHintDecorator)
};

// A resource, and when it comes.
class TimerHintDecorator : public HintDecoratorBase {
public:
    // Null ends the countdown and hides the line.
    void SetTimer(BaseTimer* value) { Follow(value); }
    // Without a timer the values are stored, but the line is marked as unfilled.
    void SetLabel(const std::string& resource, const std::string& sum, const std::string& prefix,
                  const std::string& iconUrl);
    void SetStaticTimerText(const std::string& resource, const std::string& sum, const std::string& prefix,
                            const std::string& iconUrl, const std::string& timerText);
    // False for a static text, which has no timer behind it.
    bool HasTime() const;

    Ref<ResourceHintItem> resourceContainer;

protected:
    void UpdateText() override;

private:
    // Kept so that each tick can draw the whole line again. Unless empty, resourceName ends in a
    // space.
    std::string resourceName, amount, icon;
    VIEW(TimerHintDecorator)
};

// "Rosa, Ben are working"
class CharacterHintDecorator : public TextHintDecorator {
public:
    void SetCharacters(const std::vector<Ref<CharacterModel>>& characters, const std::string& singleHintAlias,
                       const std::string& pluralHintAlias);

private:
    VIEW(CharacterHintDecorator)
};

// Small pictures with a text of their own.
class IconListHintDecorator : public HintDecoratorBase {
public:
    void SetPlansData(const std::vector<Ref<IRenderableIcon>>& icons);
    void SetDescriptionText(const std::string& text);

    Ref<PortraitIconLoader> iconsLoader;

private:
    VIEW(IconListHintDecorator)
};

// Its caption is the translated words for one worker or several, with a capital first letter and a
// colon.
class CharacterIconHintDecorator : public IconListHintDecorator {
public:
    void SetCharacters(const std::vector<Ref<CharacterModel>>& characters);

private:
    VIEW(CharacterIconHintDecorator)
};

class CostHintDecorator : public HintDecoratorBase {
public:
    void SetCosts(const std::vector<Ref<CostModel>>& costs);
    // Empties the renderer but doesn't change whether the line counts as filled.
    void Clear();

protected:
    virtual HintCostLoader* CreateCostRenderer();

private:
    // Null until the first SetCosts, then used again for later ones.
    Ref<HintCostLoader> costRenderer;
    VIEW(CostHintDecorator)
};

// The amounts follow the player's.
class TextCostHintDecorator : public CostHintDecorator {
protected:
    HintCostLoader* CreateCostRenderer() override;

private:
    VIEW(TextCostHintDecorator)
};

// Has no setter of its own: the owner writes to resourceHint and then calls SetFilled(true).
class ResultHintDecorator : public HintDecoratorBase {
public:
    Ref<ResourceHintItem> resourceHint;

private:
    VIEW(ResultHintDecorator)
};

class RewardHintDecorator : public HintDecoratorBase {
public:
    using HintDecoratorBase::Init;
    // Resets the columns and rows to their defaults, so call it before SetColumnCount and
    // SetRowsCount. The using line above keeps the base's Init, which this one would otherwise
    // hide.
    void Init(const std::string& itemType) { rewards->Init(itemType); }
    void SetColumnCount(int value) { rewards->SetColumnCount(value); }
    void SetRowsCount(int value) { rewards->SetRowsCount(value); }
    void SetData(const std::vector<Ref<CostModel>>& costs);

    Ref<RewardHintItem> rewards;

private:
    VIEW(RewardHintDecorator)
};

class UseRandomHintDecorator : public HintDecoratorBase {
public:
    // The label alone doesn't fill the line; only the choices do.
    void SetLabelText(const std::string& text) { useRandomHint->SetLabelText(text); }
    void SetRandomChoices(const std::vector<Ref<RandomSetChoice>>& choices);

    Ref<UseRandomHintItem> useRandomHint;

private:
    VIEW(UseRandomHintDecorator)
};

class QueueFactoryResultHintDecorator : public HintDecoratorBase {
public:
    using HintDecoratorBase::Init;
    // Sets the caption, which stays hidden until a result is drawn.
    void Init(const std::string& labelAlias) { resultRenderer->Init(labelAlias); }
    void SetResultProperties(const std::string& value, const std::string& iconUrl);
    void Clear() { resultRenderer->Clear(); }

    Ref<QueueFactoryResultLoader> resultRenderer;

private:
    VIEW(QueueFactoryResultHintDecorator)
};
