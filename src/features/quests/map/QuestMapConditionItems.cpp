/*
 * Gives the quest map its own variants of the quest condition items. Each class adds no behavior:
 * it derives from an existing item, declares itself as a view, and is joined to that same base by
 * its PARTS line. As the classes are local to this file, no other can use them as types.
 */
#include "engine/scene/Parts.h"
#include "features/quests/book/QuestConditionItems.h"

// Conditions below a quest map. They are made by name alone, in ConditionLayouts.cpp.
namespace {
class QuestMapConditionItemBase : public QuestConditionItemBase {
    VIEW(QuestMapConditionItemBase)
};
PARTS(QuestMapConditionItemBase, QuestConditionItemBase)

class QuestMapConditionResourceItem : public ConditionResourceItem {
    VIEW(QuestMapConditionResourceItem)
};
PARTS(QuestMapConditionResourceItem, ConditionResourceItem)

class QuestMapConditionResourceGiveItem : public ConditionResourceGiveItem {
    VIEW(QuestMapConditionResourceGiveItem)
};
PARTS(QuestMapConditionResourceGiveItem, ConditionResourceGiveItem)

class QuestMapFakeWorkConditionItem : public ConditionFakeWorkItem {
    VIEW(QuestMapFakeWorkConditionItem)
};
PARTS(QuestMapFakeWorkConditionItem, ConditionFakeWorkItem)

class QuestMapConditionTimeWaitItem : public ConditionTimeWaitItem {
    VIEW(QuestMapConditionTimeWaitItem)
};
PARTS(QuestMapConditionTimeWaitItem, ConditionTimeWaitItem)
}  // namespace
