/*
 * Keeps a signal's listeners in order of priority and walks them so that they may add, remove or
 * dispose while they run. The listeners lie in a List held by a State, which is made when first
 * needed. A Dispatch marks the List it walks as read, and a change meanwhile goes to a copy. Lists
 * and States dropped during a walk stay valid because counted objects are deleted only in
 * Object::Sweep.
 */
#include "engine/core/Signal.h"
#include <algorithm>
#include <vector>

// Shares the owner's Life instead of holding the owner, so a binding doesn't keep its listener
// alive.
SignalBinding::SignalBinding(Object* owner, void* self, Method method, void (*call)(), void (*drop)(void*))
    : Object(false), _life(owner->life()), _self(self), _method(method), _call(call), _drop(drop) {
    ++_life->refs;
}

SignalBinding::~SignalBinding() {
    if (_drop) _drop(_self);
    if (--_life->refs == 0) delete _life;
}

struct SignalBase::List : Object {
    List() : Object(false) {}
    std::vector<Ref<SignalBinding>> bindings;
    int readers = 0;  // dispatches that walk over it; then a change makes a new list
};

struct SignalBase::State : Object {
    State() : Object(false) {}
    Ref<List> list = New<List>();
    bool disposed = false;
    bool active = true;
    bool dispatching = false;

    // Call this before any change to the bindings. The copy has no readers, so later changes in
    // the same walk go straight into it.
    std::vector<Ref<SignalBinding>>& Change() {
        if (list->readers) {
            auto copy = New<List>();
            copy->bindings = list->bindings;
            list = copy;
        }
        return list->bindings;
    }

    ~State() override {
        // Bindings may be held elsewhere, and their Detach must not reach a State that is gone.
        for (auto& binding : list->bindings) binding->_signal = nullptr;
    }

    void Remove(SignalBinding* binding) {
        // A walk under way may still have the binding in its old list; this flag makes it pass
        // over it.
        binding->_active = false;
        binding->_signal = nullptr;
        std::erase_if(Change(), [=](auto& other) { return other.get() == binding; });
    }

    void Forget() {
        // Looks first, so that the list isn't copied during a walk when nobody has gone.
        if (std::ranges::any_of(list->bindings, [](auto& binding) { return binding->Gone(); }))
            std::erase_if(Change(),
                          [](auto& binding) { return binding->Gone() && (binding->_signal = nullptr, true); });
    }
};

SignalBase::~SignalBase() {
    if (_state) _state->Release();
}

SignalBase::State& SignalBase::state() {
    if (!_state) {
        // The temporary Ref lets the count fall to 0, which buries the State; Retain takes it up
        // again, so the next sweep leaves it.
        _state = New<State>().get();
        _state->Retain();
    }
    return *_state;
}

bool SignalBase::active() const { return !_state || _state->active; }

int SignalBase::numListeners() const {
    if (!_state) return 0;
    _state->Forget();
    return static_cast<int>(_state->list->bindings.size());
}

SignalBinding* SignalBase::Find(const void* self, const SignalBinding::Method& method) const {
    if (_state)
        for (auto& binding : _state->list->bindings)
            if (binding->_self == self && !std::memcmp(&binding->_method, &method, sizeof method) && !binding->Gone())
                return binding;
    return nullptr;
}

SignalBinding* SignalBase::Bind(void* self, SignalBinding::Method method, void (*call)(), int priority, bool once) {
    if (!self) return nullptr;
    // The earlier binding keeps its own priority and once flag, whatever is asked for now.
    if (SignalBinding* bound = Find(self, method)) return bound;
    return Register(New<SignalBinding>(ObjectOf(self), self, method, call, nullptr), priority, once);
}

SignalBinding* SignalBase::Bind(Object* owner, void* function, void (*drop)(void*), void (*call)(), int priority,
                                bool once) {
    return Register(New<SignalBinding>(owner, function, SignalBinding::Method(), call, drop), priority, once);
}

SignalBinding* SignalBase::Register(Ref<SignalBinding> binding, int priority, bool once) {
    State& state = this->state();
    if (state.disposed) return nullptr;
    binding->_isOnce = once;
    binding->_priority = priority;
    binding->_signal = &state;
    // long-lived, seldom raised signals
    if (state.list->bindings.size() == state.list->bindings.capacity()) state.Forget();
    auto& bindings = state.Change();
    // Higher priorities come first, equal ones in the order they were added: a new 3 among 5, 3,
    // 3, 0 goes just before the 0.
    auto place = std::upper_bound(bindings.begin(), bindings.end(), priority,
                                  [](int p, auto& other) { return p > other->_priority; });
    return *bindings.insert(place, std::move(binding));
}

void SignalBase::Remove(SignalBinding* binding) {
    if (!_state || !binding) return;
    auto& now = _state->list->bindings;
    // Only bindings in this signal's list are taken out; others are ignored.
    if (std::ranges::find(now, binding, &Ref<SignalBinding>::get) != now.end()) _state->Remove(binding);
}

void SignalBase::RemoveAll() {
    if (!_state) return;
    for (auto& binding : _state->list->bindings) {
        binding->_active = false;
        binding->_signal = nullptr;
    }
    _state->Change().clear();
}

void SignalBase::Halt() {
    // Outside a dispatch the flag would linger and end the next one after its first listener.
    if (_state && !_state->disposed && _state->dispatching) _state->active = false;
}

void SignalBase::Dispose() {
    RemoveAll();
    // Makes the State even if there was none, so that later attempts to add a listener are
    // refused.
    State& state = this->state();
    state.disposed = true;
    state.active = state.dispatching = false;
}

static const char* Text(bool value) { return value ? "True" : "False"; }

void SignalBinding::Detach() {
    if (_signal) static_cast<SignalBase::State*>(_signal)->Remove(this);
}

std::string SignalBinding::ToString() const {
    return std::string("[SignalBinding isOnce:") + Text(_isOnce) + ", isBound:" + Text(isBound()) +
           ", active:" + Text(_active) + "]";
}

std::string SignalBase::ToString() const {
    return std::string("[Signal active:") + Text(active()) + " numListeners:" + std::to_string(numListeners()) + "]";
}

SignalBase::Dispatch::Dispatch(const SignalBase& signal) : _state(signal._state) {
    if (!_state || _state->disposed) return;
    _state->dispatching = true;
    _list = _state->list;
    ++_list->readers;
}

SignalBase::Dispatch::~Dispatch() {
    if (_list) --_list->readers;
}

// Settles the listener that ran last, then looks for the next one that is active and alive. If A
// removes B and adds C, this walk still has B in its list but skips it as inactive, and doesn't
// see C.
SignalBinding* SignalBase::Dispatch::Next() {
    if (!_list) return nullptr;
    auto& bindings = _list->bindings;
    bool go = true;
    if (_at) {
        SignalBinding* last = bindings[_at - 1];
        if (last->_isOnce)
            std::erase_if(_state->Change(),
                          [=](auto& binding) { return binding.get() == last && (last->_signal = nullptr, true); });
        go = _state->active;
    }
    while (go && _at < bindings.size()) {
        SignalBinding* next = bindings[_at++];
        if (next->_active && !next->Gone()) return next;
    }
    // Undoes a Halt, so that the next dispatch starts afresh; a disposed signal stays inactive.
    _state->active = !_state->disposed;
    _state->dispatching = false;
    return nullptr;
}
