#include "tests/story/Endings.h"
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <fmt/format.h>
#include <set>
#include <unistd.h>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "data/quests/Quests.h"
#include "engine/scene/Scene.h"
#include "features/quests/QuestModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "net/IDataAccessLayer.h"
#include "tests/story/InCopy.h"
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"
#include "ui/About.h"
#include "world/characters/AvatarModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
// What can be seen of windows, hints, menus and cards.
std::vector<std::pair<std::string, About>> Speakers() {
    std::vector<std::pair<std::string, About>> speakers;
    std::set<const SceneObject*> known;
    for (const Script::Seen& seen : Script::Look())
        for (const SceneObject* at = seen.object; at && known.insert(at).second; at = at->parent())
            for (auto& component : at->components())
                if (auto* speaker = As<ISpeaker>(component)) {
                    About about;
                    speaker->AddSubjects(about);
                    speakers.emplace_back(component->viewClass().name, about);
                }
    return speakers;
}

std::set<std::string> SpeakersOfEnded() {
    std::set<std::string> names;
    for (auto& [name, about] : Speakers())
        if (about.isOver()) names.insert(name);
    return names;
}
}  // namespace

std::vector<Endings::Subject> Endings::Subjects(std::string& screen) const {
    std::vector<Subject> subjects;
    auto add = [&](const std::string& block, int id, const std::string& kind) {
        const bool known = std::ranges::any_of(subjects, [&](auto& one) { return one.block == block && one.id == id; });
        if (!known && _game.server.game().Look(block, id)) subjects.push_back({block, id, kind});
    };
    std::set<std::string> names;
    for (auto& [name, about] : Speakers()) {
        names.insert(name);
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
    auto* tapped = ApplicationBase::GetUserData()->locationHandler()->GetObjectInstance(_tapped);
    if (tapped) add("objects", _tapped, tapped->type());
    return subjects;
}

std::string Endings::After(const std::string& step) {
    for (const char* form : {"tap object %d", "hold object %d"}) std::sscanf(step.c_str(), form, &_tapped);
    if (!Script::isReady() || !ApplicationBase::GetUserData()) return "";
    std::string screen;
    for (const Subject& subject : Subjects(screen)) {
        if (!IsFirst(screen + subject.block + " " + subject.kind)) continue;
        if (const std::string fault = InCopy([&] { return End(subject); }); !fault.empty())
            return fmt::format("then {} {} ends: {}", subject.block, subject.id, fault);
    }
    return "";
}

bool Endings::IsFirst(const std::string& what) const {
    const char* folder = std::getenv("LARKFIELD_ENDINGS");
    if (!folder) return true;
    const std::string path = fmt::format("{}/{:016x}", folder, std::hash<std::string>()(what));
    const int file = open(path.c_str(), O_CREAT | O_EXCL | O_WRONLY, 0666);
    return file >= 0 && close(file) == 0;
}

std::string Endings::End(const Subject& subject) {
    if (const std::string fault = _rules.Try("wait 0.5"); !fault.empty()) return fault;  // for answers under way
    const IUserData* userData = ApplicationBase::GetUserData();
    const bool hears = userData && userData->dataAccessLayer()->connected() && !_game.server.holdsBack();
    if (!hears || !_game.server.game().Look(subject.block, subject.id)) return "";
    const std::set<std::string> before = SpeakersOfEnded();
    const std::string end =
        fmt::format("send developer/end {{\"block\": \"{}\", \"id\": {}}}", subject.block, subject.id);
    for (const std::string& step : {end, std::string("wait 1.5")})
        if (const std::string fault = _rules.Try(step); !fault.empty()) return fault;
    for (const std::string& name : SpeakersOfEnded())
        if (!before.contains(name)) return name + " still speaks of it";
    return "";
}
