/*
 * Lays out a card with a title on top, two values side by side with an arrow between them, and the
 * next level below. OnCreate builds this once, and later calls only swap the texts.
 */
#include "ui/controls/UpgradeBenefitCard.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/ButtonFace.h"
#include "ui/controls/TextField.h"

PARTS(UpgradeBenefitCard, Component, _upgradeTitle, _valueBeforeUpgrade, _valueAfterUpgrade, _nextUpgradeLevel)

// Before, an arrow, after.
void UpgradeBenefitCard::OnCreate() {
    // The title speaks for the whole card: if it already has a place, no plate, styles or arrow
    // are added.
    if (IsPlaced(_upgradeTitle->node)) return;
    node->Need<PlateView>()->plate = Plate::Card;
    // Anchors are shares of the card and the size delta takes 24 off the width: on a card 400
    // wide, the left value gets 0.42 * 400 - 24 = 144.
    auto put = [](TextField* field, Vec2 low, Vec2 high, const char* style) {
        field->node->SetAnchors(low, high);
        field->node->SetSizeDelta({-24, 0});
        SetLook(field, style);
    };
    put(_upgradeTitle, {0, 0.66f}, {1, 1}, "text");
    put(_valueBeforeUpgrade, {0, 0.26f}, {0.42f, 0.66f}, "heading");
    put(_valueAfterUpgrade, {0.58f, 0.26f}, {1, 0.66f}, "heading");
    put(_nextUpgradeLevel, {0, 0.02f}, {1, 0.28f}, "small");
    auto* arrow = SceneObject::Make("arrow", node)->Add<SignView>();
    arrow->sign = Sign::Right;
    arrow->SetColor(Color::Hex(0x64ae38));
    // Both anchors are one point, so the size delta is the arrow's full size. It is the middle of
    // the gap from 0.42 to 0.58 and of the values' band from 0.26 to 0.66.
    arrow->node->SetAnchors({0.5f, 0.46f}, {0.5f, 0.46f});
    arrow->node->SetSizeDelta({44, 44});
}

void UpgradeBenefitCard::SetUpgradeParameters(const std::string& before, const std::string& after,
                                              const std::string& nextLevel) {
    _valueBeforeUpgrade->SetText(before);
    _valueAfterUpgrade->SetText(after);
    _nextUpgradeLevel->SetText(nextLevel);
}
