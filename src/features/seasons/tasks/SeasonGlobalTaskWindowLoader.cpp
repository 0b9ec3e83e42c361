/*
 * Lists the stages with completed tasks in a vertical scroller and decides, whenever data is set,
 * whether the list scrolls or leaves room for an ornament. The same cell heights serve the
 * scroller and this decision.
 */
#include "features/seasons/tasks/SeasonGlobalTaskWindowLoader.h"
#include "engine/scene/Parts.h"
#include "features/seasons/SeasonNames.h"
#include "features/seasons/tasks/SeasonTasks.h"
#include "ui/images/DecorationOrnamentView.h"

PARTS(SeasonGlobalTaskWindowLoader, RenderableScrollerDelegate, decorationOrnamentContainer)

void SeasonGlobalTaskWindowLoader::Init() {
    itemType = SeasonItemType::SEASON_TASK_COMPLETED;
    SetDirection(ScrollDirection::Vertical);
    RenderableScrollerDelegate::Init();
}

void SeasonGlobalTaskWindowLoader::SetData(Data value) {
    // The base takes the data first, because UpdateContainer measures what data() then returns.
    RenderableScrollerDelegate::SetData(std::move(value));
    UpdateContainer();
}

float SeasonGlobalTaskWindowLoader::GetCellViewSize(EnhancedScroller*, int dataIndex) {
    return GetHeight(model<SeasonGlobalTaskStageModel>(dataIndex)->GetCompletedQuests().size());
}

void SeasonGlobalTaskWindowLoader::UpdateContainer() {
    constexpr float offsetFromBottom = 8, leastOrnamentHeight = 100;
    float spare = node->size().y;
    for (int index = 0; index < std::ssize(data()); ++index) spare -= GetCellViewSize(scroll, index) + scroll->spacing;
    // In a node 700 high with spacing 10, two stages of 238 leave 204, more than 108, so the
    // ornament shows. A third leaves -44, and the list scrolls instead.
    const bool isShort = spare > offsetFromBottom + leastOrnamentHeight;
    scroll->SetIsScrolled(!isShort);
    decorationOrnamentContainer->SetVisible(isShort);
    if (!isShort) return;
    SceneObject* ornament = decorationOrnamentContainer->node;
    ornament->SetAnchors({0.5f, 0}, {0.5f, 0});
    ornament->SetSizeDelta({node->size().x / 2, spare});
    ornament->SetAnchoredPosition({0, spare / 2});
}
