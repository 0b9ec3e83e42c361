/*
 * Groups the pictures of the interface into sets, where each field describes its sprite in a few
 * words. Building a set runs these descriptions through Draw, which hands them to DrawnSprite;
 * since that keeps one sprite for each text, fields with the same words share it, even across
 * sets. The effect and window sets also have constructors, which add pictures computed from
 * formulas once the described ones are in place.
 */
#pragma once
#include "engine/core/Dictionary.h"
#include "engine/graphics/Graphics.h"

// A picture of the interface from a few words, from the back to the front: "main-button up", "🏠 +right".
//   an emoji; a sign of the theme (tick, cross, plus, left, right, up, down); a plate of the theme, "card:done" in a
//   state +word: small, in the lower right corner; word#rrggbb: in this colour; word*0.8: of this size; =x2: a text
Sprite* DrawnSprite(const std::string& words);

// Sprites that the code picks by their role.
class SpriteSet {
protected:
    // Wraps the cache's plain pointer in a reference. The sprite is shared, so a change made to
    // it, say to its border, shows wherever the same words are used.
    static Ref<Sprite> Draw(const char* words) { return DrawnSprite(words); }
};

class BubbleIcons : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/BubbleIcons";
    // In "🔨 +tick" the hammer fills the picture and the tick covers it at half size in the corner.
    // In "quiet-button*0.9#7CCBF2 =!" a tinted plate at nine tenths of the size lies under an
    // exclamation mark. An emoji alone, such as "🎁", isn't painted anew when it has a sprite of
    // its own.
    Ref<Sprite> IconBuild = Draw("🔨"), IconBuildReady = Draw("🔨 +tick"),
                IconUpgrade = Draw("main-button*0.9 up*0.55"), IconExclamationGreen = Draw("good-badge*0.9 =!"),
                IconExclamationBlue = Draw("quiet-button*0.9#7CCBF2 =!"), IconLootBox = Draw("🎁"),
                IconCooldown = Draw("⏳"), IconCheckmark = Draw("good-badge*0.9 tick*0.6"), IconCoin = Draw("🪙"),
                IconAds = Draw("🎬"), IconReadyComplete = Draw("✨ +tick"), IconQuest = Draw("📜"),
                IconMarketEmpty = Draw("🧺");
};

class CardsSprites : public SpriteSet {
public:
    enum class CardColors { Base, Green, Blue, Red, Yellow, Violet, Orange };
    Sprite* GetCardSpriteById(CardColors cardColors) const;  // the base for anything unknown

    static inline const std::string PATH = "Prefabs/SpriteReferences/CardsSprites";
    // All seven are the same plate: the green one is its done state, the others after the base are
    // tints of the plate at rest. Each is a single word, so it gets the borders of a lone plate.
    Ref<Sprite> CardStyleBase = Draw("card"), CardStyleGreen = Draw("card:done"), CardStyleBlue = Draw("card#CDEBFA"),
                CardStyleRed = Draw("card#FAD3C6"), CardStyleYellow = Draw("card#FFEFB0"),
                CardStyleViolet = Draw("card#E5D3F8"), CardStyleOrange = Draw("card#FFDDB0");
};

class CommonSprites : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/CommonSprites";
    // A sign without a colour, as in WhiteCheckMark, is drawn in the default value of Color.
    // Descriptions that begin with a badge are laid out at half the side and doubled, so X2Icon
    // and X3Icon have the same roundness as the bare badges.
    Ref<Sprite> Tick = Draw("tick#64AE38"), WhiteCheckMark = Draw("tick"), QuestIcon = Draw("📜"),
                CustomDecorationIcon = Draw("🎨"), EventMarkIcon = Draw("🎉"), ResearchCenterIcon = Draw("🔬"),
                ChestOpen = Draw("🎁 +✨"), ChestClose = Draw("🎁"), BackForProgressLvlPassed = Draw("good-badge"),
                BackForProgressLvlNotPassed = Draw("badge#E4CFA6"),
                BackForProgressVipLvlPassed = Draw("premium-button"),
                BackForProgressVipLvlNotPassed = Draw("quiet-button"), LockIcon = Draw("🔒"),
                CustomizationIcon = Draw("🎨"), X2Icon = Draw("badge =x2"), X3Icon = Draw("badge =x3"),
                LikeIconIdle = Draw("🤍"), LikeIconActive = Draw("❤️"), QuestionIcon = Draw("plain-button =?");
};

