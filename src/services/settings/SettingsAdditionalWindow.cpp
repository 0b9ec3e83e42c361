/*
 * Lets the player choose graphics quality and frame rate, each from a high and a low checkbox. A
 * tap passes an id to SetQuality or SetFrameRate, which stores it in PlayerPreferences, and Mark
 * then reads the preferences back into all four boxes. The preferences decide what is shown, and
 * the boxes hold no choice of their own.
 */
#include "app/base/PlayerPreferences.h"
#include "app/base/Translator.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "services/settings/SettingsModels.h"
#include "ui/controls/Checkboxes.h"
#include "ui/controls/TextField.h"
#include "ui/windows/BaseWindow.h"

namespace {
// Two pairs of boxes; after each tap both follow what is set now.
class SettingsAdditionalWindow : public BaseWindow {
public:
    void Init() override {
        BaseWindow::Init();
        // Both boxes of a pair share one handler, and the id it receives tells them apart.
        for (auto* box : {checkboxGraphicsSettingsHigh.get(), checkboxGraphicsSettingsLow.get()})
            box->trigger.Add(this, &SettingsAdditionalWindow::SetQuality);
        for (auto* box : {checkboxFrameRateHigh.get(), checkboxFrameRateLow.get()})
            box->trigger.Add(this, &SettingsAdditionalWindow::SetFrameRate);
    }
    Ref<TextField> textFieldGraphicsSettings, textFieldFrameRate;
    Ref<CheckboxSimple> checkboxGraphicsSettingsHigh, checkboxGraphicsSettingsLow, checkboxFrameRateHigh,
        checkboxFrameRateLow;

protected:
    void AfterModelSet() override {
        // Brings the engine's frame rate in line with the stored one as soon as the page gets its
        // model.
        Time::targetFrameRate = preferences()->fps();
        textFieldGraphicsSettings->SetText(Translate("ui_settings_graphic_label"));
        textFieldFrameRate->SetText(Translate("ui_settings_fps_label"));
        auto box = [](CheckboxSimple* checkbox, std::string id, const std::string& label) {
            checkbox->checkId = std::move(id);
            checkbox->SetLabel(label);
        };
        box(checkboxGraphicsSettingsHigh, GraphicQuality::HIGH, Translate("ui_graphics_checkbox_hi"));
        box(checkboxGraphicsSettingsLow, GraphicQuality::LOW, Translate("ui_graphics_checkbox_low"));
        // The label is the frame rate itself and needs no translation, while the id is a separate
        // constant that goes back to SetFrameRate.
        box(checkboxFrameRateHigh, TargetFrameRate::HIGH_ID, std::to_string(TargetFrameRate::HIGH));
        box(checkboxFrameRateLow, TargetFrameRate::LOW_ID, std::to_string(TargetFrameRate::LOW));
        // Setting ids and labels selects nothing, so the stored choice is marked here before the
        // first tap.
        Mark();
    }

private:
    PlayerPreferences* preferences() const {
        return static_cast<SettingsWindowAdditionalModel*>(model.get())->preferences;
    }
    // With LOW quality stored, the high box is cleared and the low one set. A stored value that
    // equals neither constant leaves both boxes of its pair clear.
    void Mark() {
        checkboxGraphicsSettingsHigh->SetSelected(preferences()->graphicQuality() == GraphicQuality::HIGH);
        checkboxGraphicsSettingsLow->SetSelected(preferences()->graphicQuality() == GraphicQuality::LOW);
        checkboxFrameRateHigh->SetSelected(preferences()->fps() == TargetFrameRate::HIGH);
        checkboxFrameRateLow->SetSelected(preferences()->fps() == TargetFrameRate::LOW);
    }
    // Mark also covers a tap on the box already chosen: whatever the tap did to its tick, the
    // stored value puts it back.
    void SetQuality(const std::string& id) {
        preferences()->SetGraphicQuality(id);
        Mark();
    }
    void SetFrameRate(const std::string& id) {
        preferences()->SetFrameRate(id);
        Mark();
    }
    VIEW(SettingsAdditionalWindow)
};
PARTS(SettingsAdditionalWindow, BaseWindow, textFieldGraphicsSettings, checkboxGraphicsSettingsHigh,
      checkboxGraphicsSettingsLow, textFieldFrameRate, checkboxFrameRateHigh, checkboxFrameRateLow)
WINDOW(SettingsAdditionalWindow, "settings_additional", "SettingsWindow/SettingsWindowAdditional")
}  // namespace
