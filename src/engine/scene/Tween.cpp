/*
 * Runs values, effects and calls along a time line, alone or arranged in a Sequence. A new tween
 * enters the shared list, which owns it while it is active; Step then advances each playing one
 * through Move, which handles delay, loops and callbacks and leaves the actual change to Begin,
 * Apply and Unapply. A step added to a Sequence becomes Nested: Step passes over it, and the
 * Sequence drives it with Move and Rewind instead. Callbacks can kill, restart or create tweens at
 * any point, so state is checked again after them and loops over the list go by index.
 */
#include "engine/scene/Tween.h"
#include "engine/core/Time.h"

// Never destroyed, so the list can still be used while other statics are torn down at exit.
static std::vector<Ref<Tween>>& listed = *new std::vector<Ref<Tween>>;

namespace {
// Holds at most four numbers, so count must not exceed 4.
class ValueTween : public Tween {
public:
    ValueTween(int count, std::function<void(double*)> get, std::function<void(const double*)> set, const double* end,
               float seconds)
        : Tween(seconds), _count(count), _get(std::move(get)), _set(std::move(set)) {
        std::copy_n(end, count, _end);
    }

protected:
    void Begin() override {
        _get(_start);
        for (int i = 0; i < _count; ++i) {
            _way[i] = _relative ? _end[i] : _end[i] - _start[i];
            // Brings the way into -180 to 180: from 350 to 10 the difference is -340, which
            // becomes 20.
            if (_shortestWay) _way[i] = std::remainder(_way[i], 360);
        }
    }
    void Apply(double place, int cycle, Way) override {
        double share = Curve(_length > 0 ? static_cast<float>(place / _length) : 1), value[4];
        // Each finished loop adds one whole way: halfway through the third loop the share is 2.5.
        if (_loopType == LoopType::Incremental) share += cycle;
        for (int i = 0; i < _count; ++i) {
            // Hits the end value exactly, without rounding errors. Not when relative, as _end is
            // then a distance, nor on the shortest way, where 350 has to go on to 370 and not jump
            // to 10.
            value[i] = share == 1 && !_relative && !_shortestWay ? _end[i] : _start[i] + _way[i] * share;
            if (_snapping) value[i] = std::round(value[i]);
        }
        _set(value);
    }
    void Unapply(Way) override { _set(_start); }

private:
    int _count;
    std::function<void(double*)> _get;
    std::function<void(const double*)> _set;
    double _start[4] = {}, _way[4] = {}, _end[4] = {};
};

class EffectTween : public Tween {
public:
    EffectTween(float seconds, std::function<void()> begin, std::function<void(float)> apply)
        : Tween(seconds), _begin(std::move(begin)), _apply(std::move(apply)) {}

protected:
    void Begin() override {
        if (_begin) _begin();
    }
    void Apply(double place, int, Way) override {
        _apply(Curve(_length > 0 ? static_cast<float>(place / _length) : 1));
    }
    void Unapply(Way) override { _apply(Curve(0)); }

private:
    std::function<void()> _begin;
    std::function<void(float)> _apply;
};

class CallTween : public Tween {
public:
    explicit CallTween(std::function<void()> action) : Tween(0), _action(std::move(action)) {}

protected:
    void Apply(double, int, Way way) override {
        // Going backwards does call the action: Rewind with Back reaches this through the
        // inherited Unapply.
        if (way != Jump) Call(_action);
    }

private:
    std::function<void()> _action;
};
}  // namespace

Tween* Tween::MakeValue(int count, std::function<void(double*)> get, std::function<void(const double*)> set,
                        const double* end, float seconds) {
    // The raw pointer stays valid because AfterNew has already put a Ref into the list.
    return New<ValueTween>(count, std::move(get), std::move(set), end, seconds).get();
}

Tween* Tween::Run(float seconds, std::function<void()> begin, std::function<void(float)> apply) {
    return New<EffectTween>(seconds, std::move(begin), std::move(apply)).get();
}

Tween* Tween::DelayedCall(std::function<void()> action, float seconds) {
    return New<CallTween>(std::move(action)).get()->SetDelay(seconds);
}

void Tween::AfterNew() {
    _length = std::max(_length, 0.f);
    _bornFrame = Time::frameCount;
    _listed = true;
    listed.emplace_back(this);
}

Tween* Tween::SetTarget(Object* target) {
    _target = target;
    // Kept apart from the weak _target, which turns null when the target dies; only so can orphan
    // tell a lost target from none.
    _hasTarget = target;
    return this;
}
Tween* Tween::SetDelay(float seconds) {
    _delay = std::max(seconds, 0.f);
    return this;
}
Tween* Tween::SetEase(Ease ease) {
    _ease = ease;
    // Curve prefers _curve, so an older one would hide the new ease.
    _curve = nullptr;
    return this;
}
Tween* Tween::SetEase(std::function<float(float)> curve) {
    _curve = std::move(curve);
    return this;
}
Tween* Tween::SetLoops(int count, LoopType type) {
    // Any negative count means endless; 0 becomes 1.
    _loops = count < 0 ? -1 : std::max(count, 1);
    _loopType = type;
    return this;
}