// The order is the meaning here: valid indexes are 0 to 7, and an entry put in between moves the
// pictures of all categories after it.
class LocationIcons : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/LocationIcons";
    // by the category's index
    std::vector<Ref<Sprite>> Locations = {Draw("🏡"), Draw("🏖️"), Draw("🏔️"), Draw("🌲"),
                                          Draw("🏕️"), Draw("🌾"), Draw("🏝️"), Draw("🌋")};
};

class NotificationIcons : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/NotificationIcons";
    // The mark is written after the badge because later words cover earlier ones; the other way
    // round the plate would hide it.
    Ref<Sprite> IconExclamationCircle = Draw("badge =!"), IconCheckmarkCircle = Draw("good-badge tick*0.6"),
                IconGift = Draw("🎁");
};

class ResourceSprites : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/ResourceSprites";
    // Each is one emoji without a size or a corner mark, so its own sprite is used where there is
    // one.
    Ref<Sprite> Star = Draw("⭐"), Coin = Draw("🪙"), PremiumResource = Draw("💎"), SeasonPassTaskPoint = Draw("🌟"),
                Energy = Draw("⚡"), Water = Draw("💧");
};

class SubstratesSprites : public SpriteSet {
public:
    static inline const std::string PATH = "Prefabs/SpriteReferences/SubstratesSprites";
    // Many names share one description and therefore one sprite: the four ImageSubstrateBorder
    // fields are a single "card", which is also CardStyleBase. To give one of them its own look,
    // change its words rather than the sprite. As lone words, those that name a plate get borders
    // of 56 pixels.
    Ref<Sprite> ImageSubstrateBorderR0R30 = Draw("card"), ImageSubstrateBorderR0R50 = Draw("card"),
                ImageSubstrateBorderR30 = Draw("card"), ImageSubstrateBorderR50 = Draw("card"),
                ImageSubstrateR0R30 = Draw("hero"), ImageSubstrateR0R50 = Draw("hero"),
                ImageSubstrateR30 = Draw("hero"), ImageSubstrateR50 = Draw("hero"), SubstrateStyle1R0 = Draw("paper"),
                SubstrateStyle1R30 = Draw("paper"), SubstrateStyle1R50 = Draw("paper"),
                SubstrateStyle1R50R0 = Draw("paper"), SubstrateStyle2R15 = Draw("inset"),
                SubstrateStyle2R20 = Draw("inset"), SubstrateStyle2R30 = Draw("inset"),
                SubstrateStyle3R12 = Draw("pill"), SubstrateStyle3R20 = Draw("pill"), SubstrateStyle3R30 = Draw("pill"),
                SubstrateStyle3R35 = Draw("pill"), SubstrateStyle4R15 = Draw("tooltip"),
                SubstrateStyle4R20 = Draw("tooltip"), SubstrateStyle4R26 = Draw("tooltip"),
                SubstrateStyle5Corner = Draw("plain-button"), SubstrateStyle5R26 = Draw("plain-button"),
                SubstrateStyle5R65 = Draw("plain-button"), SubstrateStyle6Corner = Draw("main-button"),
                SubstrateStyle6R26 = Draw("main-button"), SubstrateStyle8R20 = Draw("quiet-button"),
                SubstrateStyle8R25 = Draw("quiet-button"), SubstrateStyle8R30 = Draw("quiet-button"),
                SubstrateStyle9R50 = Draw("hud"), SubstrateAsymmetry = Draw("tab");
};

class VisualEffectSprites : public SpriteSet {
public:
    VisualEffectSprites();  // adds the painted ones: puff, glow, ripple
    static inline const std::string PATH = "Prefabs/SpriteReferences/VisualEffectSprites";
    Sprite* GetSprite(const std::string& spriteName) const;
    // These entries are filled in before the constructor's body runs, so the body adds its three
    // to the six here. The keys are the names GetSprite accepts; for another name it returns null.
    Dictionary<std::string, Ref<Sprite>> Textures = {{"star", Draw("⭐")},    {"heart", Draw("❤️")},
                                                     {"sparkle", Draw("✨")}, {"leaf", Draw("🍃")},
                                                     {"snow", Draw("❄️")},     {"flower", Draw("🌸")}};
};

class WindowSprites : public SpriteSet {
public:
    WindowSprites();
    static inline const std::string PATH = "Prefabs/SpriteReferences/WindowSprites";
    // Single plates, so they carry borders, unlike pictures made of several words.
    Ref<Sprite> WinBack = Draw("frame"), WinSubstrate1 = Draw("paper"), WinSubstrate2 = Draw("inset"),
                WinSubstrate3 = Draw("card");
    Ref<Sprite> BackgroundHole;  // dark with a soft clear circle in its middle
};
