#include "features/quests/helpers/Helper.h"
#include <map>
#include "app/Translator.h"
#include "data/QuestConditions.h"
#include "foundation/Action.h"

std::string Helper::GetButtonLabel() const { return Translate("ui_button_show"); }
IAction* Helper::GetAction() const { return action; }

void Helper::UpdateAndExecute() {
    UpdateAction();
    if (Ref<IAction> next = GetAction()) next->Execute();
}

static std::map<std::string, ConditionHelper::Maker>& Makers() {
    static std::map<std::string, ConditionHelper::Maker> makers;
    return makers;
}

ConditionHelper::ConditionHelper(const char* kind, Maker make) { Makers().emplace(kind, make); }

Ref<Helper> QuestConditionData::CreateHelper(IUserData* userData) {
    auto maker = Makers().find(kind);
    return maker == Makers().end() ? New<Helper>(userData) : maker->second(*this, userData);
}