double Tween::total() const {
    return _loops < 0 ? INFINITY : static_cast<double>(_delay) + static_cast<double>(_length) * _loops;
}
float Tween::duration() const { return static_cast<float>(total()); }

int Tween::CycleAt(double time) const {
    if (_length <= 0) return 0;
    // The upper limit keeps the cast within int during endless loops. The end of the last loop
    // still belongs to it: length 1, 3 loops and time 3 give cycle 2, so that the place is 1 and
    // not 0.
    auto cycle = static_cast<int>(std::clamp((time - _delay) / _length, 0., 2e9));
    return _loops < 0 ? cycle : std::min(cycle, _loops - 1);
}

void Tween::Call(const std::function<void()>& action) {
    if (action) Guarded(action);
}

void Tween::Move(double to, Way way) {
    to = std::clamp(to, 0., total());
    // _at starts at -1, so a first move to 0 gets through and steps without length run too.
    if (to == _at) return;
    const bool before = _at < _delay;
    _at = to;
    if (orphan()) return;
    if (to < _delay) {
        // Back inside the delay the start state returns, but _begun stays set, so the start value
        // is not read again.
        if (!before && _begun) Guarded([this] { Unapply(Jump); });
        return;
    }
    if (!_begun) {
        _begun = true;
        Guarded([this] { Begin(); });
        // Calls a copy, since the action may replace _onStart while it runs.
        if (way != Jump) Call(std::function(_onStart));
        if (_state == Ended) return;
    }
    const int cycle = CycleAt(to);
    double place = to - _delay - static_cast<double>(_length) * cycle;
    // Odd loops run backwards: with length 2 and time 2.5, place 0.5 becomes 1.5.
    if (_loopType == LoopType::Yoyo && cycle % 2) place = _length - place;
    const struct {
        double place;
        int cycle;
        Way way;
    } step{place, cycle, way};
    Guarded([this, &step] { Apply(step.place, step.cycle, step.way); });
    if (way == Jump || _state == Ended) return;
    Call(_onUpdate);
    // Nested steps do not end through Step, so their completion is raised here, and only when
    // playing forwards.
    if (_state == Nested && to == total() && way == Play) Call(std::function(_onComplete));
}

void Tween::Rewind(Way way) {
    if (_at < 0) return;
    _at = -1;
    if (_begun && !orphan()) Guarded([this, way] { Unapply(way); });
}

void Tween::End(bool completed) {
    // Set before the callbacks, so that they find the tween inactive and a Restart in OnComplete
    // can be noticed. The Ref keeps it alive meanwhile.
    _state = Ended;
    Ref<Tween> self = this;
    if (completed) Call(std::function(_onComplete));
    if (_state != Ended) return;  // it was started again there
    Call(std::function(_onKill));
    // Moved out first, so that whoever wakes up here can restart the tween and wait on a new
    // completion.
    if (auto finished = std::move(_finished)) finished->Set();
}

void Tween::Kill(bool complete) {
    if (!active()) return;
    // An endless tween has no end to go to; it is killed where it is.
    if (complete && _loops >= 0) Move(total(), Jump);
    End(complete && _loops >= 0);
}

void Tween::Pause() {
    if (_state == Playing) _state = Paused;
}
void Tween::Resume() {
    if (_state == Paused) _state = Playing;
}

void Tween::Restart() {
    if (_state == Nested) return;
    Rewind(Jump);
    _state = Playing;
    _bornFrame = Time::frameCount;
    // Step drops ended tweens from the list; one that is still in it must not be entered twice.
    if (!std::exchange(_listed, true)) listed.emplace_back(this);
}

Task<> Tween::Finished() {
    if (!active()) co_return;
    if (!_finished) _finished = std::make_unique<Completion<void>>();
    co_await _finished->task();
}

void Tween::KillAll(const Object* target, bool complete) {
    if (!target) return;
    // By index and with a Ref of its own, as callbacks from Kill may add to the list or empty it.
    for (size_t i = 0; i < listed.size(); ++i)
        if (Ref<Tween> tween = listed[i]; tween->_hasTarget && static_cast<Object*>(tween->_target) == target)
            tween->Kill(complete);
}

void Tween::KillAll() {
    for (auto& tween : std::exchange(listed, {})) {
        tween->_state = Ended;
        tween->_listed = false;
        tween->_finished = nullptr;
    }
}

