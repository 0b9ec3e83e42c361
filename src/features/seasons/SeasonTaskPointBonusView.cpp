/*
 * Shows a bonus factor such as "x1.5" once its icon has loaded; the address is taken by value to
 * outlive the wait.
 */
#include "features/seasons/SeasonTaskPointBonusView.h"
#include <fmt/format.h>
#include "engine/Parts.h"
#include "ui/ImageLoader.h"
#include "ui/TextField.h"

PARTS(SeasonTaskPointBonusView, UIContainer, icon, label)

Task<> SeasonTaskPointBonusView::DrawView(std::string iconUrl, float value) {
    co_await icon->LoadImage(iconUrl);
    label->SetText(fmt::format("x{}", value));
}
