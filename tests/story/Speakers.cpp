/*
 * Lists the components that speak of something, by climbing from each seen object to its root. A
 * climb stops at an object already met, so shared parents are read just once.
 */
#include "tests/story/Speakers.h"
#include <set>

std::vector<Speaker> Speakers(const std::vector<Script::Seen>& seen) {
    std::vector<Speaker> speakers;
    std::set<const SceneObject*> known;
    for (const Script::Seen& one : seen)
        for (const SceneObject* at = one.object; at && known.insert(at).second; at = at->parent())
            for (auto& component : at->components())
                if (auto* speaker = As<ISpeaker>(component)) {
                    About about;
                    speaker->AddSubjects(about);
                    speakers.push_back({component, about});
                }
    return speakers;
}
