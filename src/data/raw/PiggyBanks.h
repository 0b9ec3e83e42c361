/*
 * Describes a piggy bank by its quest, its resource with lower and upper bounds, and a
 * coefficient. The pictures for its stages are in a separate interface part that may be absent.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>

struct IPiggyBankStageData {
    int amount = 0, main_image_file_id = 0, button_image_file_id = 0;
};

struct PiggyBankUiConfig {
    std::vector<IPiggyBankStageData> stages;
    int bg_image_file_id = 0, milestone_icon_file_id = 0, hud_access_button_animation_file_id = 0;
};

struct RawPiggyBankData {
    int id = 0;
    std::string name;
    int quest_id = 0, resource_id = 0;
    float coefficient = 0;
    int start_count = 0, resource_min = 0, resource_max = 0;
    std::optional<PiggyBankUiConfig> ui;
};