// New ones wait for the next step; one that began in this frame does not count the time before.
void Tween::Step(float seconds) {
    static int lastFrame = 0;
    // Only the first step in a frame treats tweens born in that frame as young; a further step in
    // the same frame moves them on.
    const int young = lastFrame != Time::frameCount ? Time::frameCount : -1;
    lastFrame = Time::frameCount;
    // Tweens added by callbacks lie beyond count and wait; the second test covers a KillAll that
    // empties the list meanwhile.
    const size_t count = listed.size();
    for (size_t i = 0; i < count && i < listed.size(); ++i) {
        Ref<Tween> tween = listed[i];
        if (tween->_state != Playing) continue;
        if (tween->orphan()) {
            tween->_state = Ended;
            if (auto finished = std::move(tween->_finished)) finished->Set();
            continue;
        }
        const double gone = tween->_bornFrame == young ? 0 : static_cast<double>(seconds) * tween->_speed;
        tween->Move(std::max(tween->_at, 0.) + gone, Play);
        if (tween->_state == Playing && tween->_at >= tween->total()) tween->End(true);
    }
    // The predicate also clears _listed, which lets Restart enter the tween again.
    std::erase_if(listed, [](auto& tween) { return !tween->active() && (tween->_listed = false, true); });
}

void Sequence::Add(float at, Tween* step) {
    step->_state = Nested;
    step->_at = -1;
    if (step->_loops < 0) step->_loops = 1;  // nothing could come after it
    // The duration is read here once, so delay, loops and length of a step must be set before it
    // is added.
    _length = std::max(_length, at + step->duration());
    // Goes behind steps of the same time, so these run in the order in which they were added.
    auto place = std::ranges::find_if(_items, [at](Item& item) { return item.at > at; });
    _items.insert(place, {at, step});
}

Sequence* Sequence::Append(Tween* step) {
    // _length is the end of the longest step so far: after a step of 1 second joined by one of 2,
    // the next begins at 2.
    _last = _length;
    Add(_last, step);
    return this;
}
Sequence* Sequence::Join(Tween* step) {
    Add(_last, step);
    return this;
}
Sequence* Sequence::Insert(float at, Tween* step) {
    Add(at, step);
    return this;
}
Sequence* Sequence::AppendPause(float seconds) {
    _last = _length;
    _length += std::max(seconds, 0.f);
    return this;
}
Sequence* Sequence::Call(std::function<void()> action) { return Append(New<CallTween>(std::move(action)).get()); }

Sequence* Sequence::Prepend(Tween* step) {
    const float time = step->duration();
    for (Item& item : _items) item.at += time;
    _last += time;
    _length += time;
    Add(0, step);
    return this;
}

bool Sequence::orphan() const {
    if (Tween::orphan()) return true;
    // A target of its own decides alone. Otherwise one living target among the steps keeps the
    // sequence going, and steps without any target have no say.
    if (_hasTarget) return false;
    bool gone = false;
    for (const Item& item : _items) {
        if (item.tween->orphan()) gone = true;
        else if (item.tween->_hasTarget) return false;
    }
    return gone;
}

void Sequence::Forward(double place, Way way) {
    for (size_t i = 0; i < _items.size() && _items[i].at <= place && _state != Ended; ++i)
        _items[i].tween->Move(place - _items[i].at, way);
}

void Sequence::Backward(double place, Way way) {
    // Last step first: where several steps change the same value, the start value of the earliest
    // is set last and remains.
    for (size_t i = _items.size(); i-- && _state != Ended;)
        if (_items[i].at > place) _items[i].tween->Rewind(way);
        else _items[i].tween->Move(place - _items[i].at, way);
}

void Sequence::Go(double place, Way way) {
    const bool back = place < _place;
    _place = place;
    // Back instead of Play keeps nested steps from raising OnComplete on the way back; a jump
    // stays a jump.
    if (back) Backward(place, way == Play ? Back : way);
    else Forward(place, way);
}

void Sequence::Apply(double place, int cycle, Way way) {
    if (cycle < _cycle) {
        Unapply(Jump);
        _cycle = cycle;
    }
    // to the end of each loop that this step leaves behind
    for (int passed = 0; _cycle < cycle && _state != Ended; ++_cycle, ++passed) {
        // loops much shorter than a frame
        if (passed > 100) {
            way = Jump;
            _cycle = cycle - (cycle - _cycle) % 2 - 1;
        }
        // Finishes the loop being left, which for an odd Yoyo loop means arriving at 0.
        Go(_loopType == LoopType::Yoyo && _cycle % 2 ? 0 : _length, way);
        if (_loopType == LoopType::Yoyo) continue;
        if (_loopType == LoopType::Restart) Backward(-1, Jump);
        else
            for (Item& item : _items) {
                // Forgetting _begun makes each step read its start value anew, so a relative step
                // of 10 goes from 0 to 10 and then from 10 to 20.
                item.tween->_at = -1;
                item.tween->_begun = false;
            }
        _place = -1;
    }
    // The sequence's own ease bends the time line of all its steps together.
    Go(_length > 0 ? Curve(static_cast<float>(place / _length)) * static_cast<double>(_length) : 0, way);
}

void Sequence::Unapply(Way way) {
    Backward(-1, way);
    _place = -1;
    _cycle = 0;
}
