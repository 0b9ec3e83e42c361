/*
 * Settles which scroll pane and arrows a list works with, as its control type asks. Init has to
 * run first, since it sets the node the pane is made under. A missing pane is made there or when
 * baseScrollPane is called. UpdateScrollRect copies into the pane whether the type is Swipe, so it
 * must be called again if the type changes later.
 */
#include "ui/lists/ItemLoaderConfigurator.h"
#include "engine/scene/Parts.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/Arrows.h"

PARTS(ItemLoaderConfigurator, Component, controlType, axis, cellsCount, cellsCount2, itemOffset, containerOffset,
      scrollbarAutoHide, loop, horizontalLayout, verticalLayout, OPTIONAL, arrows, scrollPane)

using ItemLoader::ControlType;

void ItemLoaderConfigurator::Init() {
    rectTransform = node;
    scrollPane = node->GetBelow<BaseScrollPane>();
    if (!arrows && (controlType == ControlType::Swipe || controlType == ControlType::Shift)) {
        arrows = Templates::Make<Arrows>("arrows", node);
        arrows->node->Fill();
    }
    if (!scrollPane) {
        if (controlType != ControlType::None) CreateBaseScrollPane();
        // The new pane came in after the arrows, so they are made the last child again.
        if (arrows) arrows->node->ToLast();
        return;
    }
    UpdateScrollRect();
    if (controlType == ControlType::None) scrollPane->SetVisible(false);
}

void ItemLoaderConfigurator::CreateBaseScrollPane() {
    scrollPane = PrefabUtil::GetPrefabInstance<BaseScrollPane>(BaseScrollPane::PrefabPath, rectTransform);
    UpdateScrollRect();
}

void ItemLoaderConfigurator::UpdateScrollRect() {
    if (scrollPane && scrollPane->scroll) scrollPane->scroll->swipe = controlType == ControlType::Swipe;
}

// With None no pane is made, so the result may be null.
BaseScrollPane* ItemLoaderConfigurator::baseScrollPane() {
    if (!scrollPane && controlType != ControlType::None) CreateBaseScrollPane();
    return scrollPane;
}
