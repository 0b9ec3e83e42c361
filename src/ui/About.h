#pragma once
#include <functional>
#include <vector>
#include "engine/core/Object.h"

class SceneObject;

// What can go while the screen speaks of it.
class ISubject {
public:
    virtual bool isOver() const = 0;  // is there nothing of it left for the player? Then whatever speaks of it closes
};

// What a window, a hint or a panel speaks of. It closes as soon as something of it is over.
class About {
public:
    using Subjects = std::vector<Weak<ISubject>>;

    void Add(ISubject* subject);         // its own; none adds nothing
    void Add(const Subjects& subjects);  // what something else speaks of
    void Inherit();                      // it opens over what the player is dealing with
    void Forget() { *this = {}; }        // it tells of the end itself
    bool isOver() const;
    Subjects subjects() const;

    // What opens meanwhile is about the same.
    class Scope {
    public:
        explicit Scope(Subjects subjects) : _outer(std::exchange(atHand, std::move(subjects))) {}
        explicit Scope(ISubject* subject) : Scope(Subjects{subject}) {}
        Scope(const Scope&) = delete;
        ~Scope() { atHand = std::move(_outer); }

    private:
        Subjects _outer;
    };

    static void AroundTouch(SceneObject* touched, const std::function<void()>& tell);  // for Input

private:
    Subjects _own, _around;
    static Subjects atHand;
};

// A view that is about something. Whoever touches what lies on it deals with that.
class ISpeaker {
public:
    virtual void AddSubjects(About& about) const = 0;
};
