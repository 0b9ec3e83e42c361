#pragma once
#include <string>
#include "engine/core/Object.h"

// One bound listener. Keep the pointer that Add gives for a lambda, to remove the lambda again.
class SignalBinding : public Object {
public:
    struct Method {
        void* words[2] = {};
    };  // any pointer to a method, bit for bit

    SignalBinding(Object* owner, void* self, Method method, void (*call)(), void (*drop)(void*));
    ~SignalBinding() override;
    bool active() const { return _active; }
    bool isOnce() const { return _isOnce; }
    bool isBound() const { return _signal && !Gone(); }
    void Detach();  // takes it out of its signal
    std::string ToString() const;

private:
    friend class SignalBase;
    template<class... A>
    friend class Signal;
    bool Gone() const { return !_life->object || !_life->object->alive(); }

    bool _active = true;
    bool _isOnce = false;
    int _priority = 0;
    void* _signal = nullptr;
    Life* _life;  // a dead listener is passed over and forgotten
    void* _self;
    Method _method;
    void (*_call)();
    void (*_drop)(void*);
};

// What all signals share. A signal without listeners is one empty pointer.
class SignalBase {
public:
    SignalBase() = default;
    SignalBase(const SignalBase&) = delete;
    SignalBase& operator=(const SignalBase&) = delete;
    ~SignalBase();

    bool active() const;
    int numListeners() const;
    void Remove(SignalBinding* binding);
    void RemoveAll();
    void Halt();  // ends the dispatch under way after the listener now running
    void Dispose();
    std::string ToString() const;

protected:
    friend SignalBinding;
    struct List;
    struct State;

    // One walk over the listeners that were bound when it began; the signal may go meanwhile.
    class Dispatch {
    public:
        explicit Dispatch(const SignalBase& signal);
        ~Dispatch();
        SignalBinding* Next();

    private:
        State* _state;
        List* _list = nullptr;
        size_t _at = 0;
    };

    SignalBinding* Bind(void* self, SignalBinding::Method method, void (*call)(), int priority, bool once);
    SignalBinding* Bind(Object* owner, void* function, void (*drop)(void*), void (*call)(), int priority, bool once);
    SignalBinding* Find(const void* self, const SignalBinding::Method& method) const;

private:
    SignalBinding* Register(Ref<SignalBinding> binding, int priority, bool once);
    State& state();
    State* _state = nullptr;
};

template<class... A>
class Signal : public SignalBase {
    using Call = void (*)(SignalBinding&, A...);

    template<class M>
    static SignalBinding::Method Bits(M method) {
        static_assert(sizeof method == sizeof(SignalBinding::Method));
        SignalBinding::Method bits;
        std::memcpy(bits.words, &method, sizeof method);
        return bits;
    }
    template<class C, class M>
    static void CallMethod(SignalBinding& binding, A... a) {
        M method;
        std::memcpy(&method, binding._method.words, sizeof method);
        (static_cast<C*>(binding._self)->*method)(a...);
    }
    template<class F>
    static void CallFunction(SignalBinding& binding, A... a) {
        (*static_cast<F*>(binding._self))(a...);
    }

public:
    // A listener is a method of an object. Binding it twice changes nothing; it goes with its object.
    template<class T, class C, class R, class... P>
    SignalBinding* Add(T* listener, R (C::*method)(P...), int priority = 0, bool once = false) {
        return Bind(static_cast<C*>(listener), Bits(method),
                    reinterpret_cast<void (*)()>(Call(&CallMethod<C, decltype(method)>)), priority, once);
    }
    template<class T, class C, class R, class... P>
    void AddOnce(T* listener, R (C::*method)(P...), int priority = 0) {
        Add(listener, method, priority, true);
    }

    using SignalBase::Remove;
    template<class T, class C, class R, class... P>
    void Remove(T* listener, R (C::*method)(P...)) {
        Remove(Find(static_cast<C*>(listener), Bits(method)));
    }

    template<class T, class C, class R, class... P>
    bool Has(T* listener, R (C::*method)(P...)) const {
        return Find(static_cast<C*>(listener), Bits(method));
    }

    // A lambda lives as long as its owner, unless Remove gets what this returns.
    template<class F>
        requires std::is_invocable_v<F, A...>
    SignalBinding* Add(Object* owner, F function, int priority = 0, bool once = false) {
        return Bind(
            owner, new F(std::move(function)), [](void* f) { delete static_cast<F*>(f); },
            reinterpret_cast<void (*)()>(Call(&CallFunction<F>)), priority, once);
    }

    void Invoke(A... a) const {
        Dispatch dispatch(*this);
        while (SignalBinding* binding = dispatch.Next()) reinterpret_cast<Call>(binding->_call)(*binding, a...);
    }
};
