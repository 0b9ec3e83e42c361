/*
 * Keeps weak references to what a window speaks of, and tells when any of it has ended. Opening
 * something inside a Scope lets its Inherit copy the shared atHand.
 */
#include "ui/About.h"
#include <algorithm>
#include "engine/scene/Scene.h"

About::Subjects About::atHand;

void About::Add(ISubject* subject) {
    if (subject) _own.emplace_back(subject);
}
void About::Add(const Subjects& subjects) { _own.insert(_own.end(), subjects.begin(), subjects.end()); }

About::Subjects About::subjects() const {
    Subjects all = _own;
    all.insert(all.end(), _around.begin(), _around.end());
    return all;
}

static bool IsOver(ISubject* subject) { return !subject || subject->isOver(); }
// A subject that no longer exists counts as over too; with no subjects at all, nothing is over.
bool About::isOver() const { return std::ranges::any_of(_own, IsOver) || std::ranges::any_of(_around, IsOver); }

// What has ended before is no reason to close: the player sees that it has.
void About::Inherit() {
    _around = atHand;
    std::erase_if(_around, IsOver);
}

void About::AroundTouch(SceneObject* touched, const std::function<void()>& tell) {
    About about;
    for (SceneObject* object = touched; object; object = object->parent())
        for (auto& component : object->components())
            if (auto* speaker = As<ISpeaker>(component)) speaker->AddSubjects(about);
    // The former subjects return when tell ends.
    const Scope scope(about.subjects());
    tell();
}
