/*
 * Copies a raw upgrade record into an upgrade or a construction stage, replacing missing numbers
 * with 0. The stage builds on the shared constructor and adds its state id and an optional icon.
 */
#include "data/objects/ObjectUpgrades.h"
#include "data/library/Library.h"
#include "data/raw/Objects.h"

// An empty button alias becomes "ui_button_build"; an absent ready state becomes 0, which
// HasPendingState reads as none.
ObjectUpgrade::ObjectUpgrade(const RawUpgradesObjectData& raw, const char* type)
    : type(type),
      index(raw.index.value_or(0)),
      costs(CostData::CreateCosts(raw.costs)),
      workerCount(raw.worker_count.value_or(0)),
      constructionStateId(raw.construction_state_id.value_or(0)),
      time(raw.time.value_or(0)),
      level(raw.level.value_or(0)),
      descriptionAlias(raw.description_alias),
      buildButtonAlias(raw.build_button_alias.empty() ? "ui_button_build" : raw.build_button_alias),
      requiredQuestIds(raw.required_quest_ids),
      show_bubble(raw.show_bubble == 1),
      ReadyStateId(raw.ready_state_id.value_or(0)),
      alias(raw.alias) {}

ObjectBuildup::ObjectBuildup(const RawUpgradesObjectData& raw)
    : ObjectUpgrade(raw, TYPE_BUILDUP), _buildupStateId(raw.buildup_state_id) {
    if (!raw.upgrade_attributes) return;
    Value icon = raw.upgrade_attributes->Get("icon_file_id");
    // Only a positive id is resolved; otherwise iconUrl stays empty.
    if (auto* fileId = icon.As<int>(); fileId && *fileId > 0) iconUrl = Library::Instance().GetFileUrl(*fileId);
}
