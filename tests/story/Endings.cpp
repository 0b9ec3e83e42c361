/*
 * Ends what the open views speak of, each thing in a copy, to see whether the game bears it while
 * they are open. After collects the subjects from the screen, skips those already tried there, and
 * lets End send the command that ends one and wait for the outcome.
 */
#include "tests/story/Endings.h"
#include <cstdio>
#include <fmt/format.h>
#include <set>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "data/quests/Quests.h"
#include "features/quests/QuestModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "net/IDataAccessLayer.h"
#include "tests/story/InCopy.h"
#include "tests/story/Speakers.h"
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"
#include "world/characters/AvatarModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

std::vector<Endings::Subject> Endings::Subjects(std::string& screen) const {
    std::vector<Subject> subjects;
    auto add = [&](const std::string& block, int id, const std::string& kind) {
        // Two views may speak of the same thing, and the server may not have it; neither case adds
        // a subject.
        const bool known = std::ranges::any_of(subjects, [&](auto& one) { return one.block == block && one.id == id; });
        if (!known && _game.server.game().Look(block, id)) subjects.push_back({block, id, kind});
    };
    std::set<std::string> names;
    for (auto& [view, about] : Speakers(Script::Look())) {
        names.insert(view->viewClass().name);
        for (ISubject* subject : about.subjects()) {
            if (auto* object = As<ObjectModel>(subject)) add("objects", object->instanceId(), object->type());
            else if (auto* character = As<CharacterModel>(subject); character && !As<AvatarModel>(character))
                add("characters", character->instanceId(), character->type());
            else if (auto* quest = As<QuestModel>(subject); quest && quest->questType() == QuestType::QUEST)
                add("quests", quest->instanceId(), "");  // others go with what they belong to
            else if (auto* offer = As<GraphicSpecialOfferModel>(subject))
                add("special_offers", offer->instanceId(), "");
        }
    }
    if (names.empty()) return {};
    for (auto& name : names) screen += name + " ";
    // What was tapped last counts even if no view speaks of it, but only while some such view is
    // open.
    auto* tapped = ApplicationBase::GetUserData()->locationHandler()->GetObjectInstance(_tapped);
    if (tapped) add("objects", _tapped, tapped->type());
    return subjects;
}

std::string Endings::After(const std::string& step) {
    // A form that doesn't fit leaves _tapped alone, so it keeps its number through later steps of
    // other kinds.
    for (const char* form : {"tap object %d", "hold object %d"}) std::sscanf(step.c_str(), form, &_tapped);
    if (!Script::isReady() || !ApplicationBase::GetUserData()) return "";
    std::string screen;
    for (const Subject& subject : Subjects(screen)) {
        // The id isn't in the key: two objects of one type under the same views are tried once.
        if (!_tried.insert(screen + subject.block + " " + subject.kind).second) continue;
        if (const std::string fault = InCopy([&] { return End(subject); }); !fault.empty())
            return fmt::format("then {} {} ends: {}", subject.block, subject.id, fault);
    }
    return "";
}

std::string Endings::End(const Subject& subject) {
    if (const std::string fault = _rules.Try("wait 0.5"); !fault.empty()) return fault;  // for answers under way
    const IUserData* userData = ApplicationBase::GetUserData();
    // Looked at after the wait, in which the line may have gone or the subject ended by itself;
    // then there is nothing to try.
    const bool hears = userData && userData->dataAccessLayer()->connected() && !_game.server.holdsBack();
    if (!hears || !_game.server.game().Look(subject.block, subject.id)) return "";
    // Doubled braces come out single, as in {"block": "objects", "id": 12}.
    const std::string end =
        fmt::format("send developer/end {{\"block\": \"{}\", \"id\": {}}}", subject.block, subject.id);
    for (const std::string& step : {end, std::string("wait 2")})
        if (const std::string fault = _rules.Try(step); !fault.empty()) return fault;
    return "";
}
