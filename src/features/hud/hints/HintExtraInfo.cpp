/*
 * Prepares the extra line of a hint once, on creation, by moving the picture and the remark into
 * one centred row.
 */
#include "features/hud/hints/HintExtraInfo.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TextField.h"

PARTS(HintExtraInfo, HintBaseView, extraInfoContainer, icon, customDecorText)
TEMPLATE(HintExtraInfo, "Prefabs/Hints/HintExtraInfo")

void HintExtraInfo::OnCreate() {
    HintBaseView::OnCreate();
    auto* row = extraInfoContainer->Need<Row>();
    row->spacing = {12, 0};
    row->align = {0.5f, 0.5f};
    // The picture is added before the remark, so that it comes first in the row.
    extraInfoContainer->AddChild(icon->node);
    extraInfoContainer->AddChild(customDecorText->node);
    icon->keepAspect = true;
    icon->node->Need<SizeHint>()->preferred = {52, 52};
    customDecorText->SetStyle("tooltip");
}
