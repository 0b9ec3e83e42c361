#pragma once
#include <functional>
#include <memory>
#include "engine/core/Geometry.h"
#include "engine/core/Task.h"
#include "engine/scene/Ease.h"

enum class LoopType { Restart, Yoyo, Incremental };  // from the start again, back and forth, or adding up

// What can be tweened, as up to four numbers.
template<class T>
struct TweenNumbers;

// A change over time. Making one starts it; its first change comes with the frame's tween step, where it also reads its
// start value. It runs on by itself: keep a Ref only to kill, pause or restart it. It ends silently with its target.
// For nodes and pictures see NodeTweens.h.
class Tween : public Object {
public:
    // To([this] { return _shown; }, [this](int coins) { Show(coins); }, 250, 0.5f)->SetTarget(this)
    template<class G, class S, class T = std::decay_t<std::invoke_result_t<G>>>
    static Tween* To(G get, S set, std::type_identity_t<T> end, float seconds) {
        using Numbers = TweenNumbers<T>;
        double numbers[4];
        Numbers::Put(end, numbers);
        return MakeValue(
            Numbers::count, [get = std::move(get)](double* place) { Numbers::Put(get(), place); },
            [set = std::move(set)](const double* value) { set(Numbers::Take(value)); }, numbers, seconds);
    }
    // `apply` gets the eased share of the way, 0 to 1; `begin` runs once before.
    static Tween* Run(float seconds, std::function<void()> begin, std::function<void(float)> apply);
    static Tween* DelayedCall(std::function<void()> action, float seconds);

    Tween* SetTarget(Object* target);  // KillAll finds it by that
    Tween* SetDelay(float seconds);
    Tween* SetEase(Ease ease);
    Tween* SetEase(std::function<float(float)> curve);
    Tween* SetLoops(int count, LoopType type = LoopType::Restart);  // -1: endless
    // the end value counts from the start value
    Tween* SetRelative() {
        _relative = true;
        return this;
    }
    // of an angle in degrees
    Tween* SetShortestWay() {
        _shortestWay = true;
        return this;
    }
    // to whole numbers
    Tween* SetSnapping() {
        _snapping = true;
        return this;
    }
    // 2 is twice as fast
    Tween* SetSpeed(float speed) {
        _speed = speed;
        return this;
    }
    // after the delay
    Tween* OnStart(std::function<void()> action) {
        _onStart = std::move(action);
        return this;
    }
    Tween* OnUpdate(std::function<void()> action) {
        _onUpdate = std::move(action);
        return this;
    }
    // {} takes it off
    Tween* OnComplete(std::function<void()> action) {
        _onComplete = std::move(action);
        return this;
    }
    // however it ended
    Tween* OnKill(std::function<void()> action) {
        _onKill = std::move(action);
        return this;
    }

    void Kill(bool complete = false);  // where it is, or at its end and with OnComplete
    void Pause();
    void Resume();
    void Restart();  // also after its end
    bool playing() const { return _state == Playing; }
    bool active() const { return _state == Playing || _state == Paused; }
    float duration() const;  // with its delay and loops
    Task<> Finished();       // or killed

    static void KillAll(const Object* target, bool complete = false);  // not steps inside another sequence
    static void KillAll();                                             // at a reload, without any callback
    static void Step(float seconds);

protected:
    enum Way { Play, Back, Jump };  // a jump calls nothing on its way
    explicit Tween(float length) : _length(length) {}
    void AfterNew() override;
    virtual void Begin() {}
    virtual void Apply(double place, int cycle, Way way) = 0;  // at 0 to _length
    virtual void Unapply(Way way) { Apply(0, 0, way); }
    float Curve(float share) const { return _curve ? _curve(share) : Eased(_ease, share); }

    void Move(double to, Way way);
    void Rewind(Way way);  // to before its start
    double total() const;
    virtual bool orphan() const { return _hasTarget && !_target; }  // what it moves is gone
    static void Call(const std::function<void()>& action);

    float _length;  // of one loop, without the delay
    int _loops = 1;
    LoopType _loopType = LoopType::Restart;
    Ease _ease = Ease::OutQuad;
    bool _relative = false, _shortestWay = false, _snapping = false;

private:
    friend class Sequence;
    enum State : uint8_t { Playing, Paused, Nested, Ended };
    static Tween* MakeValue(int count, std::function<void(double*)> get, std::function<void(const double*)> set,
                            const double* end, float seconds);
    void End(bool completed);
    int CycleAt(double time) const;

    double _at = -1;  // on its own time line, which begins with the delay; below 0: not begun
    float _delay = 0;
    float _speed = 1;
    State _state = Playing;
    bool _begun = false, _listed = false, _hasTarget = false;
    int _bornFrame = 0;
    Weak<Object> _target;
    std::function<float(float)> _curve;
    std::function<void()> _onStart, _onUpdate, _onComplete, _onKill;
    std::unique_ptr<Completion<void>> _finished;
};

// Tweens after and beside each other; itself a tween: New<Sequence>()->Append(a)->Join(b)->Call([] { ... })
// Without a target of its own it ends, silently, when all that its steps move is gone.
class Sequence : public Tween {
public:
    Sequence() : Tween(0) { _ease = Ease::Linear; }
    Sequence* Append(Tween* step);
    Sequence* Join(Tween* step);  // begins with what was appended last, be it a pause
    Sequence* Insert(float at, Tween* step);
    Sequence* Prepend(Tween* step);
    Sequence* AppendPause(float seconds);
    Sequence* Call(std::function<void()> action);

protected:
    void Apply(double place, int cycle, Way way) override;
    void Unapply(Way way) override;
    bool orphan() const override;

private:
    struct Item {
        float at;
        Ref<Tween> tween;
    };
    void Add(float at, Tween* step);
    void Forward(double place, Way way);
    void Backward(double place, Way way);
    void Go(double place, Way way);
    std::vector<Item> _items;  // by their time
    float _last = 0;           // where the last appended one begins
    double _place = -1;        // where its steps are
    int _cycle = 0;
};

template<>
struct TweenNumbers<float> {
    static constexpr int count = 1;
    static void Put(float value, double* to) { to[0] = value; }
    static float Take(const double* from) { return static_cast<float>(from[0]); }
};
template<>
struct TweenNumbers<int> {
    static constexpr int count = 1;
    static void Put(int value, double* to) { to[0] = value; }
    static int Take(const double* from) { return static_cast<int>(std::lround(from[0])); }
};
template<>
struct TweenNumbers<Vec2> {
    static constexpr int count = 2;
    static void Put(Vec2 value, double* to) {
        to[0] = value.x;
        to[1] = value.y;
    }
    static Vec2 Take(const double* from) { return {static_cast<float>(from[0]), static_cast<float>(from[1])}; }
};
template<>
struct TweenNumbers<Color> {
    static constexpr int count = 4;
    static void Put(Color value, double* to) {
        to[0] = value.r;
        to[1] = value.g;
        to[2] = value.b;
        to[3] = value.a;
    }
    static Color Take(const double* from) {
        return {static_cast<float>(from[0]), static_cast<float>(from[1]), static_cast<float>(from[2]),
                static_cast<float>(from[3])};
    }
};
