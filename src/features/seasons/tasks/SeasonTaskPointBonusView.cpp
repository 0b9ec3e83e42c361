/*
 * Loads the icon first and only then writes the multiplier, so the label changes once the image
 * call has finished.
 */
#include "features/seasons/tasks/SeasonTaskPointBonusView.h"
#include <fmt/format.h>
#include "engine/scene/Parts.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

PARTS(SeasonTaskPointBonusView, UIContainer, icon, label)

Task<> SeasonTaskPointBonusView::DrawView(std::string iconUrl, float value) {
    co_await icon->LoadImage(iconUrl);
    label->SetText(fmt::format("x{}", value));
}
