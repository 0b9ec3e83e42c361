/*
 * Defers the deletion of counted objects: a count that falls to 0 only puts the object on a list,
 * from which Sweep deletes what is still unheld. Debug builds also chain the reported objects
 * together, and ReportAlive walks that chain to count them by class.
 */
#include "engine/core/Object.h"
#include <map>
#include <vector>

// static references go after everything else
static std::vector<const Object*>& buried = *new std::vector<const Object*>;

#ifndef NDEBUG
static Object* first;
#endif

static int keepers = 0;

KeptForGood::KeptForGood() { ++keepers; }
KeptForGood::~KeptForGood() { --keepers; }

Object::Object([[maybe_unused]] bool reported) {
#ifndef NDEBUG
    if (!reported || keepers > 0) return;
    _next = first;
    if (first) first->_previous = this;
    first = this;
#endif
}

Object::~Object() {
    ASSERT(_refs <= 1);  // a constructor that threw had already handed out `this`
    // The object gives up its own share of the record; the last Weak deletes it if some remain.
    if (_life) {
        _life->object = nullptr;
        if (--_life->refs == 0) delete _life;
    }
#ifndef NDEBUG
    if (_previous) _previous->_next = _next;
    else if (first == this) first = _next;
    if (_next) _next->_previous = _previous;
#endif
}

void Object::Bury() const {
    // The count may fall to 0 several times before a sweep, but a second entry would mean a second
    // delete.
    if (!_buried) buried.push_back(this);
    _buried = true;
}

void Object::Sweep() {
    static bool sweeping = false;
    if (std::exchange(sweeping, true)) return;
    // By index, since destructors may bury further objects and so move the storage; those go in
    // this same pass.
    for (size_t i = 0; i < buried.size(); ++i) {
        const Object* object = buried[i];
        object->_buried = false;
        if (object->_refs > 0) continue;  // somebody took it up again
        object->_refs = -(1 << 30);       // a destructor may take and drop references to its own object
        delete object;
    }
    buried.clear();
    sweeping = false;
}

Life* Object::life() const {
    if (!_life) _life = new Life{const_cast<Object*>(this), 1};
    return _life;
}

int Object::ReportAlive() {
    Sweep();
    int all = 0;
#ifndef NDEBUG
    std::map<std::string, int> counts;
    for (Object* object = first; object; object = object->_next, ++all) ++counts[ClassName(typeid(*object))];
    for (const auto& [name, count] : counts)
        Log(LogKind::Warning, "still alive: " + std::to_string(count) + " " + name);
#endif
    return all;
}
